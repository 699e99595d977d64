/*
 * Runs the real editor in a browser and calls its modules through `window`, so the marks are read
 * from the page itself and the measured box comes back as plain data.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";

test("one note at a time is marked in the text, for three seconds, and drawings are measured", async () => {
  const page = await openEditor();
  await page.getByRole("img", { name: "Trio" }).waitFor();
  // Must come before the blinks, whose timeout then hangs on this clock and ends without real
  // waiting.
  await page.clock.install();
  const box = await page.evaluate(() => {
    const { editing, pianoRoll, score } = window.modules;
    pianoRoll.prData = editing.buildPianoRollData();
    score.blinkNoteInABC(pianoRoll.prData.notes[0]);
    // The second blink clears the first mark, which leaves one.
    score.blinkNoteInABC(pianoRoll.prData.notes.find(({ beat }) => beat === 1));
    const layer = document.querySelector("#annotation-layer");
    return layer && score.getCursorInfo(layer);
  });
  const marks = page.locator(".cm-blink-note");
  await expect.poll(() => marks.allTextContents()).toEqual(["d"]);
  await page.clock.runFor(3000);
  expect(await marks.count()).toBe(0);
  if (!box) throw new Error("The score has no layer for annotations");
  // The layer itself is centred in the layer.
  expect([box.x, box.top + box.height / 2].map(Math.round)).toEqual([50, 50]);
});
