/** Draws the marks of a tune into its exported drawing. */
import { addSvg, drawMark } from "../../score";
import type { Annotation } from "../../state/annotations";

export interface MarkedArea {
  readonly width: number;
  /** What the marks' percentages count from: the height of a page, where the score view has pages. */
  readonly pageHeight: number;
  /** First character of each written note → where it is drawn. */
  readonly notes: ReadonlyMap<number, { readonly x: number; readonly y: number }>;
}

/** Into a group of their own, later marks on top. */
export function drawAnnotations(
  svg: SVGSVGElement,
  marks: readonly Annotation[],
  { width, pageHeight: height, notes }: MarkedArea,
): void {
  const group = addSvg(svg, "g", { "data-velmora": "annotations" });
  for (const mark of marks) {
    const { anchor } = mark;
    const note = anchor && notes.get(anchor.start);
    const x = note ? note.x + anchor.dx : (mark.x / 100) * width;
    const y = note ? note.y + anchor.dy : (mark.y / 100) * height;
    drawMark(group, mark, { x, y, width, height });
  }
}
