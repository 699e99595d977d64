/*
 * Builds the desktop program once and runs it as real processes, with a client connected over
 * standard input and output. `startDesktop` waits until program and editor are ready and gives the
 * tests functions to call tools, change the document and quit. The tests share one data folder and
 * one port, so what one start saves can be found by the next. For that reason each has to end its
 * program before another begins.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { Client } from "@modelcontextprotocol/client";
import { StdioClientTransport } from "@modelcontextprotocol/client/stdio";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";
import { buildCompanion, freePort } from "../../test/companion";
import { socketAddress } from "./shell/local-socket";

let built: Awaited<ReturnType<typeof buildCompanion>>;
/** Browsers keep the library by address, so each start gets the same port. */
let port: number;
const dataFolder = mkdtempSync(join(tmpdir(), "velmora-desktop-"));

beforeAll(async () => {
  built = await buildCompanion({ page: true });
  port = await freePort();
});
afterAll(() => {
  built.remove();
  // Retries, because a process that is just ending can still hold files in the folder for a
  // moment.
  rmSync(dataFolder, { recursive: true, maxRetries: 10 });
});

/** Without a screen, wherever that is possible. */
function run(args: readonly string[], more: Record<string, string> = {}): ChildProcess {
  const { DISPLAY: _, WAYLAND_DISPLAY: __, ...env } = process.env;
  // Tests pass bare names such as "Air.abc", while the child keeps the working folder of the test
  // runner. These variables have to lead it to `dataFolder`.
  const own = { ABC_DESKTOP_TEST_DATA: dataFolder, ABC_DESKTOP_PORT: String(port), INIT_CWD: dataFolder };
  return spawn(process.execPath, [join(built.folder, "main.mjs"), "--desktop-test", "--stay-open", ...args], {
    env: { ...env, ...own, ...more },
  });
}

type Answer = Record<string, unknown>;

/** The running program, and a client that was started as its configuration says. */
async function startDesktop(...args: string[]) {
  const program = run(args);
  let said = "";
  program.stdout?.on("data", (piece) => (said += piece));
  program.stderr?.on("data", (piece) => (said += piece));
  // Listens from the start, so an early exit isn't missed. It resolves to the exit code, which
  // `quit` hands to the tests.
  const ended = new Promise((resolve) => program.on("exit", resolve));
  // Ends the program even when a test fails halfway; after a normal `quit` it has no effect.
  onTestFinished(() => void program.kill("SIGKILL"));
  await expect.poll(() => said, { timeout: 60_000 }).toContain("Ready.");

  // Read only after "Ready.", and the client is started from this very entry, so the written
  // configuration is tested as well.
  const { mcpServers } = JSON.parse(readFileSync(join(dataFolder, "mcp-config.json"), "utf8"));
  const client = new Client({ name: "test", version: "1" });
  await client.connect(new StdioClientTransport(mcpServers["velmora-desktop"]));
  const call = async (name: string, args: Answer = {}) =>
    (await client.callTool({ name, arguments: args })).structuredContent as Answer;
  const editors = async () => (await call("abc_instances")).instances as Answer[];
  // The program can be ready before its page has connected, and without an instance there is no
  // `instanceId` for the calls below.
  await expect.poll(editors).toHaveLength(1);
  const [{ instanceId } = {}] = await editors();
  const read = () => call("abc_read", { instanceId, resource: "state" });
  let requests = 0;
  const change = async (operation: string, params: Answer = {}) => {
    // The revision is read just before each change, so `expectedRevision` fits even if the
    // document has moved on since the last call.
    const { documentId, revision: expectedRevision } = await read();
    const requestId = `request ${++requests}`;
    const command = { instanceId, documentId, expectedRevision, requestId, operation, params };
    return call("abc_control", command);
  };
  const quit = async () => {
    await client.close();
    program.kill("SIGINT");
    return ended;
  };
  return { call, read, change, quit, said: () => said };
}

test("a browser that was set and can't be used is told, and forgotten", async () => {
  const program = run([], { VELMORA_BROWSER: process.execPath });
  // Waits until the program closes its error output, so this line would hang if the program kept
  // running.
  const said = await program.stderr?.toArray();
  expect(said?.join("")).toContain(`VELMORA_BROWSER names ${process.execPath}, which can't`);
  // A start without the variable has to work again in the same data folder.
  await (await startDesktop()).quit();
});

test("the desktop program opens a file, and finds its library again after Ctrl+C", async () => {
  writeFileSync(join(dataFolder, "Air.abc"), "X:1\nT:Air from a file\nK:G\nGABc|\n");
  const first = await startDesktop("Air.abc");
  await expect.poll(async () => (await first.read()).title).toBe("Air from a file");
  expect(await first.change("library.save")).toMatchObject({ status: "completed" });

  // A second copy without a file has to end by itself with code 0 while the first goes on.
  const second = run([]);
  expect(await new Promise((resolve) => second.on("exit", resolve))).toBe(0);
  expect(await first.quit()).toBe(0);
  // After a proper end neither the connection file nor a lock may be left to disturb the next
  // start.
  expect(existsSync(join(dataFolder, "desktop-mcp.json"))).toBe(false);
  expect(readdirSync(dataFolder).filter((name) => name.endsWith("lock"))).toEqual([]);

  const again = await startDesktop();
  // Refused when the last project has just taken the place of the first tune.
  await expect
    .poll(() => again.change("library.list"))
    .toMatchObject({ result: [{ title: "Air from a file" }] });
  expect(await again.quit()).toBe(0);
});

test("a file that comes while the program is starting opens once it has started", async () => {
  const tune = join(dataFolder, "Reel.abc");
  writeFileSync(tune, "X:1\nT:Reel in a hurry\nK:G\nGABc|\n");
  // Not awaited, so that the second copy can come in the middle of the start. The lock shows that
  // the first one has begun.
  const starting = startDesktop();
  const lock = socketAddress(dataFolder, "-lock");
  await expect.poll(() => existsSync(lock)).toBe(true);
  const second = run([tune]);
  expect(await new Promise((resolve) => second.on("exit", resolve))).toBe(0);
  const first = await starting;
  await expect.poll(async () => (await first.read()).title).toBe("Reel in a hurry");
  await first.quit();
});

test("two files that come at once open one after the other", async () => {
  for (const name of ["One", "Two"]) {
    writeFileSync(join(dataFolder, `${name}.abc`), `X:1\nT:${name}\nK:G\nGABc|\n`);
  }
  const starting = startDesktop("One.abc");
  const lock = socketAddress(dataFolder, "-lock");
  await expect.poll(() => existsSync(lock)).toBe(true);
  run(["Two.abc"]);
  const first = await starting;
  await expect.poll(async () => (await first.read()).title).toBe("One");
  // Now the user is asked about the first one, which isn't saved yet.
  const files = async () => (await first.call("abc_artifact", { operation: "list" })).artifacts;
  // The second file has to wait in the artifact list while "One" stays open.
  await expect.poll(files).toMatchObject([{ name: "Two.abc" }]);
  expect(existsSync(join(dataFolder, "main-error.txt"))).toBe(false);
  await first.quit();
});

test.skipIf(process.platform !== "linux")(
  "without a screen the editor opens in the user's browser",
  async () => {
    // Started without the test switches, so the environment is built here and not by `run`.
    const { DISPLAY: _, WAYLAND_DISPLAY: __, ...env } = process.env;
    const opened = join(dataFolder, "opened.txt");
    // Stands in for the system's opener: its folder comes first in `PATH`, and it writes the
    // address it gets to a file.
    writeFileSync(join(dataFolder, "xdg-open"), `#!/bin/sh\necho "$1" > "${opened}"\n`, { mode: 0o755 });
    const program = spawn(process.execPath, [join(built.folder, "main.mjs")], {
      env: {
        ...env,
        PATH: `${dataFolder}:${env.PATH}`,
        XDG_DATA_HOME: dataFolder,
        ABC_DESKTOP_PORT: String(port),
        ABC_MCP_PORT: "",
      },
    });
    onTestFinished(() => void program.kill());
    await expect.poll(() => existsSync(opened)).toBe(true);
    // Fetching that address shows that the server behind it answers with the editor's page.
    const response = await fetch(readFileSync(opened, "utf8").trim());
    expect(await response.text()).toContain("<title>Velmora");
  },
);
