/**
 * Lengths in ABC texts, counted in unit note lengths: read, cut into writable notes, padded with rests, rescaled. For
 * scripts from outside, like all of this folder.
 */
import { simplifyFrac } from "../../model/fraction";
import { stepOf } from "../../notation/keys/note-name-table";
import { naturalSemitones } from "../../notation/transpose/spelling";

/** What a note becomes that no single length can write. */
export const midiDurationMode: "tie" | "repeat" = "tie";

/** A note without its length, and the marks that belong to its pitch. */
const PITCH = "[\\^_=]?[A-Ga-g][,']*";
const NOTE = new RegExp(`^${PITCH}(\\d*)$`);
const REST = /^[zZxX](\d*)/;

// ---------------------------------------------------------------- reading

/** Units that a length suffix such as "3/2" or "/" stands for. */
export function parseDur(suffix = ""): number {
  if (suffix === "//") return 1 / 4;
  const [before = "", after] = suffix.split("/");
  if (after === undefined) return Number.parseInt(before, 10) || 1;
  const numerator = before === "" ? 1 : Number(before);
  const denominator = after === "" ? 2 : before === "" ? Number.parseInt(after, 10) : Number(after);
  const units = numerator / denominator;
  return Number.isFinite(units) ? units : 1;
}

export const parseDurLocal = parseDur;

/** Whole units of a note or rest; 0 for anything else. */
export function parseTokenDur(token: string): number {
  const text = token.replace(/-$/, "");
  const length = (REST.exec(text) ?? NOTE.exec(text))?.[1];
  return length === undefined ? 0 : Number(length || 1);
}

export interface Triplet {
  notes: { pitch: string; dur: number }[];
  /** Units that it takes in time. */
  totalPlayed: number;
  text: string;
}

/** "(3CDE" and the like. */
export function parseTripletToken(token: string): Triplet | undefined {
  if (!token.startsWith("(3")) return undefined;
  const written = token.slice(2).matchAll(new RegExp(`(${PITCH})(\\d*)`, "g"));
  const notes = [...written].map(([, pitch = "", length]) => ({ pitch, dur: Number(length || 1) }));
  if (notes.length !== 3) return undefined;
  return {
    notes,
    totalPlayed: Math.round((2 / 3) * notes.reduce((sum, { dur }) => sum + dur, 0)),
    text: token,
  };
}

export function voiceDurationInUnits(tokens: readonly string[]): number {
  return tokens.reduce(
    (sum, token) => sum + (parseTripletToken(token)?.totalPlayed ?? parseTokenDur(token)),
    0,
  );
}

// ---------------------------------------------------------------- writing

/** Powers of two, the largest first, that make up a length. */
export function decomposeDuration(units: number): number[] {
  if (!Number.isFinite(units)) return [];
  const parts: number[] = [];
  for (let rest = Math.max(1, Math.round(units)); rest > 0; rest -= parts.at(-1) ?? rest) {
    parts.push(2 ** Math.floor(Math.log2(rest)));
  }
  return parts;
}

/** Nothing for a length of one. */
export const lengthSuffix = (units: number): string => (units === 1 ? "" : String(units));

export function makeRestTokens(units: number): string[] {
  return decomposeDuration(units).map((part) => `z${lengthSuffix(part)}`);
}

export function makeNoteTokens(note: string, units: number): string[] {
  const parts = decomposeDuration(units);
  const tie = midiDurationMode === "tie" ? "-" : "";
  return parts.map((part, index) => note + lengthSuffix(part) + (index < parts.length - 1 ? tie : ""));
}

// ---------------------------------------------------------------- padding

const isMeasure = (units: number) => Number.isInteger(units) && units >= 1;

/** Rests and bar lines that lead from one length to another. */
export function buildPaddingTokens(current: number, target: number, measure: number): string[] {
  let missing = target - current;
  if (!(missing > 0) || !Number.isFinite(missing) || !isMeasure(measure)) return [];
  const tokens: string[] = [];
  const room = measure - (current % measure);
  if (room === measure) tokens.push("|");
  else {
    const filled = Math.min(room, missing);
    missing -= filled;
    tokens.push(...makeRestTokens(filled));
    if (filled === room && missing > 0) tokens.push("|");
  }
  for (; missing >= measure; missing -= measure) tokens.push(...makeRestTokens(measure), "|");
  if (missing > 0) tokens.push(...makeRestTokens(missing));
  return tokens;
}

/** Lengthens shorter voices to the whole measures of the longest one. */
export function padVoicesToEqualLength(voices: readonly { tokens: string[] }[], measure: number): void {
  if (voices.length < 2 || !isMeasure(measure)) return;
  const lengths = voices.map(({ tokens }) => voiceDurationInUnits(tokens));
  const target = Math.ceil(Math.max(...lengths) / measure) * measure;
  for (const [index, { tokens }] of voices.entries()) {
    const length = lengths[index] ?? target;
    if (length >= target) continue;
    const end = tokens.lastIndexOf("|]");
    if (end >= 0) tokens.splice(end, 1);
    tokens.push(...buildPaddingTokens(length, target, measure));
    closeVoice(tokens);
  }
}

/** Ends with a closing bar line. */
export function closeVoice(tokens: string[]): void {
  if (tokens.at(-1) === "|") tokens.pop();
  tokens.push("|]");
}

// ---------------------------------------------------------------- rescaling

/** `isWritten` tells a length of "" that stands for one from none at all. */
export function scaleDurationToken(
  suffix: string,
  numerator: number,
  denominator: number,
  isWritten: boolean,
): string {
  const [before = "", after] = (suffix === "//" ? "/4" : suffix).split("/");
  const units = Number.parseInt(before, 10) || 1;
  const division = after === undefined ? 1 : Number.parseInt(after, 10) || 2;
  const [n, d] = simplifyFrac(units * numerator, division * denominator);
  if (d === 1) return n === 1 && !isWritten ? "" : String(n);
  if (n === 1) return d === 2 ? "/" : `/${d}`;
  return `${n}/${d}`;
}

/**
 * Comments, bar lines and endings, quoted texts, decorations, grace notes, tuplet heads, inline fields. A chord or a
 * field may begin right behind a bar line.
 */
const COPIED =
  /%.*|\|(?:[|:\]]|\[(?![\^_=A-Za-z]))*[\d,-]*\|?|"[^"]*"|![^!]*!|\+[^+]*\+|\{[^}]*\}|\(\d[\d:]*|\[[A-Za-z]:[^\]]*\]|\[[|:]+|\[\d[\d,-]*\|?/;
/** Chords, notes and rests with their lengths. */
const SCALED = /(\[[^\]]*\]|[\^_=]?[A-Ga-gzZxX][,']*)(\d+\/\d+|\d+\/|\/\d+|\d+)?/;
const LINE = new RegExp(`${COPIED.source}|${SCALED.source}`, "g");

/** Rescales the lengths in a line of music, and nothing else. */
export function rewriteDurationsInLine(line: string, numerator: number, denominator: number): string {
  return line.replace(LINE, (text, music?: string, suffix?: string) =>
    music === undefined
      ? text
      : music + scaleDurationToken(suffix ?? "", numerator, denominator, suffix !== undefined),
  );
}

// ---------------------------------------------------------------- rhythms and pitches

const RHYTHMS: ReadonlyMap<string, string> = new Map([
  ["3/4", "Waltz"],
  ["6/8", "Jig"],
  ["9/8", "Slip Jig"],
  ["12/8", "Ragtime"],
  ["3/2", "Hornpipe"],
  ["6/2", "Double hornpipe"],
]);

/** The value of an `R:` field that suits a meter. */
export const pickRDesignator = (beats: number, unit: number): string =>
  RHYTHMS.get(`${beats}/${unit}`) ?? "Reel";

const MIDDLE_C = 60;

/** The pitch of a written note where no key is in force. */
export function abcToMidi(accidental: string, letter: string, marks: string): number {
  const sign = accidental === "^" ? 1 : accidental === "_" ? -1 : 0;
  return MIDDLE_C + naturalSemitones(stepOf(letter + marks)) + sign;
}
