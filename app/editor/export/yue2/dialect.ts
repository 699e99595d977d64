/**
 * The ABC dialect of the YuE2 music model: two voices of single notes on one grid, in its own few note lengths. Here are
 * its words, and how notes and chords are spelled in it.
 */

/** The commit of the authors' reference grammar that this file follows. */
export const UPSTREAM = "1647252d68b70cbead046ffd3f7caf036dde47ee";

/** The lengths that a note can have, in grid units. */
export const DURATIONS: readonly number[] = Object.freeze([48, 32, 24, 16, 12, 8, 6, 4, 3, 2, 1]);

export const VOICE_HEADERS: readonly string[] = Object.freeze([
  'V: Vocal clef=treble name="Vocal Melody" snm="Vocal"',
  'V: Ins clef=treble name="Ins Melody" snm="Inst."',
]);

/** Root, quality and bass of a chord symbol. */
export const CHORD =
  /^([A-G](?:bb|##|b|#)?)(m\(maj7\)|maj7|m7b5|dim7|7sus4|sus4|sus2|dim|aug|m7|m6|m|7|6)?(?:\/([A-G](?:bb|##|b|#)?))?$/;

export const ROLES = ["Vocal", "Ins"] as const;
export type Role = (typeof ROLES)[number];

export type FailureCode =
  | "size"
  | "header"
  | "meter"
  | "key"
  | "section"
  | "voice"
  | "barline"
  | "groups"
  | "voiceGrid"
  | "token"
  | "chord"
  | "duration"
  | "pitch"
  | "tie"
  | "barDuration"
  | "options"
  | "noMelody"
  | "navigation"
  | "sourceWarnings"
  | "empty"
  | "range"
  | "drums"
  | "polyphony"
  | "chordConflict"
  | "rhythm"
  | "collapsed"
  | "incompleteBar"
  | "tempo"
  | "roundtrip";

/** Where it happened and what was wrong there. */
export type FailureData = Readonly<Record<string, string | number | undefined>>;

/** Programs read the code, which is the message as well; people read the text that belongs to it. */
export class ConversionFailure extends Error {
  constructor(
    readonly code: FailureCode,
    readonly data: FailureData = {},
  ) {
    super(code);
  }
}

export function fail(code: FailureCode, data?: FailureData): never {
  throw new ConversionFailure(code, data);
}

export interface Meter {
  readonly num: number;
  readonly den: number;
}

const FINEST = 1024;
const ROUNDING = 1e-7;

/** Semitones above C. */
export const NATURAL: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const SHARP_NAMES = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];
const PITCH_NAMES = ["=C", "^C", "=D", "^D", "=E", "=F", "^F", "=G", "^G", "=A", "^A", "=B"];

/** From seven flats to seven sharps. */
const MAJOR_KEYS = "Cb Gb Db Ab Eb Bb F C G D A E B F# C#".split(" ");
const MINOR_KEYS = "Abm Ebm Bbm Fm Cm Gm Dm Am Em Bm F#m C#m G#m D#m A#m".split(" ");
const SHARPS = "FCGDAEB";
const FLATS = "BEADGCF";

export const near = (one: number, other: number) => Math.abs(one - other) < ROUNDING;

/** The entry in force at a beat, of a list ordered by beat; the first one before all of them. */
export function lastAt<Entry extends { readonly beat: number }>(
  entries: readonly Entry[],
  beat: number,
): Entry | undefined {
  let low = 0;
  let high = entries.length - 1;
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if ((entries[middle]?.beat ?? 0) <= beat + ROUNDING) low = middle;
    else high = middle - 1;
  }
  return entries[low];
}

export const isPower = (value: number) => value >= 1 && value <= FINEST && Number.isInteger(Math.log2(value));

export function readMeter(text: string): Meter {
  const [, num, den] = /^([1-9]\d*)\/([1-9]\d*)$/.exec(text)?.map(Number) ?? [];
  if (!num || !den || !Number.isSafeInteger(num) || !isPower(den)) return fail("meter", { value: text });
  return { num, den };
}

/** Quarter notes. */
export const barLength = ({ num, den }: Meter) => (4 * num) / den;

/** Altered letter → semitones. */
export function signatureOf(key: string): ReadonlyMap<string, number> {
  const place = Math.max(MAJOR_KEYS.indexOf(key), MINOR_KEYS.indexOf(key));
  if (place < 0) return fail("key", { value: key });
  const count = place - 7;
  const letters = count < 0 ? FLATS.slice(0, -count) : SHARPS.slice(0, count);
  return new Map([...letters].map((letter) => [letter, Math.sign(count)]));
}

/** A pitch with its accidental, whatever stands before it in the bar. */
export function chromatic(midi: number): string {
  const name = PITCH_NAMES[midi % 12] ?? "";
  const octave = Math.floor(midi / 12) - 5;
  return octave > 0 ? name.toLowerCase() + "'".repeat(octave - 1) : name + ",".repeat(-octave);
}

/** Splits a length in grid units into lengths that a note can have, the longest first. */
export function chunks(units: number): number[] {
  if (!Number.isInteger(units) || units < 1) return fail("duration", { value: units });
  const pieces: number[] = [];
  let rest = units;
  for (const duration of DURATIONS) {
    for (; rest >= duration; rest -= duration) pieces.push(duration);
  }
  return pieces;
}

/** Moves a chord symbol by semitones; what moves is spelled with sharps. */
export function chordTranspose(name: string, amount: number): string {
  const [, root = "", quality = "", bass] = CHORD.exec(name) ?? fail("chord", { value: name });
  if (!Number.isInteger(amount)) return fail("pitch");
  if (amount === 0) return name;
  const moved = (note: string) => {
    const [letter = "", ...signs] = note;
    const altered = signs.reduce((sum, sign) => sum + (sign === "#" ? 1 : -1), NATURAL[letter] ?? 0);
    return SHARP_NAMES[(((altered + amount) % 12) + 12) % 12];
  };
  return moved(root) + quality + (bass ? `/${moved(bass)}` : "");
}
