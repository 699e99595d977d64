/** The music of a lesson, ordered for the questions that the player asks while it plays. */
import { realize } from "../../model/ornaments";
import { groups, type Row } from "../core/rows";
import type { LessonData, LessonNote, LessonSlot, ScoreKey } from "../types";
import { type Timeline, timeline } from "./timeline";

/** With the place of its written element, which tells the chords of an arpeggio apart. */
export interface MusicNote extends LessonNote {
  sourceStart: number;
  sourceEnd: number;
  /** A short note of a played ornament, and its longest fade. */
  ornament?: boolean;
  ornamentRelease?: number;
}

export type MusicRow = Row<MusicNote>;

type NotesByTrack = ReadonlyMap<number, Timeline<MusicNote>>;

/** The music as it is written. */
export interface WrittenMusic {
  readonly notes: readonly MusicNote[];
  readonly rows: readonly MusicRow[];
  readonly notesOf: NotesByTrack;
  readonly slotsOf: ReadonlyMap<number, Timeline<LessonSlot>>;
  /** Notes that a written element sounds or continues. */
  readonly notesAt: ReadonlyMap<ScoreKey, readonly MusicNote[]>;
  readonly trackAt: ReadonlyMap<ScoreKey, number>;
}

/** The music as it sounds, with or without its ornaments. */
export interface SoundingMusic {
  readonly ornaments: boolean;
  readonly rows: readonly MusicRow[];
  readonly notesOf: NotesByTrack;
}

export function writtenMusic({ notes: lessonNotes, slots, tracks }: LessonData): WrittenMusic {
  const notes = lessonNotes.map((note): MusicNote => {
    const [sourceStart = 0, sourceEnd = 0] = note.key.split(":").map(Number);
    return { ...note, sourceStart, sourceEnd };
  });
  const notesAt = new Map<ScoreKey, MusicNote[]>();
  for (const note of notes) {
    for (const key of new Set([note.key, ...note.scoreKeys])) {
      const known = notesAt.get(key);
      if (known) known.push(note);
      else notesAt.set(key, [note]);
    }
  }
  const slotsByTrack = grouped(slots);
  return {
    notes,
    rows: groups(notes),
    notesOf: byTrack(notes),
    slotsOf: new Map(
      tracks.map(({ index }) => [index, timeline(slotsByTrack.get(index) ?? [], ({ end }) => end)]),
    ),
    notesAt,
    trackAt: new Map(slots.map(({ key, track }) => [key, track])),
  };
}

export const played = (notes: readonly MusicNote[], ornaments: boolean): readonly MusicNote[] =>
  ornaments ? realize(notes) : notes;

export function soundingMusic(music: WrittenMusic, ornaments: boolean): SoundingMusic {
  const notes = played(music.notes, ornaments);
  if (notes === music.notes) return { ornaments, rows: music.rows, notesOf: music.notesOf };
  return { ornaments, rows: groups(notes), notesOf: byTrack(notes) };
}

function grouped<Item extends { readonly track: number }>(items: readonly Item[]): Map<number, Item[]> {
  const tracks = new Map<number, Item[]>();
  for (const item of items) {
    const known = tracks.get(item.track);
    if (known) known.push(item);
    else tracks.set(item.track, [item]);
  }
  return tracks;
}

function byTrack(notes: readonly MusicNote[]): NotesByTrack {
  return new Map(
    Array.from(grouped(notes), ([track, own]) => [
      track,
      timeline(own, ({ time, duration }) => time + duration),
    ]),
  );
}

/** Of several tracks, one after the other. */
export const activeNotes = (notesOf: NotesByTrack, tracks: readonly number[], time: number): MusicNote[] =>
  tracks.flatMap((track) => notesOf.get(track)?.activeAt(time) ?? []);

/** What the track plays, or played last. */
export function activeSlot(
  { slotsOf }: WrittenMusic,
  track: number | undefined,
  time: number,
): LessonSlot | undefined {
  const slots = track === undefined ? undefined : slotsOf.get(track);
  return slots?.activeAt(time).at(-1) ?? slots?.reachedAt(time);
}

/**
 * A list of voices with commas between them, though the name of a voice may hold commas itself. Nothing when it can't be
 * read.
 */
export function readVoices(text: string, ids: ReadonlySet<string>): string[] | undefined {
  const pieces = text.split(",");
  /** How the pieces from each place on can be read. */
  const readings: (string[] | undefined)[] = Array(pieces.length).fill(undefined);
  readings.push([]);
  for (let from = pieces.length - 1; from >= 0; from -= 1) {
    for (let to = from + 1; to <= pieces.length && !readings[from]; to += 1) {
      const id = pieces.slice(from, to).join(",").trim();
      const rest = readings[to];
      if (rest && ids.has(id)) readings[from] = [id, ...rest];
    }
  }
  return readings[0];
}
