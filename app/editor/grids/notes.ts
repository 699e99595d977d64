/** Notes of the copy that the grids edit: new ones, ones at new places, and those that are one in the text. */
import type { EditableModel, ModelNote, TempoMap } from "../model/model-types";
import { beatToTime } from "../model/tempo-map";
import type { Beats } from "../model/units";
import { trackColor } from "../model/vocabulary";

export type NotePlace = Pick<ModelNote, "beat" | "endBeat" | "time" | "duration">;

/** Ways are counted in beats, so that a note keeps its written length where the tempo changes. */
export function placeAt(beat: Beats, endBeat: Beats, tempoMap: TempoMap): NotePlace {
  const time = beatToTime(beat, tempoMap);
  return { beat, endBeat, time, duration: beatToTime(endBeat, tempoMap) - time };
}

/** Sounds and looks as its voice does. */
export function newNote(
  { tempoMap, tracks }: Pick<EditableModel, "tempoMap" | "tracks">,
  { beat, endBeat, ...note }: Pick<ModelNote, "beat" | "endBeat" | "track" | "midi" | "velocity">,
): ModelNote {
  const voice = tracks.find(({ index }) => index === note.track);
  return {
    ...note,
    ...placeAt(beat, endBeat, tempoMap),
    color: voice?.color ?? trackColor(note.track),
    program: voice?.program ?? 0,
    isDrums: voice?.isDrums ?? false,
  };
}

/** The notes with every repetition of theirs: what is written once can only change as one. */
export function expandWrittenNotes(notes: readonly ModelNote[], chosen: Iterable<ModelNote>): ModelNote[] {
  const wanted = new Set(chosen);
  const sources = new Set(Array.from(wanted, ({ sourceId }) => sourceId).filter(Boolean));
  return notes.filter((note) => wanted.has(note) || sources.has(note.sourceId));
}
