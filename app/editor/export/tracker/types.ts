/** Records that several of the conversions share. */
import type { ChannelControls, ModelNote, MusicModel } from "../../model/model-types";
import type { SampleRegion, SoundBank } from "../../sound/bank/index";
import type { Envelope, SoundSettings, VoiceStates } from "../../sound/engine/index";
import type { RenderedAudio, RenderRequest } from "../../sound/index";

// ---------------------------------------------------------------- what a conversion is given

/** How the music is to sound. Conversions read none of it from the page, which may change meanwhile. */
export interface MusicOptions {
  /** Quarter notes a minute. */
  readonly tempo: number;
  readonly mix: VoiceStates;
  readonly includeDrums: boolean;
  /** Percent; 50 is straight. */
  readonly swing: number;
}

/** What conversions ask of the sound engine. */
export interface SoundEngine {
  readonly settings: Readonly<SoundSettings>;
  ready(): Promise<SoundBank>;
  /** The music as it is played, with its ornaments and the pedal. */
  soundModel(model: MusicModel): MusicModel;
  /** Seconds of sound after the last note. */
  tailFor(bank: SoundBank, notes: readonly ModelNote[]): number;
  render(
    model: MusicModel,
    request: RenderRequest,
  ): Promise<Pick<RenderedAudio, "length" | "sampleRate" | "getChannelData" | "r7ExportRange">>;
}

/** What a conversion tells of the module that it has made. */
export type ReportOf<Conversion extends (...values: never[]) => Promise<{ report: unknown }>> = Awaited<
  ReturnType<Conversion>
>["report"];

// ---------------------------------------------------------------- ProTracker MOD

/** What is missing counts as 0. */
export interface ModCell {
  /** From 1. */
  sample?: number;
  /** One of the format's periods. */
  period?: number;
  effect?: number;
  param?: number;
}

/** Channels 0 to 3. */
export type ModRow = readonly [ModCell, ModCell, ModCell, ModCell];

export interface ModSample {
  readonly name: string;
  readonly pcm: Int8Array;
  /** In frames, both even; a length of 2 is no loop. */
  readonly loopStart: number;
  readonly loopLength: number;
  readonly finetune?: number;
  /** 0 to 64. */
  readonly volume: number;
}

/** What reading a module back tells of it. */
export interface ModStructure {
  readonly signature: string;
  readonly channels: number;
  readonly samples: number;
  readonly sampleBytes: number;
  readonly patterns: number;
  readonly orders: number;
  readonly bytes: number;
  readonly storedNoteTriggers: number;
  readonly maxSampleBytes: number;
}

export interface WrittenMod {
  readonly bytes: Uint8Array<ArrayBuffer>;
  readonly structure: ModStructure;
  readonly rowCount: number;
}

/** Where a sample comes from. */
export interface SampleOrigin {
  readonly sampleId: number;
  readonly bank: string;
  readonly programs: readonly number[];
  readonly drums: boolean;
  readonly midiLow: number;
  readonly midiHigh: number;
  readonly sourceRate: number;
  readonly sourceStart: number;
  readonly sourceEnd: number;
  readonly sourceLoopMode: number;
  /** Pitch of the lowest period. */
  readonly baseMidi: number;
}

/** A sample of the bank at the rate at which its lowest note plays it. */
export interface ConvertedSample extends ModSample {
  /** Takes the note's volume back to where the bank had it. */
  readonly compensation: number;
  readonly source: SampleOrigin;
  readonly sourceFrames: number;
  readonly ratio: number;
  readonly peak: number;
  /** How far the loop's ends had to move to even frames. */
  readonly loopRoundingFrames: { readonly start: number; readonly end: number } | null;
}

/** One region of the bank that sounds in a note. Times are seconds at the export's tempo, ticks are 10 ms. */
export interface ModEvent {
  readonly id: number;
  /** Among the audible notes, from 1. */
  readonly noteId: number;
  readonly at: number;
  readonly gate: number;
  readonly gateEnd: number;
  readonly midi: number;
  readonly velocity: number;
  readonly track: number;
  readonly program: number;
  readonly isDrums: boolean;
  readonly r: SampleRegion;
  readonly env: Envelope;
  readonly controls: ChannelControls | undefined;
  /** Speed at which the recording plays. */
  readonly pitchRate: number;
  readonly baseGain: number;
  readonly end: number;
  startTick: number;
  endTick: number;
  gateTick: number;
  /** From 1; 0 until the samples are known. */
  sample: number;
  period: number;
  channel: number;
}

// ---------------------------------------------------------------- XM

/** Five bytes. Notes count from 1; a volume v is told as 0x10 + v. */
export type XmCell = readonly [
  note: number,
  instrument: number,
  volume: number,
  effect: number,
  param: number,
];

/** By channel. What is missing is empty. */
export type XmRow = readonly (XmCell | undefined)[];

/** By row. */
export type XmGrid = readonly (XmRow | undefined)[];

export interface XmEnvelope {
  /** Ticks from the note's start, and volumes from 0 to 64. */
  readonly points: readonly (readonly [tick: number, volume: number])[];
  /** The tick of silence. */
  readonly end: number;
  /** How far the lines between the points are from the curve, at most; levels from 0 to 1. */
  readonly maxError: number;
}

export interface XmInstrument {
  readonly name: string;
  /** From -1 to 1. */
  readonly pcm: Float32Array;
  /** Semitones, and 128ths of them. */
  readonly relative: number;
  readonly fine: number;
  /** Frames; a length of 0 is no loop. */
  readonly loopStart: number;
  readonly loopLength: number;
  readonly envelope: XmEnvelope;
}

/** What reading a module back tells of it. */
export interface XmStructure {
  readonly channels: number;
  readonly patterns: number;
  readonly instruments: number;
  readonly notes: number;
  readonly rows: number;
  readonly bytes: number;
}

// ---------------------------------------------------------------- arrangement for few channels

/** A number and a text of the same digits are two identifiers. */
export type Id = string | number;

export interface SourceGate {
  readonly id: Id;
  /** Length of that note. */
  readonly gateTicks: number;
}

/** A note, or several in one sample, to be started by a pattern. Ticks are 10 ms. */
export interface TechniqueEvent {
  readonly id: Id;
  readonly start: number;
  readonly end: number;
  /** Of the format: an XM note, or the place of a MOD period. */
  readonly pitch: number;
  readonly midi: number;
  /** 0 to 64. */
  readonly volume: number;
  /** From 1. */
  readonly instrument: number;
  readonly track: Id;
  /** Notes under the same controllers have the same one. */
  readonly controlKey?: unknown;
  readonly drums?: boolean;
  readonly program?: number | undefined;
  /** Seconds. */
  readonly sourceTime?: number;
  /** The notes that it stands for; absent: itself alone, for its whole length. */
  readonly sourceIds?: readonly Id[];
  readonly sourceGates?: readonly SourceGate[];
  readonly composite?: boolean;
  /** Must start on time. */
  readonly attackPriority?: boolean;
  /** What these miss counts as yes. */
  readonly delayEligible?: boolean;
  readonly continuationEligible?: boolean;
}
