import { expect, test } from "vitest";
import { estimateMelody } from "./estimate-melody";

const RATE = 8000;
const TEMPO = 150;
const EIGHTH = 60 / TEMPO / 2;

test("notes that ring into each other make no deeper ones", () => {
  const pitches = [74, 79, 74, 79, 76, 71];
  const pcm = new Float32Array(EIGHTH * pitches.length * RATE);
  for (const [place, midi] of pitches.entries()) {
    const start = place * EIGHTH;
    const turn = (2 * Math.PI * 440 * 2 ** ((midi - 69) / 12)) / RATE;
    for (let at = Math.round(start * RATE); at < pcm.length; at++) {
      const fading = Math.min(1, Math.exp((start + EIGHTH - at / RATE) / 0.04));
      pcm[at] = (pcm[at] ?? 0) + 0.2 * fading * (Math.sin(turn * at) + 0.5 * Math.sin(2 * turn * at));
    }
  }
  const { notes } = estimateMelody(pcm, RATE, { bpm: TEMPO, gate: 0.008 });
  expect(notes.map(({ midi }) => midi)).toEqual(pitches);
});
