/** Turns a model into the events that a synthesizer plays. */
import type { MusicModel } from "../../model/model-types";
import { swingTime } from "../../model/swing";
import type { AudioTime, MidiPitch, PlaybackSeconds } from "../../model/units";

/** How a program sounds; a sampled voice knows by the program alone. */
export interface VoiceProfile {
  program?: number;
  w?: OscillatorType;
  /** Attack and release in seconds, detuning in cents, and a factor for the level. */
  a?: number;
  r?: number;
  d?: number;
  g?: number;
}

export interface PlaybackEvent {
  /** From the start of the queue; once handed to a voice, on the audio clock. */
  t0: PlaybackSeconds | AudioTime;
  dur: PlaybackSeconds;
  midi: MidiPitch;
  /** 0 to 1. */
  vel: number;
  track: number;
  isDrums: boolean;
  program: number;
  v?: VoiceProfile;
  /** A short note of a played ornament. */
  ornament?: boolean;
  ornamentRelease?: PlaybackSeconds | undefined;
}

export interface PreparationOptions {
  /** Quarter notes per minute; used when above 0. */
  tempoOverride?: number;
  startOffset?: PlaybackSeconds;
  /** Counts when above 0. */
  endOffset?: PlaybackSeconds;
  /** Only `false` leaves drums out. */
  includeDrums?: boolean;
  /** Percent; 50 is straight. */
  swing?: number;
  onProgress?(stage: string, done: number, total: number): void;
}

/** Where in the piece a playback begins and ends. */
export interface PlaybackSpan {
  /** Playback seconds for one source second. */
  scale: number;
  duration: PlaybackSeconds;
  startOffset: PlaybackSeconds;
  endOffset: PlaybackSeconds;
}

export interface EventProgress {
  processed: number;
  total: number;
}

const NOTES_PER_REPORT = 256;
/** Notes that touch an edge by less only do so by rounding. */
const ROUNDING = 1e-9;

export function playbackSpan(
  model: Pick<MusicModel, "tempo" | "duration">,
  { tempoOverride = 0, startOffset = 0, endOffset = 0 }: PreparationOptions,
): PlaybackSpan {
  const scale = tempoOverride > 0 ? model.tempo / tempoOverride : 1;
  const duration = model.duration * scale;
  return {
    scale,
    duration,
    startOffset: Math.max(0, Math.min(duration, startOffset)),
    endOffset: endOffset > 0 ? Math.min(endOffset, duration) : duration,
  };
}

/** In the model's order. Reports every 256 notes, where whoever drives it may pause or give up. */
export function* playbackEvents(
  model: MusicModel,
  options: PreparationOptions = {},
  voice: (program: number) => VoiceProfile = (program) => ({ program }),
): Generator<EventProgress, PlaybackEvent[]> {
  const { scale, startOffset, endOffset } = playbackSpan(model, options);
  const { swing = 50, includeDrums = true } = options;
  const profiles = new Map<number, VoiceProfile>();
  const events: PlaybackEvent[] = [];
  let processed = 0;
  for (const note of model.notes) {
    processed += 1;
    if (processed % NOTES_PER_REPORT === 0) yield { processed, total: model.notes.length };
    if (note.velocity <= 0 || (note.isDrums && !includeDrums)) continue;

    const from = swingTime(note.time, model, swing) * scale;
    const full = swingTime(note.time + note.duration, model, swing) * scale;
    const to = from + (full - from) * (note.gate ?? 1);
    if (to <= startOffset + ROUNDING || from >= endOffset - ROUNDING) continue;
    const start = Math.max(from, startOffset);
    const end = Math.min(to, endOffset);
    if (end <= start) continue;

    const program = note.program || 0;
    const v = profiles.get(program) ?? voice(program);
    profiles.set(program, v);
    events.push({
      t0: start - startOffset,
      dur: end - start,
      midi: note.midi,
      vel: note.velocity,
      track: note.track,
      isDrums: note.isDrums === true,
      v,
      program,
      ornament: note.ornament === true,
      ornamentRelease: note.ornamentRelease,
    });
  }
  return events;
}
