/*
 * Checks snapping in seconds across a tempo change, and when the index of notes is reused.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "../model/editable-copy";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { pianoRoll } from "../state/piano-roll";
import { getNoteDisplayIndex, snapSourceTime } from "./grid-places";

// At 120 a sixteenth lasts 0.125 s. The tempo halves after 2 s, at beat 4, so 2.2 s is beat 4.2,
// which snaps to 4.25, or 2.25 s.
test.each([
  ["to the nearest sixteenth", 0.13, 0.125],
  ["up from the middle", 0.0625, 0.125],
  ["not before the start", -1, 0],
  ["along a later tempo", 2.2, 2.25],
])("a place snaps %s", (_, time, snapped) => {
  pianoRoll.prData = cloneModelForEdit(buildABCModel("X:1\nL:1/4\nQ:1/4=120\nK:C\nCDEF|[Q:1/4=60]GABc|"));
  expect(snapSourceTime(time)).toBeCloseTo(snapped, 9);
});

test("notes are indexed again only when their list has changed", () => {
  const model = buildABCModel("X:1\nK:C\nCDEF|");
  const index = getNoteDisplayIndex(model);
  expect(getNoteDisplayIndex(model)).toBe(index);
  // The array stays the same object, so its length alone gives the change away.
  model.notes.pop();
  expect(getNoteDisplayIndex(model).groups[0]?.notes).toHaveLength(3);
});
