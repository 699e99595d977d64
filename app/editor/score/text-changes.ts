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

/** A change as one of each line that differs: much of a text that is pasted over itself stays. */
export function lineByLine({ from, removed, text }: TextChange): TextChange[] {
  const changes: TextChange[] = [];
  let place = from;
  for (const [old, written] of pairedLines(removed, text)) {
    const to = place + old.length;
    if (old !== written) changes.push(narrowed({ from: place, to, removed: old, text: written }));
    place = to;
  }
  return changes.reverse();
}

type Pair = readonly [old: string, written: string];

/** Both texts from beginning to end. A line that each of them has once is the same one. */
function* pairedLines(removed: string, text: string): Generator<Pair> {
  const [old, written] = [linesOf(removed), linesOf(text)];
  const numbers = numbersOfSingleLines(written);
  let [next, nextWritten] = [0, 0];
  for (const [line, number] of numbersOfSingleLines(old)) {
    const numberWritten = numbers.get(line);
    if (numberWritten === undefined || numberWritten < nextWritten) continue;
    yield* pairsBetween(old.slice(next, number), written.slice(nextWritten, numberWritten));
    yield [line, line];
    [next, nextWritten] = [number + 1, numberWritten + 1];
  }
  yield* pairsBetween(old.slice(next), written.slice(nextWritten));
}

/** One by one where they are as many, else all together. */
const pairsBetween = (old: readonly string[], written: readonly string[]): Pair[] =>
  old.length === written.length
    ? old.map((line, index) => [line, written[index] ?? ""])
    : [[old.join(""), written.join("")]];

const linesOf = (text: string) => text.split(/(?<=\n)/);

function numbersOfSingleLines(lines: readonly string[]): Map<string, number> {
  const numbers = new Map<string, number>();
  const repeated = new Set<string>();
  for (const [number, line] of lines.entries()) {
    if (numbers.has(line)) repeated.add(line);
    numbers.set(line, number);
  }
  for (const line of repeated) numbers.delete(line);
  return numbers;
}

/** The same stretch of a text before and after a change. */
export interface Rewritten {
  readonly start: number;
  readonly end: number;
  readonly newStart: number;
  readonly newEnd: number;
}

/** In the order of the text. */
export function rewrittenStretches(changes: readonly TextChange[]): Rewritten[] {
  let growth = 0;
  return changes.toReversed().map(({ from, to, text }) => {
    const newStart = from + growth;
    const newEnd = newStart + text.length;
    growth = newEnd - to;
    return { start: from, end: to, newStart, newEnd };
  });
}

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
