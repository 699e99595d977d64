/** Players begin and end notes a moment early or late. */
import {
  isGraceLike,
  isOnPlace,
  isPlace,
  meantPlace,
  type Playing,
  MOMENT as SHORT_MOMENT,
  SHORTEST,
} from "../../notation/played-lengths";
import { type Beats, SAME_BEAT } from "../units";

/** What happens within it was meant to happen together. */
export const MOMENT: Beats = 4 * SHORT_MOMENT;

/** Readers don't see shorter pieces of a note. */
export const SHORTEST_SEEN: Beats = 4 * SHORTEST - SAME_BEAT;

/** Players of slow melodies hold a note so long into the next one. Two pieces of it are too short to be seen. */
export const LONGEST_OVERLAP: Beats = 1.5 * SHORTEST_SEEN;

/** The beat on which somebody meant to play. */
export const meantBeat = (beat: Beats, playing: Playing | undefined): Beats =>
  playing ? 4 * meantPlace(beat / 4, playing) : beat;

/** Share of the notes that a machine has on their places: it rounds a few to its ticks. */
const EXACT = 0.97;

/** Its notes lie between the ticks of most files, which have 96 or more of them in a beat. */
const isInSeptuplet = (beat: Beats) => Math.abs(Math.round(7 * beat) / 7 - beat) < 1 / 192;

/** Of notes that were played without a beat, by chance a third lies far from all places where a rhythm may have one. */
const MOST_STRAYS = 0.2;

/** Grace notes, such as these, say nothing about the beat. */
const FEW_STRAYS = 4;

/** Music that keeps to no beat is written as it was played: there is nothing else to tell. */
export function playingOf(notes: readonly { beat: Beats }[]): Playing {
  const exact = notes.filter(({ beat }) => isPlace(beat / 4) || isInSeptuplet(beat));
  if (exact.length >= EXACT * notes.length) return "exact";
  const strays = notes.filter(({ beat }) => !isOnPlace(beat / 4)).length;
  return strays > Math.max(FEW_STRAYS, MOST_STRAYS * notes.length) ? "free" : "played";
}

/** Is what begins on a beat, and looks so long, a grace note of what follows? */
export const isGraceNote = (beat: Beats, length: Beats, playing: Playing): boolean =>
  isGraceLike(beat / 4, length / 4, playing);
