/** The signs of every key signature, in the order in which they stand on the staff. */
import type { KeyAccidental } from "../elements";
import { type Signature, sameSignature, signatureOf } from "../transpose/spelling";
import { relativeMajor } from "./key-name-table";

/** A sign of a signature without its place on the staff. */
export type KeySign = Pick<KeyAccidental, "acc" | "note">;

// The letter's case says in which octave of a treble staff the sign stands.
const SHARPS = ["f", "c", "g", "d", "A", "e", "B"];
const FLATS = ["B", "e", "A", "d", "G", "c", "F"];

/** Sharps above zero, flats below. The names from "A#" on are read as their flat neighbours. */
const SIGN_COUNTS = new Map(
  Object.entries({
    "C#": 7,
    "F#": 6,
    B: 5,
    E: 4,
    A: 3,
    D: 2,
    G: 1,
    C: 0,
    F: -1,
    Bb: -2,
    Eb: -3,
    Cm: -3,
    Ab: -4,
    Db: -5,
    Gb: -6,
    Cb: -7,
    "A#": -2,
    "B#": 0,
    "D#": -3,
    "E#": -1,
    "G#": -4,
    none: 0,
  }),
);

/** The signs of a key such as "Am" or "F#Dor", free for the caller to change; none for an unknown name. */
export function keyAccidentals(keyName: string): KeySign[] | undefined {
  const count = SIGN_COUNTS.get(relativeMajor(keyName));
  if (count === undefined) return undefined;
  return count > 0
    ? SHARPS.slice(0, count).map((note) => ({ acc: "sharp", note }))
    : FLATS.slice(0, -count).map((note) => ({ acc: "flat", note }));
}

/** The major key with these signs; none when no key has them. */
export function majorKeyOf(signature: Signature): string | undefined {
  return [...SIGN_COUNTS.keys()].find((key) =>
    sameSignature(signatureOf(keyAccidentals(key) ?? []), signature),
  );
}
