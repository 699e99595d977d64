/*
 * Checks that a timeline still finds a long note among a thousand short ones, and that lists of
 * voices are split correctly even when names hold commas.
 */
import { expect, test } from "vitest";
import { readVoices } from "./music";
import { timeline } from "./timeline";

test("notes that last are found however many have ended since", () => {
  const short = Array.from({ length: 1000 }, (_, place) => ({ time: place, end: place + 0.5 }));
  const drone = { time: 0, end: 900 };
  const { activeAt, reachedAt } = timeline([...short, drone], ({ end }) => end);
  expect(activeAt(0)).toEqual([short[0], drone]);
  expect(activeAt(700)).toEqual([drone, short[700]]);
  // The end itself no longer counts: `short[700]` ends at 700.5.
  expect(activeAt(700.5)).toEqual([drone]);
  expect(activeAt(950.7)).toEqual([]);
  expect([reachedAt(-1), reachedAt(950.7), reachedAt(5000)]).toEqual([short[0], short[950], short[999]]);
});

// In the fourth case, reading "S" first would leave "A", which is no voice, so "S,A" has to be
// taken whole.
test.each([
  ["S,A", ["S", "A", "T"], ["S", "A"]],
  ["S,A", ["S,A", "T"], ["S,A"]],
  ["S, T", ["S", "T"], ["S", "T"]],
  ["S,A,T", ["S", "S,A", "T"], ["S,A", "T"]],
  ["S,X", ["S", "A"], undefined],
])("the voices %s of a lesson with %j", (text, ids, voices) => {
  expect(readVoices(text, new Set(ids))).toEqual(voices);
});
