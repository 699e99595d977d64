/** Starts the companion as MCP clients do. */
import { mkdtempSync, rmSync } from "node:fs";
import { type AddressInfo, createServer } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { Client, type ClientOptions } from "@modelcontextprotocol/client";
import { StdioClientTransport } from "@modelcontextprotocol/client/stdio";
import { buildPage, buildPrograms } from "../tools/build.mjs";

export interface Companion {
  client: Client;
  /** Address of the HTTP server, without a "/" at the end. */
  origin: string;
  /** Where clients may save files. */
  outputFolder: string;
}

/** A folder with the built programs, and with the editor's page when `page` is set. */
export async function buildCompanion({ page = false } = {}) {
  const folder = mkdtempSync(join(tmpdir(), "velmora-companion-"));
  await Promise.all([buildPrograms({ outDir: folder }), page && buildPage({ outDir: folder, bank: false })]);
  return { folder, remove: () => rmSync(folder, { recursive: true }) };
}

/** `env` is added to its environment. */
export async function startCompanion(
  folder: string,
  options: ClientOptions = {},
  env: Record<string, string> = {},
): Promise<Companion> {
  const outputFolder = join(folder, "exports");
  const transport = new StdioClientTransport({
    command: process.execPath,
    args: [join(folder, "companion.mjs")],
    env: { ABC_MCP_PORT: "", ABC_MCP_OUTPUT_DIR: outputFolder, ...env },
    stderr: "pipe",
    maxBufferSize: 512 * 1024 ** 2,
  });
  const ready = new Promise<string>((resolve) => {
    let said = "";
    transport.stderr?.on("data", (piece) => {
      said += piece;
      const [, origin] = /ready on (\S+)\n/.exec(said) ?? [];
      if (origin) resolve(origin);
    });
  });
  const client = new Client({ name: "test", version: "1" }, options);
  await client.connect(transport);
  return { client, origin: await ready, outputFolder };
}

export async function freePort(): Promise<number> {
  const server = createServer().listen(0, "127.0.0.1");
  await new Promise((resolve) => server.once("listening", resolve));
  const { port } = server.address() as AddressInfo;
  await new Promise((resolve) => server.close(resolve));
  return port;
}
