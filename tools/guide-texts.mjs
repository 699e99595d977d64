/** `npm run guide-texts`: lists the English texts of the built guides, so that the compiler knows what is to translate. */
import { readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { GUIDES, guideContent } from "./guides.mjs";
import { findBrowser } from "./places.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const file = join(root, "app/editor/help/guides/content/texts.ts");

/** What the page's scripts put together from several words. */
const WORDS = ["Language", "Current palette:", "controls", "matching", "Try a shorter term."];

const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage();
/**
 * A set drops the texts that several guides share and keeps the order in which each was first met,
 * which becomes the order of the written list.
 */
const texts = new Set(WORDS);
// The pages are read from `dist`, so the guides must be built beforehand. A missing page throws
// before anything is written, and the old list stays.
for (const [name, { title }] of Object.entries(GUIDES)) {
  texts.add(title);
  // Without a dictionary the page reports every text as missing.
  const html = readFileSync(join(root, "dist", `${name}.html`), "utf8").replace(
    /(<script[^>]* id="manual-language-data">).*?(?=<\/script>)/s,
    '$1{"title":"","languages":{"en":{}},"hero":{}}',
  );
  // `setContent` waits for the page's load event, so its scripts have run by the time
  // `textsOfPage` asks them.
  await page.setContent(html);
  for (const text of await page.evaluate(textsOfPage)) texts.add(text);
}
await browser.close();

const { isControl } = await guideContent();
const lines = [...texts]
  .filter((text) => !isControl(text))
  .map((text) => `  ${JSON.stringify(text)},\n`)
  .join("");
writeFileSync(
  file,
  `/** Every English text of the guides' pages, in their order. \`npm run guide-texts\` writes this file. */

import type { EnglishText } from "../../../languages/translations";

// biome-ignore format: one text in a line
export const texts: readonly EnglishText[] = [
${lines}];
`,
);

/**
 * Runs in the page: Playwright sends only the function's source, so it can use nothing from this
 * module.
 */
function textsOfPage() {
  // Goes attribute by attribute, so all titles come before the first `aria-label`. Empty values
  // are dropped when the result is put together.
  const attributes = ["title", "aria-label", "placeholder", "alt"].flatMap((name) =>
    [...document.querySelectorAll(`[${name}]`)]
      .filter((element) => !element.closest("[data-lesson-picture], select, #manual-language-bar"))
      .map((element) => element.getAttribute(name) ?? ""),
  );
  return [...Reflect.get(globalThis, "ABCManualLanguage").coverage().unmapped, ...attributes.filter(Boolean)];
}
