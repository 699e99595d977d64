/** Engraved elements: one for each note, rest, bar line or sign, made of pieces that know their place in it. */

import type { BarElement, SourceRange, VoiceElement } from "../../elements";
import { NAMED_HEIGHTS, type NamedHeight, type NamedHeights, noHeights } from "../constants";
import { setElementClass } from "../select/element-class";
import type { FontAttributes, StemDirection } from "../types";
import type { BeamElem } from "./beam";
import type { TempoElement } from "./marks";

/** What an engraved element stands for: an element of the tune, or a tablature's record of one. */
export type SourceElement =
  | Exclude<VoiceElement, BarElement>
  /** `lastBar` marks the last bar line of a tablature voice. */
  | (BarElement & { lastBar?: boolean })
  | TabSource;

export interface TabSource extends Partial<SourceRange> {
  el_type: "tab" | "tabNumber";
  /** Glyph and height of the sign at the start of a tablature staff. */
  icon?: string;
  Ypos?: number;
  abselem?: unknown;
}

export type ElementKind =
  | "note"
  | "rest"
  | "bar"
  | "tempo"
  | "part"
  | "staff-extra clef"
  | "staff-extra key-signature"
  | "staff-extra time-signature"
  | "symbol"
  | "tabNumber";

/** Where the class namer stood when a note was drawn. */
export interface NoteCounters {
  line: number | null;
  measure: number | null;
  measureTotal: number | null;
  voice: number | null;
  note: number | null;
}

export type ElementPiece = RelativeElement | TempoElement;

/** Some of the bands around a staff, with the height needed in each. */
export type LaneHeights = Partial<NamedHeights>;

export class ScoreElement {
  x = 0;
  /** Right edge of the heads and of all that stands right of them. */
  w = 0;
  /** How far the element reaches left of `x`; 0 or negative. */
  extraw = 0;
  /** Pixels kept free behind the element. */
  minspacing: number;
  readonly durationClass: number;
  readonly children: ElementPiece[] = [];
  readonly heads: RelativeElement[] = [];
  readonly extra: RelativeElement[] = [];
  readonly right: RelativeElement[] = [];
  /** Extent without the pieces that texts and marks add. */
  readonly fixed: { w: number; t: number | undefined; b: number | undefined } = {
    w: 0,
    t: undefined,
    b: undefined,
  };
  top: number | undefined;
  bottom: number | undefined;
  readonly specialY: NamedHeights = noHeights();
  invisible = false;

  beam?: BeamElem;
  hint?: boolean;
  isClef?: boolean;
  isKeySig?: boolean;
  /** Pixels behind a bar line that the label of an ending takes, at the height of the chord symbols. */
  endingLabelWidth?: number;
  /** A tie starts here. */
  startTie?: boolean;

  elemset?: SVGGraphicsElement[];
  counters?: NoteCounters;
  notePositions?: { x: number; y: number }[];
  startChar?: number;
  endChar?: number;
  /** The tablature's copy of this element, and the classes that the copy takes over. */
  cloned?: ScoreElement;
  overrideClasses?: string;
  klass?: string;

  constructor(
    readonly abcelem: SourceElement,
    /** Whole notes that the spacing counts, tuplets applied. */
    public duration: number,
    minimumSpacing: number | undefined,
    public type: ElementKind,
    readonly tuneNumber: number,
    options: { durationClassOveride?: number } = {},
  ) {
    this.minspacing = minimumSpacing ?? 0;
    this.durationClass = options.durationClassOveride ?? duration;
  }

  addHead(head: RelativeElement): void {
    // In a chord with a second, one head may stand on the left side of the stem.
    this.extraw = Math.min(this.extraw, head.dx);
    this.heads.push(head);
    this.addRight(head);
  }

  /** Adds what stands left of the heads. */
  addExtra(piece: RelativeElement): void {
    this.widenFixed(piece);
    this.extraw = Math.min(this.extraw, piece.dx);
    this.extra.push(piece);
    this.attach(piece);
  }

  /** Adds what stands at the heads or right of them. */
  addRight(piece: RelativeElement): void {
    this.widenFixed(piece);
    this.w = Math.max(this.w, piece.dx + piece.w);
    this.right.push(piece);
    this.attach(piece);
  }

  /** Adds a piece that takes no room of its own beside the element. */
  addFixed(piece: ElementPiece): void {
    this.attach(piece);
  }

  /** Adds a text that stands centred over or under the heads. The spacing keeps it clear of other such texts. */
  addCentered(piece: RelativeElement): void {
    this.attach(piece);
  }

  pushTop(step: number | undefined): void {
    this.top = higher(this.top, step);
  }

  pushBottom(step: number | undefined): void {
    this.bottom = lower(this.bottom, step);
  }

  setLimit(key: NamedHeight, piece: LaneHeights): void {
    this.specialY[key] = Math.max(this.specialY[key], piece[key] ?? 0);
  }

  getFixedCoords(): { x: number; w: number; t: number | undefined; b: number | undefined } {
    return { x: this.x, ...this.fixed };
  }

  setX(x: number): void {
    this.x = x;
    for (const piece of this.children) piece.setX(x);
  }

  /** Moves all that has a place on the staff up, or down by a negative number of steps. */
  rise(steps: number): void {
    for (const piece of this.children) {
      if (piece.pitch === undefined) continue;
      piece.pitch += steps;
      if (piece.top !== undefined) piece.top += steps;
      if (piece.bottom !== undefined) piece.bottom += steps;
    }
    if (this.top !== undefined) this.top += steps;
    if (this.bottom !== undefined) this.bottom += steps;
  }

  /** Puts the element half-way between two neighbours. */
  center(previous: ScoreElement, next: ScoreElement): void {
    this.setX((previous.x + next.x) / 2 - this.w / 2);
  }

  setHint(): void {
    this.hint = true;
  }

  highlight(klass = "ravix-note_selected", color = "#ff0000"): void {
    setElementClass(this.elemset ?? [], klass, "", color);
  }

  unhighlight(klass = "ravix-note_selected", color = "#000000"): void {
    setElementClass(this.elemset ?? [], "", klass, color);
  }

  private widenFixed(piece: RelativeElement): void {
    this.fixed.w = Math.max(this.fixed.w, piece.dx + piece.w);
    this.fixed.t = higher(this.fixed.t, piece.top);
    this.fixed.b = lower(this.fixed.b, piece.bottom);
  }

  private attach(piece: ElementPiece): void {
    piece.parent = this;
    this.children.push(piece);
    // A measure number over the clef has its own room and must not lift the staff's marks.
    const numberOverClef = piece.type === "barNumber" && this.abcelem.el_type === "clef";
    if (!numberOverClef) this.pushTop(piece.top);
    this.pushBottom(piece.bottom);
    for (const key of NAMED_HEIGHTS) this.setLimit(key, piece);
  }
}

export type PieceKind =
  | "symbol"
  | "stem"
  | "bar"
  /** The line of an invisible bar: it takes room and is not drawn. */
  | "none"
  | "ledger"
  | "barNumber"
  | "multimeasure-text"
  | "lyric"
  | "chord"
  | "text"
  | "part"
  | "debug"
  | "decoration"
  | "tabNumber";

export type TextPlace = "above" | "below" | "left" | "right" | "relative";

export interface PieceOptions {
  type?: PieceKind;
  scalex?: number;
  scaley?: number;
  /** Second end of a stem or bar line, in steps. */
  pitch2?: number;
  /** Pixels; negative for stems going up. */
  linewidth?: number;
  klass?: string;
  anchor?: "start" | "middle" | "end";
  /** Height in steps, half of it on each side of the pitch. */
  thickness?: number;
  /** Steps, negative downwards. */
  stemHeight?: number;
  dim?: FontAttributes;
  position?: TextPlace;
  /** Steps of the band that a text needs; 4 when absent. */
  height?: number;
  top?: number;
  bottom?: number;
  name?: string;
  /** Width of a text that is attached with width 0. */
  realWidth?: number;
  lineWidths?: readonly number[] | undefined;
}

/** A glyph, line or text of an element: `dx` pixels from the element's x. */
export class RelativeElement {
  x = 0;
  readonly type: PieceKind;
  readonly scalex: number;
  readonly scaley: number;
  pitch2?: number;
  linewidth?: number;
  klass?: string;
  readonly anchor: "start" | "middle" | "end";
  top: number | undefined;
  bottom: number | undefined;
  dim?: FontAttributes;
  readonly position?: TextPlace;
  height: number;
  name: string;
  realWidth: number;
  /** Pixels of each line of a text, where they are known. */
  lineWidths: readonly number[] | undefined;
  readonly centerVertically: boolean;

  partHeightAbove?: number;
  chordHeightAbove?: number;
  lyricHeightAbove?: number;
  lyricHeightBelow?: number;
  chordHeightBelow?: number;
  lane?: number;
  parent?: ScoreElement;

  /** Of a head: the highest and lowest step that it or its stem reaches, and the stem's direction. */
  highestVert?: number;
  lowestVert?: number;
  stemDir?: StemDirection;
  isGrace?: boolean;
  graphelem?: SVGGraphicsElement | null;

  constructor(
    /** Glyph name or text. */
    readonly c: string | null,
    public dx: number,
    public w: number,
    /** Texts in the bands around the staff get theirs from the vertical layout. */
    public pitch: number | undefined,
    options: PieceOptions = {},
  ) {
    this.type = options.type ?? "symbol";
    this.scalex = options.scalex ?? 1;
    this.scaley = options.scaley ?? 1;
    this.pitch2 = options.pitch2;
    this.linewidth = options.linewidth;
    this.klass = options.klass;
    this.anchor = options.anchor ?? "middle";
    this.dim = options.dim;
    this.position = options.position;
    this.height = options.height ?? 4;
    this.name = options.name || c || this.type;
    this.realWidth = options.realWidth ?? w;
    this.lineWidths = options.lineWidths;
    this.centerVertically = this.type === "text" && pitch !== undefined;

    this.top = higher(pitch, options.pitch2);
    this.bottom = lower(pitch, options.pitch2);
    const half = (options.thickness ?? 0) / 2;
    const stem = options.stemHeight ?? 0;
    if (this.top !== undefined) this.top += half + Math.max(stem, 0);
    if (this.bottom !== undefined) this.bottom += Math.min(stem, 0) - half;
    this.top = options.top || this.top;
    this.bottom = options.bottom || this.bottom;
    this.claimLane();
  }

  setX(x: number): void {
    this.x = x + this.dx;
  }

  /** Changes the size of a text, and with it the room that was measured for it. */
  resizeText(factor: number): void {
    this.w *= factor;
    this.realWidth *= factor;
    this.lineWidths = this.lineWidths?.map((width) => width * factor);
    this.height *= factor;
    this.claimLane();
    if (!this.dim) return;
    const { font, attr } = this.dim;
    const size = font.size * factor;
    this.dim = { font: { ...font, size }, attr: { ...attr, "font-size": size } };
  }

  /** Horizontal extent of a text that shares its band with others. */
  getChordDim(): { left: number; right: number } | null {
    if (this.type === "debug" || !(this.chordHeightAbove || this.chordHeightBelow)) return null;
    const left = this.x - (this.type === "chord" ? this.realWidth / 2 : 0);
    return { left, right: left + this.realWidth };
  }

  putChordInLane(lane: number): void {
    this.lane = lane;
    const height = 1.25 * this.height * lane;
    if (this.chordHeightAbove) this.chordHeightAbove = height;
    else this.chordHeightBelow = height;
  }

  /** Lanes above a staff count from the top. */
  invertLane(count: number): void {
    this.lane = count - this.getLane() - 1;
  }

  getLane(): number {
    return this.lane ?? 0;
  }

  private claimLane(): void {
    const below = this.position === "below";
    if (this.type === "part") this.partHeightAbove = this.height;
    else if (this.type === "debug") this.chordHeightAbove = this.height;
    else if (this.type === "lyric") {
      if (below) this.lyricHeightBelow = this.height;
      else this.lyricHeightAbove = this.height;
    } else if (this.type === "chord" || (this.type === "text" && this.pitch === undefined)) {
      if (below) this.chordHeightBelow = this.height;
      else this.chordHeightAbove = this.height;
    }
  }
}

/** In front of the note's own heads. Grace notes have smaller ones. */
export function accidentalsOf(element: ScoreElement | undefined): RelativeElement[] {
  return element?.extra.filter(({ c, scalex }) => c?.startsWith("accidentals.") && scalex === 1) ?? [];
}

/** Chords keep their heads in written order, so the outer ones are found by pitch. */
export function lowestHead(element: {
  readonly heads: readonly RelativeElement[];
}): RelativeElement | undefined {
  return outerHead(element.heads, (a, b) => a < b);
}

export function highestHead(element: {
  readonly heads: readonly RelativeElement[];
}): RelativeElement | undefined {
  return outerHead(element.heads, (a, b) => a > b);
}

function outerHead(
  heads: readonly RelativeElement[],
  further: (a: number, b: number) => boolean,
): RelativeElement | undefined {
  let outer = heads[0];
  for (const head of heads) if (further(head.pitch ?? 0, outer?.pitch ?? 0)) outer = head;
  return outer;
}

function higher(a: number | undefined, b: number | undefined): number | undefined {
  return a === undefined ? b : b === undefined ? a : Math.max(a, b);
}

function lower(a: number | undefined, b: number | undefined): number | undefined {
  return a === undefined ? b : b === undefined ? a : Math.min(a, b);
}
