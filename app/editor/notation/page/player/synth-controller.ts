/** The ready-made player: loads a drawn tune, plays it, and keeps sound, cursor and control bar together. */
import type { TimedEvent, TimingRecord } from "../../drawn-tune";
import { whole } from "../../sequence/midi-settings";
import type { Numeric } from "../../sequence/stream";
import type { ParsedTune } from "../../tune-record";
import {
  type CursorPosition,
  type LineEnd,
  type LineEndInfo,
  type ProgressUnits,
  TimingCallbacks,
} from "../timing-callbacks";
import { wakeAudio } from "./audio-context";
import { CreateSynth, type SynthOptions } from "./buffer-synth";
import type { SynthReport } from "./load-samples";
import { CreateSynthControl } from "./synth-control";

/** The caller's cursor; what it leaves out isn't called. */
export interface CursorControl {
  /** Calls of `onBeat` for each beat, from 1 to 64. */
  beatSubdivisions?: Numeric;
  extraMeasuresAtBeginning?: Numeric;
  /** Milliseconds by which the ends of lines are told early. */
  lineEndAnticipation?: Numeric;
  onReady?(controller: SynthController): void;
  onStart?(): void;
  onFinished?(): void;
  onBeat?(beat: number, totalBeats: number, totalTime: number, position: CursorPosition): void;
  onEvent?(event: TimedEvent): void;
  onLineEnd?(lineEnd: LineEnd, event: TimingRecord | undefined, info: LineEndInfo): void;
}

/** The controls to show. */
export interface DisplayOptions {
  displayLoop?: boolean;
  displayRestart?: boolean;
  displayPlay?: boolean;
  displayProgress?: boolean;
  displayWarp?: boolean;
}

export type PlayerResult =
  | { status: "created"; notesStatus: SynthReport }
  /** The tune isn't loaded: nobody asked for it yet, or another one has taken its place. */
  | { status: "no-audio-context" }
  /** There is no tune to play. */
  | { status: "loading" }
  | { status: "ok" };

const USUAL_SUBDIVISIONS = 16;
const MOST_SUBDIVISIONS = 64;

/** A load under way. Only the latest one counts. */
interface Load {
  abort: AbortController;
  result: Promise<PlayerResult>;
}

/** Where a change of speed interrupted the music. */
interface Interruption {
  percent: number;
  isStarted: boolean;
}

export class SynthController {
  /** Speed in percent of the written tempo. */
  warp = 100;
  cursorControl: CursorControl | undefined;
  visualObj: ParsedTune | undefined;
  timer: TimingCallbacks | undefined;
  midiBuffer: CreateSynth | undefined;
  options: SynthOptions = {};
  /** Beats per minute at the speed in force. */
  currentTempo: number | undefined;
  control: CreateSynthControl | undefined;
  isLooping = false;
  isStarted = false;
  isLoaded = false;
  /** The fraction of the music that was last reached. */
  percent = 0;
  #load: Load | undefined;
  #interruption: Interruption | undefined;
  #loadedWarp = 100;
  /** Raised when the player is closed from outside: what still waits for it must not sound then. */
  #life = 0;

  get isLoading(): boolean {
    return this.#load !== undefined;
  }

  load(target: string | HTMLElement, cursorControl?: CursorControl, display: DisplayOptions = {}): void {
    const { displayLoop, displayRestart, displayWarp, displayPlay = true, displayProgress = true } = display;
    this.control = new CreateSynthControl(target, {
      loopHandler: displayLoop ? () => this.toggleLoop() : undefined,
      restartHandler: displayRestart ? () => this.restart() : undefined,
      playPromiseHandler: displayPlay ? () => this.play() : undefined,
      progressHandler: displayProgress ? (click) => this.randomAccess(click as MouseEvent) : undefined,
      warpHandler: displayWarp ? (change) => this.onWarp(change) : undefined,
    });
    this.cursorControl = cursorControl;
    this.disable(true);
  }

  /** Loads the tune at once only after something that the user did; else the first play does. */
  async setTune(tune: ParsedTune, userAction: boolean, options: SynthOptions = {}): Promise<PlayerResult> {
    this.#unload();
    this.#interruption = undefined;
    this.visualObj = tune;
    this.options = options;
    this.isLooping = false;
    this.control?.pushLoop(false);
    this.disable(false);
    this.#showSpeed();
    return userAction ? this.go() : { status: "no-audio-context" };
  }

  /** Loads the present tune in place of whatever was being loaded. */
  go(): Promise<PlayerResult> {
    const { visualObj: tune } = this;
    if (!tune) return Promise.resolve({ status: "loading" });
    this.#unload();
    const abort = new AbortController();
    const result = this.#loadTune(tune, abort.signal)
      .catch((error): PlayerResult => {
        if (abort.signal.aborted) return { status: "no-audio-context" };
        throw error;
      })
      .finally(() => {
        if (this.#load?.abort === abort) this.#load = undefined;
      });
    this.#load = { abort, result };
    return result;
  }

  async #loadTune(tune: ParsedTune, signal: AbortSignal): Promise<PlayerResult> {
    const { warp } = this;
    const tempo = this.#tempoOf(tune);
    this.currentTempo = tempo;
    this.control?.setTempo(tempo);
    const synth = new CreateSynth();
    const notesStatus = await synth.init({
      visualObj: tune,
      options: this.options,
      millisecondsPerMeasure: tune.millisecondsPerMeasure(tempo),
    });
    signal.throwIfAborted();
    await synth.prime(signal);
    signal.throwIfAborted();
    this.timer = this.#createTimer(tune, tempo);
    this.midiBuffer = synth;
    this.#loadedWarp = warp;
    this.isLoaded = true;
    this.cursorControl?.onReady?.(this);
    return { status: "created", notesStatus };
  }

  /** The timer knows whole beats per minute only, so the sound takes the same: else they would drift apart. */
  #tempoOf(tune: ParsedTune): number {
    return Math.max(1, Math.round((tune.getBpm() * this.warp) / 100));
  }

  #createTimer(tune: ParsedTune, qpm: number): TimingCallbacks {
    const {
      beatSubdivisions,
      extraMeasuresAtBeginning = 0,
      lineEndAnticipation = 0,
    } = this.cursorControl ?? {};
    const subdivisions = whole(beatSubdivisions, 0);
    const isPossible = subdivisions >= 1 && subdivisions <= MOST_SUBDIVISIONS;
    return new TimingCallbacks(tune, {
      qpm,
      extraMeasuresAtBeginning,
      lineEndAnticipation,
      beatSubdivisions: isPossible ? subdivisions : USUAL_SUBDIVISIONS,
      beatCallback: (beat, beats, time, position) => this.beatCallback(beat, beats, time, position),
      eventCallback: (event) => this.eventCallback(event),
      lineEndCallback: (...lineEnd) => this.lineEndCallback(...lineEnd),
    });
  }

  /** Stops and drops what is loaded or on its way. */
  #unload(): void {
    this.#load?.abort.abort();
    this.#load = undefined;
    this.timer?.stop();
    this.midiBuffer?.stop();
    this.timer = undefined;
    this.midiBuffer = undefined;
    this.isLoaded = false;
    this.isStarted = false;
    this.control?.pushPlay(false);
    this.setProgress(0, 1);
  }

  destroy(): void {
    this.#life++;
    this.#interruption = undefined;
    this.#unload();
  }

  /** Loads the tune if need be. The present one counts, also when it changes meanwhile. */
  async runWhenReady(action: () => void): Promise<PlayerResult> {
    if (!this.visualObj) return { status: "loading" };
    const life = this.#life;
    do {
      const loaded = this.isLoaded || (this.#load?.result ?? this.go());
      await Promise.all([loaded, wakeAudio()]);
      if (life !== this.#life) return { status: "loading" };
    } while (!this.isLoaded);
    action();
    return { status: "ok" };
  }

  /** Plays, or pauses when it plays. */
  play(): Promise<PlayerResult> {
    return this.runWhenReady(() => {
      if (this.isStarted) this.pause();
      else this.#begin();
    });
  }

  /** Sound and cursor run on clocks of their own. Here they begin at the same place. */
  #begin(): void {
    const { midiBuffer: synth, timer } = this;
    if (!synth || !timer) return;
    const position = synth.pausedTimeSec ?? 0;
    this.isStarted = true;
    this.cursorControl?.onStart?.();
    synth.start();
    timer.start(position, "seconds");
    this.control?.pushPlay(true);
  }

  pause(): void {
    if (!this.isLoaded) return;
    this.isStarted = false;
    this.timer?.pause();
    this.midiBuffer?.pause();
    this.control?.pushPlay(false);
  }

  toggleLoop(): void {
    this.isLooping = !this.isLooping;
    this.control?.pushLoop(this.isLooping);
  }

  restart(): void {
    this.seek(0);
  }

  /** Without units the position is a fraction of the music. */
  seek(position: number, units?: ProgressUnits): void {
    this.timer?.setProgress(position, units);
    this.midiBuffer?.seek(position, units);
  }

  /** Goes to the clicked place of the progress bar. */
  randomAccess({ target, clientX }: MouseEvent): Promise<PlayerResult> {
    const bar = (target as Element).closest(".ravix-midi-progress-background") ?? (target as Element);
    const { left, width } = bar.getBoundingClientRect();
    const fraction = Math.min(1, Math.max(0, (clientX - left) / width));
    return this.runWhenReady(() => this.seek(fraction));
  }

  /** Loads the tune at another speed, in percent, and goes on where it was. */
  async setWarp(value: Numeric): Promise<PlayerResult | undefined> {
    const warp = whole(value, 0);
    if (!(warp > 0)) return undefined;
    this.warp = warp;
    if (!this.visualObj) return undefined;
    // Several changes in a row all go on where the first one interrupted the music.
    this.#interruption ??= { percent: this.percent, isStarted: this.isStarted };
    const { percent, isStarted } = this.#interruption;
    const result = await this.go().catch((error) => {
      this.#interruption = undefined;
      this.warp = this.#loadedWarp;
      this.#showSpeed();
      throw error;
    });
    if (result.status !== "created") return result;
    this.#interruption = undefined;
    this.#showSpeed();
    this.seek(percent);
    if (isStarted) this.#begin();
    return result;
  }

  async onWarp({ target }: Event): Promise<void> {
    await this.setWarp((target as HTMLInputElement).value);
    // What can't be a speed doesn't stay in the field.
    this.#showSpeed();
  }

  #showSpeed(): void {
    if (this.visualObj) this.currentTempo = this.#tempoOf(this.visualObj);
    this.control?.setWarp(this.currentTempo ?? 0, this.warp);
  }

  /** The fraction that has been played of so many milliseconds. */
  setProgress(fraction: number, total: number): void {
    this.percent = fraction;
    this.control?.setProgress(fraction, total);
  }

  disable(isDisabled: boolean): void {
    this.control?.disable(isDisabled);
  }

  beatCallback(beat: number, totalBeats: number, totalTime: number, position: CursorPosition): void {
    this.setProgress(totalBeats > 0 ? beat / totalBeats : 0, totalTime);
    this.cursorControl?.onBeat?.(beat, totalBeats, totalTime, position);
  }

  /** Without an event the timer has reached the end, and asks whether to go on. */
  eventCallback(event?: TimedEvent): "continue" | undefined {
    if (!event) return this.finished();
    this.cursorControl?.onEvent?.(event);
    return undefined;
  }

  lineEndCallback(lineEnd: LineEnd, event: TimingRecord | undefined, info: LineEndInfo): void {
    this.cursorControl?.onLineEnd?.(lineEnd, event, info);
  }

  finished(): "continue" | undefined {
    this.midiBuffer?.finished();
    if (this.isLooping) {
      this.midiBuffer?.start();
      this.timer?.start(0);
      return "continue";
    }
    this.timer?.stop();
    if (!this.isStarted) return undefined;
    this.isStarted = false;
    this.control?.pushPlay(false);
    this.cursorControl?.onFinished?.();
    this.setProgress(0, 1);
    return undefined;
  }

  /** The address of the music as a WAV file, for the caller to revoke. */
  getUrl(): string {
    if (!this.midiBuffer) throw new Error("No rendered audio");
    return this.midiBuffer.download();
  }

  /** Saves the music as a WAV file. */
  download(name = "output.wav"): void {
    const link = document.createElement("a");
    link.href = this.getUrl();
    link.download = name;
    link.hidden = true;
    document.body.append(link);
    link.click();
    link.remove();
    URL.revokeObjectURL(link.href);
  }
}
