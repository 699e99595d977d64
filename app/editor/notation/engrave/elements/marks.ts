/** Marks beside the notes: braces, hairpins, dynamics, endings, glissandi, trills, tuplets and tempo marks. */

import type { TempoElement as ParsedTempo } from "../../elements";
import type { GlyphName } from "../glyphs/table";
import type { FontAttributes, Measurer } from "../types";
import { RelativeElement, ScoreElement } from "./element";
import type { HeadBuilder } from "./head-builder";
import type { VoiceColumn } from "./system";
import type { TieElem } from "./tie";

/** A brace or bracket that joins staves. */
export class BraceMark {
  endVoice?: VoiceColumn;
  /** The last voice inside, for lines that don't hold the end. */
  lastContinuedVoice?: VoiceColumn;
  /** Staves inside have names of their own. */
  private holdsNames = false;
  /** Name of the whole group. */
  header?: string;
  x = 0;
  startY?: number;
  endY?: number;
  elemset?: SVGGraphicsElement[];

  constructor(
    readonly startVoice: VoiceColumn,
    readonly type: "brace" | "bracket",
  ) {}

  setBottomStaff(voice: VoiceColumn): void {
    this.endVoice = voice;
    // One name at the top stands for the group.
    if (this.startVoice.header && !voice.header && !this.holdsNames) {
      this.header = this.startVoice.header;
      this.startVoice.header = undefined;
    }
  }

  continuing(voice: VoiceColumn): void {
    this.lastContinuedVoice = voice;
    this.holdsNames ||= voice.header !== undefined;
  }

  getWidth(): number {
    return 10;
  }

  /** Whether the mark starts at the staff whose first voice has this place in the system. */
  isStartVoice(voice: number): boolean {
    return this.startVoice.staff?.voices[0] === voice;
  }
}

export class CrescendoElem {
  readonly type = "CrescendoElem";
  readonly dynamicHeightAbove?: number;
  readonly dynamicHeightBelow?: number;
  /** Pixels, set by the layout. */
  startX = 0;
  endX = 0;
  pitch?: number;
  elemset?: SVGGraphicsElement[];

  constructor(
    public anchor1: ScoreElement | undefined,
    public anchor2: ScoreElement | undefined,
    readonly dir: "<" | ">",
    position?: string,
  ) {
    if (position === "above") this.dynamicHeightAbove = 6;
    else this.dynamicHeightBelow = 6;
  }
}

export class DynamicDecoration {
  readonly type = "DynamicDecoration";
  readonly volumeHeightAbove?: number;
  readonly volumeHeightBelow?: number;
  pitch?: number;
  elemset?: SVGGraphicsElement[];

  constructor(
    readonly anchor: ScoreElement,
    /** The mark as written, such as "mf". */
    readonly dec: string,
    position?: string,
  ) {
    if (position === "below") this.volumeHeightBelow = 6;
    else this.volumeHeightAbove = 6;
  }
}

/** Pixels from the left end of an ending's bracket to its label. */
export const ENDING_INSET = 5;

export class EndingElem {
  readonly type = "EndingElem";
  readonly endingHeightAbove = 5;
  pitch?: number;
  elemset?: SVGGraphicsElement[];

  constructor(
    readonly text: string,
    /** Pieces of the bar lines at its ends; absent where it goes over a line break. */
    public anchor1: RelativeElement | undefined,
    public anchor2: RelativeElement | undefined,
  ) {}
}

export class GlissandoElem {
  readonly type = "GlissandoElem";
  elemset?: SVGGraphicsElement[];

  constructor(
    /** The notes at its ends; the staff position of one that stands on another line. */
    readonly anchor1: ScoreElement | number,
    readonly anchor2: ScoreElement | number,
  ) {}
}

/** The wavy line behind the sign of a trill that goes on over other notes. */
export class TrillElem {
  readonly type = "TrillElem";
  /** The last note of the trill. */
  anchor2?: ScoreElement;
  /** Pixels where the line starts and ends, and steps of its edges. */
  startX = 0;
  endX = 0;
  top = 0;
  pitch = 0;
  elemset?: SVGGraphicsElement[];

  constructor(
    /** The sign; absent where the trill comes from the line before. */
    readonly anchor1: RelativeElement | undefined,
    readonly isBelow: boolean,
  ) {}
}

export class TripletElem {
  readonly type = "TripletElem";
  anchor2?: RelativeElement;
  readonly durationClass: string;
  readonly middleElems: RelativeElement[] = [];
  readonly flatBeams: boolean;
  /** The font of the number. */
  readonly dim?: FontAttributes;
  endingHeightAbove?: number;

  // Set by the layout.
  /** Shows the number alone: a beam holds the notes together, or a bracket has no room. */
  hasBeam = false;
  /** The bracket lies under the notes. */
  isBelow = false;
  /** Steps of the bracket's ends. */
  startNote?: number;
  endNote?: number;
  /** Pixels and steps of the number. */
  xTextPos?: number;
  yTextPos?: number;
  top?: number;
  bottom?: number;

  constructor(
    readonly number: number,
    readonly anchor1: RelativeElement,
    options: { flatBeams?: boolean; dim?: FontAttributes } = {},
  ) {
    this.flatBeams = Boolean(options.flatBeams);
    this.dim = options.dim;
    const duration = Math.round(1000 * (anchor1.parent?.durationClass ?? 0)) / 1000;
    this.durationClass = `d${duration}`.replace(".", "-");
  }

  isClosed(): boolean {
    return this.anchor2 !== undefined;
  }

  middleNote(head: RelativeElement): void {
    this.middleElems.push(head);
  }

  setCloseAnchor(head: RelativeElement): void {
    this.anchor2 = head;
    // Over stems that go down, the number fits between the beam and the marks.
    if (!this.anchor1.parent?.beam || this.anchor1.stemDir === "up") this.endingHeightAbove = 4;
  }
}

/** A mark that lies beside the notes of a voice rather than in one of its elements. */
export type SpanningMark =
  TieElem | TripletElem | EndingElem | CrescendoElem | DynamicDecoration | GlissandoElem | TrillElem;

interface TempoNote {
  /** Whole notes up to which the row serves. */
  upTo: number;
  head: GlyphName;
  flag?: GlyphName;
  dots: number;
}

const TEMPO_NOTES: readonly TempoNote[] = [
  { upTo: 1 / 32, head: "noteheads.quarter", flag: "flags.u32nd", dots: 0 },
  { upTo: 1 / 16, head: "noteheads.quarter", flag: "flags.u16th", dots: 0 },
  { upTo: 3 / 32, head: "noteheads.quarter", flag: "flags.u16th", dots: 1 },
  { upTo: 1 / 8, head: "noteheads.quarter", flag: "flags.u8th", dots: 0 },
  { upTo: 3 / 16, head: "noteheads.quarter", flag: "flags.u8th", dots: 1 },
  { upTo: 1 / 4, head: "noteheads.quarter", dots: 0 },
  { upTo: 3 / 8, head: "noteheads.quarter", dots: 1 },
  { upTo: 1 / 2, head: "noteheads.half", dots: 0 },
  { upTo: 3 / 4, head: "noteheads.half", dots: 1 },
  { upTo: 1, head: "noteheads.whole", dots: 0 },
  { upTo: 1.5, head: "noteheads.whole", dots: 1 },
  { upTo: 2, head: "noteheads.dbl", dots: 0 },
  { upTo: Number.POSITIVE_INFINITY, head: "noteheads.dbl", dots: 1 },
];

interface TempoText {
  readonly name: "pre" | "beats" | "post";
  readonly text: string;
  /** Pixels from the left end of the mark. */
  readonly dx: number;
}

/** Pixels between the note of a tempo mark and the text behind it. */
const TEMPO_NOTE_GAP = 5;

/** A tempo mark: texts and a small note, in a band of its own. A piece of an element of type "tempo". */
export class TempoElement {
  readonly type = "TempoElement";
  readonly totalHeightInPitches = 6;
  readonly tempoHeightAbove = 6;
  x = 0;
  pitch?: number;
  top?: number;
  bottom?: number;
  parent?: ScoreElement;
  /** The note whose beats are counted, and how many there are in a minute. */
  note?: ScoreElement;
  readonly bpm: number | undefined;
  /** From left to right, and where the note stands among them. Known once measured. */
  readonly texts: TempoText[] = [];
  noteDx = 0;
  width = 0;
  /** Marks that would overlap stand in rows, the first one on top. */
  row = 0;

  constructor(
    readonly tempo: ParsedTempo,
    readonly tuneNumber: number,
    buildHead: HeadBuilder,
  ) {
    tempo.type = "tempo";
    const { beat, bpm } = countedBeat(tempo);
    this.bpm = bpm;
    if (tempo.duration?.length && !tempo.suppressBpm) {
      this.note = createNote(buildHead, tempo, beat, tuneNumber);
    }
  }

  /** The note is placed when it is drawn, behind the text in front of it. */
  setX(x: number): void {
    this.x = x;
  }

  /** Lines up the texts and the note. */
  measure(measurer: Measurer): void {
    const { preString, postString } = this.tempo;
    let dx = 0;
    const add = (name: TempoText["name"], text: string) => {
      const { width } = measurer.calc(text, "tempofont");
      this.texts.push({ name, text, dx });
      this.width = dx + width;
      dx += width + width / text.length;
    };
    if (preString) add("pre", preString);
    if (this.note) {
      this.noteDx = dx;
      dx += this.note.w + TEMPO_NOTE_GAP;
      add("beats", `= ${this.bpm}`);
    }
    if (postString) add("post", postString);
  }
}

const QUARTER = 1 / 4;

/** Where no note is as long as the written beat, such as a twelfth of a whole note, quarter notes are counted. */
function countedBeat({ duration: [beat = QUARTER] = [], bpm }: ParsedTempo) {
  if (bpm === undefined || TEMPO_NOTES.some(({ upTo }) => upTo === beat)) return { beat, bpm };
  return { beat: QUARTER, bpm: Math.round((100 * bpm * beat) / QUARTER) / 100 };
}

function createNote(
  buildHead: HeadBuilder,
  tempo: ParsedTempo,
  duration: number,
  tuneNumber: number,
): ScoreElement {
  const note = new ScoreElement(tempo, duration, 1, "tempo", tuneNumber);
  const shape = TEMPO_NOTES.find(({ upTo }) => duration <= upTo);
  const { notehead } = buildHead(
    note,
    shape?.head,
    { verticalPos: 0 },
    {
      dir: "up",
      flag: shape?.flag,
      dot: shape?.dots ?? 0,
      scale: 0.75,
    },
  );
  if (!notehead) return note;
  note.addHead(notehead);
  if (duration < 1) {
    const stem = { type: "stem", pitch2: 3.75, linewidth: -0.6 } as const;
    note.addRight(new RelativeElement(null, notehead.dx + notehead.w, 0, 0.25, stem));
  }
  return note;
}
