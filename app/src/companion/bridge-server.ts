/** The HTTP server on this computer: pages and lessons for browsers, and the bridge by which they are controlled. */
import { createHash, randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import { join } from "node:path";
import { isRecord } from "../../editor/model/checks";
import { openExternal } from "../open-external";
import { artifact, getArtifact, LARGEST_ARTIFACT } from "./artifacts";
import { err, Failure } from "./failure";
import { complete, disconnect, hear, poll, register } from "./instances";
import { run } from "./run";
import { isFromSameUser } from "./same-user";

export const LARGEST_MESSAGE = Math.floor(1.4 * LARGEST_ARTIFACT);

/** Only programs on this computer reach what is served there. */
export const LOOPBACK = "127.0.0.1";
export const originOf = (port: number | undefined) => `http://${LOOPBACK}:${port}`;

const HTML = "text/html; charset=utf-8";
const SCRIPT = "text/javascript; charset=utf-8";

/** Everything that is served from the folder of the pages: path → file and type. */
const PAGES = new Map([
  ["/", ["editor.html", HTML]],
  ["/index.html", ["editor.html", HTML]],
  ...["editor.js", "pdf.js", "bank.js"].map((name) => [`/${name}`, [name, SCRIPT]] as const),
  ...[
    "guide",
    "mcp-guide",
    "instrument-guide",
    "desktop-guide",
    "analysis",
    "verification",
    "cpu-report",
    "technical-reference",
    "localization-audit",
    "desktop-verification",
  ].map((name) => [`/${name}.html`, [`${name}.html`, HTML]] as const),
] as [path: string, page: [file: string, type: string]][]);

const HEADERS = {
  "Cache-Control": "no-store",
  "X-Content-Type-Options": "nosniff",
  "Referrer-Policy": "no-referrer",
  "Cross-Origin-Resource-Policy": "same-origin",
};

const STATUSES = [400, 401, 403, 404, 405, 413, 429];

/** Paths that lead this user's own programs to an address with the token. */
const passages = new Map<string, string>();

/** For the editor, whose pages are in `folder`, or for lessons: the port tells which. */
export function createBridgeServer(folder: string): Server {
  return createServer((request, response) => {
    answer(folder, request, response).catch((error: unknown) => refuse(response, error));
  });
}

/** The order of the questions is part of what pages rely on. */
async function answer(folder: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const { method, headers } = request;
  const [path = "/"] = (request.url ?? "/").split("?", 1);
  const origin = originOf(request.socket.localPort);
  if (headers.host !== new URL(origin).host) throw err(403, "Invalid host");

  const passage = method === "GET" ? passages.get(path) : undefined;
  if (passage) {
    if (!(await isFromSameUser(request.socket))) throw err(403, "This address is for another user");
    return redirect(response, passage);
  }
  const page = method === "GET" && origin === run.origin ? PAGES.get(path) : undefined;
  if (page) return send(response, page[1], await readFile(join(folder, page[0])));
  const lesson = method === "GET" ? /^\/lesson\/([0-9a-f-]+)$/.exec(path) : undefined;
  if (lesson) {
    const { type, bytes } = getArtifact(lesson[1]);
    if (!type.startsWith("text/html")) throw err(400, "Not HTML");
    if (origin === run.lessonOrigin) return send(response, HTML, bytes);
    return redirect(response, run.lessonOrigin + request.url);
  }

  if (headers.origin !== undefined && headers.origin !== origin) throw err(403, "Invalid origin");
  if (headers.authorization !== `Bearer ${run.token}`) throw err(401, "Unauthorized");
  if (method === "POST" && path === "/bridge/artifact") return sendJSON(response, await receive(request));
  if (method === "GET" && path.startsWith("/bridge/artifact/")) {
    const { name, type, bytes } = getArtifact(path.slice("/bridge/artifact/".length));
    return send(response, type, bytes, { "X-Artifact-Name": encodeURIComponent(name) });
  }
  if (method !== "POST") throw err(405, "POST required");
  const { bytes } = await readBody(request);
  sendJSON(response, answerPage(path, JSON.parse(bytes.toString("utf8"))));
}

function answerPage(path: string, message: unknown): object {
  const body = isRecord(message) ? message : {};
  if (path === "/bridge/register") return { instanceId: register(body.kind, body.state) };
  const id = String(body.instanceId);
  hear(id, body.state);
  switch (path) {
    case "/bridge/poll":
      return { commands: poll(id) };
    case "/bridge/result":
      complete(id, body.commandId, body.result);
      return { ok: true };
    case "/bridge/disconnect":
      disconnect(id);
      return { ok: true };
    default:
      throw err(404, "Not found");
  }
}

async function receive(request: IncomingMessage) {
  const { bytes, sha256 } = await readBody(request, createHash("sha256"));
  const name = decodeURIComponent(String(request.headers["x-name"] ?? "artifact"));
  return artifact(bytes, name, request.headers["x-mime"]?.toString(), sha256);
}

/** Hashes while the body arrives, so that a large file doesn't keep others waiting at its end. */
async function readBody(request: IncomingMessage, hash?: ReturnType<typeof createHash>) {
  const pieces: Buffer[] = [];
  let length = 0;
  for await (const piece of request as AsyncIterable<Buffer>) {
    length += piece.length;
    if (length > LARGEST_MESSAGE) throw err(413, "Request too large");
    hash?.update(piece);
    pieces.push(piece);
  }
  return { bytes: Buffer.concat(pieces, length), sha256: hash?.digest("hex") };
}

function send(response: ServerResponse, type: string, body: Buffer | string, more: object = {}): void {
  const length = Buffer.byteLength(body);
  response.writeHead(200, { ...HEADERS, "Content-Type": type, "Content-Length": length, ...more }).end(body);
}

function redirect(response: ServerResponse, address: string): void {
  response.writeHead(307, { ...HEADERS, Location: address }).end();
}

const sendJSON = (response: ServerResponse, value: object) =>
  send(response, "application/json", JSON.stringify(value));

function refuse(response: ServerResponse, error: unknown): void {
  if (response.headersSent) return void response.destroy();
  const status = error instanceof Failure && STATUSES.includes(error.code) ? error.code : 400;
  const message = error instanceof Error ? error.message : String(error);
  response
    .writeHead(status, { ...HEADERS, "Content-Type": "application/json" })
    .end(JSON.stringify({ error: message }));
}

/** The tool `abc_launch`: the address of the editor, or of a lesson, with the token that lets it connect. */
export function launch({ open = true, artifactId }: { open?: boolean; artifactId?: string } = {}) {
  if (artifactId !== undefined && getArtifact(artifactId).type.split(";", 1)[0] !== "text/html") {
    throw err(-32602, "Only HTML lessons can be launched");
  }
  const page =
    artifactId === undefined ? `${run.origin}/index.html` : `${run.lessonOrigin}/lesson/${artifactId}`;
  // Browsers keep to themselves what follows the "#".
  const url = `${page}#mcpToken=${run.token}`;
  if (open) openURL(url);
  return {
    url,
    exportDirectory: run.outputFolder,
    requiresBrowser: true,
    instructions:
      "The page shows a visible MCP connection indicator. Close or disconnect it to stop remote control.",
  };
}

/** The desktop program, where there is one, opens it in a window of its own. */
function openURL(url: string): void {
  if (process.send) return void process.send({ desktopOpen: true, url });
  // Every user of this computer can read command lines, and the browser's address stands in one.
  const path = `/open/${randomUUID()}`;
  passages.set(path, url);
  openExternal(run.origin + path);
}
