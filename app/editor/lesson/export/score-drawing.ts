/** The whole score as one drawing, with the places of its notes. */
import { createExportScene, type ExportScene, serializeSVGFile } from "../../export";
import { isNote } from "../../notation/elements";
import { annotations } from "../../state/annotations";
import { Velmora } from "../../state/velmora";
import type { ScoreKey } from "../types";

/** In units of the drawing. */
export interface DrawnPlace {
  /**
   * Is 0 throughout, as the whole score is one drawing.
   */
  page: number;
  /**
   * The middle of the note or rest, not its left edge.
   */
  x: number;
  /** Of the staff, with some room around it. */
  top: number;
  bottom: number;
}

export interface ScoreDrawing {
  svg: string;
  geometry: Record<ScoreKey, DrawnPlace>;
  /** How many marks the tune has. */
  annotations: number;
}

const STAFF_MARGIN = 8;
/**
 * Selector for the elements that are taken out of the copy.
 */
const ACTIVE_CONTENT = "script, foreignObject, image, a, metadata";

/**
 * Throws rather than return a score in which notes can't be found. The scene is disposed of in
 * either case, so everything must be read from it before the return.
 */
export function drawLessonScore(): ScoreDrawing {
  const scene = createExportScene();
  try {
    const geometry = measureNotes(scene);
    const places = Object.values(geometry);
    if (places.length === 0) throw new Error("No score geometry");
    // One sum tests all three, because a NaN or an infinity in any of them makes it not finite.
    if (!places.every(({ x, top, bottom }) => Number.isFinite(x + top + bottom))) {
      throw new Error("Invalid score geometry");
    }
    const marks = annotations.annos.filter(({ tuneIndex }) => (tuneIndex ?? 0) === Velmora.tuneIndex);
    return { svg: serializeSVGFile(harmless(scene.svg)), geometry, annotations: marks.length };
  } finally {
    scene.dispose();
  }
}

/**
 * Each part's own coordinates go to the screen and from there, by the inverse matrix, back into
 * units of the drawing. Size and position of the scene on the screen thus cancel out.
 */
function measureNotes({ svg, tune }: ExportScene): Record<ScoreKey, DrawnPlace> {
  const geometry: Record<ScoreKey, DrawnPlace> = {};
  const toDrawing = svg.getScreenCTM()?.inverse();
  for (const { voices } of tune.engraver?.staffgroups ?? []) {
    for (const { staff, children } of voices) {
      if (!staff || staff.isTabStaff) continue;
      // Missing staff lines become NaN, which drawLessonScore then refuses.
      const { topLine = Number.NaN, bottomLine = Number.NaN } = staff;
      for (const { abcelem, elemset = [] } of children) {
        if (abcelem.el_type !== "note" || !isNote(abcelem) || abcelem.startChar === undefined) continue;
        const part = elemset.find(isDrawnNote);
        const matrix = part && toDrawing?.multiply(part.getScreenCTM() ?? undefined);
        // Elements with no drawn note or rest, or without a matrix, get no place.
        if (!matrix) continue;
        const { x, width } = part.getBBox();
        const at = (y: number) => new DOMPoint(x + width / 2, y).matrixTransform(matrix);
        // The bars of a long rest have one key, and the first of them its place.
        geometry[`${abcelem.startChar}:${abcelem.endChar}`] ??= {
          page: 0,
          x: at(topLine).x,
          top: at(topLine).y - STAFF_MARGIN,
          bottom: at(bottomLine).y + STAFF_MARGIN,
        };
      }
    }
  }
  return geometry;
}

const isDrawnNote = (node: unknown): node is SVGGraphicsElement =>
  node instanceof SVGGraphicsElement && node.matches(".ravix-note, .ravix-rest");

/** A copy without anything that could run or load. */
function harmless(svg: SVGSVGElement): SVGSVGElement {
  // The scene's own drawing stays untouched.
  const copy = document.importNode(svg, true);
  copy.querySelector('[data-velmora="annotations"]')?.setAttribute("stroke", "none");
  for (const element of copy.querySelectorAll(ACTIVE_CONTENT)) element.remove();
  // querySelectorAll finds only descendants, so the root is added by hand.
  for (const element of [copy, ...copy.querySelectorAll("*")]) {
    // The attributes are copied to an array first: removing from the live list while walking it
    // would skip some.
    for (const { name } of [...element.attributes])
      if (/^on|href$/i.test(name)) element.removeAttribute(name);
  }
  copy.removeAttribute("style");
  return copy;
}
