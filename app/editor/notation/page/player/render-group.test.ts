/*
 * Checks the sample arithmetic frame by frame, at ten frames a second so that whole results can be
 * written out. The helper mixes one group into an empty stereo output of twelve frames and returns
 * both channels, rounded. Steady samples show level, fade and place; a rising one shows which
 * frames were read.
 */
import { expect, test } from "vitest";
import { FakeAudioContext } from "../../../../../test/fake-audio";
import { renderNoteSamples } from "./render-group";

const context = new FakeAudioContext().live;
const RATE = 10;

function soundOf(...channels: number[][]): AudioBuffer {
  const sound = context.createBuffer(channels.length, channels[0]?.length ?? 0, RATE);
  for (const [index, values] of channels.entries()) sound.copyToChannel(new Float32Array(values), index);
  return sound;
}

const steady = Array(20).fill(1);
/**
 * Each value is its own frame number.
 */
const ramp = Array.from({ length: 20 }, (_, frame) => frame);

/** Ten frames a second; a note of half a second at the sample's own volume, then as much fading. */
async function render(
  sample: AudioBuffer,
  changes: { pan?: number; cents?: number; starts?: number[] },
  settings = {},
) {
  const output = soundOf(Array(12).fill(0), Array(12).fill(0));
  const group = {
    instrument: "violin",
    pitch: 60,
    volume: 96,
    length: 0.25,
    pan: 0,
    cents: 0,
    starts: [0],
    ...changes,
  };
  // With 2 seconds to a whole note, a length of 0.25 gives 5 frames, and the fade 5 more.
  const usual = { secondsPerWholeNote: 2, multiplier: 1, leadIn: 0, fade: 0.5, noteEnd: 0, ...settings };
  await renderNoteSamples(output, group, sample, usual, () => undefined);
  // Buffers hold 32-bit floats, so 0.8 would not come back exactly.
  return [0, 1].map((channel) =>
    [...output.getChannelData(channel)].map((value) => Math.round(value * 1000) / 1000),
  );
}

test("a note keeps its level, then fades; each start adds it, as far as the buffer reaches", async () => {
  const once = [1, 1, 1, 1, 1, 1, 0.8, 0.6, 0.4, 0.2, 0, 0];
  expect(await render(soundOf(steady), {})).toEqual([once, once]);
  // 0.4 whole notes are 0.8 seconds, frame 8. There the fading 0.4 and the new 1 add up to 1.4,
  // and what lies beyond frame 11 is dropped.
  const [left] = await render(soundOf(steady), { starts: [0, 0.4] });
  expect(left).toEqual([1, 1, 1, 1, 1, 1, 0.8, 0.6, 1.4, 1.2, 1, 1]);
});

test("an octave higher the sample runs twice as fast", async () => {
  // 1200 cents double the step through the sample, so frame 4 reads place 8.
  const [left] = await render(soundOf(ramp), { cents: 1200 }, { fade: 0 });
  expect(left?.slice(0, 6)).toEqual([0, 2, 4, 6, 8, 0]);
});

test("a slow instrument begins earlier, and its note lasts as long as written", async () => {
  // Begins at 0.5 - 0.2 = 0.3 seconds and lasts 0.5 + 0.2 - 0.1 = 0.6: frames 3 to 8.
  const [left] = await render(soundOf(steady), { starts: [0.25] }, { fade: 0, leadIn: 0.2, noteEnd: 0.1 });
  expect(left).toEqual([0, 0, 0, 1, 1, 1, 1, 1, 1, 0, 0, 0]);
});

test.each([
  ["mono on the left", [steady], -1, [1, 0]],
  ["mono half to the right", [steady], 0.5, [0.383, 0.924]],
  ["stereo on the right", [steady, steady], 1, [0, 2]],
  ["stereo a third to the left", [steady, steady], -1 / 3, [1.5, 0.866]],
])("%s", async (_, channels, pan, expected) => {
  const [left, right] = await render(soundOf(...channels), { pan });
  // The first frame is enough, as no fade has begun. At -1/3 the angle is 60 degrees: the left
  // gets 1 + 0.5, the right keeps 0.866.
  expect([left?.[0], right?.[0]]).toEqual(expected);
});
