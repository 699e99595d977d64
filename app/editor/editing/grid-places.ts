/** Places, notes and columns of the piano roll and the tracker. */
import type { MusicModel } from "../model/model-types";
import { createNoteDisplayIndex, type NoteDisplayIndex } from "../model/note-index";
import { beatToTime, timeToBeat } from "../model/tempo-map";
import { DEFAULT_VELOCITY } from "../model/vocabulary";
import { el } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";

const SIXTEENTH = 0.25;
const SAME_ONSET = 1e-7;

/** Source seconds at which a tracker row begins. */
export function trackerRowTime(row: number): number {
  const { tkData } = tracker;
  return tkData ? beatToTime(row * tkData.stepBeats, tkData.base.tempoMap) : 0;
}

/** The nearest place on the piano roll's grid; `step` in quarter notes. */
export function snapSourceTime(time: number, step = SIXTEENTH): number {
  const tempoMap = pianoRoll.prData?.tempoMap ?? [];
  const beat = timeToBeat(Math.max(0, time), tempoMap);
  return beatToTime(Math.max(0, Math.round(beat / step) * step), tempoMap);
}

/** A note drawn into a chord sounds like its neighbours. */
export function graphicDefaultVelocity(time: number, track: number): number {
  const neighbour = pianoRoll.prData?.notes.find(
    (note) => note.track === track && Math.abs(note.time - time) < SAME_ONSET,
  );
  return neighbour?.velocity ?? DEFAULT_VELOCITY;
}

/** Lifts a track's meter to a note that sounds now. */
export function tkVuPulse(track: number, velocity = DEFAULT_VELOCITY): void {
  const level = Math.min(100, Math.max(0, velocity * 100));
  tracker.tkVuState.set(track, Math.max(level, tracker.tkVuState.get(track) ?? 0));
}

/** By the data that a view shows. Whoever moves notes in place drops the entry. */
export const noteDisplayIndexes = new WeakMap<object, NoteDisplayIndex>();

/** Built anew when the data has another list of notes, or one of another length. */
export function getNoteDisplayIndex(data: Pick<MusicModel, "notes">): NoteDisplayIndex {
  const known = noteDisplayIndexes.get(data);
  if (known?.notes === data.notes && known.length === data.notes.length) return known;
  const index = createNoteDisplayIndex(data);
  noteDisplayIndexes.set(data, index);
  return index;
}

/** Pixels that the tracker's columns take. */
export function trackerContentWidth(voices: number): number {
  return tracker.tkPosWidth + voices * (tracker.tkTrackWidth + tracker.tkVelWidth);
}

/** Stands for so many voice columns beside the visible ones. */
export function trackerColumnSpacer(count: number): HTMLElement {
  const width = count * (tracker.tkTrackWidth + tracker.tkVelWidth);
  return el("div", { class: "tk-column-spacer", "aria-hidden": "true", style: `flex: 0 0 ${width}px` });
}
