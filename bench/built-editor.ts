/** The built editor in a real browser, with its subsystems in reach, for one benchmark. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { chromium, type Page } from "playwright-core";
import { findBrowser } from "../tools/places.mjs";

interface OpenEditor {
  page: Page;
  /** Milliseconds from asking for the page to its line "Ready". */
  readyAfter: number;
}

/** `bank`: with the sound bank, as users get it. */
export async function withBuiltEditor(
  { bank }: { bank: boolean },
  /** `open` opens the editor as on a first visit. `fragment` stands behind its address, from "#" on. */
  measure: (open: (fragment?: string) => Promise<OpenEditor>) => Promise<void>,
): Promise<void> {
  // Finds the page's parts beside itself, so it can't be bundled.
  const builder: typeof import("../tools/build.mjs") = await import(
    pathToFileURL(resolve("tools/build.mjs")).href
  );
  const outDir = mkdtempSync(join(tmpdir(), "velmora-bench-"));
  await builder.buildPage({ outDir, pageEntry: "test/editor-with-modules.ts", bank });
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ["--autoplay-policy=no-user-gesture-required"],
  });
  try {
    await measure(async (fragment = "") => {
      const context = await browser.newContext({ viewport: { width: 1440, height: 1000 } });
      const page = await context.newPage();
      const address = pathToFileURL(join(outDir, "editor.html")).href + fragment;
      await page.goto(address, { waitUntil: "commit" });
      const ready = await page.waitForFunction(
        () => document.querySelector("#console")?.textContent.includes("Ready —") && performance.now(),
      );
      return { page, readyAfter: Number(await ready.jsonValue()) };
    });
  } finally {
    await browser.close();
    rmSync(outDir, { recursive: true });
  }
}
