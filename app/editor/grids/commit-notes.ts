/** The one way from changed notes to the text. Every edit of the piano roll and the tracker ends here. */

import { commitPREdit, editedCopy, musicalError } from "../editing";
import { captureContext, restoreContext, setEntryContexts } from "../library";
import type { EditableModel, ModelNote } from "../model/model-types";
import { placeVolume, SAME_VELOCITY, volumeStart } from "../model/planner/volume";
import { beatToTime, timeToBeat } from "../model/tempo-map";
import type { Beats } from "../model/units";
import { DEFAULT_VELOCITY } from "../model/vocabulary";
import { logDetails } from "../platform";
import { type AuditionNote, requestGraphicalAudition } from "../sound";
import { pianoRoll } from "../state/piano-roll";
import { noteDescriptor, withSelection } from "./selection";

/** What an edit has done to the copy, and what follows once it is written. */
export interface NoteEdit {
  /** New notes, and those that now begin elsewhere. They get as loud as the notes that they join. */
  arrived?: readonly ModelNote[];
  /** Selected afterwards in both views. Without it the selection goes with the copy. */
  selected?: readonly ModelNote[];
  /** What else follows, such as a cursor that moves on. Undo and redo come back to the place before and after it. */
  written?: () => void;
  /** Heard at once. */
  sound?: readonly AuditionNote[];
  /** Told in the log. */
  message?: string;
}

let running: Promise<boolean> | undefined;

/**
 * Edits the copy that the views show and writes it. `change` runs at once, or when the edits before it are through: a
 * working MIDI may ask the user first. It gives nothing when there is nothing to edit, and refuses by an error; then it
 * must have changed no note. True when the edit is written. Notes are new ones afterwards.
 */
export async function commitNotes(change: (data: EditableModel) => NoteEdit | undefined): Promise<boolean> {
  while (running) await running;
  running = commit(change);
  try {
    return await running;
  } finally {
    running = undefined;
  }
}

async function commit(change: (data: EditableModel) => NoteEdit | undefined): Promise<boolean> {
  try {
    const data = editedCopy();
    const before = captureContext();
    const edit = change(data);
    if (!edit) return false;
    const { arrived = [], selected, written, sound = [], message } = edit;
    const wanted = selected?.map(noteDescriptor);
    // Written notes that begin together in a voice have one volume. A MIDI file keeps each its own.
    if (data.source !== "midi") joinVolume(data.notes, arrived);
    if (!(await commitPREdit())) return false;
    if (message !== undefined) logDetails(message, "ok");
    if (wanted) restoreContext({ ...before, grids: withSelection(before.grids, wanted) });
    written?.();
    // The copy stays when the text already said what was wanted.
    if (pianoRoll.prData !== data) setEntryContexts(before, captureContext());
    if (sound.length > 0) void requestGraphicalAudition(sound);
    return true;
  } catch (error) {
    return musicalError(error);
  }
}

/** Notes that arrive get as loud as those beside them. Where nothing rests, the first of them sets the volume. */
export function joinVolume(notes: readonly ModelNote[], arrived: readonly ModelNote[]): void {
  if (arrived.length === 0) return;
  const place = ({ track, time }: ModelNote) => `${track}:${Math.round(time * 1e6)}`;
  const moving = new Set(arrived);
  const volumes = new Map<string, number>();
  for (const note of [...notes.filter((other) => !moving.has(other)), ...arrived]) {
    const volume = volumes.get(place(note));
    if (volume === undefined) volumes.set(place(note), note.velocity);
    else if (moving.has(note)) note.velocity = volume;
  }
}

/** Moves notes, and gives those that now begin elsewhere. */
export function moveNotes(
  data: EditableModel,
  moves: readonly { readonly note: ModelNote; readonly to: Partial<ModelNote> }[],
): ModelNote[] {
  const arrived: ModelNote[] = [];
  for (const { note, to } of moves) {
    const { time, track } = note;
    const isOwn = hasOwnVolume(data, note);
    Object.assign(note, to);
    if (note.time === time && note.track === track) continue;
    const beat = timeToBeat(note.time, data.tempoMap);
    if (!isOwn) note.velocity = placeVelocity(data, beat, note.track, note.velocity);
    arrived.push(note);
  }
  return arrived;
}

/** What somebody has set for a note goes along with it. Others are as loud as their place: the text needs no word of it. */
export function hasOwnVolume(data: EditableModel, { segments, track, velocity, grace }: ModelNote): boolean {
  if (data.source !== "abc") return true;
  const [slot] = segments ?? [];
  if (slot?.start === undefined) return false;
  if (volumeStart(data.abc ?? "", slot.start) < slot.start) return true;
  // It may be set farther in front, too.
  return !grace && Math.abs(velocity - placeVelocity(data, slot.beat, track, velocity)) > SAME_VELOCITY;
}

const SAME_ONSET = 1e-7;

/** A note drawn into a chord sounds like its neighbours, another one as its place does: the text needs no word of it. */
export function graphicDefaultVelocity(data: EditableModel, beat: Beats, track: number): number {
  const time = beatToTime(beat, data.tempoMap);
  const neighbour = data.notes.find(
    (note) => note.track === track && Math.abs(note.time - time) < SAME_ONSET,
  );
  return neighbour ? neighbour.velocity : placeVelocity(data, beat, track);
}

/** In a MIDI file, and in a voice without music, a place has no volume: `velocity` stays. */
export function placeVelocity(
  data: EditableModel,
  beat: Beats,
  track: number,
  velocity = DEFAULT_VELOCITY,
): number {
  const volume = data.source === "abc" ? placeVolume(data, track, beat) : undefined;
  return volume === undefined ? velocity : volume / 127;
}
