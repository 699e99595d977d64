/**
 * The companion: serves the editor to browsers on this computer, and lets MCP clients drive it. Clients speak through
 * standard input and output, or, when the desktop program has started this one, through its message port.
 */
import { mkdirSync } from "node:fs";
import type { Server } from "node:http";
import type { AddressInfo } from "node:net";
import { dirname } from "node:path";
import { fileURLToPath } from "node:url";
import { forgetOldArtifacts } from "./companion/artifacts";
import { createBridgeServer, LARGEST_MESSAGE, LOOPBACK, launch, originOf } from "./companion/bridge-server";
import { err } from "./companion/failure";
import { failPendingCommands, forgetSilentInstances } from "./companion/instances";
import { createDispatcher, failed } from "./companion/rpc";
import { run } from "./companion/run";
import { readLines } from "./lines";
import { openExternal } from "./open-external";
import { reasonOf } from "./system-error";

const port = Number(process.env.ABC_MCP_PORT ?? 8766);
const opensEditor = process.argv.includes("--open");
const readsInput = !process.argv.includes("--standalone");

const programs = dirname(fileURLToPath(import.meta.url));
const editor = createBridgeServer(programs);
const lessons = createBridgeServer(programs);
const dispatch = createDispatcher(send);
let isClosing = false;

/** Standard output carries these messages and nothing else. */
function send(message: object): void {
  if (isClosing) return;
  if (process.send) process.send(message);
  else process.stdout.write(`${JSON.stringify(message)}\n`);
}

async function takeLine(line: string | undefined): Promise<void> {
  if (line === undefined) return send(failed(null, err(-32600, "Message too large")));
  let message: unknown;
  try {
    message = JSON.parse(line);
  } catch {
    return send(failed(null, err(-32700, "Parse error")));
  }
  await dispatch(message);
}

/** The process ends when nothing is left to do: a file that is being saved still gets written. */
function close(): void {
  if (isClosing) return;
  isClosing = true;
  failPendingCommands();
  for (const server of [editor, lessons]) {
    server.close();
    server.closeAllConnections();
  }
  process.stdin.destroy();
  if (process.connected) process.disconnect();
}

/** Gives the origin. */
const listen = (server: Server, port: number) =>
  new Promise<string>((resolve, reject) => {
    server.on("error", reject);
    server.listen(port, LOOPBACK, () => resolve(originOf((server.address() as AddressInfo).port)));
  });

async function start(): Promise<void> {
  run.origin = await listen(editor, port);
  // The same port each time, where it is free: browsers keep a lesson's settings by address.
  const lessonPort = port && (port + 1000) % 65_536;
  run.lessonOrigin = await listen(lessons, lessonPort).catch(() => listen(lessons, 0));
  announce();
}

function announce(): void {
  const { origin, lessonOrigin } = run;
  console.error(`Velmora MCP ready on ${origin}`);
  process.send?.({ desktopReady: true, origin, lessonOrigin });
  if (!opensEditor) return;
  console.error(`Velmora is open at ${origin}/ (Ctrl+C ends it)`);
  // Without a client nobody could drive the page.
  if (readsInput || process.send) launch();
  else openExternal(`${origin}/`);
}

async function giveUp(error: Error): Promise<void> {
  const address = `http://${LOOPBACK}:${port}/index.html`;
  if (opensEditor && (await isVelmora(address))) {
    console.error(`Velmora is running already, at ${address}`);
    openExternal(address);
    process.exit(0);
  }
  console.error(`ABC MCP: ${error.message}. Close another companion using this port, or set ABC_MCP_PORT.`);
  process.exit(1);
}

/** Another port would show another library, so the editor that is there is opened again. */
async function isVelmora(address: string): Promise<boolean> {
  try {
    const response = await fetch(address, { signal: AbortSignal.timeout(3000) });
    return (await response.text()).includes("<title>Velmora");
  } catch {
    return false;
  }
}

try {
  mkdirSync(run.outputFolder, { recursive: true });
} catch (error) {
  console.error(`Files can't be saved in ${run.outputFolder}: ${reasonOf(error)}.`);
}

start().catch(giveUp);

setInterval(() => {
  forgetOldArtifacts();
  forgetSilentInstances();
}, 60_000).unref();

// A client that has gone away makes writing fail.
process.stdout.on("error", close);
process.on("message", (message) => void dispatch(message));
process.on("disconnect", close);
for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, close);
if (readsInput) {
  readLines(process.stdin, LARGEST_MESSAGE, takeLine);
  process.stdin.on("end", close);
}
