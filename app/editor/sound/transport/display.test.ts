/*
 * Checks that the clock cuts tenths off, outgrows two-digit hours and shows zero for unusable
 * input.
 */
import { expect, test } from "vitest";
import { clock } from "./display";

test.each([
  [0.3, "00:00:00:3"],
  [59.95, "00:00:59:9"],
  [3725.4, "01:02:05:4"],
  [360_000, "100:00:00:0"],
  [-3, "00:00:00:0"],
  [Number.NaN, "00:00:00:0"],
])("%d seconds are shown as %s", (seconds, text) => {
  expect(clock(seconds)).toBe(text);
});
