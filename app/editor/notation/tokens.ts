/** The arguments of fields and directives as a list of tokens, and the values read from its front. */
import type { AccidentalName } from "./elements";
import { parseConstants } from "./lexicon";

/** Positions are indexes into the tokenized line; `end` is exclusive. */
interface TokenPlace {
  token: string;
  start: number;
  end: number;
}

export type Token =
  | ({ type: "quote" | "punct" } & TokenPlace)
  | ({
      type: "alpha";
      /** A digit follows without white space. */
      continueId: boolean;
    } & TokenPlace)
  | ({
      type: "number";
      /** Absent when the number has a fraction part. */
      intt?: number;
      floatt: number;
      /** A letter follows without white space. */
      continueId: boolean;
    } & TokenPlace);

export interface WrittenKeyAccidental {
  acc: AccidentalName;
  /** The letter as written. */
  note: string;
}

/** Stands where a line was continued on the next one. */
export const continuationMark = "\u0012";

const letters = /[A-Za-z]+/y;
const wordToWhiteSpace = new RegExp(`[^ \t${continuationMark}]+`, "y");
const number = /-?\d+(?:\.\d+)?|\.\d+/y;
const digit = /\d/;
const letter = /[A-Za-z]/;

function matchAt(expression: RegExp, text: string, index: number, end: number): string | undefined {
  expression.lastIndex = index;
  return expression.exec(text)?.[0].slice(0, end - index);
}

/** `start` and `end` enclose the line's content: comment and outer white space are already cut off. */
export function readTokens(text: string, start: number, end: number, alphaUntilWhiteSpace = false): Token[] {
  const tokens: Token[] = [];
  let index = start;
  while (index < end) {
    const character = text.charAt(index);
    if (character === " " || character === "\t") {
      index += 1;
      continue;
    }
    if (character === '"') {
      const found = text.indexOf('"', index + 1);
      const close = found < 0 || found > end ? end : found;
      tokens.push({ type: "quote", token: text.slice(index + 1, close), start: index + 1, end: close });
      index = close + 1;
      continue;
    }
    const word = letter.test(character)
      ? matchAt(alphaUntilWhiteSpace ? wordToWhiteSpace : letters, text, index, end)
      : undefined;
    const digits = word === undefined ? matchAt(number, text, index, end) : undefined;
    const token = word ?? digits ?? character;
    const place = { token, start: index, end: index + token.length };
    index = place.end;
    const next = index < end ? text.charAt(index) : "";
    if (word !== undefined) tokens.push({ type: "alpha", ...place, continueId: digit.test(next) });
    else if (digits === undefined) tokens.push({ type: "punct", ...place });
    else {
      const value = Number(digits);
      const whole = digits.includes(".") ? {} : { intt: value };
      tokens.push({ type: "number", ...place, ...whole, floatt: value, continueId: letter.test(next) });
    }
  }
  return tokens;
}

const pointsPerUnit = new Map([
  ["pt", 1],
  ["px", 1],
  ["cm", 72 / 2.54],
  ["in", 72],
]);

/**
 * Takes a length with an optional unit from the front of `tokens`. `value` is in points; `used` counts the tokens
 * taken, 0 when there is no length.
 */
export function getMeasurement(tokens: Token[]): { used: number; value: number } {
  const negative = tokens[0]?.type === "punct" && tokens[0].token === "-";
  let used = negative ? 1 : 0;
  const first = tokens[used];
  if (first?.type !== "number") return { used: 0, value: 0 };
  let value = first.floatt;
  used += 1;
  if (tokens[used]?.type === "punct" && tokens[used]?.token === ".") {
    used += 1;
    const fraction = tokens[used];
    if (fraction?.type === "number" && fraction.intt !== undefined) {
      value = Number(`${first.token}.${fraction.token}`);
      used += 1;
    }
  }
  const factor = pointsPerUnit.get(tokens[used]?.token ?? "");
  if (factor !== undefined) {
    value *= factor;
    used += 1;
  }
  tokens.splice(0, used);
  return { used, value: negative ? -value : value };
}

const accidentalNames: ReadonlyMap<string, AccidentalName> = new Map(
  Object.entries(parseConstants.accMap).map(([name, written]) => [written, name as AccidentalName]),
);

/** The accidental written with these one or two characters: its name and length, or nothing. */
export function accidentalAt(
  first: string,
  second: string,
): { acc: AccidentalName; len: number } | undefined {
  for (const written of [first + second, first]) {
    const acc = accidentalNames.get(written);
    if (acc) return { acc, len: written.length };
  }
  return undefined;
}

/** Takes a run of explicit key accidentals such as `^f _/B` from the front of `tokens`. */
export function getKeyAccidentals2(tokens: Token[]): { accs?: WrittenKeyAccidental[]; warn?: string } {
  const accs: WrittenKeyAccidental[] = [];
  let warn: string | undefined;
  while (warn === undefined) {
    const accidental = accidentalAt(tokens[0]?.token ?? "", tokens[1]?.token ?? "");
    if (!accidental) break;
    tokens.splice(0, accidental.len);
    const name = tokens[0];
    if (!name) warn = `Expected note name after ${accidental.acc}`;
    else if (!/^[a-gA-G]/.test(name.token)) {
      warn = `Expected note name after ${accidental.acc} Found: ${name.token}`;
    } else {
      accs.push({ acc: accidental.acc, note: name.token.charAt(0) });
      if (name.token.length === 1) tokens.shift();
      else tokens[0] = { ...name, token: name.token.slice(1), start: name.start + 1 };
    }
  }
  return { ...(accs.length > 0 && { accs }), ...(warn !== undefined && { warn }) };
}
