/** What slurs go around, and ties stand beside. Steps count outwards: up for a slur above, down for one below. */

import { MIDDLE_LINE } from "../constants";
import type { GlyphName } from "../glyphs/table";
import { accidentalsOf, type RelativeElement } from "./element";

/** Small signs at a head that a slur goes around, and the steps from their middle to it. */
const INSIDE_SLURS: Partial<Record<string, number>> = {
  "scripts.staccato": 1,
  "scripts.tenuto": 1,
  "scripts.accent": 2,
} satisfies Partial<Record<GlyphName, number>>;
/** Steps from the middle of a head, and from the end of a stem, to a slur around them. */
const HEAD_CLEARANCE = 1.5;
const STEM_CLEARANCE = 0.5;
/** Steps that a tie needs over the middle of its head. */
const TIE_ROOM = 2;
/** Steps by which flats stand higher than other accidentals. */
const FLAT_RISE = 1.2;

/** A place that a slur must pass: its x, and how far out the slur must be there. */
export interface Corner {
  x: number;
  edge: number;
}

/** Those of a head with its stem and signs, and of the accidentals in front of it. */
export function cornersOfNote(head: RelativeElement, above: boolean): Corner[] {
  const { pitch = MIDDLE_LINE, highestVert = pitch, lowestVert = pitch } = head;
  const [side, stemEnd] = above ? [1, highestVert] : [-1, lowestVert];
  const edge = Math.max(
    side * pitch + HEAD_CLEARANCE,
    side * stemEnd + STEM_CLEARANCE,
    ...signEdges(head, above),
  );
  return [...cornersOf(head, edge), ...cornersOfAccidentals(head, above)];
}

export function cornersOfAccidentals({ parent }: RelativeElement, above: boolean): Corner[] {
  return accidentalsOf(parent).flatMap((sign) => {
    const { c, top = 0, bottom = 0 } = sign;
    const rise = c?.endsWith("flat") ? FLAT_RISE : 0;
    return cornersOf(sign, (above ? top + rise : -bottom - rise) + STEM_CLEARANCE);
  });
}

function cornersOf({ x, w }: RelativeElement, edge: number): Corner[] {
  return [
    { x, edge },
    { x: x + w, edge },
  ];
}

/** The outer edges of the small signs at a note. */
export const signEdges = (head: RelativeElement, above: boolean): number[] =>
  smallSigns(head, above).map(({ middle, room }) => middle + room);

/** A sign right at the head leaves a tie no room between them. */
export function hasNearSign(head: RelativeElement, above: boolean): boolean {
  const step = (above ? 1 : -1) * (head.pitch ?? MIDDLE_LINE);
  return smallSigns(head, above).some(({ middle, room }) => middle > step && middle - room < step + TIE_ROOM);
}

/** Those in the stack over the staff are lifted over the slur instead. */
function smallSigns({ parent }: RelativeElement, above: boolean): { middle: number; room: number }[] {
  const side = above ? 1 : -1;
  return (parent?.children ?? []).flatMap((sign) => {
    const room = sign.type === "symbol" && INSIDE_SLURS[sign.c ?? ""];
    if (!room || (above && sign.klass === "ornament")) return [];
    return { middle: side * (sign.pitch ?? MIDDLE_LINE), room };
  });
}
