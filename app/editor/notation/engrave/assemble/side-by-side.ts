/** Sets notes that several voices of a staff begin together side by side, where they would touch or be misread. */
import { isNote } from "../../elements";
import { lookOf } from "../../played-lengths";
import {
  accidentalsOf,
  highestHead,
  lowestHead,
  type RelativeElement,
  type ScoreElement,
} from "../elements/element";
import type { SharedStems } from "./shared-stems";

/** Pixels between the stems of voices that cross, and behind a note that stands aside. */
const STEM_GAP = 3;
const GAP_BEHIND = 4;

/** A note that has its place. */
interface PlacedNote {
  element: ScoreElement;
  /** Pixels by which it stands aside. */
  offset: number;
}

/** The notes come in the order of their voices. Each makes way for all that are placed before it. */
export function setSideBySide(notes: readonly ScoreElement[], sharedStems: SharedStems): void {
  if (notes.every((note, index) => notes.slice(0, index).every((other) => isBelow(note, other)))) return;
  const placed: PlacedNote[] = [];
  for (const element of placingOrder(notes)) {
    let offset = 0;
    const stem = sharedStemOf(element, sharedStems);
    const mate = placed.find((other) => stem && sharedStemOf(other.element, sharedStems) === stem);
    const inTheWay = (other: PlacedNote) => {
      const room = distance(element, other.element);
      return room > 0 && offset + widthOf(element) > other.offset + 1 && offset < other.offset + room;
    };
    if (mate) offset = mate.offset;
    else
      for (let other = placed.find(inTheWay); other; other = placed.find(inTheWay))
        offset = other.offset + distance(element, other.element);
    placed.push({ element, offset });
  }
  if (placed.every(({ offset }) => offset === 0)) return;
  const end = Math.max(...placed.map(({ element, offset }) => offset + widthOf(element)));
  for (const { element, offset } of placed) {
    const signs = placed.flatMap((other) => contrarySigns(element, other.element));
    moveAside(element, offset, signs);
    // The next note of each voice comes behind all of them.
    element.minspacing = Math.max(element.minspacing, end + GAP_BEHIND - element.w);
  }
}

function sharedStemOf({ abcelem }: ScoreElement, sharedStems: SharedStems) {
  return abcelem.el_type === "note" && isNote(abcelem) ? sharedStems.get(abcelem) : undefined;
}

/** The order of their voices, but of two that only a dot tells apart the one without comes first. */
function placingOrder(notes: readonly ScoreElement[]): ScoreElement[] {
  const order: ScoreElement[] = [];
  for (const note of notes) {
    const dotted = order.findIndex((other) => looksAlike(note, other) && dotsOf(other) > dotsOf(note));
    order.splice(dotted < 0 ? order.length : dotted, 0, note);
  }
  return order;
}

/** As voices mostly are: apart, and with their stems to different sides. */
function isBelow(note: ScoreElement, other: ScoreElement): boolean {
  const [top, bottom] = [highestHead(note)?.pitch ?? 0, lowestHead(other)?.pitch ?? 0];
  return stemOf(note) !== stemOf(other) && top < bottom - 1;
}

/** Grace notes stay in front of all voices, and so do accidentals, but for those in `signs`. */
function moveAside(element: ScoreElement, offset: number, signs: readonly RelativeElement[]): void {
  element.w += offset;
  for (const piece of element.children) {
    if (piece.type === "TempoElement") continue;
    if (!element.extra.includes(piece) || signs.includes(piece)) piece.dx += offset;
  }
}

/** In unison a sharp and a natural stand at their own heads. */
function contrarySigns(note: ScoreElement, other: ScoreElement): RelativeElement[] {
  const taken = accidentalsOf(other);
  return accidentalsOf(note).filter(({ c, pitch }) =>
    taken.some((sign) => sign.pitch === pitch && sign.c !== c),
  );
}

/** Pixels that a note keeps from the beginning of one that has its place. */
function distance(note: ScoreElement, other: ScoreElement): number {
  const isCrossing = cross(note, other);
  if (!isCrossing && !clash(note, other)) return hangsInto(other, note) ? STEM_GAP : 0;
  const signs = contrarySigns(note, other);
  const gap = isCrossing || signs.length > 0 ? STEM_GAP : 0;
  return widthOf(other) + gap + Math.max(0, ...signs.map(({ dx }) => -dx));
}

function clash(note: ScoreElement, other: ScoreElement): boolean {
  // In unison they have one head, where it looks the same for both.
  if (looksAlike(note, other) && dotsOf(note) === dotsOf(other)) return false;
  const touches = pitchesOf(note).some((pitch) =>
    pitchesOf(other).some((taken) => Math.abs(pitch - taken) <= 1),
  );
  // On one stem they would look equally long.
  const shareStem = haveStems(note, other) && stemOf(note) === stemOf(other);
  return touches || (shareStem && lengthOf(note) !== lengthOf(other));
}

/** A lower voice with a head above the upper one: both would look like a chord with two stems. */
function cross(note: ScoreElement, other: ScoreElement): boolean {
  if (!haveStems(note, other) || stemOf(note) === stemOf(other)) return false;
  return Math.max(...pitchesOf(note)) > Math.min(...pitchesOf(other));
}

/** Does the stem of a note reach down to a whole note, which would seem to have one? */
function hangsInto(note: ScoreElement, whole: ScoreElement): boolean {
  if (lengthOf(whole) < 1 || stemOf(note) !== "down") return false;
  const top = Math.max(...pitchesOf(whole));
  return Math.min(...pitchesOf(note)) > top && (lowestHead(note)?.lowestVert ?? top + 1) <= top;
}

function haveStems(note: ScoreElement, other: ScoreElement): boolean {
  return lengthOf(note) < 1 && lengthOf(other) < 1;
}

/** Have both the same heads and accidentals? */
function looksAlike(note: ScoreElement, other: ScoreElement): boolean {
  const look = (element: ScoreElement) =>
    [...element.heads, ...accidentalsOf(element)]
      .map(({ c, pitch }) => `${c} ${pitch}`)
      .sort()
      .join();
  return look(note) === look(other);
}

/** Up to the dots. */
function widthOf({ heads, right }: ScoreElement): number {
  const dots = right.filter(({ c }) => c === "dots.dot");
  return Math.max(0, ...[...heads, ...dots].map(({ dx, w }) => dx + w));
}

function dotsOf({ right }: ScoreElement): number {
  return right.filter(({ c }) => c === "dots.dot").length;
}

function pitchesOf({ heads }: ScoreElement): number[] {
  return heads.map(({ pitch = 0 }) => pitch);
}

function stemOf({ heads }: ScoreElement) {
  return heads[0]?.stemDir;
}

function lengthOf({ abcelem }: ScoreElement): number {
  return abcelem.el_type === "note" ? lookOf(abcelem) : 0;
}
