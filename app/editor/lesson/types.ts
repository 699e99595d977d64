/** The records that a lesson is written as, and that its player reads. Times are seconds at the exported tempo. */

import type { LanguageCode } from "../languages/languages";
import type { OrnamentSpan } from "../model/model-types";
import type { MidiPitch } from "../model/units";
import type { Preset } from "../sound/bank/sound-bank";
import type { Annotation } from "../state/annotations";

/** First and last character of a written note or rest in the text, joined by ":". */
export type ScoreKey = string;

export interface LessonNote {
  time: number;
  duration: number;
  midi: MidiPitch;
  track: number;
  key: ScoreKey;
  /** Those of its tied continuations and of every visit of a repeat, in order. */
  scoreKeys: readonly ScoreKey[];
  /** The number of the kit on drums. */
  program: number;
  /** 0 to 1. */
  velocity: number;
  /** Share of the duration that sounds. */
  gate: number;
  isDrums: boolean;
  /** Stretches the fixed times of its ornaments. */
  ornamentScale: number;
  ornaments?: OrnamentSpan[];
}

/** When a written note or rest is reached. */
export interface LessonSlot {
  track: number;
  time: number;
  end: number;
  key: ScoreKey;
}

/** A voice, with all that "&" adds to it. */
export interface LessonTrack {
  index: number;
  voiceId: string;
  name: string;
  isDrums: boolean;
  program: number;
}

/** `dx` and `dy` in units of the drawing at its own size, from the middle of the note's heads. */
export interface NoteAnchor {
  start: number;
  dx: number;
  dy: number;
}

export interface LessonAnnotation extends Annotation {
  /** The nearest note, for a mark that no note holds. */
  lessonAnchor?: NoteAnchor;
}

export interface BankSubset {
  format: "abc-sf2-subset-1";
  name: string;
  /** Points of all samples together, and their bytes. */
  frames: number;
  bytes: number;
  presets: readonly Preset[];
  samples: readonly SampleBlock[];
}

/** `pcm`: little-endian 32-bit floats in base64. */
export interface SampleBlock {
  offset: number;
  length: number;
  pcm: string;
}

export interface LessonDefaults {
  ornaments: boolean;
  lang: LanguageCode;
  theme: string;
  voice: string;
  "loop-end": number;
}

export interface LessonData {
  annotations: readonly LessonAnnotation[];
  title: string;
  /** The whole tune book. */
  abc: string;
  duration: number;
  tracks: readonly LessonTrack[];
  /** By time and voice. */
  notes: readonly LessonNote[];
  /** By time. */
  slots: readonly LessonSlot[];
  /** The tune of the book that the lesson is about. */
  notation: { tuneIndex: number };
  /** Empty in the file; the player notes there where it has drawn what. */
  geometry: Record<ScoreKey, unknown>;
  soundbank: BankSubset;
  soundSettings: { reverb?: number; chorus?: number };
  credits: string;
  defaults: LessonDefaults;
}

/** How the lesson stands in its file. */
export interface LessonEnvelope {
  format: "abc-lesson-gzip-1";
  /** Length of the lesson's JSON text in 16-bit units, and in UTF-8. */
  characters: number;
  uncompressedBytes: number;
  /** The text's gzip stream in base64. */
  payload: string;
}
