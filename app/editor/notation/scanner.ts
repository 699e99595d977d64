/**
 * Reads the lines of one parse, and the small things that fields, directives and music lines are made of.
 * Every reading operation takes the whole line and a place in it, so that long lines are never copied.
 */
import { translateString } from "./text-escapes";
import {
  accidentalAt,
  continuationMark,
  getKeyAccidentals2,
  getMeasurement,
  readTokens,
  type Token,
  type WrittenKeyAccidental,
} from "./tokens";

export { continuationMark, type Token, type WrittenKeyAccidental } from "./tokens";

/** A piece read from the front of a text: `len` characters, 0 when it isn't there. */
export interface Reading<Value = string> {
  len: number;
  token?: Value;
  warn?: string;
}

export function isWhiteSpace(character: string): boolean {
  return character === " " || character === "\t" || character === continuationMark;
}

/** Index of the first character that is not white space, from `start` on. */
export function skipWhiteSpace(text: string, start = 0): number {
  let index = start;
  while (index < text.length && isWhiteSpace(text.charAt(index))) index += 1;
  return index;
}

export function eatWhiteSpace(text: string, index: number): number {
  return skipWhiteSpace(text, index) - index;
}

/** Where the comment begins in a field or directive line: at the first "%" that no backslash protects, or -1. */
export function commentStart(text: string, start = 0): number {
  let index = text.indexOf("%", start);
  while (index >= 0) {
    let backslashes = 0;
    while (text.charAt(index - 1 - backslashes) === "\\") backslashes += 1;
    if (backslashes % 2 === 0) return index;
    index = text.indexOf("%", index + 1);
  }
  return -1;
}

/** The text of a field or directive without its comment. */
export function stripComment(text: string): string {
  const comment = commentStart(text);
  return (comment < 0 ? text : text.slice(0, comment)).trim();
}

/** Narrows a range to what carries content, without the comment and outer white space. */
export function getMeat(text: string, start: number, end: number): { start: number; end: number } {
  const comment = commentStart(text, start);
  let last = comment >= 0 && comment < end ? comment : end;
  const first = Math.min(skipWhiteSpace(text, start), last);
  while (last > first && isWhiteSpace(text.charAt(last - 1))) last -= 1;
  return { start: first, end: last };
}

/** The text from `start` up to the next white space. */
export function getToken(text: string, start: number, end: number): string {
  let index = start;
  while (index < end && !isWhiteSpace(text.charAt(index))) index += 1;
  return text.slice(start, index);
}

/** The longest run of characters that all occur in `allowed`. */
export function getTokenOf(text: string, allowed: string, start = 0): { len: number; token: string } {
  let index = start;
  while (index < text.length && allowed.includes(text.charAt(index))) index += 1;
  return { len: index - start, token: text.slice(start, index) };
}

const digits = /\d*/y;

/** `num` is 0 when there is no digit; `index` stands behind the digits. */
export function getNumber(text: string, index: number): { num: number; index: number } {
  digits.lastIndex = index;
  const written = digits.exec(text)?.[0] ?? "";
  return { num: Number(written), index: index + written.length };
}

const slashes = /\/*/y;

/** A note-length multiplier such as "3/2", "/" or "//". */
export function getFraction(text: string, index: number): { value: number; index: number } {
  const numerator = text.charAt(index) === "/" ? { num: 1, index } : getNumber(text, index);
  slashes.lastIndex = numerator.index;
  const run = slashes.exec(text)?.[0].length ?? 0;
  const behind = numerator.index + run;
  if (run !== 1) return { value: numerator.num / 2 ** run, index: behind };
  const denominator = getNumber(text, behind);
  return { value: numerator.num / (denominator.num || 2), index: denominator.index };
}

/**
 * A text in quotes or brackets that opens at `start`; a backslash protects the character behind it.
 * `len` includes both brackets. Without a closing one the reading stops after `maxLength` characters.
 */
export function getBrackettedSubstring(
  text: string,
  start: number,
  maxLength: number,
  closing = text.charAt(start),
): { len: number; token: string; closed: boolean } {
  const limit = Math.min(start + maxLength, text.length);
  let index = start + 1;
  while (index < limit && text.charAt(index) !== closing) index += text.charAt(index) === "\\" ? 2 : 1;
  const closed = index < limit;
  const end = Math.min(index, limit);
  const token = text
    .slice(start + 1, end)
    .replace(/\\([n"])/g, (_, escaped) => (escaped === "n" ? "\n" : '"'));
  return { len: end - start + (closed ? 1 : 0), token, closed };
}

const titleArticles = [/^(.*),\s*([Tt]he)$/s, /^(.*),\s*([Aa])$/s, /^(.*),\s*([Aa]n)$/s];

/** "12. Kesh, The" becomes "12. The Kesh". */
export function theReverser(title: string): string {
  for (const ending of titleArticles) {
    const found = ending.exec(title);
    if (!found) continue;
    const [, name = "", written = ""] = found;
    const article = written.charAt(0).toUpperCase() + written.slice(1);
    const numbered = /^(\d+\.\s*)(.*)$/s.exec(name);
    return numbered ? `${numbered[1]}${article} ${numbered[2]}` : `${article} ${name}`;
  }
  return title;
}

// ---------------------------------------------------------------- keys, clefs, voices

export function getKeyPitch(text: string, start = 0): Reading {
  const index = skipWhiteSpace(text, start);
  const letter = text.charAt(index);
  return /[A-G]/.test(letter) ? { len: index + 1 - start, token: letter } : { len: 0 };
}

export function getSharpFlat(text: string, start = 0): Reading {
  const sign = text.charAt(start);
  if ((sign !== "#" && sign !== "b") || text.startsWith("bass", start)) return { len: 0 };
  return { len: 1, token: sign };
}

const modes: ReadonlyMap<string, string> = new Map([
  ["mix", "Mix"],
  ["dor", "Dor"],
  ["phr", "Phr"],
  ["lyd", "Lyd"],
  ["loc", "Loc"],
  ["aeo", "m"],
  ["min", "m"],
  ["m", "m"],
  ["maj", ""],
  ["ion", ""],
]);

const word = /[A-Za-z]*/y;

/** A mode name, of which the first three letters count: "" for major, "m" for minor, else "Dor" and the like. */
export function getMode(text: string, start = 0): Reading {
  const index = skipWhiteSpace(text, start);
  const alone = /[ ^_=]/.test(text.charAt(index + 1));
  const mode = modes.get(text.slice(index, index + (alone ? 1 : 3)).toLowerCase());
  if (mode === undefined) return { len: 0 };
  word.lastIndex = index;
  word.exec(text);
  return { len: word.lastIndex - start, token: mode };
}

/** One explicit accidental of a key, such as "^f" or "_/B". */
export function getKeyAccidental(text: string, start = 0): Reading<WrittenKeyAccidental> {
  const index = skipWhiteSpace(text, start);
  const accidental = accidentalAt(text.charAt(index), text.charAt(index + 1));
  if (!accidental) return { len: 0 };
  const note = text.charAt(index + accidental.len);
  if (!/[a-gA-G]/.test(note)) return { len: accidental.len, warn: "Expected note name after accidental" };
  return { len: index + accidental.len + 1 - start, token: { acc: accidental.acc, note } };
}

const clefName = /(clef=)?(treble|alto|tenor|bass|perc|none)([1-5]?)([-+^_]8)?(?![A-Za-z0-9])/iy;

/**
 * A clef as in `K:` and `V:` fields, with "clef=" or bare; `explicitOnly` accepts it only with "clef=".
 * The token is the clef's type: "treble", "bass-8".
 */
export function getClef(text: string, explicitOnly = false, start = 0): Reading {
  clefName.lastIndex = skipWhiteSpace(text, start);
  const found = clefName.exec(text);
  if (!found || (explicitOnly && !found[1])) return { len: 0 };
  const [, , written = "", line, octave] = found;
  const name = written.toLowerCase();
  // The two C clefs differ only by their line.
  const type = name === "alto" && line === "4" ? "tenor" : name === "tenor" && line === "3" ? "alto" : name;
  const pitched = type !== "perc" && type !== "none";
  const mark = octave && pitched ? (/[-_]/.test(octave) ? "-8" : "+8") : "";
  return { len: clefName.lastIndex - start, token: type + mark };
}

/** Does the text go on with `expected`, white space aside? */
export function isMatch(text: string, expected: string, start = 0): boolean {
  return text.startsWith(expected, skipWhiteSpace(text, start));
}

/** A voice's identifier, or its name in quotes. */
export function getVoiceToken(
  text: string,
  start: number,
  end: number,
): { len: number; token?: string; err?: string } {
  let index = start;
  const delimits = (character: string) => isWhiteSpace(character) || character === "=";
  while (index < end && delimits(text.charAt(index))) index += 1;
  if (text.charAt(index) === '"') {
    const close = text.indexOf('"', index + 1);
    if (close < 0 || close >= end) return { len: 1, err: "Missing close quote" };
    return { len: close + 1 - start, token: translateString(text.slice(index + 1, close)) };
  }
  const first = index;
  while (index < end && !delimits(text.charAt(index))) index += 1;
  return { len: Math.min(index + 1, end) - start, token: text.slice(first, index) };
}

/** The tokens of a field's or directive's arguments. */
export function tokenize(text: string, start: number, end: number, alphaUntilWhiteSpace = false): Token[] {
  const meat = getMeat(text, start, end);
  return readTokens(text, meat.start, meat.end, alphaUntilWhiteSpace);
}

/** The line cursor of one parse; it carries the reading operations along for those who are handed a scanner. */
export class AbcScanner {
  /** The next line to hand out. */
  lineIndex = 0;

  readonly isWhiteSpace = isWhiteSpace;
  readonly skipWhiteSpace = skipWhiteSpace;
  readonly eatWhiteSpace = eatWhiteSpace;
  readonly stripComment = stripComment;
  readonly getMeat = getMeat;
  readonly getToken = getToken;
  readonly getTokenOf = getTokenOf;
  readonly getNumber = getNumber;
  readonly getFraction = getFraction;
  readonly getBrackettedSubstring = getBrackettedSubstring;
  readonly getMeasurement = getMeasurement;
  readonly theReverser = theReverser;
  readonly getKeyPitch = getKeyPitch;
  readonly getSharpFlat = getSharpFlat;
  readonly getMode = getMode;
  readonly getKeyAccidental = getKeyAccidental;
  readonly getKeyAccidentals2 = getKeyAccidentals2;
  readonly getClef = getClef;
  readonly isMatch = isMatch;
  readonly getVoiceToken = getVoiceToken;
  readonly tokenize = tokenize;
  readonly translateString = translateString;

  constructor(
    readonly lines: readonly string[],
    readonly multilineVars: { iChar: number },
  ) {}

  /** Keeps `iChar` at the position of the current line's first character in the caller's text. */
  nextLine(): string | undefined {
    const line = this.lines[this.lineIndex];
    if (line === undefined) return undefined;
    const previous = this.lines[this.lineIndex - 1];
    if (previous !== undefined) this.multilineVars.iChar += previous.length + 1;
    this.lineIndex += 1;
    return line;
  }

  peekLine(): string | undefined {
    return this.lines[this.lineIndex];
  }
}
