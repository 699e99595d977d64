/** `npm run screenshot`: takes the pictures of the README and of the guides. */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import process from "node:process";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { listControls, takeGuidePictures } from "./guide-pictures.mjs";
import { findBrowser } from "./places.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
/**
 * The address is read from stderr, so that stream is piped while stdout is dropped.
 */
const server = spawn(process.execPath, [join(root, "dist/companion.mjs")], {
  stdio: ["pipe", "ignore", "pipe"],
});
try {
  const [line] = await once(server.stderr, "data");
  // Takes everything from "http:" up to the next blank, out of the first chunk that the server
  // writes.
  const address = String(line).match(/http:\S+/)?.[0];
  if (!address) throw new Error(`The server gave no address: ${line}`);
  const browser = await chromium.launch({ executablePath: findBrowser() });
  const page = await browser.newPage({ viewport: { width: 1440, height: 1000 } });
  await page.goto(address);
  await page.getByText("Ready — validation without rewriting").waitFor();
  await page.locator(".cm-content").click();
  // Selects all the text there is, so that the inserted tune replaces it instead of joining it.
  await page.keyboard.press("ControlOrMeta+a");
  await page.keyboard.insertText(readFileSync(join(root, "docs/greensleeves.abc"), "utf8"));
  // Inserting leaves the cursor at the end; this brings the view back to the first lines for the
  // picture.
  await page.keyboard.press("ControlOrMeta+Home");
  await page.getByRole("img", { name: "Greensleeves" }).waitFor();
  await page.screenshot({ path: join(root, "docs/editor.png") });
  await listControls(browser, address);
  await takeGuidePictures(browser, address);
  await browser.close();
} finally {
  // Runs after a failure too: a living child with open pipes would keep this process from ending.
  server.kill();
}
