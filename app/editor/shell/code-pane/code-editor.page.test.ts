/*
 * Checks the code pane in a real page, where layout, clicks and keys are the browser's own.
 * `openPane` lays a separate pane over the editor and keeps it on `window` with a record of what
 * its change listener heard, so that later `evaluate` calls reach the same pane. One test compares
 * pixel coordinates with offsets at several zooms. The other takes one pane through marks,
 * replacement, undo and the clearing of undo.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openReadyEditor } from "../../../../test/page";
import type { CodeEditor, TextChange } from "../../state/code-editor";
import type { createCodeEditor } from "./code-editor";

declare global {
  interface Window {
    pane: CodeEditor;
    paneChanges: (readonly TextChange[])[];
  }
}

/** A code pane of its own on the page, holding `text`. */
async function openPane(text: string): Promise<Page> {
  const page = await openReadyEditor();
  await page.evaluate((text) => {
    const area = document.createElement("textarea");
    area.value = text;
    const place = document.createElement("div");
    place.style.cssText = "position: fixed; inset: 0; z-index: 99";
    place.append(area);
    document.body.append(place);
    const { modules } = window as unknown as {
      modules: { shell: { createCodeEditor: typeof createCodeEditor } };
    };
    window.pane = modules.shell.createCodeEditor(area, console.error);
    window.pane.element.style.height = "300px";
    window.paneChanges = [];
    // One entry for each call of the listener, so an empty list of changes shows up too.
    window.pane.onChange((changes) => window.paneChanges.push(changes));
  }, text);
  return page;
}

test("a click puts the cursor at the clicked character, at every zoom", async () => {
  const lines = Array.from({ length: 12 }, (_, i) => `${i} CDEF GABc | "Am" cBAG FEDC |`);
  const page = await openPane(lines.join("\n"));
  for (const zoom of [50, 90, 120]) {
    const place = await page.evaluate((zoom) => {
      document.body.style.zoom = String(zoom / 100);
      window.pane.refresh();
      // Line and character count from 0, so this is in the line that begins with "7".
      const offset = window.pane.offset({ line: 7, ch: 20 });
      const { left, top, bottom } = window.pane.coordinates(offset);
      return { offset, x: left, y: (top + bottom) / 2 };
    }, zoom);
    // One pixel inside the character, so that the click falls to its left edge and not to the
    // character before.
    await page.mouse.click(place.x + 1, place.y);
    const cursor = await page.evaluate(() =>
      window.pane.offset(window.pane.selections()[0]?.head ?? { line: 0, ch: 0 }),
    );
    expect([zoom, cursor]).toEqual([zoom, place.offset]);
    // The expected offset is the same at every zoom. Without this move, a click that did nothing
    // would pass in the next round.
    await page.evaluate(() => window.pane.select([{ anchor: { line: 0, ch: 0 }, head: { line: 0, ch: 0 } }]));
  }
});

test("a replaced text changes only where it differs, can be undone, and keeps marks", async () => {
  const page = await openPane("X:1\nK:C\nCDEF|");
  const seen = await page.evaluate(() => {
    const { pane } = window;
    pane.operation(() => {
      pane.mark(8, 10, "first");
      pane.mark(11, 12, "second");
    });
    // With the line ends evened out, only the E at 10 differs. The marks on 8 to 10 and 11 to 12
    // lie on either side of it and must survive.
    pane.setValue("X:1\r\nK:C\r\nCDGF|");
    // Equal to what the pane now holds: the listener still hears of it, with an empty list.
    pane.setValue("X:1\nK:C\nCDGF|");
    // A mark may be drawn in several elements where colours meet it, so the pieces are joined.
    const marked = ["first", "second"].map((name) =>
      Array.from(pane.element.querySelectorAll(`.${name}`), (piece) => piece.textContent).join(""),
    );
    return { text: pane.getValue(), marked, paneChanges: window.paneChanges };
  });
  expect(seen).toEqual({
    text: "X:1\nK:C\nCDGF|",
    marked: ["CD", "F"],
    paneChanges: [[{ from: 10, to: 11, removed: "E", text: "G" }], []],
  });
  // The pane under test was appended to the body, so its content is the last one.
  await page.locator(".cm-content").last().focus();
  await page.keyboard.press("Control+z");
  expect(await page.evaluate(() => window.pane.getValue())).toContain("CDEF");
  await page.evaluate(() => {
    window.pane.insert("z");
    window.pane.clearUndo();
  });
  // With the history cleared, the key must leave the inserted z in place.
  await page.keyboard.press("Control+z");
  expect(await page.evaluate(() => window.pane.getValue())).toMatch(/z/);
});
