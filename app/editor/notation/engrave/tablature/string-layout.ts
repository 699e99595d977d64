/** Where a string instrument plays a pitch: the string, counted from the highest, and the fret. */
import type { KeySign } from "../../keys/key-accidental-table";
import { type MeasureAccidentals, noteToMidi, TabPitch } from "./tab-pitch";
import type { TabParams } from "./tab-types";

/** A written note as far as the strings need it. */
export interface WrittenNote {
  name: string;
  endTie?: boolean;
}

export interface StringNumber {
  /** The fret, or "?" where no string reaches the note. */
  num: number | "?";
  /** 0 is the highest string. */
  str: number;
  note: TabPitch;
}

export interface StringNumbers {
  notes: StringNumber[] | null;
  graces: StringNumber[] | null;
  error: string | null;
}

/** What the layout takes from its instrument. */
export interface StringInstrument {
  /** Open strings, lowest first. */
  tuning: readonly string[];
  capo?: number | string;
  params: TabParams;
  linePitch: number;
  setError(message: string): void;
}

const DEFAULT_HIGHEST_NOTE = "a'";
/** Steps from the foot of the tablature staff to the numbers of the lowest string. */
const LOWEST_NUMBERS = 5.3;

export class StringLayout {
  readonly linePitch: number;
  readonly highestNote: string;
  readonly capo: number;
  /** Open strings, lowest first; a caller may put another order and pitches in place. */
  tuning: readonly string[];
  stringPitches: number[];
  /** The open strings as the capo makes them sound. */
  readonly capoTuning: string[];
  /** The notes that each string plays, highest string first. */
  readonly strings: string[][] = [];

  /** Of the line's key, and of the measure so far. */
  accidentals: readonly KeySign[] = [];
  measureAccidentals: MeasureAccidentals = {};
  /** Semitones of a clef with an octave mark. */
  clefTranspose = 0;

  constructor(instrument: StringInstrument) {
    this.linePitch = instrument.linePitch;
    this.highestNote = instrument.params.highestNote ?? DEFAULT_HIGHEST_NOTE;
    this.capo = Number.parseInt(String(instrument.capo ?? 0), 10) || 0;
    this.tuning = instrument.tuning;
    this.stringPitches = this.tuning.map((open) => noteToMidi(open) + this.capo);
    this.capoTuning = this.tuning.map((open) => raise(open, this.capo));

    for (const [index, open] of this.capoTuning.entries()) {
      const { notes, error } = checkStringTuning(open, this.capoTuning[index + 1] ?? this.highestNote);
      if (error) {
        instrument.setError(error);
        return;
      }
      this.strings.unshift(notes);
    }
  }

  /** A note that ends a tie is not struck again and gets no number. */
  notesToNumber(
    pitches: readonly WrittenNote[] | null | undefined,
    graces: readonly WrittenNote[] | null | undefined,
  ): StringNumbers {
    // Grace notes are read first: their accidentals hold for the note behind them.
    const graceNumbers = graces?.map((grace) => this.numberOf(grace.name)) ?? null;
    const notes = pitches?.filter((pitch) => !pitch.endTie).map((pitch) => this.numberOf(pitch.name)) ?? null;
    for (const struck of [...(graceNumbers ?? []).map((grace) => [grace]), notes ?? []])
      this.separate(struck);
    return { notes, graces: graceNumbers, error: null };
  }

  /** The step where the numbers of a string are placed. */
  stringToPitch(str: number): number {
    return LOWEST_NUMBERS + (this.stringPitches.length - 1 - str) * this.linePitch;
  }

  /** The tuning in short: "EADGBE". */
  toString(): string {
    return this.tuning
      .map((open) => {
        const letter = /[A-Ga-g]/.exec(open)?.[0].toUpperCase() ?? "";
        if (open.startsWith("_")) return `${letter}b `;
        return open.startsWith("^") ? `${letter}# ` : letter;
      })
      .join("");
  }

  /** The label under the staff; "%T" in it stands for the tuning. */
  tabInfos({ params, capo }: StringInstrument): string {
    const capoText = Number(capo) > 0 ? ` capo:${capo}` : "";
    return params.label?.replace("%T", () => `${this}${capoText}`) ?? "";
  }

  suppress({ params }: StringInstrument): boolean {
    return Boolean(params.suppress);
  }

  /** The highest string that reaches the note, so that the fret is the lowest one. */
  private numberOf(name: string): StringNumber {
    const note = new TabPitch(name, this.clefTranspose);
    note.checkKeyAccidentals(this.accidentals, this.measureAccidentals);
    if (note.isAltered || note.natural) this.measureAccidentals[note.name] = writtenSign(note);

    const sounding = note.pitch + note.pitchAltered;
    const string = this.stringPitches.findLastIndex((open) => open <= sounding);
    const lowest = this.stringPitches.length - 1;
    if (string < 0) return { num: "?", str: lowest, note };
    return { num: this.fretOn(lowest - string, note), str: lowest - string, note };
  }

  private fretOn(str: number, note: TabPitch): number {
    const open = this.stringPitches[this.stringPitches.length - 1 - str] ?? 0;
    // The mark behind the number tells of the quarter tone.
    const quarter = note.quarter === "^" ? -0.5 : note.quarter === "v" ? 0.5 : 0;
    return Math.round(note.pitch + note.pitchAltered - open + quarter);
  }

  /** For notes that are struck together: moves those that share a string to lower ones, until each has its own. */
  separate(notes: readonly StringNumber[]): void {
    const lowest = this.stringPitches.length - 1;
    for (let pair = sharedString(notes); pair; pair = sharedString(notes)) {
      const [first, second] = pair;
      if (first.str === lowest) {
        first.num = "?";
        second.num = "?";
        return;
      }
      const moved = Number(second.num) < Number(first.num) ? second : first;
      moved.str++;
      moved.num = this.fretOn(moved.str, moved.note);
    }
  }
}

function sharedString(notes: readonly StringNumber[]): [StringNumber, StringNumber] | undefined {
  for (const [index, first] of notes.entries()) {
    const second = notes.slice(index + 1).find(({ str }) => str === first.str);
    if (second) return [first, second];
  }
  return undefined;
}

/** A quarter tone leaves no sign for the notes behind it. */
function writtenSign(note: TabPitch): string | undefined {
  if (note.quarter) return undefined;
  if (note.natural) return "=";
  return (note.isSharp ? "^" : "_").repeat(note.isDouble ? 2 : 1);
}

function raise(open: string, semitones: number): string {
  if (semitones <= 0) return open;
  let note = new TabPitch(open);
  for (let step = 0; step < semitones; step++) note = note.nextNote();
  return note.emit();
}

/** The notes of a string, up to the one above its range. */
export function checkStringTuning(open: string, above: string): { notes: string[]; error?: string } {
  const top = new TabPitch(above);
  let note = new TabPitch(open);
  const notes: string[] = [];
  if (top.isLowerThan(note)) {
    const error = `Invalid string Instrument tuning : ${top.emit()} string lower than ${note.emit()} string`;
    return { notes, error };
  }
  if (!note.name || !top.name) return { notes };
  for (; note.isLowerThan(top); note = note.nextNote()) notes.push(note.emit());
  return { notes };
}
