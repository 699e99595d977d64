/** Finds notes and slots by their beats, without walking through all of them. */
import type { ModelNote, Slot } from "../model-types";

/** Beats, and seconds, that are closer than this are the same. */
export const EDIT_EPSILON = 1e-7;

export interface Span {
  beat: number;
  endBeat: number;
}

export const isSame = (one: number, other: number) => Math.abs(one - other) <= EDIT_EPSILON;

/** Do both share more than an edge? */
export function overlaps(one: Span, other: Span): boolean {
  return one.beat < other.endBeat - EDIT_EPSILON && one.endBeat > other.beat + EDIT_EPSILON;
}

/** First index for which `test` holds, or `length`. From there on it must hold for all. */
export function firstIndex(length: number, test: (index: number) => boolean): number {
  let low = 0;
  let high = length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (test(middle)) high = middle;
    else low = middle + 1;
  }
  return low;
}

/** What begins on a beat, of a list in order. */
export function itemAt<Item extends { beat: number }>(
  items: readonly Item[],
  beat: number,
): Item | undefined {
  const item = items[firstIndex(items.length, (index) => (items[index]?.beat ?? 0) >= beat - EDIT_EPSILON)];
  return item && isSame(item.beat, beat) ? item : undefined;
}

/** The slot of a voice that a beat lies in; behind its end the last one. */
export const slotAt = (slots: readonly Slot[], beat: number): Slot | undefined =>
  slots[
    Math.max(0, firstIndex(slots.length, (index) => (slots[index]?.beat ?? 0) > beat + EDIT_EPSILON) - 1)
  ];

/** The answer gives the notes that sound inside a span, by their onsets. */
export function noteFinder(notes: readonly ModelNote[]): (span: Span) => ModelNote[] {
  const sorted = notes.toSorted((one, other) => one.beat - other.beat);
  let latest = 0;
  /** The latest end of all notes up to each one. */
  const ends = sorted.map(({ endBeat }) => {
    latest = Math.max(latest, endBeat);
    return latest;
  });
  return (span) => {
    const from = firstIndex(ends.length, (index) => (ends[index] ?? 0) > span.beat);
    const to = firstIndex(sorted.length, (index) => (sorted[index]?.beat ?? 0) >= span.endBeat);
    return sorted.slice(from, to).filter((note) => overlaps(note, span));
  };
}
