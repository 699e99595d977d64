/** Sets notes that several voices of a staff begin together side by side, where they would touch or be misread. */
import { highestHead, lowestHead, type ScoreElement } from "../elements/element";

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
export function setSideBySide(notes: readonly ScoreElement[]): void {
  if (notes.every((note, index) => notes.slice(0, index).every((other) => isBelow(note, other)))) return;
  const placed: PlacedNote[] = [];
  for (const element of placingOrder(notes)) {
    let offset = 0;
    const inTheWay = (other: PlacedNote) =>
      offset < other.offset + widthOf(other.element) &&
      offset + widthOf(element) > other.offset + 1 &&
      clash(element, other.element);
    for (let other = placed.find(inTheWay); other; other = placed.find(inTheWay)) {
      const gap = cross(element, other.element) ? STEM_GAP : 0;
      offset = other.offset + widthOf(other.element) + gap;
    }
    placed.push({ element, offset });
  }
  if (placed.every(({ offset }) => offset === 0)) return;
  const end = Math.max(...placed.map(({ element, offset }) => offset + widthOf(element)));
  for (const { element, offset } of placed) {
    moveAside(element, offset);
    // The next note of each voice comes behind all of them.
    element.minspacing = Math.max(element.minspacing, end + GAP_BEHIND - element.w);
  }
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

/** Accidentals and grace notes stay in front of all voices. */
function moveAside(element: ScoreElement, offset: number): void {
  element.w += offset;
  for (const piece of element.children) {
    if (piece.type !== "TempoElement" && !element.extra.includes(piece)) piece.dx += offset;
  }
}

function clash(note: ScoreElement, other: ScoreElement): boolean {
  if (cross(note, other)) return true;
  // In unison they have one head, where it looks the same for both.
  if (looksAlike(note, other) && dotsOf(note) === dotsOf(other)) return false;
  const touches = pitchesOf(note).some((pitch) =>
    pitchesOf(other).some((taken) => Math.abs(pitch - taken) <= 1),
  );
  // On one stem they would look equally long.
  return touches || (stemOf(note) === stemOf(other) && lengthOf(note) !== lengthOf(other));
}

/** A lower voice with a head above the upper one: both would look like a chord with two stems. */
function cross(note: ScoreElement, other: ScoreElement): boolean {
  const haveStems = lengthOf(note) < 1 && lengthOf(other) < 1;
  if (!haveStems || stemOf(note) === stemOf(other)) return false;
  return Math.max(...pitchesOf(note)) > Math.min(...pitchesOf(other));
}

/** Have both the same heads and accidentals? */
function looksAlike(note: ScoreElement, other: ScoreElement): boolean {
  const look = ({ heads, extra }: ScoreElement) => {
    const signs = extra.filter(({ c }) => c?.startsWith("accidentals."));
    return [...heads, ...signs]
      .map(({ c, pitch }) => `${c} ${pitch}`)
      .sort()
      .join();
  };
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
  return "duration" in abcelem && typeof abcelem.duration === "number" ? abcelem.duration : 0;
}
