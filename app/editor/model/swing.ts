/** Where swing moves the notes. */
import { type CountedMeasure, countedMeasures } from "./counted-beats";
import { barLength, isCompound } from "./meters";
import type { MeterEntry, MusicModel } from "./model-types";
import { firstIndex } from "./planner/timeline";
import { beatToTime, timeToBeat } from "./tempo-map";
import { type Beats, SAME_BEAT } from "./units";

const STRAIGHT = 50;
const MOST_SWING = 0.8;
const HALF_A_BEAT = 0.5;

/** Moves what falls exactly between two quarter notes. `swing` is the share of the beat before it, in percent. */
export function swingTime(time: number, model: MusicModel, swing: number): number {
  if (!(swing > STRAIGHT)) return time;
  const beat = timeToBeat(time, model.tempoMap);
  const measure = measureAt(model, beat);
  if (!measure || isEven(measure.meter)) return time;
  const quarter = measure.origin + Math.floor(beat - measure.origin);
  if (Math.abs(beat - quarter - HALF_A_BEAT) > SAME_BEAT) return time;
  return beatToTime(quarter + Math.min(MOST_SWING, swing / 100), model.tempoMap);
}

/** Jigs have no notes in twos. In 7/8 and the like, the long notes of one bar would be the short ones of the next. */
const isEven = (meter: MeterEntry) => isCompound(meter) || !Number.isInteger(barLength(meter));

const known = new WeakMap<MusicModel, readonly CountedMeasure[]>();

function measureAt(model: MusicModel, beat: Beats): CountedMeasure | undefined {
  const measures = known.get(model) ?? countedMeasures(model);
  known.set(model, measures);
  const next = firstIndex(measures.length, (index) => (measures[index]?.beat ?? 0) > beat + SAME_BEAT);
  return measures[next - 1];
}
