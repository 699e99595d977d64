/*
 * Opens the built guides in a browser and uses them as a reader does. Two tests run through each
 * guide in every interface language, once in a wide window and once at the width of a phone. The
 * others follow one reader: through links that carry the language along, and through the finder,
 * the palettes and the enlarged pictures.
 */
import { expect, inject, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { GUIDES } from "../../../../tools/guides.mjs";
import { UI_LANGUAGES } from "../../languages/languages";

const openGuide = (name: string, query = "") =>
  openEditor({ address: `${inject("editor")}${name}.html${query}`, width: 1150, height: 850 });

test.each(Object.keys(GUIDES))(
  "%s knows all its texts and fits its window in every language",
  async (name) => {
    const page = await openGuide(name);
    const codes = UI_LANGUAGES.map(({ code }) => code);
    // This function runs in the browser and sees nothing of the test's scope, so the codes are
    // handed in and plain data comes back.
    const found = await page.evaluate(async (codes) => {
      const guide = Reflect.get(globalThis, "ABCManualLanguage");
      return codes.map((code) => {
        guide.set(code);
        const articles = [...document.querySelectorAll<HTMLElement>("article[data-desktop-lang]")];
        const shown = articles.filter((article) => article.checkVisibility());
        return {
          code,
          unmapped: guide.coverage().unmapped,
          desktop: shown.map(({ lang, children }) => `${lang} ${children.length}`),
          tooWide: document.documentElement.scrollWidth > innerWidth,
        };
      });
    }, codes);
    // Guides with the desktop chapter must show exactly one of its articles, in the current
    // language and with six children, such as "fr 6".
    const hasDesktopChapter = name !== "technical-reference";
    expect(found).toEqual(
      codes.map((code) => ({
        code,
        unmapped: [],
        desktop: hasDesktopChapter ? [`${code} 6`] : [],
        tooWide: false,
      })),
    );
  },
);

test.each(Object.keys(GUIDES))("%s fits a phone in every language", async (name) => {
  const page = await openGuide(name);
  await page.setViewportSize({ width: 390, height: 844 });
  // Returns the codes that overflow, not a yes or no, so that a failure names the languages.
  const tooWide = await page.evaluate(
    (codes) =>
      codes.filter((code) => {
        Reflect.get(globalThis, "ABCManualLanguage").set(code);
        return document.documentElement.scrollWidth > innerWidth;
      }),
    UI_LANGUAGES.map(({ code }) => code),
  );
  expect(tooWide).toEqual([]);
});

test("the language goes with the reader from guide to guide", async () => {
  const page = await openGuide("guide", "?lang=fr");
  await page.locator('main a[href^="mcp-guide.html"]').click();
  await page.waitForURL(/mcp-guide\.html\?lang=fr/);
  expect(await page.locator("[data-i18n='7']").textContent()).toContain("ordinateur");
  await page.locator("#manual-language").selectOption("ar");
  // Names of tools keep their reading order inside Arabic.
  expect(await page.locator("[data-i18n='3'] bdi[dir=ltr]", { hasText: /^abc_launch$/ }).count()).toBe(1);
  await page.locator('nav a[href^="guide.html"]').click();
  // The slash matters: without it the address of mcp-guide.html would match too, and the wait
  // could end before the page has changed.
  await page.waitForURL(/\/guide\.html\?lang=ar/);
  expect(await page.evaluate(() => document.dir)).toBe("rtl");
});

test("the finder, the palettes and the pictures of the user guide answer", async () => {
  const page = await openGuide("guide", "?lang=en");
  const status = page.locator("#results");
  const all = await status.textContent();
  expect(all).toMatch(/^\d{3} controls$/);
  await page.locator("#search").fill(" VELOCITY ");
  // The search ignores case and outer spaces, but the status repeats what was typed. One digit
  // means that the list has really been narrowed.
  expect(await status.textContent()).toMatch(/^\d controls matching “ VELOCITY ”$/);
  await page.locator("#manual-language").selectOption("de");
  // The query stays in the field while the names turn German, and then matches none. The finder
  // hears of the change through an observer, hence the polling.
  await expect.poll(() => page.locator("#command-list > li:visible").count()).toBe(0);

  await page.locator("[data-theme=graphite]").click();
  // After the reload the palette can only come from storage.
  await page.reload();
  expect(await page.locator("[data-theme][aria-pressed=true]").textContent()).toBe("03 · Graphite");
  expect(await page.evaluate(() => getComputedStyle(document.body).backgroundColor)).toBe("rgb(36, 40, 45)");

  const viewer = page.locator("#lightbox");
  await page.locator(".enlarge").first().click();
  // A click on the picture must leave the viewer open. The one at the window's corner falls
  // outside it and closes it.
  await viewer.locator("img").click();
  expect(await viewer.isVisible()).toBe(true);
  await page.mouse.click(3, 3);
  expect(await viewer.isVisible()).toBe(false);
});
