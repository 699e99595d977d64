/** Shows files and folders in the system's file manager. */
import { spawn } from "node:child_process";
import { dirname } from "node:path";

export type Command = readonly [program: string, ...words: string[]];

export const folderCommand = (folder: string, system = process.platform): Command =>
  system === "win32" ? ["explorer", folder] : [system === "darwin" ? "open" : "xdg-open", folder];

/** Selects the file where the system can; elsewhere shows its folder. */
export const fileCommand = (file: string, system = process.platform): Command =>
  system === "win32" ? ["explorer", "/select,", file] : folderCommand(dirname(file), system);

/** Fails when there is no file manager. */
export const show = ([program, ...words]: Command): Promise<void> =>
  new Promise((resolve, reject) => {
    const child = spawn(program, words, { stdio: "ignore", detached: true });
    child.on("error", () => reject(new Error(`Open this folder yourself: ${words.at(-1)}`)));
    child.on("spawn", resolve);
    child.unref();
  });
