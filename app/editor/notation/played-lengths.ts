/**
 * How long played notes look. Somebody who plays is a moment early or late and lets go of a note before its time is over;
 * the text keeps all of that, as in "C15/8x/8D7/4x/4", and says "rhythm=played" at its voices. On paper a note lasts from
 * the place in the bar where it was meant to begin until the next one, and nobody sees what is too short to be a note.
 */
import { timeElements } from "./element-times";
import type { NoteElement } from "./elements";

/** Whole notes. */
type Length = number;

const SAME_LENGTH: Length = 1e-9;
/** How far from its place somebody may play a note: just as far as to the next one. */
export const MOMENT: Length = 1 / 95;
/** From a place without near neighbours. */
const FARTHEST: Length = 1 / 63;
/** What is tied to another note and shorter than this belongs to that. */
export const SHORTEST: Length = 1 / 64;
/** Shorter notes without a place of their own lead into the next one. */
const LONGEST_GRACE: Length = 1 / 32;
/** Parts of a whole note that players are meant to hit, and how much nearer than others the finer ones have to be. */
const USUAL_PLACES = [
  { parts: 16, doubt: 0 },
  { parts: 24, doubt: 0 },
  { parts: 32, doubt: 0.006 },
];
const FINE_PLACES = [64, 48, 80];

const isWhole = (value: number) => Math.abs(value - Math.round(value)) <= SAME_LENGTH * 100;

/** May a note begin there, as people write it? */
export const isPlace = (time: Length): boolean => FINE_PLACES.some((parts) => isWhole(time * parts));

/** Exactly where the notes stand, as a machine does, near to it, or without a beat. */
export type Playing = "exact" | "played" | "free";

/** The place in a bar that somebody meant who played at `time`; inside a tuplet that has this `factor`. */
export function meantPlace(time: Length, playing: Playing, factor = 1): Length {
  if (playing === "free" || (playing === "exact" && isPlace(time))) return time;
  const grids = factor === 1 ? USUAL_PLACES : USUAL_PLACES.filter(({ parts }) => parts !== 24);
  let meant = time;
  let least = FARTHEST / factor;
  for (const { parts, doubt } of grids) {
    const place = Math.round(time * parts) / parts;
    const distance = Math.abs(place - time) + doubt;
    if (distance < least) [meant, least] = [place, distance];
  }
  return meant;
}

/** Did somebody play there who keeps the beat? */
export const isOnPlace = (time: Length): boolean =>
  USUAL_PLACES.some(
    ({ parts, doubt }) => doubt === 0 && Math.abs(Math.round(time * parts) / parts - time) <= MOMENT,
  );

/** How long a note or rest looks. */
export const lookOf = ({ duration, heldDuration = duration }: NoteElement): Length => heldDuration;

export const isUnseen = ({ duration, heldDuration }: NoteElement): boolean =>
  duration > 0 && heldDuration === 0;

/** Does a note or rest show on paper? */
export const isSeen = (note: NoteElement): boolean =>
  !isUnseen(note) && !/^(invisible|invisible-multimeasure|spacer)$/.test(note.rest?.type ?? "");

/** Is a note that looks so long, and is meant for `place`, a grace note of the next one? */
export const isGraceLike = (place: Length, look: Length, playing: Playing): boolean =>
  look <= SAME_LENGTH || (look < LONGEST_GRACE - SAME_LENGTH && (playing === "played" || !isPlace(place)));

/** Gives the notes of a bar their `heldDuration`. What a tempo mark cuts in two without white space stays one note. */
export function holdPlayedNotes(
  notes: readonly NoteElement[],
  playing: Playing,
  cut: ReadonlySet<NoteElement>,
): void {
  const hidden = hiddenIn(notes, cut);
  const { placed, end: barEnd } = placesIn(notes, hidden, (time, factor) =>
    meantPlace(time, playing, factor),
  );
  const mayBeGrace = playing !== "free" && notes.length > 1;
  const shortestPiece = playing === "exact" ? SHORTEST : LONGEST_GRACE;
  let end = barEnd;
  let next: NoteElement | undefined;
  for (const { note, place, inTuplet, factor } of placed.reverse()) {
    const look = (end - place) / factor;
    // Of what was held too long nothing is left to be seen.
    const isPassed = isHeld(note)
      ? look < shortestPiece - SAME_LENGTH
      : mayBeGrace && !note.rest && !next?.rest && !isTied(note) && isGraceLike(inTuplet, look, playing);
    note.heldDuration = hidden.has(note) || isPassed ? 0 : look > SAME_LENGTH ? look : note.duration;
    if (note.heldDuration === 0) continue;
    end = Math.min(place, end);
    next = note;
  }
}

const isTied = ({ pitches = [] }: NoteElement) => pitches.some(({ startTie, endTie }) => startTie || endTie);

/** Did all of it begin in front? */
export const isHeld = ({ pitches }: NoteElement) => pitches?.every(({ endTie }) => endTie) ?? false;

interface Placed {
  note: NoteElement;
  /** Where it was meant to begin. */
  place: Length;
  /** Counted from the start of its tuplet, in written lengths. */
  inTuplet: Length;
  /** That of its tuplet. */
  factor: number;
}

function placesIn(
  notes: readonly NoteElement[],
  hidden: ReadonlySet<NoteElement>,
  placeOf: (time: Length, factor?: number) => Length,
): { placed: Placed[]; end: Length } {
  const { timed, length } = timeElements(notes);
  const none = { place: 0, factor: 1 };
  let tuplet = none;
  /** When the first pieces of the next note were heard, which nobody sees. */
  let begun: Length | undefined;
  const placed = notes.map((note, index): Placed => {
    const { pitches = [] } = note;
    const heard = timed[index]?.time ?? 0;
    const time = (pitches.some(({ endTie }) => endTie) && begun) || heard;
    if (!hidden.has(note)) begun = undefined;
    else if (pitches.some(({ startTie, endTie }) => startTie && !endTie)) begun ??= heard;
    if (note.startTriplet) tuplet = { place: placeOf(time), factor: note.tripletMultiplier ?? 1 };
    const { factor } = tuplet;
    const inTuplet = placeOf((time - tuplet.place) / factor, factor);
    const place = tuplet.place + factor * inTuplet;
    if (note.endTriplet) tuplet = none;
    return { note, place, inTuplet, factor };
  });
  return { placed, end: placeOf(length) };
}

// ---------------------------------------------------------------- what nobody sees

/** Breaths, what is too short to be a note or rest, and of those that are `cut` all but the first piece. */
function hiddenIn(notes: readonly NoteElement[], cut: ReadonlySet<NoteElement>): ReadonlySet<NoteElement> {
  const isPiece = (note: NoteElement | undefined, before: NoteElement | undefined) =>
    note !== undefined && cut.has(note) && (note.rest ? before?.rest !== undefined : isHeld(note));
  let breath: NoteElement | undefined;
  return new Set(
    notes.filter((note, index) => {
      const [before, next] = [notes[index - 1], notes[index + 1]];
      // It may be written in two pieces.
      const isBreathing = isBreath(note, before) || (before === breath && isBehind(note, before));
      if (isBreathing) breath = note;
      if (isBreathing || isPiece(note, before)) return true;
      return isShort(note) && isPart(note, notes, index) && !isPiece(next, note);
    }),
  );
}

/** A spacer takes no time at all. */
const isShort = ({ duration }: NoteElement) => duration > 0 && duration < SHORTEST - SAME_LENGTH;

const isBehind = ({ rest, startChar }: NoteElement, before: NoteElement | undefined) =>
  rest?.type === "invisible" && startChar === before?.endChar;

/** A hidden rest right behind a note. */
const isBreath = (rest: NoteElement, before: NoteElement | undefined) =>
  before?.pitches !== undefined && isBehind(rest, before);

/** Is more seen of a short note in front or behind? */
function isPart({ pitches = [] }: NoteElement, notes: readonly NoteElement[], index: number): boolean {
  const [first, second] = notes;
  // A short note that began in front of the bar line shows what is left of it.
  const isRemainder =
    index === 0 && second && isBreath(second, first) && !pitches.some(({ startTie }) => startTie);
  return !isRemainder && pitches.every(({ startTie, endTie }) => startTie || endTie);
}
