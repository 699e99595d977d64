/** Where the current tune stands in the text, and which fields, voice and accidental rule hold at a place of it. */
import { Refusal } from "../languages/refusal";
import { isMusicLine, type VoiceElement } from "../notation/elements";
import { musicSpans } from "../notation/music-text";
import { firstMusicLine, isFieldLine, lineCommentStart, plainText } from "../notation/text-preparation";
import type { AccidentalReach } from "../notation/transpose/spelling";
import { splitTuneBook, type TuneBookRecord } from "../notation/tune-book";
import type { ParsedTune } from "../notation/tune-record";
import { LIMITS } from "./limits";
import type { TextPatch } from "./text-patches";
import { cleanABCField } from "./writer/values";

export interface SourceField {
  start: number;
  end: number;
  /** The field's letter; "I" also for a `%%MIDI` line, "propagate" for `%%propagate-accidentals`. */
  tag: string;
  /** As it is written behind the colon, or behind "%%", without a comment. */
  value: string;
  /** The voice that the field belongs to. */
  voice: string;
  /** Written in brackets inside the music. */
  inline: boolean;
}

/** One tune of a text. Positions are those of the whole text. */
export interface TuneSource {
  abc: string;
  book: TuneBookRecord;
  index: number;
  /** The tune's own text, without what stands behind its first empty line. */
  start: number;
  end: number;
  /** Of the book's header directives and of the tune, in text order. */
  fields: readonly SourceField[];
  voiceAt(position: number): string;
  accidentalReachAt(position: number | undefined): AccidentalReach;
}

/** The voice of music without any `V:`. */
const FIRST_VOICE = "1";

export function sourceFields(abc: string): SourceField[] {
  return fieldsBetween(abc, 0, abc.length);
}

function fieldsBetween(abc: string, start: number, end: number): SourceField[] {
  const fields: SourceField[] = [];
  let voice = FIRST_VOICE;
  const add = (tag: string, value: string, from: number, to: number, inline = false) => {
    if (tag === "X") voice = FIRST_VOICE;
    if (tag === "V") voice = value.trim().split(/\s+/, 1)[0] || voice;
    fields.push({ start: from, end: to, tag, value, voice, inline });
  };
  for (const { index, 0: line } of plainText(abc.slice(start, end)).matchAll(/[^\r\n]+/g)) {
    const from = start + index;
    const directive = line.startsWith("%%") ? readDirective(line) : undefined;
    if (directive) {
      add(directive.tag, directive.value, from, from + line.length);
    } else if (/^[A-Za-z]:/.test(line) && isFieldLine(line)) {
      add(line.charAt(0), withoutComment(line).slice(2), from, from + line.length);
    } else if (/\[[A-Za-z]:/.test(line)) {
      const music = withoutComment(line);
      for (const span of musicSpans(music)) {
        if (span.kind !== "field") continue;
        const value = music.slice(span.start + 3, span.end - 1);
        add(music.charAt(span.start + 1), value, from + span.start, from + span.end, true);
      }
    }
  }
  return fields;
}

function withoutComment(line: string): string {
  const comment = lineCommentStart(line);
  return comment < 0 ? line : line.slice(0, comment).trimEnd();
}

function readDirective(line: string): { tag: string; value: string } | undefined {
  if (/^%%MIDI\s+\S/.test(line)) return { tag: "I", value: withoutComment(line).slice(2) };
  const reach = /^%%propagate-accidentals\s+(not|octave|pitch)\b/.exec(line)?.[1];
  return reach === undefined ? undefined : { tag: "propagate", value: reach };
}

/** Writes another value into a field. Its comment stays, and a percent sign begins none. */
export function fieldPatch({ start, value, inline }: SourceField, text: string): TextPatch {
  const from = start + (inline ? 3 : 2);
  return { start: from, end: from + value.length, text: cleanABCField(text) };
}

/** The last few texts: an edit compares the text before with the text after. */
const remembered: TuneSource[] = [];
const REMEMBERED = 4;

/** An index beyond the book means its last tune. Fields are read once per text. */
export function tuneSource(abc: string, tuneIndex = 0): TuneSource {
  const sameText = remembered.find((source) => source.abc === abc);
  const book = sameText?.book ?? splitTuneBook(abc);
  const index = Math.min(Math.max(0, Math.trunc(tuneIndex) || 0), book.tunes.length - 1);
  const known = remembered.find((source) => source.book === book && source.index === index);
  if (known) return known;
  const source = readSource(abc, book, index);
  remembered.unshift(source);
  remembered.length = Math.min(remembered.length, REMEMBERED);
  return source;
}

/**
 * Number, from 1, of the empty line that parts a tune from music below it: pasted tunes often have such lines. Other text
 * may stand there on purpose.
 */
export function cuttingLine({ abc, book, index, end }: TuneSource): number | undefined {
  const behind = abc.slice(end, book.tunes[index + 1]?.startPos);
  return /^[^%\r\n]*\|/m.test(behind) ? abc.slice(0, end).split(/\r\n|\r|\n/).length + 1 : undefined;
}

/** The tune in whose text a place lies, or behind which. */
export function tuneAt(abc: string, place: number): number {
  const { tunes } = tuneSource(abc).book;
  return Math.max(
    0,
    tunes.findLastIndex(({ startPos }) => startPos <= place),
  );
}

function readSource(abc: string, book: TuneBookRecord, index: number): TuneSource {
  const tune = book.tunes[index];
  const start = tune?.startPos ?? 0;
  const end = start + (tune?.pure.length ?? 0);
  const bookStart = book.header ? (book.tunes[0]?.startPos ?? 0) : 0;
  const shared = new Set(book.headerPlaces);
  const header = fieldsBetween(abc, 0, bookStart).filter(({ start }) => shared.has(start));
  const fields = [...header, ...fieldsBetween(abc, start, end)];
  const voices = fields.filter((field) => field.tag === "V");
  const reaches = fields.filter((field) => field.tag === "propagate");
  return {
    abc,
    book,
    index,
    start,
    end,
    fields,
    voiceAt: (position) => lastAtOrBefore(voices, position)?.voice ?? FIRST_VOICE,
    accidentalReachAt: (position = end) => reachOf(lastAtOrBefore(reaches, position)?.value),
  };
}

/**
 * Where a new first note belongs: in front of the first line of music, but behind the voice or key that the line opens
 * with. Without any music that is the empty line below the tune's fields, or the end of the last one.
 */
export function musicStart({ abc, start, end }: TuneSource): number {
  const line = firstMusicLine(abc, start);
  if (line >= end) {
    const fieldsEnd = abc.slice(0, end).trimEnd().length;
    return /^\n(?:\n|$)/.test(abc.slice(fieldsEnd, fieldsEnd + 2)) ? fieldsEnd + 1 : fieldsEnd;
  }
  const fields = /(?:\[[A-Za-z]:[^\]\r\n]*\][ \t]*)*/y;
  fields.lastIndex = line;
  return line + (fields.exec(abc)?.[0].length ?? 0);
}

const reachOf = (value: string | undefined): AccidentalReach =>
  value === "not" || value === "octave" ? value : "pitch";

/** Searches a list that is ordered by `start`. */
export function lastAtOrBefore<Item extends { readonly start: number }>(
  items: readonly Item[],
  position: number,
): Item | undefined {
  let low = 0;
  let high = items.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((items[middle]?.start ?? 0) <= position) low = middle + 1;
    else high = middle;
  }
  return items[low - 1];
}

/** What can be saved can be opened again: any text up to this size. */
export function validateTextSize(abc: unknown): asserts abc is string {
  if (typeof abc !== "string") throw new Error("ABC source must be text");
  if (abc.length > LIMITS.parseLimit) {
    throw new Refusal("ABC exceeds the 4 million character safety limit; source was not changed.");
  }
}

/** Refuses what can't become music safely; the text stays as it is. */
export function validateABCText(abc: unknown): asserts abc is string {
  validateTextSize(abc);
  if (abc.includes("\0")) throw new Refusal("NUL bytes are not valid in ABC text");
  if (/^%%beginps/m.test(abc)) {
    throw new Refusal(
      "Embedded PostScript is not supported; remove %%beginps/%%endps explicitly before rendering.",
    );
  }
  for (const [, num, den] of abc.matchAll(/(?:^|\[)L:[ \t]*(\d+)[ \t]*\/[ \t]*(\d+)/gm)) {
    if (Number(num) === 0 || Number(den) === 0) throw new Refusal("L: requires a positive note length");
  }
}

export interface PlacedElement {
  el: VoiceElement;
  staff: number;
  voice: number;
}

/** Every element of a tune in order of line, staff, voice and place. */
export function collectAstElements(tune: ParsedTune): PlacedElement[] {
  const elements: PlacedElement[] = [];
  for (const line of tune.lines) {
    if (!isMusicLine(line)) continue;
    for (const [staff, { voices }] of line.staff.entries()) {
      for (const [voice, music] of voices.entries())
        for (const el of music) elements.push({ el, staff, voice });
    }
  }
  return elements;
}
