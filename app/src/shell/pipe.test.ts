/*
 * Tests the pipe from end to end, with a built companion, real sockets and real client processes.
 * The hooks start one companion and one pipe that the tests share, so a test must leave no calls
 * behind for the next. Clients reach the pipe either through the written configuration or
 * directly, with the address and key from the descriptor. The last tests cover the proxy without
 * an editor and the text of the portable launcher.
 */
import { spawn } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, statSync } from "node:fs";
import { connect } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { Client } from "@modelcontextprotocol/client";
import { StdioClientTransport } from "@modelcontextprotocol/client/stdio";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { buildCompanion } from "../../../test/companion";
import { launcherText, writeMcpConfig } from "../mcp-config";
import { type Companion, startCompanion } from "./companion";
import { openPipe } from "./pipe";

let built: Awaited<ReturnType<typeof buildCompanion>>;
let companion: Companion;
let pipe: Awaited<ReturnType<typeof openPipe>>;
const dataFolder = mkdtempSync(join(tmpdir(), "velmora-data-"));
/**
 * Read at each call, because the file exists only once `openPipe` has finished.
 */
const descriptor = () => JSON.parse(readFileSync(join(dataFolder, "desktop-mcp.json"), "utf8"));

beforeAll(async () => {
  built = await buildCompanion();
  vi.stubEnv("ABC_DESKTOP_PORT", "0");
  companion = startCompanion({ programs: built.folder, dataFolder, onOpen: () => {} });
  await companion.ready;
  await companion.rpc("initialize");
  // The companion itself serves as the relay, so calls made here and calls from the pipe share one
  // count of waiting requests.
  pipe = await openPipe(dataFolder, companion);
  writeMcpConfig(dataFolder, process.execPath, false, built.folder);
});
// The pipe closes first, while the companion can still take the cancellations of open calls. The
// folder goes last, since closing removes the descriptor inside it.
afterAll(async () => {
  pipe.close();
  companion.stop();
  expect(await companion.ended).toBeUndefined();
  built.remove();
  rmSync(dataFolder, { recursive: true });
});

/** Starts what the written configuration names, as clients do. */
async function connectClient(): Promise<Client> {
  const { mcpServers } = JSON.parse(readFileSync(join(dataFolder, "mcp-config.json"), "utf8"));
  const client = new Client({ name: "test", version: "1" });
  await client.connect(new StdioClientTransport(mcpServers["velmora-desktop"]));
  return client;
}

/** Registers a page that never asks for its commands. */
async function registerPage(): Promise<unknown> {
  const { url } = await companion.tool("abc_launch", { open: false });
  const [address, token] = String(url).split("#mcpToken=");
  // Registering is all this page does. A command sent to it therefore stays pending until it is
  // withdrawn, which the test of vanished clients relies on.
  const response = await fetch(new URL("/bridge/register", address), {
    method: "POST",
    headers: { Authorization: `Bearer ${token}` },
    body: "{}",
  });
  return (await response.json()).instanceId;
}

test("two clients at once get their own answers, though they count their requests alike", async () => {
  const clients = await Promise.all([connectClient(), connectClient()]);
  const texts = ["CDEF", "GABc"];
  // Both calls run at once, and the relay gives each an id of its own, so equal ids from two
  // clients can't mix up the answers.
  const stored = await Promise.all(
    clients.map((client, index) =>
      client.callTool({
        name: "abc_artifact",
        arguments: { operation: "put", name: texts[index], base64: btoa(texts[index] ?? "") },
      }),
    ),
  );
  expect(stored.map(({ structuredContent }) => structuredContent)).toMatchObject([
    { name: "CDEF" },
    { name: "GABc" },
  ]);
  await expect(clients[0]?.callTool({ name: "abc_nothing" })).rejects.toThrow("Unknown tool");
  await Promise.all(clients.map((client) => client.close()));
});

test("clients that go away leave no call waiting, here or in the companion", async () => {
  const instanceId = await registerPage();
  const { pipe: address, key } = descriptor();
  const read = { name: "abc_read", arguments: { instanceId, resource: "state" } };
  // All 50 use the id 1, which is no clash because `serve` keeps a separate map of calls for each
  // connection. The call is written without waiting for the key to be accepted, as lines are
  // handled in order.
  const connections = Array.from({ length: 50 }, () => {
    const connection = connect(address);
    connection.write(`${JSON.stringify({ key })}\n`);
    connection.write(`${JSON.stringify({ jsonrpc: "2.0", id: 1, method: "tools/call", params: read })}\n`);
    return connection;
  });
  await expect.poll(() => companion.tool("abc_server_metrics")).toMatchObject({ pendingCommands: 50 });
  // Closing a socket aborts its calls; the relay then forgets each one and tells the companion to
  // cancel it, which brings 50 pending commands down to 0.
  for (const connection of connections) connection.destroy();
  await expect.poll(() => companion.tool("abc_server_metrics")).toMatchObject({ pendingCommands: 0 });
  expect(companion.waiting()).toBe(0);
});

// Each line fails at a different point: a record without a key, a key that differs, a value that
// is no record, and text that `JSON.parse` refuses.
test.each([
  ["no key", '{"jsonrpc":"2.0","id":1,"method":"ping"}'],
  ["a wrong key", '{"key":"0"}'],
  ["null", "null"],
  ["no JSON", "key"],
])("a connection that begins with %s is closed without an answer", async (_, line) => {
  const connection = connect(descriptor().pipe);
  connection.end(`${line}\n`);
  expect(await connection.toArray()).toEqual([]);
});

test("the key is for its owner alone; without a running editor the proxy says what to do", async () => {
  // Windows doesn't keep these permission bits, so the mode is checked elsewhere only.
  if (process.platform !== "win32") {
    expect(statSync(join(dataFolder, "desktop-mcp.json")).mode & 0o777).toBe(0o600);
  }
  // Points the proxy at a folder where no pipe has written a descriptor, hence the ENOENT below.
  const proxy = spawn(process.execPath, [join(dataFolder, "mcp-stdio.mjs")], {
    env: { ABC_MCP_DESKTOP_DATA: built.folder },
  });
  const said = await proxy.stderr.toArray();
  expect(said.join("")).toMatch(/^Start Velmora desktop before connecting MCP\. .*ENOENT/);
  // Polled, because the error stream can end shortly before the exit code is known.
  await expect.poll(() => proxy.exitCode).toBe(1);
});

// The first path lies under both folders of `env`, and `%TEMP%` is expected to win although the
// case differs. The percent sign in "100%" is doubled, since a batch file would otherwise read it
// as the start of a variable.
test.each([
  ["C:\\Users\\Ann\\Temp\\100%\\Velmora.exe", '"%TEMP%\\100%%\\Velmora.exe" "%~dp0mcp-stdio.mjs"'],
  ["D:\\Music\\Velmora.exe", '"D:\\Music\\Velmora.exe" "%~dp0mcp-stdio.mjs"'],
])("the portable launcher finds %s again", (executable, command) => {
  const env = { TEMP: "c:\\users\\ann\\temp\\", USERPROFILE: "C:\\Users\\Ann" };
  expect(launcherText(executable, env).split("\r\n")).toEqual([
    "@echo off",
    "setlocal DisableDelayedExpansion",
    'set "VELMORA_RUN_SCRIPT=1"',
    'set "ABC_MCP_DESKTOP_DATA=%~dp0"',
    command,
    "",
  ]);
});
