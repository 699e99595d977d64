/*
 * Checks the texts that `formatPath` writes, the formats and values it refuses, and the rounding
 * of `round2`.
 */
import { expect, test } from "vitest";
import { formatPath, round2 } from "./path";

test.each([
  ["M %f %f", [0.1 + 0.2, -2.75], "M 0.30000000000000004 -2.75"],
  ["%5d|%-5d|", [42, 7.9], "   42|7    |"],
  ["%-5s|%.2s", ["ab", "abc"], "ab   |ab"],
  ["%05.1f", [3.16159], "003.2"],
  ["%+d %+d", [3, -3], "+3 -3"],
  ["%'*4x%%", [255], "**ff%"],
  ["%2$s %1$s", ["one", "two"], "two one"],
])("%s writes %j", (format, values, text) => {
  expect(formatPath(format, ...values)).toBe(text);
});

test.each([
  ["%q", [1], "Huh ?!"],
  ["%f %f", [1], "Too few arguments."],
  ["%f", ["1"], "Expecting number but found string"],
])("%s refuses %j", (format, values, message) => {
  expect(() => formatPath(format, ...values)).toThrow(message);
});

test("coordinates keep two decimals and no minus at zero", () => {
  // As binary numbers 1.005 and 2.675 lie slightly below what is written, so they round down to 1
  // and 2.67.
  expect([12.5, 3.16159, -0.001, 1.005, 2.675].map(round2)).toEqual([12.5, 3.16, 0, 1, 2.67]);
  expect(Object.is(round2(-0.001), 0)).toBe(true);
});
