/**
 * Plays a model on the audio clock: its events are prepared and sorted first, then handed to the voices half a
 * second ahead, so that a busy page never makes them late.
 */
import { voiceStates } from "../../editing";
import { measured } from "../../measured";
import { withControllers } from "../../model/midi-controllers";
import { type MidiSource, midiNotesToModel } from "../../model/midi-model";
import type { MusicModel } from "../../model/model-types";
import { sortPlaybackEvents, startSlices } from "../../platform/work-slices";
import type { PlayedLoop } from "../../state/transport";
import { type PlayedControls, shapesVoices } from "./controllers";
import {
  type EventProgress,
  type PlaybackEvent,
  type PreparationOptions,
  playbackEvents,
  playbackSpan,
  type VoiceProfile,
} from "./events";
import { loopPass, loopPosition } from "./loop-pass";
import { mixFor, type VoiceStates } from "./mix";
import { getVoiceProfile, playDrum, playOscillator } from "./oscillator-voices";
import { SynthGraph } from "./synth-graph";

/** Counts on while the piece plays. Not an interface: it is published as a plain record. */
export type PlaybackStats = {
  scheduledNotes: number;
  /** Events that had ended before their turn came. */
  discardedLateNotes: number;
  firstScheduledSourceSec: number | null;
  firstScheduleLateMs: number;
  maxSchedulerGapMs: number;
  queueNotes?: number;
  queuePreparationMs?: number;
  preparationMs?: number;
  source?: string;
  sourceNotes?: number;
  startOffsetSourceSec?: number;
  loopCyclesCompleted?: number;
};

/** Seconds from the anchor to the first note. */
const LEAD_IN = 0.1;
const MAX_EVENTS = 256;
const BUDGET_MS = 6;
const FIRST_BUDGET_MS = 18;
const OFFLINE_EVENTS = 500;
const SAME_INSTANT = 1e-9;

export interface OfflineOptions {
  isCurrent?(): boolean;
  /** Audio-clock seconds; later events wait for the next call. */
  before?: number;
}

export class MidiSynth extends SynthGraph {
  model: MusicModel | undefined;
  /** By start time once it is prepared. */
  queue: PlaybackEvent[] = [];
  nextIdx = 0;
  prepared = false;
  playing = false;
  /** Audio-clock time of the queue's second 0. */
  startTime = 0;
  /** Playback seconds. */
  startOffset = 0;
  duration = 0;
  scale = 1;
  includeDrums = true;
  /** Seconds that the last notes need to fade. */
  releaseTail = 0.2;
  /** How far ahead events are handed over, in seconds, and how often, in milliseconds. */
  lookahead = 0.5;
  tick = 25;
  schedulerTimer: ReturnType<typeof setTimeout> | undefined;
  stats = newStats();
  r7Loop: PlayedLoop | undefined;
  _schedulerStarted = false;
  /** 0 is a time like any other. */
  _lastSchedulerAt: number | null = null;

  override mixerStates(): VoiceStates {
    return this.mix ?? (this.model ? mixFor(this.model, voiceStates()) : voiceStates());
  }

  override controlsOf(track: number): PlayedControls | undefined {
    const curves = this.model?.gmControls?.get(track);
    if (!curves || !shapesVoices(curves)) return undefined;
    return { curves, origin: this.startTime - this.startOffset, scale: this.scale };
  }

  voice(program: number): VoiceProfile {
    return getVoiceProfile(program);
  }

  note(event: PlaybackEvent): void {
    playOscillator(this, event);
  }

  drum(event: PlaybackEvent): void {
    playDrum(this, event);
  }

  // -------------------------------------------------------------- preparation

  *prepareEventChunks(model: MusicModel, options: PreparationOptions = {}): Generator<EventProgress, void> {
    this.stop();
    this.model = model;
    const { scale, duration, startOffset } = playbackSpan(model, options);
    this.scale = scale;
    this.duration = duration;
    this.startOffset = startOffset;
    this.startTime = 0;
    this.includeDrums = options.includeDrums !== false;
    this.stats = newStats();
    this.queue = yield* playbackEvents(model, options, (program) => this.voice(program));
  }

  /** A model, or a MIDI file as it was read. */
  play(music: MusicModel | MidiSource, options?: PreparationOptions): readonly PlaybackEvent[] {
    const model = "source" in music ? music : withControllers(midiNotesToModel(music), music);
    return this.playModel(model, options);
  }

  /** Prepares all at once and starts. */
  playModel(model: MusicModel, options: PreparationOptions = {}): readonly PlaybackEvent[] {
    const preparation = this.prepareEventChunks(model, options);
    while (!preparation.next().done);
    this.queue.sort((one, other) => one.t0 - other.t0);
    this.prepared = true;
    this.startPrepared();
    return this.queue;
  }

  /** Prepares in short slices. False when the work was no longer wanted. */
  async prepareModelAsync(
    model: MusicModel,
    options: PreparationOptions = {},
    isCurrent: () => boolean = () => true,
  ): Promise<boolean> {
    const began = performance.now();
    const slices = startSlices();
    const total = model.notes.length;
    for (const { processed } of this.prepareEventChunks(model, options)) {
      options.onProgress?.("events", processed, total);
      if (slices.isOver() && isCurrent()) await slices.rest();
      if (!isCurrent()) return false;
    }
    options.onProgress?.("events", total, total);
    const queue = await sortPlaybackEvents(this.queue, isCurrent);
    if (!queue) return false;
    this.queue = queue;
    this.prepared = true;
    this.stats.queueNotes = queue.length;
    this.stats.queuePreparationMs = performance.now() - began;
    return true;
  }

  // -------------------------------------------------------------- playing

  /** Fixes when the music begins. Takes the same short time for every piece. */
  startPrepared(): boolean {
    if (!this.prepared) return false;
    this.startTime = this.ctx.currentTime + (this.offline ? 0 : LEAD_IN);
    this.playing = true;
    this._schedulerStarted = false;
    this._lastSchedulerAt = null;
    if (!this.offline) this.runScheduler();
    return true;
  }

  runScheduler(): void {
    schedulerPass.call(this);
  }

  /** Notes when a pass begins; a late first one moves the whole music. Returns the audio clock. */
  beginPass(): { now: number; isFirst: boolean } {
    const now = this.ctx.currentTime;
    const isFirst = !this._schedulerStarted;
    this._schedulerStarted = true;
    if (isFirst && now > this.startTime) this.startTime = now + LEAD_IN;
    if (this._lastSchedulerAt !== null) {
      const gap = (now - this._lastSchedulerAt) * 1000;
      this.stats.maxSchedulerGapMs = Math.max(this.stats.maxSchedulerGapMs, gap);
    }
    this._lastSchedulerAt = now;
    return { now, isFirst };
  }

  /** Hands an event to its voice, shortened when it is late. False when it is over already. */
  handOver(event: PlaybackEvent, at: number): boolean {
    const now = this.ctx.currentTime;
    const { stats } = this;
    if (at + event.dur < now) {
      stats.discardedLateNotes += 1;
      return false;
    }
    const late = Math.max(0, now - at);
    if (stats.firstScheduledSourceSec === null) {
      stats.firstScheduledSourceSec = (this.startOffset + event.t0) / this.scale;
      stats.firstScheduleLateMs = late * 1000;
    }
    this.sound({ ...event, t0: at + late, dur: event.dur - late });
    stats.scheduledNotes += 1;
    return true;
  }

  /** `event` has its time on the audio clock. */
  sound(event: PlaybackEvent): void {
    if (event.isDrums) this.drum(event);
    else this.note(event);
  }

  /** Hands over what starts before a time, in batches that leave the page its turn. */
  async scheduleOffline(options: OfflineOptions = {}): Promise<void> {
    if (!this.offline) throw new Error("Not an offline renderer");
    this.tidy();
    const { isCurrent = () => true, before = Number.POSITIVE_INFINITY } = options;
    const pending = () => {
      const event = this.queue[this.nextIdx];
      return event && this.startTime + event.t0 < before ? event : undefined;
    };
    while (pending()) {
      if (!isCurrent()) throw new DOMException("Export cancelled", "AbortError");
      for (let count = 0; count < OFFLINE_EVENTS; count++) {
        const event = pending();
        if (!event) break;
        this.nextIdx += 1;
        this.sound({ ...event, t0: this.startTime + event.t0 });
      }
      if (pending()) await new Promise((resolve) => setTimeout(resolve, 0));
    }
  }

  /** Playback seconds from the beginning of the piece. Stays at the start until the music begins. */
  elapsed(): number {
    if (!this.playing) return 0;
    if (this.r7Loop) return loopPosition(this, this.r7Loop);
    return this.startOffset + Math.max(0, this.ctx.currentTime - this.startTime);
  }

  override stop(): void {
    this.playing = false;
    this.prepared = false;
    clearTimeout(this.schedulerTimer);
    this.schedulerTimer = undefined;
    super.stop();
    this.queue = [];
    this.nextIdx = 0;
    this.r7Loop = undefined;
  }

  override dispose(): void {
    super.dispose();
    this.model = undefined;
  }
}

const schedulerPass = measured("audio", "MidiSynth.runScheduler", function (this: MidiSynth): void {
  if (!this.playing || this.offline) return;
  const delay = this.r7Loop ? loopPass(this, this.r7Loop) : linearPass(this);
  this.schedulerTimer = delay === undefined ? undefined : setTimeout(() => this.runScheduler(), delay);
});

/** Milliseconds until the next pass; nothing when all is handed over. */
function linearPass(synth: MidiSynth): number | undefined {
  const { queue } = synth;
  const { now, isFirst } = synth.beginPass();
  const horizon = now + synth.lookahead;
  const end = performance.now() + (isFirst ? FIRST_BUDGET_MS : BUDGET_MS);
  const isDue = (event: PlaybackEvent) => synth.startTime + event.t0 <= horizon;
  // An opening chord starts together even when that takes longer.
  const opening = isFirst ? (queue[0]?.t0 ?? 0) + SAME_INSTANT : Number.NEGATIVE_INFINITY;
  let handedOver = 0;
  let event = queue[synth.nextIdx];
  while (event && isDue(event)) {
    synth.nextIdx += 1;
    const sounds = synth.handOver(event, synth.startTime + event.t0);
    event = queue[synth.nextIdx];
    if (!sounds) continue;
    handedOver += 1;
    if (handedOver >= MAX_EVENTS) break;
    if (performance.now() >= end && !(event && event.t0 <= opening)) break;
  }
  if (!event) return undefined;
  return isDue(event) ? 0 : synth.tick;
}

function newStats(): PlaybackStats {
  return {
    scheduledNotes: 0,
    discardedLateNotes: 0,
    firstScheduledSourceSec: null,
    firstScheduleLateMs: 0,
    maxSchedulerGapMs: 0,
  };
}
