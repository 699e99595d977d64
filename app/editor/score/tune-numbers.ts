/**
 * Tunes are known by their number in the book, and who types can give them others. Whoever keeps something by such a
 * number is told then, so that it stays with its tune.
 */
import { documentText } from "../editing";
import { lastAtOrBefore, tuneSource } from "../model/tune-source";
import { events, type NewTuneNumber, type SourceChange, type TextChange } from "../platform";
import { Velmora } from "../state/velmora";
import { changeOfText, narrowed, placeAfter } from "./text-changes";

/** Characters of the whole text. */
interface TunePlace {
  readonly start: number;
  readonly end: number;
}

interface Numbering {
  /** By the former number; nothing for a tune that is gone. */
  readonly numbers: readonly (number | undefined)[];
  /** Tunes whose beginning can't be read at the moment, as while somebody types there. They count behind the others. */
  readonly unread: readonly TunePlace[];
}

/** By number. */
export function tunePlaces(abc: string): TunePlace[] {
  const { tunes } = tuneSource(abc, Velmora.tuneIndex).book;
  return tunes.map(({ startPos, pure }) => ({ start: startPos, end: startPos + pure.trimEnd().length }));
}

/** Only a change of first lines can give tunes other numbers: no other key press has the book read again. */
export function touchesTunes(changes: readonly TextChange[], abc: string): boolean {
  const isFirstLineChanged = changes.some(({ removed, text }, index) => {
    const from = placeAfter(changes, index);
    const to = from + text.length;
    const lineEnd = abc.indexOf("\n", to);
    const before = abc.slice(abc.lastIndexOf("\n", from - 1) + 1, from);
    const after = abc.slice(to, lineEnd < 0 ? undefined : lineEnd);
    return [removed, text].some((changed) => /^X:/m.test(before + changed + after));
  });
  // A tune alone may have no such line.
  return isFirstLineChanged || abc === "";
}

function numberAnew(
  before: readonly TunePlace[],
  after: readonly TunePlace[],
  changes: readonly TextChange[],
): Numbering {
  const tuneOf = tuneFinder(after);
  const taken = new Set<number>();
  const unread: TunePlace[] = [];
  const numbers = before.map((place) => {
    const moved = changes.reduce(movedPlace, place);
    if (isGone(moved)) return undefined;
    const number = tuneOf(moved.start);
    if (number === undefined || taken.has(number)) return after.length + unread.push(moved) - 1;
    taken.add(number);
    return number;
  });
  return { numbers, unread };
}

/** For many places of a text: which tune each one belongs to. */
export function tuneFinder(places: readonly TunePlace[]): (offset: number) => number | undefined {
  const tunes = places.map((place, number) => ({ ...place, number }));
  return (offset) => {
    const tune = lastAtOrBefore(tunes, offset);
    return tune && offset < tune.end ? tune.number : undefined;
  };
}

/** After its last character was taken away. */
const isGone = ({ start, end }: TunePlace) => start >= end;

/** What is typed at either end stays outside. */
function movedPlace({ start, end }: TunePlace, { from, to, removed, text }: TextChange): TunePlace {
  const growth = text.length - removed.length;
  return {
    start: start < from ? start : Math.max(start, to) + growth,
    end: end <= from ? end : end < to ? from : end + growth,
  };
}

/**
 * Where a tune has come or gone, two texts differ from behind the "X:" to the next one. Gives the same change from one
 * tune's beginning to the other's.
 */
function betweenTunes(change: TextChange, abc: string): TextChange {
  const { from, to, removed, text } = change;
  const stretch = removed || text;
  const beginning = /(?:^|\n)(X:.*)$/.exec(stretch)?.[1] ?? "";
  const start = from - beginning.length;
  const isSame = beginning && abc.slice(start, from) === beginning && /^$|\n/.test(abc.charAt(start - 1));
  if ((removed && text) || !isSame) return change;
  const moved = beginning + stretch.slice(0, -beginning.length);
  return { from: start, to: to - beginning.length, removed: removed && moved, text: text && moved };
}

/** The text whose tunes have their numbers. */
let numbered: { readonly abc: string; readonly unread: readonly TunePlace[] } | undefined;

/** Runs at every change of the text. What the page itself writes or loads comes with the right numbers. */
export function followTunes({ changes, writer }: SourceChange): void {
  const abc = documentText();
  if (!numbered || writer === "load") {
    numbered = { abc, unread: [] };
    return;
  }
  const stretches = changes.map((change) => betweenTunes(narrowed(change), abc));
  const stillUnread = numbered.unread.map((place) => stretches.reduce(movedPlace, place));
  if (!touchesTunes(changes, abc) && !stillUnread.some(isGone)) {
    numbered = { abc, unread: stillUnread };
    return;
  }
  const before = [...tunePlaces(numbered.abc), ...numbered.unread];
  const { numbers, unread } = numberAnew(before, tunePlaces(abc), stretches);
  numbered = { abc, unread };
  if (writer !== "user" || numbers.every((number, tune) => number === tune)) return;
  const numberOf = finderOf(numbers);
  Velmora.tuneIndex = numberOf(Math.min(Velmora.tuneIndex, before.length - 1)) ?? Velmora.tuneIndex;
  events.tunesNumbered.fire({ numberOf, changes });
}

/** Of the tunes of one text in another one that was made from it. */
export function numbersBetween(before: string, after: string): NewTuneNumber {
  const changes = [betweenTunes(changeOfText(before, after), after)];
  return finderOf(numberAnew(tunePlaces(before), tunePlaces(after), changes).numbers);
}

const finderOf =
  (numbers: readonly (number | undefined)[]): NewTuneNumber =>
  (tune) =>
    tune < numbers.length ? numbers[tune] : tune;
