/** Opens addresses in the user's own browser. */
import { spawn } from "node:child_process";

const OPENERS: Partial<Record<NodeJS.Platform, [program: string, ...words: string[]]>> = {
  darwin: ["open"],
  // `start` belongs to a shell, which would read the address as a command.
  win32: ["rundll32", "url.dll,FileProtocolHandler"],
};

export function openExternal(address: string): void {
  const { protocol, href } = new URL(address);
  if (protocol !== "http:" && protocol !== "https:") throw new Error(`Not a web address: ${address}`);
  const [program, ...words] = OPENERS[process.platform] ?? ["xdg-open"];
  const opener = spawn(program, [...words, href], { stdio: "ignore", detached: true });
  opener.on("error", () => console.log(`Open ${href} in your browser.`));
  opener.unref();
}
