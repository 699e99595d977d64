/** How long does the user guide take to open in the reader's language, and to change to another one? */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { chromium } from "playwright-core";
import { findBrowser } from "../tools/places.mjs";

const ROUNDS = 5;

// Finds the pages beside itself, so it can't be bundled.
const { buildGuides }: typeof import("../tools/guides.mjs") = await import(
  pathToFileURL(resolve("tools/guides.mjs")).href
);
const outDir = mkdtempSync(join(tmpdir(), "velmora-bench-"));
await buildGuides({ outDir });
const browser = await chromium.launch({ executablePath: findBrowser() });
try {
  // Infinity gives way to the first time measured.
  const best = {
    english: Number.POSITIVE_INFINITY,
    arabic: Number.POSITIVE_INFINITY,
    change: Number.POSITIVE_INFINITY,
  };
  for (let round = 0; round < ROUNDS; round += 1) {
    for (const [name, code] of [
      ["english", "en"],
      ["arabic", "ar"],
    ] as const) {
      const page = await browser.newPage();
      await page.goto(`${pathToFileURL(join(outDir, "guide.html")).href}?lang=${code}`);
      const { opened, changed } = await page.evaluate(() => {
        // The end read from this entry counts from the start of the navigation, so it is the whole
        // time of opening. A missing entry becomes NaN, which `Math.min` passes on to the table
        // instead of a time that looks good.
        const [entry] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[];
        const start = performance.now();
        // Only work done before `set` returns is counted, not what the browser paints later.
        Reflect.get(globalThis, "ABCManualLanguage").set("de");
        return { opened: entry?.domContentLoadedEventEnd ?? Number.NaN, changed: performance.now() - start };
      });
      best[name] = Math.min(best[name], opened);
      // Both pages change to German, so this is the best of ten changes, five from each language.
      best.change = Math.min(best.change, changed);
      await page.close();
    }
  }
  // Ratios compare with opening in English: 300 ms for Arabic against 200 ms give 1.50.
  console.table({
    "open in English": { ms: Math.round(best.english), ratio: 1 },
    "open in Arabic": { ms: Math.round(best.arabic), ratio: (best.arabic / best.english).toFixed(2) },
    "change to German": { ms: Math.round(best.change), ratio: (best.change / best.english).toFixed(2) },
  });
} finally {
  await browser.close();
  rmSync(outDir, { recursive: true });
}
