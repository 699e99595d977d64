/*
 * Checks that patches, given as start, end and new text, all refer to the original string, and
 * that clashing ones are refused with the right sentence.
 */
import { expect, test } from "vitest";
import { applyTextPatches } from "./text-patches";

const text = "0123456789";

// In the insertion case sorting gives 5–5, 5–9, 9–9. Each starts no earlier than the one before it
// ends, so patches that only touch are accepted.
test.each([
  [
    "in any order",
    [
      [8, 9, "x"],
      [1, 3, ""],
    ],
    "034567x9",
  ],
  [
    "one patch for each playing",
    [
      [2, 4, "ab"],
      [2, 4, "ab"],
    ],
    "01ab456789",
  ],
  [
    "an insertion in front of a replacement and one behind it",
    [
      [5, 9, "-"],
      [9, 9, ">"],
      [5, 5, "<"],
    ],
    "01234<->9",
  ],
  ["none", [], text],
] as [string, [number, number, string][], string][])("patches: %s", (_, patches, result) => {
  expect(
    applyTextPatches(
      text,
      patches.map(([start, end, inserted]) => ({ start, end, text: inserted })),
    ),
  ).toBe(result);
});

// The first four fail while spans are collected, before any sorting. The last two fail in the
// overlap check: 7 lies before the end at 9, and of two patches from 5 the shorter goes first, so
// the second starts before 7.
test.each([
  ["beyond the text", [[9, 11, ""]], "Invalid source mapping; edit cancelled"],
  ["backwards", [[3, 2, ""]], "Invalid source mapping; edit cancelled"],
  ["between two characters", [[1.5, 2, ""]], "Invalid source mapping; edit cancelled"],
  [
    "two texts for one place",
    [
      [2, 4, "a"],
      [2, 4, "b"],
    ],
    "This repeated source element received conflicting edits",
  ],
  [
    "an insertion inside a replacement",
    [
      [5, 9, ""],
      [7, 7, "x"],
    ],
    "Overlapping edits: source left intact",
  ],
  [
    "two from one place",
    [
      [5, 9, ""],
      [5, 7, "x"],
    ],
    "Overlapping edits: source left intact",
  ],
] as [string, [number, number, string][], string][])("refuses patches: %s", (_, patches, message) => {
  expect(() =>
    applyTextPatches(
      text,
      patches.map(([start, end, inserted]) => ({ start, end, text: inserted })),
    ),
  ).toThrow(message);
});
