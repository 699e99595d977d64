/*
 * Plays synthetic tones to the pitch detector and checks the note names that come out, then checks
 * names around pitch 0.
 */
import { expect, test } from "vitest";
import { midiName } from "../model/vocabulary";
import { autoCorrelate } from "./dictation";

test.each([
  [65.41, "C2"],
  [196, "G3"],
  [440, "A4"],
  [1975.5, "B6"],
])("a tone of %d Hz is heard as %s", (frequency, name) => {
  const sampleRate = 48_000;
  // The octave above sounds at half strength, so locking onto it would give the wrong octave.
  const tone = Float32Array.from({ length: 2048 }, (_, index) => {
    const phase = (2 * Math.PI * frequency * index) / sampleRate;
    return 0.4 * Math.sin(phase) + 0.2 * Math.sin(2 * phase);
  });
  const heard = autoCorrelate(tone, sampleRate);
  // 196 Hz lies 14 semitones below A4: 69 - 14 = 55, which is G3.
  expect(midiName(Math.round(69 + 12 * Math.log2(heard / 440)))).toBe(name);
});

test("pitches below 0 have names", () => {
  expect([-1, 0, 61].map((pitch) => midiName(pitch))).toEqual(["B-2", "C-1", "C#4"]);
});
