/** Leaves in the data folder what an MCP client needs to reach the desktop editor. */
import { copyFileSync, writeFileSync } from "node:fs";
import { dirname, join, win32 } from "node:path";
import { fileURLToPath } from "node:url";

const PROXY = "mcp-stdio.mjs";
const LAUNCHER = "MCP-Desktop.cmd";
/** Tells the program to run the script that is its first argument. */
const RUNNER = "VELMORA_RUN_SCRIPT";

/** Gives the path of the configuration. `executable` runs the proxy, which lies in the folder `programs`. */
export function writeMcpConfig(
  dataFolder: string,
  executable: string,
  isPortable = false,
  programs = dirname(fileURLToPath(import.meta.url)),
): string {
  const proxy = join(dataFolder, PROXY);
  const launcher = join(dataFolder, LAUNCHER);
  const config = join(dataFolder, "mcp-config.json");
  copyFileSync(join(programs, PROXY), proxy);
  writeFileSync(launcher, launcherText(executable));
  const entry = isPortable
    ? {
        command: win32.join(process.env.SystemRoot || "C:\\Windows", "System32", "cmd.exe"),
        args: ["/d", "/c", launcher],
      }
    : {
        command: executable,
        args: [proxy],
        env: { [RUNNER]: "1", ABC_MCP_DESKTOP_DATA: dataFolder },
      };
  writeFileSync(config, `${JSON.stringify({ mcpServers: { "velmora-desktop": entry } }, null, 2)}\n`);
  return config;
}

/** The portable edition runs from a temporary folder, so its launcher is written anew at every start. */
export function launcherText(executable: string, env = process.env): string {
  return [
    "@echo off",
    "setlocal DisableDelayedExpansion",
    `set "${RUNNER}=1"`,
    'set "ABC_MCP_DESKTOP_DATA=%~dp0"',
    `"${executableExpression(executable, env)}" "%~dp0${PROXY}"`,
    "",
  ].join("\r\n");
}

/** Names the program relative to a folder of the user, where it can. */
function executableExpression(executable: string, env: typeof process.env): string {
  for (const name of ["TEMP", "TMP", "LOCALAPPDATA", "USERPROFILE"]) {
    const folder = env[name]?.replace(/[\\/]+$/, "");
    if (folder && executable.toLowerCase().startsWith(`${folder}\\`.toLowerCase())) {
      return `%${name}%${doublePercent(executable.slice(folder.length))}`;
    }
  }
  return doublePercent(executable);
}

const doublePercent = (text: string) => text.replaceAll("%", "%%");
