/** Players begin and end notes a moment early or late. */
import {
  isGraceLike,
  isOnPlace,
  isPlace,
  meantPlace,
  MOMENT as SHORT_MOMENT,
  SHORTEST,
} from "../../notation/played-lengths";
import type { NotatedModel } from "../model-types";
import { type Beats, SAME_BEAT } from "../units";

/** What happens within it was meant to happen together. */
export const MOMENT: Beats = 4 * SHORT_MOMENT;

/** Readers don't see shorter pieces of a note. */
export const SHORTEST_SEEN: Beats = 4 * SHORTEST - SAME_BEAT;

/** Players of slow melodies hold a note so long into the next one. Two pieces of it are too short to be seen. */
export const LONGEST_OVERLAP: Beats = 1.5 * SHORTEST_SEEN;

/** The beat on which somebody meant to play. */
export const meantBeat = (beat: Beats, playing: NotatedModel["playing"]): Beats =>
  playing === "exact" || playing === "near" ? 4 * meantPlace(beat / 4, playing) : beat;

/** Of notes that were played without a beat, by chance two thirds lie near a place where a rhythm may have one. */
const ON_BEAT = 0.8;

/** A machine rounds a few notes to its ticks. */
const EXACT = 0.97;

/** Music that keeps to no beat is written as it was played: there is nothing else to tell. */
export function playingOf(notes: readonly { beat: Beats }[]): "exact" | "near" | "free" {
  const share = (isKept: (time: number) => boolean) =>
    notes.filter(({ beat }) => isKept(beat / 4)).length / Math.max(1, notes.length);
  if (share(isPlace) >= EXACT) return "exact";
  return share(isOnPlace) >= ON_BEAT ? "near" : "free";
}

/** Is what begins on a beat, and looks so long, a grace note of what follows? */
export const isGraceNote = (beat: Beats, length: Beats): boolean => isGraceLike(beat / 4, length / 4);
