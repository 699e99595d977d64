/** What plays and where playback stands. */
import type { MusicModel } from "../model/model-types";
import type { AudioTime, Beats, PlaybackSeconds, SourceSeconds } from "../model/units";
import type { WorkingMidi } from "./working-midi";

type Timer = ReturnType<typeof setTimeout>;

/** The A/B passage. The end is exclusive. */
export interface LoopRange {
  startBeat: Beats;
  endBeat: Beats;
  start: SourceSeconds;
  end: SourceSeconds;
}

/** A passage that is being played over and over. */
export interface PlayedLoop extends LoopRange {
  /** Length of a cycle. */
  span: PlaybackSeconds;
  /** Cycles to play; 0 goes on until it is stopped. */
  count: number;
  /** The cycle being handed to the audio graph, from 0. */
  cycle: number;
}

/** The synthesizer of a running playback, as far as the views read it. */
export interface PlayingSynth {
  readonly ctx: BaseAudioContext;
  readonly playing: boolean;
  /** Sorted by `t0`, which counts from `startOffset`. */
  readonly queue: readonly { readonly t0: PlaybackSeconds }[];
  /** First event not yet handed to the audio graph. */
  readonly nextIdx: number;
  /** When the queue's second 0 sounds. */
  readonly startTime: AudioTime;
  readonly startOffset: PlaybackSeconds;
  readonly duration: PlaybackSeconds;
  /** Playback seconds for one source second. */
  readonly scale: number;
  readonly model: MusicModel | undefined;
  readonly r7Loop?: Readonly<PlayedLoop> | undefined;
  elapsed(): PlaybackSeconds;
  /** Takes over the mixer's levels. */
  updateMix(): void;
  /** Silences the drums of all tracks, or lets them sound again. */
  hearDrums(isOn: boolean): void;
  stop(): void;
  dispose(): void;
}

export interface VoiceState {
  /** 0 to 100. */
  readonly vol: number;
  readonly muted: boolean;
  readonly solo: boolean;
}

export interface MeasureLoop {
  active: boolean;
  /** First and last measure, from 1. */
  start: number;
  end: number;
  count: number;
  /** Repetitions completed. */
  current: number;
  startBeat?: Beats;
  endBeat?: Beats;
}

export interface TransportState {
  audioCtx: AudioContext | undefined;
  midiSynth: PlayingSynth | undefined;
  isPlaying: boolean;
  /** Playback was asked for and hasn't begun to sound. */
  transportPreparing: boolean;
  /** Raised by every start and stop: asynchronous audio work drops its result when it changed. */
  transportGeneration: number;
  /** Quarter notes a minute. */
  currentTempo: number;
  progressTimer: Timer | undefined;
  endCheckTimer: Timer | undefined;
  /** When the piece began, or would have begun. */
  startTimeRef: AudioTime;
  totalDurationMs: number;
  /** Where playback starts. */
  playbackCursorSec: SourceSeconds;
  /** The working MIDI of a document imported from MIDI. */
  midiSource: WorkingMidi | undefined;
  playbackSource: "abc" | "midi";
  measureLoop: MeasureLoop;
  metronomeEnabled: boolean;
  metronomeTimer: Timer | undefined;
  /** Scheduled clicks that haven't ended. */
  metronomeNodes: Set<AudioScheduledSourceNode>;
  /** The one synthesizer of note previews. */
  previewSynth: { dispose(): void } | undefined;
  /** The one deferred redraw of the views, and the number that cancelling it raises. */
  viewRefreshTimer: Timer | undefined;
  viewRefreshSerial: number;
}

export const transport: TransportState = {
  audioCtx: undefined,
  midiSynth: undefined,
  isPlaying: false,
  transportPreparing: false,
  transportGeneration: 0,
  currentTempo: 120,
  progressTimer: undefined,
  endCheckTimer: undefined,
  startTimeRef: 0,
  totalDurationMs: 0,
  playbackCursorSec: 0,
  midiSource: undefined,
  playbackSource: "midi",
  measureLoop: { active: false, start: 1, end: 4, count: 3, current: 0 },
  metronomeEnabled: false,
  metronomeTimer: undefined,
  metronomeNodes: new Set(),
  previewSynth: undefined,
  viewRefreshTimer: undefined,
  viewRefreshSerial: 0,
};
