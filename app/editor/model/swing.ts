/** Where swing moves the notes. */
import type { MusicModel } from "./model-types";
import { beatToTime, timeToBeat } from "./tempo-map";
import { SAME_BEAT } from "./units";

const STRAIGHT = 50;
const MOST_SWING = 0.8;
const HALF_A_BEAT = 0.5;

/** Moves what falls exactly between two quarter notes. `swing` is the share of the beat before it, in percent. */
export function swingTime(time: number, { tempoMap }: Pick<MusicModel, "tempoMap">, swing: number): number {
  if (!(swing > STRAIGHT)) return time;
  const beat = timeToBeat(time, tempoMap);
  const quarter = Math.floor(beat);
  if (Math.abs(beat - quarter - HALF_A_BEAT) > SAME_BEAT) return time;
  return beatToTime(quarter + Math.min(MOST_SWING, swing / 100), tempoMap);
}
