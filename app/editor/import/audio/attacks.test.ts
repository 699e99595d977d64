import { expect, test } from "vitest";
import { estimateMelody } from "./estimate-melody";

const RATE = 8000;
const BEAT = 0.6;
const PARTIALS = [1, 2, 3];

/** A note on each beat, with vibrato and a breath before the next one. */
function sing(pitches: readonly number[]): Float32Array {
  let wave = 0;
  return Float32Array.from({ length: pitches.length * BEAT * RATE }, (_, sample) => {
    const time = sample / RATE;
    const beat = Math.floor(time / BEAT);
    const since = time - beat * BEAT;
    const pitch = (pitches[beat] ?? 0) + 0.3 * Math.sin(2 * Math.PI * 5.5 * time);
    wave += (440 * 2 ** ((pitch - 69) / 12)) / RATE;
    const loudness = Math.max(0, Math.min(1, since / 0.03, (BEAT - 0.03 - since) / 0.03)) / 10;
    return PARTIALS.reduce((sum, partial) => sum + loudness * Math.sin(2 * Math.PI * partial * wave), 0);
  });
}

test("a voice that trembles holds its notes, and repeats them", () => {
  const pitches = [74, 74, 81, 81, 83];
  const { notes } = estimateMelody(sing(pitches), RATE, { bpm: 60 / BEAT, gate: 0.008 });
  expect(notes.map(({ midi, time }) => [midi, time])).toEqual(
    pitches.map((midi, beat) => [midi, expect.closeTo(beat * BEAT)]),
  );
});
