/** Decides whether an edited text plays exactly what was asked for. */
import { measured } from "../../measured";
import type { ModelNote, MusicModel, Track } from "../model-types";
import { everyPair, samePerformance } from "../played-music";
import { editedLyricSignature, singsAsDesired } from "./words";

/**
 * The largest absolute difference that still counts as equal, for gates as well as for the numbers
 * in the tempo and meter maps.
 */
const SAME_VALUE = 1e-6;

/** Every note as desired, with its words and instrument, under the same tempos and meters as before. */
export const validateGraphicPerformance = measured(
  "editing",
  "validateGraphicPerformance",
  (before: MusicModel, after: MusicModel, desired: readonly ModelNote[], tracks: readonly Track[]): boolean =>
    playsAsDesired(before, after, desired, tracks) &&
    (everyPair(desired, after.notes, singsAlike) || singsAsDesired(desired, after.notes)),
);

/** The same, whatever is sung. */
export const playsAsDesired = (
  before: MusicModel,
  after: MusicModel,
  desired: readonly ModelNote[],
  tracks: readonly Track[],
): boolean =>
  samePerformance({ notes: desired, tracks }, after, { velocity: true }) &&
  everyPair(desired, after.notes, soundsAlike) &&
  sameEntries(before.tempoMap, after.tempoMap, ["beat", "bpm"]) &&
  sameEntries(before.meterMap ?? [], after.meterMap ?? [], ["beat", "tsB", "tsT"]);

/**
 * A missing gate counts as 1 and a missing drum mark as false, so a note that leaves them out
 * matches one that states them. Programs get no such default and must be identical.
 */
function soundsAlike(one: ModelNote, other: ModelNote): boolean {
  return (
    one.program === other.program &&
    Boolean(one.isDrums) === Boolean(other.isDrums) &&
    Math.abs((one.gate ?? 1) - (other.gate ?? 1)) <= SAME_VALUE
  );
}

/**
 * The stricter of the two word checks: verse, syllable and divider must agree pair by pair. Where
 * it fails, `singsAsDesired` still accepts a new note that shares the words of its chord.
 */
const singsAlike = (one: ModelNote, other: ModelNote) =>
  editedLyricSignature(one) === editedLyricSignature(other);

/**
 * Compares by index, so the same entries in another order are unequal.
 */
function sameEntries<Key extends string>(
  one: readonly Record<Key, number>[],
  other: readonly Record<Key, number>[],
  keys: readonly Key[],
): boolean {
  // A missing value becomes NaN, which fails the comparison. A tempo of 120 matches 120.0000005
  // but not 120.00001.
  return (
    one.length === other.length &&
    one.every((entry, index) =>
      keys.every((key) => Math.abs(entry[key] - (other[index]?.[key] ?? Number.NaN)) <= SAME_VALUE),
    )
  );
}
