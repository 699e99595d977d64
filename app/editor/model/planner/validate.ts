/** Decides whether an edited text plays exactly what was asked for. */
import { measured } from "../../performance/measured";
import type { ModelNote, MusicModel, Slot, Track } from "../model-types";
import { everyPair, samePerformance } from "../performance";

const SAME_VALUE = 1e-6;

/** Every note as desired, with its words and instrument, under the same tempos and meters as before. */
export const validateGraphicPerformance = measured(
  "editing",
  "validateGraphicPerformance",
  (before: MusicModel, after: MusicModel, desired: readonly ModelNote[], tracks: readonly Track[]): boolean =>
    samePerformance({ notes: desired, tracks }, after, { velocity: true }) &&
    everyPair(desired, after.notes, soundsAlike) &&
    sameEntries(before.tempoMap, after.tempoMap, ["beat", "bpm"]) &&
    sameEntries(before.meterMap ?? [], after.meterMap ?? [], ["beat", "tsB", "tsT"]),
);

function soundsAlike(one: ModelNote, other: ModelNote): boolean {
  return (
    one.program === other.program &&
    Boolean(one.isDrums) === Boolean(other.isDrums) &&
    Math.abs((one.gate ?? 1) - (other.gate ?? 1)) <= SAME_VALUE &&
    editedLyricSignature(one) === editedLyricSignature(other)
  );
}

function sameEntries<Key extends string>(
  one: readonly Record<Key, number>[],
  other: readonly Record<Key, number>[],
  keys: readonly Key[],
): boolean {
  return (
    one.length === other.length &&
    one.every((entry, index) =>
      keys.every((key) => Math.abs(entry[key] - (other[index]?.[key] ?? Number.NaN)) <= SAME_VALUE),
    )
  );
}

export interface SungWord {
  /** From 0. */
  verse: number;
  syllable: string;
  divider: string;
}

/** The words written under a slot. */
export function wordsOf({ element }: Pick<Slot, "element">): SungWord[] {
  return (element?.lyric ?? []).flatMap(({ syllable, divider }, verse) =>
    syllable ? [{ verse, syllable, divider: divider || " " }] : [],
  );
}

/** The words that a note sings, as one text to compare; empty without any. */
export function editedLyricSignature({ segments = [] }: ModelNote): string {
  const words = segments.flatMap(wordsOf);
  return words.length > 0 ? JSON.stringify(words) : "";
}
