/*
 * Checks the path from a recording to the bytes of a module, first in parts and then as a whole.
 * Sine waves go through the resampler, where pitch, filtering and loops can be compared with exact
 * values, and the quantizer is tried by itself. After that, convertSample runs both on quiet waves
 * with and without loops, and on input that it has to refuse.
 */
import { expect, test } from "vitest";
import { convertSample } from "./mod-sample";
import { quantizer, resampler, type SampleLoop } from "./resample";

/** `period` frames for each wave. */
const wave = (length: number, period: number) =>
  Float32Array.from({ length }, (_, frame) => Math.sin((2 * Math.PI * frame) / period));
const level = (read: (frame: number) => number) =>
  Math.max(...Array.from({ length: 200 }, (_, frame) => Math.abs(read(frame + 50))));

test.each([0.5, 1, 2.7])("a tone keeps its pitch and level at a step of %d", (step) => {
  const read = resampler(wave(2000, 50), step);
  // From frame 60 on, the filter no longer reaches back before the input, where missing frames
  // would lower the level.
  for (let frame = 60; frame < 300; frame++) {
    expect(read(frame)).toBeCloseTo(Math.sin((2 * Math.PI * frame * step) / 50), 2);
  }
});

test("what the new rate can't hold is filtered out", () => {
  // A third of a wave for each input frame is too fast: at a step of 4 the result holds at most an
  // eighth.
  expect(level(resampler(wave(4000, 3), 4))).toBeLessThan(0.001);
});

test("a looped sample goes on without a seam", () => {
  // The loop holds exactly two waves, so the sine simply goes on. The filter for frame 899 begins
  // at 882, which is folded back to 182.
  const read = resampler(wave(230, 50), 1, 0, { start: 100, end: 200 });
  for (let frame = 150; frame < 900; frame++) {
    expect(read(frame)).toBeCloseTo(Math.sin((2 * Math.PI * frame) / 50), 2);
  }
});

test("sound becomes bytes with a little noise, and silence stays silent", () => {
  const quantize = quantizer();
  const values = Array.from({ length: 1000 }, () => quantize(0.2));
  // 0.2 * 127 is 25.4. Rounding alone would give 25 each time; the noise makes the average come
  // out right.
  expect(values.reduce((sum, value) => sum + value, 0) / 1000).toBeCloseTo(25.4, 1);
  expect([quantize(0), quantize(2), quantize(-2)]).toEqual([0, 127, -128]);
  expect(() => quantize(Number.NaN)).toThrow("modInvalidPCM");
  expect(() => resampler(Float32Array.of(0, Number.NaN, 0), 1)(0)).toThrow("modInvalidPCM");
});

const source = {
  sampleId: 0,
  bank: "",
  programs: [0],
  drums: false,
  midiLow: 60,
  midiHigh: 60,
  sourceRate: 44_100,
  sourceStart: 0,
  sourceEnd: 0,
  sourceLoopMode: 0,
  baseMidi: 48,
};
const convert = (length: number, step: number, loop?: SampleLoop) =>
  convertSample({
    id: 1,
    name: "Flute",
    pcm: wave(length, 100).map((value) => value / 4),
    step,
    loop,
    source,
  });

test("a recording becomes a sample at full level, which ends with its loop", async () => {
  const once = await convert(1000, 3);
  expect([once.pcm.length, ...once.pcm.subarray(0, 2), once.loopLength]).toEqual([334, 0, 0, 2]);
  expect(Math.max(...once.pcm)).toBeGreaterThan(118);
  expect(once.compensation).toBeCloseTo(0.25 / 0.96, 2);
  // The loop would start at 500.5 and end at 1500.5; both go to the nearest even frame, 500 and
  // 1500, half a frame early. Nothing after the loop is kept.
  const looped = await convert(4000, 2, { start: 1001, end: 3001 });
  expect(looped).toMatchObject({ loopStart: 500, loopLength: 1000, pcm: { length: 1500 } });
  expect(looped.loopRoundingFrames).toEqual({ start: -0.5, end: -0.5 });
});

test("a loop of a single wave keeps its pitch in even frames", async () => {
  // 30.3 frames; 30 of them would be a sixth of a semitone sharp.
  const { loopLength } = await convert(4000, 3.3, { start: 1000, end: 1100 });
  // Six waves take 181.8 frames; 182 is the first even length within two cents.
  const waves = loopLength / (100 / 3.3);
  expect(Math.abs(waves / Math.round(waves) - 1)).toBeLessThan(0.0012);
});

// The loop of 10 frames comes out as 6 from the first frame on, and 8 or fewer are refused there.
test.each<[string, Parameters<typeof convert>, string]>([
  ["too long", [70_000, 1], "modSampleLimit: Flute: 70000 > 65534"],
  ["a loop of a few frames", [100, 2, { start: 0, end: 10 }], "modTinyLoop"],
])("%s is refused", async (_, recording, message) => {
  await expect(convert(...recording)).rejects.toThrow(message);
});
