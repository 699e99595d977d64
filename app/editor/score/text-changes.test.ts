/*
 * Checks where an anchored note stands after one change of the text, by marking its place with a
 * bar in both texts and comparing offsets.
 */
import { expect, test } from "vitest";
import { shiftedOffset } from "./text-changes";

/** "|" stands before the anchored note, before and after. */
test.each([
  ["typing behind the note", "|CDE", "|CDEF"],
  ["typing in front of it", "|CDE", "ABc|CDE"],
  ["another note typed over it", "C|DE", "C|FE"],
  ["an accidental taken away", "C|^DE", "C|DE"],
  ["the note taken away", "C|DE", undefined],
  ["a note inside the changed stretch", "CD|EF", undefined, "GAGF"],
  ["a tune pasted over itself with one note more", "CDE|F GAB", "CDE|F GcAB"],
])("%s", (_, before, after, text = after?.replace("|", "") ?? "CE") => {
  const removed = before.replace("|", "");
  // Begins at 10, so an offset counted from the change instead of the text would fail.
  const change = { from: 10, to: 10 + removed.length, removed, text };
  const place = after?.indexOf("|");
  expect(shiftedOffset(10 + before.indexOf("|"), change)).toBe(place === undefined ? undefined : 10 + place);
});
