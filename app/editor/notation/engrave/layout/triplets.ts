/** Places the number of a tuplet, and its bracket when no beam holds the notes together. */

import { MIDDLE_LINE } from "../constants";
import type { RelativeElement } from "../elements/element";
import type { TripletElem } from "../elements/marks";
import { heightAt } from "./beam-line";

/** Steps from a bracket to the notes, and at least to the middle line. */
const CLEARANCE = 2.5;
const CLOSEST_BRACKET = 6.5;
const STEEPEST = 2;
/** Pixels below which the number leaves no room for a bracket. */
const NARROWEST_BRACKET = 20;
/** Height of the number, and its distance from a beam. */
const NUMBER_HEIGHT = 2.8;
const NUMBER_GAP = 1.2;

/** `isBelow` holds for the lower voices of a staff, whose brackets lie under their notes. */
export function lanePlacement(tuplet: TripletElem, isBelow = false): void {
  const { anchor1, anchor2 } = tuplet;
  if (!anchor2) return;
  const startX = anchor1.x;
  const endX = anchor2.x + anchor2.w;
  tuplet.xTextPos = (startX + endX) / 2;

  const beam = anchor1.parent?.beam;
  const main = beam?.beams[0];
  tuplet.hasBeam =
    main !== undefined && beam?.elems[0] === anchor1.parent && beam?.elems.at(-1) === anchor2.parent;
  let number: number;
  if (beam && main && tuplet.hasBeam) {
    tuplet.xTextPos = (main.startX + main.endX) / 2;
    number = heightAt(main, tuplet.xTextPos) + (beam.stemsUp ? NUMBER_GAP : -NUMBER_GAP - NUMBER_HEIGHT);
  } else {
    const slope = tuplet.flatBeams ? 0 : slopeOf(anchor1, anchor2);
    const rise = (x: number) => heightAt({ startX, startY: 0, endX, endY: slope }, x);
    const notes = [anchor1, ...tuplet.middleElems, anchor2];
    const side = isBelow ? -1 : 1;
    const nearest = MIDDLE_LINE + side * CLOSEST_BRACKET;
    const needed = notes.map((head) => side * (outerEdge(head, isBelow) - rise(head.x)) + CLEARANCE);
    tuplet.isBelow = isBelow;
    tuplet.startNote = side * Math.max(side * nearest, side * (nearest - slope), ...needed);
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

function slopeOf(first: RelativeElement, last: RelativeElement): number {
  const difference = (last.pitch ?? 0) - (first.pitch ?? 0);
  return Math.max(-STEEPEST, Math.min(STEEPEST, difference));
}
