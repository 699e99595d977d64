/** One running program for each data folder: a second start hands over its arguments and ends. */
import { rmSync } from "node:fs";
import { connect, createServer, type Server } from "node:net";
import { isRecord } from "../../editor/model/checks";
import { readLines } from "../lines";
import { socketAddress } from "./local-socket";

export interface Start {
  args: readonly string[];
  /** The folder that relative paths in the arguments start from. */
  folder: string;
}

const LONGEST_START = 1024 ** 2;

/** Whoever can listen has the lock. Undefined when another program has it, which then knows of this start. */
export async function holdLock(
  dataFolder: string,
  start: Start,
  onSecondStart: (start: Start) => void,
): Promise<Server | undefined> {
  const address = socketAddress(dataFolder, "-lock");
  const server = createServer((connection) => {
    connection.on("error", () => {});
    readLines(connection, LONGEST_START, (line) => {
      const second = line === undefined ? undefined : readStart(line);
      if (second) onSecondStart(second);
    });
  });
  if (await listens(server, address)) return server;
  if (await handOver(address, start)) return undefined;
  // Left behind by a program that was killed.
  if (process.platform !== "win32") rmSync(address, { force: true });
  if (await listens(server, address)) return server;
  throw new Error(`Velmora can't tell whether it is running already: ${address} is in use.`);
}

const listens = (server: Server, address: string) =>
  new Promise<boolean>((resolve, reject) => {
    const refuse = (error: NodeJS.ErrnoException) =>
      error.code === "EADDRINUSE" ? resolve(false) : reject(error);
    server.once("error", refuse);
    server.listen(address, () => {
      server.off("error", refuse);
      resolve(true);
    });
  });

const handOver = (address: string, start: Start) =>
  new Promise<boolean>((resolve) => {
    const connection = connect(address, () => connection.end(`${JSON.stringify(start)}\n`));
    connection.on("error", () => resolve(false));
    connection.on("close", () => resolve(true));
    connection.resume();
  });

function readStart(line: string): Start | undefined {
  try {
    const value: unknown = JSON.parse(line);
    if (!isRecord(value) || typeof value.folder !== "string" || !Array.isArray(value.args)) return undefined;
    return { args: value.args.map(String), folder: value.folder };
  } catch {
    return undefined;
  }
}
