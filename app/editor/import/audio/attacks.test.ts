/*
 * Sings made-up melodies with vibrato and checks which notes the melody estimate hears. The first
 * test is about lengths and repeated pitches, the second about pitch alone under a wide vibrato.
 */
import { expect, test } from "vitest";
import { estimateMelody } from "./estimate-melody";

const RATE = 8000;
const SIXTEENTH = 0.15;
const PARTIALS = [1, 2, 3];

type Sung = readonly [pitch: number, sixteenths: number];

/** Notes with vibrato, so many semitones up and down, and a breath of some seconds behind each, then silence. */
function sing(notes: readonly Sung[], vibrato = 0.3, breath = 0.03): Float32Array {
  // The sum starts at 4, which leaves four sixteenths, 0.6 seconds, of silence at the end.
  const sung = notes.map(([, sixteenths]) => sixteenths).reduce((sum, length) => sum + length, 4);
  const pcm = new Float32Array(sung * SIXTEENTH * RATE);
  let [start, wave] = [0, 0];
  for (const [pitch, sixteenths] of notes) {
    const end = start + sixteenths * SIXTEENTH;
    for (let sample = Math.round(start * RATE); sample < end * RATE; sample++) {
      const time = sample / RATE;
      // Adds up the waves sample by sample, so the pitch can tremble without a jump in the sound.
      wave += (440 * 2 ** ((pitch + vibrato * Math.sin(2 * Math.PI * 5.5 * time) - 69) / 12)) / RATE;
      // Rises and falls within 0.03 seconds. A note of 0.6 seconds with a breath of 0.03 is full
      // from 0.03 to 0.54 and silent from 0.57.
      const loudness = Math.max(0, Math.min(1, (time - start) / 0.03, (end - breath - time) / 0.03)) / 10;
      pcm[sample] = PARTIALS.reduce(
        (sum, partial) => sum + loudness * Math.sin(2 * Math.PI * partial * wave),
        0,
      );
    }
    start = end;
  }
  return pcm;
}

// The tempo defaults to 100, where a sixteenth lasts the 0.15 seconds that are sung. At 150 it
// lasts 0.1, so the notes don't fit the beat in the same way.
test.each<[string, Sung[], silence?: number, bpm?: number]>([
  ["holds its notes, and repeats them", [74, 74, 81, 81, 83].map((pitch) => [pitch, 4])],
  ["repeats its notes, wherever it begins", [74, 74, 81, 81, 83].map((pitch) => [pitch, 4]), 0.08],
  ["holds its notes up to the gaps", [74, 74, 81, 81, 83].map((pitch) => [pitch, 4]), 0.05, 150],
  [
    "ends with its last note, wherever that falls silent",
    [
      [74, 4],
      [81, 8.6],
    ],
  ],
  [
    "ends with a short note of the same pitch",
    [
      [74, 4],
      [81, 4],
      [81, 0.7],
    ],
  ],
])("a voice that trembles %s", (_, sung, silence = 0, bpm = 15 / SIXTEENTH) => {
  const pcm = Float32Array.from([...new Array(silence * RATE).fill(0), ...sing(sung)]);
  const { notes } = estimateMelody(pcm, RATE, { bpm, gate: 0.008 });
  expect(notes.map(({ midi, duration }) => [midi, Math.round(duration / SIXTEENTH)])).toEqual(
    sung.map(([pitch, sixteenths]) => [pitch, Math.round(sixteenths)]),
  );
});

// The vibrato of 0.6 semitones reaches past the middle between two keys, so single moments sound
// nearer to the neighbouring note. Short notes last 0.3 seconds, of which 0.18 sound.
test.each([
  ["held", 4, 0.03],
  ["short", 2, 0.12],
])("%s notes that tremble by more than a quarter tone are heard in tune", (_, sixteenths, breath) => {
  const pitches = [74, 76, 81, 79, 83, 74];
  const pcm = sing(
    pitches.map((pitch) => [pitch, sixteenths]),
    0.6,
    breath,
  );
  const { notes } = estimateMelody(pcm, RATE, { bpm: 15 / SIXTEENTH, gate: 0.008 });
  expect(notes.map(({ midi }) => midi)).toEqual(pitches);
});
