/** Where notes, key signs and the clef itself stand on a staff. */
import type { ClefRecord, KeyRecord } from "../elements";
import type { KeySign } from "../keys/key-accidental-table";
import { stepOf } from "../keys/note-name-table";
import { parseConstants } from "../lexicon";
import { letterOf } from "../transpose/spelling";

interface ClefPlace {
  /** The written note on the middle line. */
  middle: string;
  glyph?: number;
}

const TREBLE: ClefPlace = { middle: "B", glyph: 4 };
const CLEFS = new Map<string, ClefPlace>([
  ["treble", TREBLE],
  ["bass", { middle: "D,", glyph: 8 }],
  ["alto", { middle: "C", glyph: 6 }],
  ["tenor", { middle: "A,", glyph: 8 }],
  ["perc", { middle: "B", glyph: 6 }],
  ["none", { middle: "B" }],
]);
const [BOTTOM_LINE, MIDDLE_LINE, TOP_LINE] = [2, 6, 10];

/** What a field says about the clef in force; what it leaves out stays. */
export interface ClefChange {
  type?: string;
  /** Another written note than usual on the middle line. */
  middle?: string;
  transpose?: number;
  stafflines?: number;
  hasDrumPlaces?: boolean;
}

export function changedClef(clef: ClefRecord, { type, middle, ...others }: ClefChange): ClefRecord {
  const isPlaced = type !== undefined || middle !== undefined;
  return { ...clef, ...(isPlaced && clefRecord(type ?? clef.type, middle)), ...others };
}

/** An octave mark changes what sounds, not where notes stand. */
export function clefRecord(type: string, middle?: string): ClefRecord {
  const usual = CLEFS.get(type.replace(/[-+]8$/, "")) ?? TREBLE;
  const verticalPos = MIDDLE_LINE - stepOf(middle ?? usual.middle);
  if (usual.glyph === undefined) return { type, verticalPos };
  const moved = type === "perc" ? 0 : verticalPos - (MIDDLE_LINE - stepOf(usual.middle));
  return { type, verticalPos, clefPos: movedClef(usual.glyph, letterOf(moved)) };
}

/** A clef names a line: other octaves on the staff leave it there, other letters move it. */
function movedClef(usual: number, steps: number): number {
  const place = usual + (steps % 2 === 0 ? steps : steps - 7);
  return place >= BOTTOM_LINE && place <= TOP_LINE ? place : usual;
}

function signPosition(note: string, { verticalPos }: ClefRecord): number {
  const shift = letterOf(verticalPos + 3) - 3;
  const position = (parseConstants.pitches[note] ?? 0) + shift;
  // Sharps on f and g would stand above a tenor staff.
  return shift > 0 && position > TOP_LINE ? position - 7 : position;
}

/** The key's signs at their places under a clef. */
export function placeSigns(signs: readonly KeySign[], clef: ClefRecord): KeyRecord["accidentals"] {
  return signs.map(({ acc, note }) => ({ acc, note, verticalPos: signPosition(note, clef) }));
}
