/** A beam group: the notes, or the grace notes of one note, that share a beam and a stem direction. */

import type { NoteElement } from "../../elements";
import { lookOf } from "../../played-lengths";
import { MIDDLE_LINE } from "../constants";
import type { StemDirection } from "../types";
import type { RelativeElement, ScoreElement, SourceElement } from "./element";

export interface BeamSegment {
  startX: number;
  endX: number;
  startY: number;
  endY: number;
  /** Thickness in pixels; negative for stems down. */
  dy: number;
  /** The segment is drawn from the first x to the second, from the third to the fourth, and so on. */
  split?: number[];
}

/** Pitches of a beamed element, in steps, and its length in whole notes. */
export interface BeamedPitches {
  averagepitch: number;
  minpitch: number;
  maxpitch: number;
  duration: number;
}

/** A grace note. Its head is a piece of the main note, which also gets its stem. */
export interface BeamedGrace {
  heads: RelativeElement[];
  abcelem: BeamedPitches;
  beam?: BeamElem;
}

export type BeamedElement = ScoreElement | BeamedGrace;

export class BeamElem {
  readonly type = "BeamElem";
  readonly isflat: boolean;
  readonly isgrace: boolean;
  readonly forceup: boolean;
  readonly forcedown: boolean;
  readonly elems: BeamedElement[] = [];
  /** The main beam first. */
  readonly beams: BeamSegment[] = [];
  /** Whole notes of the first note, which name the group's class. */
  readonly duration: number;
  /** Sum and number of the average pitches of the notes so far. */
  total = 0;
  count = 0;
  average = MIDDLE_LINE;
  allrests = true;
  stemsUp: boolean;
  min: number | undefined;
  max: number | undefined;
  hint?: boolean;
  /** The note that the grace notes of this group belong to. */
  mainNote?: ScoreElement;

  constructor(
    /** Steps. */
    readonly stemHeight: number,
    direction: StemDirection | "grace" | undefined,
    flat: boolean | undefined,
    first?: Pick<NoteElement, "duration" | "startTriplet" | "tripletMultiplier">,
  ) {
    this.isflat = Boolean(flat);
    this.isgrace = direction === "grace";
    this.forceup = this.isgrace || direction === "up";
    this.forcedown = direction === "down";
    this.stemsUp = this.forceup;
    const factor = first?.startTriplet ? (first.tripletMultiplier ?? 1) : 1;
    this.duration = Math.round(1000 * (first?.duration ?? 0) * factor) / 1000;
  }

  setHint(): void {
    this.hint = true;
  }

  /**
   * Counts a parsed element towards the first choice of direction, before the notes are made. Rests don't count:
   * they get their place only while they are made, and both choices must agree.
   */
  runningDirection(source: Pick<NoteElement, "averagepitch" | "rest">): void {
    if (source.averagepitch === undefined || source.rest) return;
    this.total = Math.round(this.total + source.averagepitch);
    this.count++;
  }

  setStemDirection(): void {
    this.chooseDirection();
    this.count = 0;
    this.total = 0;
  }

  add(element: BeamedElement): void {
    const source = beamedPitches(element.abcelem);
    if (!source) return;
    element.beam = this;
    this.elems.push(element);
    // The beam keeps to the notes; the layout makes room for the rests among them.
    if (source.rest) return;
    this.allrests = false;
    this.runningDirection(source);
    this.min = Math.min(this.min ?? source.minpitch, source.minpitch);
    this.max = Math.max(this.max ?? source.maxpitch, source.maxpitch);
  }

  addBeam(segment: BeamSegment): void {
    this.beams.push(segment);
  }

  /** Settles the direction from the notes themselves and tells their heads. */
  calcDir(): void {
    this.chooseDirection();
    for (const element of this.elems)
      for (const head of element.heads) head.stemDir = this.stemsUp ? "up" : "down";
  }

  /** Groups that lie on the middle line or higher get their stems down. */
  private chooseDirection(): void {
    this.average = this.count ? this.total / this.count : 0;
    this.stemsUp = this.forceup || (!this.forcedown && this.average < MIDDLE_LINE);
  }
}

/** The pitches that the builder has found for a note or rest; nothing for other elements. */
export function beamedPitches(
  source: SourceElement | BeamedPitches,
): (BeamedPitches & Partial<Pick<NoteElement, "rest" | "beambr">>) | undefined {
  if (!("averagepitch" in source) || source.averagepitch === undefined) return undefined;
  const { averagepitch, minpitch = averagepitch, maxpitch = averagepitch, duration } = source;
  if (!("el_type" in source)) return { averagepitch, minpitch, maxpitch, duration };
  const { rest, beambr } = source;
  return { averagepitch, minpitch, maxpitch, duration: lookOf(source), rest, beambr };
}
