/*
 * Runs the metronome on a fake audio clock and fake timers, and reads from the created oscillators
 * when each click was planned. Both clocks have to advance together, because the metronome's timer
 * decides on the basis of the audio time. Shared transport state is filled in before each test and
 * put back afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { FakeAudioContext, FakeParam } from "../../../../test/fake-audio";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { transport } from "../../state/transport";
import { MidiSynth } from "../engine/midi-synth";
import { startMetronomeLoop, startStandaloneMetronome } from "./metronome";

/**
 * A shallow copy, taken before a test changes anything.
 */
const initial = { ...transport };
let audio: FakeAudioContext;

beforeEach(() => {
  vi.useFakeTimers();
  audio = new FakeAudioContext();
  Object.assign(transport, { audioCtx: audio.live, metronomeEnabled: true });
});
afterEach(() => {
  // Has to come before the state is restored, which would overwrite the handle of the running
  // timer.
  clearInterval(transport.metronomeTimer);
  Object.assign(transport, initial);
  vi.useRealTimers();
});

function pass(seconds: number): void {
  // Steps of 10 ms are finer than the metronome's tick of 25 ms, so no tick sees the audio clock
  // leap.
  for (let step = 0; step < seconds * 100; step++) {
    audio.currentTime += 0.01;
    vi.advanceTimersByTime(10);
  }
}

/** Times of all clicks; accented ones are negative. */
const clicks = () =>
  audio.nodes.flatMap((node) => {
    // Gain nodes have no frequency and drop out here.
    const pitch =
      "frequency" in node && node.frequency instanceof FakeParam ? node.frequency.planned[0] : undefined;
    return pitch ? [Math.round(pitch.time * 100) * (pitch.value === 1800 ? -0.01 : 0.01)] : [];
  });

const near = (times: number[]) => times.map((time) => expect.closeTo(time));

test("alone it counts in fours at the toolbar's tempo", () => {
  transport.currentTempo = 120;
  startStandaloneMetronome();
  pass(2.4);
  // Clicks start 0.03 seconds in and follow every half second. The one at 2.53 is missing because
  // planning reaches only to 2.4 + 0.12.
  expect(clicks()).toEqual(near([-0.03, 0.53, 1.03, 1.53, -2.03]));
});

test("with music it clicks every quarter note ahead, at the chosen tempo, and marks the measures", () => {
  const synth = new MidiSynth(audio.live);
  synth.model = buildABCModel("X:1\nM:3/4\nL:1/4\nQ:1/4=60\nK:C\nCDE|FGA|");
  // The music began 0.7 seconds ago at double tempo, so beat 1.4 is sounding. Beat 2 is next, at
  // -0.7 + 2 × 0.5 = 0.3, and beat 3 opens the second bar at 0.8.
  Object.assign(transport, { midiSynth: synth, isPlaying: true, currentTempo: 120, startTimeRef: -0.7 });
  startMetronomeLoop();
  pass(1.5);
  expect(clicks()).toEqual(near([0.3, -0.8, 1.3]));
});

test("with music it clicks from the first beat to the last, however busy the page is at the start", () => {
  const synth = new MidiSynth(audio.live);
  synth.model = buildABCModel("X:1\nM:2/4\nL:1/4\nQ:1/4=60\nK:C\nCD|E2|");
  Object.assign(transport, { midiSynth: synth, isPlaying: true, currentTempo: 60, startTimeRef: 0.1 });
  startMetronomeLoop();
  // The clock jumps past the first beat at 0.1 before any timer runs. That click exists only
  // because starting the loop plans at once.
  audio.currentTime = 0.2;
  pass(6);
  expect(clicks()).toEqual(near([-0.1, 1.1, -2.1, 3.1]));
});

test("with a passage it clicks on the whole quarter notes of each cycle, and is silent after the last", () => {
  const synth = new MidiSynth(audio.live);
  synth.model = buildABCModel("X:1\nM:2/4\nL:1/4\nQ:1/4=60\nK:C\nCD|EF|");
  // Beats 1, 2 and 3 lie inside. Beat 1 sounds at 1 + (1 - 0.5) = 1.5, and 3 seconds later in the
  // second cycle; beat 2 begins a bar and is accented.
  synth.r7Loop = { startBeat: 0.5, endBeat: 3.5, start: 0.5, end: 3.5, span: 3, count: 2, cycle: 0 };
  synth.startTime = 1;
  Object.assign(transport, { midiSynth: synth, isPlaying: true });
  startMetronomeLoop();
  pass(9);
  expect(clicks()).toEqual(near([1.5, -2.5, 3.5, 4.5, -5.5, 6.5]));
});
