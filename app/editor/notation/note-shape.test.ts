/*
 * Checks that a length in whole notes, exact or unevenly played, yields the exponent and dots it
 * is drawn with.
 */
import { expect, test } from "vitest";
import { noteShape } from "./note-shape";

// 0.36 has exponent 2 and share 0.36 × 4 = 1.44, between 1.25 and 1.75, hence one dot.
test.each([
  ["its own dots", 7 / 16, { exponent: 2, dots: 2 }],
  ["a quarter that was let go early", 23 / 96, { exponent: 2, dots: 0 }],
  ["a dotted whole note that is written too long", 13 / 8, { exponent: 0, dots: 1 }],
  ["a quarter that was held too long", 0.26, { exponent: 2, dots: 0 }],
  ["a dotted quarter that was let go early", 0.36, { exponent: 2, dots: 1 }],
])("a note has the shape of %s", (_, duration, shape) => {
  expect(noteShape(duration)).toEqual(shape);
});
