/** Keeps the letters of dynamics and the hairpins between them apart. */
import type { ScoreElement } from "../elements/element";
import type { CrescendoElem, DynamicDecoration } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import { placeLetters } from "../glyphs/letters";

/** Pixels between a hairpin and the letters. */
const GAP = 5;
const SHORTEST_HAIRPIN = 10;
/** The rest of a hairpin from the line before is left out when it is shorter. */
const SHORTEST_REST = 20;

/** The pixels that the dynamics beginning at an element take; 0 where a hairpin only ends. */
export function measureDynamics({ otherchildren }: VoiceColumn): ReadonlyMap<ScoreElement, number> {
  const widths = new Map<ScoreElement, number>();
  const add = (anchor: ScoreElement | undefined, width: number) => {
    if (anchor) widths.set(anchor, (widths.get(anchor) ?? 0) + width);
  };
  for (const mark of otherchildren) {
    if (mark === "bar") continue;
    if (mark.type === "DynamicDecoration") add(mark.anchor, placeLetters(mark.dec).width);
    if (mark.type !== "CrescendoElem") continue;
    add(mark.anchor1, GAP + SHORTEST_HAIRPIN);
    add(mark.anchor2, 0);
  }
  return widths;
}

export function placeHairpins({ otherchildren, markStart, markEnd }: VoiceColumn): void {
  const hairpins: CrescendoElem[] = [];
  const marks = new Map<ScoreElement, DynamicDecoration>();
  for (const mark of otherchildren) {
    if (mark === "bar") continue;
    if (mark.type === "CrescendoElem") hairpins.push(mark);
    if (mark.type === "DynamicDecoration") marks.set(mark.anchor, mark);
  }
  let reached = markStart;
  for (const hairpin of hairpins) {
    if (!hairpin.anchor1 && hairpin.anchor2 && hairpin.anchor2.x < markStart + SHORTEST_REST) {
      otherchildren.splice(otherchildren.indexOf(hairpin), 1);
      continue;
    }
    const beside = (anchor: ScoreElement | undefined) => {
      const mark = anchor && marks.get(anchor);
      return mark && !mark.volumeHeightAbove === !hairpin.dynamicHeightAbove ? mark : undefined;
    };
    const before = beside(hairpin.anchor1);
    const behind = beside(hairpin.anchor2);
    const room = before ? placeLetters(before.dec).width + GAP : 0;
    const start = Math.max(reached, hairpin.anchor1 ? hairpin.anchor1.x + room : markStart);
    const end = (hairpin.anchor2?.x ?? markEnd) - (behind ? GAP : 0);
    reached = Math.max(end, start + SHORTEST_HAIRPIN);
    hairpin.startX = start;
    hairpin.endX = reached;
  }
}
