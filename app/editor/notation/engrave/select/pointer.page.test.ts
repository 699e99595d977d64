/*
 * Runs the editor in a browser and checks what a click listener hears when notes are clicked,
 * dragged or moved with the keyboard. Every test draws the same three notes through `openScore`,
 * which hands back the places of the note heads along with functions to read the reports and the
 * selection. The listener writes into the outer page's window while the score lies in a frame, so
 * reports are read from the page and the selection from the frame.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../../../test/page";
import type { RAVIX as Ravix } from "../../page/ravix";
import type { EngraveOptions } from "../types";

declare global {
  interface Window {
    RAVIX: typeof Ravix;
    heard: unknown[];
  }
}

/**
 * A page that shows the notes C, D and E alone, and notes what its listener hears. They stand in a frame, whose nodes
 * have classes of their own, as those of a detached window have.
 */
async function openScore(options: EngraveOptions) {
  const page = await openEditor();
  await page.evaluate((engraving) => {
    window.heard = [];
    const frame = document.createElement("iframe");
    // The frame covers the window from its corner, so places measured inside it also hold for the
    // mouse of the page.
    frame.setAttribute("style", "position: fixed; inset: 0; inline-size: 100%; block-size: 100%; border: 0");
    // Outside the body, which the editor zooms.
    document.documentElement.append(frame);
    const score = document.createElement("div");
    frame.contentDocument?.body.append(score);
    // The notes are the characters at 14, 16 and 18, which the reports below give as their start.
    window.RAVIX.renderAbc(score, "X:1\nL:1/4\nK:C\nC D E|]", {
      add_classes: true,
      // The order of these six values is the one that the expected lists follow.
      clickListener: ({ startChar, endChar }, _tune, _classes, { measure, clickedName }, { step, index }) =>
        window.heard.push([startChar, endChar, measure, clickedName, step, index]),
      ...engraving,
    });
  }, options);
  // The frame appended last is the last in the list.
  const frame = page.frames().at(-1) ?? page.mainFrame();
  const boxes = await frame.evaluate(() =>
    Array.from(document.querySelectorAll(".ravix-notehead"), (head) => {
      const { x, y, width, height } = head.getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2, right: x + width };
    }),
  );
  const heard = () => page.evaluate(() => window.heard);
  const selected = () =>
    frame.evaluate(() =>
      document.querySelector(".ravix-note_selected .ravix-notehead")?.getAttribute("data-name"),
    );
  return { page, frame, boxes, heard, selected };
}

test("a click on a note, or close to it, selects it and tells where it is written", async () => {
  const { page, boxes, heard, selected } = await openScore({});
  const second = boxes[1];
  if (!second) throw new Error("The score has no second note");
  await page.mouse.click(second.x, second.y);
  expect(await heard()).toEqual([[16, 17, 0, "D", 0, 1]]);
  expect(await selected()).toBe("D");
  // Ten pixels beside the head is still within reach and gives the second report. The click 60
  // below is too far away, and the right button is ignored, so two reports remain.
  await page.mouse.click(second.right + 10, second.y);
  await page.mouse.click(second.x, second.y + 60);
  await page.mouse.click(second.x, second.y, { button: "right" });
  expect(await heard()).toHaveLength(2);
});

test("a drag moves a note by whole steps, at any scale, and the next click starts afresh", async () => {
  const { page, boxes, heard } = await openScore({ dragging: true, scale: 2 });
  const [first, second] = boxes;
  if (!first || !second) throw new Error("The score lacks notes");
  await page.mouse.move(first.x, first.y);
  await page.mouse.down();
  // Three steps up: a step of 3.875 units takes 7.75 pixels here.
  await page.mouse.move(first.x, first.y - 22);
  await page.mouse.up();
  await page.mouse.click(second.x, second.y);
  // At scale 2 the 22 pixels are 11 units, and 11 / 3.875 = 2.84 rounds to 3, negative for
  // upwards. The click afterwards reports 0, as the steps were reset.
  expect(await heard()).toEqual([
    [14, 15, 0, "C", -3, 0],
    [16, 17, 0, "D", 0, 1],
  ]);
});

test("the keyboard moves and selects a focused note", async () => {
  const { page, frame, heard, selected } = await openScore({ dragging: true, selectTypes: ["note"] });
  await frame.locator("[data-name=note]").nth(2).focus();
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  // The first Enter reports both steps down, the second finds them reset. The clicked name is that
  // of the whole note, because the focused group is the target, not its head.
  expect(await heard()).toEqual([
    [18, 19, 0, "note", 2, 2],
    [18, 19, 0, "note", 0, 2],
  ]);
  expect(await selected()).toBe("E");
});
