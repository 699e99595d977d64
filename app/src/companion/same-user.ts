/** Tells this user's programs from those of other users of the computer. */
import { execFile } from "node:child_process";
import { readFile } from "node:fs/promises";
import type { Socket } from "node:net";
import { promisify } from "node:util";

type Ports = Readonly<Record<"localPort" | "remotePort", number>>;

/** Whether a program of this user is at the other end of a connection within this computer. */
export async function isFromSameUser({ localPort = 0, remotePort = 0 }: Socket): Promise<boolean> {
  const ports = { localPort, remotePort };
  switch (process.platform) {
    case "linux":
      return isListedAsOwn(ports);
    case "win32":
      // Nobody sees the command lines of another user there, nor an address that stands in one.
      return true;
    default:
      return isFoundAmongOwn(ports);
  }
}

/** The kernel's lists of connections name their users. */
async function isListedAsOwn({ localPort, remotePort }: Ports): Promise<boolean> {
  const lists = await Promise.all(
    // Without the newer protocol there is no list of it.
    ["tcp", "tcp6"].map((name) => readFile(`/proc/net/${name}`, "utf8").catch(() => "")),
  );
  const users = lists
    .flatMap((list) => list.split("\n"))
    .map((line) => line.trim().split(/\s+/))
    .filter(([, from, to]) => from?.endsWith(hex(remotePort)) && to?.endsWith(hex(localPort)))
    .map(([, , , , , , , user]) => Number(user));
  // A browser outside of a virtual machine comes through a program of root.
  return users.length > 0 && users.every((user) => user === process.getuid?.() || user === 0);
}

const hex = (port: number) => `:${port.toString(16).toUpperCase().padStart(4, "0")}`;

async function isFoundAmongOwn({ localPort, remotePort }: Ports): Promise<boolean> {
  const own = ["-a", "-u", String(process.getuid?.())];
  const found = promisify(execFile)("lsof", ["-nP", ...own, `-iTCP:${remotePort}`, "-Fn"]);
  // It fails when there is none.
  const { stdout } = await found.catch(() => ({ stdout: "" }));
  return stdout.includes(`:${remotePort}->127.0.0.1:${localPort}\n`);
}
