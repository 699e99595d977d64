/** Serves built pages to the browser of the tests. */
import { readFile } from "node:fs/promises";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { join } from "node:path";

/** The pages are those of `folder`; "/" is the editor. */
export const createPageServer = (folder: string): Server =>
  createServer(async ({ url = "/" }, response) => {
    const { pathname } = new URL(url, "http://localhost");
    const file = pathname === "/" ? "/editor.html" : pathname;
    const type = file.endsWith(".js") ? "text/javascript" : "text/html";
    try {
      const body = await readFile(join(folder, file));
      response.writeHead(200, { "Content-Type": `${type}; charset=utf-8` }).end(body);
    } catch {
      response.writeHead(404).end();
    }
  });

/** Gives the address. */
export async function listenLocally(server: Server): Promise<string> {
  await new Promise<void>((listening) => server.listen(0, "127.0.0.1", listening));
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}
