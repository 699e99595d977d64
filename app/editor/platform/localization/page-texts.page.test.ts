/*
 * Runs the editor in a browser and checks what its user reads after a language is restored, chosen
 * or switched off. Texts that change later are translated from a queue on a timer, so those checks
 * poll. A call of `setInterfaceLanguage` translates before it returns, so its result is read at
 * once. The last test opens panels in French and asks the diagnostics for texts that no key fits.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

/** A page with texts of its own, in French by choice of an earlier visit. */
async function openFrenchPage(): Promise<Page> {
  const page = await openEditor({ before: () => localStorage.setItem("velmora-ui-language", "fr") });
  await page.evaluate(() => {
    // Three times "Save": only the paragraph's own text may change, while the marked user text and
    // the text in the drawing must stay.
    document.body.insertAdjacentHTML(
      "beforeend",
      `<p id="text" title="Open">Save<span data-user-text>Save</span><svg><text>Save</text></svg></p>`,
    );
  });
  return page;
}

const shown = (page: Page) =>
  page.evaluate(() => {
    // `textContent` joins all three, so "EnregistrerSaveSave" is one translated word and two
    // untouched ones.
    const text = document.getElementById("text");
    return [text?.title, text?.textContent];
  });

test("the page speaks the stored language, keeps up with new texts, and goes back to English", async () => {
  const page = await openFrenchPage();
  await expect.poll(() => shown(page)).toEqual(["Ouvrir", "EnregistrerSaveSave"]);

  // Covers the three kinds of change that are observed: text, attribute and added element. "Close"
  // differs from the "Enregistrer" last rendered, so it becomes the new English source.
  await page.evaluate(() => {
    const text = document.getElementById("text");
    if (!text?.firstChild) throw new Error("The text has gone");
    text.firstChild.nodeValue = "Close";
    text.title = "Save";
    text.insertAdjacentHTML("beforeend", "<i>Open</i>");
  });
  await expect.poll(() => shown(page)).toEqual(["Enregistrer", "FermerSaveSaveOuvrir"]);

  // No language has the code "xx": English is selected, and "en" is stored instead of the code
  // given.
  await page.evaluate(() => window.modules.platform.setInterfaceLanguage("xx"));
  expect(await shown(page)).toEqual(["Save", "CloseSaveSaveOpen"]);
  expect(await page.evaluate(() => localStorage.getItem("velmora-ui-language"))).toBe("en");
});

test("the language is chosen on the page, and Hebrew turns it round", async () => {
  const page = await openFrenchPage();
  // Not awaited yet: the listener has to be in place before the language is chosen, or the event
  // would be missed.
  const heard = page.evaluate(
    () =>
      new Promise((resolve) => {
        document.addEventListener("velmora-language-change", (event) => resolve(event.detail.language));
      }),
  );
  await page.selectOption("#ui-language", { label: "עברית" });
  expect(await heard).toBe("he");
  expect(await page.evaluate(() => [document.documentElement.dir, document.documentElement.lang])).toEqual([
    "rtl",
    "he",
  ]);
});

// The score is excluded from translation, so a different width could only come from another font,
// which a browser may pick when the page's `lang` changes.
test("the texts of the score keep the typeface that they were measured in", async () => {
  const page = await openEditor();
  const title = page.locator("#paper text").first();
  const width = () => title.evaluate((text) => text.getBoundingClientRect().width);
  const before = await width();
  await page.selectOption("#ui-language", { label: "日本語" });
  expect(await width()).toBe(before);
});

test("no text of the page and its panels lacks a key", async () => {
  const page = await openEditor({ before: () => localStorage.setItem("velmora-ui-language", "fr") });
  await page.evaluate(() => {
    const { runCommand } = window.modules.platform;
    const { setWorkspaceLayout } = window.modules.shell;
    for (const command of [
      "toggleAnalysis",
      "toggleLyrics",
      "toggleLyricsDisplay",
      "toggleVoices",
    ] as const) {
      runCommand(command);
    }
    runCommand("openLoopModal");
    runCommand("togglePlaybackSync");
    document.getElementById("validation-btn")?.click();
    setWorkspaceLayout("studio");
  });
  const state = () => page.evaluate(() => window.modules.platform.localizationDiagnostics());
  // A missing text is noted only when its turn comes, so the queue must be empty before the list
  // means anything.
  await expect.poll(async () => (await state()).pending).toBe(0);
  expect((await state()).missing).toEqual([]);
});
