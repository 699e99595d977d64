/*
 * Runs small MIDI sources through midiNotesToModel and withControllers, then looks at the merged
 * curves of a channel and at how far holdPedal lengthens a note. With 480 ticks per quarter and no
 * tempo mark, 120 holds and 9600 ticks last ten seconds.
 */
import { expect, test } from "vitest";
import { holdPedal, withControllers } from "./midi-controllers";
import type { MidiSourceTrack } from "./midi-model";
import { midiNotesToModel } from "./midi-model";
import type { ControlPoint } from "./model-types";

const points = (...list: [time: number, value: number][]): ControlPoint[] =>
  list.map(([time, value]) => ({ time, value }));

/** Two seconds of a note, ending at second 2, in a piece of ten seconds. */
const track = (rest: Partial<MidiSourceTrack>): MidiSourceTrack => ({
  channel: 0,
  notes: [{ ticks: 0, durationTicks: 1920, time: 0, duration: 2, midi: 60, velocity: 0.5 }],
  endOfTrackTicks: 9600,
  ...rest,
});

function modelOf(...tracks: MidiSourceTrack[]) {
  const midi = { header: { ppq: 480, tempos: [], timeSignatures: [] }, tracks };
  return withControllers(midiNotesToModel(midi), midi);
}

test("volume and expression of all tracks of a channel make one level", () => {
  const { gmControls, diagnostics } = modelOf(
    track({ controlChanges: { 7: points([3, 0.5], [0, 1]), 64: points([Number.NaN, 1]) } }),
    track({ controlChanges: { 11: points([1, 0.5]) } }),
    track({ channel: 1, pitchBends: Array(150_000).fill({ time: 1, value: 0.5 }) }),
  );
  // Tracks of channel 0 must share one record, not have two equal ones.
  expect(gmControls?.get(0)).toBe(gmControls?.get(1));
  // Volume times expression, squared: (1 × 0.5)² = 0.25 at second 1, (0.5 × 0.5)² = 0.0625 at
  // second 3. Before its first point expression counts as 1. The pedal point at NaN is dropped.
  expect(gmControls?.get(0)).toMatchObject({ level: points([0, 1], [1, 0.25], [3, 0.0625]), 64: [] });
  // So many points could overflow the stack if they were spread into the arguments of one call.
  expect(gmControls?.get(2)).toMatchObject({ level: [], bend: { length: 150_000 } });
  expect(diagnostics.map(({ message }) => message)).toEqual([expect.stringMatching(/^MIDI audio: volume/)]);
});

// Down means 0.5 or more, so 0.6 still holds and 0.4 lets go. A pedal that stays down holds to the
// end of the piece.
test.each<[string, Partial<MidiSourceTrack>, number]>([
  ["the pedal comes up", { controlChanges: { 64: points([1.5, 1], [3, 0.6], [4, 0]) } }, 4],
  ["the pedal never comes up", { controlChanges: { 64: points([1, 1]) } }, 10],
  ["it was up again before the note's end", { controlChanges: { 64: points([1, 1], [1.9, 0.4]) } }, 2],
  ["it goes down later", { controlChanges: { 64: points([2.1, 1]) } }, 2],
  ["drums have no pedal", { channel: 9, controlChanges: { 64: points([1, 1]) } }, 2],
])("a note sounds on until %s", (_, rest, end) => {
  expect(holdPedal(modelOf(track(rest))).notes[0]?.duration).toBeCloseTo(end);
});
