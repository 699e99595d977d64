/** The strokes of a tremolo, which go through the stem of their note: "/" for one, "//" for two. */
import type { SourceElement } from "./element";

/** Steps from stroke to stroke, and from the upper to the lower edge of one. */
export const STROKE_DISTANCE = 1.5;
const STROKE_HEIGHT = 1.7;

export const isStrokes = (decoration: string): boolean => /^\/+$/.test(decoration);

export function countStrokes(source: SourceElement): number {
  if (source.el_type !== "note" || !source.pitches) return 0;
  return source.decoration?.find(isStrokes)?.length ?? 0;
}

/** Steps from the middle of a head to a flag or beam behind the strokes. */
export function roomForStrokes(count: number): number {
  return count && 1.5 + STROKE_HEIGHT + STROKE_DISTANCE * (count - 1);
}
