/** A curve over or under the notes of a voice: a tie, a slur, or the slur of a grace note. */

import type { StemDirection } from "../types";
import type { RelativeElement, ScoreElement } from "./element";

const MIDDLE_LINE = 6;
/** Where a curve without notes lies: well above or below the staff. */
const FREE_ABOVE = 14;
const FREE_BELOW = 0;

export interface TieOptions {
  anchor1?: RelativeElement;
  anchor2?: RelativeElement;
  isGrace?: boolean;
  fixedY?: boolean;
  stemDir?: StemDirection;
  /** -1 on a staff with one voice, else the voice's number on its staff. */
  voiceNumber?: number;
  /** Any style is drawn dotted. */
  style?: string;
}

export class TieElem {
  readonly type = "TieElem";
  /** The first and last head; absent where the curve comes from or goes to another line. */
  anchor1?: RelativeElement;
  anchor2?: RelativeElement;
  readonly isGrace: boolean;
  readonly fixedY: boolean;
  readonly stemDir?: StemDirection;
  readonly voiceNumber?: number;
  readonly dotted: boolean;
  readonly internalNotes: RelativeElement[] = [];
  /** Elements that bound an open curve: it starts at the right edge of one and ends at the other. */
  startLimitX?: ScoreElement;
  endLimitX?: ScoreElement;
  /** The pitch that a tie continued from the line before is looking for. */
  continuedPitch?: number;
  hint?: boolean;
  top?: number;
  bottom?: number;
  above = false;
  startX = 0;
  endX = 0;
  startY = 0;
  endY = 0;
  /** Known once drawn. */
  isTie?: boolean;
  elemset?: SVGElement[];

  constructor(options: TieOptions) {
    this.anchor1 = options.anchor1;
    this.anchor2 = options.anchor2;
    this.isGrace = Boolean(options.isGrace);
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

  setStartX(element: ScoreElement): void {
    this.startLimitX = element;
  }

  setEndX(element: ScoreElement): void {
    this.endLimitX = element;
  }

  setHint(): void {
    this.hint = true;
  }

  calcTieDirection(): void {
    const { anchor1, anchor2 } = this;
    const forced = this.directionOfVoice();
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
      if (this.startLimitX) this.startX = this.startLimitX.x + this.startLimitX.w;
      else this.startX = anchor2 ? anchor2.x - 20 : lineStartX;
      if (this.dotted) this.startX -= 3;
    }
    this.endX = anchor2?.x ?? this.endLimitX?.x ?? lineEndX;
  }

  calcTieY(): void {
    const free = this.above ? FREE_ABOVE : FREE_BELOW;
    this.startY = this.anchor1?.pitch ?? this.anchor2?.pitch ?? free;
    this.endY = this.anchor2?.pitch ?? this.anchor1?.pitch ?? free;
  }

  calcSlurY(): void {
    const { anchor1, anchor2 } = this;
    if (!anchor1 || !anchor2) {
      this.calcTieY();
      return;
    }
    const overStems = this.above && !this.fixedY;
    const startPitch = anchor1.pitch ?? MIDDLE_LINE;
    const endPitch = anchor2.pitch ?? MIDDLE_LINE;

    this.startY = startPitch;
    if (overStems && anchor1.stemDir === "up") {
      this.startY = halfStem(anchor1, startPitch);
      this.startX += anchor1.w / 2;
    }

    const endBeam = anchor2.parent?.beam;
    const innerBeamed = Boolean(endBeam?.stemsUp && endBeam.elems[0] !== anchor2.parent);
    const middle = halfStem(anchor2, endPitch);
    this.endY = endPitch;
    if (overStems && anchor2.stemDir === "up" && !innerBeamed && middle < this.startY) {
      this.endY = middle;
      this.endX += Math.round(anchor2.w / 2);
    } else if (this.above && innerBeamed) this.endY = anchor2.highestVert ?? endPitch;

    // Inside a beam the stems reach further than the heads tell; grace notes have stems of their own.
    if (anchor1.scalex !== 1) return;
    const startBeam = anchor1.parent?.beam;
    if (startBeam && startBeam.elems.at(-1) !== anchor1.parent)
      this.startY = this.edgeOf(anchor1, this.startY);
    if (endBeam && endBeam.elems[0] !== anchor2.parent) this.endY = this.edgeOf(anchor2, this.endY);
  }

  /** Lifts a curve over the stems between its ends. */
  avoidCollisionAbove(): void {
    if (!this.above) return;
    const highest = Math.max(-50, ...this.internalNotes.map((head) => head.highestVert ?? -50));
    if (highest > this.startY && highest > this.endY) {
      this.startY = highest - 1;
      this.endY = highest - 1;
    }
  }

  /** The steps that the curve takes on the staff, upper one first. */
  getYBounds(): [upper: number, lower: number] {
    // The x ends only have to exist here; drawing sets the real ones.
    if (this.isTie) {
      this.calcTieDirection();
      this.calcX(10, 1000);
      this.calcTieY();
    } else {
      this.calcSlurDirection();
      this.calcX(10, 1000);
      this.calcSlurY();
    }
    const near = Math.min(this.startY, this.endY);
    return this.above ? [near + 3, near] : [near, near - 3];
  }

  /** Where several voices share a staff, their curves keep to their own side. */
  private directionOfVoice(): boolean | undefined {
    if (this.isGrace) return false;
    if (this.voiceNumber === undefined || this.voiceNumber < 0) return undefined;
    return this.voiceNumber === 0;
  }

  private edgeOf(head: RelativeElement, otherwise: number): number {
    const fixed = head.parent?.fixed;
    return (this.above ? fixed?.t : fixed?.b) ?? otherwise;
  }
}

function halfStem(head: RelativeElement, pitch: number): number {
  return ((head.highestVert ?? pitch) + pitch) / 2;
}
