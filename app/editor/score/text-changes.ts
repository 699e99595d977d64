/** What changes of a text do to places in it. In a list of changes the last one in the text comes first. */
import type { TextChange } from "../platform";

/** Where a place in the text stands after a change; nothing when what stood there is gone. */
export function shiftedOffset(offset: number, change: TextChange): number | undefined {
  const { from, to, removed, text } = narrowed(change);
  if (offset < from) return offset;
  if (offset >= to) return offset + text.length - removed.length;
  // A note typed over another takes its place, and one that loses its accidental is still there.
  const isKept = text !== "" || /^[\^_=]+$/.test(removed);
  return offset === from && isKept ? offset : undefined;
}

/** Where one of several changes stands in the text after all of them. */
export function placeAfter(changes: readonly TextChange[], index: number): number {
  const inFront = changes.slice(index + 1);
  return inFront.reduce(
    (place, { removed, text }) => place + text.length - removed.length,
    changes[index]?.from ?? 0,
  );
}

/** The same change without what it takes away and puts back: much of a text that is pasted over itself stays. */
export function narrowed({ from, to, removed, text }: TextChange): TextChange {
  const shorter = Math.min(removed.length, text.length);
  let start = 0;
  while (start < shorter && removed[start] === text[start]) start += 1;
  let end = 0;
  while (end < shorter - start && removed.at(-1 - end) === text.at(-1 - end)) end += 1;
  return {
    from: from + start,
    to: to - end,
    removed: removed.slice(start, removed.length - end),
    text: text.slice(start, text.length - end),
  };
}

/** The same stretch of a text before and after a change. What stands behind it, up to the next one, moves along. */
export interface Rewritten {
  readonly start: number;
  readonly end: number;
  readonly newStart: number;
  readonly newEnd: number;
}

/** In the order of the text. */
function rewrittenStretches(changes: readonly TextChange[]): Rewritten[] {
  let growth = 0;
  return changes.toReversed().map(({ from, to, text }) => {
    const newStart = from + growth;
    const newEnd = newStart + text.length;
    growth = newEnd - to;
    return { start: from, end: to, newStart, newEnd };
  });
}

/** The same by lines and bars: much of a text that is written over itself is still there, maybe in another place. */
export function rewrittenPieces(changes: readonly TextChange[], before: string): Rewritten[] {
  const whole = changes.length === 1 ? changes.map((change) => withWholeLines(change, before)) : changes;
  const inserted = insertedPieces(whole);
  const rewritten: Rewritten[] = [];
  for (const [index, { start, newStart }] of rewrittenStretches(whole).entries()) {
    const { removed = "", text = "" } = whole.at(-1 - index) ?? {};
    let growth = newStart - start;
    const old = { start, text: removed };
    const moved = text === "" ? inserted.get(removed.trim())?.shift() : undefined;
    const pairs = moved ? [[trimmed(old), moved] as const] : pairedPieces(old, { start: newStart, text });
    for (const [piece, written] of pairs) {
      const moves = written.start - piece.start;
      if (moves !== growth) rewritten.push(stretchOf({ ...piece, text: "" }, { ...written, text: "" }));
      if (piece.text !== written.text) rewritten.push(stretchOf(piece, written));
      growth = moves + written.text.length - piece.text.length;
    }
    const [to, newTo] = [start + removed.length, newStart + text.length];
    if (newTo - to !== growth) rewritten.push({ start: to, end: to, newStart: newTo, newEnd: newTo });
  }
  return rewritten;
}

/** By text. The keys that move lines, and whoever drags some, take away elsewhere what they insert. */
function insertedPieces(changes: readonly TextChange[]): ReadonlyMap<string, Piece[]> {
  const inserted = new Map<string, Piece[]>();
  for (const [index, { start, end, newStart }] of rewrittenStretches(changes).entries()) {
    const piece = trimmed({ start: newStart, text: changes.at(-1 - index)?.text ?? "" });
    if (start < end || piece.text === "") continue;
    const equal = inserted.get(piece.text) ?? [];
    equal.push(piece);
    inserted.set(piece.text, equal);
  }
  return inserted;
}

const trimmed = ({ start, text }: Piece): Piece => ({
  start: start + text.length - text.trimStart().length,
  text: text.trim(),
});

/** A change of several lines may begin and end inside of two. */
function withWholeLines(change: TextChange, before: string): TextChange {
  const { from, to, removed, text } = change;
  if (!removed.includes("\n") || !text.includes("\n")) return change;
  const inFront = before.slice(before.lastIndexOf("\n", from - 1) + 1, from);
  const [behind = ""] = before.slice(to).split(LINES, 1);
  return {
    from: from - inFront.length,
    to: to + behind.length,
    removed: inFront + removed + behind,
    text: inFront + text + behind,
  };
}

function stretchOf(old: Piece, written: Piece): Rewritten {
  const end = old.start + old.text.length;
  const { from, to, text } = narrowed({ from: old.start, to: end, removed: old.text, text: written.text });
  const newStart = written.start + from - old.start;
  return { start: from, end: to, newStart, newEnd: newStart + text.length };
}

interface Piece {
  readonly start: number;
  readonly text: string;
}

/** The last line has no line break, and is still the same where it gets one. */
const LINES = /(?<=\n)|(?=\n)/;
const BARS = /(?<=\|)/;

/** The whole old text in its order, each piece with the one that has taken its place. */
function* pairedPieces(old: Piece, written: Piece, units = [LINES, BARS]): Generator<Pair> {
  const [ends, ...finer] = units;
  if (!ends || old.text === written.text) {
    yield [old, written];
    return;
  }
  const [pieces, writtenPieces] = [cut(old, ends), cut(written, ends)];
  const kept = commonSingles(pieces, writtenPieces);
  const writtenRuns = new Map(runsBehind(kept, writtenPieces).map((run) => [run.behind.text, run]));
  for (const run of runsBehind(kept, pieces)) {
    const writtenRun = writtenRuns.get(run.behind.text);
    if (!writtenRun) continue;
    yield [run.behind, writtenRun.behind];
    for (const pair of pairsBetween(run, writtenRun)) yield* pairedPieces(...pair, finer);
  }
}

type Pair = readonly [old: Piece, written: Piece];

function cut({ start, text }: Piece, ends: RegExp): Piece[] {
  let next = start;
  return text.split(ends).map((piece) => {
    next += piece.length;
    return { start: next - piece.length, text: piece };
  });
}

/** What each of two texts has once is the same. */
function commonSingles(pieces: readonly Piece[], others: readonly Piece[]): ReadonlySet<string> {
  const singles = singlesOf(others);
  return new Set([...singlesOf(pieces)].filter((text) => singles.has(text)));
}

function singlesOf(pieces: readonly Piece[]): Set<string> {
  const singles = new Set<string>();
  const repeated = new Set<string>();
  for (const { text } of pieces) (singles.has(text) ? repeated : singles).add(text);
  for (const text of repeated) singles.delete(text);
  return singles;
}

/** Pieces that aren't kept, and the kept one in front of them. */
interface Run {
  readonly behind: Piece;
  readonly pieces: Piece[];
}

function runsBehind(kept: ReadonlySet<string>, pieces: readonly Piece[]): Run[] {
  const runs: Run[] = [{ behind: { start: pieces[0]?.start ?? 0, text: "" }, pieces: [] }];
  for (const piece of pieces) {
    if (kept.has(piece.text)) runs.push({ behind: piece, pieces: [] });
    else runs.at(-1)?.pieces.push(piece);
  }
  return runs;
}

/** One by one where they are as many, else all together. */
function pairsBetween(old: Run, written: Run): Pair[] {
  return old.pieces.length === written.pieces.length
    ? old.pieces.map((piece, index) => [piece, written.pieces[index] ?? piece])
    : [[joined(old), joined(written)]];
}

const joined = ({ behind, pieces }: Run): Piece => ({
  start: behind.start + behind.text.length,
  text: pieces.map(({ text }) => text).join(""),
});

/** The text without the changes. */
export function textBefore(text: string, changes: readonly TextChange[]): string {
  let place = 0;
  const pieces = rewrittenStretches(changes).map(({ newStart, newEnd }, index) => {
    const piece = text.slice(place, newStart) + (changes.at(-1 - index)?.removed ?? "");
    place = newEnd;
    return piece;
  });
  return pieces.join("") + text.slice(place);
}

/** The one stretch in which two texts differ. */
export function changeOfText(removed = "", text = ""): TextChange {
  return narrowed({ from: 0, to: removed.length, removed, text });
}
