/*
 * Plays through the piano roll in a browser page: each test opens its own editor, loads a short
 * tune and works the view with mouse and keyboard. The mouse helper takes a beat and a pitch, so
 * positions read like the music. Results are then taken from the model, the selection, the
 * audition or the page itself. Sound and drawing follow with a delay, which is why many checks
 * poll instead of reading once.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { mouseOn, rollIsFilled } from "../../../../test/piano-roll-mouse";

/** Half a second for a quarter note. */
const TUNE = "X:1\nL:1/4\nM:4/4\nQ:1/4=120\nK:C\nC E G c|z4|\n";

/**
 * The expected error is the one that the test with a repeated passage provokes. The tune is loaded
 * only after the editor says that it is ready.
 */
async function openTune(abc: string): Promise<Page> {
  const page = await openEditor({ sound: true, expectedErrors: /Timing changes inside/ });
  await page.getByText("Ready —").waitFor();
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  return page;
}

/** Beat, length and pitch of each note, as the text has them. */
const written = (page: Page) =>
  page.evaluate(() =>
    window.modules.editing.getABCModel().notes.map(({ beat, endBeat, midi }) => [beat, endBeat - beat, midi]),
  );

const audition = (page: Page) => page.evaluate(() => window.modules.sound.ABCGraphicAudition.inspect());

test("the mouse moves, stretches, adds and deletes notes, and each is heard where it ends up", async () => {
  const page = await openTune(TUNE);
  await page.click("#view-pr-btn");
  const mouse = mouseOn(page);

  // Beat 1.3 is inside the E, which lasts from beat 1 to 2. The drag goes one beat later and a
  // semitone up, so the note lands on beat 2 beside the G.
  await mouse.press(1.3, 64);
  await expect.poll(async () => (await audition(page)).notes).toMatchObject([{ midi: 64 }]);
  await mouse.drag(2.3, 65);
  await mouse.release();
  expect(await written(page)).toEqual([
    [0, 1, 60],
    [2, 1, 65],
    [2, 1, 67],
    [3, 1, 72],
  ]);
  // Here `time` is in seconds: beat 2 at half a second per quarter note is 1.
  await expect.poll(async () => (await audition(page)).notes).toMatchObject([{ midi: 65, time: 1 }]);

  const selected = () =>
    page.evaluate(() =>
      Array.from(window.modules.pianoRoll.prSelectedNotes, ({ beat, midi }) => [beat, midi]),
    );
  await page.evaluate(() => window.modules.library.undoProject());
  // Undo brings back the selection along with the note. Redo, below, restores the edit but selects
  // nothing.
  expect([(await written(page))[1], await selected()]).toEqual([[1, 1, 64], [[1, 64]]]);
  await page.evaluate(() => window.modules.library.redoProject());
  expect([(await written(page))[1], await selected()]).toEqual([[2, 1, 65], []]);

  // Just before the end of the last note, at beat 4, a press stretches instead of moving: one more
  // beat makes its length 2.
  await mouse.press(3.98, 72);
  await mouse.drag(4.98, 72);
  await mouse.release();
  // 5.6 is nearer to 5.5 than to 5.75, so the new note begins there.
  await mouse.doubleClick(5.6, 62);
  await mouse.rightClick(0.5, 60);
  expect(await written(page)).toEqual([
    [2, 1, 65],
    [2, 1, 67],
    [3, 2, 72],
    [5.5, 0.5, 62],
  ]);
});

test("Escape, a refused edit and another tune leave no trace of a drag", async () => {
  // The repeat signs matter: a shift in time inside them is refused.
  const page = await openTune(TUNE.replace("C E G c|", "|:C E G c:|"));
  await page.click("#view-pr-btn");
  const mouse = mouseOn(page);
  // Text, notes and selection size together, so that a leftover in any of them is noticed.
  const shown = () =>
    page.evaluate(() => {
      const { editing, pianoRoll } = window.modules;
      const notes = pianoRoll.prData?.notes.map(({ time, midi }) => [time, midi]);
      return [editing.documentText(), notes, pianoRoll.prSelectedNotes.size];
    });
  await rollIsFilled(page);
  const before = await shown();

  // Escape comes while the button is still down. The release after it must not commit the drag.
  await mouse.press(1.3, 64);
  await mouse.drag(2.3, 66);
  await page.keyboard.press("Escape");
  await mouse.release();
  expect(await shown()).toEqual(before);

  // Only the time changes here, which leads to the refusal.
  await mouse.press(1.3, 64);
  await mouse.drag(2.3, 64);
  await mouse.release();
  await page.getByText("Timing changes inside repeated passages").waitFor();
  expect(await shown()).toEqual(before);
  expect(await audition(page)).toMatchObject({ pending: false, voices: 0 });

  // Only the pitch changes, so no refusal for timing interferes. The other tune arrives while the
  // note is still held.
  await mouse.press(1.3, 64);
  await mouse.drag(1.3, 66);
  await page.evaluate((abc) => window.modules.library.loadDocument({ abc }), TUNE);
  // Counted after the tune has been loaded. The movement and release that follow belong to a void
  // drag and must schedule nothing more.
  const { scheduled } = await audition(page);
  await mouse.drag(1.3, 67);
  await mouse.release();
  expect((await written(page))[1]).toEqual([1, 1, 64]);
  expect(await audition(page)).toMatchObject({ pending: false, scheduled });
});

test("a press on another voice's note moves neither the view nor the note, and the wheel takes a held one along", async () => {
  const page = await openTune(
    'X:1\nL:1/4\nK:C\nV:1 name="Oboe"\nC4|\nV:2 name="Violoncello e Contrabbasso"\nc4|\n',
  );
  await page.setViewportSize({ width: 1320, height: 1000 });
  await page.click("#view-pr-btn");
  const mouse = mouseOn(page);
  const place = () => page.locator("#piano-roll-bg").boundingBox();
  await rollIsFilled(page);
  const before = await place();
  // The press returns its place in the window, which is needed below for a movement of a single
  // pixel.
  const { x, y } = await mouse.press(1, 72);
  // The press switches to the second voice, whose name is much longer. The canvas must not shift
  // when the controls show it.
  await expect.poll(() => page.locator("#pr-voice-select").inputValue()).toBe("1");
  expect(await place()).toEqual(before);

  // Whatever else moves the view, the hand was still.
  await page.locator("#pr-controls").evaluate((bar) => {
    bar.style.paddingBlockEnd = "30px";
  });
  await expect.poll(place).not.toEqual(before);
  // One pixel is within the limit for a still press, although the canvas has moved by far more.
  // Measured from the canvas, this would have become a drag.
  await page.mouse.move(x, y + 1);
  await mouse.release();
  expect((await written(page))[1]).toEqual([0, 4, 72]);

  await mouse.press(1, 72);
  await mouse.drag(1, 74);
  const { prZoom } = await page.evaluate(() => ({ prZoom: window.modules.pianoRoll.prZoom }));
  // Three rows up under a resting pointer: the note held at 74 arrives at 77.
  await page.mouse.wheel(0, -3 * prZoom.y);
  await mouse.release();
  await expect.poll(async () => (await written(page))[1]).toEqual([0, 4, 77]);
});

test("notes are dragged in the studio and in a window of its own", async () => {
  const page = await openTune(TUNE);
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("studio"));
  const studio = mouseOn(page);
  await studio.press(1.3, 64);
  await studio.drag(1.3, 65);
  await studio.release();
  expect((await written(page))[1]).toEqual([1, 1, 65]);
  // 65 is an F. The label shows that the edit has reached the page before the view is detached.
  await page.getByLabel("Selected note: F", { exact: true }).waitFor();

  // Waiting begins before the click, or the new window could open unnoticed.
  const [view] = await Promise.all([
    page.context().waitForEvent("page"),
    page.click("#studio-detach-pianoroll"),
  ]);
  await view.locator(".dock-view-button").waitFor();
  // The mouse works in the new window, while `written` still reads the model of the first page.
  const detached = mouseOn(page, view);
  await detached.press(1.3, 65);
  await detached.drag(1.3, 66);
  await detached.release();
  expect((await written(page))[1]).toEqual([1, 1, 66]);
});

test("the notes are in sight after an edit from before the view was shown, and in a lower view", async () => {
  const page = await openTune(TUNE);
  // The edit is made in the tracker, before the piano roll has been shown for the first time.
  await page.click("#view-tk-btn");
  await page.locator(".tk-note").first().click();
  await page.keyboard.press("Control+ArrowUp");
  await page.click("#view-pr-btn");
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("studio"));
  const outOfSight = () =>
    page.evaluate(() => {
      const { prData, prScroll, prZoom } = window.modules.pianoRoll;
      const height = document.getElementById("piano-roll-wrap")?.clientHeight ?? 0;
      // The top edge of each row in the view: with rows of 10 pixels and a scroll of 300, pitch 72
      // is at 60.
      const rows = prData?.notes.map(({ midi }) => (108 - midi) * prZoom.y - prScroll.y);
      // A row that is cut off at the bottom counts as out of sight. Without data the result is
      // undefined, not an empty list, so the poll goes on waiting.
      return rows?.filter((top) => top < 0 || top > height - prZoom.y);
    });
  await expect.poll(outOfSight).toEqual([]);
});

test("Ctrl+A marks the texts of the page only where they are read", async () => {
  const page = await openTune(TUNE);
  const marked = async () => {
    await page.keyboard.press("Control+a");
    return page.evaluate(() => String(getSelection()).includes("Ready —"));
  };
  await page.getByText("Ready —").click();
  expect(await marked()).toBe(true);
  await page.click("#view-pr-btn");
  await mouseOn(page).press(1.3, 64);
  await page.mouse.up();
  // The first check left the text marked, and the second would find that old selection.
  await page.evaluate(() => getSelection()?.removeAllRanges());
  expect(await marked()).toBe(false);
});

test("the legend keeps the entry that the keyboard is at, and names unnamed voices in the user's language", async () => {
  const page = await openTune("X:1\nK:C\nV:1\nC4|\nV:2 name=Flute\nE4|\n");
  await page.click("#view-pr-btn");
  // A handle to the element itself, not a locator: a legend that was rebuilt would leave it
  // disconnected and without focus.
  const box = await page.getByRole("checkbox", { name: "Show Voice 1" }).elementHandle();
  await box?.press("Space");
  expect(await box?.evaluate((box) => [box.matches(":focus:not(:checked)"), box.isConnected])).toEqual([
    true,
    true,
  ]);
  await page.evaluate(() => window.modules.platform.setInterfaceLanguage("de"));
  expect(await page.locator(".pr-legend-item").allTextContents()).toEqual(["Stimme 1 (1)", "Flute (1)"]);
  expect(await page.getByRole("checkbox", { name: "Stimme 1 anzeigen", checked: false }).count()).toBe(1);
  // The translated name is for display only. The model keeps its own, whatever the language.
  const names = () => window.modules.editing.getABCModel().tracks.map(({ name }) => name);
  expect(await page.evaluate(names)).toEqual(["Voice 1", "Flute"]);
});
