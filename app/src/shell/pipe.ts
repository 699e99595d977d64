/** The local pipe through which MCP clients reach the running editor. */
import { randomBytes } from "node:crypto";
import { renameSync, rmSync, writeFileSync } from "node:fs";
import { createServer, type Socket } from "node:net";
import { join } from "node:path";
import { isRecord } from "../../editor/model/checks";
import { readLines } from "../lines";
import { socketAddress } from "./local-socket";
import type { Relay } from "./relay";

const LARGEST_LINE = 280 * 1024 ** 2;
const KEY_TIME_LIMIT = 5000;

/** Listens until `close`. The file "desktop-mcp.json" tells the user's own programs where, and the key. */
export async function openPipe(dataFolder: string, relay: Relay): Promise<{ close(): void }> {
  const key = randomBytes(32).toString("hex");
  const pipe = socketAddress(dataFolder);
  const descriptor = join(dataFolder, "desktop-mcp.json");
  const connections = new Set<Socket>();
  const server = createServer((connection) => {
    connections.add(connection);
    connection.on("close", () => connections.delete(connection));
    serve(connection, key, relay);
  });

  // Only one program uses this data folder, so a socket that is there was left behind.
  if (process.platform !== "win32") rmSync(pipe, { force: true });
  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(pipe, resolve);
  });
  writeSecret(descriptor, JSON.stringify({ pipe, key }));
  return {
    close() {
      server.close();
      for (const connection of connections) connection.destroy();
      rmSync(descriptor, { force: true });
    },
  };
}

/** A mode counts only for a new file, so the text never stands in an older one that others may read. */
function writeSecret(file: string, text: string): void {
  const fresh = `${file}.${process.pid}`;
  rmSync(fresh, { force: true });
  writeFileSync(fresh, text, { mode: 0o600, flag: "wx" });
  renameSync(fresh, file);
}

/** The first line must hold the key; each further one is a JSON-RPC message. */
function serve(connection: Socket, key: string, relay: Relay): void {
  /** Running requests by the identifiers of this client. */
  const calls = new Map<unknown, AbortController>();
  let isTrusted = false;
  const keyLimit = setTimeout(() => connection.destroy(), KEY_TIME_LIMIT);

  async function request(id: unknown, { method, params }: Readonly<Record<string, unknown>>) {
    const call = new AbortController();
    calls.set(id, call);
    let answer: object;
    try {
      answer = { result: await relay.rpc(String(method), params, call.signal) };
    } catch (error) {
      answer = { error: { code: -32603, message: error instanceof Error ? error.message : String(error) } };
    }
    if (calls.get(id) === call) calls.delete(id);
    if (call.signal.aborted || !connection.writable) return;
    connection.write(`${JSON.stringify({ jsonrpc: "2.0", id, ...answer })}\n`);
  }

  function take(message: unknown): void {
    if (!isTrusted) {
      if (!isRecord(message) || message.key !== key) return void connection.destroy();
      isTrusted = true;
      clearTimeout(keyLimit);
    } else if (isRecord(message) && Object.hasOwn(message, "id")) {
      void request(message.id, message);
    } else if (isRecord(message) && message.method === "notifications/cancelled") {
      if (isRecord(message.params)) calls.get(message.params.requestId)?.abort();
    } else {
      relay.notify(Object(message));
    }
  }

  readLines(connection, LARGEST_LINE, (line) => {
    if (connection.destroyed) return;
    let message: unknown;
    try {
      message = JSON.parse(line ?? "");
    } catch {
      return void connection.destroy();
    }
    take(message);
  });
  connection.on("error", () => {});
  connection.on("close", () => {
    clearTimeout(keyLimit);
    for (const call of calls.values()) call.abort();
  });
}
