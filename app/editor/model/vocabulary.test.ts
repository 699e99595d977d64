/*
 * Checks that note names and octave numbers stay right around and below pitch 0.
 */
import { expect, test } from "vitest";
import { midiName } from "./vocabulary";

test("pitches below 0 have names", () => {
  expect([-1, 0, 61].map((pitch) => midiName(pitch))).toEqual(["B-2", "C-1", "C#4"]);
});
