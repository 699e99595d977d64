/*
 * Drives the tracker in a browser page and checks what its grid shows and where it stands. Each
 * test starts with openTracker, then acts through clicks, keys or window.modules and reads the
 * outcome back from the DOM. Values that settle later are polled; those read just once must
 * already be right when the action before them returns.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { type OpenOptions, openEditor } from "../../../../test/page";

/** Opens a tune in the tracker. */
async function openTracker(abc: string, options: OpenOptions = {}): Promise<Page> {
  const page = await openEditor(options);
  await page.getByText("Ready —").first().waitFor();
  // The callback runs in the page and can't close over test variables, so the text goes in as an
  // argument.
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), abc);
  await page.click("#view-tk-btn");
  // Needs a playable tune: one that leaves the grid empty would never get past this wait.
  await page.locator(".tk-row").first().waitFor();
  return page;
}

/**
 * The closing bar line and line break are added here, so music comes without them.
 */
const voice = (name: string, music: string) => `V:${name} name="${name}"\n${music}|\n`;

test("cells show what begins and ends in them, and loud notes", async () => {
  const page = await openTracker(`X:1\nL:1/4\nK:C\n${voice("Harp", "[CEGceg] D2 z")}${voice("Viola", "z4")}`);
  const rows = await page
    .locator(".tk-row")
    .evaluateAll((rows) => rows.map(({ textContent }) => textContent));
  const empty = "···";
  // Four beats at four rows each make 16 rows, and one more stands at the end of the tune.
  expect(rows).toHaveLength(17);
  // Row 0 starts six notes: four are named and +2 counts the others. They last one beat, so row 4
  // has six ▼ beside the new D4, which lasts two beats and ends in row 12.
  expect([0, 1, 4, 12, 16].map((row) => rows[row])).toEqual([
    `1:00C4·E4·G4·C5·+2105${empty}`,
    `1:01${empty}${empty}`,
    `1:04D4 ▼▼▼▼▼▼95${empty}`,
    `1:12 ▼${empty}`,
    `1:16${empty}${empty}`,
  ]);
  expect(await page.locator(".tk-note").first().getAttribute("title")).toBe("C4 · Velocity 105 (f)");
  // A locator that matches several elements throws here, so this also proves that there is just
  // one measure mark.
  expect(await page.locator(".tk-measure").getAttribute("data-row")).toBe("0");
});

test("a text that can't be played leaves the grid empty, and an undo leads out of it", async () => {
  const page = await openTracker("X:1\nL:1/4\nK:C\nCDEF|\n", { expectedErrors: /length/i });
  const rows = page.locator(".tk-row");
  const editor = page.locator(".cm-content");
  await editor.click();
  await page.keyboard.press("Control+Home");
  await page.keyboard.press("End");
  // The zero length empties the grid; the second line is harmless but leaves the bad one in place.
  for (const text of ["\nL:1/0", "\nN:Reel"]) {
    await page.keyboard.type(text);
    await expect.poll(() => rows.count()).toBe(0);
    // Each is a step of its own.
    await expect
      .poll(() => page.evaluate(() => window.modules.library.historyState().pendingText))
      .toBe(false);
  }
  // Changed while there is nothing to show, the step must still count once the music is back.
  await page.evaluate(() => window.modules.grids.setTrackerStep(8));
  await page.keyboard.press("Control+z");
  // The first undo removes only N:Reel, so L:1/0 still blocks the grid.
  expect(await rows.count()).toBe(0);
  await page.keyboard.press("Control+z");
  // Four beats at two rows each, plus the last row, make 9; the old step would give 17.
  expect(await rows.count()).toBe(9);
});

/**
 * 60 bars of eight sixteenths make 480 rows, far more than are built at a time.
 */
const LONG = `X:1\nL:1/16\nK:C\n${["Flute", "Oboe", "Horn", "Tuba"].map((name) => voice(name, "CDEFGABc|".repeat(60))).join("")}`;

test("the grid stays where it was in every window, after edits too, and begins anew with another tune", async () => {
  const page = await openTracker(LONG);
  const grid = page.locator("#tk-scroll");
  const top = () => grid.evaluate(({ scrollTop }) => scrollTop);
  const firstRow = () => page.locator(".tk-row").first().getAttribute("data-row");
  await grid.evaluate((grid) => grid.scrollTo(0, 1800));
  await expect.poll(firstRow).toBe("75");
  expect(await page.locator(".tk-row").count()).toBeLessThan(110);
  await page.evaluate(() => window.modules.shell.setWorkspaceLayout("studio"));
  expect(await top()).toBe(1800);
  await page.getByRole("button", { name: "Mute Flute" }).click();
  expect(await page.getByRole("button", { name: "Mute Flute" }).getAttribute("aria-pressed")).toBe("true");

  // Listening starts before the view is detached, or the new window could open unnoticed.
  const opened = page.context().waitForEvent("page");
  await page.evaluate(() => void window.modules.shell.detachView("tracker"));
  const view = await opened;
  await view.locator(".tk-row").first().waitFor();
  expect(await view.locator("#tk-scroll").evaluate(({ scrollTop }) => scrollTop)).toBe(1800);
  await view.close();
  await page.evaluate(() => window.modules.editing.tkOnProgramChange(0, 40));
  expect(await page.getByLabel("Program Flute").locator("option:checked").textContent()).toBe("40: Violin");
  expect(await top()).toBe(1800);
  // The added line is an ABC comment, so the notes stay the same and it is the change of document
  // that sends the grid to the top.
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), `${LONG}% 2`);
  expect(await top()).toBe(0);
});

test("the grid follows playback through a change of tempo, unless it is told not to", async () => {
  // One bar lasts 2 seconds at 120; the bars after it run at one beat a second.
  const music = "CDEFGABccBAGFEDC|[Q:1/4=60]".padEnd(1000, "CDEFGABccBAGFEDC|");
  const page = await openTracker(`X:1\nL:1/16\nQ:1/4=120\nK:C\n${music}\n`, { sound: true });
  /** Rows from the sound to the marked row, and pixels from the middle of the view to it. */
  const distances = () =>
    page.evaluate(() => {
      const [grid, header, band] = ["tk-scroll", "tk-header", "tk-playline"].map((id) =>
        document.getElementById(id),
      );
      const [row, ...others] = document.querySelectorAll<HTMLElement>(".tk-current");
      if (!grid || !header || !band || !row || others.length > 0) return undefined;
      // Holds from second 2 on: beat 4 falls there, so second 20 is beat 22, which is row 88.
      const beat = window.modules.editing.playbackSourceTime() + 2;
      // The header covers the top of the view, so this is the middle of what remains below it.
      const middle = (grid.clientHeight + header.offsetHeight) / 2;
      return [
        Math.floor(beat * 4) - Number(row.dataset.row),
        band.offsetTop - header.offsetHeight - row.offsetTop,
        Math.round(band.offsetTop + 9 - grid.scrollTop - middle),
      ];
    });
  await page.evaluate(() => void window.modules.sound.play({ startOffset: 20 }));
  await expect.poll(distances).toEqual([0, 0, 0]);

  await page.click("#tk-autoscroll-btn");
  expect(await page.locator("#tk-follow-btn").getAttribute("aria-pressed")).toBe("false");
  await page.locator("#tk-scroll").evaluate((grid) => grid.scrollTo(0, 0));
  const row = async () => Number(await page.locator("#tk-playline").getAttribute("data-row"));
  // The starting row is read once and then polled against: the playhead must move on while the
  // view stays put.
  await expect.poll(row).toBeGreaterThan(await row());
  expect(await page.locator("#tk-scroll").evaluate(({ scrollTop }) => scrollTop)).toBe(0);
  await page.click("#tk-follow-btn");
  await expect.poll(distances).toEqual([0, 0, 0]);
});
