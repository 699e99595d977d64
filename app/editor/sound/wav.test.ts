/*
 * Checks the WAV writer byte by byte: header, order of channels, clipping, refused passages, and
 * that both ways of writing give the same file.
 */
import { expect, test } from "vitest";
import { audioBufferToWav, audioBufferToWavAsync, type RenderedSound } from "./wav";

/**
 * One array of samples for each channel. Without a range the property is left out, and the whole
 * sound is written.
 */
const sound = (channels: number[][], range?: [first: number, last: number]): RenderedSound => ({
  length: channels[0]?.length ?? 0,
  numberOfChannels: channels.length,
  sampleRate: 44_100,
  getChannelData: (channel) => new Float32Array(channels[channel] ?? []),
  ...(range && { r7ExportRange: { first: range[0], last: range[1], startSeconds: 0, endSeconds: 0 } }),
});

async function bytesOf(written: RenderedSound): Promise<Uint8Array> {
  return new Uint8Array(await (await audioBufferToWavAsync(written)).arrayBuffer());
}

test("a passage is written behind a header of 44 bytes, its channels side by side", async () => {
  // Frames 1 to 3 are wanted, so the 0.9 of frame 0 must not appear. Three frames of two channels
  // at 2 bytes make 12 bytes of data, and the size after "RIFF" is 36 + 12 = 48.
  const bytes = await bytesOf(
    sound(
      [
        [0.9, 1, 0.5, 1.5],
        [0.9, -1, -0.5, Number.NaN],
      ],
      [1, 4],
    ),
  );
  const header = [
    ...[0x52, 0x49, 0x46, 0x46, 48, 0, 0, 0, 0x57, 0x41, 0x56, 0x45], // "RIFF", size, "WAVE"
    ...[0x66, 0x6d, 0x74, 0x20, 16, 0, 0, 0, 1, 0, 2, 0], // "fmt ", size, integers, two channels
    ...[0x44, 0xac, 0, 0, 0x10, 0xb1, 2, 0, 4, 0, 16, 0], // 44,100 frames and 176,400 bytes a second
    ...[0x64, 0x61, 0x74, 0x61, 12, 0, 0, 0], // "data", size
  ];
  expect([...bytes.slice(0, 44)]).toEqual(header);
  // 0.5 × 32,767 = 16,383.5 is cut to 16,383, 1.5 is held at full level, and NaN becomes 0.
  expect([...new Int16Array(bytes.buffer, 44)]).toEqual([32_767, -32_768, 16_383, -16_384, 32_767, 0]);
});

// The lengths are 0 and 1.5, and only a positive whole number of frames is accepted.
test.each([
  ["an empty one", [2, 2]],
  ["half a frame", [0, 1.5]],
] as const)("%s is no passage", async (_, [first, last]) => {
  await expect(bytesOf(sound([[0, 0, 0]], [first, last]))).rejects.toThrow("Invalid WAV sample interval");
});

test("written in one go, a file is the same", async () => {
  const music = sound([[0.25, -2, 1]]);
  expect(new Uint8Array(await audioBufferToWav(music).arrayBuffer())).toEqual(await bytesOf(music));
});
