/** The drawn shapes of a score, read once for all pages. */
import { startSlices } from "../../platform/work-slices";
import { type Colour, geometryPath, type PathSegment, rgbaColor } from "../score/paths";
import { type Extent, isHidden } from "../score/systems";

/** How a shape is painted. Shapes that look alike share one. */
export interface Paint {
  readonly fill: Colour | undefined;
  readonly stroke: Colour | undefined;
  /** Units of the drawing. */
  readonly lineWidth: number;
  /** Lengths of dashes and gaps, as in a dotted slur; empty for a whole line. */
  readonly dashes: readonly number[];
  readonly fillOpacity: number;
  readonly strokeOpacity: number;
  readonly isEvenOdd: boolean;
}

export interface Shape extends Extent {
  /** In units of the drawing, as are its edges. */
  readonly path: readonly PathSegment[];
  readonly paint: Paint;
}

const SHAPES = "path, rect, line, polyline, polygon, circle, ellipse";

/** In the order in which they are painted. `check` throws when nobody wants them any more. */
export async function collectShapes(svg: SVGSVGElement, check: () => void): Promise<Shape[]> {
  const shapes: Shape[] = [];
  const paints = new Map<string, Paint>();
  const outlines = new Map<string, PathSegment[]>();
  const slices = startSlices();
  for (const element of svg.querySelectorAll<SVGGraphicsElement>(SHAPES)) {
    const shape = isHidden(element) ? undefined : shapeOf(element, paints, outlines);
    if (shape) shapes.push(shape);
    if (slices.isOver()) {
      await slices.rest();
      check();
    }
  }
  return shapes;
}

function shapeOf(
  element: SVGGraphicsElement,
  paints: Map<string, Paint>,
  outlines: Map<string, PathSegment[]>,
): Shape | undefined {
  const style = getComputedStyle(element);
  // The whole drawing is invisible in the page: only what says so itself is meant to be.
  const isInvisible = style.visibility === "hidden" && element.style.visibility === "hidden";
  const matrix = style.display === "none" || isInvisible ? null : element.getCTM();
  if (!matrix) return undefined;
  const paint = paintOf(style, Math.hypot(matrix.a, matrix.b), paints);
  if (!paint.fill && !paint.stroke) return undefined;
  // Note heads, clefs and flags repeat the same outline.
  const data = element.getAttribute("d");
  const outline = (data !== null && outlines.get(data)) || geometryPath(element);
  if (data !== null) outlines.set(data, outline);
  if (outline.length === 0) return undefined;

  const path = outline.map(({ op, c }) => ({ op, c: transformed(c, matrix) }));
  const heights = path.flatMap(({ c }) => c.filter((_, place) => place % 2 === 1));
  const margin = 2 * paint.lineWidth;
  return { path, paint, top: Math.min(...heights) - margin, bottom: Math.max(...heights) + margin };
}

function transformed(points: readonly number[], { a, b, c, d, e, f }: DOMMatrix): number[] {
  return points.map((value, place) => {
    const isX = place % 2 === 0;
    const other = points[isX ? place + 1 : place - 1] ?? 0;
    return isX ? a * value + c * other + e : b * other + d * value + f;
  });
}

function paintOf(style: CSSStyleDeclaration, scale: number, paints: Map<string, Paint>): Paint {
  const { fill, stroke, strokeWidth, strokeDasharray, opacity, fillOpacity, strokeOpacity, fillRule } = style;
  const line = [stroke, strokeWidth, strokeDasharray, strokeOpacity, scale];
  const key = [fill, fillOpacity, fillRule, opacity, ...line].join("|");
  const known = paints.get(key);
  if (known) return known;
  const whole = positive(opacity);
  const paint = {
    fill: rgbaColor(fill),
    stroke: rgbaColor(stroke),
    lineWidth: positive(strokeWidth) * scale,
    dashes: (strokeDasharray.match(/[\d.]+/g) ?? []).map((length) => Number(length) * scale),
    fillOpacity: whole * share(fillOpacity),
    strokeOpacity: whole * share(strokeOpacity),
    isEvenOdd: fillRule === "evenodd",
  };
  paints.set(key, paint);
  return paint;
}

function positive(value: string): number {
  const number = Number.parseFloat(value);
  return number > 0 ? number : 1;
}

function share(opacity: string): number {
  const number = Number.parseFloat(opacity);
  return Number.isNaN(number) ? 1 : number;
}
