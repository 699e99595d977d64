/** What is written in front of a note or bar line, in whatever order, until one of them takes it. */
import type { ChordRecord, GraceRecord, SlurStart } from "../elements";
import { chordName } from "../keys/shift-chord-symbol";
import type { TupletSpan } from "../music-text";
import { translateString } from "../text-escapes";
import { decorationName } from "./decorations";
import type { ParserState } from "./parser-state";

export interface Marks {
  /** Position of the first mark in the caller's text. */
  startChar?: number;
  slurs: SlurStart[];
  /** How many of them a rest has opened. */
  slursOpened?: number;
  tuplet?: TupletSpan;
  graceNotes: GraceRecord[];
  /** How many of them a bar line has followed. */
  gracesBeforeBar?: number;
  decorations: string[];
  texts: ChordRecord[];
  /** Beams beyond this level are broken in front of the note. */
  beambr?: number;
}

export const noMarks = (): Marks => ({ slurs: [], graceNotes: [], decorations: [], texts: [] });

export function isEmpty({ slurs, tuplet, graceNotes, decorations, texts, beambr }: Marks): boolean {
  return !tuplet && !beambr && slurs.length + graceNotes.length + decorations.length + texts.length === 0;
}

/** Adds the decoration written as `name`; the answer is a warning. */
export function addDecoration(marks: Marks, name: string): string | undefined {
  if (name === "beambr1" || name === "beambr2") {
    marks.beambr = Number(name.slice(-1));
    return undefined;
  }
  const known = decorationName(name);
  if (known === undefined) return `Unknown decoration: ${name}`;
  marks.decorations.push(known);
  return undefined;
}

const placements: ReadonlyMap<string, NonNullable<ChordRecord["position"]>> = new Map([
  ["^", "above"],
  ["_", "below"],
  ["<", "left"],
  [">", "right"],
] as const);
/** Points from its usual place at which a text is still on some paper. */
const FARTHEST = 10_000;
const offset = /^@(-?\d+(?:\.\d+)?),(-?\d+(?:\.\d+)?)\s?/;

/** A text in quotes is an annotation when it begins with a sign for its place, else a chord symbol. */
export function quotedText(state: ParserState, written: string): ChordRecord {
  const text = written.replace(/\\([n"])/g, (_, escaped) => (escaped === "n" ? "\n" : '"'));
  const position = placements.get(text.charAt(0));
  if (position) return { name: translateString(text.slice(1)), position };
  const place = offset.exec(text);
  if (!place) return { name: chordName(state, text), position: "default" };
  const [sign, x, y] = place;
  return { name: translateString(text.slice(sign.length)), rel_position: { x: onPaper(x), y: onPaper(y) } };
}

const onPaper = (distance: string | undefined) => Math.max(-FARTHEST, Math.min(FARTHEST, Number(distance)));
