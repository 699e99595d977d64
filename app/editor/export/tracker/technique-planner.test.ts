/*
 * Runs the planner on small hand-made pieces and compares the assignments and rows it returns, or
 * the error it rejects with. Helpers build valid notes, and each case changes only the fields that
 * matter to it. The tables cover one crowded channel, chords and refused input. A last test plans
 * a large pseudo-random piece and checks rules that must hold for any arrangement.
 */
import { expect, test } from "vitest";
import { type PlanOptions, plan } from "./technique-planner";
import type { TechniqueEvent } from "./types";

/**
 * Shared by all tests, so that notes get distinct IDs; the planner refuses duplicates within a
 * piece.
 */
let ids = 0;
const note = (start: number, end: number, changes: Partial<TechniqueEvent> = {}): TechniqueEvent => ({
  id: `note ${ids++}`,
  start,
  end,
  pitch: 49,
  midi: 60,
  volume: 40,
  instrument: 1,
  track: 0,
  controlKey: "0",
  drums: false,
  ...changes,
});
/**
 * Keeps midi 11 above pitch, as in note. Both distances must agree before notes can join in an
 * arpeggio.
 */
const at = (pitch: number, changes: Partial<TechniqueEvent> = {}) =>
  note(0, 24, { pitch, midi: pitch + 11, ...changes });
const chord = (...pitches: number[]) => pitches.map((pitch) => at(pitch));

/**
 * Goes first, never waits within its row and isn't repeated once cut.
 */
const DRUM = { drums: true, attackPriority: true, delayEligible: false, continuationEligible: false };

// Expected texts read start, end and volume. In the first case the row at tick 30 delays the new
// note by 5, so the old one ends at 35; it returns at 48 with 40 * 0.6 = 24. The note ending at 40
// can't return at 48.
test.each<[string, TechniqueEvent[], PlanOptions, string[]]>([
  [
    "a slow note waits for a part of its row, and the one that it cut comes back softer",
    [note(0, 60), note(30, 48)],
    {},
    ["0-35 40", "35-48 40 delayed by 5", "48-60 24 again"],
  ],
  ["a drum starts at once", [note(0, 60), note(30, 48, DRUM)], {}, ["0-30 40", "30-48 40", "48-60 24 again"]],
  [
    "nothing waits or comes back when that is switched off",
    [note(0, 60), note(30, 48)],
    { delay: false, continuations: false },
    ["0-30 40", "30-48 40"],
  ],
  [
    "a note that has ended meanwhile doesn't come back",
    [note(0, 40), note(30, 48, DRUM)],
    {},
    ["0-30 40", "30-48 40"],
  ],
  [
    "a drum goes before a note that has waited longer",
    [note(0, 18), at(50), note(6, 18, DRUM)],
    { delay: false, continuations: false },
    ["0-6 40", "6-12 40", "12-24 40"],
  ],
])("in one channel %s", async (_, events, options, expected) => {
  // With a single channel, each overlap forces a decision.
  const { assignments } = await plan(events, { channels: 1, ...options });
  expect(
    assignments.map(({ startTick, endTick, volume, delayTicks, kind }) =>
      [
        `${startTick}-${endTick}`,
        volume,
        delayTicks ? `delayed by ${delayTicks}` : "",
        kind === "primary" ? "" : "again",
      ]
        .filter(Boolean)
        .join(" "),
    ),
  ).toEqual(expected);
});

// One number is expected for each assignment. 0x47 tells of notes 4 and 7 semitones above the
// first; 0 is a note alone.
test.each<[string, TechniqueEvent[], PlanOptions, number[]]>([
  ["three notes are one arpeggio", chord(49, 53, 56), {}, [0x47]],
  ["a fourth note stands alone", chord(49, 53, 56, 60), {}, [0x47, 0]],
  ["a doubled note stands alone", chord(49, 49, 53), {}, [0x40, 0]],
  ["notes too far apart", chord(49, 65), {}, [0, 0]],
  ["drums", [at(49, DRUM), at(53, DRUM)], {}, [0, 0]],
  ["switched off", chord(49, 53), { arpeggio: false }, [0, 0]],
  ["a track by number and one by text", [at(49), at(53, { track: "0" })], {}, [0, 0]],
])("of a chord, %s", async (_, events, options, expected) => {
  // The notes last 24 ticks, which is four rows of 6, hence the four cells compared below.
  const { assignments, rows } = await plan(events, options);
  expect(assignments.map(({ arpParam }) => arpParam)).toEqual(expected);
  // An arpeggio is told again in each row.
  if (expected[0])
    expect(rows.slice(0, 4).map(([cell]) => cell?.param)).toEqual(new Array(4).fill(expected[0]));
});

// In the last case, 55 ticks need row 10 as the closing one, so 11 rows, and only 10 are allowed.
test.each<[string, TechniqueEvent[], PlanOptions, string]>([
  ["nothing", [], {}, "no input notes."],
  ["a note without length", [note(4, 4)], {}, "invalid note times."],
  [
    "a note twice",
    [note(0, 4, { id: 7 }), note(0, 4, { id: 8, sourceIds: [7] })],
    {},
    "duplicate source ID 7",
  ],
  [
    "a length for another note",
    [note(0, 4, { id: 7, sourceGates: [{ id: "7", gateTicks: 1 }] })],
    {},
    "sourceGates IDs",
  ],
  ["a piece that is too long", [note(0, 55)], { maxRows: 10 }, "piece exceeds the row budget."],
])("%s can't be arranged", async (_, events, options, message) => {
  await expect(plan(events, options)).rejects.toThrow(`Tracker techniques: ${message}`);
});

test("whatever is asked for, every note starts once and no channel has two sounds at a time", async () => {
  // A fixed seed gives the same piece on every run, so a failure can be repeated.
  let seed = 7;
  const random = (below: number) => {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0;
    return Math.floor((seed / 2 ** 32) * below);
  };
  const events = Array.from({ length: 2000 }, () => {
    const start = random(6000);
    const pitch = 20 + random(60);
    const look = random(4) === 0 ? DRUM : {};
    return note(start, start + 1 + random(80), {
      pitch,
      midi: pitch,
      instrument: 1 + random(3),
      volume: random(65),
      ...look,
    });
  });
  const { assignments, rows, counters, sourceCoverage } = await plan(events, { channels: 4 });
  // Continuations are left out, since they repeat notes that have already started. The size of the
  // set and the length of the list together show that none is missing or doubled.
  const starts = assignments.filter(({ kind }) => kind === "primary").flatMap(({ sourceIds }) => sourceIds);
  expect(new Set(starts).size).toBe(2000);
  expect([starts.length, sourceCoverage.length, counters.sourceNotes]).toEqual([2000, 2000, 2000]);
  for (const channel of [0, 1, 2, 3]) {
    const own = assignments.filter((assignment) => assignment.channel === channel);
    for (const [place, { startTick }] of own.entries()) {
      // Assignments are listed in the order they were made, so the one before in the same channel
      // must have ended by now.
      expect(startTick).toBeGreaterThanOrEqual(own[place - 1]?.endTick ?? 0);
    }
  }
  // Planning goes on until nothing sounds, and the last row then silences every channel.
  expect(rows.at(-1)?.map((cell) => cell?.effect)).toEqual(["cut", "cut", "cut", "cut"]);
});
