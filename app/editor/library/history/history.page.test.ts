/*
 * Drives the editor in a browser to check that undo and redo work on one common row of steps,
 * whichever way they are called. The tests load a short tune, make edits with real key presses,
 * and read the text back after each undo. They also cover where undo must not reach the music,
 * namely from a dialog, a search field or the document opened before, and how text from an input
 * method counts as one step.
 */
import { expect, test } from "vitest";
import { openEditor, openReadyEditor } from "../../../../test/page";

const TUNE = "X:1\nL:1/4\nK:C\nCDEF|GABc|";

test("typing and edits in the score are undone in one row, by button, keys and the browser's menu", async () => {
  const page = await openEditor({ expectedErrors: /without the sound bank/ });
  await page.getByText("Ready —").waitFor();
  await page.evaluate((abc) => window.modules.library.loadDocument({ abc }), TUNE);
  // The three header lines take 4 + 6 + 4 = 14 characters with their line breaks, so the slice
  // leaves only the music. A tune loaded here needs a header of the same length.
  const music = () => page.evaluate(() => window.modules.editing.documentText().slice(14));
  // As its own menu does it.
  const undoByMenu = () => page.evaluate(() => document.execCommand("undo"));

  await page.locator(".cm-content").focus();
  await page.keyboard.press("Control+End");
  await page.keyboard.type("de");
  // The tune has eight notes, so the tenth appears only once both typed letters are drawn. The
  // edit in the score has to wait for that.
  await page.locator("[data-score-pitch]").nth(9).waitFor();
  await page.locator("[data-score-pitch]").first().focus();
  await page.keyboard.press("Alt+ArrowUp");
  await page.locator(".cm-content").focus();
  await page.keyboard.press("Control+End");
  await page.keyboard.type("f");
  // The tune as loaded, then after each of the three steps: two letters typed, the first note
  // raised, one more letter typed.
  const states = ["CDEF|GABc|", "CDEF|GABc|de", "^CDEF|GABc|de", "^CDEF|GABc|def"];
  expect(await music()).toBe(states[3]);

  await undoByMenu();
  expect(await music()).toBe(states[2]);
  const undo = page.getByRole("button", { name: "Undo last change" });
  await undo.click();
  expect(await music()).toBe(states[1]);
  // Only the Tab key leaves the text for the button.
  expect(await page.locator(".cm-content:focus").count()).toBe(1);
  await undo.focus();
  await page.keyboard.press("Control+z");
  expect(await music()).toBe(states[0]);
  await page.keyboard.press("Control+y");
  // Two redos by two different shortcuts lead from states[0] to states[2]; the third undone step
  // stays undone.
  await page.keyboard.press("Control+Shift+Z");
  expect(await music()).toBe(states[2]);

  // Nothing of it gets into the next document.
  await page.evaluate(() => window.modules.library.loadDocument({ abc: "X:2\nL:1/4\nK:C\nc4|" }));
  await page.locator(".cm-content").focus();
  await undoByMenu();
  await page.keyboard.press("Control+z");
  expect(await music()).toBe("c4|");
});

test("what is undone in a dialog or a text field leaves the music alone", async () => {
  const page = await openReadyEditor();
  await page.evaluate((abc) => window.modules.library.loadDocument({ abc }), TUNE);
  await page.locator(".cm-content").focus();
  await page.keyboard.press("Control+End");
  await page.keyboard.type("d");
  const undoTwice = async () => {
    await page.keyboard.press("Control+z");
    await page.keyboard.press("Control+z");
    return page.evaluate(() => window.modules.editing.documentText().slice(14));
  };

  await page.evaluate(
    () => void window.modules.exporting.ABCMaintenance.runExportJob("score.abc", () => new Promise(() => {})),
  );
  await page.getByRole("dialog", { name: "Your export" }).waitFor();
  expect(await undoTwice()).toBe("CDEF|GABc|d");
  await page.keyboard.press("Escape");

  await page.evaluate(() => window.modules.platform.runCommand("toggleLibrary"));
  await page.locator("#lib-search").focus();
  // The field now has an edit of its own, so the first undo has something to take back there and
  // the second goes beyond it. Neither may remove the "d" from the tune.
  await page.keyboard.type("a");
  expect(await undoTwice()).toBe("CDEF|GABc|d");
});

test("a Japanese word is one step, however long its writer thinks about it", async () => {
  const page = await openReadyEditor();
  await page.evaluate((abc) => window.modules.library.loadDocument({ abc }), TUNE);
  await page.locator(".cm-content").focus();
  // With the page's clock in the test's hands, the pauses of two seconds pass at once.
  await page.clock.install();
  // The composition of an input method is sent through the browser's debugging protocol, as plain
  // key presses don't make one.
  const keyboard = await page.context().newCDPSession(page);
  const state = () => page.evaluate(() => window.modules.library.historyState());
  for (const text of ["か", "かな"]) {
    await keyboard.send("Input.imeSetComposition", { text, selectionStart: 0, selectionEnd: text.length });
    await page.clock.runFor(2000);
    // Even after two seconds the step is still open, and the longer second composition hasn't
    // added another.
    expect(await state()).toEqual({ undo: 1, redo: 0, pendingText: true });
  }
  // This puts the final word in place of the composition. The same pause now closes the step, and
  // the count stays at 1.
  await keyboard.send("Input.insertText", { text: "仮名" });
  await page.clock.runFor(2000);
  expect(await state()).toEqual({ undo: 1, redo: 0, pendingText: false });
});
