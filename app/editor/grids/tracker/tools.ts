/** Transposes notes of the tracker, and cuts, copies and pastes them. Without a selection the cell of the cursor counts. */
import { musicalError } from "../../editing";
import { HISTORY_DEPTH, historyState, redoProject, undoProject } from "../../library";
import type { EditableModel, ModelNote } from "../../model/model-types";
import { createNoteDisplayIndex, visitVisibleNotes } from "../../model/note-index";
import { timeToBeat } from "../../model/tempo-map";
import type { Beats, MidiPitch } from "../../model/units";
import { appElement, events, Refusal } from "../../platform";
import { type TrackerData, tracker } from "../../state/tracker";
import { Velmora } from "../../state/velmora";
import { commitNotes, hasOwnVolume, placeVelocity } from "../commit-notes";
import { expandWrittenNotes, newNote } from "../notes";
import { cellKey, openTrackerData } from "./data";

/**
 * The refusal in clipboardFrom spells this number out, so both have to change together.
 */
const CLIPBOARD_LIMIT = 20_000;
/** Seconds by which notes may overlap through rounding. */
const TOUCHING = 1e-6;

/** Semitones. */
type Interval = -12 | -1 | 1 | 12;

/** "track" is the whole voice of the cursor. */
export type Scope = "selection" | "track" | "all";

/** Notes without a place of their own: counted from the first beat and the first voice. */
interface Clipboard {
  readonly notes: readonly {
    readonly midi: MidiPitch;
    readonly velocity: number;
    /** Else it takes that of its new place. */
    readonly keepsVelocity: boolean;
    /**
     * Counted from the earliest note, or from the start of the piece when a whole voice was taken.
     */
    readonly beat: Beats;
    readonly length: Beats;
    /**
     * Columns to the right of the leftmost voice, not a difference of track indexes.
     */
    readonly trackOffset: number;
  }[];
  readonly scope: Scope;
  /** Neighbouring voices that they need. */
  readonly width: number;
}

interface Action {
  readonly type: "transpose" | "copy" | "cut" | "paste" | "undo" | "redo";
  readonly [detail: string]: unknown;
}

/**
 * Pasting leaves it as it is, so the same notes can be pasted again and again; only copy and cut
 * replace it.
 */
let clipboard: Clipboard | undefined;
let lastAction: Action | undefined;

export const clipboardSize = (): number => clipboard?.notes.length ?? 0;

/** Selected notes come in the order of the music. */
export function chosenNotes(
  scope: Scope,
  { base, notesByRow }: TrackerData = openTrackerData(),
): ModelNote[] {
  // Filtering the music rather than listing the selection gives the order of the music and passes
  // over selected notes that are no longer in it. Each branch returns a new array, but the notes
  // in it are the model's own.
  const { tkSelectedNotes: selected, tkCursorRow, tkCursorTrack } = tracker;
  if (scope === "all") return [...base.notes];
  if (scope === "track") return base.notes.filter(({ track }) => track === tkCursorTrack);
  if (selected.size > 0) return base.notes.filter((note) => selected.has(note));
  return [...(notesByRow.get(cellKey(tkCursorRow, tkCursorTrack)) ?? [])];
}

/**
 * Refuses an empty choice, so clipboardFrom never has to take the minimum of nothing.
 */
function requireNotes(scope: Scope): ModelNote[] {
  const notes = chosenNotes(scope);
  if (notes.length === 0) throw new Refusal("No notes selected and the current cell is empty.");
  return notes;
}

/** Drums stay: each pitch is another instrument. */
export async function transpose(semitones: Interval, scope: Scope = "selection"): Promise<boolean> {
  if (Velmora.suppressHistory) return false;
  let count = 0;
  const isDone = await commitNotes((data) => {
    // The choice is widened first, so that the drum and range checks see every note that will
    // change.
    const chosen = expandWrittenNotes(data.notes, requireNotes(scope));
    const notes = chosen.filter(({ isDrums }) => !isDrums);
    if (notes.length === 0) throw new Refusal("Drums can't be transposed.");
    const pitches = notes.map(({ midi }) => midi + semitones);
    // All pitches are checked before the first one is altered. A single note at 120 raised by 12
    // would reach 132 and refuses the whole chord.
    if (pitches.some((pitch) => pitch < 0 || pitch > 127)) {
      throw new Refusal("The transposed notes would exceed MIDI pitches 0–127. Nothing changed.");
    }
    for (const note of notes) note.midi += semitones;
    count = notes.length;
    // Transposing everything keeps the user's selection; otherwise the notes that were meant
    // become selected, drums included.
    return { selected: scope === "all" ? [...tracker.tkSelectedNotes] : chosen };
  });
  if (isDone) lastAction = { type: "transpose", semitones, count };
  return isDone;
}

// ---------------------------------------------------------------- clipboard

/** A whole voice keeps its place in the piece. */
function clipboardFrom(notes: readonly ModelNote[], scope: Scope, data: EditableModel): Clipboard {
  const { tempoMap, tracks } = data;
  // Checked before the minimum and maximum below, which receive every note as an argument of its
  // own.
  if (notes.length > CLIPBOARD_LIMIT) throw new Refusal("Clipboard limit: 20,000 notes.");
  // Voices are counted by their position among the tracks, because pasting goes to neighbouring
  // positions whatever their indexes are.
  const places = new Map(tracks.map(({ index }, column) => [index, column]));
  const columns = notes.map(({ track }) => places.get(track) ?? 0);
  const starts = notes.map(({ time }) => timeToBeat(time, tempoMap));
  // Notes in columns 2 and 4 that start at beats 8 and 9 give a width of 3; the second is stored
  // at beat 1 with an offset of 2.
  const [firstColumn, firstBeat] = [Math.min(...columns), scope === "track" ? 0 : Math.min(...starts)];
  return {
    scope,
    width: 1 + Math.max(...columns) - firstColumn,
    notes: notes.map((note, place) => {
      const { midi, velocity, time, duration } = note;
      const [start = 0, column = 0] = [starts[place], columns[place]];
      // Both ends are converted on their own, as the tempo may change while the note lasts. In
      // beats the length also fits a place with another tempo.
      const length = timeToBeat(time + duration, tempoMap) - start;
      const sound = { midi, velocity, keepsVelocity: hasOwnVolume(data, note) };
      return { ...sound, beat: start - firstBeat, length, trackOffset: column - firstColumn };
    }),
  };
}

/** Of a repeated passage only the notes that were chosen. */
export async function copy(scope: Scope = "selection"): Promise<boolean> {
  try {
    // Assigned only once everything has succeeded, so after a refusal the former clipboard is
    // still there.
    clipboard = clipboardFrom(requireNotes(scope), scope, openTrackerData().base);
  } catch (error) {
    return musicalError(error);
  }
  lastAction = { type: "copy", count: clipboardSize() };
  // Lets the tool bar count the clipboard again, which makes pasting available.
  events.trackerShown.fire();
  return true;
}

/** The clipboard changes only with the music. */
export async function cut(scope: Scope = "selection"): Promise<boolean> {
  // Held back until the commit has succeeded, since otherwise a failed cut would already have
  // replaced the clipboard.
  let taken: Clipboard | undefined;
  let count = 0;
  const isDone = await commitNotes((data) => {
    const notes = requireNotes(scope);
    taken = clipboardFrom(notes, scope, data);
    // Deletes the widened set while the clipboard holds the chosen notes only, so the count
    // reported may differ from the clipboard's size.
    const deleted = new Set(expandWrittenNotes(data.notes, notes));
    count = deleted.size;
    data.notes = data.notes.filter((note) => !deleted.has(note));
    return { selected: [] };
  });
  if (!isDone) return false;
  clipboard = taken;
  lastAction = { type: "cut", count };
  events.trackerShown.fire();
  return true;
}

/** At the cursor, in its voice and those beside it. Nothing that is there moves. */
export async function paste(): Promise<boolean> {
  let count = 0;
  const isDone = await commitNotes((data) => {
    if (!clipboard) throw new Refusal("The internal note clipboard is empty.");
    const pasted = pastedNotes(clipboard, data, openTrackerData());
    // Has to come before the notes are added, or each would collide with itself.
    requireRoom(pasted, data);
    count = pasted.length;
    data.notes = [...data.notes, ...pasted];
    // The piece can only grow here: it ends with the last pasted note if that lies beyond the
    // present end.
    data.duration = pasted.reduce((end, { time, duration }) => Math.max(end, time + duration), data.duration);
    return { arrived: pasted, selected: pasted };
  });
  if (isDone) lastAction = { type: "paste", count };
  return isDone;
}

function pastedNotes(
  { notes, width }: Clipboard,
  data: EditableModel,
  { stepBeats }: TrackerData,
): ModelNote[] {
  const { tracks } = data;
  // Gives -1 when the cursor's voice doesn't exist. A clipboard three voices wide at column 3 of
  // five would need six and is refused.
  const column = tracks.findIndex(({ index }) => index === tracker.tkCursorTrack);
  if (column < 0 || column + width > tracks.length) {
    throw new Refusal("Not enough destination voices. Add voices before pasting.");
  }
  return notes.map(({ midi, velocity: former, keepsVelocity, beat: from, length, trackOffset }) => {
    // With steps of 0.25 a cursor on row 8 stands at beat 2, and a note stored at 1.5 lands on
    // 3.5. A whole voice keeps its original beats, so it returns to its old place only from row 0.
    const beat = tracker.tkCursorRow * stepBeats + from;
    const track = tracks[column + trackOffset]?.index ?? 0;
    const velocity = keepsVelocity ? former : placeVelocity(data, beat, track, former);
    const note = newNote(data, { beat, endBeat: beat + length, track, midi, velocity });
    // Written as a negation so that NaN is refused too.
    if (!(note.duration > 0)) throw new Refusal("Invalid note duration. Nothing pasted.");
    return note;
  });
}

/** Two notes of one pitch over each other can't be written in a voice. */
function requireRoom(pasted: readonly ModelNote[], present: Pick<EditableModel, "notes">): void {
  // Built once from the music before pasting, then asked for each new note.
  const { groups } = createNoteDisplayIndex(present);
  for (const { track, midi, time, duration } of pasted) {
    const voice = groups.find((group) => group.track === track);
    // Drawn in at both ends, so that notes which merely touch are allowed: one that ends at 2
    // leaves room for one that starts at 2.
    const [start, end] = [time + TOUCHING, time + duration - TOUCHING];
    if (!voice) continue;
    visitVisibleNotes(voice, start, end, (note) => {
      if (note.midi !== midi || note.time >= end || note.time + note.duration <= start) return;
      throw new Refusal("A note of the same pitch already overlaps this destination. Nothing pasted.");
    });
  }
}

// ---------------------------------------------------------------- remote control and diagnostics

/** Told of every step through the history. */
export function noteHistoryStep(type: "undo" | "redo"): void {
  // The index is read when the step is reported, so it is the place in the history at that moment.
  lastAction = { type, index: Velmora.historyIndex };
}

/**
 * Checks at run time what the type promises, for callers that pass any number.
 */
function isInterval(semitones: number): semitones is Interval {
  return Math.abs(semitones) === 1 || Math.abs(semitones) === 12;
}

export const ABCTrackerTools = Object.freeze({
  /** Other intervals are ignored. */
  transpose: async (semitones: number, scope?: Scope) => isInterval(semitones) && transpose(semitones, scope),
  copy,
  cut,
  paste,
  undo: undoProject,
  redo: redoProject,
  // With six snapshots and the index at 4 there are four steps back and one forward. The lower
  // limit of 0 covers an index of -1.
  inspect() {
    const { projectHistory, historyIndex } = Velmora;
    return {
      installed: appElement("tracker-edit-tools") !== undefined,
      depth: HISTORY_DEPTH,
      undo: Math.max(0, historyIndex),
      redo: Math.max(0, projectHistory.length - historyIndex - 1),
      snapshots: projectHistory.length,
      clipboardNotes: clipboardSize(),
      pendingText: historyState().pendingText,
      lastAction,
    };
  },
});
