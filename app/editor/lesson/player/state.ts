/** The lesson of this page, and the one record of what its player does. */
import { type LessonOptions, parse } from "../core/parameters";
import type { LessonData, LessonTrack, ScoreKey } from "../types";
import type { MusicNote, MusicRow, SoundingMusic, WrittenMusic } from "./music";
import { readVoices, soundingMusic, writtenMusic } from "./music";

const NOTHING: LessonData = {
  annotations: [],
  title: "",
  abc: "",
  duration: 0,
  tracks: [],
  notes: [],
  slots: [],
  notation: { tuneIndex: 0 },
  geometry: {},
  soundbank: { format: "abc-sf2-subset-1", name: "", frames: 0, bytes: 0, presets: [], samples: [] },
  soundSettings: {},
  credits: "",
  defaults: { ornaments: true, lang: "en", theme: "ivory", voice: "", "loop-end": 0 },
};

interface Lesson {
  data: LessonData;
  written: WrittenMusic;
  sounding: SoundingMusic;
}

function lessonOf(data: LessonData): Lesson {
  const written = writtenMusic(data);
  return { data, written, sounding: soundingMusic(written, data.defaults.ornaments !== false) };
}

/** Without any music until the page has read it. */
export const lesson: Lesson = lessonOf(NOTHING);

export interface PlayedError {
  /** 1 is the first since the last reset. */
  readonly number: number;
  readonly time: number;
  readonly track: number | undefined;
  readonly pitch: number;
  readonly expected: readonly number[];
  /** Where it stands on the score. */
  readonly key: ScoreKey;
}

/** A stepped or answered row that the diagrams play again. */
export interface Pulse {
  readonly notes: readonly MusicNote[];
  /** Lesson seconds, then milliseconds of the page's clock. */
  readonly origin: number;
  readonly started: number;
}

/** A note that the student asked to hear. */
export interface AuditionVoice {
  note: MusicNote;
  /** Absent until it sounds; seconds of the audio clock. */
  startedAt?: number;
  /** The pointer was lifted before it sounded. */
  releaseRequested?: boolean;
  releaseTimer?: ReturnType<typeof setTimeout>;
  endTimer?: ReturnType<typeof setTimeout>;
  release?: (immediate?: boolean) => void;
}

export const player = {
  options: parse({}),
  /** Those of the mode; `index` equals their number when none is left. */
  rows: [] as readonly MusicRow[],
  index: 0,
  /** Lesson seconds. */
  position: 0,
  playing: false,
  /** Play was asked for, and its sounds are being prepared. */
  starting: false,
  /** `offset` of the lesson sounds at `origin` of the audio clock. */
  offset: 0,
  origin: 0,
  /** The next row that the scheduler takes. */
  nextAudio: 0,
  /** Raised by every silence: a sound that was asked for earlier is no longer wanted. */
  generation: 0,
  errors: [] as PlayedError[],
  /** Pitches of the current row that were answered. */
  accepted: new Set<number>(),
  /** Physical keys, and MIDI notes with their channel. */
  held: new Set<string>(),
  midiHeld: new Set<string>(),
  /** By what pressed them. */
  auditions: new Map<string, AuditionVoice>(),
  pulse: undefined as Pulse | undefined,
  consoleOpen: false,
};

export function openLesson(data: LessonData): void {
  Object.assign(lesson, lessonOf(data));
  player.options = parse({}, data.defaults);
}

/** After a change of the ornament switch. */
export function refreshSoundingMusic(): void {
  const { ornaments } = player.options;
  if (lesson.sounding.ornaments !== ornaments) lesson.sounding = soundingMusic(lesson.written, ornaments);
}

// ---------------------------------------------------------------- voices

export const voiceIds = (): ReadonlySet<string> =>
  new Set(lesson.data.tracks.map(({ voiceId }) => String(voiceId)));

/** The one that anchors the score. */
export function followedTrack(
  { voice }: Pick<LessonOptions, "voice"> = player.options,
): LessonTrack | undefined {
  const { tracks } = lesson.data;
  return tracks.find(({ voiceId }) => String(voiceId) === voice) ?? tracks[0];
}

/** All that are practised, in the order of the lesson. */
export function selectedTracks(options: Pick<LessonOptions, "voice" | "voices"> = player.options): number[] {
  const { tracks } = lesson.data;
  const followed = followedTrack(options);
  if (!options.voices) return followed ? [followed.index] : [];
  const voices = readVoices(options.voices, voiceIds()) ?? [];
  return tracks.filter(({ voiceId }) => voices.includes(String(voiceId))).map(({ index }) => index);
}

// ---------------------------------------------------------------- the current moment

export const isExercise = ({ mode }: Pick<LessonOptions, "mode"> = player.options): boolean =>
  mode === "keyboard" || mode === "midi";

/** Where what is played begins and ends. */
export const beginning = (): number => (player.options.loop ? player.options["loop-start"] : 0);
export const boundary = (): number =>
  player.options.loop ? player.options["loop-end"] : lesson.data.duration;

export const currentRow = (): MusicRow | undefined => player.rows[player.index];
