/** Edits of notes in the tracker. Each answers whether it was written; a refused one changes nothing. */
import type { EditableModel, ModelNote } from "../../model/model-types";
import { clamp, type MidiPitch } from "../../model/units";
import { tkNoteName, velocityToDynamicName } from "../../model/vocabulary";
import { log, logDetails } from "../../platform";
import { graphicalAuditionNotes, requestGraphicalAudition } from "../../sound";
import { tracker } from "../../state/tracker";
import { commitNotes, graphicDefaultVelocity, moveNotes } from "../commit-notes";
import { newNote, placeAt } from "../notes";
import { cellKey, openTrackerData, startRow } from "./data";
import { pulseMeter } from "./meters";
import { refreshTrackerMarks } from "./viewport";

/**
 * Pitch for a new note in a voice that has no entry of its own in tkDefaultPitchByTrack.
 */
const MIDDLE_C = 60;
/** Seconds between notes that count as beginning together. */
const TOGETHER = 1e-6;
/** Rows by which a length may miss full rows through rounding. */
const ROUNDING = 1e-9;

/**
 * Looks the cell up in notesByRow, so it sees what the tracker data last indexed. The answer is
 * undefined without tracker data, for an empty cell or when no note there has this pitch;
 * otherwise it is the first match.
 */
export function tkFindNoteAt(row: number, track: number, midi: MidiPitch): ModelNote | undefined {
  return tracker.tkData?.notesByRow.get(cellKey(row, track))?.find((note) => note.midi === midi);
}

/** A row's length of the voice's middle pitch. Where that is already, it is selected instead. */
export function tkAddNoteAtCell(row: number, track: number): Promise<boolean> {
  // Returning undefined from this callback refuses the edit, so it must happen before anything in
  // data is changed.
  return commitNotes((data) => {
    const { stepBeats } = openTrackerData();
    // With a stepBeats of 0.25, row 4 covers beats 1 to 1.25.
    const [beat, endBeat] = [row * stepBeats, (row + 1) * stepBeats];
    const midi = tracker.tkDefaultPitchByTrack.get(track) ?? MIDDLE_C;
    const { time } = placeAt(beat, endBeat, data.tempoMap);
    const velocity = graphicDefaultVelocity(data, beat, track);
    const note = newNote(data, { beat, endBeat, track, midi, velocity });
    // Compares start times rather than rows: a note of the same pitch that begins elsewhere within
    // the row doesn't stand in the way.
    const present = data.notes.find(
      (other) => other.track === track && other.midi === midi && Math.abs(other.time - time) < TOGETHER,
    );
    if (present) {
      showPresentNote(present, data);
      return undefined;
    }
    data.notes.push(note);
    // The piece only ever grows here, so a note placed past the end stays inside its duration.
    data.duration = Math.max(data.duration, time + note.duration);
    return {
      arrived: [note],
      sound: graphicalAuditionNotes([note], data),
      written: () => pulseMeter(track, note.velocity),
      message: `➕ Note ${tkNoteName(midi)} added — row ${row}, track ${track}`,
    };
  });
}

/**
 * Runs inside the refused edit, so it may touch the selection, the sound and the marks, but not
 * the notes.
 */
function showPresentNote(note: ModelNote, data: EditableModel): void {
  tracker.tkSelectedNotes.clear();
  tracker.tkSelectedNotes.add(note);
  hearNote(note, data);
  refreshTrackerMarks();
  log("ℹ A note already exists in this cell", "warn");
}

/** With its voice's sound and meter. */
export function hearNote(note: ModelNote, data: EditableModel): void {
  void requestGraphicalAudition(graphicalAuditionNotes([note], data));
  pulseMeter(note.track, note.velocity);
}

/** A single note, as by a right click. */
export function deleteNote(row: number, track: number, midi: MidiPitch): Promise<boolean> {
  return commitNotes((data) => {
    openTrackerData();
    const note = tkFindNoteAt(row, track, midi);
    if (!note) return undefined;
    // Compares objects, not pitch and place, so the note from the index has to be the very object
    // held in data.notes.
    data.notes = data.notes.filter((other) => other !== note);
    return {};
  });
}

/**
 * Adds to the shared set in place instead of replacing it. Without tracker data nothing is added,
 * and the size logged is that of the selection as it stood.
 */
export function tkSelectAll(): void {
  const { tkData, tkSelectedNotes: selected } = tracker;
  for (const note of tkData?.base.notes ?? []) selected.add(note);
  refreshTrackerMarks();
  logDetails(`▣ Selected ${selected.size} notes`, "ok");
}

export function tkDeselectAll(): void {
  tracker.tkSelectedNotes.clear();
  refreshTrackerMarks();
}

export function tkDeleteSelected(): Promise<boolean> {
  return editSelection((selected, data) => {
    data.notes = data.notes.filter((note) => !selected.has(note));
    return { message: "🗑 Selected notes deleted" };
  });
}

/** Behind the selection, on the next free row of its own grid. */
export function tkDuplicateSelected(): Promise<boolean> {
  return editSelection((selected, data) => {
    const { stepBeats } = openTrackerData();
    const notes = [...selected];
    // editSelection refuses an empty selection, so there is a note to replace the infinity.
    const start = notes.reduce((first, { beat }) => Math.min(first, beat), Number.POSITIVE_INFINITY);
    const end = notes.reduce((last, { endBeat }) => Math.max(last, endBeat), 0);
    // All copies move by one shift of whole rows, which keeps their distances and their offsets
    // within a row. A selection from beat 1 to 1.75 with rows of 0.5 is 1.5 rows long, so it moves
    // 2 rows, or 1 beat. ROUNDING keeps a length a hair over 3 rows from becoming 4, and the
    // minimum of 1 moves even a selection without length.
    const shift = Math.max(1, Math.ceil((end - start) / stepBeats - ROUNDING)) * stepBeats;
    // sourceId is dropped, so a copy doesn't carry the identity of the note it came from.
    const copies = notes.map(({ sourceId: _, ...note }) => ({
      note,
      to: placeAt(note.beat + shift, note.endBeat + shift, data.tempoMap),
    }));
    const arrived = moveNotes(data, copies);
    data.notes.push(...arrived);
    return { arrived, message: `Duplicated ${notes.length} note(s) after the selection.` };
  });
}

/**
 * Shared guard of the edits that need a selection: with none it logs a warning and refuses. The
 * change gets a copy of the set, so it can't be upset if the live selection is altered meanwhile.
 */
function editSelection(
  change: (
    selected: ReadonlySet<ModelNote>,
    data: EditableModel,
  ) => ReturnType<Parameters<typeof commitNotes>[0]>,
): Promise<boolean> {
  return commitNotes((data) => {
    if (tracker.tkSelectedNotes.size > 0) return change(new Set(tracker.tkSelectedNotes), data);
    logDetails("No notes selected", "warn");
    return undefined;
  });
}

/** Of all notes that begin in a cell. `loudness` runs from 0 to 127. */
export function tkEditVelocity(row: number, track: number, loudness: number): Promise<boolean> {
  const wanted = clamp(Math.round(loudness), 0, 127);
  return commitNotes((data) => {
    const { stepBeats } = openTrackerData();
    // Goes by the row of the beginning, so notes still held from an earlier row keep their
    // velocity.
    const notes = data.notes.filter((note) => note.track === track && startRow(note.beat, stepBeats) === row);
    if (notes.length === 0) {
      logDetails(`⚠ No note in row ${row}, track ${track} — nothing to change`, "warn");
      return undefined;
    }
    // Notes store velocity from 0 to 1: a loudness of 64 becomes about 0.504.
    for (const note of notes) note.velocity = wanted / 127;
    const dynamic = velocityToDynamicName(wanted / 127);
    const count = `${notes.length} note${notes.length > 1 ? "s" : ""}`;
    return { message: `🎚️ Vel = ${wanted} (!${dynamic}!) · row ${row} · track ${track} (${count})` };
  });
}
