/** Players begin and end notes a moment early or late. */
import {
  isGraceLike,
  isOnPlace,
  meantPlace,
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
export const meantBeat = (beat: Beats): Beats => 4 * meantPlace(beat / 4);

/** Of notes that were played without a beat, by chance two thirds lie near a place where a rhythm may have one. */
const ON_BEAT = 0.8;

/** Music that keeps to no beat is written as it was played: there is nothing else to tell. */
export function keepsBeat(notes: readonly { beat: Beats }[]): boolean {
  const placed = notes.filter(({ beat }) => isOnPlace(beat / 4));
  return placed.length >= ON_BEAT * notes.length;
}

/** Is what begins on a beat, and looks so long, a grace note of what follows? */
export const isGraceNote = (beat: Beats, length: Beats): boolean => isGraceLike(beat / 4, length / 4);
