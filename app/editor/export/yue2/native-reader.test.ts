/*
 * Pins down with short texts how `parseNative` counts beats and pitches, and with which failure it
 * refuses a broken rule. `textOf` wraps a complete, valid text around a few lines of music, so
 * that a case names only what differs from two voices with a bar of rest. `notesOf` reads such a
 * text and gives back the notes of the vocal line. The last test joins writer and reader: what
 * `chromatic` writes must come back as the same pitch.
 */
import { expect, test } from "vitest";
import { chromatic, chunks, VOICE_HEADERS } from "./dialect";
import { parseNative } from "./native-reader";

/**
 * What is left out gets a valid default, so a refusal comes from the lines that a case gives.
 */
interface Lines {
  vocal?: string[];
  ins?: string[];
  /** Places in the header, counted from 0, with their other texts. */
  header?: Record<number, string>;
}

/** A text of one group, in 4/4 and sixteenths. */
const textOf = ({ vocal = ["Z|"], ins = ["Z|"], header = {} }: Lines) => {
  const lines = ["X:1", "T:", "M:4/4", "L:1/16", "Q:1/4=100", ...VOICE_HEADERS, "K:C"];
  // Assigning to an array by number replaces single lines: 3 is the unit, 7 the key.
  Object.assign(lines, header);
  return [...lines, "V: Vocal", ...vocal, "V: Ins", ...ins].join("\n");
};

/**
 * Both voices must agree in bars and keys, so a case with two bars or a new key needs an `ins` to
 * match.
 */
const notesOf = (vocal: string, ins = "Z|") =>
  parseNative(textOf({ vocal: [vocal], ins: [ins] })).voices.Vocal.notes.map(({ beat, endBeat, midi }) => [
    beat,
    endBeat,
    midi,
  ]);

// Each row ends with the expected start, end and pitch of its notes. A beat is four units here, so
// `c4` lasts from 0 to 1, and after `z4` the `C8` lasts from 2 to 4.
test.each([
  [
    "lengths are units of the grid",
    "=c4 z4 C8|",
    "Z|",
    [
      [0, 1, 72],
      [2, 4, 60],
    ],
  ],
  [
    "an accidental holds in every octave until the bar ends",
    "^C8c8|C16|",
    "Z2|",
    [
      [0, 2, 61],
      [2, 4, 73],
      [4, 8, 60],
    ],
  ],
  [
    "a key takes accidentals back",
    "_B8[K:G]F8|",
    "z8[K:G]z8|",
    [
      [0, 2, 70],
      [2, 4, 66],
    ],
  ],
  ["tied notes are one, and keep their accidental over a bar line", "z8^C8-|C8-^C8|", "Z2|", [[2, 8, 61]]],
])("%s", (_, vocal, ins, notes) => {
  expect(notesOf(vocal, ins)).toEqual(notes);
});

// Rows give the lines and the part of the failure that matters. Some sit right at a limit: `g''''`
// is 127, the highest pitch of MIDI, and its sharp is one too many.
test.each<[string, Lines, object]>([
  ["a title", { header: { 1: "T:My song" } }, { code: "header" }],
  ["a grid of twelfths", { header: { 3: "L:1/12" } }, { code: "header" }],
  ["a meter of thirds", { header: { 2: "M:3/3" } }, { code: "meter", data: { value: "3/3" } }],
  ["a mode", { header: { 7: "K:Ddor" } }, { code: "key", data: { value: "Ddor" } }],
  [
    "a second meter",
    { vocal: ["M:3/4", "M:4/4", "Z|"] },
    { code: "header", data: { group: 1, voice: "Vocal" } },
  ],
  ["a missing bar line", { vocal: ["c16"] }, { code: "barline", data: { group: 1, voice: "Vocal" } }],
  ["an empty bar", { vocal: ["Z||"] }, { code: "barline" }],
  ["five bars in a group", { vocal: ["Z4|Z|"] }, { code: "groups" }],
  ["five rests in one", { vocal: ["Z5|"] }, { code: "token", data: { value: "Z5", bar: 1 } }],
  ["bars in one voice only", { vocal: ["Z3|"], ins: ["Z2|"] }, { code: "voiceGrid" }],
  ["a key in one voice only", { vocal: ["c8[K:G]c8|"] }, { code: "voiceGrid" }],
  ["chords over the second voice", { ins: ['"C"c16|'] }, { code: "voiceGrid" }],
  ["a chord behind the last note", { vocal: ['c16"C"|'] }, { code: "token", data: { value: '"C"' } }],
  ["an unknown chord", { vocal: ['"C9"c16|'] }, { code: "chord", data: { value: "C9" } }],
  ["a length that notes can't have", { vocal: ["c5c8c3|"] }, { code: "duration", data: { value: 5 } }],
  ["a note that is too long for its bar", { vocal: ["c12c8|"] }, { code: "duration", data: { value: 8 } }],
  ["a bar that isn't full", { vocal: ["c12|"] }, { code: "barDuration", data: { expected: 4, actual: 3 } }],
  ["octave marks up and down", { vocal: ["c',16|"] }, { code: "pitch" }],
  ["a pitch that MIDI doesn't have", { vocal: ["^g''''16|"] }, { code: "pitch" }],
  ["a tie to another pitch", { vocal: ["c8-d8|"] }, { code: "tie", data: { bar: 1, voice: "Vocal" } }],
  ["a tie to nothing", { vocal: ["c16-|"] }, { code: "tie" }],
  ["a line behind the end", { ins: ["Z|", "", ""] }, { code: "voice", data: { group: 2 } }],
  ["a comment behind the end", { ins: ["Z|", "% end"] }, { code: "section" }],
])("refuses %s", (_, lines, failure) => {
  // The async wrapper turns what the parser throws into a rejection, which `rejects` needs.
  const read = async () => parseNative(textOf(lines));
  return expect(read()).rejects.toMatchObject(failure);
});

test("every pitch and length is written as it is read", () => {
  expect([0, 48, 59, 60, 61, 72, 84].map(chromatic)).toEqual([
    "=C,,,,,",
    "=C,",
    "=B,",
    "=C",
    "^C",
    "=c",
    "=c'",
  ]);
  // 16 units fill the bar, so every pitch must come back from beat 0 to 4.
  for (let midi = 0; midi < 128; midi += 1) expect(notesOf(`${chromatic(midi)}16|`)).toEqual([[0, 4, midi]]);
  // The parts must add up to the length, since not every number is a length that a note can have:
  // 5 is written as 4 and 1.
  expect([5, 40, 95, 100].map(chunks)).toEqual([
    [4, 1],
    [32, 8],
    [48, 32, 12, 3],
    [48, 48, 4],
  ]);
});
