/** The record that all parts of one parse share: where it stands, and what is in force there. */
import type {
  BarElement,
  ClefRecord,
  ElementFonts,
  FontRecord,
  KeyRecord,
  MeterRecord,
  NoteElement,
  PartElement,
  Placement,
  Positioning,
  TempoElement,
  VoiceElement,
} from "../elements";
import type { KeySign } from "../keys/key-accidental-table";
import type { Playing } from "../played-lengths";
import { type AccidentalState, startingAccidentals } from "../sounding-pitch";
import type { AccidentalReach, BarAccidentals } from "../transpose/spelling";
import type { FontName } from "../tune-record";
import { type ClefChange, changedClef, clefRecord } from "./clef";
import type { PlannedStaff } from "./staff-layout";
import type { WarningRecord } from "./warnings";

/**
 * What fields settle for a voice. Those in the header settle it for every voice that begins later, so the values are
 * replaced and never changed in place.
 */
export interface VoiceRules {
  key: KeyRecord;
  /** None under `M:none`. */
  meter: MeterRecord | undefined;
  /** The unit note length, in whole notes. */
  default_length: number;
  /** No `L:` yet: the unit follows the meter. */
  havent_set_length: boolean;
  /** A note's staff position is its diatonic step plus the clef's `verticalPos`. */
  clef: ClefRecord;
  /** Octaves that the voice's notes are moved by. */
  octave: number;
  /** On paper its notes are as long as they were meant, not as they were played. */
  playing: Playing | undefined;
  /** MIDI pitches by note name as written ("^c'"). A new entry makes a new map. */
  drummap: ReadonlyMap<string, number>;
  /** Semitones and letters that written notes and chord symbols move under a display transposition. */
  localTranspose: number;
  localTransposeVerticalMovement: number;
  localTransposePreferFlats: boolean;
  globalTransposeOrigKeySig: readonly KeySign[];
}

/** What a voice's music leaves open for the music behind it. Each voice begins with its own. */
export interface VoiceTrail {
  /** The accidentals of the bar by letter, as written and as shown transposed. Line ends don't clear them. */
  barAccidentals: { written: BarAccidentals; shown: BarAccidentals; drums: AccidentalState };
  /** Where each written step was shown last, for the notes that are tied to it. */
  shownSteps: Map<number, number>;
  /** The drum that each written step was last, for the same reason. */
  drums: Map<number, number>;
  /** Labels of the slurs still open, the last one opened last. Those that the latest note begins stand apart. */
  openSlurs: number[];
  newSlurs: number[];
  inEnding: boolean;
  /** Diatonic steps tied to the next note: one list for the voice, then one for each overlay. */
  inTie: number[][];
  /** The same for ties written behind a chord's bracket. */
  inTieChord: Record<number, number[]>;
  /** The ties that lead into a first ending and so into the next ones too. */
  endingHoldOver: { inTie?: number[][]; inTieChord?: Record<number, number[]> };
}

/**
 * What each voice has for itself. The state record shows the values of the current voice; `enterVoice` puts them
 * away and takes out the next voice's.
 */
export interface VoiceScope extends VoiceRules, VoiceTrail {}

/** What `V:` settles for a voice; the other parameters become elements. */
export interface VoiceSettings {
  name?: string;
  /** Shown on later lines. */
  shortName?: string;
  clef?: ClefChange;
  octave?: number;
  playing?: Playing | undefined;
  drummap?: VoiceRules["drummap"];
}

export interface VoiceRecord {
  id: string;
  name?: string;
  shortName?: string;
  /** Given in the header, in force from the voice's first music on. */
  settings: Omit<VoiceSettings, "name" | "shortName">;
  /** Elements for the front of the voice's next music line. */
  waiting: VoiceElement[];
  /** Put away while another voice is the current one. */
  scope?: VoiceScope;
}

type PositionName = keyof Positioning;
export type RunningFontName = keyof ElementFonts;
type RunningFonts = Partial<Record<FontName, FontRecord>>;

export interface ParserState extends VoiceScope, Record<PositionName, Placement>, ElementFonts {
  /** Position, in the caller's text, of the first character of the line being parsed. */
  iChar: number;
  /** The meter of the header. */
  origMeter: MeterRecord | undefined;
  hasMainTitle: boolean;
  /** What a broken rhythm leaves for the next note: the factor of its length, 0 for none. */
  next_note_duration: number;
  /** The next music starts a new line. */
  start_new_line: boolean;
  is_in_header: boolean;
  /** A part label and tempo marks written between lines: they stand in front of the next line, whichever voice it is. */
  partForNextLine: PartElement | undefined;
  tempoForNextLine: TempoElement[];
  /** By identifier, in order of appearance. */
  voices: Map<string, VoiceRecord>;
  currentVoice: VoiceRecord | undefined;
  /** The voice of music without a `V:`. It appears with its first music, or where it is named. */
  unnamedVoice: VoiceRecord | undefined;
  /** The header's values, kept for voices that begin later. */
  tuneRules: VoiceRules | undefined;
  /** The plan of `%%score`; a later plan adds the voices that it names first. */
  staves: PlannedStaff[];
  score_is_present: boolean;
  /** Replacements by what is written for them. */
  macros: Map<string, string>;
  /** One-character signs that `U:` defines, with their definition: "!trill!" or a text in quotes. */
  userSymbols: Map<string, string>;
  /** One-character signs that `U:` switched off. */
  ignoredDecorations: string[];
  /** The number that the next music line begins with; 0 lets the count go on. */
  currBarNumber: number;
  /** The same for all voices. */
  accidentalReach: AccidentalReach;
  /** Chord symbols keep plain "#" and "b" when they are moved. */
  freegchord: boolean;
  /** Semitones that the whole tune is shown moved by. */
  globalTranspose?: number;
  lineBreaks?: number[][];
  /** The music lines of the tune end where those of the text do, and not only at "$". */
  endsLines: boolean;
  /** How often to number the bars; 0 numbers each line. */
  barNumbers?: number;
  barsperstaff?: number;
  /** Staves that play nothing are shown. */
  staffnonote?: boolean;
  papersize?: string;
  landscape?: boolean;
  warnings?: string[];
  warningObjects?: WarningRecord[];

  reset(): void;
  differentFont(name: FontName, other: RunningFonts): boolean;
  /** Notes on the element the placements and fonts that aren't the tune's usual ones. */
  addFormattingOptions(element: NoteElement, tuneFonts: RunningFonts, kind: "note"): void;
  addFormattingOptions(element: BarElement, tuneFonts: RunningFonts, kind: "bar"): void;
  duplicateStartEndingHoldOvers(): void;
  restoreStartEndingHoldOvers(): void;
}

type Operation =
  | "reset"
  | "differentFont"
  | "addFormattingOptions"
  | "duplicateStartEndingHoldOvers"
  | "restoreStartEndingHoldOvers";

export const noAccidentals = (): VoiceTrail["barAccidentals"] => ({
  written: new Map(),
  shown: new Map(),
  drums: startingAccidentals(),
});

const initialRules = (): VoiceRules => ({
  key: { accidentals: [], root: "none", acc: "", mode: "" },
  meter: undefined,
  default_length: 0.125,
  havent_set_length: true,
  clef: clefRecord("treble"),
  octave: 0,
  playing: undefined,
  drummap: new Map(),
  localTranspose: 0,
  localTransposeVerticalMovement: 0,
  localTransposePreferFlats: false,
  globalTransposeOrigKeySig: [],
});

const newTrail = (): VoiceTrail => ({
  barAccidentals: noAccidentals(),
  shownSteps: new Map(),
  drums: new Map(),
  openSlurs: [],
  newSlurs: [],
  inEnding: false,
  inTie: [],
  inTieChord: {},
  endingHoldOver: {},
});

const initialValues = (): Omit<ParserState, Operation> => ({
  ...initialRules(),
  ...newTrail(),
  iChar: 0,
  origMeter: undefined,
  hasMainTitle: false,
  next_note_duration: 0,
  start_new_line: true,
  is_in_header: true,
  partForNextLine: undefined,
  tempoForNextLine: [],
  voices: new Map(),
  currentVoice: undefined,
  unnamedVoice: undefined,
  tuneRules: undefined,
  staves: [],
  score_is_present: false,
  macros: new Map(),
  userSymbols: new Map(),
  ignoredDecorations: [],
  currBarNumber: 1,
  accidentalReach: "pitch",
  freegchord: false,
  endsLines: true,
  vocalPosition: "auto",
  dynamicPosition: "auto",
  chordPosition: "auto",
  ornamentPosition: "auto",
  volumePosition: "auto",
});

const shared = {
  positions: ["dynamicPosition", "chordPosition", "ornamentPosition", "volumePosition"],
} as const;
const formattingOptions = {
  note: {
    positions: ["vocalPosition", ...shared.positions],
    fonts: ["annotationfont", "gchordfont", "vocalfont", "tripletfont"],
  },
  bar: { positions: shared.positions, fonts: ["measurefont", "repeatfont"] },
} as const satisfies Record<
  string,
  { positions: readonly PositionName[]; fonts: readonly RunningFontName[] }
>;

const fontFields = ["decoration", "face", "size", "style", "weight"] as const;

function copyTies(from: { inTie?: number[][]; inTieChord?: Record<number, number[]> }) {
  return { inTie: (from.inTie ?? []).map((steps) => [...steps]), inTieChord: { ...from.inTieChord } };
}

export function createParserState(): ParserState {
  const state: ParserState = {
    ...initialValues(),

    reset() {
      for (const [name, value] of Object.entries(state)) {
        if (typeof value !== "function") Reflect.deleteProperty(state, name);
      }
      Object.assign(state, initialValues());
    },

    differentFont(name, other) {
      const fonts: RunningFonts = state;
      const [own, others] = [fonts[name], other[name]];
      return own !== others && fontFields.some((field) => own?.[field] !== others?.[field]);
    },

    addFormattingOptions(element: NoteElement | BarElement, tuneFonts: RunningFonts, kind: "note" | "bar") {
      for (const name of formattingOptions[kind].positions) {
        if (state[name] === "auto") continue;
        element.positioning ??= {};
        element.positioning[name] = state[name];
      }
      for (const name of formattingOptions[kind].fonts) {
        const font = state[name];
        if (!font || !state.differentFont(name, tuneFonts)) continue;
        element.fonts ??= {};
        element.fonts[name] = font;
      }
    },

    duplicateStartEndingHoldOvers() {
      state.endingHoldOver = copyTies(state);
    },

    restoreStartEndingHoldOvers() {
      if (state.endingHoldOver.inTie) Object.assign(state, copyTies(state.endingHoldOver));
    },
  };
  return state;
}

// ---------------------------------------------------------------- voices

/** The fields of `record`, with the state's values. */
function current<Part extends object>(state: Part, record: Part): Part {
  const values = { ...record };
  for (const name in record) values[name] = state[name];
  return values;
}

function applySettings(state: ParserState, settings: VoiceSettings): void {
  const { clef, octave, drummap } = settings;
  if (clef) state.clef = changedClef(state.clef, clef);
  if (octave !== undefined) state.octave = octave;
  if ("playing" in settings) state.playing = settings.playing;
  if (drummap) state.drummap = drummap;
}

/**
 * Makes a voice the current one, and knows it from now on. In the header its clef and octave wait for its music;
 * in the body they hold at once.
 */
export function enterVoice(state: ParserState, id: string, settings: VoiceSettings = {}): VoiceRecord {
  const unnamed = state.unnamedVoice?.id === id ? state.unnamedVoice : undefined;
  const voice: VoiceRecord = state.voices.get(id) ?? unnamed ?? { id, settings: {}, waiting: [] };
  state.voices.set(id, voice);
  if (settings.name !== undefined) voice.name = settings.name;
  if (settings.shortName !== undefined) voice.shortName = settings.shortName;

  const left = state.currentVoice;
  state.currentVoice = voice;
  if (state.is_in_header) {
    if (settings.clef) voice.settings.clef = { ...voice.settings.clef, ...settings.clef };
    if (settings.octave !== undefined) voice.settings.octave = settings.octave;
    if ("playing" in settings) voice.settings.playing = settings.playing;
    return voice;
  }
  if (left !== voice) {
    if (left) left.scope = current<VoiceScope>(state, { ...initialRules(), ...newTrail() });
    Object.assign(state, voice.scope ?? { ...state.tuneRules, ...newTrail() });
    if (!voice.scope) applySettings(state, voice.settings);
  }
  applySettings(state, settings);
  return voice;
}

/** Ends the header: from here on fields belong to the voice in force, which is "1" when no `V:` has come. */
export function endHeader(state: ParserState): void {
  if (!state.is_in_header) return;
  state.is_in_header = false;
  state.origMeter = state.meter;
  state.tuneRules = current<VoiceRules>(state, initialRules());
  const named = state.currentVoice;
  state.currentVoice = undefined;
  const voice = enterVoice(state, named?.id ?? "1");
  if (named) return;
  state.unnamedVoice = voice;
  state.voices.delete(voice.id);
}
