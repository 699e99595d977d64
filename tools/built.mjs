/** Remembers from which sources `dist/` was built, so that a start needn't build them again. */
import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { findSoundBank } from "./places.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const note = join(root, "dist/built-from.txt");

/** Of all that the built editor is made of. The times of files say nothing, since each checkout sets them anew. */
export function sourceDigest() {
  const digest = createHash("sha256");
  for (const file of ["package.json", "package-lock.json", ...filesIn("app"), ...filesIn("tools")]) {
    digest.update(file).update(readFileSync(join(root, file)));
  }
  const bank = findSoundBank();
  return digest.update(bank ? `${bank} ${statSync(bank).size}` : "").digest("hex");
}

/** @param {string} folder */
const filesIn = (folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: "utf8" })
    .map((name) => join(folder, name))
    // Some editors leave links that lead nowhere.
    .filter((path) => statSync(join(root, path), { throwIfNoEntry: false })?.isFile())
    .sort();

/** @param {string} digest */
export const isBuiltFrom = (digest) => existsSync(note) && readFileSync(note, "utf8") === digest;

/** Without a digest nothing counts as built. @param {string | undefined} digest */
export function noteBuilt(digest) {
  if (digest) writeFileSync(note, digest);
  else rmSync(note, { force: true });
}
