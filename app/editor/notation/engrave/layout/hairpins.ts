/** Keeps hairpins clear of the dynamics that they lead from and to. */
import type { ScoreElement } from "../elements/element";
import type { CrescendoElem, DynamicDecoration } from "../elements/marks";
import type { VoiceColumn } from "../elements/system";
import { placeLetters } from "../glyphs/letters";

/** Pixels between a hairpin and the letters. */
const GAP = 5;
const SHORTEST_HAIRPIN = 6;
/** The rest of a hairpin from the line before is left out when it is shorter. */
const SHORTEST_REST = 20;

export function placeHairpins({ otherchildren, markStart }: VoiceColumn): void {
  const hairpins: CrescendoElem[] = [];
  const marks = new Map<ScoreElement, DynamicDecoration>();
  for (const mark of otherchildren) {
    if (mark === "bar") continue;
    if (mark.type === "CrescendoElem") hairpins.push(mark);
    if (mark.type === "DynamicDecoration") marks.set(mark.anchor, mark);
  }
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
    hairpin.startX = hairpin.anchor1?.x;
    hairpin.endX = hairpin.anchor2?.x;
    if (before) hairpin.startX = before.anchor.x + placeLetters(before.dec).width + GAP;
    if (behind) hairpin.endX = Math.max(behind.anchor.x - GAP, (hairpin.startX ?? 0) + SHORTEST_HAIRPIN);
  }
}
