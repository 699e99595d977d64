/** Writes rendered sound as a WAV file: 16-bit integer samples behind a header of 44 bytes. */
import { measured } from "../measured";
import { WAV_HEADER_BYTES, WAV_SAMPLE_BYTES, wavHeader } from "../notation/wav-header";
import type { ExportJob } from "../platform/service-types";
import { startSlices } from "../platform/work-slices";

/** Frames of a passage in its rendering, `last` exclusive. What stands before them only led up to it. */
export interface ExportRange {
  first: number;
  last: number;
  startSeconds: number;
  endSeconds: number;
}

/** As much of an audio buffer as the writer needs. */
export interface RenderedSound
  extends Pick<AudioBuffer, "length" | "numberOfChannels" | "sampleRate" | "getChannelData"> {
  r7ExportRange?: ExportRange;
}

/** The file's own size is a number of 32 bits. */
const MOST_DATA_BYTES = 2 ** 32 - 1 - WAV_HEADER_BYTES;
const FRAMES_AT_ONCE = 16_384;

/** Lets the page work meanwhile, and stops when the export is cancelled. */
export async function audioBufferToWavAsync(sound: RenderedSound, job?: ExportJob): Promise<Blob> {
  const { first, last } = sound.r7ExportRange ?? { first: 0, last: sound.length };
  const length = last - first;
  const dataBytes = length * sound.numberOfChannels * WAV_SAMPLE_BYTES;
  if (!Number.isSafeInteger(length) || length <= 0 || dataBytes > MOST_DATA_BYTES) {
    throw new Error("Invalid WAV sample interval");
  }
  job?.report("encoding", 0, length);
  // Made in one go, a long file would hold the page up.
  const parts: (ArrayBuffer | Blob)[] = [wavHeader(sound.numberOfChannels, sound.sampleRate, dataBytes)];
  const slices = startSlices();
  for (let from = 0; from < length; from += FRAMES_AT_ONCE) {
    job?.check();
    const to = Math.min(length, from + FRAMES_AT_ONCE);
    parts.push(new Blob([encode(sound, first + from, first + to)]));
    if (!slices.isOver()) continue;
    job?.report("encoding", to, length);
    await slices.rest();
  }
  job?.report("encoding", length, length);
  return new Blob(parts, { type: "audio/wav" });
}

/** The whole sound at once, while the page waits. */
export const audioBufferToWav = measured("export", "audioBufferToWav", (sound: RenderedSound): Blob => {
  const { length, numberOfChannels, sampleRate } = sound;
  const samples = encode(sound, 0, length);
  return new Blob([wavHeader(numberOfChannels, sampleRate, samples.byteLength), samples], {
    type: "audio/wav",
  });
});

/** The channels side by side. */
function encode(sound: RenderedSound, from: number, to: number): Int16Array<ArrayBuffer> {
  const { numberOfChannels } = sound;
  const samples = new Int16Array((to - from) * numberOfChannels);
  for (let channel = 0; channel < numberOfChannels; channel++) {
    const values = sound.getChannelData(channel);
    for (let frame = from; frame < to; frame++) {
      const value = Math.max(-1, Math.min(1, values[frame] ?? 0));
      // The array cuts towards zero, and makes silence of what is no number.
      samples[(frame - from) * numberOfChannels + channel] = value * (value < 0 ? 32_768 : 32_767);
    }
  }
  return samples;
}
