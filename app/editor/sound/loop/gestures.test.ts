// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { interfaceZoomState } from "../../platform";
import { PR_KEYBOARD_WIDTH, pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import { beatAtEvent } from "./gestures";

// The row knows its number, while the bare paragraph stands for a place in the tracker where only
// the height tells the row.
document.body.innerHTML = `
  <div id="tk-scroll"><div class="tk-row" data-row="8"></div><p></p></div>
  <div id="piano-roll-wrap"></div>`;
interfaceZoomState.percent = 80;
/**
 * Two bars make eight beats, the limit for every end point below.
 */
const base = cloneModelForEdit(buildABCModel("X:1\nL:1/4\nQ:1/4=120\nK:C\nCDEF|GABc|"));
pianoRoll.prData = base;
pianoRoll.prScroll.x = 40;
tracker.tkHeaderH = 30;
// 32 rows of a quarter beat cover the same eight beats as `base`.
tracker.tkData = {
  base,
  tempo: 120,
  tsB: 4,
  tsT: 4,
  stepBeats: 0.25,
  stepSec: 0.125,
  rows: 32,
  rowsPerMeasure: 16,
  notesByRow: new Map(),
  noteOffsByRow: new Map(),
  tracks: base.tracks,
  measureRows: new Set(),
};

/** `x` and `y` in pixels of the page, which the zoom makes smaller on the screen. */
function beatAt(selector: string, x: number, y: number, isEnd = false): number | undefined {
  // Stays undefined when the pointer means no beat. beatAtEvent needs an event with a target, so
  // it is called while the event is being dispatched.
  let beat: number | undefined;
  const target = document.querySelector(selector);
  const listener = (event: Event) => {
    if (event instanceof MouseEvent) beat = beatAtEvent(event, isEnd);
  };
  target?.addEventListener("click", listener, { once: true });
  // The factor must agree with the zoom of 80 percent set above.
  target?.dispatchEvent(new MouseEvent("click", { clientX: x * 0.8, clientY: y * 0.8 }));
  return beat;
}

// Row 8 begins at 8 × 0.25 = 2 and ends at 2.25. Without a row, 93 pixels less the header's 30 are
// 3.5 rows of 18, which is row 3 and beat 0.75. On the piano roll, 43 pixels beside the keys and
// 40 scrolled make 83.
test.each([
  ["the start of a row", ".tk-row", 0, 0, false, 2],
  ["the end of a row", ".tk-row", 0, 0, true, 2.25],
  ["the row at that height", "#tk-scroll p", 0, 30 + 3.5 * 18, false, 0.75],
  ["the end below the last row", "#tk-scroll p", 0, 5000, true, 8],
  ["the nearest step on the piano roll", "#piano-roll-wrap", PR_KEYBOARD_WIDTH + 43, 0, false, 2],
  ["nothing on the keys", "#piano-roll-wrap", PR_KEYBOARD_WIDTH - 1, 0, false, undefined],
  ["nothing elsewhere", "body", 0, 0, false, undefined],
])("the pointer means %s", (_, selector, x, y, isEnd, beat) => {
  expect(beatAt(selector, x, y, isEnd)).toBe(beat);
});
