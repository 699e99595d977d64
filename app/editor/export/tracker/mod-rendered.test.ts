/*
 * Checks how finished sound is cut into blocks, encoded and trimmed. Synthetic tones stand in for
 * rendered music, so the expected level at a given moment can be computed and compared with the
 * stored samples.
 */
import { expect, test } from "vitest";
import { PLAIN, SMALL_SOUND, tune } from "../../../../test/small-sound";
import type { LoopRange } from "../../state/transport";
import { encodeMix, modMix, renderedPlan } from "./mod-rendered";

const RATE = 44_100;
const tone = (seconds: number) => 0.5 * Math.sin(2 * Math.PI * 300 * seconds);
/** A tone, and then next to nothing. */
const sound = (seconds: number, audible = seconds) =>
  Float32Array.from({ length: seconds * RATE }, (_, frame) =>
    frame < audible * RATE ? tone(frame / RATE) : 1e-4,
  );

// With 10 ms ticks, 15 blocks of 220 ticks hold exactly 33 s. The extra 0.01 s forces the next
// longer period, and 15 × 15.8 s = 237 s is the limit.
test.each([
  [10, { period: 120, ticks: 220, count: 5 }],
  [33, { period: 120, count: 15 }],
  [33.01, { period: 127, ticks: 233 }],
  [237, { period: 856, ticks: 1580, count: 15 }],
])("%d seconds are cut into as few and as fine blocks as fit", (seconds, expected) => {
  expect(renderedPlan(seconds)).toMatchObject(expected);
});

test("the blocks hold the whole sound and pass into each other", async () => {
  const frames = sound(5);
  const { samples, report, bytes } = await encodeMix([frames, frames], RATE, "");
  const { renderSampleRate: rate, pcmGain, blocks } = report;
  expect([blocks, samples.length]).toEqual([3, 6]);
  // Reads the left sample of a block. Past its end this gives 0, so the previous block counts just
  // during the overlap.
  const level = (block: number, seconds: number) =>
    samples[2 * block]?.pcm[Math.round((seconds - 2.2 * block) * rate)] ?? 0;
  for (let time = 0.1; time < 5; time += 0.0107) {
    const block = Math.floor(time / 2.2);
    // The time of the stored frame that level reads, so that rounding to a frame doesn't count as
    // an error.
    const nearest = Math.round((time - 2.2 * block) * rate) / rate + 2.2 * block;
    const both = level(block, time) + (block > 0 ? level(block - 1, time) : 0);
    expect(Math.abs(both - 127 * pcmGain * tone(nearest))).toBeLessThan(6);
  }
  // The first row starts the first block and sets up the song: speed 1, tempo 250, the filter off.
  expect([...bytes.subarray(1084, 1096)]).toEqual([0, 120, 0x1f, 1, 0, 120, 0x2f, 250, 0, 0, 0x0e, 1]);
});

const mix = (frames: Float32Array<ArrayBuffer>, range?: LoopRange) => {
  const render = async () => ({ length: frames.length, sampleRate: RATE, getChannelData: () => frames });
  return modMix(tune("C2"), PLAIN, { ...SMALL_SOUND, render }, range);
};

test("an end that 8 bits can't hold is left out, but for a passage, whose length is exact", async () => {
  // The tail of 0.0001 lies below half an 8-bit step, here about 0.0021, so 1 s of 4 remains.
  expect((await mix(sound(4, 1))).report.sourceDuration).toBeCloseTo(1, 3);
  const range = { startBeat: 0, endBeat: 2, start: 0, end: 1 };
  expect((await mix(sound(4, 1), range)).report.sourceDuration).toBe(4);
  // All silent, so trimming would leave nothing; the full second is kept instead.
  const silence = await mix(new Float32Array(RATE));
  expect([silence.report.sourceDuration, silence.samples.some(({ pcm }) => pcm.some(Boolean))]).toEqual([
    1,
    false,
  ]);
});

test("a piece that is too long is refused before it is rendered", async () => {
  const converting = modMix(tune("C480"), PLAIN, SMALL_SOUND, undefined);
  await expect(converting).rejects.toThrow("modRenderedLimit: 240.250 s; stereo maximum 237.00 s");
});
