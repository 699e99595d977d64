/*
 * Sends single events through a synth without a sound bank and looks at the audio nodes that the
 * fake context has recorded. The expected times follow from one base event that starts at 1 and
 * lasts half a second, with a few fields replaced by each test. Pitched notes are checked by their
 * envelope, drums by the kind of source and its stop time.
 */
import { expect, test, vi } from "vitest";
import { FakeAudioContext, type FakeNode } from "../../../../test/fake-audio";
import type { PlaybackEvent } from "./events";
import { MidiSynth } from "./midi-synth";

const EVENT: PlaybackEvent = { t0: 1, dur: 0.5, midi: 69, vel: 0.5, track: 0, isDrums: false, program: 0 };

/** The nodes that one event makes, in their order. */
function nodesOf(event: Partial<PlaybackEvent>): FakeNode[] {
  const audio = new FakeAudioContext();
  const synth = new MidiSynth(audio.live);
  // Nodes that the synth makes for itself are left out by counting them first.
  const before = audio.nodes.length;
  synth.sound({ ...EVENT, ...event });
  return audio.nodes.slice(before);
}

// The times are the end of the attack, the start of the release and silence. Strings ask for an
// attack of 0.08 s and a release of 0.25 s but get 0.025 and 0.15.
test.each([
  ["a piano", 0, "triangle", [1.005, 1.5, 1.65]],
  ["strings speak and fade slowly, within limits", 40, "sawtooth", [1.025, 1.5, 1.65]],
  ["a program that doesn't exist is a piano", 128, "triangle", [1.005, 1.5, 1.65]],
])("%s", (_, program, type, times) => {
  const v = new MidiSynth(new FakeAudioContext().live).voice(program);
  // The profile has to be passed along, since an event without one sounds as a piano whatever its
  // program.
  const [oscillator, envelope] = nodesOf({ v });
  expect(oscillator).toMatchObject({ type, frequency: { value: 440 }, started: 1 });
  const planned = envelope && "gain" in envelope ? envelope.gain : undefined;
  expect(planned).toMatchObject({
    planned: [{ time: 1 }, ...times.map((time) => ({ time: expect.closeTo(time) }))],
  });
});

// Each end is the start at 1, plus the length of the drum, plus a short margin: 0.08 + 0.005 for
// key 42.
test.each([
  [36, "Oscillator", 1.23],
  [42, "BufferSource", 1.085],
  [46, "BufferSource", 1.155],
  [49, "BufferSource", 1.185],
  [80, "BufferSource", 1.085],
])("drum %d", (midi, kind, end) => {
  const [source] = nodesOf({ isDrums: true, midi });
  expect(source).toMatchObject({ kind, started: 1, stopped: expect.closeTo(end) });
});

test("the same drum at the same time is the same noise; another one isn't", () => {
  const wave = (midi: number) => {
    const [source] = nodesOf({ isDrums: true, midi });
    return source && "buffer" in source ? (source.buffer as AudioBuffer).getChannelData(0).slice(0, 50) : [];
  };
  expect(wave(42)).toEqual(wave(42));
  expect(wave(42)).not.toEqual(wave(43));
});

test("what can't be heard makes no nodes, and what has ended leaves the graph", () => {
  expect([...nodesOf({ vel: 0 }), ...nodesOf({ midi: Number.NaN })]).toEqual([]);
  // Fake timers must be in place before the source ends, because its disconnection waits on a
  // timer.
  vi.useFakeTimers();
  const [source] = nodesOf({});
  source?.onended?.();
  // Its last milliseconds are still on their way.
  expect(source?.targets.size).toBe(1);
  vi.runAllTimers();
  expect(source?.targets.size).toBe(0);
  vi.useRealTimers();
});
