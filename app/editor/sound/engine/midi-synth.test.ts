/*
 * Runs the scheduler of MidiSynth against an audio clock and timers that move only when a test
 * moves them. A subclass replaces the last step, where a voice would play, and notes each start
 * and length on the audio clock instead. The music is written as ABC, built into a model and
 * played from clock time 10, so with the lead-in of 0.1 s a first note normally lands at 10.1. The
 * tests then compare those notes, the position and the statistics after ordinary passes, stalls
 * and loops.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { FakeAudioContext } from "../../../../test/fake-audio";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import type { PlaybackEvent } from "./events";
import { MidiSynth } from "./midi-synth";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Writes down what it would play. */
class Score extends MidiSynth {
  readonly heard: [start: number, length: number][] = [];

  /**
   * By now the synth has put the start on the audio clock and shortened a late note, so what is
   * kept here is the outcome of the scheduling.
   */
  override sound({ t0, dur }: PlaybackEvent): void {
    this.heard.push([round(t0), round(dur)]);
  }
}

const round = (seconds: number) => Math.round(seconds * 1000) / 1000;

/** Quarter notes of half a second. */
function synthFor(music: string) {
  const audio = new FakeAudioContext();
  // A clock that doesn't begin at 0 keeps audio-clock times and playback seconds apart in the
  // expected numbers.
  audio.currentTime = 10;
  const synth = new Score(audio.live);
  const model = buildABCModel(`X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\n${music}`);
  /** Moves the audio clock and the page's timers alike, a few milliseconds at a time. */
  const pass = (seconds: number) => {
    for (let step = 0; step < seconds * 200; step++) {
      // The clock moves before the timers, so a pass that fires in this step already reads the new
      // time. Five steps make one tick of 25 ms.
      audio.currentTime += 0.005;
      vi.advanceTimersByTime(5);
    }
  };
  return { audio, synth, model, pass };
}

test("notes are handed over half a second ahead, and the position waits for the first", () => {
  const { synth, model, pass } = synthFor("CDEF|");
  synth.playModel(model, { startOffset: 0.5 });
  expect(synth.heard).toEqual([[10.1, 0.5]]);
  pass(0.1);
  expect(round(synth.elapsed())).toBe(0.5);
  pass(0.1);
  expect(round(synth.elapsed())).toBe(0.6);
  expect(synth.heard).toEqual([
    [10.1, 0.5],
    [10.6, 0.5],
  ]);
  pass(1);
  expect(synth.heard).toHaveLength(3);
  expect(synth.stats).toMatchObject({
    scheduledNotes: 3,
    discardedLateNotes: 0,
    firstScheduledSourceSec: 0.5,
  });
  synth.stop();
  expect([synth.elapsed(), vi.getTimerCount()]).toEqual([0, 0]);
});

// The pass at 12.275 drops the notes from 10.6, 11.1 and 11.6. The one from 12.1 would end at
// 12.6, so 0.325 s of it remain.
test("after a stall what is over is dropped, and what has begun is shortened", () => {
  const { audio, synth, model, pass } = synthFor("CDEF|GABc|");
  synth.playModel(model);
  audio.currentTime = 12.25;
  pass(0.025);
  expect(synth.heard.slice(1)).toEqual([
    [12.275, 0.325],
    [12.6, 0.5],
  ]);
  expect(synth.stats).toMatchObject({ discardedLateNotes: 3, maxSchedulerGapMs: expect.closeTo(2275) });
});

test("music that couldn't begin in time begins later as a whole", () => {
  const { audio, synth, model } = synthFor("CD|");
  const anchorAndPass = [10, 11];
  // The clock leaps from 10 to 11 between fixing the start and the first pass.
  Object.defineProperty(audio, "currentTime", { get: () => anchorAndPass.shift() ?? 11 });
  synth.playModel(model);
  expect(synth.heard).toEqual([[11.1, 0.5]]);
});

test("a huge chord is handed over in parts, one right after the other", () => {
  const { synth, model } = synthFor("C|");
  synth.playModel({ ...model, notes: new Array(300).fill(model.notes[0]) });
  expect(synth.heard).toHaveLength(256);
  vi.advanceTimersByTime(0);
  expect(synth.heard).toHaveLength(300);
});

test("a passage is played over and over, and skips the cycles that a stall has cost", () => {
  const { audio, synth, model, pass } = synthFor("CDEF|");
  for (const _ of synth.prepareEventChunks(model, { startOffset: 0.5, endOffset: 1.5 }));
  synth.prepared = true;
  // Set only after the preparation, which begins with a stop that clears both the loop and the
  // prepared flag.
  synth.r7Loop = { startBeat: 1, endBeat: 3, start: 0.5, end: 1.5, span: 1, count: 7, cycle: 0 };
  synth.startPrepared();
  pass(1.4);
  expect(synth.heard.map(([start]) => start)).toEqual([10.1, 10.6, 11.1, 11.6]);
  expect(round(synth.elapsed())).toBe(0.8);

  // At 15.225 the sixth cycle is sounding. Cycles 2 to 4 are skipped with two notes each, which
  // makes the 6 discarded ones.
  audio.currentTime = 15.2;
  pass(0.025);
  expect(synth.heard.slice(4).map(([start]) => start)).toEqual([15.225, 15.6]);
  expect(synth.stats.discardedLateNotes).toBe(6);
  pass(4);
  expect(synth.heard.at(-1)).toEqual([16.6, 0.5]);
  expect([synth.elapsed(), synth.stats.loopCyclesCompleted]).toEqual([1.5, 7]);
});
