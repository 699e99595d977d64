/** Renders a tune from recorded samples into one buffer, and plays that. */
import { type MeterNumbers, meterNumbers } from "../../meter";
import { whole } from "../../sequence/midi-settings";
import type { Numeric } from "../../sequence/stream";
import type { AudioOptions } from "../../tracks/options";
import type { FlattenedSequence } from "../../tracks/track";
import type { ParsedTune } from "../../tune-record";
import { activeAudioContext, registerAudioContext, supportsAudio, wakeAudio } from "./audio-context";
import { findSample, loadSamples, type SynthReport } from "./load-samples";
import { applySwing, buildNoteMap, groupNotes, type NoteMap, trackPanPositions } from "./note-map";
import { renderNoteSamples } from "./render-group";
import { DEFAULT_SAMPLES, gainOf, leadInsOf } from "./sample-locations";
import { wavObjectUrl } from "./wav";

const USUAL_FADE = 200;
/** The rendered sound of both channels, as in the editor's WAV export. */
const MOST_BUFFER_BYTES = 268_435_456;
/** Milliseconds of work between two turns of the page. */
const SLICE = 16;

const UNSUPPORTED = "MIDI is not supported in this browser.";
const NOTHING_TO_PLAY = "Must pass in either a visualObj or a sequence";

export interface SynthOptions extends AudioOptions {
  /** Where the samples are. */
  soundFontUrl?: string;
  soundFontVolumeMultiplier?: Numeric;
  /** Milliseconds that each instrument's samples need to speak. */
  programOffsets?: Readonly<Record<string, number>>;
  /** Milliseconds that a note goes on fading behind its end. */
  fadeLength?: Numeric;
  /** Milliseconds taken from the end of each note. */
  noteEnd?: Numeric;
  /** In percent: above 50 the notes between two beats come late. */
  swing?: Numeric;
  /** May change the notes before they are rendered. */
  sequenceCallback?(noteMap: NoteMap, context: unknown): unknown;
  callbackContext?: unknown;
  onEnded?(context: unknown): void;
}

/** A tune's tracks, or some made by hand. */
export type PlayableSequence = Pick<FlattenedSequence, "tracks" | "totalDuration"> &
  Partial<FlattenedSequence>;

export interface SynthParams {
  audioContext?: AudioContext;
  /** Told in short texts what the synthesizer does. */
  debugCallback?(text: string, value?: unknown): void;
  options?: SynthOptions | undefined;
  visualObj?: ParsedTune;
  sequence?: PlayableSequence;
  millisecondsPerMeasure?: number | undefined;
}

export type PrimeResult = { status: AudioContextState; duration: number } | { status: "empty"; seconds: 0 };
export type SeekUnits = "seconds" | "beats" | "percent";

export class CreateSynth {
  /** Unknown until the platform was asked. */
  audioBufferPossible: boolean | undefined;
  directSource: AudioBufferSourceNode[] = [];
  /** Clock time at which position 0 sounded. */
  startTimeSec: number | undefined;
  pausedTimeSec: number | undefined;
  /** The rendered sound, or nothing. */
  audioBuffers: AudioBuffer[] = [];
  /** Seconds, the last fade included. */
  duration: number | undefined;
  isRunning = false;
  options: SynthOptions = {};
  pickupLength = 0;

  debugCallback: SynthParams["debugCallback"];
  soundFontUrl = DEFAULT_SAMPLES;
  soundFontVolumeMultiplier = 1;
  programOffsets: Readonly<Record<string, number>> = {};
  fadeLength = USUAL_FADE;
  noteEnd = 0;
  pan: SynthOptions["pan"];
  /** Whole notes in a measure. */
  meterSize = 1;
  flattened: PlayableSequence | undefined;
  millisecondsPerMeasure = 1000;
  beatsPerMeasure = 4;
  sequenceCallback: SynthOptions["sequenceCallback"];
  callbackContext: unknown;
  onEnded: SynthOptions["onEnded"];
  meterFraction: MeterNumbers = { num: 1, den: 1 };

  /** Reads the music and loads the samples that it needs. */
  async init(params: SynthParams = {}): Promise<SynthReport> {
    registerAudioContext(params.audioContext);
    this.debugCallback = params.debugCallback;
    this.#debug("init called");
    this.audioBufferPossible = supportsAudio();
    if (!this.audioBufferPossible) {
      console.warn(UNSUPPORTED);
      this.#debug(UNSUPPORTED);
      throw { status: "NotSupported", message: UNSUPPORTED };
    }
    this.#readOptions(params.options ?? this.options);
    const flattened = this.#readMusic(params);
    const report = await loadSamples(
      buildNoteMap(flattened.tracks),
      this.soundFontUrl,
      this.#context(),
      this.#debug,
    );
    this.#debug("resolve init");
    return report;
  }

  #readOptions(options: SynthOptions): void {
    this.options = options;
    const location = options.soundFontUrl ?? DEFAULT_SAMPLES;
    this.soundFontUrl = location.endsWith("/") ? location : `${location}/`;
    this.soundFontVolumeMultiplier = Number(options.soundFontVolumeMultiplier ?? gainOf(this.soundFontUrl));
    this.programOffsets = options.programOffsets ?? leadInsOf(this.soundFontUrl);
    this.fadeLength = Math.max(0, whole(options.fadeLength, USUAL_FADE));
    this.noteEnd = whole(options.noteEnd, 0);
    this.pan = options.pan;
    this.sequenceCallback = options.sequenceCallback;
    this.callbackContext = options.callbackContext;
    this.onEnded = options.onEnded;
  }

  #readMusic({ visualObj: tune, sequence, millisecondsPerMeasure }: SynthParams): PlayableSequence {
    const flattened = tune?.setUpAudio(this.options) ?? sequence;
    if (!flattened) throw new Error(NOTHING_TO_PLAY);
    this.flattened = flattened;
    this.meterFraction = tune ? meterNumbers(tune.getMeter()) : { num: 1, den: 1 };
    this.meterSize = this.meterFraction.num / this.meterFraction.den;
    this.pickupLength = tune?.getPickupLength() ?? 0;
    this.beatsPerMeasure = tune?.getBeatsPerMeasure() ?? 4;
    this.millisecondsPerMeasure =
      millisecondsPerMeasure || (tune?.millisecondsPerMeasure(flattened.tempo) ?? 1000);
    return flattened;
  }

  /** Renders the whole music into one buffer. Stops when it is no longer wanted. */
  async prime(signal?: AbortSignal): Promise<PrimeResult> {
    this.#debug("prime called");
    const context = this.#context();
    if (!this.flattened) throw new Error(NOTHING_TO_PLAY);
    const secondsPerWholeNote = this.millisecondsPerMeasure / 1000 / this.meterSize;
    const length = this.flattened.totalDuration * secondsPerWholeNote;
    const duration = length + this.fadeLength / 1000;
    const frames = Math.floor(context.sampleRate * duration);
    if (frames * 2 * Float32Array.BYTES_PER_ELEMENT > MOST_BUFFER_BYTES) {
      throw new Error("Audio exceeds the audio-buffer safety limit");
    }
    this.stop();
    // The old sound goes before the new one takes its memory.
    this.audioBuffers = [];
    if (!(length > 0)) return { status: "empty", seconds: 0 };
    this.duration = duration;

    const began = performance.now();
    this.#debug(`sampleRate = ${context.sampleRate}`);
    this.#debug(`totalSamples = ${frames}`);
    const sound = context.createBuffer(2, frames, context.sampleRate);
    await this.#render(sound, secondsPerWholeNote, signal);
    this.audioBuffers = [sound];
    this.#debug(`creationTime = ${Math.floor(performance.now() - began)}ms`);
    // Without a click the context may never run, and the sound is ready all the same.
    wakeAudio().catch((error) => this.#debug("The audio context doesn't run", error));
    return { status: context.state, duration };
  }

  async #render(sound: AudioBuffer, secondsPerWholeNote: number, signal?: AbortSignal): Promise<void> {
    const noteMap = buildNoteMap(this.flattened?.tracks ?? []);
    const { swing } = this.options;
    if (swing !== undefined) applySwing(noteMap, swing, this.meterFraction, this.pickupLength);
    this.sequenceCallback?.(noteMap, this.callbackContext);
    const groups = groupNotes(noteMap, trackPanPositions(noteMap.length, this.pan), secondsPerWholeNote);
    const leadIns = new Map(Object.entries(this.programOffsets));
    const rest = pageTurns(signal);
    for (const [key, group] of groups) {
      for (const _ of group.starts) this.#debug(`noteMapTrack ${key}`);
      const sample = await findSample(this.soundFontUrl, group, this.#debug);
      signal?.throwIfAborted();
      if (!sample) continue;
      const settings = {
        secondsPerWholeNote,
        multiplier: this.soundFontVolumeMultiplier,
        leadIn: (leadIns.get(sample.instrument) ?? 0) / 1000,
        fade: this.fadeLength / 1000,
        noteEnd: this.noteEnd / 1000,
      };
      await renderNoteSamples(sound, group, sample.audioBuffer, settings, rest);
      this.#debug(`placeNote: ${sample.instrument}:${sample.name}`);
    }
  }

  start(): void {
    const context = this.#context();
    this.#debug("start called");
    if (this.isRunning || this.audioBuffers.length === 0) return;
    this.#playFrom(this.pausedTimeSec || 0, context);
    this.#debug("MIDI STARTED", this.startTimeSec);
  }

  resume(): void {
    this.start();
  }

  /** Answers with the position in seconds, which the next start goes on from. */
  pause(): number | undefined {
    this.#context();
    this.#debug("pause called");
    if (this.isRunning) this.pausedTimeSec = this.stop();
    return this.pausedTimeSec;
  }

  /** The units are "seconds", "beats", or else a fraction of the music without its last fade. */
  seek(position: number, units?: SeekUnits): void {
    const context = this.#context();
    const seconds = this.#inSeconds(position, units);
    this.#debug(`seek called sec=${seconds}`);
    if (!this.isRunning) {
      this.pausedTimeSec = seconds;
      return;
    }
    this.stop();
    this.#playFrom(seconds, context);
  }

  #inSeconds(position: number, units?: SeekUnits): number {
    const { duration = 0 } = this;
    let seconds = position * (duration - this.fadeLength / 1000);
    if (units === "seconds") seconds = position;
    else if (units === "beats")
      seconds = (position * this.millisecondsPerMeasure) / this.beatsPerMeasure / 1000;
    return Math.min(duration, Math.max(0, seconds));
  }

  #playFrom(position: number, context: AudioContext): void {
    this.isRunning = true;
    this.pausedTimeSec = undefined;
    this.startTimeSec = context.currentTime - position;
    for (const buffer of this.audioBuffers) {
      const source = context.createBufferSource();
      source.buffer = buffer;
      source.connect(context.destination);
      source.onended = () => {
        this.directSource = this.directSource.filter((playing) => playing !== source);
        this.onEnded?.(this.callbackContext);
      };
      source.start(0, position);
      this.directSource.push(source);
    }
  }

  /** Answers with the position that was reached. */
  stop(): number {
    this.isRunning = false;
    this.pausedTimeSec = undefined;
    for (const source of this.directSource) {
      try {
        source.stop();
      } catch (error) {
        console.log("direct source didn't stop:", error);
      }
    }
    this.directSource = [];
    return (activeAudioContext()?.currentTime ?? 0) - (this.startTimeSec ?? Number.NaN);
  }

  /** The music has run out. The last notes may still fade. */
  finished(): void {
    this.startTimeSec = undefined;
    this.pausedTimeSec = undefined;
    this.isRunning = false;
  }

  /** The address of a WAV file, for the caller to revoke. */
  download(): string {
    return wavObjectUrl(this);
  }

  getAudioBuffer(): AudioBuffer | undefined {
    return this.audioBuffers[0];
  }

  getIsRunning(): boolean {
    return this.isRunning;
  }

  /** Fails until `init` has found that the platform can play. */
  #context(): AudioContext {
    const context = this.audioBufferPossible ? activeAudioContext() : undefined;
    if (!context) throw new Error(UNSUPPORTED);
    return context;
  }

  readonly #debug = (text: string, value?: unknown): void => {
    if (value === undefined) this.debugCallback?.(text);
    else this.debugCallback?.(text, value);
  };
}

/** Gives the page its turn when it has waited long enough, and asks then whether the work is still wanted. */
function pageTurns(signal?: AbortSignal): () => Promise<void> | undefined {
  let end = performance.now() + SLICE;
  const turn = async () => {
    await new Promise<void>((resolve) => {
      // Unlike a timer, a message also comes quickly in a hidden page.
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => {
        port1.close();
        resolve();
      };
      port2.postMessage(0);
    });
    signal?.throwIfAborted();
    end = performance.now() + SLICE;
  };
  return () => (performance.now() < end ? undefined : turn());
}
