/** Lifts the ornaments of a note clear of what passes over it: its beam, ties and slurs. */
import type { ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import type { TieElem } from "../elements/tie";
import { GlyphTable } from "../glyphs/table";

/** Steps between a curve and an ornament over it. */
const CURVE_GAP = 1;

/** `heightAt` answers with the highest step between two places, in pixels, that the ornaments stand over. */
export function liftOrnaments(
  element: ScoreElement,
  heightAt: (left: number, right: number) => number,
  gap: number,
): void {
  let reached = Number.NEGATIVE_INFINITY;
  for (const piece of element.children) {
    if (piece.type === "TempoElement" || piece.klass !== "ornament" || piece.position === "below") continue;
    const right = piece.x + GlyphTable.getSymbolWidth(piece.c ?? "");
    const lift =
      Math.max(reached, heightAt(piece.x, right)) + gap - (piece.bottom ?? Number.POSITIVE_INFINITY);
    if (lift <= 0) continue;
    piece.bottom = (piece.bottom ?? 0) + lift;
    piece.top = (piece.top ?? 0) + lift;
    piece.pitch = (piece.pitch ?? 0) + lift;
    reached = piece.top;
    element.pushTop(piece.top);
  }
}

/** For a curve that has its ends. */
export function liftOverCurve(curve: TieElem, voice: VoiceColumn): void {
  if (!curve.above) return;
  for (const element of voice.children) {
    if (element.x < curve.startX || element.x > curve.endX) continue;
    liftOrnaments(element, (left, right) => Math.max(curve.stepAt(left), curve.stepAt(right)), CURVE_GAP);
    voice.adjustRange(element);
  }
}
