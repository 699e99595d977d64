/*
 * Checks what is recognized from sound and from notes. Computed tones go through `autoCorrelate`
 * and must come out as the right note name, and short ABC texts become models whose measures
 * `guessChords` must name.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { midiName } from "../model/vocabulary";
import { guessChords } from "./chord-guess";
import { autoCorrelate } from "./dictation";

test.each([
  [65.41, "C2"],
  [196, "G3"],
  [440, "A4"],
  [1975.5, "B6"],
])("a tone of %d Hz is heard as %s", (frequency, name) => {
  const sampleRate = 48_000;
  // An octave above the tone is mixed in at half its level, so the lower pitch must win. At 65.41
  // Hz the 2048 samples hold only about 2.8 periods.
  const tone = Float32Array.from({ length: 2048 }, (_, index) => {
    const phase = (2 * Math.PI * frequency * index) / sampleRate;
    return 0.4 * Math.sin(phase) + 0.2 * Math.sin(2 * phase);
  });
  const heard = autoCorrelate(tone, sampleRate);
  // Rounds to the nearest semitone: 196 Hz gives 69 − 14 = 55, which is G3.
  expect(midiName(Math.round(69 + 12 * Math.log2(heard / 440)))).toBe(name);
});

test("pitches below 0 have names", () => {
  // The octave must be rounded down, not towards zero: −1 is B of octave −2.
  expect([-1, 0, 61].map((pitch) => midiName(pitch))).toEqual(["B-2", "C-1", "C#4"]);
});

// Two different notes alone give "?", and a written "Em" doesn't count.
test.each([
  ["that holds its notes", "K:C\nCEG|CEG_B|CEGB|\nw: a b c\nAce|Bdf|C^DG|CD|CC|", "C C7 C Am Bdim Cm ?"],
  ["by key and signs", 'K:D\nDFA|=FA=c|"Em"F2A2|', "D F ?"],
  ["for all voices, and once where it is repeated", "K:C\nV:1\n|:C2:|E2|\nV:2\n|:EG:|GB|", "C Em"],
  ["of the first sixteen", `K:C\n${"CEG|".repeat(20)}`, "C ".repeat(16).trim()],
])("each measure gets the first chord %s", (_, music, chords) => {
  expect(guessChords(buildABCModel(`X:1\nM:none\nL:1/4\n${music}`)).join(" ")).toBe(chords);
});
