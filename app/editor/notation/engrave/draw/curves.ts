/** Draws ties and slurs. */
import type { RelativeElement, ScoreElement } from "../elements/element";
import { END_OFFSET, START_OFFSET, type TieElem } from "../elements/tie";
import type { PaperRenderer } from "../renderer";
import { NO_RANGE, type SelectableList } from "../select/selectables";
import { formatPath, round2 } from "../svg/path";
import { paintPath } from "./primitives";

/**
 * Lays a tie or slur out between two x positions, paints it as one path and registers it for
 * selection. The layout has to come first, because the shape is computed from the curve's ends,
 * lift and bow. Ties and slurs are both registered as "slur", but just the slur gets a range of
 * characters in the source. The class names tie the curve to the notes at its ends through their
 * counters.
 */
export function paintTieOrSlur(
  renderer: PaperRenderer,
  curve: TieElem,
  leftX: number,
  rightX: number,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  curve.layOut(leftX, rightX);
  const isTie = Boolean(curve.isTie);
  const node = paintPath(renderer, {
    ...curveShape(renderer, curve),
    klass: renderer.controller.classes.generate(curveClasses(curve, isTie)),
    "data-name": isTie ? "tie" : "slur",
  });
  const range = { ...NO_RANGE };
  if (!isTie) {
    // With the parentheses around the notes.
    range.startChar = (sourceOf(curve.anchor1)?.startChar ?? 0) - 1;
    // The defaults make a missing anchor come out as -1 at either end: 0 - 1 and -2 + 1. Notes
    // from 10 to 20 give the range 9 to 21.
    range.endChar = (sourceOf(curve.anchor2)?.endChar ?? -2) + 1;
  }
  selectables.wrapSvgEl({ el_type: "slur", ...range }, node);
  return [node];
}

function sourceOf(head: RelativeElement | undefined): ScoreElement["abcelem"] | undefined {
  return head?.parent?.abcelem;
}

function curveClasses(curve: TieElem, isTie: boolean): string {
  const end = (name: "start" | "end", head: RelativeElement | undefined) => {
    // paintScoreElement sets these counters while it paints notes and rests, so the curve relies
    // on its notes being painted before it. An end without counters gets the "edge" class.
    const counters = head?.parent?.counters;
    return counters ? `ravix-${name}-m${counters.measure}-n${counters.note}` : `ravix-${name}-edge`;
  };
  const ends = curve.hint ? "ravix-hint" : `${end("start", curve.anchor1)} ${end("end", curve.anchor2)}`;
  return `${ends} slur ${isTie ? "tie" : "legato"}${curve.dotted ? " dotted" : ""}`;
}

function curveShape(renderer: PaperRenderer, curve: TieElem) {
  const lift = curve.getLift();
  const x1 = round2(curve.startX + START_OFFSET);
  const x2 = round2(curve.endX + END_OFFSET);
  const y1 = round2(renderer.calcY(curve.startY + lift));
  const y2 = round2(renderer.calcY(curve.endY + lift));
  // Ends that coincide would divide by zero; with a length of 1 the direction becomes 0 instead.
  const length = Math.hypot(x2 - x1, y2 - y1) || 1;
  const ux = (x2 - x1) / length;
  const uy = (y2 - y1) / length;
  const control = length / 3.5;
  // The normal (-uy, ux) points down for a curve running left to right, so a curve above the notes
  // needs a negative height.
  const height = curve.getBow(length) * (curve.above ? -1 : 1);

  // The control points sit at 1/3.5 of the length from each end, pushed out along the normal. A
  // level curve 70 long has them 20 and 50 from its start.
  const c1x = round2(x1 + control * ux - height * uy);
  const c1y = round2(y1 + control * uy + height * ux);
  const c2x = round2(x2 - control * ux - height * uy);
  const c2y = round2(y2 - control * uy + height * ux);
  const out = formatPath("M %f %f C %f %f %f %f %f %f", x1, y1, c1x, c1y, c2x, c2y, x2, y2);
  if (curve.dotted) {
    return { path: out, stroke: renderer.foregroundColor, fill: "none", "stroke-dasharray": "5 5" };
  }
  // The way back uses the same ends but control points moved 2 pixels along the normal, which
  // makes the curve taper at its ends and grow to about 1.5 pixels in the middle.
  const back = formatPath(
    " C %f %f %f %f %f %f z",
    round2(c2x - 2 * uy),
    round2(c2y + 2 * ux),
    round2(c1x - 2 * uy),
    round2(c1y + 2 * ux),
    x1,
    y1,
  );
  return { path: out + back, stroke: "none", fill: renderer.foregroundColor };
}
