/** The local server: gives the built pages to browsers on this computer, and nothing else to anyone. */
import { createReadStream, statSync } from "node:fs";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import { extname, join, normalize, sep } from "node:path";

const LOOPBACK = "127.0.0.1";

const TYPES: Record<string, string> = {
  ".html": "text/html; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".css": "text/css; charset=utf-8",
  ".json": "application/json; charset=utf-8",
  ".map": "application/json; charset=utf-8",
  ".svg": "image/svg+xml",
  ".png": "image/png",
};

/** Serves the files of `folder`; `start` is the page behind "/". */
export function createPageServer(folder: string, start = "editor.html"): Server {
  return createServer((request, response) => {
    if (!isLocal(request)) return refuse(response, 403, "Forbidden");
    if (request.method !== "GET" && request.method !== "HEAD") {
      response.setHeader("Allow", "GET, HEAD");
      return refuse(response, 405, "Method not allowed");
    }
    const file = fileFor(request.url ?? "/", folder, start);
    const type = file && TYPES[extname(file)];
    const size = file && type ? fileSize(file) : undefined;
    if (!file || !type || size === undefined) return refuse(response, 404, "Not found");
    response.writeHead(200, {
      "Content-Type": type,
      "Content-Length": size,
      "Cache-Control": "no-cache",
      "X-Content-Type-Options": "nosniff",
    });
    if (request.method === "HEAD") return response.end();
    return createReadStream(file)
      .on("error", () => response.destroy())
      .pipe(response);
  });
}

/** Listens on the loopback interface, on the next free port when `port` is taken. Gives the address. */
export function listenLocally(server: Server, port: number): Promise<string> {
  return new Promise((resolve, reject) => {
    let next = port;
    server.on("error", (error: NodeJS.ErrnoException) => {
      if (error.code !== "EADDRINUSE" || next >= port + 100) return reject(error);
      next += 1;
      return server.listen(next, LOOPBACK);
    });
    server.on("listening", () => {
      const address = server.address();
      if (address && typeof address === "object") resolve(`http://${LOOPBACK}:${address.port}/`);
    });
    server.listen(port, LOOPBACK);
  });
}

/** A page from elsewhere can point its own name at this computer; its requests still carry that name. */
function isLocal(request: IncomingMessage): boolean {
  const host = request.headers.host ?? "";
  return /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/.test(host);
}

/** The file behind a request, or none when the path is malformed or leads out of the folder. */
function fileFor(url: string, folder: string, start: string): string | undefined {
  try {
    const path = decodeURIComponent(url.split(/[?#]/, 1)[0] ?? "/");
    if (path.includes("\0")) return undefined;
    const file = normalize(join(folder, path === "/" ? start : path));
    return file.startsWith(normalize(folder) + sep) ? file : undefined;
  } catch {
    return undefined;
  }
}

function fileSize(file: string): number | undefined {
  const found = statSync(file, { throwIfNoEntry: false });
  return found?.isFile() ? found.size : undefined;
}

function refuse(response: ServerResponse, status: number, message: string): void {
  response.writeHead(status, { "Content-Type": "text/plain; charset=utf-8" }).end(message);
}
