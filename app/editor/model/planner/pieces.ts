/** Cuts a stretch of a bar into notes and rests that can be written: tuplets, and the breaths of played music. */

import type { Playing } from "../../notation/played-lengths";
import { Fraction } from "../fraction";
import { barLength, isCompound } from "../meters";
import type { MeterEntry, ModelNote } from "../model-types";
import type { Beats } from "../units";
import { piecesInBar } from "../writer/beat-pieces";
import { meantSpans } from "../writer/breaths";
import { MOMENT, meantBeat } from "../writer/moments";
import { isInTuplet, isNoteShape, isPlainShape, lengthOf, writtenLengths } from "../writer/score/lengths";
import { EDIT_EPSILON, isSame, type Span } from "./timeline";

export interface Piece extends Span {
  /** Opens a tuplet in front of it. */
  tuplet: string;
  /** As it is written; in a tuplet that isn't as long as it sounds. */
  length: Fraction;
  /** Silence behind a played note, which nobody sees. */
  isBreath: boolean;
  /** No blank stands in front of it. */
  isAttached: boolean;
}

interface Bar {
  beat: Beats;
  meter: MeterEntry;
  /** How somebody played its lengths; nothing for what was written. */
  playing: Playing | undefined;
  soundingIn: (span: Span) => ModelNote[];
}

export function piecesOf(span: Span, cuts: readonly Beats[], bar: Bar): Piece[] {
  const spans = cutSpan(span, cuts);
  if (!bar.playing && !areWritten(spans, bar)) return singly(spans, bar);
  const heard: readonly Heard[] = bar.playing ? withBreaths(spans, bar.playing, bar) : spans;
  const timed = heard.flatMap((piece) => (piece.breath ? [piece] : printable(piece, bar)));
  const inBar = timed.map((piece) => ({
    ...piece,
    beat: piece.beat - bar.beat,
    endBeat: piece.endBeat - bar.beat,
  }));
  const pieces: Piece[] = [];
  let leftInTuplet = 0;
  for (const [index, written] of writtenLengths(inBar, bar.playing).entries()) {
    const { tuplet, parts, breath } = written;
    const lengths = breath.n > 0 ? [...parts, breath] : parts;
    const { beat: start, endBeat: end } = timed[index] ?? span;
    const stretch = lengths.reduce((sum, length) => sum + Number(length), 0) / (end - start);
    if (tuplet) leftInTuplet = Number(/\d+$/.exec(tuplet)?.[0]);
    let beat = start;
    for (const [part, length] of lengths.entries()) {
      const opening = part === 0 ? tuplet : "";
      const isBreath = part === parts.length;
      const isAttached = isBreath || (leftInTuplet > 0 && !opening);
      const endBeat = beat + Number(length) / stretch;
      pieces.push({ beat, endBeat, tuplet: opening, length, isBreath, isAttached });
      beat = endBeat;
      leftInTuplet--;
    }
  }
  return pieces;
}

/** Parts of a beat on which plain notes and triplets begin and end. */
const USUAL_PARTS: ReadonlySet<number> = new Set([1, 2, 3, 4, 6, 8, 12]);
/** Those of larger tuplets, also when one of their notes moves by a sixteenth. */
const TUPLET_PARTS: ReadonlySet<number> = new Set([5, 7, 9, 10, 14, 18, 20, 28, 36]);

/** Are these lengths that people write? Where only rests begin in a larger tuplet, somebody let go of a note early. */
function areWritten(spans: readonly Span[], { beat: start, soundingIn }: Bar): boolean {
  const partsAt = ({ beat }: Span) => Fraction.of(beat - start).d;
  const off = spans.filter((span) => !USUAL_PARTS.has(partsAt(span)));
  if (off.length === 0) return true;
  return (
    off.every((span) => TUPLET_PARTS.has(partsAt(span))) && off.some((span) => soundingIn(span).length > 0)
  );
}

/** Notes that were pasted from played music, or moved freely: tuplets and ties would tell nothing of them. */
const singly = (spans: readonly Span[], { beat, meter, soundingIn }: Bar): Piece[] =>
  spans
    .flatMap((span) => (soundingIn(span).length > 0 ? [span] : piecesInBar(span, beat, meter, true)))
    .map((span) => ({ ...span, tuplet: "", length: lengthOf(span), isBreath: false, isAttached: false }));

export const spansBetween = (places: readonly Beats[]): Span[] =>
  places.slice(1).map((endBeat, index) => ({ beat: places[index] ?? 0, endBeat }));

function cutSpan(span: Span, places: readonly Beats[]): Span[] {
  const inside = places.filter(
    (beat) => beat > span.beat + EDIT_EPSILON && beat < span.endBeat - EDIT_EPSILON,
  );
  const cuts = [span.beat, ...inside.sort((one, other) => one - other), span.endBeat];
  return spansBetween(cuts.filter((beat, index) => index === 0 || !isSame(beat, cuts[index - 1] ?? 0)));
}

/**
 * Cut at a beat where no single note or rest lasts as long: it would be printed with a wrong length. For what somebody has
 * played it counts how long it was meant.
 */
function printable(span: Span, { beat: bar, meter, playing, soundingIn }: Bar): Heard[] {
  const placeOf = (beat: Beats) => meantBeat(beat - bar, playing);
  const meant = { beat: placeOf(span.beat), endBeat: placeOf(span.endBeat) };
  const isPlain = !isInTuplet(meant.beat) && !isInTuplet(meant.endBeat);
  const length = lengthOf(meant);
  const isRest = () => soundingIn(span).length === 0;
  // Two dots are easily read over behind a rest, and in a bar with beats of three a half or whole rest hides them.
  const isPlainRest = isPlainShape(length) && !isCompound(meter);
  const isReadable = isPlainRest || isSame(Number(length), barLength(meter)) || !isRest();
  if (isPlain && isNoteShape(length) && isReadable) return [span];
  const [, ...further] = piecesInBar(meant, 0, meter, isPlain && isRest());
  return cutSpan(
    span,
    further.map(({ beat }) => bar + beat),
  );
}

interface Heard extends Span {
  /** Silence at its end that nobody sees. */
  breath?: Beats;
}

/** Gives silence to the note in front as far as a copyist would write that longer. */
function withBreaths(spans: readonly Span[], playing: Playing, { soundingIn }: Bar): Heard[] {
  const timed: Heard[] = [];
  for (const span of spans) {
    const before = timed.at(-1);
    const [first, ...others] = before && soundingIn(span).length === 0 ? soundingIn(before) : [];
    const [meant] = first ? meantSpans([[first, ...others]], span.endBeat, playing) : [];
    const end = meant && span.endBeat - meant.endBeat > MOMENT ? meant.endBeat : span.endBeat;
    if (before && meant && end > span.beat + EDIT_EPSILON) {
      before.breath = end - span.beat;
      before.endBeat = end;
      if (end < span.endBeat) timed.push({ beat: end, endBeat: span.endBeat });
    } else {
      timed.push({ ...span });
    }
  }
  return timed;
}
