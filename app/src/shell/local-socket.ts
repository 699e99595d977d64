/** Sockets by which programs of one user on this computer meet; each data folder has its own. */
import { createHash } from "node:crypto";
import { mkdirSync, statSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";

/** Systems cut longer names of sockets, or refuse them. */
const LONGEST_PATH = 100;

/** `purpose` tells several sockets of one data folder apart. */
export function socketAddress(dataFolder: string, purpose = ""): string {
  const name = `Velmora-${createHash("sha256").update(dataFolder).digest("hex").slice(0, 20)}${purpose}`;
  if (process.platform === "win32") return `\\\\.\\pipe\\${name}`;
  const fits = (folder = "") => isPrivate(folder) && Buffer.byteLength(join(folder, name)) < LONGEST_PATH;
  const folder = [process.env.XDG_RUNTIME_DIR, dataFolder].find(fits);
  if (folder) return join(folder, name);

  const own = join(tmpdir(), `velmora-${process.getuid?.()}`);
  try {
    mkdirSync(own, { mode: 0o700 });
  } catch {
    // Something is there: the folder of an earlier start, or what anybody else has put into this shared place.
  }
  if (!fits(own)) throw new Error(`${own} must belong to you, and nobody else may enter it.`);
  return join(own, name);
}

/** Whoever may enter the folder may also connect to a socket in it. */
function isPrivate(folder: string): boolean {
  const found = statSync(folder, { throwIfNoEntry: false });
  return found?.isDirectory() === true && found.uid === process.getuid?.() && (found.mode & 0o077) === 0;
}
