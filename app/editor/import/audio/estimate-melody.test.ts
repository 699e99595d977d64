/*
 * Feeds `estimateMelody` with computed sound that is easily misheard: notes that overlap, and a
 * steady hum without any melody.
 */
import { expect, test } from "vitest";
import { estimateMelody } from "./estimate-melody";

const RATE = 8000;
const PITCHES = [74, 79, 74, 79, 76, 71];

/** Eighths that ring on into each other. */
function play(eighth: number): Float32Array {
  const pcm = new Float32Array(Math.round(eighth * PITCHES.length * RATE));
  for (const [place, midi] of PITCHES.entries()) {
    const start = place * eighth;
    const turn = (2 * Math.PI * 440 * 2 ** ((midi - 69) / 12)) / RATE;
    for (let at = Math.round(start * RATE); at < pcm.length; at++) {
      // Full strength until the eighth is over, then a decay that leaves about a third after each
      // 0.04 s. At 240 an eighth lasts 0.125 s, so the old note still sounds under the new one.
      const fading = Math.min(1, Math.exp((start + eighth - at / RATE) / 0.04));
      pcm[at] = (pcm[at] ?? 0) + 0.2 * fading * (Math.sin(turn * at) + 0.5 * Math.sin(2 * turn * at));
    }
  }
  return pcm;
}

test.each([
  ["two notes that sound together make no third one", 150],
  ["a fast note isn't struck again by the next one", 240],
])("%s", (_, bpm) => {
  const { notes } = estimateMelody(play(30 / bpm), RATE, { bpm, gate: 0.008 });
  expect(notes.map(({ midi }) => midi)).toEqual(PITCHES);
});

test("the hum of a cable is no melody", () => {
  const turn = (2 * Math.PI * 50) / RATE;
  // Each of the two partials, 50 and 100 Hz, has a strength of 0.02, above the gate of 0.008.
  const pcm = Float32Array.from(
    { length: 2 * RATE },
    (_, at) => 0.02 * (Math.sin(turn * at) + Math.sin(2 * turn * at)),
  );
  expect(estimateMelody(pcm, RATE, { bpm: 100, gate: 0.008 }).notes).toEqual([]);
});
