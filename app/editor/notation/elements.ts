/** The lines of a parsed tune and the elements in them. Plain data, shared by reference with all readers. */
import type { SoundingGrace, TrackNote } from "./tracks/track";

/** Where an element is written: characters of the caller's text, `endChar` exclusive. */
export interface SourceRange {
  startChar: number;
  endChar: number;
}

export interface FontRecord {
  face: string;
  /** Points. */
  size: number;
  weight: string;
  style: string;
  decoration: string;
  box?: boolean;
}

/** A text whose pieces may change the font. */
export interface TextPiece {
  text: string;
  font?: FontRecord | string;
  center?: boolean;
}
export type RichText = string | TextPiece[];

export type AccidentalName =
  "sharp" | "flat" | "natural" | "dblsharp" | "dblflat" | "quartersharp" | "quarterflat";

export type Placement = "auto" | "above" | "below" | "hidden";

export interface Positioning {
  vocalPosition?: Placement;
  dynamicPosition?: Placement;
  chordPosition?: Placement;
  ornamentPosition?: Placement;
  volumePosition?: Placement;
}

export interface ElementFonts {
  annotationfont?: FontRecord;
  gchordfont?: FontRecord;
  vocalfont?: FontRecord;
  tripletfont?: FontRecord;
  measurefont?: FontRecord;
  repeatfont?: FontRecord;
}

// ---------------------------------------------------------------- signatures

export interface ClefRecord {
  /** "treble", "alto", "tenor", "bass", each also with "+8" or "-8", "perc", "none"; "TAB" on tablature staves. */
  type: string;
  /** Staff position of the clef's reference line. */
  verticalPos: number;
  /** Staff position of the clef's glyph. */
  clefPos?: number;
  /** Semitones of playback. */
  transpose?: number;
  stafflines?: number;
  /** Each drum stands at its usual place, whatever its letter. */
  hasDrumPlaces?: boolean;
}

export interface KeyAccidental {
  acc: AccidentalName;
  /** The letter, in either case. */
  note: string;
  verticalPos: number;
}

export interface KeyRecord {
  /** "A" to "G", "none", "HP" or "Hp". */
  root: string;
  acc: "" | "#" | "b";
  /** "", "m", "Dor", "Phr", "Lyd", "Mix", "Loc". */
  mode: string;
  accidentals: KeyAccidental[];
}

export type MeterType =
  | "specified"
  | "common_time"
  | "cut_time"
  | "tempus_perfectum"
  | "tempus_imperfectum"
  | "tempus_perfectum_prolatio"
  | "tempus_imperfectum_prolatio";

export interface MeterPart {
  /** Digits, possibly a sum such as "2+3". */
  num: string;
  den?: string;
}

export interface MeterRecord {
  type: MeterType;
  /** The parts of a "specified" meter. */
  value?: MeterPart[];
}

export interface TempoRecord {
  bpm?: number;
  /** Whole notes; their sum is the beat. Absent: the tune's beat length. */
  duration?: number[];
  preString?: string;
  postString?: string;
  /** Show the texts alone. */
  suppressBpm?: boolean;
  startChar?: number;
  endChar?: number;
}

// ---------------------------------------------------------------- notes

export interface TieStart {
  style?: string;
}

export interface SlurStart {
  label: number;
  style?: string;
}

interface WrittenPitch {
  /** Diatonic step; middle C is 0. */
  pitch: number;
  /** Accidental, letter and octave marks as written. */
  name: string;
  accidental?: AccidentalName;
  /** Staff position, clef applied. */
  verticalPos: number;
  /** Head style of a drum at its usual place, where it needs no accidental. */
  drumHead?: string;
  startTie?: TieStart;
  endTie?: boolean;
  startSlur?: SlurStart[];
  endSlur?: number[];
}

export interface PitchRecord extends WrittenPitch {
  /** Absolute MIDI pitch that replaces the computed one. */
  midipitch?: number;
  /** Placement hints that the engraver leaves here. */
  highestVert?: number;
  printer_shift?: "same" | "different";
}

export interface GraceRecord extends WrittenPitch {
  /** Whole notes as written. */
  duration: number;
  acciaccatura?: boolean;
  midipitch?: number;
}

export type RestType =
  | "rest"
  | "invisible"
  | "spacer"
  | "multimeasure"
  | "invisible-multimeasure"
  /** Written by the engraver on a rest that fills its measure. */
  | "whole";

export interface RestRecord {
  type: RestType;
  /** Number of measures of the multi-measure kinds. */
  text?: number;
}

export interface ChordRecord {
  name: RichText;
  /** "default" marks a chord symbol, the others a placed annotation. */
  position?: "default" | "above" | "below" | "left" | "right";
  rel_position?: { x: number; y: number };
}

export interface LyricEntry {
  syllable: string;
  divider: " " | "-" | "_";
}

/** A number on a tablature staff. */
export interface TabNumber {
  num: number | string;
  /** 0 is the highest string. */
  str: number;
  /** ABC spelling. */
  pitch: string;
}

export interface NoteElement extends Partial<SourceRange> {
  el_type: "note";
  /** Whole notes as written; tuplets not applied. */
  duration: number;
  /** How long it looks where somebody has played it; 0 for what nobody sees. */
  heldDuration?: number;
  /** In written order. Absent on a rest. */
  pitches?: PitchRecord[];
  rest?: RestRecord;
  /** Octaves that its voice stands above the written letters; absent for 0. */
  octave?: number;
  /** How far its accidentals reach, where that isn't their letter in every octave. */
  accidentalReach?: "octave" | "not";
  gracenotes?: GraceRecord[];
  /** How many of them are written in front of a bar line, and drawn there. */
  gracesBeforeBar?: number;
  decoration?: string[];
  chord?: ChordRecord[];
  /** Entry n belongs to the n-th lyric line. */
  lyric?: LyricEntry[];
  /** First and last note of a beamed group. */
  startBeam?: boolean;
  endBeam?: boolean;
  /** Beams beyond this level are broken in front of this note. */
  beambr?: number;
  startTriplet?: number;
  tripletMultiplier?: number;
  tripletR?: number;
  endTriplet?: boolean;
  style?: string;
  positioning?: Positioning;
  fonts?: ElementFonts;
  barNumber?: number;
  averagepitch?: number;
  minpitch?: number;
  maxpitch?: number;
  /** On tablature staves; `grace` marks a grace note. */
  notes?: TabNumber[];
  grace?: boolean;
  /** What it sounded as when the tune was last set up for audio, ornaments not played out. */
  midiPitches?: TrackNote[];
  midiGraceNotePitches?: SoundingGrace[];
  /** When it sounds; a list where repeats play it several times. */
  currentTrackMilliseconds?: number | number[];
  currentTrackWholeNotes?: number | number[];
  abselem?: DrawnNote;
}

/** What drawing leaves on a note. The nodes are the page's. */
export interface DrawnNote {
  elemset?: readonly unknown[];
  /** In written order. */
  heads: readonly { graphelem?: unknown }[];
}

// ---------------------------------------------------------------- other elements

export type BarType =
  | "bar_thin"
  | "bar_thin_thin"
  | "bar_thin_thick"
  | "bar_thick_thin"
  | "bar_left_repeat"
  | "bar_right_repeat"
  | "bar_dbl_repeat"
  | "bar_invisible";

export interface BarElement extends Partial<SourceRange> {
  el_type: "bar";
  type: BarType;
  /** Label of the ending that opens here: "1", "1,3", "1-3". */
  startEnding?: string;
  endEnding?: boolean;
  barNumber?: number;
  /** Drawn in front of it. They sound at the next note, which has them, too. */
  gracenotes?: GraceRecord[];
  decoration?: string[];
  chord?: ChordRecord[];
  positioning?: Positioning;
  fonts?: ElementFonts;
  abselem?: unknown;
}

/** Elements whose kind the engraver renames in place when it draws them. */
export interface KeyElement extends KeyRecord, Partial<SourceRange> {
  el_type: "key" | "keySignature";
  abselem?: unknown;
}
export interface MeterElement extends MeterRecord, Partial<SourceRange> {
  el_type: "meter" | "timeSignature";
  abselem?: unknown;
}
export interface ClefElement extends ClefRecord, Partial<SourceRange> {
  el_type: "clef";
  abselem?: unknown;
}
export interface TempoElement extends TempoRecord {
  el_type: "tempo";
  type?: "tempo";
  /** Stands on paper in its place, where somebody has played it. */
  told?: TempoRecord | undefined;
  abselem?: unknown;
}
export interface PartElement extends Partial<SourceRange> {
  el_type: "part";
  title: string;
  abselem?: unknown;
}
export interface StyleElement extends Partial<SourceRange> {
  el_type: "style";
  head: string;
}
export interface StemElement extends Partial<SourceRange> {
  el_type: "stem";
  direction: "up" | "down" | "auto" | "none" | "shared";
}
export interface ScaleElement extends Partial<SourceRange> {
  el_type: "scale";
  size: number;
}
export interface ColorElement extends Partial<SourceRange> {
  el_type: "color";
  color: string;
}
export interface BreakElement extends Partial<SourceRange> {
  el_type: "break";
}
export interface FontElement extends FontRecord, Partial<SourceRange> {
  el_type: "font";
  type: string;
}
export interface MidiElement extends Partial<SourceRange> {
  el_type: "midi";
  cmd: string;
  params: (number | string)[];
}
/** Stands in front of the next line's first measure, drawn as a hint. */
export interface HintElement {
  el_type: "hint";
  startChar?: number;
  endChar?: number;
}

export type VoiceElement =
  | NoteElement
  | BarElement
  | KeyElement
  | MeterElement
  | ClefElement
  | TempoElement
  | PartElement
  | StyleElement
  | StemElement
  | ScaleElement
  | ColorElement
  | BreakElement
  | FontElement
  | MidiElement
  | HintElement;

export type Voice = VoiceElement[];

// ---------------------------------------------------------------- lines

/**
 * A mark or curve that goes on from one line to the next, and ends there or later. A tie has the diatonic step that it
 * holds, a glissando the staff positions of its notes, and a mark the place that the tune asks for. An `isUnseen` tie
 * holds a note that is over before anybody sees it again: nothing is drawn of it.
 */
export type OpenMark =
  | { type: "tie"; pitch: number; style?: string | undefined; isUnseen?: boolean }
  | { type: "slur"; label: number; style?: string | undefined }
  | { type: "hairpin"; dir: "<" | ">"; place?: Placement | undefined }
  | { type: "trill"; place?: Placement | undefined }
  | { type: "glissando"; from: number; to: number }
  | { type: "ending" };

/** Set by elements of a voice for what stands behind them. */
export interface VoiceSettings {
  /** Whole notes that fill a measure. */
  measureLength: number;
  /** Size of the notes; 1 is normal. */
  scale: number;
  color?: string;
  /** Note head style. */
  style?: string;
  /** As the tune asks; without it the staff's voices decide. */
  stems?: StemElement["direction"];
}

/** What notes that are too short to be seen leave to the next one that is. */
export interface UnseenNotes {
  /** Have begun a moment early: the next note isn't tied to anything that is drawn. */
  readonly early: readonly PitchRecord[];
  /** Played as grace notes. */
  readonly graces: readonly GraceRecord[];
  /** What stands at them. */
  readonly marks?: Pick<NoteElement, "chord" | "decoration" | "lyric">;
}

/** What a voice takes over from the lines before. */
export interface VoiceStart extends VoiceSettings {
  marks: OpenMark[];
  /** What stands behind the last syllable of each verse. */
  words: LyricEntry["divider"][];
  /** Factor of the open tuplet. */
  tupletFactor: number;
  /** The last measure, as long as its accidentals still matter. */
  measure: Voice;
  /** At the end of the line before. */
  unseen: UnseenNotes;
}

/** Fonts that may change from line to line. */
export const STAFF_FONTS = ["vocalfont", "gchordfont", "tripletfont", "annotationfont"] as const;
export type StaffFonts = Partial<Record<(typeof STAFF_FONTS)[number], FontRecord>>;

export type GroupMark = "start" | "continue" | "end";

export interface StaffRecord extends StaffFonts {
  clef: ClefRecord;
  key: KeyRecord;
  /** On the line where the meter is first given or changes. */
  meter?: MeterRecord;
  voices: Voice[];
  /** Names shown at the start of the staff, by voice; "" for a voice without one. */
  title?: string[];
  /** The names for the staff's later lines, when its music is shared among several. */
  abbrevTitle?: string[];
  /** Number of the line's first measure, when it is to be shown. */
  barNumber?: number;
  brace?: GroupMark;
  bracket?: GroupMark;
  /** By voice, once the lines are connected. */
  start?: VoiceStart[] | undefined;
  /** The same staff in the next line, up to its first note; absent where none follows. */
  next?: StaffRecord | undefined;
}

export interface MusicLine {
  staff: StaffRecord[];
  /** Its number, when the tune counts its measures. */
  firstMeasure?: number;
  /** Extra space above, in points. */
  vskip?: number;
  /** The engraved system. */
  staffGroup?: unknown;
}

export interface SubtitleLine {
  subtitle: { text: RichText } & SourceRange;
  vskip?: number;
  nonMusic?: unknown;
}

export interface TextLine {
  /** A record, or one piece with `center`. */
  text: ({ text: RichText } & SourceRange) | TextPiece[];
  vskip?: number;
  nonMusic?: unknown;
}

export interface SeparatorLine {
  separator: { spaceAbove: number; lineLength: number; spaceBelow: number };
  vskip?: number;
  nonMusic?: unknown;
}

export type ParsedLine = MusicLine | SubtitleLine | TextLine | SeparatorLine;

// ---------------------------------------------------------------- readings

export function plainText(text: RichText): string {
  return typeof text === "string" ? text : text.map((piece) => piece.text).join("");
}

export function isMusicLine(line: ParsedLine): line is MusicLine {
  return "staff" in line && line.staff !== undefined;
}

export function isNote(element: VoiceElement): element is NoteElement {
  return element.el_type === "note";
}

/** The grace notes that are drawn at their note. */
export function gracesAt({ gracenotes = [], gracesBeforeBar = 0 }: NoteElement): GraceRecord[] {
  return gracenotes.slice(gracesBeforeBar);
}

/** The number of elements in front of the first note or bar line. */
export function openingLength(voice: Voice): number {
  const length = voice.findIndex((element) => isNote(element) || element.el_type === "bar");
  return length < 0 ? voice.length : length;
}

/** The voice without the preview of the next line's first measure that may stand at its end. */
export function withoutHint(voice: Voice): Voice {
  const hint = voice.findIndex((element) => element.el_type === "hint");
  return hint < 0 ? voice : voice.slice(0, hint);
}

/** Tablature staves repeat the music and never sound. */
export function isTabStaff(staff: StaffRecord): boolean {
  return staff.clef.type === "TAB";
}

/** A chord symbol, as against an annotation placed around the note. */
export function isChordSymbol(chord: ChordRecord): boolean {
  return chord.position === "default" || (!chord.position && !chord.rel_position);
}

/** How many measures a note or rest stands for: a multi-measure rest is drawn as one and counts as all of them. */
export function measuresOf({ rest }: NoteElement): number {
  return rest?.type.endsWith("multimeasure") ? (rest.text ?? 1) : 1;
}
