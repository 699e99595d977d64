/*
 * Runs pairs of musical text through the music model and checks where a marked note is found after
 * the edit. Both tables go the same way: the old and the new book are built, formerPlaces pairs
 * their voices, and the offset that comes back is compared with the place of a given piece of
 * text.
 */
import { expect, test } from "vitest";
import { formerPlaces } from "../../editing";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { neighboursAfterEdit, offsetsAfterEdit } from "./anchor-offsets";

const book = (first: string) => `%%score\n\nX:1\nL:1/4\nK:C\n${first}|\n\nX:2\nL:1/4\nK:C\nGABc|\n`;

// In the first row E stands at beat 2 both times, behind C and D or behind C2.
test.each([
  ["a note keeps its beat", "CDEF", "C2EF", "E", "E"],
  ["a note that has moved is lost", "CDEF", "CDzF", "E", undefined],
  ["a rest keeps its beat", "CDzF", "C2zF", "z", "z"],
  ["the end of a tie", "C-CEF", "^C-^CEF", "CE", "^CE"],
  ["a voice in front is deleted", "V:1\nCDEF|\nV:2\ncdef", "V:2\ncdef", "ef", "ef"],
  ["a voice gets another name", "V:1\nCDEF|\nV:2\ncdef", "V:1\nCDEF|\nV:Alto\ncdef", "ef", "ef"],
  ["another tune follows the text", "CDEF", "C/D/E2F", "GABc", "GABc"],
])("over a musical edit %s", (_, was, is, marked, found) => {
  const [before, after] = [buildABCModel(book(was), 0), buildABCModel(book(is), 0)];
  const start = book(was).indexOf(marked);
  const offsetOf = offsetsAfterEdit(new Set([start]), before, after, formerPlaces(before, after));
  // Without an expected text the result must be undefined, not an offset.
  expect(offsetOf(start)).toBe(found && book(is).indexOf(found));
});

// In "CD2F" the D sounds from beat 1 to 3, so it is the last to begin by beat 2, where E stood.
test.each([
  ["the rest in its place", "CDEF", "CDzF", "E", "z"],
  ["the longer note that takes its place", "CDEF", "CD2F", "E", "D"],
  ["another voice at the same beat", "V:1\nCDEF|\nV:2\ncdef", "V:2\ncdef", "EF", "ef"],
])("the neighbour of a note that has gone is %s", (_, was, is, marked, found) => {
  const [before, after] = [buildABCModel(book(was), 0), buildABCModel(book(is), 0)];
  const neighbourOf = neighboursAfterEdit(before, after, formerPlaces(before, after));
  expect(neighbourOf(book(was).indexOf(marked))).toBe(book(is).indexOf(found));
});
