/**
 * How long played notes look. Somebody who plays is a moment early or late and lets go of a note before its time is over;
 * the text keeps all of that, as in "C15/8x/8D7/4x/4". On paper a note lasts from the place in the bar where it was meant
 * to begin until the next one, and nobody sees what is too short to be a note. Bars that have only lengths which people
 * write are drawn as they are written.
 */
import { timeElements } from "./element-times";
import type { NoteElement } from "./elements";

/** Whole notes. */
type Length = number;

const SAME_LENGTH: Length = 1e-9;
/** How far from its place somebody may play a note: just as far as to the next one. */
export const MOMENT: Length = 1 / 95;
/** From a place without near neighbours. */
const FARTHEST: Length = 1 / 64;
/** What is tied to another note and shorter than this belongs to that. */
export const SHORTEST: Length = 1 / 64;
/** Shorter notes without a place of their own lead into the next one. */
const LONGEST_GRACE: Length = 1 / 32;
/** Parts of a whole note: players are meant to hit the first ones. Where a place is exact, it may be one of the others. */
const USUAL_PLACES = [16, 24];
const FINE_PLACES = [64, 48, 80];

const isWhole = (value: number) => Math.abs(value - Math.round(value)) <= SAME_LENGTH * 100;

/** May a note begin there, as people write it? */
export const isPlace = (time: Length): boolean => FINE_PLACES.some((parts) => isWhole(time * parts));

/** The place in a bar that somebody meant who played at `time`; inside a tuplet that has this `factor`. */
export function meantPlace(time: Length, factor = 1): Length {
  if (isPlace(time)) return time;
  const grids = factor === 1 ? USUAL_PLACES : USUAL_PLACES.slice(0, 1);
  const [place = time] = grids
    .map((parts) => Math.round(time * parts) / parts)
    .sort((one, other) => Math.abs(one - time) - Math.abs(other - time));
  return Math.abs(place - time) <= FARTHEST / factor ? place : time;
}

/** Did somebody play there who keeps the beat? */
export function isOnPlace(time: Length): boolean {
  const place = meantPlace(time);
  return isPlace(place) && Math.abs(place - time) <= MOMENT;
}

/** How long a note or rest looks. */
export const lookOf = ({ duration, heldDuration = duration }: NoteElement): Length => heldDuration;

export const isUnseen = ({ duration, heldDuration }: NoteElement): boolean =>
  duration > 0 && heldDuration === 0;

/** Does a note or rest show on paper? */
export const isSeen = (note: NoteElement): boolean =>
  !isUnseen(note) && !/^(invisible|invisible-multimeasure|spacer)$/.test(note.rest?.type ?? "");

/** Is a note that looks so long, and is meant for `place`, a grace note of the next one? */
export const isGraceLike = (place: Length, look: Length): boolean =>
  look <= SAME_LENGTH || (look < LONGEST_GRACE && !isPlace(place));

/** Share of the notes and rests of a bar. Where more have no place, it keeps to no beat. */
const MOST_LOST = 1 / 6;

/** Gives the notes of a bar that somebody has played their `heldDuration`. */
export function holdPlayedNotes(notes: readonly NoteElement[]): void {
  if (!notes.some((note) => isShort(note) || !isWritten(note) || note.rest?.type === "invisible")) return;
  const hidden = hiddenIn(notes);
  // Short notes and rests alone may have been written, but no breaths.
  const mayBeWritten = (note: NoteElement) =>
    !hidden.has(note) || note.rest?.type === "rest" || (!note.rest && areUsual(note.duration));
  if (notes.every((note) => isWritten(note) && mayBeWritten(note))) return;
  const meant = placesIn(notes, hidden, meantPlace);
  const lost = meant.placed.filter(({ note, isOff }) => !hidden.has(note) && isOff).length;
  const isFree = lost > 1 && lost > MOST_LOST * (notes.length - hidden.size);
  const { placed, end: barEnd } = isFree ? placesIn(notes, hidden, (time) => time) : meant;
  const mayBeGrace = !isFree && notes.length > 1;
  let end = barEnd;
  let next: NoteElement | undefined;
  for (const { note, place, factor } of placed.reverse()) {
    const look = end - place;
    const isGrace = mayBeGrace && !note.rest && !next?.rest && !isTied(note) && isGraceLike(place, look);
    note.heldDuration = hidden.has(note) || isGrace ? 0 : look > SAME_LENGTH ? look / factor : note.duration;
    if (note.heldDuration === 0) continue;
    end = Math.min(place, end);
    next = note;
  }
}

const isTied = ({ pitches = [] }: NoteElement) => pitches.some(({ startTie, endTie }) => startTie || endTie);

interface Placed {
  note: NoteElement;
  /** Where it was meant to begin. */
  place: Length;
  /** Somebody played so far from it that he may have meant none at all. */
  isOff: boolean;
  /** That of its tuplet. */
  factor: number;
}

function placesIn(
  notes: readonly NoteElement[],
  hidden: ReadonlySet<NoteElement>,
  placeOf: typeof meantPlace,
): { placed: Placed[]; end: Length } {
  const { timed, length } = timeElements(notes);
  const none = { time: 0, place: 0, factor: 1 };
  let tuplet = none;
  /** When the first pieces of the next note were heard, which nobody sees. */
  let begun: Length | undefined;
  const placed = notes.map((note, index): Placed => {
    const { pitches = [] } = note;
    const heard = timed[index]?.time ?? 0;
    const time = (pitches.some(({ endTie }) => endTie) && begun) || heard;
    if (!hidden.has(note)) begun = undefined;
    else if (pitches.some(({ startTie, endTie }) => startTie && !endTie)) begun ??= heard;
    if (note.startTriplet) tuplet = { time, place: placeOf(time), factor: note.tripletMultiplier ?? 1 };
    const { factor } = tuplet;
    const place = tuplet.place + factor * placeOf((time - tuplet.time) / factor, factor);
    if (note.endTriplet) tuplet = none;
    return { note, place, isOff: !isPlace(place) || Math.abs(place - time) > MOMENT, factor };
  });
  return { placed, end: placeOf(length) };
}

// ---------------------------------------------------------------- what nobody sees

/** Breaths, and what is too short to be a note or rest. */
function hiddenIn(notes: readonly NoteElement[]): ReadonlySet<NoteElement> {
  const hidden = new Set<NoteElement>();
  let isBreathing = false;
  for (const [index, note] of notes.entries()) {
    const before = notes[index - 1];
    isBreathing =
      before !== undefined &&
      isBehind(note, before) &&
      (isBreathing || isBreath(note, before, notes[index + 1]));
    if (isBreathing || (isShort(note) && isPart(note, notes, index))) hidden.add(note);
  }
  return hidden;
}

/** A spacer takes no time at all. */
const isShort = ({ duration }: Duration) => duration > 0 && duration < SHORTEST - SAME_LENGTH;

const isBehind = ({ rest, startChar }: NoteElement, { endChar }: NoteElement) =>
  rest?.type === "invisible" && startChar === endChar;

/** Where people may have written note and rest so long, a second rest tells that both belong together. */
const isBreath = (rest: NoteElement, note: NoteElement, next: NoteElement | undefined) =>
  note.pitches !== undefined &&
  (!areUsual(note.duration, rest.duration) || (next !== undefined && isBehind(next, rest)));

/** Do people write notes and rests so long, with up to two dots? */
export const areUsual = (...durations: readonly Length[]): boolean =>
  durations.every((duration) => [1, 3 / 2, 7 / 4].some((shape) => isWhole(Math.log2(duration / shape))));

/** Is more seen of a short note in front or behind? */
function isPart({ pitches = [] }: NoteElement, notes: readonly NoteElement[], index: number): boolean {
  const [first, second] = notes;
  // A short note that began in front of the bar line shows what is left of it.
  const isRemainder =
    index === 0 && first && second && isBehind(second, first) && !pitches.some(({ startTie }) => startTie);
  return !isRemainder && pitches.every(({ startTie, endTie }) => startTie || endTie);
}

type Duration = Pick<NoteElement, "duration">;

/** Is a tied note drawn, though nothing else in its bar looks played? */
export const isSeenAlone = (note: Duration): boolean =>
  !isShort(note) || (isWritten(note) && areUsual(note.duration));

/** People write nothing that doesn't divide a whole note into so many parts. */
function isWritten({ duration }: Duration): boolean {
  return [128, 96, 80, 112, 144].some((parts) => isWhole(duration * parts));
}
