/** The notes of the music as clients see them, by names that they can use in edits. */
import { selectedModel } from "../../editing";
import type { ModelNote, MusicModel } from "../../model/model-types";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { fault } from "../fault";
import type { ReadArguments } from "../host";
import { musicNumber, sync } from "./identity";

const PAGE = 500;
const LARGEST_PAGE = 5000;

/** Names the notes of the present music by their places in its whole list. No name is ever given to another note. */
export function noteNames(): (place: number) => string {
  const music = musicNumber();
  return (place) => `note:${music}:${place}`;
}

/** One name for all soundings of a written note. */
export const writtenEventId = ({ sourceId, track }: ModelNote, place: number) =>
  `written:${Velmora.tuneIndex}:${sourceId ?? `midi:${track}:${place}`}`;

function noteRecord(note: ModelNote, place: number, noteId: string) {
  return {
    noteId,
    writtenEventId: writtenEventId(note, place),
    track: note.track,
    midi: note.midi,
    time: note.time,
    duration: note.duration,
    velocity: note.velocity,
    beat: note.beat,
    endBeat: note.endBeat,
    program: note.program,
    isDrums: note.isDrums ?? false,
    sourceStart: note.sourceStart,
    sourceEnd: note.sourceEnd,
    pitchOrdinal: note.pitchOrdinal,
    grace: note.grace ?? false,
    gate: note.gate,
    articulations: note.articulations,
  };
}

/** The first notes of the music as it is now. */
export function firstNotes(): object[] {
  const { notes } = selectedModel();
  const nameOf = noteNames();
  return notes.slice(0, PAGE).map((note, place) => noteRecord(note, place, nameOf(place)));
}

/** A page of the music that plays. */
export function modelJSON(args: ReadArguments): object {
  const { offset = 0, limit = PAGE } = args;
  if (offset < 0 || limit < 1 || limit > LARGEST_PAGE) {
    throw fault("invalid_argument", "Pagination: limit 1–5000");
  }
  const model = selectedModel();
  const version = sync();
  const nameOf = noteNames();
  const places = [...model.notes.keys()].filter((place) => isWanted(model.notes[place], args));
  const end = offset + limit;
  const notes = places.slice(offset, end).flatMap((place) => {
    const note = model.notes[place];
    return note ? [noteRecord(note, place, nameOf(place))] : [];
  });
  return {
    ...version,
    source: transport.playbackSource,
    ...summary(model),
    total: places.length,
    notes,
    nextOffset: end < places.length ? end : null,
    diagnostics: model.diagnostics,
  };
}

function isWanted(note: ModelNote | undefined, { track, start = 0, end = Infinity }: ReadArguments): boolean {
  if (!note || (track !== undefined && note.track !== track)) return false;
  return note.time + note.duration >= start && note.time < end;
}

const summary = (model: MusicModel) => ({
  title: model.title,
  duration: model.duration,
  durationBeats: model.durationBeats,
  tempo: model.tempo,
  tempoMap: model.tempoMap,
  meterMap: model.meterMap ?? [],
  // Without the written slots, which hold what the parser made.
  tracks: model.tracks.map(({ slots, color, ...track }) => track),
  measures: model.measures.slice(0, LARGEST_PAGE),
});
