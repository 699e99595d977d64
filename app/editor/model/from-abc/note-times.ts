/** Puts placed notes into seconds and into the model's order. */
import type { ModelNote, TempoMap } from "../model-types";
import { beatToTime } from "../tempo-map";

export function timeNotes(notes: readonly ModelNote[], tempoMap: TempoMap): void {
  for (const note of notes) {
    note.time = beatToTime(note.beat, tempoMap);
    note.duration = beatToTime(note.endBeat, tempoMap) - note.time;
  }
}

/** By time, track and pitch; equal ones keep their order. */
export function sortNotes(notes: ModelNote[]): ModelNote[] {
  return notes.sort(
    (one, other) => one.time - other.time || one.track - other.track || one.midi - other.midi,
  );
}
