/** Files on their way between the page and the companion. */
import { fault } from "./fault";
import { companionToken } from "./token";

/** What the companion tells of a file that it holds. */
export interface ArtifactDescription {
  readonly artifactId: string;
  readonly name: string;
  readonly mimeType: string;
  readonly size: number;
  readonly sha256: string;
  readonly uri: string;
  readonly expiresAt: string;
}

/**
 * The token is read anew for each request, so a header never outlasts what the session storage
 * holds.
 */
export const authorization = () => ({ Authorization: `Bearer ${companionToken()}` });

/**
 * The id is escaped, so that a slash in it stays inside one part of the path.
 */
export async function fetchArtifact(id: string): Promise<File> {
  const response = await fetch(`/bridge/artifact/${encodeURIComponent(id)}`, { headers: authorization() });
  if (!response.ok) throw fault("artifact_missing", "Artifact not available");
  // Names travel percent-encoded, since a header can't carry every character: putArtifact sends
  // "é" as %C3%A9.
  const name = decodeURIComponent(response.headers.get("X-Artifact-Name") ?? "import");
  const bytes = await response.blob();
  // A blob has its type from the Content-Type of the response, and the file takes it over.
  return new File([bytes], name, { type: bytes.type });
}

export async function putArtifact(file: Blob, name: string): Promise<ArtifactDescription> {
  const response = await fetch("/bridge/artifact", {
    method: "POST",
    headers: {
      ...authorization(),
      "X-Name": encodeURIComponent(name),
      "X-Mime": file.type || "application/octet-stream",
    },
    body: file,
  });
  if (!response.ok) throw fault("artifact_upload", await response.text());
  return response.json();
}
