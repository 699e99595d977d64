/** One engraved line of music: its staves, and the voices on them. */

import type { LyricEntry } from "../../elements";
import { NAMED_HEIGHTS, type NamedHeights, noHeights } from "../constants";
import type { DrawnStaff, Measurer } from "../types";
import type { BeamElem } from "./beam";
import type { RelativeElement, ScoreElement } from "./element";
import type { BraceMark, GlissandoElem, SpanningMark, TrillElem } from "./marks";
import type { TieElem } from "./tie";

/** Stands between the beams and marks of two measures. */
export type MeasureMarker = "bar";

/** Pixels between the signs of a line and a mark that comes from the line before. */
const SIGN_GAP = 3;

export class SystemElement {
  readonly voices: VoiceColumn[] = [];
  readonly staffs: DrawnStaff[] = [];
  readonly brace: BraceMark[] = [];
  readonly bracket: BraceMark[] = [];
  /** Pixels where the music starts and ends. */
  startx = 0;
  w = 0;
  /** Pixels where the time grid starts and ends, when the layout is drawn to time. */
  gridStart?: number;
  gridEnd?: number;
  /** The notes have less than their usual room. */
  isCrowded = false;
  /** The music doesn't fit the width, or only with notes that touch. */
  isOverfull = false;
  /** Factor by which the words are smaller than their font. */
  wordSize = 1;
  /** Steps. */
  height = 0;
  /** Place of the line in the tune, known once drawn. */
  line?: number;

  constructor(readonly getTextSize: Measurer) {}

  /** Adds a staff below the others. */
  addStaff(lines?: number): DrawnStaff {
    const staff: DrawnStaff = {
      top: 10,
      bottom: 2,
      specialY: { ...noHeights(), chordLines: { above: 1, below: 1 } },
      voices: [],
    };
    if (lines !== undefined) staff.lines = lines;
    this.staffs.push(staff);
    return staff;
  }

  addVoice(voice: VoiceColumn, staff: DrawnStaff): void {
    voice.staff = staff;
    voice.duplicate = staff.voices.length > 0;
    staff.voices.push(this.voices.length);
    this.voices.push(voice);
  }

  /** Ends the system and all its voices at `x`. */
  setWidth(x: number): void {
    this.w = x;
    for (const voice of this.voices) voice.w = x;
  }

  /** To be called when the elements have their places. */
  setMarkRange(): void {
    let start = this.startx + 10;
    let end = this.w;
    for (const { children } of this.voices) {
      const first = children.findIndex((child) => !isSign(child));
      const opening = children[first - 1];
      if (opening) start = Math.max(start, opening.x + opening.w + SIGN_GAP);
      const last = children.findLast((child) => !isSign(child));
      if (last?.type === "bar" && last !== children.at(-1)) end = Math.min(end, last.x + last.w);
    }
    for (const voice of this.voices) Object.assign(voice, { markStart: start, markEnd: end - 1 });
  }

  /** Tells each staff the height that its marks need in every band. */
  gatherHeights(): void {
    for (const voice of this.voices) {
      const heights = voice.staff?.specialY;
      if (!heights) continue;
      const needed = voice.markHeights();
      for (const name of NAMED_HEIGHTS) {
        // The words of the voices stand under one another; other marks share their band.
        const isLyric = name === "lyricHeightAbove" || name === "lyricHeightBelow";
        heights[name] = isLyric ? heights[name] + needed[name] : Math.max(heights[name], needed[name]);
      }
    }
  }

  setHeight(): void {
    this.height = systemHeight(this);
  }
}

function isSign({ type }: ScoreElement): boolean {
  return type.startsWith("staff-extra");
}

/** Steps from the top of the first staff to the bottom of the last, marks included. */
export function systemHeight(system: { readonly staffs: readonly DrawnStaff[] }): number {
  return system.staffs.reduce((height, staff) => height + staff.top - staff.bottom, 0);
}

/** Marks that follow the notes have no band of their own. */
function standsAtNotes(mark: SpanningMark): mark is TieElem | GlissandoElem | TrillElem {
  return mark.type === "TieElem" || mark.type === "GlissandoElem" || mark.type === "TrillElem";
}

/** One voice of a staff on one line. */
export class VoiceColumn {
  readonly children: ScoreElement[] = [];
  readonly beams: (BeamElem | MeasureMarker)[] = [];
  readonly otherchildren: (SpanningMark | MeasureMarker)[] = [];
  /** Set when the voice joins a system. */
  staff?: DrawnStaff;
  /** A further voice on a staff whose lines another voice has drawn. */
  duplicate = false;
  isPercussion?: boolean;
  /** The voice's name and the step where it stands. */
  header?: string;
  headerPosition?: number;
  color?: string;
  top: number | undefined;
  bottom: number | undefined;

  // The spacing's place in the voice.
  i = 0;
  durationindex = 0;
  minx = 0;
  nextx = 0;
  spacingduration = 0;
  startx = 0;
  w = 0;
  /** Pixels where marks begin that come from the line before, and where those end that go on in the next. */
  markStart = 0;
  markEnd = 0;
  /** The last syllable and chord symbol placed. */
  lastTexts: { lyric?: RelativeElement; chord?: RelativeElement } = {};
  /** Pixels that dynamics take at the elements where they stand, and where the last of them ends. */
  dynamics: ReadonlyMap<ScoreElement, number> = new Map();
  dynamicsEnd = 0;
  /** On a full line the chord symbols step up into lanes instead of pushing the notes apart. */
  stacksChords = false;

  /** What stood behind the last syllable of each verse on the line before. */
  openWords: readonly LyricEntry["divider"][] = [];

  tabNameInfos?: { name: string; textSize: { width: number; height: number } };
  /** The bar lines reach up to the staff above. */
  barto?: boolean;
  topLine?: number;

  constructor(
    /** 0 for the first voice of its staff. */
    readonly voicenumber: number,
    /** How many voices the staff shows in the measure that is being built. */
    public voicetotal: number,
  ) {}

  /** Adds a finished element behind the others. */
  addChild(element: ScoreElement): void {
    this.children.push(element);
    this.adjustRange(element);
  }

  addBeam(beam: BeamElem): void {
    this.beams.push(beam);
  }

  addOther(mark: SpanningMark): void {
    this.otherchildren.push(mark);
  }

  removeOther(mark: SpanningMark): void {
    const place = this.otherchildren.indexOf(mark);
    if (place >= 0) this.otherchildren.splice(place, 1);
  }

  /** Separates what belongs to two measures; called after each bar line. One before all notes ends no measure. */
  endMeasure(): void {
    if (!this.children.some(({ type }) => type === "note" || type === "rest")) return;
    this.beams.push("bar");
    this.otherchildren.push("bar");
  }

  /** The height that the voice's marks need in every band. */
  markHeights(): NamedHeights {
    const needed = noHeights();
    const widen = (heights: Partial<NamedHeights>) => {
      for (const name of NAMED_HEIGHTS) needed[name] = Math.max(needed[name], heights[name] ?? 0);
    };
    for (const { specialY } of this.children) widen(specialY);
    for (const mark of this.otherchildren) if (mark !== "bar" && !standsAtNotes(mark)) widen(mark);
    return needed;
  }

  /** Takes an element, tie or slur into the voice's range. */
  adjustRange({ top, bottom }: { top?: number; bottom?: number }): void {
    if (top !== undefined) this.top = Math.max(this.top ?? top, top);
    if (bottom !== undefined) this.bottom = Math.min(this.bottom ?? bottom, bottom);
  }
}
