/*
 * Takes voices out of small tunes and compares the text and the notes that remain. The first test
 * works on a table that gives an owner to each line, so that the expected text follows from the
 * same rows as the input; the others cover layout brackets, books of several tunes and music
 * without a voice line.
 */
import { expect, test } from "vitest";
import { buildABCModel } from "./from-abc/build-abc-model";
import { applyTextPatches } from "./text-patches";
import { voiceRemoval, voiceText } from "./voice-text";

/** One entry for each line: the voice that owns it, and the line. */
const LINES: [voice: string, line: string][] = [
  ["", "X:1"],
  ["", "T:Song"],
  ["", "%%score (S A) | B"],
  ["S", 'V:S name="Soprano"'],
  ["S", "%%MIDI program 52"],
  ["A", 'V:A name="Alto"'],
  ["B", "V:B clef=bass"],
  ["", "L:1/4"],
  ["", "K:G"],
  ["", "%%MIDI nobeataccents"],
  ["S", "V:S"],
  ["S", "% the tune"],
  ["S", "[K:D]CDEF|"],
  ["S", "w: la la la la"],
  ["S", "+: la"],
  ["", "%%text A text between"],
  ["", "U: T = !trill!"],
  ["A", "V:A"],
  ["A", "EFGA|"],
  ["", "%%begintext"],
  ["", "CDEF is no music here"],
  ["", "%%endtext"],
  ["", "W: Words behind the tune"],
  ["S", "V:S"],
  ["S", "GABc|"],
  ["B", "V:B"],
  ["B", "M:4/4"],
  ["B", "C,4|C,4|"],
  ["", "W: Last words"],
  ["", ""],
  ["", "Free text below"],
];
/**
 * Patches come from the same text that they are applied to, since their places count in it.
 */
const withoutVoice = (abc: string, voice: string, tune?: number) =>
  applyTextPatches(abc, voiceRemoval(abc, new Set([voice]), tune));

const song = LINES.map(([, line]) => line).join("\n");

test.each([
  ["S", "%%score ( A) | B"],
  ["A", "%%score (S ) | B"],
  ["B", "%%score (S A) | "],
])("taking out voice %s loses nothing but the voice", (voice, layout) => {
  const kept = LINES.filter(([owner]) => owner !== voice).map(([, line]) => line);
  const rest = withoutVoice(song, voice);
  // The layout line belongs to no voice and stays, but loses the id; the spaces around it remain.
  expect(rest).toBe(kept.join("\n").replace("%%score (S A) | B", layout));

  // Names notes by voice id, as track numbers move up when a voice goes, and sorts them so that
  // order doesn't count.
  const played = (abc: string) => {
    const { tracks, notes } = buildABCModel(abc);
    return notes.map(({ track, midi, beat }) => `${tracks[track]?.voiceId} ${midi} ${beat}`).sort();
  };
  expect(played(rest)).toEqual(played(song).filter((note) => !note.startsWith(voice)));
});

test("brackets of the layout go with their last voice", () => {
  // Needs two rounds: without the 1, `{() }` first becomes `{ }`, which only then is empty and
  // goes, too.
  expect(withoutVoice("X:1\n%%staves {(1) } [2 3]\nK:C\n", "1")).toBe("X:1\n%%staves  [2 3]\nK:C\n");
});

test("a voice of one tune leaves its namesake in the next one alone", () => {
  const book = "X:1\nK:C\nV:1\nC|\nV:2\nD|\n\nX:2\nK:C\nV:1\nE|\nV:2\nF|";
  // Tune index 1 is the second tune, so voice 2 of the first keeps its line and its music.
  expect(withoutVoice(book, "2", 1)).toBe("X:1\nK:C\nV:1\nC|\nV:2\nD|\n\nX:2\nK:C\nV:1\nE|\n");
});

test("music without a voice line belongs to the voice that the header names last", () => {
  const abc = "X:1\nV:1\nV:2\nK:C\nL:1/4\nCDEF|\n";
  // `L:1/4` stands behind the key but before any music, so no block has begun yet and neither
  // holds it.
  expect(voiceText(abc, "2").map((block) => block.map(({ start, end }) => abc.slice(start, end)))).toEqual([
    ["V:2\n"],
    ["CDEF|\n"],
  ]);
});
