/** Places the number of a tuplet, and its bracket when no beam holds the notes together. */

import { MIDDLE_LINE } from "../constants";
import type { RelativeElement } from "../elements/element";
import type { TripletElem } from "../elements/marks";
import type { TieElem } from "../elements/tie";
import { heightAt } from "./beam-line";
import { extentOf } from "./ornaments";

/** Steps from a bracket to the notes, and at least to the middle line. */
const CLEARANCE = 2.5;
const CLOSEST_BRACKET = 6.5;
const STEEPEST = 2;
/** Pixels below which the number leaves no room for a bracket. */
const NARROWEST_BRACKET = 20;
/** Height of the number, and its distance from a beam. */
const NUMBER_HEIGHT = 2.8;
const NUMBER_GAP = 1.2;
/** Pixels on each side of the number's middle. */
const NUMBER_REACH = 6;
/** Steps from a number to a curve. */
const CURVE_GAP = 0.6;

/**
 * `curves` are the ties and slurs of the voice. `isBelow` holds for the lower voices of a staff, whose brackets lie
 * under their notes.
 */
export function lanePlacement(tuplet: TripletElem, curves: readonly TieElem[], isBelow = false): void {
  const { anchor1, anchor2 } = tuplet;
  if (!anchor2) return;
  const startX = anchor1.x;
  const endX = anchor2.x + anchor2.w;
  const notes = [anchor1, ...tuplet.middleElems, anchor2];
  tuplet.xTextPos = (startX + endX) / 2;

  const beam = anchor1.parent?.beam;
  const main = beam?.beams[0];
  tuplet.hasBeam =
    main !== undefined && beam?.elems[0] === anchor1.parent && beam?.elems.at(-1) === anchor2.parent;
  let number: number;
  if (beam && main && tuplet.hasBeam) {
    const x = (main.startX + main.endX) / 2;
    tuplet.xTextPos = x;
    const side = beam.stemsUp ? 1 : -1;
    const [left, right] = [x - NUMBER_REACH, x + NUMBER_REACH];
    const edges = [heightAt(main, x), ...signEdges(notes, left, right, side)];
    const inner = Math.max(...edges.map((step) => side * step)) + NUMBER_GAP;
    const steps = curveSteps(curves, left, right, side).map(([, step]) => side * step);
    const middle = side * clearOfCurves(inner + NUMBER_HEIGHT / 2, steps);
    number = middle - NUMBER_HEIGHT / 2;
  } else {
    const slope = tuplet.flatBeams ? 0 : slopeOf(anchor1, anchor2);
    const rise = (x: number) => heightAt({ startX, startY: 0, endX, endY: slope }, x);
    const side = isBelow ? -1 : 1;
    const nearest = MIDDLE_LINE + side * CLOSEST_BRACKET;
    const needed = notes.map((head) => side * (outerEdge(head, isBelow) - rise(head.x)) + CLEARANCE);
    const steps = curveSteps(curves, startX, endX, side).map(([x, step]) => side * (step - rise(x)));
    tuplet.isBelow = isBelow;
    tuplet.startNote =
      side * clearOfCurves(Math.max(side * nearest, side * (nearest - slope), ...needed), steps);
    tuplet.endNote = tuplet.startNote + slope;
    number = (tuplet.startNote + tuplet.endNote - NUMBER_HEIGHT) / 2;
    tuplet.hasBeam = endX - startX < NARROWEST_BRACKET;
  }
  // The number's lower edge is drawn one step under its position.
  tuplet.yTextPos = number + 1;
  const { startNote = number, endNote = number } = tuplet;
  tuplet.top = Math.max(number + NUMBER_HEIGHT, startNote, endNote);
  tuplet.bottom = Math.min(number, startNote, endNote);
}

function outerEdge({ parent, pitch = MIDDLE_LINE }: RelativeElement, isBelow: boolean): number {
  return (isBelow ? parent?.bottom : parent?.top) ?? pitch;
}

/** Moves the middle of a number beyond the curves that it would touch. Under a wide one there may be room for it. */
function clearOfCurves(middle: number, steps: readonly number[]): number {
  const reach = NUMBER_HEIGHT / 2 + CURVE_GAP;
  return steps.every((step) => step >= middle + reach)
    ? middle
    : Math.max(middle, ...steps.map((step) => step + reach));
}

/** Outer edges of the signs that stand over the notes, or under them with a `side` of -1, between two places. */
function signEdges(notes: readonly RelativeElement[], left: number, right: number, side: number): number[] {
  const pieces = notes.flatMap(({ parent }) => parent?.children ?? []);
  return pieces.flatMap((piece) => {
    if (piece.type === "TempoElement" || piece.klass !== "ornament") return [];
    const [start, end] = extentOf(piece);
    const edge = side > 0 ? piece.top : piece.bottom;
    return edge !== undefined && start < right && end > left ? [edge] : [];
  });
}

/** Places on the curves of one side between two others, each with its step. */
function curveSteps(
  curves: readonly TieElem[],
  left: number,
  right: number,
  side: number,
): [x: number, step: number][] {
  return curves.flatMap((curve): [number, number][] => {
    const [from, to] = [Math.max(left, curve.startX), Math.min(right, curve.endX)];
    if (curve.above !== side > 0 || from >= to) return [];
    return [0, 0.25, 0.5, 0.75, 1].map((share) => {
      const x = from + share * (to - from);
      return [x, curve.stepAt(x)];
    });
  });
}

function slopeOf(first: RelativeElement, last: RelativeElement): number {
  const difference = (last.pitch ?? 0) - (first.pitch ?? 0);
  return Math.max(-STEEPEST, Math.min(STEEPEST, difference));
}
