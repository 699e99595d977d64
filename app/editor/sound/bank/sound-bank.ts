/** A sound bank as it is kept after reading: plain data, which also goes from the worker to the page. */

/** By the numbers of the file. */
export type Generators = Readonly<Record<number, number>>;

export interface Modulator {
  readonly source: number;
  readonly dest: number;
  readonly amount: number;
  readonly amountSource: number;
  readonly transform: number;
}

/** Places are points of the bank's sample data. */
export interface SampleHeader {
  readonly id: number;
  readonly name: string;
  readonly start: number;
  readonly end: number;
  readonly loopStart: number;
  readonly loopEnd: number;
  /** Hz. */
  readonly rate: number;
  /** MIDI key of the recorded pitch; above 127 for a sound without one. */
  readonly key: number;
  /** Cents. */
  readonly correction: number;
  readonly link: number;
  readonly type: number;
}

/** A sample as one preset plays it over a range of keys and velocities. */
export interface SampleRegion {
  readonly sampleId: number;
  /** Points of `floats`; the end is exclusive. */
  readonly start: number;
  readonly end: number;
  /** Points from `start`. */
  readonly loopStart: number;
  readonly loopEnd: number;
  /** 1 loops, 3 loops until the note is released, anything else plays the sample once. */
  readonly mode: number;
  readonly rate: number;
  readonly root: number;
  readonly correction: number;
  readonly keyLo: number;
  readonly keyHi: number;
  readonly velLo: number;
  readonly velHi: number;
  readonly g: Generators;
  readonly mods: readonly Modulator[];
  /** Regions with the same one share a playable buffer. */
  readonly cacheKey: string;
}

export interface Preset {
  readonly name: string;
  readonly program: number;
  /** 128 for drum kits. */
  readonly bank: number;
  readonly regions: readonly SampleRegion[];
}

export interface SoundBank {
  readonly name: string;
  readonly displayName: string;
  readonly presets: readonly Preset[];
  /** By bank and program, as in "128:0". */
  readonly presetMap: ReadonlyMap<string, Preset>;
  readonly samples: readonly SampleHeader[];
  /** Every point of every sample, from -1 to 1. */
  readonly floats: Float32Array<ArrayBuffer>;
  /** Filled as notes ask for them: playable buffers by `cacheKey`, and regions by what was looked up. */
  readonly buffers: Map<string, AudioBuffer>;
  readonly regionCache: Map<string, readonly SampleRegion[]>;
  /** Size of the file. */
  readonly bytes: number;
}

export type BankGap =
  readonly [program: number, key: number, velocity: number] | readonly [part: "drums", key: number];

export interface BankCoverage {
  readonly programs: number;
  readonly drumKits: number;
  readonly samples: number;
  readonly missing: readonly BankGap[];
}
