/** How a note is written anew when its music moves to another key: letter, octave and accidental. */
import type { AccidentalName, KeyAccidental, KeyRecord } from "../elements";

/** Semitones that each accidental adds to its letter. */
const ALTERATIONS: Readonly<Record<AccidentalName, number>> = {
  dblflat: -2,
  flat: -1,
  quarterflat: -0.5,
  natural: 0,
  quartersharp: 0.5,
  sharp: 1,
  dblsharp: 2,
};
const ACCIDENTALS = new Map(
  Object.entries(ALTERATIONS).map(([name, alteration]) => [alteration, name as AccidentalName]),
);

export function alterationOf(accidental: AccidentalName): number {
  return ALTERATIONS[accidental];
}

/** The accidental's name; none for an alteration that no single accidental can write. */
export function accidentalFor(alteration: number): AccidentalName | undefined {
  return ACCIDENTALS.get(alteration);
}

export const LETTERS = "CDEFGAB";
const NATURAL_SEMITONES = [0, 2, 4, 5, 7, 9, 11];

/** Index of a diatonic step's letter, C to B. */
export const letterOf = (step: number) => ((step % 7) + 7) % 7;

/** Semitones of an unaltered step above middle C, which is step 0. */
export function naturalSemitones(step: number): number {
  return Math.floor(step / 7) * 12 + (NATURAL_SEMITONES[letterOf(step)] ?? 0);
}

/** Semitones from C up to a key's root such as "F#"; none for anything else. */
export function rootSemitones(root: string): number | undefined {
  const letter = LETTERS.indexOf(root.charAt(0));
  if (root === "" || letter < 0) return undefined;
  return naturalSemitones(letter) + (root.charAt(1) === "#" ? 1 : root.charAt(1) === "b" ? -1 : 0);
}

/** How many letters every note moves when the root moves so far. */
export function letterShift(oldRoot: string, newRoot: string, semitones: number): number {
  const rise = (rootSemitones(newRoot) ?? 0) - (rootSemitones(oldRoot) ?? 0);
  const letters = LETTERS.indexOf(newRoot.charAt(0)) - LETTERS.indexOf(oldRoot.charAt(0));
  return letters + 7 * Math.round((semitones - rise) / 12);
}

/** A note's diatonic step (middle C is 0) and the semitones that its accidental or the key adds. */
export interface Spelling {
  step: number;
  alteration: number;
}

export interface Move {
  semitones: number;
  /** Letters that every note moves. Absent without a key: sharps on the way up, flats on the way down. */
  letters?: number;
}

/** The moved note on the letter that the new key expects, or on a neighbour when two signs don't suffice. */
function movePitch({ step, alteration }: Spelling, move: Move): Spelling {
  const pitch = naturalSemitones(step) + alteration + move.semitones;
  const octaves = move.semitones / 12;
  const letters = move.letters ?? (Number.isInteger(octaves) ? octaves * 7 : undefined);
  if (letters === undefined) return spellWithoutKey(pitch, move.semitones > 0);
  let newStep = step + letters;
  let newAlteration = pitch - naturalSemitones(newStep);
  while (!ACCIDENTALS.has(newAlteration)) {
    newStep += Math.sign(newAlteration);
    newAlteration = pitch - naturalSemitones(newStep);
  }
  return { step: newStep, alteration: newAlteration };
}

/** A key sign belongs to its letter, so one that would need more than two signs takes as many as there are. */
export function movedSign({ step, alteration }: Spelling, move: Move): Spelling {
  const newStep = step + (move.letters ?? 0);
  const exact = naturalSemitones(step) + alteration + move.semitones - naturalSemitones(newStep);
  return { step: newStep, alteration: ACCIDENTALS.has(exact) ? exact : Math.sign(exact) * 2 };
}

function spellWithoutKey(pitch: number, sharps: boolean): Spelling {
  // The highest letter at or below the pitch takes a sharp, the one above it a flat.
  let step = Math.floor(pitch / 12) * 7 + 6;
  while (naturalSemitones(step) > pitch) step -= 1;
  const alteration = pitch - naturalSemitones(step);
  const belowNext = pitch - naturalSemitones(step + 1);
  const useNext = alteration > 0 && (sharps ? alteration > 1 : ACCIDENTALS.has(belowNext));
  return useNext ? { step: step + 1, alteration: belowNext } : { step, alteration };
}

/** The alteration of each letter, C to B, under a key. */
export type Signature = readonly number[];

export function signatureOf(signs: readonly SoundingSign[]): Signature {
  const signature = [0, 0, 0, 0, 0, 0, 0];
  for (const { acc, note } of signs) signature[LETTERS.indexOf(note.toUpperCase())] = alterationOf(acc);
  return signature;
}

export const sameSignature = (a: Signature, b: Signature) =>
  a.every((alteration, letter) => alteration === b[letter]);

export function moveSignature(signature: Signature, move: Move): Signature {
  const moved = [0, 0, 0, 0, 0, 0, 0];
  for (const [step, alteration] of signature.entries()) {
    const sign = movedSign({ step, alteration }, move);
    moved[letterOf(sign.step)] = sign.alteration;
  }
  return moved;
}

type SoundingSign = Pick<KeyAccidental, "acc" | "note">;
type ShownKey = Pick<KeyRecord, "root" | "accidentals">;

const HIGHLAND_PIPES: readonly SoundingSign[] = [
  { acc: "natural", note: "g" },
  { acc: "sharp", note: "f" },
  { acc: "sharp", note: "c" },
];

/** The plain pipe key shows no signs, yet it sounds in D. Naturals only announce what has ended. */
export const soundingSigns = ({ root, accidentals }: ShownKey): readonly SoundingSign[] =>
  root === "HP" ? HIGHLAND_PIPES : accidentals.filter(({ acc }) => acc !== "natural");

export const soundingSignature = (key: ShownKey): Signature => signatureOf(soundingSigns(key));

/** How far an accidental reaches within its bar: the letter in every octave, this octave, the note alone. */
export type AccidentalReach = "pitch" | "octave" | "not";

/** The accidentals that a bar has brought so far. */
export type BarAccidentals = Map<number, AccidentalName>;

/** One voice on its way from its old key to the new one. */
export interface MovingVoice {
  move: Move;
  from: Signature;
  to: Signature;
  /** The bar as it was written, and as it is written anew. */
  oldBar: BarAccidentals;
  newBar: BarAccidentals;
  reach?: AccidentalReach;
}

export interface MovedNote {
  step: number;
  /** Present when it has to be written. */
  accidental?: AccidentalName | undefined;
}

/**
 * Moves one written note. It carries a sign where the new bar doesn't give it already, or where the old one was a
 * courtesy.
 */
export function moveNote(
  voice: MovingVoice,
  step: number,
  accidental: AccidentalName | undefined,
): MovedNote {
  const { move, from, to, oldBar, newBar, reach = "pitch" } = voice;
  const place = (of: number) => (reach === "pitch" ? letterOf(of) : of);
  const inForce = (bar: BarAccidentals, signature: Signature, of: number) => {
    const earlier = bar.get(place(of));
    return earlier ? alterationOf(earlier) : (signature[letterOf(of)] ?? 0);
  };
  const implied = inForce(oldBar, from, step);
  const written = accidental && alterationOf(accidental);
  const moved = movePitch({ step, alteration: written ?? implied }, move);
  const needed = moved.alteration !== inForce(newBar, to, moved.step) || written === implied;
  const newAccidental = needed ? accidentalFor(moved.alteration) : undefined;
  if (reach !== "not") {
    if (accidental) oldBar.set(place(step), accidental);
    if (newAccidental) newBar.set(place(moved.step), newAccidental);
  }
  return { step: moved.step, accidental: newAccidental };
}
