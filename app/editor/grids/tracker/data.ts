/** The music as the tracker shows it: equal rows, one column for each voice, and what begins and ends in each cell. */
import { editedCopy } from "../../editing";
import { measured } from "../../measured";
import { barLength, meterAt, metersOf } from "../../model/meters";
import type { EditableModel, ModelNote, MusicModel } from "../../model/model-types";
import { barStartAt } from "../../model/planner/pickup";
import { type Beats, SAME_BEAT } from "../../model/units";
import { DEFAULT_VELOCITY, VEL_CATEGORIES } from "../../model/vocabulary";
import { type TrackerData, tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";

const DEFAULT_PITCH = 60;
/** Rows by which a place may miss its row through rounding. */
const ROUNDING = 1e-8;
const SAME_ROW = 1e-7;

type Cells = Pick<TrackerData, "notesByRow" | "noteOffsByRow">;

/** Names a cell in the tracker's tables. `track` is the voice's index, not its column. */
export function cellKey(row: number, track: number): string {
  return `${row}_${track}`;
}

/** The row on which a note begins: the nearest one, the later of two. */
export function startRow(beat: number, stepBeats: number): number {
  return Math.max(0, Math.round(beat / stepBeats));
}

/** `step` counts the rows of a whole note. There is one more than the music fills: the last notes end there. */
export function countRows({ durationBeats = 0 }: Pick<MusicModel, "durationBeats">, step: number): number {
  return Math.max(1, Math.ceil((durationBeats * step) / 4 - ROUNDING) + 1);
}

export function fileByRow(base: EditableModel, step: number): TrackerData {
  const stepBeats = 4 / step;
  const { tempo, tsB, tsT, tracks, measures, notes } = base;
  const measureRows = new Set<number>();
  for (const { beat } of measures) {
    const row = beat / stepBeats;
    if (Math.abs(row - Math.round(row)) < SAME_ROW) measureRows.add(Math.round(row));
  }
  return {
    tempo,
    tsB,
    tsT,
    stepBeats,
    stepSec: (60 / tempo) * stepBeats,
    rows: countRows(base, step),
    rowsPerMeasure: Math.max(1, Math.round((tsB / tsT) * step)),
    ...fileNotes(notes, stepBeats),
    tracks,
    base,
    measureRows,
  };
}

export function fileNotes(notes: readonly ModelNote[], stepBeats: number): Cells {
  const notesByRow = new Map<string, ModelNote[]>();
  const noteOffsByRow = new Map<string, number>();
  for (const note of notes) {
    const start = cellKey(startRow(note.beat, stepBeats), note.track);
    const cell = notesByRow.get(start);
    if (cell) cell.push(note);
    else notesByRow.set(start, [note]);
    const end = cellKey(Math.ceil(note.endBeat / stepBeats - ROUNDING), note.track);
    noteOffsByRow.set(end, (noteOffsByRow.get(end) ?? 0) + 1);
  }
  return { notesByRow, noteOffsByRow };
}

/** The middle pitch of each voice, by voice index: what a new note gets. */
export function middlePitches({
  tracks,
  notes,
}: Pick<EditableModel, "tracks" | "notes">): Map<number, number> {
  const pitches = new Map<number, number[]>();
  for (const { index } of tracks) pitches.set(index, []);
  for (const { track, midi } of notes) pitches.get(track)?.push(Math.round(midi));
  return new Map(
    Array.from(pitches, ([index, list]) => {
      list.sort((one, other) => one - other);
      return [index, list[list.length >> 1] ?? DEFAULT_PITCH];
    }),
  );
}

/** Of the copy that the piano roll edits too. Fails where the text can't be modelled. */
export const buildTrackerData = measured("model", "buildTrackerData", (): TrackerData => {
  const data = editedCopy();
  for (const [track, pitch] of middlePitches(data)) tracker.tkDefaultPitchByTrack.set(track, pitch);
  const grid = fileByRow(data, tracker.tkStep);
  reachCursor(grid);
  return grid;
});

/** Behind the music the cursor goes as far as it advances, and while keys write notes to the end of the bar. */
export function isInReach(grid: TrackerData, row: number): boolean {
  const next = nextRow(grid);
  if (row <= next) return true;
  const { base, stepBeats } = grid;
  return trackerInput.mode === "write" && row * stepBeats <= endOfBar(base, next * stepBeats) + SAME_BEAT;
}

/** Where new notes go on: as far behind the last one as the cursor advances, but not before it ends. */
export function nextRow({ base, stepBeats }: TrackerData): number {
  const begun = startRow(base.notes.at(-1)?.beat ?? 0, stepBeats);
  return Math.max(countRows(base, 4 / stepBeats) - 1, begun + trackerInput.advance);
}

/** Of the bar in which music goes on at a beat behind its end. */
function endOfBar(model: EditableModel, beat: Beats): Beats {
  const { measures, tracks } = model;
  const last = tracks[0]?.slots?.at(-1);
  const start = last ? barStartAt(model, last, beat) : (measures.at(-1)?.beat ?? 0);
  const length = barLength(meterAt(metersOf(model), beat));
  return start + length * (1 + Math.floor((beat - start) / length + SAME_BEAT));
}

/** The grid goes on to the cursor. From farther away that comes back to the last row. */
export function reachCursor(grid: TrackerData): void {
  if (!isInReach(grid, tracker.tkCursorRow)) tracker.tkCursorRow = grid.rows - 1;
  grid.rows = Math.max(grid.rows, tracker.tkCursorRow + 1);
}

/** What the tracker shows now. */
export function openTrackerData(): TrackerData {
  tracker.tkData ??= buildTrackerData();
  return tracker.tkData;
}

/** Place in `VEL_CATEGORIES` of the nearest one, the softer of two. `velocity` runs from 0 to 1. */
export function nearestVelCategoryIndex(velocity = DEFAULT_VELOCITY): number {
  const wanted = Math.round(velocity * 127);
  const distances = VEL_CATEGORIES.map(({ val }) => Math.abs(val - wanted));
  return distances.indexOf(Math.min(...distances));
}
