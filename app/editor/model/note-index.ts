/** Finds the notes of a stretch of time, and the measure at a place, without looking at the whole piece. */
import type { Measure, ModelNote } from "./model-types";

interface NoteList {
  readonly notes: readonly ModelNote[];
}

export interface NoteDisplayIndex {
  data: NoteList;
  /** The list as it was indexed, and its length then: an edit shows in either. */
  notes: readonly ModelNote[];
  length: number;
  groups: NoteGroup[];
}

/** The notes of one track by time. */
export interface NoteGroup {
  track: number;
  notes: ModelNote[];
  /** Leaves of the tree, a power of two. */
  size: number;
  /** A tree over the notes' ends in seconds: each element holds the later one of its two children. */
  ends: Float64Array;
}

export function createNoteDisplayIndex(data: NoteList): NoteDisplayIndex {
  const { notes } = data;
  const tracks = new Map<number, ModelNote[]>();
  for (const note of notes) {
    const list = tracks.get(note.track);
    if (list) list.push(note);
    else tracks.set(note.track, [note]);
  }
  return { data, notes, length: notes.length, groups: Array.from(tracks, indexTrack) };
}

function indexTrack([track, notes]: [number, ModelNote[]]): NoteGroup {
  notes.sort((one, other) => one.time - other.time);
  const size = 2 ** Math.ceil(Math.log2(notes.length));
  const ends = new Float64Array(2 * size).fill(Number.NEGATIVE_INFINITY);
  for (const [index, { time, duration }] of notes.entries()) ends[size + index] = time + duration;
  for (let node = size - 1; node > 0; node--) {
    ends[node] = Math.max(ends[2 * node] ?? 0, ends[2 * node + 1] ?? 0);
  }
  return { track, notes, size, ends };
}

/** Visits the notes that sound somewhere between two times, both included, in the order in which they begin. */
export function visitVisibleNotes(
  { notes, size, ends }: NoteGroup,
  start: number,
  end: number,
  visit: (note: ModelNote) => void,
): void {
  const walk = (node: number, low: number, high: number): void => {
    const first = notes[low];
    if (!first || (ends[node] ?? 0) < start || first.time > end) return;
    if (high - low === 1) {
      visit(first);
      return;
    }
    const middle = (low + high) >> 1;
    walk(2 * node, low, middle);
    walk(2 * node + 1, middle, high);
  };
  walk(1, 0, size);
}

const SAME_PLACE = 1e-8;

/** The measure in force at a time or beat; the nearest one outside of the piece. */
export function measureAtPosition(
  measures: readonly Measure[],
  value: number,
  key: "start" | "beat" = "start",
): Measure | undefined {
  let low = 0;
  let high = measures.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((measures[middle]?.[key] ?? 0) <= value + SAME_PLACE) low = middle + 1;
    else high = middle;
  }
  return measures[Math.max(0, low - 1)];
}
