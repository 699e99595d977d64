/**
 * Ties notes where a reader would else lose the beat:
 * - A note that begins on a beat may last as long as a single note can, dots included. Over the middle of a bar of four
 *   beats it goes only from the start of the bar.
 * - One that begins half a beat later may reach over the next beat, as in eighth, quarter, eighth. Beats of three
 *   don't allow it.
 * - Notes of a tuplet that fills several beats stay whole.
 * - Any other note is tied at the next beat. Rests are cut there, too, and have dots only where beats have three parts.
 * Music that keeps to no beat, as somebody has played it, is only cut at the bar lines: ties would tell nothing.
 */

import { Fraction } from "../fraction";
import { barLength, isCompound } from "../meters";
import type { MeterEntry } from "../model-types";
import { type Beats, SAME_BEAT } from "../units";
import { isNoteShape, isRhythm, LONGEST_TIED, stretchOf } from "./score/lengths";
import { oddPart, TUPLET_TIMES } from "./values";

export interface Span {
  beat: Beats;
  endBeat: Beats;
}

interface Pulse {
  /** Length of a beat, and the place that notes cross only from the start of the bar. */
  length: Beats;
  middle: Beats | undefined;
  isCompound: boolean;
  /** Length of the bar. */
  bar: Beats;
}

/** `span` lies inside of a bar that begins at `bar`. */
export function piecesInBar(
  span: Span,
  bar: Beats,
  meter: Pick<MeterEntry, "tsB" | "tsT">,
  isRest = false,
): Span[] {
  const start = span.beat - bar;
  const end = span.endBeat - bar;
  if (end - start > LONGEST_TIED || !isRhythm(Fraction.of(start)) || !isRhythm(Fraction.of(end)))
    return [span];
  const pulse = pulseOf(meter);
  const pieces: Span[] = [];
  for (let at = start; at < end - SAME_BEAT; ) {
    const next = pieceEnd(at, end, pulse, isRest);
    pieces.push({ beat: bar + at, endBeat: bar + next });
    at = next;
  }
  return pieces;
}

export const beatLength = (meter: Pick<MeterEntry, "tsB" | "tsT">): Beats =>
  isCompound(meter) ? 12 / meter.tsT : Math.min(1, 4 / meter.tsT);

/** From a quarter on notes have none. */
export const canHaveBeam = ({ beat, endBeat }: Span): boolean => endBeat - beat < 1 - SAME_BEAT;

/** Do two notes fit in one beat of a bar? Then a beam joins them. */
export function shareBeat(
  one: Span,
  next: Span,
  bar: Beats,
  meter: Pick<MeterEntry, "tsB" | "tsT">,
): boolean {
  const length = beatLength(meter);
  return next.endBeat <= bar + length * (Math.floor((one.beat - bar) / length + SAME_BEAT) + 1) + SAME_BEAT;
}

function pulseOf(meter: Pick<MeterEntry, "tsB" | "tsT">): Pulse {
  const length = beatLength(meter);
  const bar = barLength(meter);
  return { length, middle: bar === 4 * length ? bar / 2 : undefined, isCompound: isCompound(meter), bar };
}

/** No single note is longer. */
const BREVE: Beats = 8;

/** Places count from the start of the bar. */
function pieceEnd(start: Beats, end: Beats, pulse: Pulse, isRest: boolean): Beats {
  const { length, middle, isCompound } = pulse;
  const nextBeat = (Math.floor(start / length + SAME_BEAT) + 1) * length;
  if (end <= nextBeat + SAME_BEAT || (!isRest && isWideTuplet(start, end, pulse))) return end;
  const isOver = middle !== undefined && start < middle - SAME_BEAT && end > middle + SAME_BEAT;
  if (isMultiple(start, length)) {
    if (isOver && start > SAME_BEAT) return middle;
    const whole = Fraction.of(end - start);
    const hasShape = isCompound
      ? isMultiple(end, length) && isNoteShape(whole)
      : isNoteShape(whole) && (!isRest || oddPart(whole.n) === 1);
    if (hasShape) return end;
    return pieceEnd(start, lastBeat(Math.min(end, start + BREVE + length), length), pulse, isRest);
  }
  const isSyncopated =
    !isCompound &&
    !isRest &&
    !isOver &&
    isMultiple(start, length / 2) &&
    end <= nextBeat + length + SAME_BEAT;
  return isSyncopated && isNoteShape(Fraction.of(end - start)) ? end : nextBeat;
}

const isMultiple = (place: Beats, unit: Beats) =>
  Math.abs(place / unit - Math.round(place / unit)) <= SAME_BEAT;

/** In front of the end. */
const lastBeat = (end: Beats, length: Beats) => (Math.ceil(end / length - SAME_BEAT) - 1) * length;

/** One of three equal notes in the time of a half note, or the like, that begin on a beat. */
function isWideTuplet(start: Beats, end: Beats, pulse: Pulse): boolean {
  const length = Fraction.of(end - start);
  const division = oddPart(length.d);
  if (!TUPLET_TIMES.has(division) || !isNoteShape(length.mul(stretchOf(division)))) return false;
  const whole = division * Number(length);
  return Array.from({ length: division }, (_, index) => start - index * Number(length)).some(
    (first) => first > -SAME_BEAT && first + whole < pulse.bar + SAME_BEAT && isMultiple(first, pulse.length),
  );
}
