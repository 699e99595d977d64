/*
 * Checks which notes a preview takes, and when they sound, without a speaker. The choice of notes
 * is tested on plain data. The timing runs on fake timers through an audition whose synth only
 * records pitch and time, so moments can be compared to the millisecond.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { ModelNote, Track } from "../model/model-types";
import { type AuditionSynth, createAudition, graphicalAuditionNotes } from "./audition";

const note = (midi: number, track = 0, program = 0): ModelNote => ({
  beat: 0,
  endBeat: 1,
  time: 0,
  duration: 0.5,
  velocity: 0.8,
  midi,
  track,
  program,
});
const voice = (index: number, program: number, isDrums: boolean): Track => ({
  index,
  program,
  isDrums,
  voiceId: String(index),
  name: "",
  noteCount: 1,
  color: "",
});

test("a preview holds sixteen different notes, each with the sound of its voice", () => {
  // Forty notes in pairs, on the pitches 40 to 59. Doubles are dropped before the limit of sixteen
  // applies, so 40 to 55 remain.
  const many = Array.from({ length: 40 }, (_, place) => note(40 + Math.floor(place / 2)));
  expect(graphicalAuditionNotes(many).map(({ midi }) => midi)).toEqual(
    Array.from({ length: 16 }, (_, place) => 40 + place),
  );
  const data = { tracks: [voice(0, 73, false), voice(1, 0, true)] };
  const soundOf = (options = {}) =>
    graphicalAuditionNotes([note(38, 1, 12)], data, options).map(({ program, isDrums }) => [
      program,
      isDrums,
    ]);
  // Drums come from the track in both cases. The program is the note's own 12, or with
  // destinationTrack the track's 0.
  expect(soundOf()).toEqual([[12, true]]);
  expect(soundOf({ destinationTrack: true })).toEqual([[0, true]]);
});

afterEach(() => {
  vi.useRealTimers();
});

/** An audition without a speaker; `heard` lists what began to sound, and when. */
function openAudition() {
  vi.useFakeTimers();
  const heard: [midi: number, ms: number][] = [];
  const start = performance.now();
  // A test changes this text to stand for an event that stops the music.
  const page = { moment: "0" };
  const synth = (): AuditionSynth => ({
    ctx: context,
    disposed: false,
    master: { gain: { setTargetAtTime: () => {} } },
    sampleVoices: new Set(),
    sampleNote({ midi }) {
      heard.push([midi, performance.now() - start]);
      return { sources: [] };
    },
    dispose() {},
  });
  const context = { currentTime: 0 };
  const audition = createAudition({
    // Being asynchronous, this leaves a gap in which a waiting request can be overtaken.
    audio: async () => context,
    moment: () => page.moment,
    createSynth: synth,
    keep: () => {},
    refuse: () => {},
  });
  return { audition, heard, page };
}

test("a quick drag sounds where it pauses, and once for each place", async () => {
  const { audition, heard } = openAudition();
  audition.beginGesture("score");
  // A place comes every 20 ms, and sounds are 65 ms apart. 60 sounds at once; 61 waits and is
  // replaced by 62 at 60 ms, which sounds at 65; 63 arrives at 80 and sounds at 130, its repeat
  // adding nothing.
  for (const midi of [60, 61, 61, 62, 63, 63]) {
    audition.destination("score", [note(midi)]);
    await vi.advanceTimersByTimeAsync(20);
  }
  await vi.advanceTimersByTimeAsync(100);
  expect(heard).toEqual([
    [60, 0],
    [62, 65],
    [63, 130],
  ]);
});

test("a preview that waits is dropped for a newer one, a cancel, and whatever stops the music", async () => {
  const { audition, heard, page } = openAudition();
  // Both requests are made before either can go on, so the second overtakes the first.
  const first = audition.request(graphicalAuditionNotes([note(60)]));
  const second = audition.request(graphicalAuditionNotes([note(61)]));
  expect([await first, await second]).toEqual([false, true]);
  const cancelled = audition.request(graphicalAuditionNotes([note(62)]));
  audition.cancel();
  const stopped = audition.request(graphicalAuditionNotes([note(63)]));
  // The request was made under the old moment and is still waiting, so it resolves to false and
  // makes no sound.
  page.moment = "1";
  expect([await cancelled, await stopped]).toEqual([false, false]);
  expect(heard.map(([midi]) => midi)).toEqual([61]);
});
