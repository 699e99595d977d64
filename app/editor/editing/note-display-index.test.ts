/*
 * Checks that a model keeps one index of its notes until the list changes, even when a note is
 * taken out of the same array.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { getNoteDisplayIndex } from "./note-display-index";

test("notes are indexed again only when their list has changed", () => {
  const model = buildABCModel("X:1\nK:C\nCDEF|");
  const index = getNoteDisplayIndex(model);
  expect(getNoteDisplayIndex(model)).toBe(index);
  model.notes.pop();
  expect(getNoteDisplayIndex(model).groups[0]?.notes).toHaveLength(3);
});
