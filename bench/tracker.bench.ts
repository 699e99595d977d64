/** How quickly the tracker files the music, shows it and follows playback. */
import type { Page } from "playwright-core";
import { fileByRow } from "../app/editor/grids/tracker/data";
import { cloneModelForEdit } from "../app/editor/model/editable-copy";
import { buildABCModel } from "../app/editor/model/from-abc/build-abc-model";
import type { EditableModel } from "../app/editor/model/model-types";
import { withBuiltEditor } from "./built-editor";
import { measure } from "./measure";

/** 32 voices of 250 measures, 4,000 rows. */
const voice = (number: number) => `V:${number} name="Voice ${number}"\n${"C4 E4 G2A2 c4|".repeat(250)}`;
/**
 * A measure is 4 + 4 + 2 + 2 + 4 = 16 sixteenths, so 250 of them make the 4,000 rows; five notes
 * in each give 40,000 notes in 32 voices.
 */
const LARGE = `X:1\nM:4/4\nL:1/16\nK:C\n${Array.from({ length: 32 }, (_, index) => voice(index + 1)).join("\n")}\n`;

function musicOf(count: number): EditableModel {
  // A short parsed tune lends the model and one note all their fields; below, only times, track
  // and pitch change.
  const model = cloneModelForEdit(buildABCModel("X:1\nL:1/16\nK:C\nCDEF|"));
  const [note] = model.notes;
  if (!note) throw new Error("The tune has no notes");
  const notes = Array.from({ length: count }, (_, index) => {
    // Four notes share a beat, one for each track, and the next four come a quarter of a beat
    // later. Index 9 gives beat 0.5, track 1 and pitch 57.
    const beat = (index >> 2) / 4;
    return { ...note, beat, endBeat: beat + 0.25, track: index % 4, midi: 48 + (index % 24) };
  });
  // Sixteen notes fill a beat: 1000 notes last 62.5 beats, which is where the last of them ends.
  return { ...model, notes, durationBeats: count / 16 };
}

/** Everything built anew, with the layout that it causes. */
const render = (page: Page) =>
  page.evaluate(() => {
    const { renderTracker } = window.modules.platform.services.grids;
    const [header, rows] = ["tk-header", "tk-inner"].map((id) => document.getElementById(id));
    const times = Array.from({ length: 25 }, () => {
      header?.replaceChildren();
      rows?.replaceChildren();
      // The layout of the emptied grid is done here, before the clock starts; the same call after
      // renderTracker puts the layout of the new rows into the time.
      rows?.getBoundingClientRect();
      const start = performance.now();
      renderTracker();
      rows?.getBoundingClientRect();
      return performance.now() - start;
    });
    return { ms: Math.min(...times), rows: rows?.childElementCount };
  });

/** Milliseconds of the tracker's own functions for each row that plays, and how often a row was filled again. */
const follow = (page: Page) =>
  page.evaluate(async () => {
    const { grids, recordCalls, sound } = window.modules;
    const band = document.getElementById("tk-playline");
    const row = () => Number(band?.dataset.row);
    void sound.play({ startOffset: 20 });
    // Until the band has a row, row() is NaN, and a comparison with NaN is false. So the test is
    // negated: asking whether the row is 0 or less would end the wait at once.
    while (!(row() > 0)) await new Promise(requestAnimationFrame);
    const [before, first] = [grids.ABCEfficiency.inspect(), row()];
    let [time, depth, start] = [0, 0, 0];
    recordCalls({
      enter({ category }) {
        // The depth counts tracker calls inside tracker calls. Only the outermost starts the clock
        // and, in leave, stops it, so nested time isn't added twice.
        if (category === "tracker" && depth++ === 0) start = performance.now();
        return category;
      },
      leave(category) {
        if (category === "tracker" && --depth === 0) time += performance.now() - start;
      },
    });
    await new Promise((resolve) => setTimeout(resolve, 4000));
    recordCalls();
    const [after, last] = [grids.ABCEfficiency.inspect(), row()];
    sound.stopAudio();
    // One fill for each new row is taken off below: 50 fills with 30 new rows leave 20 that filled
    // a row again.
    const made = after.rowsCreated - before.rowsCreated;
    return { ms: time / (last - first), again: after.rowContents - before.rowContents - made };
  });

/** Moves the cursor through the grid, scrolling included. */
const pressArrow = (page: Page) =>
  page.evaluate(() => {
    const grid = document.getElementById("tk-scroll");
    const key = { key: "ArrowDown", code: "ArrowDown", bubbles: true, cancelable: true };
    const times = Array.from({ length: 20 }, () => {
      const start = performance.now();
      for (let count = 0; count < 20; count += 1) {
        grid?.dispatchEvent(new KeyboardEvent("keydown", key));
        // Makes each press pay for its own layout, which the browser could otherwise put off until
        // after the last one.
        grid?.getBoundingClientRect();
      }
      return (performance.now() - start) / 20;
    });
    return Math.min(...times);
  });

const round = (ms: number) => Number(ms.toFixed(1));

const filing = [1000, 10_000, 100_000].map((count) => {
  // The music is made outside the measured function, so only the filing is timed. This runs in the
  // bench's own process, not in the page.
  const music = musicOf(count);
  return measure(() => fileByRow(music, 16));
});

await withBuiltEditor({ bank: true }, async (open) => {
  const { page } = await open();
  await page.evaluate((abc) => window.modules.platform.services.library.loadDocument({ abc }), LARGE);
  await page.click("#view-tk-btn");
  await page.locator(".tk-row").first().waitFor();
  const picture = await render(page);
  const arrow = await pressArrow(page);
  const playback = await follow(page);
  console.table({
    "1,000 notes filed": { ms: filing[0], aim: 1 },
    "10,000 notes filed": { ms: filing[1], aim: 10 },
    "100,000 notes filed": { ms: filing[2], aim: 200 },
    [`32 voices drawn, ${picture.rows} of 4,000 rows`]: { ms: round(picture.ms), aim: 35 },
    "an arrow key": { ms: round(arrow), aim: 3 },
    "one row further in playback": { ms: round(playback.ms), aim: 3 },
  });
  console.log(`Rows filled again during playback: ${playback.again}`);
});
