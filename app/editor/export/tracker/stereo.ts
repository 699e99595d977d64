/** Rendered sound as conversions go through it: a part at a time, both channels together. */
import type { ExportJob } from "../../platform/service-types";
import { pace } from "./pace";

/** Left and right, of equal length. */
export type Stereo = readonly Float32Array[];

const FRAMES_AT_ONCE = 262_144;

/** Frames count for each channel. */
async function eachPart(
  channels: Stereo,
  work: (part: Float32Array, channel: number, from: number) => void,
  job: ExportJob | undefined,
  stage?: string,
): Promise<void> {
  const total = channels.reduce((sum, { length }) => sum + length, 0);
  let done = 0;
  for (const [channel, frames] of channels.entries()) {
    for (let from = 0; from < frames.length; from += FRAMES_AT_ONCE) {
      const part = frames.subarray(from, from + FRAMES_AT_ONCE);
      work(part, channel, from);
      done += part.length;
      await pace(job, stage, done, total);
    }
  }
}

/** The highest level; not a number when a frame isn't one. */
export async function peakOf(channels: Stereo, job?: ExportJob, stage?: string): Promise<number> {
  let peak = 0;
  const find = (part: Float32Array) => {
    for (let frame = 0; frame < part.length; frame++) peak = Math.max(peak, Math.abs(part[frame] ?? 0));
  };
  await eachPart(channels, find, job, stage);
  return peak;
}

export async function amplified(
  channels: Stereo,
  gain: number,
  job?: ExportJob,
  stage?: string,
): Promise<Float32Array[]> {
  const result = channels.map(({ length }) => new Float32Array(length));
  const write = (part: Float32Array, channel: number, from: number) => {
    const target = result[channel]?.subarray(from);
    for (let frame = 0; target && frame < part.length; frame++) target[frame] = (part[frame] ?? 0) * gain;
  };
  await eachPart(channels, write, job, stage);
  return result;
}
