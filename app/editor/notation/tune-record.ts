/** The record of one parsed tune: its texts and settings, its lines, and the queries that it carries along. */
import type { DrawnRecord, TimingRecord, TuneEngraver } from "./drawn-tune";
import type {
  FontRecord,
  KeyRecord,
  MeterRecord,
  ParsedLine,
  RichText,
  SourceRange,
  TempoElement,
  TempoRecord,
  VoiceElement,
} from "./elements";
import type { AudioOptions } from "./tracks/options";
import type { FlattenedSequence } from "./tracks/track";

export interface RunningTexts {
  left: string;
  center: string;
  right: string;
}

export interface MetaText {
  title?: RichText;
  header?: RunningTexts;
  footer?: RunningTexts;
  rhythm?: RichText;
  origin?: RichText;
  composer?: RichText;
  author?: RichText;
  partOrder?: RichText;
  tempo?: TempoElement;
  unalignedWords?: RichText | RichText[];
  book?: RichText;
  source?: RichText;
  discography?: RichText;
  notes?: RichText | RichText[];
  transcription?: RichText;
  history?: RichText | RichText[];
  "abc-copyright"?: string;
  "abc-creator"?: string;
  "abc-edited-by"?: string;
}

export type MetaTextInfo = { [Key in keyof MetaText]?: SourceRange };

/** `%%MIDI` values of the header: one list of arguments for each command. */
export type MidiSettings = Partial<Record<string, (number | string)[]>>;

export type FontName =
  | "titlefont"
  | "subtitlefont"
  | "composerfont"
  | "partsfont"
  | "tempofont"
  | "gchordfont"
  | "annotationfont"
  | "vocalfont"
  | "wordsfont"
  | "textfont"
  | "infofont"
  | "headerfont"
  | "footerfont"
  | "historyfont"
  | "measurefont"
  | "barnumberfont"
  | "barlabelfont"
  | "repeatfont"
  | "tripletfont"
  | "voicefont"
  | "tablabelfont"
  | "tabnumberfont"
  | "tabgracefont"
  | "debugfont";

export interface Formatting extends Partial<Record<FontName, FontRecord>> {
  /** Points. */
  pagewidth?: number;
  pageheight?: number;
  staffwidth?: number;
  topmargin?: number;
  botmargin?: number;
  leftmargin?: number;
  rightmargin?: number;
  scale?: number;
  bagpipes?: boolean;
  flatbeams?: boolean;
  graceSlurs?: boolean;
  /** True counts as 1, false as 0. */
  stretchlast?: number | boolean;
  fontboxpadding?: number;
  percmap?: Record<string, { sound: number; noteHead?: string }>;
  jazzchords?: boolean;
  accentAbove?: boolean;
  titleleft?: boolean;
  midi?: MidiSettings;
  [directive: string]: unknown;
}

/** The queries of a parsed tune. They work on `this`, so that copies of a tune keep them. */
export interface TuneOperations {
  getMeter(): MeterRecord;
  getMeterFraction(): { num: number; den: number };
  getBarLength(): number;
  getBeatLength(): number;
  getBeatsPerMeasure(): number;
  getPickupLength(): number;
  getBpm(tempo?: TempoRecord): number;
  millisecondsPerMeasure(bpm?: number): number;
  getKeySignature(): Partial<KeyRecord>;
  getElementFromChar(position: number): VoiceElement | undefined;
  getTotalTime(): number | undefined;
  getTotalBeats(): number | undefined;
  deline(options?: { lineBreaks?: boolean }): ParsedLine[];
  findSelectableElement(target: unknown): unknown;
  getSelectableArray(): unknown[];
  setUpAudio(options?: AudioOptions): FlattenedSequence;
  makeVoicesArray(): DrawnRecord[][];
  addElementToEvents(...parameters: never[]): unknown;
  setupEvents(startingDelay: number, speed: number, bpm: number, ratio?: number): TimingRecord[];
  addUsefulCallbackInfo(timings: TimingRecord[], bpm: number): void;
  setTiming(bpm?: number, measuresOfDelay?: number): TimingRecord[];
}

export interface TunePage {
  isFirst: boolean;
  isLast: boolean;
  /**
   * Factor by which the words are smaller than their font, the same on all pages. A page without it is laid out to
   * find it, and not painted.
   */
  wordSize?: number;
}

export interface ParsedTune extends TuneOperations {
  version: string;
  media: "screen" | "print";
  metaText: MetaText;
  metaTextInfo: MetaTextInfo;
  formatting: Formatting;
  lines: ParsedLine[];
  /** Set where it holds only the lines of one page. */
  page?: TunePage;
  visualTranspose?: number;
  /** Measures from one shown number to the next; 0 for one at the start of each line. */
  barNumbers?: number;
  lineBreaks?: unknown;
  warnings?: string[];
  engraver?: TuneEngraver;
  tablatures?: unknown[];
  explanation?: unknown;
  topText?: unknown;
  bottomText?: unknown;
  meter?: { num: number; den: number };
  noteTimings?: TimingRecord[];
  /** Seconds. */
  totalTime?: number;
  totalBeats?: number;
  /** Beats per minute of the tempo marks, by measure. */
  tempoLocations?: Record<number, number>;
  /** At which the finished drawing is shown: the engraving itself is always made at scale 1. */
  velmoraDisplayScale?: number;
}
