/*
 * Runs the bundled language switcher in a real page and compares what the reader would see with a
 * small dictionary. `openSmallGuide` opens an address with the wanted query, then replaces the
 * document with `BODY`, the data and the script, in that order. The first test checks the result
 * of the first rendering; the second changes the page afterwards and checks that the switcher
 * reacts and then stops writing.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { openEditor } from "../../test/page";
import { bundle } from "../../tools/bundle.mjs";

/**
 * The French text for "Loud" holds `$&` and `<b>`, which would come out changed if it were used as
 * a replacement pattern or as markup. Arabic has one word and no hero, so the rest has to fall
 * back to English.
 */
const DATA = {
  title: "Small guide",
  languages: {
    en: { Play: "Play", Loud: "Loud", "Small guide": "Small guide" },
    fr: {
      Play: "Jouer",
      Loud: "Fort & $& <b>",
      Language: "Langue",
      "Small guide": "Petit guide",
      "Current palette:": "Palette :",
      controls: "commandes",
      matching: "pour",
      "Try a shorter term.": "Essayez plus court.",
    },
    ar: { Play: "تشغيل" },
  },
  hero: { en: ["First", "second.", "Get it"], fr: ["D’abord", "puis.", "Télécharger"] },
};

/**
 * "Play" stands both where it must be translated and where it must stay, such as in `code`.
 * "constructor" is a name that plain objects inherit, so it shows that only the dictionary's own
 * entries count.
 */
const BODY = `
<h1>Play</h1><a class="distribution-installer" href="setup.exe">Play</a>
<p id="text">  Play
</p><p id="markup">Loud</p><p id="unknown">constructor</p><p id="operation">transport.play</p>
<code>Play</code><button data-theme="x">Play</button><b data-i18n="1">Play</b>
<img id="image" alt=" Play " src="data:,"><input id="field" placeholder="Play">
<p id="palette">Current palette: 03 · Graphite</p><p id="none">0 controls matching “xyz”. Try a shorter term.</p>
<a id="guide" href="http://elsewhere.test/x/../guide.html#a">Play</a><a id="other" href="/deep/mcp-guide.html?a=1#b">Play</a>
<select id="desktop-language"><option value="en">Play</option><option value="fr">fr</option></select>
<p data-desktop-lang="en">English</p><p data-desktop-lang="fr">français</p>`;

/** Opens a page with one of each kind of text. */
async function openSmallGuide(query: string): Promise<Page> {
  // Opened first to give the document a real address: the script reads the query from it and needs
  // its origin for storage and links.
  const page = await openEditor({ address: `${inject("editor")}technical-reference.html${query}` });
  const switcher = await bundle({ entry: "app/src/guide-language.ts" });
  // `<` is escaped so that no text in the data can end the script element; `JSON.parse` turns it
  // back. The data stands before the switcher, which reads it as soon as it runs.
  await page.setContent(`<html><body>${BODY}
    <script type="application/json" id="manual-language-data">${JSON.stringify(DATA).replace(/</g, "\\u003C")}</script>
    <script>${switcher}</script></body></html>`);
  return page;
}

test("each text of a guide is translated by its own rule", async () => {
  // Capitals and a region check that the code is reduced to "fr".
  const page = await openSmallGuide("?lang=FR-ca");
  const text = (selector: string) => page.locator(selector).textContent();
  expect(await page.title()).toBe("Petit guide");
  expect(await page.locator("h1").innerHTML()).toBe("D’abord<br><em>puis.</em>");
  for (const [selector, expected] of [
    [".distribution-installer", "Télécharger"],
    ["#text", "  Jouer\n"],
    ["#markup", "Fort & $& <b>"],
    ["#unknown", "constructor"],
    ["#operation", "transport.play"],
    ["code", "Play"],
    ["[data-theme]", "Play"],
    ["[data-i18n]", "Play"],
    ["#palette", "Palette : 03 · Graphite"],
    ["#none", "0 commandes pour “xyz” Essayez plus court."],
    ["[data-desktop-lang]:not([hidden])", "français"],
  ] as const) {
    expect(await text(selector), selector).toBe(expected);
  }
  expect(await page.locator("#image").getAttribute("alt")).toBe("Jouer");
  expect(await page.locator("#field").getAttribute("placeholder")).toBe("Jouer");
  expect(await page.locator("#guide").getAttribute("href")).toBe("http://elsewhere.test/x/../guide.html#a");
  // The folder is dropped, `a=1` and the hash are kept, and `lang` is added.
  expect(await page.locator("#other").getAttribute("href")).toBe("mcp-guide.html?a=1&lang=fr#b");
});

test("a text that a script rewrites is translated again, and then the page rests", async () => {
  const page = await openSmallGuide("?lang=fr");
  const changes = await page.evaluate(async () => {
    const line = document.querySelector("#palette") as HTMLElement;
    line.textContent = "Current palette: 04 · Navy";
    // Lets the translation of the new line finish, so that its own write isn't counted below.
    await new Promise((done) => setTimeout(done, 50));
    let seen = 0;
    new MutationObserver((records) => (seen += records.length)).observe(document.documentElement, {
      subtree: true,
      childList: true,
      characterData: true,
      attributes: true,
    });
    // A switcher that answered its own writes with new ones would be seen during this second.
    await new Promise((done) => setTimeout(done, 1000));
    return { line: line.textContent, seen };
  });
  expect(changes).toEqual({ line: "Palette : 04 · Navy", seen: 0 });
  await page.locator("#manual-language").selectOption("ar");
  // The Arabic word is found from the stored source "Play"; "Jouer", which stood there until now,
  // is in no dictionary as a key.
  expect(await page.locator("#text").textContent()).toBe("  تشغيل\n");
  expect(await page.evaluate(() => [document.dir, localStorage.getItem("abc-manual-language")])).toEqual([
    "rtl",
    "ar",
  ]);
});
