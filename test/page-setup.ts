/** Before the page tests: builds the editor with its modules in reach, serves it, and starts one browser. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { chromium } from "playwright-core";
import type { TestProject } from "vitest/node";
import { buildPage } from "../tools/build.mjs";
import { buildGuides } from "../tools/guides.mjs";
import { findBrowser } from "../tools/places.mjs";
import { createPageServer, listenLocally } from "./page-server";

declare module "vitest" {
  export interface ProvidedContext {
    browser: string;
    editor: string;
  }
}

export default async function setup(project: TestProject) {
  const outDir = mkdtempSync(join(tmpdir(), "velmora-pages-"));
  // The sound bank is larger than all the rest; tests that don't listen do without it.
  const build = (folder: string, bank: boolean) =>
    buildPage({ outDir: join(outDir, folder), bank, pageEntry: "test/editor-with-modules.ts" });
  await Promise.all([build("", false), build("sound", true), buildGuides({ outDir })]);
  const server = createPageServer(outDir);
  const executablePath = findBrowser();
  if (!executablePath) throw new Error("The page tests need Chromium. `npm test` installs it or says how.");
  const browser = await chromium.launchServer({
    executablePath,
    args: ["--autoplay-policy=no-user-gesture-required", "--use-fake-ui-for-media-stream"],
  });
  project.provide("editor", await listenLocally(server));
  project.provide("browser", browser.wsEndpoint());
  return async () => {
    await browser.close();
    server.close();
    rmSync(outDir, { recursive: true });
  };
}
