/** One region of the sound bank as a sample of 8 bits. */
import type { ExportJob } from "../../platform/service-types";
import { even, fail, MAX_SAMPLE } from "./mod-format";
import { pace } from "./pace";
import { quantizer, resampler, type SampleLoop } from "./resample";
import type { ConvertedSample, SampleOrigin } from "./types";

export interface SampleDefinition {
  /** Its slot, from 1. */
  readonly id: number;
  readonly name: string;
  /** Stays as it is. */
  readonly pcm: Float32Array;
  /** Frames of `pcm` for each frame of the sample. */
  readonly step: number;
  readonly loop?: SampleLoop | undefined;
  readonly source: SampleOrigin;
}

const SHORTEST_LOOP = 4;
/** From the first frame on, players take so short a loop for none. */
const SHORTEST_FIRST_LOOP = 8;
const NO_LOOP = 2;
/** Two cents, as a ratio. */
const OUT_OF_TUNE = 2 ** (2 / 1200) - 1;
const PEAK = 0.96;
const SILENT = 1e-8;
const FRAMES_AT_ONCE = 8192;

export async function convertSample(definition: SampleDefinition, job?: ExportJob): Promise<ConvertedSample> {
  const { id, name, pcm, step, loop, source } = definition;
  const isSound = pcm instanceof Float32Array && pcm.length > 0 && step > 0 && Number.isFinite(step);
  if (!isSound) fail("modInvalidPCM");
  const isUsable = loop !== undefined && loop.end - loop.start > 3;
  const once = isUsable ? evenLoop(loop, step) : undefined;
  if (once?.start === 0 && once.end <= SHORTEST_FIRST_LOOP) fail("modTinyLoop");
  const kept = isUsable && once ? tunedLoop(loop, step, once) : undefined;
  const wanted = kept ? kept.end : even(Math.ceil(pcm.length / step));
  if (wanted > MAX_SAMPLE) fail("modSampleLimit", `${name}: ${wanted} > ${MAX_SAMPLE}`);

  const frames = new Float64Array(Math.max(4, wanted));
  const read = resampler(pcm, step, 0, loop);
  let peak = 0;
  for (let frame = 0; frame < frames.length; frame++) {
    const value = read(frame);
    frames[frame] = value;
    peak = Math.max(peak, Math.abs(value));
    if ((frame + 1) % FRAMES_AT_ONCE === 0) await pace(job);
  }
  const gain = peak > SILENT ? PEAK / peak : 1;
  const quantize = quantizer(123 + id);
  const bytes = Int8Array.from(frames, (value) => quantize(value * gain));
  // Players repeat the first word of a sample that has ended.
  if (!kept) bytes.fill(0, 0, NO_LOOP);
  return {
    name,
    pcm: bytes,
    loopStart: kept?.start ?? 0,
    loopLength: kept ? kept.end - kept.start : NO_LOOP,
    finetune: 0,
    volume: 64,
    compensation: 1 / gain,
    source,
    sourceFrames: pcm.length,
    ratio: 1 / step,
    peak,
    loopRoundingFrames: kept?.rounding ?? null,
  };
}

/**
 * A short loop is repeated until its length comes out in tune: told in whole words, a single wave may sound a semitone
 * off.
 */
function tunedLoop(loop: SampleLoop, step: number, once: SampleLoop) {
  const wave = (loop.end - loop.start) / step;
  let best = { ...once, times: 1 };
  const errorOf = ({ start, end, times }: typeof best) => Math.abs((end - start) / (times * wave) - 1);
  for (let times = 2; errorOf(best) > OUT_OF_TUNE; times++) {
    const end = once.start + 2 * Math.round((times * wave) / 2);
    if (end > MAX_SAMPLE) break;
    const longer = { start: once.start, end, times };
    if (errorOf(longer) < errorOf(best)) best = longer;
  }
  const { start, end, times } = best;
  const rounding = { start: start - loop.start / step, end: end - loop.start / step - times * wave };
  return { start, end, rounding };
}

/** What follows the loop is never heard. */
function evenLoop(loop: SampleLoop, step: number): SampleLoop {
  const nearest = (frame: number) => 2 * Math.round(frame / step / 2);
  const start = Math.max(0, nearest(loop.start));
  return { start, end: Math.max(start + SHORTEST_LOOP, nearest(loop.end)) };
}
