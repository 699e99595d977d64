/** How the anchor of a mark, the first character of its written note, stays with the note when the text changes. */
import type { MusicModel } from "../../model/model-types";
import { SAME_BEAT } from "../../model/units";
import type { SourceRange } from "../../notation/elements";
import type { TextChange } from "../../platform";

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

type Music = Pick<MusicModel, "abc" | "notes" | "tracks">;

/**
 * For the anchors of an edited tune: what stood at a voice's beat is looked for at the same beat again. `starts` are
 * all that will be asked for; one that the tune doesn't hold follows the text.
 */
export function offsetsAfterEdit(
  starts: ReadonlySet<number>,
  before: Music,
  after: Music,
): (start: number) => number | undefined {
  if (starts.size === 0) return () => undefined;
  const change = changeOfText(before.abc, after.abc);
  const places = new Map<number, WrittenPlace>();
  for (const place of writtenPlaces(before)) {
    if (starts.has(place.start) && !places.has(place.start)) places.set(place.start, place);
  }
  const near = new Map<number, WrittenPlace[]>();
  for (const { beat } of places.values()) for (const cell of cellsAround(beat)) near.set(cell, []);
  for (const place of writtenPlaces(after)) near.get(Math.floor(place.beat / CELL))?.push(place);
  return (start) => {
    const place = places.get(start);
    if (!place) return shiftedOffset(start, change);
    return cellsAround(place.beat)
      .flatMap((cell) => near.get(cell) ?? [])
      .find((other) => isSamePlace(other, place))?.start;
  };
}

/** The one stretch in which two texts differ. */
export function changeOfText(removed = "", text = ""): TextChange {
  return narrowed({ from: 0, to: removed.length, removed, text });
}

/** Time is cut into cells wider than that, so that what has the same beat lies in one of two. */
const CELL = 1e-6;

const cellsAround = (beat: number) => [
  ...new Set([Math.floor((beat - SAME_BEAT) / CELL), Math.floor((beat + SAME_BEAT) / CELL)]),
];

interface WrittenPlace {
  kind: "note" | "rest" | "tied";
  start: number;
  track: number;
  beat: number;
}

const isSamePlace = (one: WrittenPlace, other: WrittenPlace) =>
  one.kind === other.kind && one.track === other.track && Math.abs(one.beat - other.beat) < SAME_BEAT;

/** Notes first: only what begins no note is a rest or the continuation of a tie. */
function* writtenPlaces({ notes, tracks }: Music): Generator<WrittenPlace> {
  for (const { sourceStart: start, track, beat } of notes) {
    if (start !== undefined) yield { kind: "note", start, track, beat };
  }
  for (const { index: track, slots = [] } of tracks) {
    for (const { start, beat, rest } of slots) {
      if (start !== undefined) yield { kind: rest ? "rest" : "tied", start, track, beat };
    }
  }
}

/** Anchors inside a note, because something was typed in front of it → the note's start. */
export function offsetsInsideNotes(
  starts: ReadonlySet<number>,
  notes: Iterable<Partial<SourceRange>>,
): Map<number, number> {
  const inside = new Map<number, number>();
  const exact = new Set<number>();
  for (const { startChar, endChar } of notes) {
    if (startChar === undefined || endChar === undefined) continue;
    if (starts.has(startChar)) exact.add(startChar);
    for (let place = startChar + 1; place < endChar; place += 1) {
      if (starts.has(place)) inside.set(place, startChar);
    }
  }
  for (const start of exact) inside.delete(start);
  return inside;
}
