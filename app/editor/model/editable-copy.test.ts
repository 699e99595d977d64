/*
 * Checks that editing a copy leaves the model and the baseline with their own notes and tracks.
 */
import { expect, test } from "vitest";
import { cloneModelForEdit } from "./editable-copy";
import { buildABCModel } from "./from-abc/build-abc-model";

test("notes of an editable copy move without touching the model or the baseline", () => {
  const model = buildABCModel("X:1\nL:1/4\nK:C\nCD|");
  const copy = cloneModelForEdit(model);
  for (const note of copy.notes) note.midi += 12;
  copy.notes.pop();
  expect(copy.notes.map(({ midi }) => midi)).toEqual([72]);
  expect(model.notes.map(({ midi }) => midi)).toEqual([60, 62]);
  expect(copy._baseline.notes.map(({ midi }) => midi)).toEqual([60, 62]);
  // Slots are deliberately the same objects on both sides, so toBe compares identity here, not
  // content.
  expect(copy.notes[0]?.segments?.[0]).toBe(model.tracks[0]?.slots?.[0]);
});
