/** What a sound bank can say about a sample, by the numbers of its file. */
import type { Generators } from "./sound-bank";

/** What a region lacks is 0 but for `DEFAULTS`. */
export const GENERATOR = {
  startOffset: 0,
  endOffset: 1,
  loopStartOffset: 2,
  loopEndOffset: 3,
  coarseStartOffset: 4,
  /** Cents. The modulation LFO, the vibrato LFO and the modulation envelope to the pitch. */
  modLfoToPitch: 5,
  vibratoToPitch: 6,
  modEnvelopeToPitch: 7,
  /** Absolute cents. */
  cutoff: 8,
  /** Centibels. */
  resonance: 9,
  modLfoToCutoff: 10,
  modEnvelopeToCutoff: 11,
  coarseEndOffset: 12,
  /** Centibels. */
  modLfoToVolume: 13,
  /** Sends and pan in 0.1 %. */
  chorus: 15,
  reverb: 16,
  pan: 17,
  /** Delays in timecents, frequencies in absolute cents. */
  modLfoDelay: 21,
  modLfoFrequency: 22,
  vibratoDelay: 23,
  vibratoFrequency: 24,
  /** First of eight: delay, attack, hold, decay, sustain, release, key to hold, key to decay. */
  modEnvelope: 25,
  volumeEnvelope: 33,
  volumeRelease: 38,
  instrument: 41,
  keyRange: 43,
  velocityRange: 44,
  coarseLoopStartOffset: 45,
  fixedKey: 46,
  fixedVelocity: 47,
  /** Centibels. */
  attenuation: 48,
  coarseLoopEndOffset: 50,
  semitones: 51,
  cents: 52,
  sample: 53,
  sampleMode: 54,
  /** Cents for each key. */
  scaleTuning: 56,
  exclusiveClass: 57,
  rootKey: 58,
} as const;

export const DEFAULTS: Generators = {
  [GENERATOR.cutoff]: 13500,
  [GENERATOR.modLfoDelay]: -12000,
  [GENERATOR.vibratoDelay]: -12000,
  ...envelopeDefaults(GENERATOR.modEnvelope),
  ...envelopeDefaults(GENERATOR.volumeEnvelope),
  [GENERATOR.fixedKey]: -1,
  [GENERATOR.fixedVelocity]: -1,
  [GENERATOR.scaleTuning]: 100,
  [GENERATOR.rootKey]: -1,
};

/** The shortest time for each of delay, attack, hold, decay and release. */
function envelopeDefaults(first: number): Generators {
  return Object.fromEntries([0, 1, 2, 3, 5].map((stage) => [first + stage, -12000]));
}

/** A preset can't change these of its instruments. */
export const INSTRUMENT_ONLY: ReadonlySet<number> = new Set([
  0, 1, 2, 3, 4, 12, 41, 43, 44, 45, 46, 47, 50, 53, 54, 57, 58,
]);
/** Their values are never negative. */
export const UNSIGNED: ReadonlySet<number> = new Set([41, 43, 44, 53, 54, 57, 58]);
