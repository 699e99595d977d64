/** Written pitches as a string player needs them: numbers of semitones, where "C" is 48. */
import type { KeySign } from "../../keys/key-accidental-table";

/** Accidental signs by upper-case letter, as last written in the measure. */
export type MeasureAccidentals = Partial<Record<string, string>>;

const SEMITONES: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const SPELLINGS = ["C", "^C", "D", "^D", "E", "F", "^F", "G", "^G", "A", "^A", "B"];
const ACCIDENTALS: Record<string, number> = { __: -2, _: -1, "_/": -0.5, "^/": 0.5, "^": 1, "^^": 2, "=": 0 };
/** The octave of "C" to "B". */
const WRITTEN_OCTAVE = 4;

const NOTE = /([_^/]*)([A-Ga-g])(,*)('*)/;

/** 0 for a text without a note. Quarter tones are halves. */
export function noteToMidi(name: string): number {
  const [, accidental = "", letter, commas = "", quotes = ""] = NOTE.exec(name) ?? [];
  if (!letter) return 0;
  const upper = letter.toUpperCase();
  const octave = WRITTEN_OCTAVE + (letter === upper ? 0 : 1) + quotes.length - commas.length;
  return 12 * octave + (SEMITONES[upper] ?? 0) + (ACCIDENTALS[accidental] ?? 0);
}

/** Black keys are spelled as sharps. */
export function midiToNote(pitch: number): string {
  const whole = Math.trunc(pitch);
  const octave = Math.floor(whole / 12);
  const name = SPELLINGS[whole - 12 * octave] ?? "";
  if (octave <= WRITTEN_OCTAVE) return name + ",".repeat(WRITTEN_OCTAVE - octave);
  return name.toLowerCase() + "'".repeat(octave - WRITTEN_OCTAVE - 1);
}

export class TabPitch {
  /** The written name alone, its own accidental included. */
  readonly pitch: number;
  /** Semitones that the key or an earlier note of the measure adds. */
  pitchAltered = 0;
  /** The letter in upper case, and what is written around it. Empty for a text without a note. */
  readonly name: string;
  readonly isLower: boolean;
  readonly hasComma: number;
  readonly isQuoted: number;
  /** Semitones; 0 for naturals and quarter tones. */
  acc = 0;
  readonly isSharp: boolean;
  readonly isFlat: boolean;
  readonly isDouble: boolean;
  readonly natural: boolean;
  readonly quarter: "^" | "v" | null;
  readonly isAltered: boolean;
  isKeySharp = false;
  isKeyFlat = false;

  /** `shift` semitones move a note by octaves, as clefs with an octave mark do. */
  constructor(written: string, shift = 0) {
    this.pitch = noteToMidi(written) + shift;
    const sign = /([_^/=]*)[A-Ga-g]/.exec(written)?.[1] ?? "";
    this.natural = sign.endsWith("=");
    this.quarter = sign === "^/" ? "^" : sign === "_/" ? "v" : null;
    if (!this.quarter) this.acc = ACCIDENTALS[sign] ?? 0;
    this.isSharp = this.acc > 0;
    this.isFlat = this.acc < 0;
    this.isDouble = Math.abs(this.acc) === 2;
    this.isAltered = this.isSharp || this.isFlat || this.quarter !== null;

    const spelled = this.isAltered || this.natural || !NOTE.test(written) ? written : midiToNote(this.pitch);
    const [, , letter = "", commas = "", quotes = ""] = NOTE.exec(spelled) ?? [];
    this.name = letter.toUpperCase();
    this.isLower = letter !== this.name;
    this.hasComma = commas.length;
    this.isQuoted = quotes.length;
  }

  isLowerThan(other: TabPitch): boolean {
    return this.pitch < other.pitch;
  }

  /** A note without a sign of its own follows the measure, then the key. */
  checkKeyAccidentals(key: readonly KeySign[], measure: MeasureAccidentals): void {
    if (this.isAltered || this.natural) return;
    const sign = measure[this.name];
    const inKey = key.find(({ note }) => note.toUpperCase() === this.name)?.acc;
    if (sign !== undefined) this.acc = ACCIDENTALS[sign] ?? 0;
    else if (inKey === "flat") {
      this.acc = -1;
      this.isKeyFlat = true;
    } else if (inKey === "sharp") {
      this.acc = 1;
      this.isKeySharp = true;
    }
    this.pitchAltered = this.acc;
  }

  nextNote(): TabPitch {
    return new TabPitch(midiToNote(this.pitch + this.pitchAltered + 1));
  }

  /** The ABC spelling, with the sign that the key gives. */
  emit(): string {
    let sign = this.natural ? "=" : "";
    if (this.quarter) sign = this.quarter === "^" ? "^/" : "_/";
    else if (this.isSharp || this.isKeySharp) sign = this.isDouble ? "^^" : "^";
    else if (this.isFlat || this.isKeyFlat) sign = this.isDouble ? "__" : "_";
    const note = sign + this.name + ",".repeat(this.hasComma);
    return this.isLower ? note.toLowerCase() + "'".repeat(this.isQuoted) : note;
  }
}
