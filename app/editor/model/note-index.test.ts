/*
 * Builds a small two-voice model and checks the search by time and by measure at the edges where
 * two notes or bars meet.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { createNoteDisplayIndex, measureAtPosition, visitVisibleNotes } from "./note-index";

/**
 * At 60 quarters a minute a beat lasts one second, so C8 ends just as D starts, at 8.
 */
const model = buildABCModel("X:1\nM:4/4\nL:1/4\nQ:1/4=60\nK:C\nV:1\nC8|D E F G|\nV:2\nz4|c4|\n");

test.each([
  [0, 0, [60]],
  [8, 8, [60, 62]],
  [8.5, 9.5, [62, 64]],
  [20, 30, []],
])("from second %d to %d the first voice sounds %j", (start, end, pitches) => {
  const [first] = createNoteDisplayIndex(model).groups;
  const seen: number[] = [];
  if (first) visitVisibleNotes(first, start, end, ({ midi }) => seen.push(midi));
  expect(seen).toEqual(pitches);
});

// Positions outside of the piece fall to the nearest measure, and 1e-9 short of the bar line is
// within the tolerance.
test.each([
  [-1, 1],
  [7, 1],
  [8 - 1e-9, 2],
  [99, 2],
])("beat %d lies in measure %d", (beat, number) => {
  expect(measureAtPosition(model.measures, beat, "beat")?.number).toBe(number);
});
