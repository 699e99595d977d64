/**
 * Players begin a moment early or late, and let go of a note before the next one begins. A copyist writes what they meant:
 * only where notes begin tells the rhythm. The rest is heard, and nobody sees it.
 */
import type { Playing } from "../../notation/played-lengths";
import { Fraction } from "../fraction";
import type { Beats } from "../units";
import type { Span } from "./beat-pieces";
import type { LaneChord } from "./lanes";
import { isGraceNote, MOMENT, meantBeat } from "./moments";
import { isPlainShape, isRhythm, stretchOf } from "./score/lengths";
import { oddPart } from "./values";

/** Shorter ones aren't shown as rests where the music keeps to no beat. */
export const SHORTEST_REST: Beats = 0.5;

/**
 * From where to where the chords of a voice were meant. The last one ends with the music, and grace notes take no time at
 * all. Drums have an `endOfHit`: nobody reads how long they sound.
 */
export function meantSpans(
  chords: readonly LaneChord[],
  end: Beats,
  playing: Playing,
  endOfHit?: (beat: Beats) => Beats,
): Span[] {
  const spans: Span[] = [];
  let next = Math.max(end, ...(chords.at(-1) ?? []).map(({ endBeat }) => endBeat));
  for (const [index, chord] of [...chords.entries()].reverse()) {
    const beat = Math.min(next, meantBeat(chord[0].beat, playing));
    const heard = Math.max(...chord.map(({ endBeat }) => endBeat));
    const isGrace =
      playing !== "free" &&
      chords[index + 1] &&
      next - heard <= MOMENT &&
      isGraceNote(beat, next - beat, playing);
    const hit = endOfHit?.(beat) ?? 0;
    const endBeat = hit > heard - MOMENT ? Math.min(next, hit) : writtenEnd(beat, heard, next);
    spans.push(isGrace ? { beat: next, endBeat: next } : { beat, endBeat });
    if (!isGrace) next = beat;
  }
  return spans.reverse();
}

/** Of notes with a rest behind them. */
const SHORTEST_NOTE: Beats = 1 / 4;
/** Numerators of 7/8 and 15/16, for which many programs let a note sound. */
const LET_GO: ReadonlySet<number> = new Set([7, 15]);

function writtenEnd(beat: Beats, endBeat: Beats, next: Beats): Beats {
  if (next - endBeat <= MOMENT) return next;
  if (!isRhythm(Fraction.of(beat)) || !isRhythm(Fraction.of(next))) {
    return next - endBeat < SHORTEST_REST ? next : Math.max(endBeat, beat + SHORTEST_NOTE);
  }
  const divisions = [beat, next].map((place) => oddPart(Fraction.of(place).d));
  if (endBeat - beat >= SHORTEST_NOTE) {
    const length = Fraction.of(endBeat - beat);
    const isPlain = [1, ...divisions].some((count) => isPlainShape(length.mul(stretchOf(count))));
    const isLeft = 8 * (next - endBeat) > next - beat && !LET_GO.has(length.n);
    if (isPlain || (isLeft && Number.isInteger(4 * Number(length)))) return endBeat;
  }
  const stretch = Number(stretchOf(Math.max(...divisions)));
  return Math.min(next, beat + plainLength(stretch * (endBeat - beat)) / stretch);
}

/** The next note with a dot or without, down to the sixteenth. */
function plainLength(length: Beats): Beats {
  if (length <= SHORTEST_NOTE) return SHORTEST_NOTE;
  const step = Math.min(2, Math.max(SHORTEST_NOTE, 2 ** Math.floor(Math.log2(length)) / 2));
  return Math.ceil((length - MOMENT) / step) * step;
}
