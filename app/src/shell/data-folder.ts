/** Where Velmora keeps its files on this computer, and the window's size among them. */
import { readFileSync, writeFileSync } from "node:fs";
import { homedir, tmpdir } from "node:os";
import { join } from "node:path";
import { isRecord } from "../../editor/model/checks";

type Environment = Readonly<Record<string, string | undefined>>;

export interface Bounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Size = Pick<Bounds, "width" | "height">;

export function userDataFolder(env: Environment = process.env, platform = process.platform): string {
  if (platform === "win32") return join(env.APPDATA || join(homedir(), "AppData", "Roaming"), "Velmora");
  return join(env.XDG_DATA_HOME || join(homedir(), ".local", "share"), "velmora");
}

/** A verification run never touches the user's own data; that of the portable edition travels with the program. */
export function chooseDataFolder(args: readonly string[], env: Environment = process.env): string {
  if (args.includes("--desktop-test")) {
    return env.ABC_DESKTOP_TEST_DATA || join(tmpdir(), "Velmora-Desktop-Verification");
  }
  if (env.PORTABLE_EXECUTABLE_DIR) return join(env.PORTABLE_EXECUTABLE_DIR, "Velmora-Data");
  return userDataFolder(env);
}

/** The main window's size when it was closed last. */
export function readWindowSize(dataFolder: string): Size {
  try {
    const saved: unknown = JSON.parse(readFileSync(join(dataFolder, "window.json"), "utf8"));
    const { width, height } = isRecord(saved) ? saved : {};
    if (typeof width === "number" && typeof height === "number" && width >= 640 && height >= 480) {
      return { width, height };
    }
  } catch {
    // The first start, or a damaged file.
  }
  return { width: 1440, height: 1000 };
}

export function writeWindowBounds(dataFolder: string, { x, y, width, height }: Bounds): void {
  writeFileSync(join(dataFolder, "window.json"), JSON.stringify({ x, y, width, height }));
}
