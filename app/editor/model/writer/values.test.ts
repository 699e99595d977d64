/*
 * Checks the texts for single pitches, lengths and tempos, with the octave marks at both ends of
 * the keyboard and the inputs that are refused.
 */
import { expect, test } from "vitest";
import { durationToABC, pitchToABC, tempoToABC } from "./values";

test.each([
  [60, "=C"],
  [61, "^C"],
  [72, "=c"],
  [84, "=c'"],
  [48, "=C,"],
  [0, "=C,,,,,"],
  [127, "=g''''"],
  [60.5, "^/C"],
  [61.5, "_/D"],
  [71.5, "^/B"],
])("pitch %s is %s", (midi, text) => {
  expect(pitchToABC(midi, true)).toBe(text);
  // Only naturals carry `=`, so sharps and quarter tones have to come out the same with and
  // without `explicit`.
  expect(pitchToABC(midi)).toBe(text.replace("=", ""));
});

test("pitches outside the keyboard or between quarter tones are refused", () => {
  expect(() => pitchToABC(128)).toThrow("MIDI pitch: expected 0–127");
  expect(() => pitchToABC(60.25)).toThrow("not arbitrary tuning");
});

test("lengths and tempos are exact", () => {
  expect([1, 3, 1.5, 1 / 3, 0].map(durationToABC)).toEqual(["", "3", "3/2", "1/3", "0"]);
  expect([120, 90.5, 100 / 3].map(tempoToABC)).toEqual(["1/4=120", "1/8=181", "1/12=100"]);
});
