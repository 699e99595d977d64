/** Reads the measures of a part: where its notes, changes and marks stand, and what the notes are. */
import { checkedNumber } from "../../model/checks";
import { Fraction } from "../../model/fraction";
import { LIMITS } from "../../model/limits";
import { DRUM_CHANNEL } from "../../model/midi-channels";
import type { MeterEntry, NotatedMeasure, NotatedNote } from "../../model/model-types";
import type { Beats, MidiPitch } from "../../model/units";
import { visitXML, type XmlNode, xmlChild, xmlChildren, xmlDesc, xmlNumber, xmlText } from "../../model/xml";
import { lyricOf } from "./lyrics";
import type { Instruments, ScoreMeasure, ScorePart } from "./parts";
import { type Slur, type SlurEnd, SlurPairs } from "./slurs";
import { BEAT_UNITS, clefName, DECORATIONS, DYNAMICS, fifthsToKey, PITCH_STEPS } from "./tables";

/** A note or chord member of a measure. Beats count from the measure's start. */
export interface ScoreNote extends Pick<NotatedNote, "beat" | "endBeat" | "midi"> {
  writtenMidi: MidiPitch;
  /** Semitones from the written to the sounding pitch. */
  transpose: number;
  voice: string;
  staff: string;
  program: number;
  channel: number;
  isDrums: boolean;
  clef: string;
  key: string;
  notationDecorations: string[];
  lyric: string;
  tieStart: boolean;
  tieStop: boolean;
  gracePitches: MidiPitch[];
}

export type AttributeChange =
  | ({ type: "meter" } & MeterEntry)
  | { type: "key"; beat: Beats; key: string }
  | { type: "clef"; beat: Beats; clef: string; staff: string }
  | { type: "transpose"; beat: Beats; transpose: number };

export type Direction =
  | { type: "tempo"; beat: Beats; bpm: number }
  /** `velocity` is of 127. An empty voice or staff stands for all of them. */
  | { type: "dynamic"; beat: Beats; velocity: number; voice: string; staff: string };

/** A voice of a part is one that stays on its staff. */
export const voiceOf = ({ voice, staff }: Pick<ScoreNote, "voice" | "staff">) => `${voice}:${staff}`;

export interface ReadMeasure {
  notes: ScoreNote[];
  changes: AttributeChange[];
  directions: Direction[];
}

export interface ReadPart {
  name: string;
  measures: ReadMeasure[];
  slurs: Slur<ScoreNote>[];
}

export type BarMarks = Pick<NotatedMeasure, "left" | "right" | "ending">;

/** What the parts of a score share. */
export interface ScoreReading {
  parts: ReadPart[];
  /** The longest that any part gives each measure. */
  lengths: Beats[];
  /** Repeats and endings by measure, as the first part has them. */
  bars: BarMarks[];
  warnings: Set<string>;
  noteCount: number;
}

/** Fails with a sentence for the user at the first thing that can't be read. */
export function readParts(parts: readonly ScorePart[]): ScoreReading {
  const score: ScoreReading = { parts: [], lengths: [], bars: [], warnings: new Set(), noteCount: 0 };
  for (const part of parts) score.parts.push(readPart(score, part));
  return score;
}

/** What goes on from measure to measure. */
interface PartState {
  score: ScoreReading;
  instruments: Instruments;
  isFirst: boolean;
  /** Of a quarter note. */
  divisions: number;
  meter: { tsB: number; tsT: number };
  key: string;
  transpose: number;
  /** By staff. */
  clefs: Map<string, string>;
  slurs: SlurPairs<ScoreNote>;
}

/** A measure while it is read. */
interface MeasureState extends ReadMeasure {
  number: number;
  position: Fraction;
  /** The furthest position reached. */
  extent: Fraction;
  /** By voice. */
  onsets: Map<string, Fraction>;
  graces: Map<string, MidiPitch[]>;
}

function readPart(score: ScoreReading, { name, measures, instruments }: ScorePart): ReadPart {
  const part: PartState = {
    score,
    instruments,
    isFirst: score.parts.length === 0,
    divisions: 1,
    meter: { tsB: 4, tsT: 4 },
    key: "C",
    transpose: 0,
    clefs: new Map([["1", "treble"]]),
    slurs: new SlurPairs(),
  };
  const read = measures.map((measure, number) => readMeasure(part, measure, number));
  if (part.slurs.crossesVoices) {
    score.warnings.add("Slurs between voices are not converted; they remain in the original.");
  }
  return { name, measures: read, slurs: part.slurs.finish() };
}

function readMeasure(part: PartState, { isImplicit, content }: ScoreMeasure, number: number): ReadMeasure {
  const measure: MeasureState = {
    number,
    notes: [],
    changes: [],
    directions: [],
    position: new Fraction(0),
    extent: new Fraction(0),
    onsets: new Map(),
    graces: new Map(),
  };
  for (const element of content) readElement(part, measure, element);
  const { tsB, tsT } = part.meter;
  const reached = Number(measure.extent);
  const length = isImplicit ? reached : Math.max(reached, (4 * tsB) / tsT);
  const { lengths } = part.score;
  lengths[number] = Math.max(lengths[number] ?? 0, length);
  return { notes: measure.notes, changes: measure.changes, directions: measure.directions };
}

function readElement(part: PartState, measure: MeasureState, element: XmlNode): void {
  switch (element.localName) {
    case "attributes":
      readAttributes(part, measure, element);
      break;
    case "backup":
      move(measure, lengthOf(part, element, "duration", MOVES).mul(-1));
      break;
    case "forward":
      move(measure, lengthOf(part, element, "duration", MOVES));
      break;
    case "direction":
    case "sound":
      readDirection(part, measure, element);
      break;
    case "note":
      readNote(part, measure, element);
      break;
    case "barline":
      if (part.isFirst) readBarLine(part.score, measure.number, element);
  }
}

// ---------------------------------------------------------------- places

const LONGEST = 1e12;
const MOVES = { min: 0, max: LONGEST };
const OFFSETS = { min: -LONGEST, max: LONGEST };
const NOTE_LENGTHS = { min: 1, max: LONGEST };

/** A count of divisions in quarter notes. */
function lengthOf(
  { divisions }: PartState,
  element: XmlNode,
  name: string,
  range: { min: number; max: number },
  usual = 0,
): Fraction {
  return new Fraction(xmlNumber(element, name, usual, range), divisions);
}

function move(measure: MeasureState, by: Fraction): void {
  measure.position = measure.position.add(by);
  if (Number(measure.position) < 0) throw new Error("MusicXML backup moves before measure start");
  reach(measure, measure.position);
}

function reach(measure: MeasureState, end: Fraction): void {
  if (Number(end) > Number(measure.extent)) measure.extent = end;
}

// ---------------------------------------------------------------- attributes

function readAttributes(part: PartState, measure: MeasureState, attributes: XmlNode): void {
  const beat = Number(measure.position);
  if (xmlChild(attributes, "divisions")) {
    part.divisions = xmlNumber(attributes, "divisions", 1, { min: 1, max: 1e7 });
    if (!Number.isInteger(part.divisions)) throw new Error("MusicXML divisions must be integer");
  }
  const time = xmlChild(attributes, "time");
  if (xmlChild(time, "beats")) {
    // 3+2 beats count as five.
    const tsB = xmlText(time, "beats")
      .split("+")
      .reduce((sum, beats) => sum + Number(beats), 0);
    const tsT = xmlNumber(time, "beat-type", 4, { min: 1, max: 1024 });
    if (!(Number.isFinite(tsB) && tsB > 0)) throw new Error("Invalid MusicXML meter");
    part.meter = { tsB, tsT };
    measure.changes.push({ type: "meter", beat, tsB, tsT });
  }
  const key = xmlChild(attributes, "key");
  if (xmlChild(key, "fifths")) {
    part.key = fifthsToKey(xmlNumber(key, "fifths", 0, { min: -7, max: 7 }), xmlText(key, "mode", "major"));
    measure.changes.push({ type: "key", beat, key: part.key });
  }
  for (const element of xmlChildren(attributes, "clef")) {
    const staff = element.getAttribute("number") ?? "1";
    const clef = clefName(element);
    part.clefs.set(staff, clef);
    measure.changes.push({ type: "clef", beat, staff, clef });
  }
  const transpose = xmlChild(attributes, "transpose");
  if (transpose) {
    part.transpose = xmlNumber(transpose, "chromatic", 0) + 12 * xmlNumber(transpose, "octave-change", 0);
    measure.changes.push({ type: "transpose", beat, transpose: part.transpose });
  }
}

// ---------------------------------------------------------------- directions

const SLOWEST = 1;
const FASTEST = 10_000;

function readDirection(part: PartState, { position, directions }: MeasureState, direction: XmlNode): void {
  const beat = Number(position.add(lengthOf(part, direction, "offset", OFFSETS)));
  const sound = direction.localName === "sound" ? direction : xmlChild(direction, "sound");
  const tempo = sound?.getAttribute("tempo") ?? metronomeTempo(direction);
  if (tempo !== undefined) {
    const bpm = checkedNumber(tempo, SLOWEST, FASTEST, "MusicXML tempo");
    directions.push({ type: "tempo", beat, bpm });
  }
  const [mark] = xmlChildren(xmlDesc(direction, "dynamics")[0]);
  const marked = DYNAMICS.get(mark?.localName ?? "");
  if (marked !== undefined) {
    const [voice, staff] = [xmlText(direction, "voice"), xmlText(direction, "staff")];
    directions.push({ type: "dynamic", beat, velocity: marked, voice, staff });
  }
  // Percent of the usual velocity, which is 90.
  const velocity = Number(sound?.getAttribute("dynamics") ?? Number.NaN) * 0.9;
  if (Number.isFinite(velocity)) {
    directions.push({ type: "dynamic", beat, velocity: Math.min(127, velocity), voice: "", staff: "" });
  }
}

function metronomeTempo(direction: XmlNode): number | undefined {
  const [metronome] = xmlDesc(direction, "metronome");
  const [unit, ...others] = xmlChildren(metronome, "beat-unit");
  const quarters = BEAT_UNITS.get(unit?.textContent?.trim() ?? "");
  // Two units say how the new beat relates to the old one.
  if (quarters === undefined || others.length > 0) return undefined;
  const perMinute = xmlNumber(metronome, "per-minute", 120, { min: SLOWEST, max: FASTEST });
  const dots = xmlChildren(metronome, "beat-unit-dot").length;
  return perMinute * quarters * (2 - 0.5 ** dots);
}

// ---------------------------------------------------------------- notes

function readNote(part: PartState, measure: MeasureState, note: XmlNode): void {
  const [voice, staff] = [xmlText(note, "voice", "1"), xmlText(note, "staff", "1")];
  const id = voiceOf({ voice, staff });
  const isChord = xmlChild(note, "chord") !== undefined;
  const isGrace = xmlChild(note, "grace") !== undefined;
  const length = isGrace ? new Fraction(0) : lengthOf(part, note, "duration", NOTE_LENGTHS, part.divisions);
  const onset = isChord && !isGrace ? measure.onsets.get(id) : measure.position;
  if (!onset) throw new Error("MusicXML chord member without preceding note");
  if (!isChord && !isGrace) {
    measure.onsets.set(id, onset);
    measure.position = onset.add(length);
  }
  const end = onset.add(length);
  reach(measure, end);
  if (xmlChild(note, "rest")) return;

  const instrument = part.instruments.of(note);
  const writtenMidi = writtenPitch(note, instrument.drumKey);
  if (writtenMidi === undefined) {
    part.score.warnings.add("A non-pitched note without MIDI mapping was omitted.");
    return;
  }
  const midi = checkedNumber(writtenMidi + part.transpose, 0, 127, "Sounding pitch");
  const graces = measure.graces.get(id) ?? [];
  const signs = signsOf(note);
  if (isGrace) {
    if (isChord) part.score.warnings.add("Grace-note chords are written as successive grace notes.");
    measure.graces.set(id, [...graces, writtenMidi]);
    pairSlurs(part.slurs, signs, { note: undefined, voice: id });
    return;
  }
  measure.graces.delete(id);
  const channel = xmlChild(note, "unpitched") ? DRUM_CHANNEL : instrument.channel;
  const read: ScoreNote = {
    beat: Number(onset),
    endBeat: Number(end),
    midi,
    writtenMidi,
    transpose: part.transpose,
    voice,
    staff,
    program: instrument.program,
    channel,
    isDrums: channel === DRUM_CHANNEL,
    clef: part.clefs.get(staff) ?? "treble",
    key: part.key,
    notationDecorations: [...DECORATIONS].flatMap(([name, decoration]) =>
      signs.names.has(name) ? decoration : [],
    ),
    lyric: lyricOf(note),
    tieStart: signs.ties.has("start"),
    tieStop: signs.ties.has("stop"),
    gracePitches: graces,
  };
  pairSlurs(part.slurs, signs, { note: read, voice: id });
  measure.notes.push(read);
  part.score.noteCount += 1;
  if (part.score.noteCount > LIMITS.maxNotes) throw new Error("Too many MusicXML notes");
}

/** The pitch as it stands on the staff. None for a note without one, such as a slash. */
function writtenPitch(note: XmlNode, drumKey: number | undefined): MidiPitch | undefined {
  const pitch = xmlChild(note, "pitch");
  if (!pitch) {
    if (!xmlChild(note, "unpitched")) return undefined;
    if (drumKey === undefined) throw new Error("Unpitched note needs midi-unpitched instrument mapping");
    return drumKey;
  }
  const step = PITCH_STEPS.get(xmlText(pitch, "step", "C"));
  if (step === undefined) throw new Error("Unknown MusicXML pitch step");
  const octave = xmlNumber(pitch, "octave", 4, { min: 0, max: 9 });
  return 12 * (octave + 1) + step + xmlNumber(pitch, "alter", 0, { min: -4, max: 4 });
}

/** What stands at a note, found in one pass. */
interface NoteSigns {
  names: Set<string>;
  /** "start", "stop" or both. */
  ties: Set<string | null>;
  slurs: { type: string | null; number: string }[];
}

function signsOf(note: XmlNode): NoteSigns {
  const signs: NoteSigns = { names: new Set(), ties: new Set(), slurs: [] };
  visitXML(note, (element) => {
    const { localName: name } = element;
    signs.names.add(name);
    if (name === "tie" || name === "tied") signs.ties.add(element.getAttribute("type"));
    if (name === "slur") {
      const number = element.getAttribute("number") ?? "1";
      signs.slurs.push({ type: element.getAttribute("type"), number });
    }
  });
  return signs;
}

/** A note closes slurs before it opens others. */
function pairSlurs(pairs: SlurPairs<ScoreNote>, { slurs }: NoteSigns, end: SlurEnd<ScoreNote>): void {
  for (const { type, number } of slurs) if (type === "stop") pairs.close(number, end);
  for (const { type, number } of slurs) if (type === "start") pairs.open(number, end);
}

// ---------------------------------------------------------------- bar lines

function readBarLine({ bars, warnings }: ScoreReading, number: number, barLine: XmlNode): void {
  const marks: BarMarks = { ...bars[number] };
  const repeat = xmlChild(barLine, "repeat");
  if (repeat?.getAttribute("direction") === "forward") marks.left = "|:";
  else if (repeat) marks.right = ":|";
  const times = repeat?.getAttribute("times") ?? "2";
  if (times !== "2") {
    warnings.add(`Repeat count ${times} is not represented; ordinary ABC repeat is twice.`);
  }
  const ending = xmlChild(barLine, "ending");
  if (ending?.getAttribute("type") === "start") {
    marks.ending = (ending.getAttribute("number") ?? "").replace(/\s/g, "") || "1";
  }
  bars[number] = marks;
}
