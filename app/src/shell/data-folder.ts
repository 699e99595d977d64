/** Where Velmora keeps its files on this computer. */
import { homedir } from "node:os";
import { join } from "node:path";

type Environment = Readonly<Record<string, string | undefined>>;

export function userDataFolder(env: Environment = process.env, platform = process.platform): string {
  if (platform === "win32") return join(env.APPDATA || join(homedir(), "AppData", "Roaming"), "Velmora");
  return join(env.XDG_DATA_HOME || join(homedir(), ".local", "share"), "velmora");
}
