/** The main beam of a group, as a line from its first to its last stem, and the stems that it meets. */

import type { BeamedElement, BeamSegment } from "../elements/beam";
import { highestHead, lowestHead, type RelativeElement } from "../elements/element";

export const STEM_WIDTH = 0.6;

export function interpolate(x1: number, y1: number, x2: number, y2: number, x: number): number {
  return y1 + ((y2 - y1) / (x2 - x1)) * (x - x1);
}

type Line = Pick<BeamSegment, "startX" | "startY" | "endX" | "endY">;

/** The step at which a line passes `x`. */
export function heightAt({ startX, startY, endX, endY }: Line, x: number): number {
  return startX === endX ? startY : interpolate(startX, startY, endX, endY, x);
}

/** The head at the far end of the stem: the lowest of a stem that goes up. */
export function stemHead(element: BeamedElement, stemsUp: boolean): RelativeElement | undefined {
  return stemsUp ? lowestHead(element) : highestHead(element);
}

/** Pixels of both sides of an element's stem. */
export function stemEdges(
  element: BeamedElement,
  stemsUp: boolean,
): { left: number; right: number } | undefined {
  const head = stemHead(element, stemsUp);
  if (!head) return undefined;
  const right = stemsUp ? head.x + head.w : head.x + STEM_WIDTH;
  return { left: stemsUp ? right - STEM_WIDTH : head.x, right };
}
