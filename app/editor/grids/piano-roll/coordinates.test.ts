/*
 * Checks the arithmetic that ties pixels to times and pitches: zooming around a point, following
 * the playhead and snapping to the grid. Zooming and following get a view made for the case.
 * Snapping finds its tempo map in the shared piano roll state, so its test fills that state before
 * each call.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../../model/editable-copy";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { pianoRoll } from "../../state/piano-roll";
import {
  followPianoRollTime,
  pitchAt,
  type RollView,
  snapSourceTime,
  xToTime,
  zoomAround,
} from "./coordinates";

const view = (x: number, y: number, zoomX = 80, zoomY = 12): RollView => ({
  prScroll: { x, y },
  prZoom: { x: zoomX, y: zoomY },
});

test.each([
  ["in", 1.15, view(400, 300), [92, 13.8]],
  ["out", 1 / 1.15, view(400, 300), [69.565, 10.435]],
  ["in from the closest zoom of one axis", 1.15, view(400, 300, 400, 12), [400, 13.8]],
])("zooming %s keeps the place under the pointer", (_, factor, before, zoom) => {
  const [x, y, height] = [300, 200, 400];
  const after = zoomAround(before, factor, x, y, height);
  expect([after.prZoom.x, after.prZoom.y]).toEqual(zoom.map((value) => expect.closeTo(value, 3)));
  expect(xToTime(x, after)).toBeCloseTo(xToTime(x, before));
  expect(pitchAt(y, after)).toBe(pitchAt(y, before));
});

test("zooming out at an edge never shows what lies before the tune or below the lowest row", () => {
  // The time under the pointer asks for 222.5 - 445, which is stopped at 0. The pitch asks for
  // 323, but 88 rows of 6 pixels in a height of 400 leave 128.
  expect(zoomAround(view(0, 1056 - 400), 0.5, 500, 10, 400).prScroll).toEqual({ x: 0, y: 528 - 400 });
});

test.each([
  ["inside the quiet part", 8, 400],
  ["in the right fifth", 15.1, 15.1 * 80 - 350],
  ["left of the view, after a jump back", 1, 0],
  ["left of the view, later in the tune", 4.9, 4.9 * 80 - 350],
])("a playhead %s", (_, time, scroll) => {
  // The grid is 1000 pixels wide: 15.1 s lies 808 pixels in, beyond 800, so the view moves until
  // it lies at 350.
  expect(followPianoRollTime(view(400, 0), time, 1055)).toBeCloseTo(scroll);
});

test.each([
  ["to the nearest sixteenth", 0.13, 0.125],
  ["up from the middle", 0.0625, 0.125],
  ["not before the start", -1, 0],
  ["along a later tempo", 2.2, 2.25],
])("a place snaps %s", (_, time, snapped) => {
  pianoRoll.prData = cloneModelForEdit(buildABCModel("X:1\nL:1/4\nQ:1/4=120\nK:C\nCDEF|[Q:1/4=60]GABc|"));
  // 2.2 s is beat 4.2, as the slower tempo begins at beat 4. It rounds to 4.25, or 2.25 s.
  expect(snapSourceTime(time)).toBeCloseTo(snapped, 9);
});
