/*
 * Checks the pure arithmetic that turns a tune's tracks into the player's notes and sound groups.
 * Most cases write music as ABC text, send it through the tune's audio setup and compare the
 * resulting times; the grouping case builds its tracks by hand. Times are fractions of a whole
 * note throughout.
 */
import { expect, test } from "vitest";
import { tuneFrom } from "../../tracks/fixtures";
import { SynthSequence } from "./hand-sequence";
import { applySwing, buildNoteMap, groupNotes, trackPanPositions } from "./note-map";

const mapOf = (abc: string) => buildNoteMap(tuneFrom(abc).setUpAudio().tracks);

test("notes have their samples' names, and end by their gap", () => {
  const [notes] = mapOf("K:C\n[I:MIDI program 40].C2(D2|D4)|");
  // The short C lasts 0.5, and its gap is capped at two thirds of that: 0.5 - 0.333333 = 0.166667.
  // The slurred D has a gap of -0.001 and so runs into the next note.
  expect(notes).toMatchObject([
    { pitch: 60, instrument: "violin", start: 0, end: 0.166667, volume: 105 },
    { pitch: 62, start: 0.5, end: 1.001 },
    { pitch: 62, start: 1, end: 2 },
  ]);
});

test.each([
  ["a note between two beats comes late", "C/2D/2E3", 60, ["0-0.15", "0.15-0.25", "0.25-1"]],
  ["but no later than halfway to the next", "C/2D/2E3", 90, ["0-0.1875", "0.1875-0.25", "0.25-1"]],
  ["not at half", "C/2D/2E3", 50, ["0-0.125", "0.125-0.25", "0.25-1"]],
  ["not among shorter notes", "C/4C/4D/2E3", 60, ["0-0.0625", "0.0625-0.125", "0.125-0.25", "0.25-1"]],
])("swing: %s", (_, music, swing, expected) => {
  const noteMap = mapOf(`K:C\n${music}|`);
  // Changes the map in place. At 60 percent the shift is 0.125 * (60 / 50 - 1) = 0.025, and the
  // note before is lengthened to meet the late one.
  applySwing(noteMap, swing, { num: 4, den: 4 }, 0);
  expect(noteMap[0]?.map(({ start, end }) => `${start}-${end}`)).toEqual(expected);
});

test.each([
  [3, 0.5, [0, 0.5, -0.5]],
  [4, "0.5", [-0.25, 0.25, -0.75, 0.75]],
  [4, 1, []],
  [3, [-2, "middle"], [-1, 0, 0]],
  [2, undefined, []],
])("%d tracks, pan %o", (count, pan, positions) => {
  expect(trackPanPositions(count, pan)).toEqual(positions);
});

test("like notes are one group, wherever they stand; places and cents tell them apart", () => {
  const sequence = new SynthSequence();
  for (const cents of [0, 0, 50]) {
    const track = sequence.addTrack();
    sequence.setInstrument(track, 40);
    sequence.appendNote(track, 60, 0.25, 90.5, cents);
    sequence.appendNote(track, 60, 0.25, 90.5, cents);
  }
  const groups = (pan: number[]) =>
    [...groupNotes(buildNoteMap(sequence.tracks), pan, 2).values()].map(({ starts }) => starts);
  expect(sequence).toMatchObject({ totalDuration: 0.5, starts: [0.5, 0.5, 0.5] });
  expect(groups([])).toEqual([
    [0, 0.25, 0, 0.25],
    [0, 0.25],
  ]);
  // Tracks one and two now differ in place, two and three still in cents.
  expect(groups([-1, 1, 1])).toHaveLength(3);
});
