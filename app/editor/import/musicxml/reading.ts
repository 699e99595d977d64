/** What is known of a score once its measures have been read, and what the reader remembers on the way. */
import { Fraction } from "../../model/fraction";
import type {
  MeterEntry,
  NotatedMeasure,
  NotatedNote,
  WrittenNote,
  WrittenTuplet,
} from "../../model/model-types";
import type { Beats, MidiPitch } from "../../model/units";
import { type XmlNode, xmlNumber } from "../../model/xml";
import type { Lyric } from "./lyrics";
import type { MeasureSpan } from "./measure-lengths";
import type { Instruments } from "./parts";
import type { Slur, SlurPairs } from "./slurs";

/** Beats count from the start of the measure, which is numbered from 0. */
interface Placed {
  measure: number;
  beat: Beats;
}

/** A note or chord member. */
export interface ScoreNote extends Placed, WrittenNote, Pick<NotatedNote, "diatonic"> {
  midi: MidiPitch;
  writtenMidi: MidiPitch;
  /** Semitones from the written to the sounding pitch. */
  transpose: number;
  voice: string;
  staff: string;
  program: number;
  channel: number;
  isDrums: boolean;
  notationDecorations: string[];
  lyrics: readonly Lyric[];
  tieStart: boolean;
  tieStop: boolean;
  gracePitches: MidiPitch[];
  graceSteps: (number | undefined)[];
}

/** A rest that is shown. */
export interface ScoreRest extends Placed, Pick<ScoreNote, "endBeat" | "voice" | "staff"> {
  /** What others play stands in its place. */
  isCue: boolean;
}

export interface ScoreTuplet extends Placed, WrittenTuplet, Pick<ScoreNote, "voice"> {}

export type AttributeChange = Placed &
  (
    | ({ type: "meter" } & MeterEntry)
    | { type: "key"; key: string }
    | { type: "clef"; clef: string; staff: string }
    | { type: "transpose"; transpose: number }
  );

export interface TempoMark extends Placed {
  bpm: number;
}

/** `velocity` is of 127. An empty voice or staff stands for all of them. */
export interface DynamicMark extends Placed, Pick<ScoreNote, "voice" | "staff"> {
  velocity: number;
  /** Absent when only players are told. */
  sign?: string;
}

/** Everything in the order of the file. */
export interface ReadPart {
  name: string;
  notes: ScoreNote[];
  rests: ScoreRest[];
  tuplets: ScoreTuplet[];
  changes: AttributeChange[];
  tempos: TempoMark[];
  dynamics: DynamicMark[];
  slurs: Slur<ScoreNote>[];
}

export interface BarMarks extends Pick<NotatedMeasure, "left" | "right" | "ending"> {
  /** The bracket of an ending doesn't reach further. */
  endsEnding?: true;
}

export interface ScoreReading {
  parts: ReadPart[];
  spans: MeasureSpan[];
  /** Repeats and endings by measure, as the first part has them. */
  bars: BarMarks[];
  warnings: Set<string>;
  noteCount: number;
  /** The file says which notes are joined by beams. */
  hasBeams: boolean;
}

/** What goes on from measure to measure. */
export interface PartState extends ReadPart {
  score: ScoreReading;
  instruments: Instruments;
  /** Of a quarter note. */
  divisions: number;
  meter: { tsB: number; tsT: number };
  transpose: number;
  pairs: SlurPairs<ScoreNote>;
}

/** A measure while it is read. */
export interface MeasureState {
  number: number;
  position: Fraction;
  /** The furthest position reached. */
  extent: Fraction;
  /** Where the last note or rest began: the members of its chord may stand on another staff. */
  onset?: Fraction;
  /** Those that wait for their main note, by voice. */
  graces: Map<string, GraceNote[]>;
  /** By voice, how many brackets are open, and the one that the next note may go on with. */
  tuplets: Map<string, { depth: number; latest: ScoreTuplet | undefined }>;
}

/** A pitch as it stands on the staff. */
export interface WrittenPitch {
  midi: MidiPitch;
  /** Diatonic step; middle C is 0. Absent on drums. */
  step?: number;
}

export interface GraceNote extends WrittenPitch, Pick<ScoreNote, "staff"> {}

/** A voice of a part is one that stays on its staff. */
export const voiceOf = ({ voice, staff }: Pick<ScoreNote, "voice" | "staff">): string => `${voice}:${staff}`;

const LONGEST = 1e12;

/** How long an element lasts, in quarter notes. */
export function lengthOf(
  { divisions }: PartState,
  element: XmlNode,
  { min = 0, usual = 0 }: { min?: number; usual?: number } = {},
): Fraction {
  return new Fraction(xmlNumber(element, "duration", usual, { min, max: LONGEST }), divisions);
}

/** How far from its place in the file a direction stands, in quarter notes. Programs also write parts of a division. */
export function offsetOf({ divisions }: PartState, direction: XmlNode): Fraction {
  const count = xmlNumber(direction, "offset", 0, { min: -LONGEST, max: LONGEST });
  return new Fraction(Math.round(count), divisions);
}

export function reach(measure: MeasureState, end: Fraction): void {
  if (Number(end) > Number(measure.extent)) measure.extent = end;
}
