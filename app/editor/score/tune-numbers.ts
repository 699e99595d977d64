/**
 * Tunes are known by their number in the book, and whoever changes the text can give them others. Who keeps something by
 * such a number is told then, so that it stays with its tune.
 */
import { documentText } from "../editing";
import { lastAtOrBefore, tuneSource } from "../model/tune-source";
import { isFieldLine } from "../notation/text-preparation";
import { events, type NewTuneNumber, type SourceChange, type TextChange } from "../platform";
import { Velmora } from "../state/velmora";
import { changeOfText, narrowed, placeAfter, shiftedOffset } from "./text-changes";

/** Characters of the whole text. */
interface TunePlace {
  readonly start: number;
  readonly end: number;
}

interface BookTune extends TunePlace {
  /** What stands below its number. */
  readonly music: string;
}

interface Numbering {
  /** By the former number; nothing for a tune that is gone. */
  readonly numbers: readonly (number | undefined)[];
  /** Tunes whose beginning can't be read at the moment, as while somebody types there. They count behind the others. */
  readonly unread: readonly BookTune[];
}

/** By number. */
export function tunePlaces(abc: string): BookTune[] {
  const { tunes } = tuneSource(abc, Velmora.tuneIndex).book;
  return tunes.map(({ startPos, pure }) => {
    const text = pure.trimEnd();
    return { start: startPos, end: startPos + text.length, music: text.replace(/^X:.*\n?/, "") };
  });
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

/**
 * A tune that the changes leave alone is known by its place. Of the others, those are found first whose music is the same:
 * somebody may have numbered the whole book anew, or corrected all of it at once.
 */
function numberAnew(before: readonly BookTune[], abc: string, changes: readonly TextChange[]): Numbering {
  const after = tunePlaces(abc);
  const moved = before.map((tune) => ({ ...tune, ...changes.reduce(movedPlace, tune) }));
  const isTouched = ({ start, end }: TunePlace) => changes.some(({ from, to }) => from < end && to > start);
  const byStart = new Map(after.map(({ start }, number) => [start, number]));
  const byMusic = new Map(after.map(({ music }, number) => [music || undefined, number]));
  const tuneOf = tuneFinder(after);
  // Behind a tune that is pasted in front, until the line is ended.
  const isUnread = ({ start }: TunePlace) => !byStart.has(start) && abc.startsWith("X:", start);

  const free = new Set(after.keys());
  const numbers: (number | undefined)[] = before.map(() => undefined);
  const find = (numberOf: (place: BookTune, tune: number) => number | undefined) => {
    for (const [tune, place] of moved.entries()) {
      const number = numbers[tune] === undefined ? numberOf(place, tune) : undefined;
      if (number !== undefined && free.delete(number)) numbers[tune] = number;
    }
  };
  // Who begins a tune in front of another one, and takes that back, leaves a number without music for a moment.
  find(({ start, music }, tune) =>
    music === "" || (before[tune] && isTouched(before[tune])) ? undefined : byStart.get(start),
  );
  find(({ music }) => byMusic.get(music));
  const left = moved.filter((_, tune) => numbers[tune] === undefined);
  // One alone is mostly where it was.
  if (left.length > 1 || left.some(isGone)) {
    for (const signOf of [notesOf, titleOf]) {
      const bySign = tuneBy(signOf, after);
      find((place) => (isUnread(place) ? undefined : bySign(place)));
    }
  }
  find((place) =>
    isGone(place) || isUnread(place) ? undefined : (byStart.get(place.start) ?? tuneOf(place.start)),
  );

  const unread: BookTune[] = [];
  for (const [tune, place] of moved.entries()) {
    if (numbers[tune] !== undefined || isGone(place) || byStart.has(place.start)) continue;
    numbers[tune] = after.length + unread.push(place) - 1;
  }
  return { numbers, unread };
}

/** Finds the tune with the same sign, where no other one has it. */
function tuneBy(
  signOf: (tune: BookTune) => string | undefined,
  tunes: readonly BookTune[],
): (tune: BookTune) => number | undefined {
  const owners = new Map<string, number | undefined>();
  for (const [number, tune] of tunes.entries()) {
    const sign = signOf(tune);
    if (sign) owners.set(sign, owners.has(sign) ? undefined : number);
  }
  return (tune) => owners.get(signOf(tune) ?? "");
}

const titleOf = ({ music }: BookTune) => /^T:.*/m.exec(music)?.[0];
const notesOf = ({ music }: BookTune) =>
  music
    .split("\n")
    .filter((line) => !isFieldLine(line))
    .join("\n");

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

/** What is typed at either end stays outside. What takes the place of most of a tune begins where that began. */
function movedPlace({ start, end }: TunePlace, { from, to, removed, text }: TextChange): TunePlace {
  const growth = text.length - removed.length;
  const isReplaced = start === from && text !== "" && to - start > end - to;
  return {
    start: start < from || isReplaced ? start : Math.max(start, to) + growth,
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

// ---------------------------------------------------------------- The open book

interface OpenBook {
  /** The text whose tunes have their numbers. */
  readonly abc: string;
  readonly unread: readonly BookTune[];
  /** The chosen tune, which can't be read at the moment, and the one that is shown in its place. */
  readonly away?: { readonly chosen: number; readonly shown: number } | undefined;
}

let open: OpenBook | undefined;

/** Runs at every change of the text. A document that is loaded comes with the right numbers. */
export function followTunes({ changes, writer }: SourceChange): void {
  const abc = documentText();
  if (!open || writer === "load") {
    open = { abc, unread: [] };
    return;
  }
  const { book, shown, numbers } = changedBook(open, abc, changes);
  open = book;
  Velmora.tuneIndex = shown;
  if (numbers.some((number, tune) => number !== tune)) {
    events.tunesNumbered.fire({ numberOf: finderOf(numbers), changes });
  }
}

/** The number that the shown tune will have in a text that takes the place of the open one. */
export function shownTuneIn(abc: string): number {
  const change = changeOfText(documentText(), abc);
  return open ? changedBook(open, abc, [change]).shown : Velmora.tuneIndex;
}

function changedBook(former: OpenBook, abc: string, changes: readonly TextChange[]) {
  const { tuneIndex } = Velmora;
  const stretches = changes.map((change) => betweenTunes(narrowed(change), abc));
  const stillUnread = former.unread.map((tune) => ({ ...tune, ...stretches.reduce(movedPlace, tune) }));
  if (!touchesTunes(changes, abc) && !stillUnread.some(isGone)) {
    return { book: { ...former, abc, unread: stillUnread }, shown: tuneIndex, numbers: [] };
  }
  const tunes = tunePlaces(abc);
  const { numbers, unread } = numberAnew([...tunePlaces(former.abc), ...former.unread], abc, stretches);
  // Whoever has chosen another tune since doesn't wait for that one.
  const before = former.away?.shown === tuneIndex ? former.away.chosen : tuneIndex;
  const chosen = finderOf(numbers)(before) ?? before;
  const waiting = unread[chosen - tunes.length];
  const inFront = waiting ? tunes.filter(({ start }) => start < waiting.start).length - 1 : chosen;
  const shown = Math.max(0, Math.min(inFront, tunes.length - 1));
  // Who empties the text may paste it again.
  const away = waiting || abc === "" ? { chosen, shown } : undefined;
  return { book: { abc, unread, away }, shown, numbers };
}

/** Of the tunes of one text in another one that was made from it. */
export function numbersBetween(before: string, after: string): NewTuneNumber {
  const changes = [betweenTunes(changeOfText(before, after), after)];
  return finderOf(numberAnew(tunePlaces(before), after, changes).numbers);
}

/**
 * Where a place in a tune stands when the text has become another one; nothing when what stood there is gone. In a tune
 * that has gone it stays.
 */
export function placesBetween(
  before: string,
  after: string,
  numberOf: NewTuneNumber,
): (place: number, tune: number) => number | undefined {
  const [former, present] = [tunePlaces(before), tunePlaces(after)];
  const changes: TextChange[] = [];
  return (place, tune) => {
    const [from, to] = [former[tune], present[numberOf(tune) ?? -1]];
    if (!from || !to) return place;
    changes[tune] ??= changeOfText(before.slice(from.start, from.end), after.slice(to.start, to.end));
    const moved = shiftedOffset(place - from.start, changes[tune]);
    return moved === undefined ? undefined : to.start + moved;
  };
}

const finderOf =
  (numbers: readonly (number | undefined)[]): NewTuneNumber =>
  (tune) =>
    tune < numbers.length ? numbers[tune] : tune;
