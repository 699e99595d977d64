/** Draws the marks of a tune into its exported drawing. */
import type { ParsedTune } from "../../notation/tune-record";
import { addSvg, drawMark, setSize, usualSheet, wrapDrawing } from "../../score";
import type { Annotation } from "../../state/annotations";

export interface MarkedDrawing {
  readonly tune: ParsedTune;
  readonly width: number;
  readonly height: number;
  /** First character of each written note → where it is drawn. */
  readonly notes: ReadonlyMap<number, { readonly x: number; readonly y: number }>;
}

/** Into a group of their own, later marks on top. Where they reach beyond the drawing, it grows. */
export function drawAnnotations(
  svg: SVGSVGElement,
  marks: readonly Annotation[],
  { tune, width, height, notes }: MarkedDrawing,
): void {
  const group = addSvg(svg, "g", { "data-velmora": "annotations" });
  const sheet = usualSheet(tune);
  for (const mark of marks) {
    const { anchor } = mark;
    const note = anchor && notes.get(anchor.start);
    const x = note ? note.x + anchor.dx : (mark.x / 100) * width;
    const y = note ? note.y + anchor.dy : (mark.y / 100) * height;
    drawMark(group, mark, { x, y, end: width }, sheet);
  }
  if (marks.length > 0) makeRoom(svg, group.getBBox());
}

/** Units above and below the marks. */
const MARGIN = 4;

function makeRoom(svg: SVGSVGElement, ink: DOMRect): void {
  const { width, height } = svg.viewBox.baseVal;
  const left = Math.min(0, ink.x);
  const top = Math.min(0, ink.y - MARGIN);
  // Whoever makes pages of the drawing counts from 0.
  if (left < 0 || top < 0) {
    wrapDrawing(svg, "defs, title, desc, style", { transform: `translate(${-left} ${-top})` });
  }
  const right = Math.max(width, ink.x + ink.width);
  const bottom = Math.max(height, ink.y + ink.height + MARGIN);
  setSize(svg, right - left, bottom - top);
}
