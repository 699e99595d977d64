/** What sampled voices and the synthesizer that they sound on know of each other. */
import type { SoundBank } from "../bank/sound-bank";
import type { PlaybackEvent } from "./events";
import type { SynthGraph } from "./synth-graph";

/** Each from 0 to 1. */
export interface SoundSettings {
  volume: number;
  reverb: number;
  chorus: number;
}

export const DEFAULT_SOUND: Readonly<SoundSettings> = { volume: 0.85, reverb: 0.18, chorus: 0.12 };

export interface VoiceCounts {
  /** Sources that sound now. */
  voices: number;
  /** Notes that the bank could play, and those it couldn't. */
  notes: number;
  missing: number;
  /** Voices released early to make room. */
  steals: number;
}

export type SoundingEvent = Pick<PlaybackEvent, "t0" | "dur" | "midi" | "vel" | "track" | "isDrums"> &
  Partial<PlaybackEvent>;

export interface SampleMeta {
  readonly program: number;
  readonly drums: boolean;
  readonly midi: number;
  readonly sample: number;
  /** Speed at which the recording plays; 1 is its own pitch. */
  readonly rate: number;
  /** Audio-clock time of the start, then seconds until the release and of the release. */
  readonly at: number;
  readonly gate: number;
  readonly release: number;
}

export interface SampleSource extends AudioBufferSourceNode {
  /** `immediate` fades in 8 ms. `time` is on the audio clock; absent: now. */
  gmRelease(immediate?: boolean, time?: number): void;
  readonly gmMeta: SampleMeta;
  /** Released to make room for a newer voice. */
  gmStolen: boolean;
}

/** Where voices leave for the mixer. */
export interface ChannelStrip {
  readonly panner: StereoPannerNode;
  /** Takes it out of the graph. */
  close(): void;
}

/** What a voice asks of its synthesizer. */
export interface SampleGraph extends SynthGraph {
  bank: SoundBank | undefined;
  readonly soundSettings: SoundSettings;
  readonly counts: VoiceCounts;
  /** In the order of their starts. */
  readonly sampleVoices: Set<SampleSource>;
  /** Sources that a new note of their class cuts, by group and class. */
  readonly exclusive: Map<string, Set<SampleSource>>;
  readonly wetBuses: Map<number, GainNode>;
  readonly strips: Map<string, ChannelStrip>;
  /** How much of the chorus setting each strip takes, by the gain that gives it. */
  readonly chorusMixes: Map<GainNode, number>;
  /** Whether drums are heard, and the gains that see to it. */
  readonly drumsAreHeard: boolean;
  readonly drumGates: Set<GainNode>;
  wetBus(track: number): GainNode;
}
