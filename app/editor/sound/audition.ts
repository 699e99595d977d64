/**
 * Sounds the notes that are clicked or dragged. Each preview cuts the one before, and whatever stops the music, opens
 * another document or asks for other notes ends one that hasn't begun.
 */
import { ensureTrackerAudio, musicalError } from "../editing";
import type { ModelNote, MusicModel, Track } from "../model/model-types";
import { type AuditionKind, errorMessage } from "../platform";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import type { PlaybackEvent } from "./engine/events";
import { createSynth } from "./engine/sampled-synth";
import { MASTER_GAIN } from "./engine/synth-graph";

/** Notes of one preview. */
export const GRAPHIC_AUDITION_LIMIT = 16;

/** A note with everything that decides its sound, and its place to tell it from others. */
export type AuditionNote = Required<
  Pick<ModelNote, "midi" | "program" | "isDrums" | "track" | "velocity" | "time" | "duration">
>;

interface Clock {
  readonly currentTime: number;
}

export interface AuditionSynth {
  readonly ctx: Clock;
  readonly disposed: boolean;
  readonly master: {
    readonly gain: { setTargetAtTime(level: number, time: number, glide: number): unknown };
  };
  readonly sampleVoices: ReadonlySet<{ gmRelease(immediate?: boolean): void }>;
  sampleNote(event: PlaybackEvent): { sources: readonly { readonly gmMeta: { readonly release: number } }[] };
  dispose(): void;
}

export interface AuditionSurroundings<Context extends Clock> {
  /** Waits until samples can sound. */
  audio(): Promise<Context>;
  /** Another value when music was started or stopped, or another document opened. */
  moment(): string;
  createSynth(context: Context): AuditionSynth;
  /** Lets the transport silence the preview. */
  keep(synth: AuditionSynth | undefined): void;
  refuse(message: string): void;
}

/** From one preview of a drag to the next, in milliseconds. */
const SHORTEST_PAUSE = 65;
/** Seconds. */
const AHEAD = 0.015;
const LENGTH = 0.5;
const GLIDE = 0.008;
/** How long a preview's synthesizer waits for the next one, beyond what its notes need to fade. */
const REST = 2.3;
const SHORTEST_REST = 2.4;

/**
 * What the notes sound like. With `destinationTrack` they are on their way to another voice, whose sound counts before
 * their own.
 */
export function graphicalAuditionNotes(
  notes: readonly (Partial<ModelNote> | undefined)[],
  { tracks }: { readonly tracks: readonly Track[] } = { tracks: [] },
  { destinationTrack = false }: { destinationTrack?: boolean } = {},
): AuditionNote[] {
  const found = new Map<string, AuditionNote>();
  for (const note of notes) {
    if (found.size >= GRAPHIC_AUDITION_LIMIT) break;
    const { midi = Number.NaN, track = 0, velocity = 0.8, time = 0, duration = LENGTH } = note ?? {};
    if (!(midi >= 0 && midi <= 127)) continue;
    const voice = tracks.find(({ index }) => index === track);
    const programs = destinationTrack ? [voice?.program, note?.program] : [note?.program, voice?.program];
    const program = programs.find((number) => number !== undefined) ?? 0;
    const isDrums = (destinationTrack ? voice?.isDrums : (note?.isDrums ?? voice?.isDrums)) === true;
    const key = [track, midi, program, isDrums].join();
    if (found.has(key)) continue;
    found.set(key, {
      midi,
      program,
      isDrums,
      track,
      velocity: Math.max(0, Math.min(1, velocity)),
      time,
      duration,
    });
  }
  return [...found.values()];
}

export function createAudition<Context extends Clock>(page: AuditionSurroundings<Context>) {
  let serial = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let cleanup: ReturnType<typeof setTimeout> | undefined;
  /** Tells whoever asked for the preview whether it sounds. */
  let pending: ((started: boolean) => void) | undefined;
  let synth: AuditionSynth | undefined;
  let lastStarted = Number.NEGATIVE_INFINITY;
  let lastDestination = "";
  let lastNotes: readonly AuditionNote[] = [];
  let scheduled = 0;
  let cancelled = 0;

  function settle(started: boolean): void {
    pending?.(started);
    pending = undefined;
  }

  /** True when the notes sound. Not `immediate` while the pointer moves: then the latest notes wait for a pause. */
  function request(
    notes: readonly AuditionNote[],
    { immediate = true }: { immediate?: boolean } = {},
  ): Promise<boolean> {
    serial += 1;
    clearTimeout(timer);
    timer = undefined;
    settle(false);
    const wanted = notes.slice(0, GRAPHIC_AUDITION_LIMIT);
    if (wanted.length === 0) return Promise.resolve(false);
    const [own, moment] = [serial, page.moment()];
    const isCurrent = () => own === serial && moment === page.moment();
    const start = async () => {
      timer = undefined;
      const started = await sound(wanted, isCurrent);
      if (own === serial) settle(started);
    };
    const wait = immediate ? 0 : SHORTEST_PAUSE - (performance.now() - lastStarted);
    return new Promise((resolve) => {
      pending = resolve;
      if (wait > 0) timer = setTimeout(start, wait);
      else void start();
    });
  }

  async function sound(notes: readonly AuditionNote[], isCurrent: () => boolean): Promise<boolean> {
    try {
      const context = await page.audio();
      if (!isCurrent()) return false;
      play(notes, context);
      return true;
    } catch (error) {
      if (isCurrent()) page.refuse(`General MIDI: ${errorMessage(error)}`);
      return false;
    }
  }

  function play(notes: readonly AuditionNote[], context: Context): void {
    if (synth?.disposed !== false || synth.ctx !== context) {
      synth?.dispose();
      synth = page.createSynth(context);
      page.keep(synth);
    }
    const own = synth;
    clearTimeout(cleanup);
    for (const voice of [...own.sampleVoices]) voice.gmRelease(true);
    const now = context.currentTime;
    own.master.gain.setTargetAtTime(MASTER_GAIN / Math.sqrt(notes.length), now, GLIDE);
    const sources = notes.flatMap(
      ({ midi, program, isDrums, track, velocity }) =>
        own.sampleNote({ t0: now + AHEAD, dur: LENGTH, midi, vel: velocity, program, isDrums, track })
          .sources,
    );
    lastStarted = performance.now();
    lastNotes = notes;
    scheduled += 1;
    const fade = Math.max(0, ...sources.map(({ gmMeta }) => gmMeta.release));
    cleanup = setTimeout(silence, Math.max(SHORTEST_REST, fade + REST) * 1000);
  }

  function silence(): void {
    clearTimeout(cleanup);
    cleanup = undefined;
    if (!synth) return;
    synth.dispose();
    synth = undefined;
    page.keep(undefined);
  }

  return {
    request,
    /** The first place that a new click or drag reaches sounds, even if it was the last one heard. */
    beginGesture(_kind: AuditionKind) {
      lastDestination = "";
    },
    /** Sounds where a drag has arrived: nothing for movements within one place. */
    destination(
      kind: AuditionKind,
      notes: readonly ModelNote[],
      data?: Pick<MusicModel, "tracks">,
      options?: { destinationTrack?: boolean },
    ) {
      const reached = graphicalAuditionNotes(notes, data, options);
      const places = reached.map(({ track, midi, program, time, duration }) =>
        [track, midi, program, time.toFixed(6), duration.toFixed(6)].join(),
      );
      const key = `${kind}:${places.join(";")}`;
      if (key === lastDestination) return;
      lastDestination = key;
      void request(reached, { immediate: false });
    },
    /** Ends what sounds and what waits to. */
    cancel() {
      serial += 1;
      clearTimeout(timer);
      timer = undefined;
      if (pending) cancelled += 1;
      settle(false);
      silence();
    },
    inspect: () => ({
      scheduled,
      cancelled,
      pending: pending !== undefined,
      queued: timer !== undefined,
      notes: lastNotes.map((note) => ({ ...note })),
      voices: synth?.sampleVoices.size ?? 0,
      limit: GRAPHIC_AUDITION_LIMIT,
    }),
  };
}

const audition = createAudition({
  audio: ensureTrackerAudio,
  moment: () => `${transport.transportGeneration}:${Velmora.session}`,
  // No mixer: a muted voice is heard as well.
  createSynth: (context) => createSynth(context, { mix: {} }),
  keep(synth) {
    transport.previewSynth = synth;
  },
  refuse: musicalError,
});

export const requestGraphicalAudition = audition.request;
export const beginGraphicalAuditionGesture = audition.beginGesture;
export const auditionGraphicalDestination = audition.destination;
export const cancelGraphicalAudition = (): void => audition.cancel();
export const inspectGraphicalAudition = audition.inspect;

/** One note with the sound of its voice. `voice` may be a note or a track. */
export function playNoteWithABC(
  midi: number,
  program = 0,
  voice: Partial<Pick<ModelNote, "isDrums" | "velocity" | "track"> & Pick<Track, "index">> = {},
): Promise<boolean> {
  const { isDrums = false, velocity, index, track } = voice;
  const note = {
    midi,
    program,
    isDrums,
    track: index ?? track ?? 0,
    ...(velocity !== undefined && { velocity }),
  };
  return requestGraphicalAudition(graphicalAuditionNotes([note]));
}
