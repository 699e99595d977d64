/** Mixes the sounds of a combination into one sample. Each sounds for its own length, and stops there. */
import type { ExportJob } from "../../platform/service-types";
import { type CompositeFormat, MAX_SECONDS } from "./composite-formats";
import { type Chosen, type Constituent, requireValue } from "./composite-search";
import { pace } from "./pace";
import { resampler, type SampleLoop } from "./resample";
import { peakOf } from "./stereo";

export interface MixedSample<Sample> {
  readonly sample: Sample;
  readonly sampleRate: number;
  readonly sampleFrames: number;
  readonly basePitch: number;
  readonly relative: number;
  readonly gain: number;
  readonly storageGain: number;
  readonly noteVolume: number;
  readonly peakBeforeGain: number;
  readonly peakStored: number;
  /**
   * Level at which the mix is heard when played at `noteVolume`. A MOD mix with a peak of 0.48
   * gets volume 32 and is stored twice as loud, at about 0.96; 0.96 * 32 / 64 leads back to 0.48.
   */
  readonly peakAfterGain: number;
  readonly quantizationBits: number;
  /** How much longer than written a sound may last. */
  readonly maxGateRoundingMs: number;
  readonly maximumSeconds: number;
  readonly forcedSilentLeadingFrames: number;
}

const FRAMES_AT_ONCE = 4096;
const FULL_VOLUME = 64;

/**
 * Returns one mix for each chosen candidate, in the same order. Any value that can't be used
 * throws, so there is no partial result.
 */
export async function mixSamples<Sample>(
  chosen: readonly Chosen[],
  samples: readonly Sample[],
  format: CompositeFormat<Sample>,
  job: ExportJob | undefined,
): Promise<MixedSample<Sample>[]> {
  const { outputRate, basePitch, relative, quantizationBits, forcedSilentLeadingFrames } = format;
  // Rounded up, so that no sound ends before its written length. At 8000 frames a second, 0.1001 s
  // becomes 801 frames, which is 0.025 ms too long.
  const framesOf = ({ gateSeconds }: Constituent) => Math.ceil(gateSeconds * outputRate);
  const everything = chosen.flatMap(({ candidate }) => candidate.constituents);
  // Counts the frames of each sound and not those of the mixes, because sounds are added one after
  // the other and each costs its own length.
  const total = everything.reduce((sum, constituent) => sum + framesOf(constituent), 0);
  let done = 0;
  await pace(job, "compositeSamples", done, total);

  const mixes: MixedSample<Sample>[] = [];
  for (const { candidate } of chosen) {
    const { constituents } = candidate;
    const length = format.lengthOf(Math.max(...constituents.map(framesOf)));
    // Comes before the array is made, so an overlong mix fails without taking the memory.
    requireValue(length <= format.maxFrames, "composite exceeds sample length budget.");
    const mix = new Float32Array(length);
    let maxGateRoundingMs = 0;
    for (const constituent of constituents) {
      const frames = framesOf(constituent);
      const rounding = 1000 * Math.abs(frames / outputRate - constituent.gateSeconds);
      maxGateRoundingMs = Math.max(maxGateRoundingMs, rounding);
      const read = await reader(constituent, samples, format, job);
      const level = constituent.volume / FULL_VOLUME;
      // A shorter sound leaves the rest of the mix to the others.
      for (let frame = 0; frame < Math.min(frames, length); frame++) {
        // Sums may pass 1 here, and nothing is clipped until `store` sees the peak: two sounds
        // that reach 0.8 together give 1.6, and the gain becomes 0.96 / 1.6 = 0.6.
        mix[frame] = (mix[frame] ?? 0) + read(frame) * level;
        if ((frame + 1) % FRAMES_AT_ONCE === 0) await pace(job, "compositeSamples", done + frame, total);
      }
      done += frames;
      await pace(job, "compositeSamples", done, total);
    }
    const peak = await peakOf([mix], job);
    // `store` derives gain and note volume from the peak, so a value that isn't finite must stop
    // here.
    requireValue(Number.isFinite(peak), "non-finite mixed PCM.");
    const number = String(mixes.length + 1).padStart(2, "0");
    const name = `Mix ${number} ${constituents.map((constituent) => constituent.name).join("+")}`;
    const stored = format.store(mix, peak, name);
    mixes.push({
      sample: stored.sample,
      sampleRate: outputRate,
      sampleFrames: length,
      basePitch,
      relative,
      gain: stored.gain,
      storageGain: stored.storageGain,
      noteVolume: stored.noteVolume,
      peakBeforeGain: peak,
      peakStored: stored.peakStored,
      peakAfterGain: (stored.peakStored * stored.noteVolume) / FULL_VOLUME,
      quantizationBits,
      maxGateRoundingMs,
      maximumSeconds: MAX_SECONDS,
      forcedSilentLeadingFrames,
    });
  }
  return mixes;
}

/** Reads a sound at the rate of the mix, for as long as it is wanted where it loops. */
async function reader<Sample>(
  { originalInstrument, sourceRate }: Constituent,
  samples: readonly Sample[],
  format: CompositeFormat<Sample>,
  job: ExportJob | undefined,
): Promise<(frame: number) => number> {
  // Instruments count from 1. A number without a sample leaves `frames` undefined, which the next
  // check turns into an error.
  const sample = samples[originalInstrument - 1];
  const { frames, loop } = sample === undefined ? {} : format.soundOf(sample);
  requireValue(frames instanceof Float32Array && frames.length > 0, "invalid source PCM.");
  requireValue(Number.isFinite(await peakOf([frames], job)), "non-finite source PCM.");
  requireValue(!loop || isLoop(loop, frames.length), "invalid source loop.");
  // The ratio is how many source frames pass for each frame of the mix: 2 for a sound read at
  // 16000 into a mix at 8000.
  return resampler(frames, sourceRate / format.outputRate, 0, loop);
}

/**
 * `end` is exclusive. With 100 frames, 0 to 100 passes, while 50 to 50 is empty and 0 to 101
 * reaches too far.
 */
const isLoop = ({ start, end }: SampleLoop, length: number): boolean =>
  Number.isInteger(start) && Number.isInteger(end) && start >= 0 && end > start && end <= length;
