/** The companion as a child of the desktop program: its start, its messages, its end. */
import { fork } from "node:child_process";
import { createWriteStream } from "node:fs";
import { join } from "node:path";
import { isRecord } from "../../editor/model/checks";
import { createRelay, type Relay } from "./relay";

export interface Companion extends Relay {
  /** Undefined when it ends before it listens. */
  readonly ready: Promise<Origins | undefined>;
  /** Settles when it has ended: with a message, unless it was stopped. */
  readonly ended: Promise<string | undefined>;
  stop(): void;
}

/** Addresses of its HTTP servers, without a "/" at the end. */
export interface Origins {
  editor: string;
  lessons: string;
}

export interface CompanionOptions {
  /** Where the built programs lie. */
  programs: string;
  dataFolder: string;
  /** Gets the addresses that clients ask to show. */
  onOpen(address: string): void;
}

export function startCompanion({ programs, dataFolder, onOpen }: CompanionOptions): Companion {
  const port = process.env.ABC_DESKTOP_PORT || "18766";
  const child = fork(join(programs, "companion.mjs"), ["--standalone"], {
    env: { ...process.env, ABC_MCP_PORT: port, ABC_MCP_OUTPUT_DIR: join(dataFolder, "Exports") },
    // Files travel in these messages, and JSON is slower.
    serialization: "advanced",
    stdio: ["ignore", "ignore", "pipe", "ipc"],
    // Ctrl+C reaches a whole group; this one ends after the window.
    detached: process.platform !== "win32",
  });
  const log = createWriteStream(join(dataFolder, "mcp.log"), { flags: "a" });
  log.on("error", () => {});
  let said = "";
  child.stderr?.on("data", (piece: Buffer) => {
    log.write(piece);
    said = (said + piece).slice(-1000);
  });

  const relay = createRelay((message) => child.connected && child.send(message));
  const ready = new Promise<Origins>((resolve) => {
    child.on("message", (message) => {
      if (!isRecord(message)) return;
      const { origin, lessonOrigin } = message;
      if (message.desktopReady) resolve({ editor: String(origin), lessons: String(lessonOrigin) });
      else if (message.desktopOpen) onOpen(String(message.url));
      else relay.settle(message);
    });
  });

  let isStopping = false;
  const ended = new Promise<string | undefined>((resolve) => {
    child.on("error", (error) => resolve(error.message));
    child.on("close", (code) => {
      log.end();
      if (isStopping) resolve(undefined);
      else if (said.includes("EADDRINUSE")) {
        resolve(`Port ${port} is in use by another program. Close that program and start Velmora again.`);
      } else resolve(`MCP companion stopped (${code}). Restart the application.`);
    });
  });
  return {
    ...relay,
    ready: Promise.race([ready, ended.then(() => undefined)]),
    ended,
    stop() {
      isStopping = true;
      child.kill();
    },
  };
}
