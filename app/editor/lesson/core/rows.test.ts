/*
 * Checks how notes are gathered into rows by start time and track, and which pitches the
 * computer's keys give.
 */
import { expect, test } from "vitest";
import { groups, pitch, required } from "./rows";

test("notes that start within a microsecond are one row", () => {
  const note = (time: number, midi: number, track = 0) => ({ time, midi, track });
  const notes = [note(1, 60), note(0, 64), note(0.5e-6, 60), note(0, 64, 1), note(1 + 2e-6, 62)];
  const rows = groups(notes);
  expect(rows.map((row) => [row.time, required(row)])).toEqual([
    [0, [64, 60]],
    [1, [60]],
    [1 + 2e-6, [62]],
  ]);
  expect(groups(notes, 1)).toEqual([{ time: 0, notes: [note(0, 64, 1)] }]);
});

test("the computer's keys play two octaves", () => {
  // KeyU is the last of 24 keys, at place 23: 12 * 5 + 23 = 83.
  expect([pitch("KeyZ", 4), pitch("KeyU", 4), pitch("KeyA", 4)]).toEqual([60, 83, undefined]);
});
