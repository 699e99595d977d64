/*
 * Drives the tracker in a real browser with mouse, wheel and keys, and reads the results back from
 * the ABC text, the audition and the page. Drawing, sound and edits finish in their own time, so
 * most results are polled for. The steps within a test build on each other: each expected text
 * contains the edits before it.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";

const DUET = `X:1\nL:1/8\nK:C\nV:1 name="Flute"\n%%MIDI program 73\nCDEF z4|\nV:2 name="Cello"\n%%MIDI program 42\nz8|\n`;

async function openTracker(abc = DUET): Promise<Page> {
  const page = await openEditor({ sound: true });
  await page.getByText("Ready —").first().waitFor();
  // The text goes in as an argument because the callback runs in the page, where variables of the
  // test don't exist.
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  await page.click("#view-tk-btn");
  await page.locator(".tk-row").first().waitFor();
  return page;
}

/** The written notes of both voices, without their volumes. */
const music = (page: Page) =>
  page.evaluate(() => {
    const lines = window.modules.editing.documentText().split("\n");
    return [5, 8].map((line) => lines[line]?.replaceAll(/\[I:MIDI vol \d+\]| /g, "")).join(" ");
  });

/** Pitch and instrument of what was heard last. */
const heard = (page: Page) =>
  page.evaluate(() =>
    window.modules.sound.ABCGraphicAudition.inspect().notes.map(({ midi, program }) => [midi, program]),
  );

test("notes are edited with the mouse, heard at their new places, and Escape lets them go", async () => {
  const page = await openTracker();
  const note = (name: string) => page.locator(".tk-note", { hasText: name });
  const cell = (row: number, track: number) =>
    page.locator(`.tk-cell[data-row="${row}"][data-track="${track}"]`);
  const velocity = page.locator('.tk-vel[data-row="0"][data-track="0"]');
  const dragD4 = async () => {
    await note("D4").hover();
    await page.mouse.down();
    await cell(10, 1).hover();
  };

  // A click alone plays the note: D4 is 62, on the first voice's program 73.
  await note("D4").click();
  await expect.poll(() => heard(page)).toEqual([[62, 73]]);
  await dragD4();
  // The button is still down. The note is already heard with the program of the voice below the
  // pointer, before anything is written.
  await expect.poll(() => heard(page)).toEqual([[62, 42]]);
  await page.keyboard.press("Escape");
  // Releasing after Escape must not drop the note after all, so the text is compared only now.
  await page.mouse.up();
  expect(await music(page)).toBe("CDEFz4| z8|");

  await dragD4();
  await page.mouse.up();
  // A row is a sixteenth here, so row 10 is beat 2.5, the sixth eighth of the second voice.
  await expect.poll(() => music(page)).toBe("CzEFz4| z4zDz2|");
  // A double click writes a note one row long at the voice's middle pitch. Of C, E and F that is
  // E.
  await cell(8, 0).dblclick();
  await expect.poll(() => music(page)).toBe("CzEFE1/2z3/2z2| z4zDz2|");
  await note("F4").click({ button: "right" });
  await expect.poll(() => music(page)).toBe("CzEzE1/2z3/2z2| z4zDz2|");

  // However long the button is held, one press is one step.
  await velocity.click({ delay: 200 });
  await expect.poll(() => velocity.textContent()).toBe("118");
  await note("C4").hover();
  await page.keyboard.down("Alt");
  await page.mouse.wheel(0, -100);
  await page.keyboard.up("Alt");
  await expect.poll(() => heard(page)).toEqual([[61, 73]]);
  // Five edits by now: the drop, the new E, the removed F, the velocity step and the semitone from
  // the wheel.
  expect(await page.locator("#tracker-history-count").textContent()).toBe("↶ 5/5 · ↷ 0/5");
});

test("a held note goes along when the grid scrolls", async () => {
  const page = await openTracker(`X:1\nL:1/16\nK:C\nC z15|${"z16|".repeat(9)}\n`);
  const beat = () => page.evaluate(() => window.modules.editing.getABCModel().notes[0]?.beat);
  const { x = 0, y = 0 } = (await page.locator(".tk-note").boundingBox()) ?? {};
  await page.mouse.move(x + 5, y + 5);
  await page.mouse.down();
  await page.mouse.move(x + 5, y + 10);
  // From here the pointer rests and the grid moves below it, so the new row can come from
  // scrolling alone.
  await page.locator("#tk-scroll").evaluate((grid) => grid.scrollTo(0, 10 * 18));
  await page.locator('.tk-row[data-row="10"] .tk-note').waitFor();
  await page.mouse.up();
  // Ten rows of a quarter beat each.
  await expect.poll(beat).toBe(2.5);
});

test("a melody is typed in a window of its own, copied to another voice and undone", async () => {
  const page = await openTracker();
  const opened = page.context().waitForEvent("page");
  await page.click("#detach-tracker");
  const view = await opened;
  await view.locator(".tk-row").first().waitFor();
  // A field keeps the keys until Enter, however often its value changes.
  for (const [field, keys] of [
    ["#tk-keyboard-mode", ["ArrowDown", "ArrowDown"]],
    ["#tk-entry-advance", ["ArrowUp", "ArrowUp", "ArrowDown"]],
  ] as const) {
    await view.locator(field).focus();
    for (const key of [...keys, "Enter"]) await view.keyboard.press(key);
  }
  // Wherever these keys lead, Home ends on the first row, where typing starts.
  await view.keyboard.press("End");
  for (const key of ["ArrowUp", "PageUp", "Home", "b", "q"]) await view.keyboard.press(key);
  // The two letters replace C and D, which lie two rows apart, so the advance set above is 2. The
  // cursor ends on row 4, shown as Row 5.
  await expect.poll(() => music(page)).toBe("GcEFz4| z8|");
  expect(await view.locator("#tk-input-status").textContent()).toBe("Row 5 · Voice 1");

  // With note entry off, the shortcuts copy the whole melody from the first row.
  await view.selectOption("#tk-keyboard-mode", "off");
  for (const key of ["Control+a", "Control+c", "Home"]) await view.keyboard.press(key);
  await view.locator('.tk-cell[data-row="0"][data-track="1"]').click();
  await view.keyboard.press("Control+v");
  await view.keyboard.press("Control+Shift+ArrowDown");
  await expect.poll(() => music(page)).toBe("GcEFz4| G,CE,F,z4|");
  // Two typed notes, the paste and the transposition make four edits, after which nothing is left
  // to undo.
  for (let step = 0; step < 4; step += 1) await view.keyboard.press("Control+z");
  await expect.poll(() => music(page)).toBe("CDEFz4| z8|");
  expect(await view.locator("#tracker-undo").isDisabled()).toBe(true);
});
