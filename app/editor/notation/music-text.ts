/**
 * The one reader of raw music text: cuts it into spans without interpreting the music. The parser walks a line with
 * it; transposition and edits find the written notes inside an element with it.
 */
import { plainMusic } from "./text-preparation";
import { continuationMark } from "./tokens";

interface Place {
  start: number;
  /** Exclusive. */
  end: number;
}

export interface NoteSpan extends Place {
  kind: "note" | "rest";
  letter: string;
  /** Behind accidental, letter and octave marks; the length follows. */
  pitchEnd: number;
  /** Inside grace braces, inside a chord's brackets. */
  grace: boolean;
  chord: boolean;
}

export interface BarSpan extends Place {
  kind: "bar";
  /** The bar line itself; empty where an ending opens without one. */
  sign: string;
  /** The label of the ending that opens here, or "". */
  ending: string;
}

/** p notes in the time of q, for r notes; 0 where nothing is written. */
export interface TupletSpan extends Place {
  kind: "tuplet";
  p: number;
  q: number;
  r: number;
}

export interface PlainSpan extends Place {
  kind:
    | "space"
    /** A text with its quotes, a decoration with its marks, an inline field with its brackets. */
    | "quote"
    | "decoration"
    | "field"
    /** From "%" to the end of the line. */
    | "comment"
    /** "{" or "{/", and "}". */
    | "graceStart"
    | "graceEnd"
    /** "[", and "]" with the chord's length. */
    | "chordStart"
    | "chordEnd"
    /** These two may have a dot in front. */
    | "slurStart"
    | "tie"
    | "slurEnd"
    /** A run of ">" or "<". */
    | "broken"
    /** A run of "&". */
    | "overlay"
    /** Opens a quote, decoration, field, chord or grace group that nothing closes. */
    | "unclosed"
    /** One character. */
    | "other";
}

export type MusicSpan = NoteSpan | BarSpan | TupletSpan | PlainSpan;

const blank = `[ \\t${continuationMark}]*`;
const spaces = new RegExp(`[ \\t\\r\\n${continuationMark}]+`, "y");
const lineEnd = /[%\r\n]|$/g;
const note = /(?:\^\^|__|\^\/|_\/|[\^_=])?([A-Ga-g])[,']*/y;
const rest = /[zZxXy]/y;
const noteLength = /\d*(?:\/\d+|\/+)?/y;
const barSign = /(?:\.(?=\|))?(?:[|:]|\[(?=[|\]])|(?<=[|:[])\])+/y;
const endingNumbers = new RegExp(`${blank}(?:\\[${blank})?(\\d+(?:[-,]\\d+)*)`, "y");
const endingQuote = new RegExp(`${blank}\\[(?=")`, "y");
const tuplet = /\(([2-9]|1\d)(?::(\d*))?(?::(\d*))?/y;
const fieldStart = /\[[A-Za-z]:/y;
const bangDecoration = new RegExp(`!([^!\\s|"\\[\\]{}${continuationMark}]{1,40})!`, "y");
const plusDecoration = new RegExp(`\\+([^+\\s|"\\[\\]{}${continuationMark}]{1,40})\\+`, "y");
const brokenRhythm = />+|<+/y;
const overlay = /&+/y;

const oneCharacter: ReadonlyMap<string, PlainSpan["kind"]> = new Map([
  ["(", "slurStart"],
  [")", "slurEnd"],
  ["-", "tie"],
]);

function matchAt(expression: RegExp, text: string, index: number): RegExpExecArray | null {
  expression.lastIndex = index;
  return expression.exec(text);
}

export interface MusicSpanReader {
  /** Where the next span begins. */
  index: number;
  next(): MusicSpan | undefined;
}

/** Reads `text` span by span, in time that grows with the text alone. */
export function readMusic(text: string): MusicSpanReader {
  let inGrace = false;
  let inChord = false;
  /** End of the music in the current line. */
  let musicEnd = -1;
  /**
   * From where each closing character was last searched, and where it stood: unclosed ones mustn't search the same text
   * again and again.
   */
  const searches = new Map<string, Place>();

  function endOfMusic(index: number): number {
    if (musicEnd < index) musicEnd = matchAt(lineEnd, text, index)?.index ?? text.length;
    return musicEnd;
  }

  function isEscaped(index: number, from: number): boolean {
    let backslashes = 0;
    while (index - backslashes > from && text.charAt(index - 1 - backslashes) === "\\") backslashes += 1;
    return backslashes % 2 === 1;
  }

  /** Place of the next `character` in this line, or -1. */
  function closing(character: string, from: number): number {
    const { start, end } = searches.get(character) ?? { start: 0, end: -1 };
    let found = end;
    // Whoever looked ahead began further right.
    if (from < start || end < from) {
      found = text.indexOf(character, from);
      while (character === '"' && found >= 0 && isEscaped(found, from)) found = text.indexOf('"', found + 1);
      if (found < 0) found = text.length;
      searches.set(character, { start: from, end: found });
    }
    return found < endOfMusic(from) ? found : -1;
  }

  /** Does the group that opens in front of `from` close, before a bar line or another group? */
  function groupCloses(bracket: "]" | "}", from: number): boolean {
    const stops = bracket === "]" ? "[{}|" : "{|";
    const end = endOfMusic(from);
    for (let index = from; index < end; index += 1) {
      const character = text.charAt(index);
      if (character === bracket) return true;
      if (stops.includes(character)) return false;
      if (character === '"') index = Math.max(index, closing('"', index + 1));
    }
    return false;
  }

  function plain(kind: PlainSpan["kind"], start: number, end: number): PlainSpan {
    return { kind, start, end };
  }

  /** The label behind a bar line or its bracket: numbers, or a text that doesn't belong to a chord. */
  function endingAt(index: number): { ending: string; end: number } {
    const numbers = matchAt(endingNumbers, text, index);
    if (numbers) return { ending: numbers[1] ?? "", end: index + numbers[0].length };
    const bracket = matchAt(endingQuote, text, index);
    const quote = index + (bracket?.[0].length ?? 0);
    const close = bracket && !groupCloses("]", quote) ? closing('"', quote + 1) : -1;
    return close < 0 ? { ending: "", end: index } : { ending: text.slice(quote + 1, close), end: close + 1 };
  }

  function bar(start: number): BarSpan | undefined {
    const sign = matchAt(barSign, text, start)?.[0] ?? "";
    if (sign === ":") return undefined;
    const { ending, end } = endingAt(start + sign.length);
    return sign || ending ? { kind: "bar", start, end, sign, ending } : undefined;
  }

  function bracket(start: number): MusicSpan {
    const inlineField = matchAt(fieldStart, text, start);
    if (inlineField) {
      const close = closing("]", start);
      return close < 0 ? plain("unclosed", start, start + 1) : plain("field", start, close + 1);
    }
    const barLine = bar(start);
    if (barLine) return barLine;
    if (inChord || !groupCloses("]", start + 1)) return plain("unclosed", start, start + 1);
    inChord = true;
    return plain("chordStart", start, start + 1);
  }

  function brace(start: number): MusicSpan {
    if (!groupCloses("}", start + 1)) return plain("unclosed", start, start + 1);
    inGrace = true;
    return plain("graceStart", start, start + (text.charAt(start + 1) === "/" ? 2 : 1));
  }

  function noteOrRest(start: number): NoteSpan | undefined {
    const pitch = matchAt(note, text, start);
    const silence = pitch ? null : matchAt(rest, text, start);
    const written = (pitch ?? silence)?.[0];
    if (written === undefined) return undefined;
    const pitchEnd = start + written.length;
    return {
      kind: pitch ? "note" : "rest",
      start,
      end: pitchEnd + lengthAt(pitchEnd),
      letter: pitch?.[1] ?? written,
      pitchEnd,
      grace: inGrace,
      chord: inChord,
    };
  }

  const lengthAt = (index: number) => matchAt(noteLength, text, index)?.[0].length ?? 0;

  function spanAt(start: number): MusicSpan {
    const character = text.charAt(start);
    const next = text.charAt(start + 1);
    switch (character) {
      case " ":
      case "\t":
      case "\r":
      case "\n":
      case continuationMark:
        return plain("space", start, start + (matchAt(spaces, text, start)?.[0].length ?? 1));
      case "%":
        return plain("comment", start, text.slice(start).search(/[\r\n]|$/) + start);
      case "[":
        return bracket(start);
      case "]":
        if (!inChord) break;
        inChord = false;
        return plain("chordEnd", start, start + 1 + lengthAt(start + 1));
      case ":":
        if (inChord || inGrace) break;
        return bar(start) ?? plain("other", start, start + 1);
      case "|":
        return bar(start) ?? plain("other", start, start + 1);
      case "&":
        return plain("overlay", start, start + (matchAt(overlay, text, start)?.[0].length ?? 1));
      case "(": {
        const found = matchAt(tuplet, text, start);
        if (!found) break;
        const [written, p, q, r] = found;
        return {
          kind: "tuplet",
          start,
          end: start + written.length,
          p: Number(p),
          q: Number(q ?? 0),
          r: Number(r ?? 0),
        };
      }
      case ".":
        if (next === "|") return bar(start) ?? plain("other", start, start + 1);
        if (next === "(" || next === "-") return plain(next === "(" ? "slurStart" : "tie", start, start + 2);
        break;
      case "{":
        return brace(start);
      case "}":
        inGrace = false;
        return plain("graceEnd", start, start + 1);
      case '"': {
        const close = closing('"', start + 1);
        return close < 0 ? plain("unclosed", start, start + 1) : plain("quote", start, close + 1);
      }
      case "!":
      case "+": {
        const found = matchAt(character === "!" ? bangDecoration : plusDecoration, text, start);
        return found
          ? plain("decoration", start, start + found[0].length)
          : plain("unclosed", start, start + 1);
      }
      case ">":
      case "<":
        return plain("broken", start, start + (matchAt(brokenRhythm, text, start)?.[0].length ?? 1));
    }
    return noteOrRest(start) ?? plain(oneCharacter.get(character) ?? "other", start, start + 1);
  }

  return {
    index: 0,
    next() {
      if (this.index >= text.length) return undefined;
      const span = spanAt(this.index);
      this.index = span.end;
      return span;
    },
  };
}

/** The spans of the music between two positions of a text. */
export function musicSpans(text: string, start = 0, end = text.length): MusicSpan[] {
  const reader = readMusic(plainMusic(text.slice(start, end)));
  const spans: MusicSpan[] = [];
  for (let span = reader.next(); span; span = reader.next()) {
    span.start += start;
    span.end += start;
    if ("pitchEnd" in span) span.pitchEnd += start;
    spans.push(span);
  }
  return spans;
}
