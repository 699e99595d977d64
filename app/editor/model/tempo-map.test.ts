/*
 * Checks how tempo events become a sorted map with times, and that beats and seconds convert both
 * ways through it.
 */
import { expect, test } from "vitest";
import { beatToTime, tempoMapFromEvents, timeToBeat } from "./tempo-map";

test("the last of several tempos at one beat counts, and each entry knows its time", () => {
  const events = [
    { beat: 4, bpm: 90 },
    { beat: 0, bpm: 60 },
    { beat: 4 + 1e-9, bpm: 120, track: 2 },
  ];
  expect(tempoMapFromEvents(events, 100)).toEqual([
    { beat: 0, bpm: 60, time: 0 },
    { beat: 4 + 1e-9, bpm: 120, track: 2, time: expect.closeTo(4, 8) },
  ]);
  expect(() => tempoMapFromEvents([{ beat: 1, bpm: 0 }])).toThrow("Tempo: expected 1–10000");
});

// The usual 120 holds up to beat 8, which is second 4; two more beats at 60 give 6. Beat -2
// extends the first tempo backwards.
test.each([
  [-2, -1],
  [0, 0],
  [8, 4],
  [10, 6],
])("beat %d is second %d, and back", (beat, time) => {
  const map = tempoMapFromEvents([{ beat: 8, bpm: 60 }]);
  expect(beatToTime(beat, map)).toBeCloseTo(time, 12);
  expect(timeToBeat(time, map)).toBeCloseTo(beat, 12);
});
