/** A key moved by semitones, for music that is written anew. */
import { letterShift, type Move } from "../transpose/spelling";
import { keyAccidentals } from "./key-accidental-table";
import { relativeMajor, relativeMode, transposeKey } from "./key-name-table";

/** Major keys that nobody writes, each with the key whose signature it has. */
const COMMON_NAMES = new Map([
  ["A#", "Bb"],
  ["B#", "C"],
  ["D#", "Eb"],
  ["E#", "F"],
  ["G#", "Ab"],
]);

export interface MovedKey {
  /** Letter and sign, as "F#". */
  root: string;
  /** How the notes under the key move. */
  move: Move;
}

/** `mode` is "" for major, "m" for minor, else "Dor" and the like. None for a key without a known signature. */
export function moveKey(root: string, mode: string, semitones: number): MovedKey | undefined {
  if (!keyAccidentals(root + mode)) return undefined;
  const oldRoot = mode === "" ? (COMMON_NAMES.get(root) ?? root) : root;
  const newMajor = transposeKey(relativeMajor(oldRoot + mode), semitones);
  const newRoot = relativeMode(newMajor, mode);
  return { root: newRoot, move: { semitones, letters: letterShift(oldRoot, newRoot, semitones) } };
}
