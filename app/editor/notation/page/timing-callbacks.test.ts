/*
 * Plays a small made-up tune through `TimingCallbacks` on Vitest's fake clock and compares what
 * the callbacks tell, and in which order. `listen` builds a timer whose callbacks write short
 * texts into one array; its `hear` moves the clock on and empties that array, so an expectation
 * sees only what came since the last look. The tests cover a full run, pausing and jumping, the
 * answer given at the end, cursor places between notes and a tune without timings.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { TimedEvent, TimingRecord } from "../drawn-tune";
import { createParsedTune } from "../parsed-tune";
import type { ParsedTune } from "../tune-record";
import { TimingCallbacks } from "./timing-callbacks";

/**
 * `endX` lies 100 to the right of `left`, which is the way the cursor travels until the next
 * event.
 */
const event = (milliseconds: number, left: number, top = 0): TimedEvent => ({
  type: "event",
  milliseconds,
  line: 0,
  measureNumber: 0,
  top,
  height: 40,
  left,
  endX: left + 100,
  width: 10,
  elements: [],
  startCharArray: [],
  endCharArray: [],
  midiPitches: [],
});

/** Four beats of half a second on two lines. */
const timings: TimingRecord[] = [
  event(0, 100),
  event(500, 200),
  event(1000, 100, 50),
  event(1500, 200, 50),
  { type: "end", milliseconds: 2000 },
];

const tuneWith = (noteTimings: TimingRecord[]): ParsedTune => ({
  ...createParsedTune(),
  // Gives the same list whatever tempo and extra measures are asked for, so the times stay those
  // written above.
  setTiming: () => noteTimings,
});

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

/** A timer that notes what it tells: beats as numbers, events by their time, line ends, and the end. */
function listen(answer?: unknown, noteTimings = timings) {
  const told: string[] = [];
  const timer = new TimingCallbacks(tuneWith(noteTimings), {
    qpm: 120,
    lineEndAnticipation: 100,
    beatCallback: (beat) => told.push(`beat ${beat}`),
    eventCallback: (passed) => {
      told.push(passed ? `event ${passed.milliseconds}` : "end");
      // The last call carries no event; only that one returns the answer under test.
      return passed ? undefined : answer;
    },
    lineEndCallback: (lineEnd) => told.push(`line ${lineEnd.top}`),
  });
  const hear = async (milliseconds: number) => {
    // The asynchronous form also lets promises settle, which the awaited answer at the end needs.
    await vi.advanceTimersByTimeAsync(milliseconds);
    return told.splice(0);
  };
  return { timer, told, hear };
}

test("a tune is told beat by beat, note by note and line by line", async () => {
  const { timer, hear } = listen();
  timer.start();
  // Within a frame, events are told first, then line ends, then beats.
  expect(await hear(700)).toEqual(["event 0", "line 0", "beat 0", "event 500", "beat 1"]);
  // The line end is due at 1000 - 100 = 900 ms and so precedes its event. Beats 0 to 4 make five
  // calls, as the end at 2000 ms is a beat too.
  expect(await hear(1500)).toEqual([
    "line 50",
    "event 1000",
    "beat 2",
    "event 1500",
    "beat 3",
    "beat 4",
    "end",
  ]);
  expect([timer.isRunning, timer.currentBeat]).toEqual([false, 0]);
});

test("a pause keeps the place, and a position moves there", async () => {
  const { timer, told, hear } = listen();
  timer.start(0.5);
  // Half of 2000 ms is 1000 ms, which is beat 2. The jump tells all three at once, before the
  // clock moves.
  expect(told.splice(0)).toEqual(["beat 2", "event 1000", "line 50"]);
  await hear(300);
  timer.pause();
  // 1000 ms plus the 300 heard gives 1300 of 2000.
  expect(timer.pausedPercent).toBeCloseTo(0.65, 2);
  expect(await hear(5000)).toEqual([]);
  timer.start();
  expect(timer.currentMillisecond()).toBeCloseTo(1300, 0);
  // Positions outside the tune are held at its ends: -1 gives 0, and 7 as a fraction gives the
  // full 2000 ms.
  for (const [position, units, reached] of [
    [-1, "seconds", 0],
    [1.5, "seconds", 1500],
    [3, "beats", 1500],
    [7, "percent", 2000],
  ] as const) {
    timer.setProgress(position, units);
    expect(timer.currentMillisecond()).toBe(reached);
  }
  timer.stop();
});

test("the answer at the end decides whether the timer goes on", async () => {
  const { timer, hear } = listen(Promise.resolve("continue"));
  // Starts at 1800 ms, so the end falls well within the second that follows.
  timer.start(0.9);
  await hear(1000);
  expect(timer.isRunning).toBe(true);
  timer.start(0);
  expect(await hear(100)).toContain("event 0");
  timer.stop();
});

test("the cursor moves evenly between two notes", async () => {
  const places: (number | undefined)[] = [];
  const timer = new TimingCallbacks(tuneWith(timings), {
    qpm: 120,
    beatSubdivisions: 2,
    // Rounding to 50 hides the few milliseconds by which a tick misses the exact beat.
    beatCallback: (_beat, _beats, _time, { left }) => places.push(left && Math.round(left / 50) * 50),
  });
  timer.start();
  await vi.advanceTimersByTimeAsync(900);
  timer.stop();
  expect(places).toEqual([100, 150, 200, 250]);
});

test("a tune without timings is silent", async () => {
  // An empty list leaves `lastMoment` undefined, and each of the calls below returns early.
  const { timer, hear } = listen(undefined, []);
  timer.start();
  timer.setProgress(0.5);
  timer.pause();
  expect(await hear(1000)).toEqual([]);
});
