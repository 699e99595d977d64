/** Where notes and key signs stand on a staff under each clef. */
import type { ClefRecord, KeyRecord } from "../elements";
import type { KeySign } from "../keys/key-accidental-table";
import { parseConstants } from "../lexicon";

interface ClefPlace {
  /** Steps that a note stands above its place under a treble clef. */
  notes: number;
  glyph?: number;
  /** Steps that key signs are moved from their places under a treble clef. */
  signs: number;
}

const TREBLE: ClefPlace = { notes: 0, glyph: 4, signs: 0 };
const CLEFS = new Map<string, ClefPlace>([
  ["treble", TREBLE],
  ["bass", { notes: 12, glyph: 8, signs: -2 }],
  ["alto", { notes: 6, glyph: 6, signs: -1 }],
  ["tenor", { notes: 8, glyph: 8, signs: 1 }],
  ["perc", { notes: 0, glyph: 6, signs: 0 }],
  ["none", { notes: 0, signs: 0 }],
]);

/** An octave mark changes what sounds, not where notes stand. */
const baseClef = (type: string) => type.replace(/[-+]8$/, "");
const placeOf = (type: string) => CLEFS.get(baseClef(type)) ?? TREBLE;

export function clefRecord(type: string): ClefRecord {
  const { notes, glyph } = placeOf(type);
  return { type, verticalPos: notes, ...(glyph !== undefined && { clefPos: glyph }) };
}

function signPosition(note: string, clef: string): number {
  // Sharps on f and g would stand above a tenor staff.
  const lowered = baseClef(clef) === "tenor" && (note === "f" || note === "g");
  return (parseConstants.pitches[note] ?? 0) + (lowered ? -6 : placeOf(clef).signs);
}

/** The key's signs at their places under a clef. */
export function placeSigns(signs: readonly KeySign[], clef: string): KeyRecord["accidentals"] {
  return signs.map(({ acc, note }) => ({ acc, note, verticalPos: signPosition(note, clef) }));
}
