/** Files in memory, by which clients and pages exchange files without reading each other's disk. */
import { createHash, randomUUID } from "node:crypto";
import { lstat, open, realpath, rename, rm } from "node:fs/promises";
import { basename, dirname, isAbsolute, join, relative } from "node:path";
import { err } from "./failure";
import { run } from "./run";

/**
 * Limits one file, while the budget limits the sum: two files of this size fit (384 MiB), a third
 * would make 576 and is refused.
 */
export const LARGEST_ARTIFACT = 192 * 1024 ** 2;
const MEMORY_BUDGET = 512 * 1024 ** 2;
const LARGEST_CHUNK = 1024 ** 2;
const LIFETIME = 3_600_000;

export interface Artifact {
  readonly id: string;
  readonly name: string;
  /** Media type. */
  readonly type: string;
  readonly bytes: Buffer;
  /** Milliseconds since 1970. */
  readonly created: number;
  readonly sha256: string;
}

/**
 * In order of insertion, which is also the order of listArtifacts.
 */
const artifacts = new Map<string, Artifact>();

/** Stores a file and describes it. Whoever has hashed the bytes already hands the digest in. */
export function artifact(bytes: Buffer, name?: string, type?: string, sha256 = digestOf(bytes)) {
  if (bytes.length > LARGEST_ARTIFACT) throw err(-32602, "Artifact exceeds 192 MiB");
  // Summed afresh on each call, so a deletion frees its share with no counter to keep in step. Old
  // files count until forgetOldArtifacts removes them.
  const stored = [...artifacts.values()].reduce((sum, other) => sum + other.bytes.length, 0);
  if (stored + bytes.length > MEMORY_BUDGET) {
    throw err(-32000, "Artifact memory budget reached; delete unused artifacts");
  }
  const record: Artifact = {
    id: randomUUID(),
    name: basename(name ?? "") || "artifact",
    type: type || "application/octet-stream",
    bytes,
    created: Date.now(),
    sha256,
  };
  artifacts.set(record.id, record);
  return describe(record);
}

const digestOf = (bytes: Buffer) => createHash("sha256").update(bytes).digest("hex");

/** All that clients and pages see of an artifact, beside its bytes. */
export function describe({ id, name, type, bytes, created, sha256 }: Artifact) {
  return {
    artifactId: id,
    name,
    mimeType: type,
    size: bytes.length,
    sha256,
    uri: `velmora://artifact/${id}`,
    expiresAt: new Date(created + LIFETIME).toISOString(),
  };
}

/**
 * Goes by presence in the map alone: an artifact is out of reach once it has been removed, not at
 * the moment `expiresAt` names.
 */
export function getArtifact(id: string | undefined): Artifact {
  const found = artifacts.get(id ?? "");
  if (!found) throw err(-32602, "Unknown or expired artifact");
  return found;
}

export const listArtifacts = () => [...artifacts.values()].map(describe);

export function forgetOldArtifacts(): void {
  // A Map may lose entries while it is iterated; the remaining ones are still visited.
  for (const { id, created } of artifacts.values()) {
    if (Date.now() - created > LIFETIME) artifacts.delete(id);
  }
}

export interface ArtifactArguments {
  operation: "put" | "list" | "read" | "save" | "delete";
  artifactId?: string;
  name?: string;
  mimeType?: string;
  base64?: string;
  offset?: number;
  length?: number;
  outputPath?: string;
  overwrite?: boolean;
}

/** The tool `abc_artifact`. */
export function artifactTool(args: ArtifactArguments): unknown {
  switch (args.operation) {
    case "put":
      return artifact(bytesOf(args.base64), args.name, args.mimeType);
    case "list":
      return { artifacts: listArtifacts() };
    case "read":
      return readChunk(getArtifact(args.artifactId), args.offset, args.length);
    case "save":
      return save(getArtifact(args.artifactId), args.outputPath, args.overwrite);
    // getArtifact throws for an unknown id first, so a repeated delete is an error and not
    // `deleted: false`.
    case "delete":
      return { deleted: artifacts.delete(getArtifact(args.artifactId).id) };
  }
}

/**
 * Buffer.from skips characters that aren't base64 instead of throwing, so malformed text has to be
 * refused beforehand. "QQ==" passes; "QQ" fails for its length.
 */
function bytesOf(base64: string | undefined): Buffer {
  // One character class, and the padding apart: a repeated group fails on long texts.
  const isCanonical =
    base64 !== undefined && base64.length % 4 === 0 && /^[A-Za-z0-9+/]*$/.test(base64.replace(/={1,2}$/, ""));
  if (!isCanonical) throw err(-32602, "Invalid base64");
  return Buffer.from(base64, "base64");
}

/**
 * For reading in steps: with the default length, 150,000 bytes come from offsets 0, 65,536 and
 * 131,072, and the last `nextOffset` equals `size`. An offset past the end gives an empty chunk.
 */
function readChunk(record: Artifact, offset = 0, length = 65_536) {
  if (offset < 0 || length < 1 || length > LARGEST_CHUNK) {
    throw err(-32602, "Invalid chunk bounds (maximum 1 MiB)");
  }
  const end = Math.min(record.bytes.length, offset + length);
  const base64 = record.bytes.subarray(offset, end).toString("base64");
  return { ...describe(record), offset, base64, nextOffset: end };
}

/** Writes into the output folder only, whatever links lead elsewhere. */
async function save(record: Artifact, path: string | undefined, overwrite = false) {
  if (!path || !isAbsolute(path)) throw err(-32602, "An explicit absolute outputPath is required");
  // The folder must exist already, as realpath fails otherwise.
  const folder = await realpath(dirname(path));
  // Both sides are resolved before they are compared, so a link inside the output folder counts as
  // the place it leads to. An absolute result means another drive on Windows.
  const way = relative(await realpath(run.outputFolder), folder);
  if (way.startsWith("..") || isAbsolute(way)) {
    throw err(-32602, `Output must be inside ${run.outputFolder}`);
  }
  const target = join(folder, basename(path));
  // lstat looks at the link itself, where stat would follow it.
  const present = await lstat(target).catch(() => undefined);
  if (present?.isSymbolicLink()) throw err(-32602, "Symbolic-link targets are not allowed");
  if (overwrite) {
    // The old file stays until the new one is complete.
    const draft = join(folder, `.${record.id}-${randomUUID()}.part`);
    await writeNew(draft, record.bytes);
    // The draft lies in the target's own folder, so the rename stays within one file system. If it
    // fails, the draft goes and the caller gets the rename's error.
    await rename(draft, target).catch(async (error) => {
      await rm(draft, { force: true });
      throw error;
    });
  } else {
    await writeNew(target, record.bytes);
  }
  return { ...describe(record), savedTo: path };
}

/** Fails when the file exists; leaves no half of one behind. */
async function writeNew(path: string, bytes: Buffer): Promise<void> {
  // Stays outside the `try`: when the file exists already, "wx" fails here, and the cleanup below
  // must not delete a file that this call didn't create.
  const file = await open(path, "wx");
  try {
    await file.writeFile(bytes);
    await file.close();
  } catch (error) {
    // A second failure is swallowed here, so that the removal still runs and the first error is
    // the one reported.
    await file.close().catch(() => {});
    await rm(path, { force: true });
    throw error;
  }
}
