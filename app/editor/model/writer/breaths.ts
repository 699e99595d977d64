/**
 * Players let go of a note a little before the next one begins. A copyist writes its whole length: only where notes begin
 * tells the rhythm. The breath is heard, and nobody sees it.
 */
import { Fraction } from "../fraction";
import type { NotatedNote } from "../model-types";
import { type Beats, SAME_BEAT } from "../units";
import { isNoteShape, isRhythm, stretchOf } from "./score/lengths";
import { oddPart } from "./values";

/** Shorter ones aren't shown as rests where the music keeps to no beat. */
export const SHORTEST_REST: Beats = 0.5;
/** More than a note may last behind the last one. */
const SILENCE: Beats = 8;

/** Writes the notes of a voice, each as one. */
export function writeWhole(notes: readonly NotatedNote[]): void {
  const last = notes.at(-1);
  if (!last) return;
  let beat = last.beat;
  let next = Math.ceil(last.endBeat) + SILENCE;
  for (const note of notes.toReversed()) {
    if (note.beat < beat - SAME_BEAT) next = beat;
    beat = note.beat;
    note.written = [{ beat, endBeat: writtenEnd(note, next) }];
  }
}

function writtenEnd({ beat, endBeat }: NotatedNote, next: Beats): Beats {
  if (next - endBeat <= SAME_BEAT) return endBeat;
  if (!isRhythm(Fraction.of(beat)) || !isRhythm(Fraction.of(next))) {
    return next - endBeat < SHORTEST_REST ? next : endBeat;
  }
  const length = Fraction.of(endBeat - beat);
  const division = oddPart(Fraction.of(next - beat).d);
  const isPlain = [1, 3, division].some((count) => isNoteShape(length.mul(stretchOf(count))));
  const isLeft = 8 * (next - endBeat) > next - beat;
  if (isPlain || (isLeft && Number.isInteger(4 * Number(length)))) return endBeat;
  const stretch = stretchOf(division);
  return Math.min(next, beat + plainLength(Number(length.mul(stretch))) / Number(stretch));
}

/** The next note with a dot or without, down to the sixteenth. */
function plainLength(length: Beats): Beats {
  const step = Math.min(2, Math.max(1 / 4, 2 ** Math.floor(Math.log2(length)) / 2));
  return Math.ceil(length / step - SAME_BEAT) * step;
}
