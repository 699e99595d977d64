/*
 * Checks pitchFinder on made-up tones of three partials, alone and in pairs, and on two blocks
 * that must give no pitch. In each pair the louder tone is the one to be heard. One finder serves
 * all cases, as each call overwrites the samples of the one before.
 */
import { expect, test } from "vitest";
import { pitchFinder } from "./strongest-pitch";

const LENGTH = 4096;
const RATE = 48_000;
const pitchOf = pitchFinder(RATE, LENGTH);

type Tone = readonly [pitch: number, loudness: number];

/** Each partial is half as loud as the one below it. */
const sound = (tones: readonly Tone[]) =>
  Float32Array.from({ length: LENGTH }, (_, index) =>
    tones.reduce((sum, [pitch, loudness]) => {
      const turn = (2 * Math.PI * 440 * 2 ** ((pitch - 69) / 12) * index) / RATE;
      return sum + loudness * (Math.sin(turn) + Math.sin(2 * turn) / 2 + Math.sin(3 * turn) / 4);
    }, 0),
  );

test.each<[string, Tone[], number]>([
  ["a low tone", [[38, 0.3]], 38],
  ["a high tone", [[107, 0.3]], 107],
  ["a soft tone", [[69, 0.01]], 69],
  ["a tone between two semitones", [[60.4, 0.3]], 60.4],
  [
    "a tone of two reeds, the higher one flat,",
    [
      [73.5, 0.3],
      [85.3, 0.2],
    ],
    73.5,
  ],
  // Both fit into one wave, two octaves below the lower.
  [
    "a tone beside one that rings on, a third above",
    [
      [74, 0.3],
      [77, 0.2],
    ],
    74,
  ],
  [
    "a tone beside one that rings on, a step below",
    [
      [76, 0.3],
      [74, 0.2],
    ],
    76,
  ],
])("%s has its pitch", (_, tones, pitch) => {
  // Off by less than 0.05 semitones. Candidates stand 0.2 apart, so 73.5 lies between 73.4 and
  // 73.6 and passes only through the refinement by the parabola.
  expect(pitchOf(sound(tones))).toBeCloseTo(pitch, 1);
});

test("noise and silence have none", () => {
  const noise = Float32Array.from({ length: LENGTH }, (_, index) => Math.sin(index * index * 12.9898) / 2);
  // In silence the threshold and all sums are 0, and only a larger sum wins.
  expect([pitchOf(noise), pitchOf(new Float32Array(LENGTH))]).toEqual([undefined, undefined]);
});
