/** Opens addresses in the user's own browser. */
import { spawn } from "node:child_process";

const OPENERS: Partial<Record<NodeJS.Platform, [program: string, ...words: string[]]>> = {
  darwin: ["open"],
  // `start` belongs to a shell, which would read the address as a command.
  win32: ["rundll32.exe", "url.dll,FileProtocolHandler"],
};

/** Does nothing for addresses that aren't of the web. */
export function openExternal(address: string): void {
  const url = URL.canParse(address) ? new URL(address) : undefined;
  if (url?.protocol !== "http:" && url?.protocol !== "https:") return;
  const [program, ...words] = OPENERS[process.platform] ?? ["xdg-open"];
  const opener = spawn(program, [...words, url.href], {
    stdio: "ignore",
    detached: true,
    windowsHide: true,
  });
  // What follows the "#" may hold a secret.
  const shown = address.split("#", 1)[0];
  opener.on("error", () => console.error(`Open ${shown} in your browser.`));
  opener.unref();
}
