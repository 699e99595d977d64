/*
 * Runs chord symbols, with and without a placement, through interpretChord and compares both
 * basses and the chord tones as MIDI pitches.
 */
import { expect, test } from "vitest";
import { interpretChord } from "./chord-names";

// G/B with transpose 14 checks three rules at once: 14 counts as 2, the slash bass becomes 35 + 2
// + 12 = 49, and the root folds from 45 to 33, so the chord starts at 45.
test.each([
  ["G", {}, { boom: 43, boom2: 38, chick: [55, 59, 62] }],
  ["Am7", {}, { boom: 33, boom2: 28, chick: [45, 48, 52, 55] }],
  ["B♭dim", {}, { boom: 34, boom2: 28, chick: [46, 49, 52] }],
  ["C/E", {}, { boom: 40, boom2: 40, chick: [48, 52, 55] }],
  ["C6/9", {}, { boom: 36, boom2: 31, chick: [48, 52, 55, 57, 62] }],
  ["(F#m)", {}, { boom: 42, boom2: 37, chick: [54, 57, 61] }],
  ["G/B", { transpose: 14, bassOctaveShift: 1 }, { boom: 49, boom2: 49, chick: [45, 49, 52] }],
  [
    "C",
    { transpose: -2, bassOctaveShift: -1, chordOctaveShift: 1 },
    { boom: 22, boom2: 17, chick: [58, 62, 65] },
  ],
  ["Dm-something", {}, { boom: 38, boom2: 33, chick: [50, 53, 57] }],
  ["DMaj", {}, { boom: 38, boom2: 33, chick: [50, 54, 57] }],
  ["Cconstructor", {}, { boom: 36, boom2: 31, chick: [48, 52, 55] }],
  ["fine", {}, undefined],
  ["()", {}, undefined],
])("%s %o", (name, placement, chord) => {
  expect(interpretChord(name, placement)).toEqual(chord);
});
