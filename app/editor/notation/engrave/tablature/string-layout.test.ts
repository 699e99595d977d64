/*
 * Checks `StringLayout` and the pitch helpers under it by numbers alone, without engraving.
 * `layoutOf` builds a layout from a tuning, and `play` sends note names through `notesToNumber`
 * and returns pairs of fret and string, where string 0 is the highest. A layout keeps the
 * accidentals of its measure between calls, so calls on the same layout build on each other.
 */
import { expect, test } from "vitest";
import { checkStringTuning, type StringInstrument, StringLayout } from "./string-layout";
import { midiToNote, noteToMidi } from "./tab-pitch";
import type { TabParams } from "./tab-types";

/**
 * Their pitch numbers are 40, 45, 50, 55, 59 and 64.
 */
const GUITAR = ["E,", "A,", "D", "G", "B", "e"];

function layoutOf(tuning: string[], params: TabParams = {}) {
  const errors: string[] = [];
  const setError = (message: string) => errors.push(message);
  const instrument: StringInstrument = { tuning, capo: params.capo, params, linePitch: 3, setError };
  return { layout: new StringLayout(instrument), instrument, errors };
}

/** Frets and strings of notes that sound together. */
function play(layout: StringLayout, ...names: string[]) {
  const { notes } = layout.notesToNumber(
    names.map((name) => ({ name })),
    null,
  );
  return notes?.map(({ num, str }) => [num, str]);
}

test("pitch numbers and names match", () => {
  expect(["C", "c", "E,", "a'", "^/c", "=B", "z"].map(noteToMidi)).toEqual([48, 60, 40, 81, 60.5, 59, 0]);
  for (let pitch = 0; pitch < 120; pitch++) expect(noteToMidi(midiToNote(pitch))).toBe(pitch);
});

// In the cluster all three notes start on string 0, with frets 0, 1 and 3. The lower of two that
// share a string moves down: "e" goes to fret 5 on string 1, then "f" lands on fret 6 there and
// pushes "e" on to string 2, fret 9.
test.each([
  ["an open string", ["G"], [[0, 2]]],
  ["the highest string that reaches", ["c"], [[1, 1]]],
  ["below the lowest string", ["D,"], [["?", 5]]],
  ["a quarter tone", ["^/c"], [[1, 1]]],
  [
    "a chord on its own strings",
    ["c", "e"],
    [
      [1, 1],
      [0, 0],
    ],
  ],
  [
    "a second on one string",
    ["f", "a"],
    [
      [6, 1],
      [5, 0],
    ],
  ],
  [
    "a cluster",
    ["e", "f", "g"],
    [
      [9, 2],
      [6, 1],
      [3, 0],
    ],
  ],
  [
    "two notes for the lowest string",
    ["E,", "F,"],
    [
      ["?", 5],
      ["?", 5],
    ],
  ],
])("on a guitar: %s", (_, names, places) => {
  expect(play(layoutOf(GUITAR).layout, ...names)).toEqual(places);
});

// The order of the calls counts: "^F" leaves a sharp that "f" takes up an octave higher, and "=c"
// cancels the key's sharp for "C". Emptying the measure brings "F" back to fret 3.
test("accidentals come from the note, the measure and the key", () => {
  const { layout } = layoutOf(GUITAR);
  layout.accidentals = [{ acc: "sharp", note: "c" }];
  expect(play(layout, "c")).toEqual([[2, 1]]);
  expect(play(layout, "^F")).toEqual([[4, 3]]);
  expect(play(layout, "f")).toEqual([[2, 0]]);
  expect(play(layout, "=c")).toEqual([[1, 1]]);
  expect(play(layout, "C")).toEqual([[3, 4]]);
  layout.measureAccidentals = {};
  expect(play(layout, "F")).toEqual([[3, 3]]);
});

test("a clef with an octave mark moves the notes", () => {
  const { layout } = layoutOf(GUITAR);
  layout.clefTranspose = -12;
  expect(play(layout, "e")).toEqual([[2, 3]]);
});

test("a grace note's accidental holds for the note behind it", () => {
  const { notes } = layoutOf(GUITAR).layout.notesToNumber([{ name: "f" }], [{ name: "^f" }]);
  expect(notes?.[0]?.num).toBe(2);
});

test("a tied note isn't struck again", () => {
  const { layout } = layoutOf(GUITAR);
  expect(layout.notesToNumber([{ name: "c", endTie: true }], null).notes).toEqual([]);
});

// The capo lifts the lowest string from 40 to 42, the pitch of "^F,"; the label still names the
// strings without it.
test("frets count from the capo, and the label tells of it", () => {
  const { layout, instrument } = layoutOf(GUITAR, { capo: 2, label: "Guitar %T" });
  expect(play(layout, "^F,")).toEqual([[0, 5]]);
  expect(layout.tabInfos(instrument)).toBe("Guitar EADGBE capo:2");
});

test("strings that go down are refused, equal ones are not", () => {
  const { errors } = layoutOf(["E,", "D,"]);
  expect(errors).toEqual(["Invalid string Instrument tuning : D, string lower than E, string"]);
  expect(layoutOf(["A,", "A,", "^/D"]).errors).toEqual([]);
  expect(checkStringTuning("e", "g").notes).toEqual(["e", "f", "^f"]);
});
