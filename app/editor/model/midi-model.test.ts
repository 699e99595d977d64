/*
 * Feeds hand-made MIDI sources to midiNotesToModel and looks at the defaults, the measures and the
 * diagnostics it gives. No header names its ticks per quarter, so 480 holds; at 120 quarters a
 * minute that makes 960 ticks a second, by which the track helper sets its durations.
 */
import { expect, test } from "vitest";
import { type MidiSource, type MidiSourceTrack, midiNotesToModel } from "./midi-model";

const track = (ticks: number, rest: Partial<MidiSourceTrack> = {}): MidiSourceTrack => ({
  channel: 0,
  notes: [{ ticks: 0, durationTicks: ticks, time: 0, duration: ticks / 960, midi: 60, velocity: 0.5 }],
  ...rest,
});

function model(tracks: MidiSourceTrack[], header: Partial<MidiSource["header"]> = {}) {
  return midiNotesToModel({ header: { tempos: [], timeSignatures: [], ...header }, tracks });
}

test("a file without tempo and meter is 4/4 at 120, and its drums are on channel 10", () => {
  const { tempoMap, tsB, tsT, tracks, notes } = model([track(480), track(960, { channel: 9, name: "Kit" })]);
  expect([tempoMap, tsB, tsT]).toEqual([[{ beat: 0, bpm: 120, time: 0 }], 4, 4]);
  expect(tracks.map(({ name, isDrums }) => [name, isDrums])).toEqual([
    ["Track 1", false],
    ["Kit", true],
  ]);
  expect(notes[1]).toMatchObject({ beat: 0, endBeat: 2, track: 1, isDrums: true, sourceId: "midi:1:0" });
});

test.each([
  [
    "a new meter ends the measure",
    [
      [0, 4, 4],
      [720, 3, 4],
    ],
    [1.5, 4.5, 6],
  ],
  [
    "a meter without length is passed over",
    [
      [0, 3, 4],
      [480, 0, 4],
    ],
    [3, 6],
  ],
])("%s", (_, signatures, ends) => {
  // The first number of a row is its tick, the other two are the meter.
  const timeSignatures = signatures.map(([ticks = 0, ...timeSignature]) => ({ ticks, timeSignature }));
  // The track ends at beat 2880 / 480 = 6, well behind its only note. Hence the 3/4 bar that
  // starts at 4.5 is cut short at 6.
  const { measures } = model([track(480, { endOfTrackTicks: 2880 })], { timeSignatures });
  expect(measures.map(({ endBeat }) => endBeat)).toEqual(ends);
});

test("controllers that stay in the file are mentioned", () => {
  // A list without points doesn't count as a controller.
  expect(model([track(480, { controlChanges: { 7: [] } })]).diagnostics).toEqual([]);
  expect(model([track(480, { controlChanges: { 7: [{ time: 0, value: 1 }] } })]).diagnostics).toHaveLength(1);
});
