/** What mixing several sounds into one sample asks of each format. */
import { clamp } from "../../model/units";
import { even, MAX_SAMPLE, MAX_SAMPLES, PAL, PERIODS } from "./mod-format";
import type { SampleLoop } from "./resample";
import type { ModSample, XmInstrument } from "./types";
import { FLAT_ENVELOPE, LAST_NOTE, MAX_INSTRUMENTS, MIDDLE_NOTE, MIDDLE_RATE } from "./xm-format";

/** Longest sound that is mixed. */
export const MAX_SECONDS = 2;
const PEAK = 0.96;

export interface StoredMix<Sample> {
  readonly sample: Sample;
  /** What the mix was multiplied by so as not to clip, and so as to fill the sample. */
  readonly gain: number;
  readonly storageGain: number;
  /** Takes it back to its own level. */
  readonly noteVolume: number;
  readonly peakStored: number;
}

export interface CompositeFormat<Sample> {
  readonly maxSamples: number;
  readonly pitches: readonly [lowest: number, highest: number];
  /** Pitch at which a mix plays at its own rate. */
  readonly basePitch: number;
  readonly relative: number;
  /** Frames a second. */
  readonly outputRate: number;
  readonly maxFrames: number;
  readonly quantizationBits: number;
  readonly forcedSilentLeadingFrames: number;
  /** A sample that is also played silently may need a second slot for that. */
  readonly hasVolumeInSample: boolean;
  nameOf(sample: Sample): string;
  /** Frames a second at which a player reads the sample. */
  rateOf(sample: Sample, pitch: number): number;
  soundOf(sample: Sample): { frames: Float32Array; loop: SampleLoop | undefined };
  lengthOf(frames: number): number;
  store(mix: Float32Array, peak: number, name: string): StoredMix<Sample>;
}

const clippingGain = (peak: number) => (peak > PEAK ? PEAK / peak : 1);

export const XM_COMPOSITES: CompositeFormat<XmInstrument> = {
  maxSamples: MAX_INSTRUMENTS,
  pitches: [1, LAST_NOTE],
  basePitch: MIDDLE_NOTE,
  relative: 24,
  outputRate: 4 * MIDDLE_RATE,
  maxFrames: Math.ceil(MAX_SECONDS * 4 * MIDDLE_RATE),
  quantizationBits: 16,
  forcedSilentLeadingFrames: 0,
  hasVolumeInSample: false,
  nameOf: ({ name }) => name,
  rateOf: ({ relative, fine }, pitch) =>
    MIDDLE_RATE * 2 ** ((pitch - MIDDLE_NOTE + relative + fine / 128) / 12),
  soundOf: ({ pcm, loopStart, loopLength }) => ({
    frames: pcm,
    loop: loopLength > 0 ? { start: loopStart, end: loopStart + loopLength } : undefined,
  }),
  lengthOf: (frames) => Math.max(1, frames),
  store(mix, peak, name) {
    const gain = clippingGain(peak);
    const pcm = mix.map((value) => value * gain);
    const sample = { name, pcm, relative: 24, fine: 0, loopStart: 0, loopLength: 0, envelope: FLAT_ENVELOPE };
    return { sample, gain, storageGain: 1, noteVolume: 64, peakStored: peak * gain };
  },
};

/** The highest period that is played. */
const HIGHEST = 34;

export const MOD_COMPOSITES: CompositeFormat<ModSample> = {
  maxSamples: MAX_SAMPLES,
  pitches: [0, PERIODS.length - 1],
  basePitch: HIGHEST,
  relative: 0,
  outputRate: PAL / (PERIODS[HIGHEST] ?? 1),
  maxFrames: MAX_SAMPLE,
  quantizationBits: 8,
  forcedSilentLeadingFrames: 2,
  hasVolumeInSample: true,
  nameOf: ({ name }) => name,
  rateOf: (_, pitch) => PAL / (PERIODS[pitch] ?? 0),
  soundOf: ({ pcm, loopStart, loopLength }) => ({
    frames: Float32Array.from(pcm, (value) => value / 128),
    loop: loopLength > 2 ? { start: loopStart, end: loopStart + loopLength } : undefined,
  }),
  lengthOf: (frames) => even(Math.max(4, frames)),
  store(mix, peak, name) {
    const gain = clippingGain(peak);
    const noteVolume = clamp(Math.ceil((peak * 64) / PEAK), 1, 64);
    const storageGain = 64 / noteVolume;
    const level = gain * storageGain * 128;
    const pcm = Int8Array.from(mix, (value) => clamp(Math.round(value * level), -128, 127)).fill(0, 0, 2);
    const peakStored = pcm.reduce((most, value) => Math.max(most, Math.abs(value)), 0) / 128;
    const sample = { name, pcm, finetune: 0, volume: noteVolume, loopStart: 0, loopLength: 2 };
    return { sample, gain, storageGain, noteVolume, peakStored };
  },
};
