/** From the bar lines of the first voice to the measures of the model. */
import type { Measure, TempoMap } from "../model-types";
import { beatToTime } from "../tempo-map";

/** Bounds a rest of many bars, which takes a few characters to write. */
export const MOST_MEASURES = 100_000;
export const SAME_BEAT = 1e-8;

/** Adds a bar line to beats in rising order that begin at 0. */
export function addBound(bounds: number[], beat: number): void {
  if (beat - (bounds.at(-1) ?? 0) <= SAME_BEAT) return;
  if (bounds.length > MOST_MEASURES) throw new Error("Too many measures");
  bounds.push(beat);
}

export function measuresBetween(bounds: readonly number[], tempoMap: TempoMap): Measure[] {
  return bounds.slice(1).map((endBeat, index) => {
    const beat = bounds[index] ?? 0;
    const [start, end] = [beatToTime(beat, tempoMap), beatToTime(endBeat, tempoMap)];
    return { number: index + 1, beat, endBeat, start, end };
  });
}
