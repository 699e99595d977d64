/** A curve over or under the notes of a voice: a tie, a slur, or the slur of a grace note. */

import { MIDDLE_LINE, STEP } from "../constants";
import type { StemDirection } from "../types";
import { type Corner, cornersOfAccidentals, cornersOfNote, hasNearSign, signEdges } from "./around-notes";
import { highestHead, lowestHead, type RelativeElement, type ScoreElement } from "./element";

/** Where a curve without notes lies: well above or below the staff. */
const FREE_ABOVE = 14;
const FREE_BELOW = 0;
/** Steps that the drawn ends keep from the heads. */
const TIE_LIFT = 1.2;
const INNER_TIE_LIFT = 0.4;
const SLUR_LIFT = 1.5;
/** Steps from a head to others that are in the way of its tie. */
const IN_THE_WAY = 4;
/** Pixels between a tie and the chord or stem that it stands beside. */
const SIDE_GAP = 1.5;
/** Pixels from the left edges of the heads to the drawn ends. */
export const START_OFFSET = 6;
export const END_OFFSET = 4;
/** Steps from the middle of a grace note's head to a curve under it. */
const GRACE_CLEARANCE = 2;
/** Pixels that a slur bows at most. */
const DEEPEST_BOW = 25;

export interface TieOptions {
  anchor1?: RelativeElement;
  anchor2?: RelativeElement;
  isGrace?: boolean;
  /** Written as a slur; between two equal notes it looks like a tie. */
  isSlur?: boolean;
  fixedY?: boolean;
  stemDir?: StemDirection;
  /** -1 on a staff with one voice, else the voice's number on its staff. */
  voiceNumber?: number;
  /** Any style is drawn dotted. */
  style?: string;
}

export class TieElem {
  readonly type = "TieElem";
  /** The first and last head; absent at an end that is open, as at a line break. */
  anchor1?: RelativeElement;
  anchor2?: RelativeElement;
  readonly isGrace: boolean;
  readonly isSlur: boolean;
  readonly fixedY: boolean;
  readonly stemDir?: StemDirection;
  readonly voiceNumber?: number;
  readonly dotted: boolean;
  readonly internalNotes: RelativeElement[] = [];
  /** Elements that bound an open curve: it starts at the right edge of one and ends at the other. */
  startLimitX?: ScoreElement;
  endLimitX?: ScoreElement;
  hint?: boolean;
  top?: number;
  bottom?: number;
  above = false;
  startX = 0;
  endX = 0;
  startY = 0;
  endY = 0;
  /** Pixels that a slur must bow at least to be clear of the notes inside. */
  neededBow = 0;
  /** Known once laid out. */
  isTie?: boolean;
  /** Other heads of the chord leave the tie only the room between this chord and the next. */
  isInner = false;
  elemset?: SVGGraphicsElement[];

  constructor(options: TieOptions) {
    this.anchor1 = options.anchor1;
    this.anchor2 = options.anchor2;
    this.isGrace = Boolean(options.isGrace);
    this.isSlur = Boolean(options.isSlur);
    this.fixedY = Boolean(options.fixedY);
    this.stemDir = options.stemDir;
    this.voiceNumber = options.voiceNumber;
    this.dotted = options.style !== undefined;
  }

  addInternalNote(head: RelativeElement): void {
    this.internalNotes.push(head);
  }

  setEndAnchor(head: RelativeElement): void {
    this.anchor2 = head;
    const end = head.pitch ?? MIDDLE_LINE;
    const start = this.anchor1?.pitch ?? end;
    this.top = Math.max(start, end) + 4;
    this.bottom = Math.min(start, end) - 4;
  }

  setEndX(element: ScoreElement): void {
    this.endLimitX = element;
  }

  setHint(): void {
    this.hint = true;
  }

  calcTieDirection(): void {
    const { anchor1, anchor2 } = this;
    const forced = this.directionOfVoice() ?? sideInChord(anchor1 ?? anchor2);
    if (forced !== undefined) this.above = forced;
    else if (anchor1 && anchor2) {
      if (anchor1.stemDir === "down" && anchor2.stemDir === "down") this.above = true;
      else if (anchor1.stemDir === "up" && anchor2.stemDir === "up") this.above = false;
      else this.above = (anchor1.pitch ?? FREE_ABOVE) >= MIDDLE_LINE;
    } else {
      const anchor = anchor1 ?? anchor2;
      this.above = !anchor || anchor.stemDir === "down";
    }
  }

  calcSlurDirection(): void {
    const heads = [this.anchor1, this.anchor2, ...this.internalNotes];
    this.above = this.directionOfVoice() ?? heads.some((head) => head?.stemDir === "down");
  }

  /** Sets both ends; the line's own ends serve where nothing else bounds the curve. */
  calcX(lineStartX: number, lineEndX: number): void {
    const { anchor1, anchor2 } = this;
    if (anchor1) this.startX = anchor1.x - (anchor1.scalex < 1 ? 3 : 0);
    else {
      // It needs no room beside a head, and there is little between the signs of a line and its first note.
      if (this.startLimitX) this.startX = this.startLimitX.x + this.startLimitX.w - START_OFFSET + 1;
      else this.startX = anchor2 ? anchor2.x - 20 : lineStartX;
      if (this.dotted) this.startX -= 3;
    }
    this.endX = anchor2?.x ?? (this.endLimitX?.x ?? lineEndX) - END_OFFSET;
  }

  calcTieY(): void {
    const free = this.above ? FREE_ABOVE : FREE_BELOW;
    const stemSide = this.above ? "up" : "down";
    // A slur over a repeated note goes around its accents, too, but not around those behind a stem.
    const stepOf = (head: RelativeElement | undefined) =>
      this.isSlur && head && !hasStem(head, stemSide) ? this.outerPitch(head) : head?.pitch;
    this.startY = stepOf(this.anchor1) ?? stepOf(this.anchor2) ?? free;
    this.endY = stepOf(this.anchor2) ?? stepOf(this.anchor1) ?? free;
  }

  calcSlurY(): void {
    const { anchor1, anchor2, internalNotes } = this;
    // Over a line break the curve keeps the height of the notes next to it.
    const inner = (head: RelativeElement | undefined) => head && this.outerPitch(head);
    const start = anchor1 ? this.slurStart(anchor1) : inner(internalNotes[0]);
    const end = anchor2 ? this.slurEnd(anchor2, start) : inner(internalNotes.at(-1));
    const free = this.above ? FREE_ABOVE : FREE_BELOW;
    this.startY = start ?? end ?? free;
    this.endY = end ?? this.startY;
  }

  private slurStart(head: RelativeElement): number {
    const pitch = this.outerPitch(head);
    const beam = head.parent?.beam;
    let step = pitch;
    if (this.above && !this.fixedY && head.stemDir === "up") {
      step = halfStem(head, pitch);
      this.startX += head.w / 2;
    } else if (this.isBesideStem(head, pitch)) {
      step = halfStem(head, pitch);
      this.startX += SIDE_GAP - START_OFFSET;
    }
    // Inside a beam the stems reach further than the heads tell; grace notes have stems of their own.
    const isInner = beam && beam.elems.at(-1) !== head.parent;
    return isInner && head.scalex === 1 ? this.edgeOf(head, step) : step;
  }

  private slurEnd(head: RelativeElement, start = Number.POSITIVE_INFINITY): number {
    const pitch = this.outerPitch(head);
    const beam = head.parent?.beam;
    const isInner = beam !== undefined && beam.elems[0] !== head.parent;
    const middle = halfStem(head, pitch);
    let step = pitch;
    if (isInner && beam.stemsUp) {
      if (this.above) step = head.highestVert ?? pitch;
    } else if (this.above && !this.fixedY && head.stemDir === "up" && middle < start) {
      step = middle;
      this.endX += Math.round(head.w / 2);
    } else if (this.isBesideStem(head, pitch)) {
      step = halfStem(head, pitch);
      this.endX -= SIDE_GAP + END_OFFSET;
    }
    const fromGrace = this.anchor1 !== undefined && this.anchor1.scalex !== 1;
    return isInner && !fromGrace ? this.edgeOf(head, step) : step;
  }

  /** Under notes with their stems down a slur runs from stem to stem, unless a sign stands under the note. */
  private isBesideStem(head: RelativeElement, pitch: number): boolean {
    return !this.above && !this.isGrace && hasStem(head, "down") && pitch >= (head.lowestVert ?? pitch);
  }

  /** Gives the curve its ends: a tie keeps to its heads, a slur goes around the notes between them. */
  layOut(lineStartX: number, lineEndX: number): void {
    const { anchor1, anchor2 } = this;
    // The part of a slur on one line may lack an end; the notes inside still tell it from a tie.
    const isLevel = !anchor1 || !anchor2 || anchor1.pitch === anchor2.pitch;
    const joinsChords = this.isSlur && (anchor1?.parent?.heads.length ?? 1) > 1;
    this.isTie = this.internalNotes.length === 0 && isLevel && !joinsChords;
    if (this.isTie) {
      this.calcTieDirection();
      this.calcX(lineStartX, lineEndX);
      this.calcTieY();
      this.keepBesideChords();
    } else {
      this.calcSlurDirection();
      this.calcX(lineStartX, lineEndX);
      this.calcSlurY();
    }
    if (!this.isTie && !this.isGrace) this.avoidCollisions();
  }

  /** Bows a slur around the notes inside it. Where it can't bow that far, its ends move out. */
  private avoidCollisions(): void {
    const side = this.above ? 1 : -1;
    const start = this.startX + START_OFFSET;
    const length = this.endX + END_OFFSET - start;
    /** The corners beyond the straight line between the ends, with their share of the way. */
    const beyondLine = (corners: readonly Corner[]) =>
      corners.flatMap(({ x, edge }) => {
        const t = (x - start) / length;
        const line = side * (this.startY + (this.endY - this.startY) * t) + SLUR_LIFT;
        return t > 0 && t < 1 && edge > line ? { t, edge, steps: edge - line } : [];
      });
    const inside = beyondLine(this.internalNotes.flatMap((head) => cornersOfNote(head, this.above)));
    const needed = inside.map(({ t, steps }) => (steps * STEP) / (3 * t * (1 - t)));
    this.neededBow = Math.min(DEEPEST_BOW, Math.max(0, ...needed));
    const bow = this.bowSteps();
    let [startLift, endLift] = [0, 0];
    for (const { t, steps } of inside) {
      const short = steps - 3 * bow * t * (1 - t);
      if (t < 0.5) startLift = Math.max(startLift, short / (1 - t));
      else endLift = Math.max(endLift, short / t);
    }
    // Only the end rises over the accidental of its note, by no more than the sign's height.
    const inFront = this.anchor2 ? cornersOfAccidentals(this.anchor2, this.above) : [];
    for (const { t, edge, steps } of beyondLine(inFront)) {
      const short = steps - 3 * bow * t * (1 - t);
      endLift = Math.max(endLift, Math.min(short / t, edge - side * this.endY));
    }
    this.startY += side * startLift;
    this.endY += side * endLift;
  }

  /** A tie runs from head to head, unless a stem, a sign or other heads of the chords are in the way. */
  private keepBesideChords(): void {
    const { anchor1, anchor2, above } = this;
    const isMet = (head: RelativeElement) => !this.isSlur && hasNearSign(head, above);
    this.isInner = [anchor1, anchor2].some((head) => head && isCovered(head, above));
    if (anchor1 && (this.isInner || (above && hasStem(anchor1, "up")) || isMet(anchor1)))
      this.startX = rightEdge(anchor1) + SIDE_GAP - START_OFFSET;
    const sign = anchor2?.parent?.extra.find(
      ({ c, pitch }) => pitch === anchor2.pitch && c?.startsWith("accidentals."),
    );
    if (sign) this.endX = sign.x - SIDE_GAP - END_OFFSET;
    else if (anchor2 && (this.isInner || (!above && hasStem(anchor2, "down")) || isMet(anchor2)))
      this.endX = leftEdge(anchor2) - SIDE_GAP - END_OFFSET;
  }

  /** Steps that the drawn ends keep from the heads. */
  getLift(): number {
    if (this.isInner) return this.above ? INNER_TIE_LIFT : -INNER_TIE_LIFT;
    return (this.fixedY ? 1.5 : 0) + (this.isTie ? TIE_LIFT : SLUR_LIFT) * (this.above ? 1 : -1);
  }

  /** Pixels that the control points of a curve of this length lie off its chord. */
  getBow(length: number): number {
    const needed = this.isGrace ? this.bowUnderNotes() : this.neededBow;
    return Math.min(this.isTie ? 10 : DEEPEST_BOW, Math.max(4, length / 3.5, needed));
  }

  /** The slur of a grace note passes under the other grace notes, which may lie lower than both its ends. */
  private bowUnderNotes(): number {
    let bow = 0;
    for (const { x, w, pitch = 0 } of this.internalNotes) {
      const t = (x + w / 2 - this.startX) / (this.endX - this.startX || 1);
      if (t <= 0 || t >= 1) continue;
      const chord = this.startY + (this.endY - this.startY) * t + this.getLift();
      bow = Math.max(bow, ((chord - pitch + GRACE_CLEARANCE) * STEP) / (3 * t * (1 - t)));
    }
    return bow;
  }

  /** The steps that the curve takes on the staff, upper one first. */
  getYBounds(lineStartX = 10, lineEndX = 1000): [upper: number, lower: number] {
    this.layOut(lineStartX, lineEndX);
    const near = Math.min(this.startY, this.endY);
    const outermost = this.outermostStep();
    return this.above ? [Math.max(near + 3, outermost), near] : [near, Math.min(near - 3, outermost)];
  }

  /** The top of a curve above, the bottom of one below. */
  private outermostStep(): number {
    const rise = (this.endY - this.startY) * (this.above ? 1 : -1);
    return this.curveStep(Math.min(1, Math.max(0, 0.5 + rise / (6 * this.bowSteps()))));
  }

  /** The step at which a curve that has its ends passes `x`. */
  stepAt(x: number): number {
    const start = this.startX + START_OFFSET;
    const length = this.endX + END_OFFSET - start || 1;
    return this.curveStep(Math.min(1, Math.max(0, (x - start) / length)));
  }

  /** The height at a share `t` of the way. The bow adds 3 · bow · t · (1 − t) to the straight line. */
  private curveStep(t: number): number {
    const bow = this.bowSteps() * (this.above ? 1 : -1);
    return this.startY + this.getLift() + (this.endY - this.startY) * t + 3 * bow * t * (1 - t);
  }

  private bowSteps(): number {
    return this.getBow(Math.hypot(this.endX - this.startX, (this.endY - this.startY) * STEP)) / STEP;
  }

  /** Where several voices share a staff, their curves keep to their own side. */
  private directionOfVoice(): boolean | undefined {
    if (this.isGrace) return false;
    if (this.voiceNumber === undefined || this.voiceNumber < 0) return undefined;
    return this.voiceNumber === 0;
  }

  /** A slur goes around the whole chord, whichever of its heads it was written at, and the signs over it. */
  private outerPitch(head: RelativeElement): number {
    const chord = head.parent?.heads.includes(head) ? head.parent : { heads: [head] };
    const pitch = (this.above ? highestHead(chord) : lowestHead(chord))?.pitch ?? MIDDLE_LINE;
    const side = this.above ? 1 : -1;
    const signs = this.isGrace ? [] : signEdges(head, this.above).map((step) => step - SLUR_LIFT);
    return side * Math.max(side * pitch, ...signs);
  }

  /** The edge of the note, or `step` where that lies further out. */
  private edgeOf(head: RelativeElement, step: number): number {
    const { t = step, b = step } = head.parent?.fixed ?? {};
    return this.above ? Math.max(t, step) : Math.min(b, step);
  }
}

/** The upper ties of a chord lie above, the lower ones below. One in the middle has the choice of a single note. */
function sideInChord(head: RelativeElement | undefined): boolean | undefined {
  if (!head) return undefined;
  const distances = stepsToOthers(head);
  const higher = distances.filter((steps) => steps > 0).length;
  const lower = distances.length - higher;
  return higher === lower ? undefined : lower > higher;
}

function isCovered(head: RelativeElement, above: boolean): boolean {
  const side = above ? 1 : -1;
  return stepsToOthers(head).some((steps) => side * steps > 0 && side * steps <= IN_THE_WAY);
}

/** From the head up to the other heads of its chord. */
function stepsToOthers({ parent, pitch = MIDDLE_LINE }: RelativeElement): number[] {
  const steps = parent?.heads.map((other) => (other.pitch ?? MIDDLE_LINE) - pitch) ?? [];
  return steps.filter((distance) => distance !== 0);
}

function hasStem({ parent, stemDir }: RelativeElement, direction: StemDirection): boolean {
  return stemDir === direction && Boolean(parent?.children.some(({ type }) => type === "stem"));
}

/** Behind the heads and dots of a chord. */
function rightEdge({ parent, x, w }: RelativeElement): number {
  const dots = parent?.right.filter(({ c }) => c === "dots.dot") ?? [];
  return Math.max(x + w, ...[...(parent?.heads ?? []), ...dots].map((piece) => piece.x + piece.w));
}

function leftEdge({ parent, x }: RelativeElement): number {
  return Math.min(x, ...(parent?.heads.map((head) => head.x) ?? []));
}

function halfStem({ stemDir, highestVert, lowestVert }: RelativeElement, pitch: number): number {
  return (((stemDir === "down" ? lowestVert : highestVert) ?? pitch) + pitch) / 2;
}
