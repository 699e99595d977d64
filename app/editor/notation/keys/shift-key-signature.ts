/** The key signature to show, moved when the tune is shown transposed. */
import type { KeyRecord } from "../elements";
import { letterShift, rootSemitones } from "../transpose/spelling";
import { type KeySign, keyAccidentals } from "./key-accidental-table";

/** What the parser state keeps about the key in force and its display transposition. */
export interface KeyDisplay {
  clef: { type: string };
  key: KeyRecord;
  /** Semitones for the whole tune. */
  globalTranspose?: number | undefined;
  /** Semitones in force under this key. */
  localTranspose?: number | undefined;
  /** Letters that written notes move. */
  localTransposeVerticalMovement?: number | undefined;
  localTransposePreferFlats?: boolean | undefined;
  /** The signs of the key as written. */
  globalTransposeOrigKeySig?: readonly KeySign[] | undefined;
}

export interface ShownKey {
  root: string;
  acc: KeyRecord["acc"];
  /** Absent for a key without a known signature. */
  accidentals?: KeySign[] | undefined;
}

const FLAT_ROOTS = ["C", "Db", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
const SHARP_ROOTS = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "Bb", "B"];

const KEY_NAME = /^([A-G][b#]?)?(.*)$/;

/** The key name so many semitones away, in the spelling that has a signature. */
function moveKeyName(root: string, mode: string, semitones: number): { root: string; signs: KeySign[] } {
  const semitone = ((((rootSemitones(root) ?? 0) + semitones) % 12) + 12) % 12;
  const tables = mode.startsWith("m") ? [SHARP_ROOTS, FLAT_ROOTS] : [FLAT_ROOTS, SHARP_ROOTS];
  const roots = tables.map((table) => table[semitone] ?? "C");
  const newRoot = roots.find((name) => keyAccidentals(name + mode)) ?? roots[0] ?? "C";
  return { root: newRoot, signs: keyAccidentals(newRoot + mode) ?? [] };
}

/** The signature for a key name such as "F#Dor"; sets how the notes and chord symbols under it move. */
export function keySignature(
  display: KeyDisplay,
  keyName: string,
  root: string,
  acc: KeyRecord["acc"],
  localSemitones = 0,
): ShownKey {
  const accidentals = keyAccidentals(keyName);
  if (display.clef.type === "perc" || display.clef.type === "none") return { accidentals, root, acc };
  display.localTransposeVerticalMovement = 0;
  display.localTransposePreferFlats = false;
  if (!accidentals) return display.key;

  const semitones = (display.globalTranspose ?? 0) + localSemitones;
  display.localTranspose = semitones;
  if (semitones === 0) return { accidentals, root, acc };
  display.globalTransposeOrigKeySig = accidentals;
  if (semitones % 12 === 0) {
    display.localTransposeVerticalMovement = (semitones / 12) * 7;
    return { accidentals, root, acc };
  }

  const [, oldRoot, mode = ""] = KEY_NAME.exec(keyName) ?? [];
  const moved = moveKeyName(oldRoot ?? "C", oldRoot ? mode : "", semitones);
  display.localTransposePreferFlats = moved.signs[0]?.acc === "flat";
  display.localTransposeVerticalMovement = letterShift(oldRoot ?? "C", moved.root, semitones);
  if (!oldRoot) return { accidentals: [], root, acc };
  const newAcc = moved.root.charAt(1);
  return {
    accidentals: moved.signs,
    root: moved.root.charAt(0),
    acc: newAcc === "#" || newAcc === "b" ? newAcc : "",
  };
}
