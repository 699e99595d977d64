/** Compares what two models play. Times are seconds. */
import type { ModelNote } from "./model-types";

/** Onsets and lengths that differ by less are the same to the ear; they come from writing beats as fractions. */
const SAME_SECOND = 1e-5;
/** Removing the empty voices of an import may not move its times and beats any further. */
export const IMPORT_CLEANUP_EPSILON = 1e-7;
const SAME_PITCH = 1e-6;
const SAME_VELOCITY = 1e-5;

interface Performance {
  readonly notes: readonly ModelNote[];
  readonly tracks: readonly unknown[];
}

export interface PerformanceOptions {
  velocity?: boolean;
  /** Semitones that every pitched note has moved. */
  transpose?: number;
}

/** Do both play the same notes in the same tracks? Names, programs, rests and words don't count. */
export function samePerformance(
  expected: Performance,
  actual: Performance,
  { velocity = false, transpose = 0 }: PerformanceOptions = {},
): boolean {
  if (expected.tracks.length !== actual.tracks.length) return false;
  return everyPair(expected.notes, actual.notes, (one, other) => {
    const shift = isPitched(one) ? transpose : 0;
    return (
      samePlace(one, other) &&
      Math.abs(other.midi - one.midi - shift) < SAME_PITCH &&
      (!velocity || Math.abs(other.velocity - one.velocity) <= SAME_VELOCITY)
    );
  });
}

/** Drums and the like stay as they are when the music moves to another key. */
export const isPitched = ({ isDrums, segments }: ModelNote) => !isDrums && !segments?.[0]?.unpitched;

export function samePlace(one: ModelNote, other: ModelNote): boolean {
  return (
    one.track === other.track &&
    Math.abs(one.time - other.time) <= SAME_SECOND &&
    Math.abs(one.duration - other.duration) <= SAME_SECOND
  );
}

/** Pairs the notes of two lists by their place in the music. False when one list is longer. */
export function everyPair(
  expected: readonly ModelNote[],
  actual: readonly ModelNote[],
  test: (expected: ModelNote, actual: ModelNote) => boolean,
): boolean {
  if (expected.length !== actual.length) return false;
  const partners = orderedEditNotes(actual);
  return orderedEditNotes(expected).every((note, index) => {
    const partner = partners[index];
    return partner !== undefined && test(note, partner);
  });
}

/** By track, time, duration and pitch. Where rounding alone tells two values apart, the next one decides. */
export function orderedEditNotes(notes: readonly ModelNote[]): ModelNote[] {
  return notes.toSorted(
    (one, other) =>
      one.track - other.track ||
      apart(one.time, other.time) ||
      apart(one.duration, other.duration) ||
      one.midi - other.midi,
  );
}

function apart(one: number, other: number): number {
  return Math.abs(one - other) <= SAME_SECOND ? 0 : one - other;
}
