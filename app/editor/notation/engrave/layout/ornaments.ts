/** Lifts ornaments and words clear of what lies under them: beams, ties, slurs, and the notes beside their own. */
import type { RelativeElement, ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import type { TieElem } from "../elements/tie";
import { GlyphTable } from "../glyphs/table";

/** Steps between an ornament and a curve or note under it. */
const GAP = 1;

/** `heightAt` answers with the highest step between two places, in pixels, that the ornaments stand over. */
export function liftOrnaments(
  element: ScoreElement,
  heightAt: (left: number, right: number) => number,
  gap: number,
): void {
  let reached = Number.NEGATIVE_INFINITY;
  for (const piece of element.children) {
    if (piece.type === "TempoElement" || piece.klass !== "ornament" || piece.position === "below") continue;
    const [left, right] = extentOf(piece);
    const lift = Math.max(reached, heightAt(left, right)) + gap - (piece.bottom ?? Number.POSITIVE_INFINITY);
    if (lift <= 0) continue;
    piece.bottom = (piece.bottom ?? 0) + lift;
    piece.top = (piece.top ?? 0) + lift;
    piece.pitch = (piece.pitch ?? 0) + lift;
    reached = piece.top;
    element.pushTop(piece.top);
  }
}

/** Pixels from side to side. */
export function extentOf(piece: RelativeElement): [left: number, right: number] {
  if (piece.type !== "decoration") return [piece.x, piece.x + GlyphTable.getSymbolWidth(piece.c ?? "")];
  const left = piece.x - piece.realWidth / (piece.anchor === "end" ? 1 : 2);
  return [left, left + piece.realWidth];
}

/** For a curve that has its ends. */
export function liftOverCurve(curve: TieElem, voice: VoiceColumn): void {
  if (!curve.above) return;
  for (const element of voice.children) {
    if (element.x < curve.startX || element.x > curve.endX) continue;
    liftOrnaments(element, (left, right) => Math.max(curve.stepAt(left), curve.stepAt(right)), GAP);
    voice.adjustRange(element);
  }
}

/** Words such as "D.C. al Fine" reach over the notes beside their own. To be called when the curves have their ends. */
export function liftWords(voice: VoiceColumn): void {
  for (const [place, element] of voice.children.entries()) {
    if (!element.children.some(({ type }) => type === "decoration")) continue;
    liftOrnaments(element, (left, right) => highestBetween(voice, place, left, right), GAP);
    voice.adjustRange(element);
  }
}

/** The highest step of the voice between two places, without the element whose words stand there. */
function highestBetween(
  { children, otherchildren }: VoiceColumn,
  own: number,
  left: number,
  right: number,
): number {
  const tops = [Number.NEGATIVE_INFINITY];
  const isReached = (element: ScoreElement | undefined) =>
    element !== undefined && element.x + element.w > left && element.x < right;
  for (let place = own - 1; isReached(children[place]); place--) tops.push(children[place]?.top ?? 0);
  for (let place = own + 1; isReached(children[place]); place++) tops.push(children[place]?.top ?? 0);
  for (const mark of otherchildren) {
    if (mark === "bar" || mark.type !== "TieElem" || !mark.above) continue;
    const [from, to] = [Math.max(left, mark.startX), Math.min(right, mark.endX)];
    if (from < to) tops.push(...[from, (from + to) / 2, to].map((x) => mark.stepAt(x)));
  }
  return Math.max(...tops);
}
