/*
 * Plays short tunes through `tracksOf` and checks the accompaniment written for their chord
 * symbols. The table looks at rhythm and pitch only, condensed by a helper into one line per tune;
 * the last test compares complete events, where volume and program count too.
 */
import { expect, test } from "vitest";
import { tracksOf } from "./fixtures";

/** Start in eighths and pitches of what sounds together. */
function accompaniment(abc: string): string {
  // The accompaniment is the last track, and its first entry is the program, not a note. Starts
  // are in whole notes, so 0.25 becomes eighth 2.
  const notes = (tracksOf(abc).at(-1) ?? []).slice(1).map((note) => note.split(" "));
  const slots = new Map<string, string[]>();
  for (const [start = "", pitch = ""] of notes) slots.set(start, [...(slots.get(start) ?? []), pitch]);
  return [...slots].map(([start, pitches]) => `${Number(start) * 8}: ${pitches.join(",")}`).join(" | ");
}

// In "bzGKg" the "K" asks for the fifth tone of a chord of three: it wraps round to the second,
// 52, an octave higher, which gives 64. The small "g" is the root 48 raised to 60.
test.each([
  ["common time", 'K:C\n"G"G4|', "0: 43 | 2: 55,59,62 | 4: 38 | 6: 55,59,62"],
  ["a pickup has chords only", 'K:C\n"C"C|"G"G4|', "0: 48,52,55 | 2: 43 | 4: 55,59,62 | 6: 38 | 8: 55,59,62"],
  [
    "a meter without a pattern",
    'M:7/4\nK:C\n"C"C7|',
    "0: 48,52,55 | 2: 48,52,55 | 4: 48,52,55 | 6: 48,52,55 | 8: 48,52,55 | 10: 48,52,55 | 12: 48,52,55",
  ],
  [
    "a new chord between the basses brings its own",
    'K:C\n"C"C3/2"F"D5/2|',
    "0: 36 | 2: 48,52,55 | 3: 41 | 4: 41 | 6: 53,57,60",
  ],
  [
    "a chord goes on over the bar line",
    'M:2/4\nK:C\n"C"C2|D"G"D|',
    "0: 36 | 2: 48,52,55 | 4: 36 | 6: 43,55,59,62",
  ],
  [
    "a silenced measure stays silent up to the next chord",
    'M:2/4\nK:C\n"C"C2|"N.C."C2|C2|"^tacet""G"G2|"F"F2|',
    "0: 36 | 2: 48,52,55 | 16: 41 | 18: 53,57,60",
  ],
  [
    "switched off and on",
    'M:2/4\nK:C\n"C"C2|[I:MIDI gchordoff]"G"G2|[I:MIDI gchordon]"F"F2|',
    "0: 36 | 2: 48,52,55 | 8: 41 | 10: 53,57,60",
  ],
  [
    "off from the start",
    '%%MIDI gchordoff\nM:2/4\nK:C\n"C"C2|[I:MIDI gchordon]"F"F2|',
    "4: 41 | 6: 53,57,60",
  ],
  [
    "a pattern of letters, and back to the meter's own",
    '%%MIDI gchord bzGKg\nK:C\n"C"C4|[I:MIDI gchord]C4|',
    "0: 36,48,52,55 | 2: 48 | 3: 64 | 4: 60 | 8: 36 | 10: 48,52,55 | 12: 31 | 14: 48,52,55",
  ],
  [
    "slash heads play the chord themselves",
    'M:2/4\nK:C\n"C"C2|[K:style=rhythm]"G"BB|',
    "0: 36 | 2: 48,52,55",
  ],
  ["one voice is accompanied", 'M:2/4\nV:1\nV:2\nK:C\nV:1\nC2|\nV:2\n"C"C2|', "0: 36 | 2: 48,52,55"],
])("%s", (_, abc, expected) => {
  expect(accompaniment(abc)).toBe(expected);
});

test("programs, octaves and volumes of bass and chord", () => {
  const abc =
    '%%MIDI bassprog 32 octave=1\n%%MIDI chordvol 70\nM:2/4\nK:C\n"C"C2|[I:MIDI bassvol 99][I:MIDI chordprog 24]C2|';
  // A measure is written when its bar line comes, with the settings of that moment, so changes at
  // the start of the second one reach all its notes. The bass is 36 raised by one octave to 48.
  expect(tracksOf(abc)[1]).toEqual([
    "program 0 on 1",
    "0 48 0.125 v64 p32",
    "0.25 48 0.125 v70",
    "0.25 52 0.125 v70",
    "0.25 55 0.125 v70",
    "0.5 48 0.125 v99 p32",
    "0.75 48 0.125 v70 p24",
    "0.75 52 0.125 v70 p24",
    "0.75 55 0.125 v70 p24",
  ]);
});
