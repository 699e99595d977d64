/** From bar lines and meters to the measures of the model. */
import { Refusal } from "../../languages/refusal";
import { barLength } from "../meters";
import type { Measure, MeterEntry, TempoMap } from "../model-types";
import { beatToTime } from "../tempo-map";
import { SAME_BEAT } from "../units";

/** Bounds a rest of many bars, which takes a few characters to write. */
export const MOST_MEASURES = 100_000;

/** Adds a bar line to beats in rising order that begin at 0. */
export function addBound(bounds: number[], beat: number): void {
  if (beat - (bounds.at(-1) ?? 0) <= SAME_BEAT) return;
  if (bounds.length > MOST_MEASURES) throw new Refusal("Too many measures");
  bounds.push(beat);
}

export function measuresBetween(bounds: readonly number[], tempoMap: TempoMap): Measure[] {
  return bounds.slice(1).map((endBeat, index) => {
    const beat = bounds[index] ?? 0;
    const [start, end] = [beatToTime(beat, tempoMap), beatToTime(endBeat, tempoMap)];
    return { number: index + 1, beat, endBeat, start, end };
  });
}

/**
 * The bar lines of music without any, from 0 on. A measure ends where its meter ends it, where the meter changes, or
 * with the music; behind the last possible measure the list breaks off.
 */
export function barLinesOf(durationBeats: number, meterMap: readonly MeterEntry[]): number[] {
  // A meter that is told again changes nothing.
  const meters = meterMap
    .toSorted((one, other) => one.beat - other.beat)
    .filter(({ tsB, tsT }, index, all) => tsB !== all[index - 1]?.tsB || tsT !== all[index - 1]?.tsT);
  const beats = [0];
  let [meter] = meters;
  let next = 0;
  for (let beat = 0; beat < durationBeats - SAME_BEAT && beats.length <= MOST_MEASURES; ) {
    for (let change = meters[next]; change && change.beat <= beat + SAME_BEAT; change = meters[next]) {
      meter = change;
      next++;
    }
    const length = meter ? barLength(meter) : 4;
    if (!(length > 0)) throw new Refusal("Invalid meter");
    beat = Math.min(beat + length, meters[next]?.beat ?? durationBeats, durationBeats);
    beats.push(beat);
  }
  return beats;
}
