/** Where swing moves the notes. */
import { type CountedMeasure, countedMeasures } from "./counted-beats";
import { barLength, isCompound } from "./meters";
import type { MeterEntry, MusicModel } from "./model-types";
import { realize } from "./ornaments";
import { firstIndex } from "./planner/timeline";
import { beatToTime, timeToBeat } from "./tempo-map";
import { type Beats, SAME_BEAT } from "./units";

const STRAIGHT = 50;
const MOST_SWING = 0.8;
const HALF_A_BEAT = 0.5;
/** Eighth notes of a MIDI file may be shorter than written. */
const SHORT: Beats = 0.35;

/**
 * Moves what falls exactly between two quarter notes. `swing` is the share of the beat before it, in percent. Where a short
 * note stands beside it, the beat makes room in all voices: what is written together sounds together.
 */
export function swingTime(time: number, model: MusicModel, swing: number): number {
  if (!(swing > STRAIGHT)) return time;
  const { measures, crowded } = beatsOf(model);
  const found = placeAt(measures, timeToBeat(time, model.tempoMap));
  if (!found) return time;
  const { quarter, place } = found;
  if (!isHalfway(place) && !crowded.has(quarter)) return time;
  const late = Math.min(MOST_SWING, swing / 100);
  const moved = place < HALF_A_BEAT ? 2 * place * late : 1 - 2 * (1 - place) * (1 - late);
  return beatToTime(quarter + moved, model.tempoMap);
}

const isHalfway = (place: Beats) => Math.abs(place - HALF_A_BEAT) <= SAME_BEAT;

interface SwungBeats {
  readonly measures: readonly CountedMeasure[];
  /** The quarter notes in whose middle a short note begins or ends. */
  readonly crowded: ReadonlySet<Beats>;
}

const known = new WeakMap<MusicModel, SwungBeats>();

function beatsOf(model: MusicModel): SwungBeats {
  const found = known.get(model);
  if (found) return found;
  const measures = countedMeasures(model);
  const beats = { measures, crowded: crowdedQuarters(model, measures) };
  known.set(model, beats);
  return beats;
}

function crowdedQuarters(model: MusicModel, measures: readonly CountedMeasure[]): ReadonlySet<Beats> {
  const crowded = new Set<Beats>();
  const add = (beat: Beats, length: Beats) => {
    const at = length <= SHORT && placeAt(measures, beat);
    if (at && (isHalfway(at.place) || isHalfway(at.place + length))) crowded.add(at.quarter);
  };
  const beatOf = (time: number) => timeToBeat(time, model.tempoMap);
  // With their ornaments, so that a file of the written notes swings as they are heard.
  const notes = realize(model.notes);
  for (const { time, duration, beat, endBeat, isDrums } of notes) {
    // Played ornaments are shorter than their note is written, and notes under the pedal longer.
    if (!isDrums) add(beatOf(time), Math.min(beatOf(time + duration) - beatOf(time), endBeat - beat));
  }
  // A drum rings on, however it is written. It is short where the next one follows soon.
  const drums = [...new Set(notes.flatMap(({ time, isDrums }) => (isDrums ? beatOf(time) : [])))];
  for (const [index, beat] of drums.entries()) {
    add(beat, (drums[index + 1] ?? Number.POSITIVE_INFINITY) - beat);
  }
  return crowded;
}

/** The quarter note that a beat lies in, and where in it; none in music without pairs of eighths. */
function placeAt(
  measures: readonly CountedMeasure[],
  beat: Beats,
): { quarter: Beats; place: Beats } | undefined {
  const next = firstIndex(measures.length, (index) => (measures[index]?.beat ?? 0) > beat + SAME_BEAT);
  const measure = measures[next - 1];
  if (!measure || isEven(measure.meter)) return undefined;
  const quarter = measure.origin + Math.floor(beat - measure.origin);
  return { quarter, place: beat - quarter };
}

/** Jigs have no notes in twos. In 7/8 and the like, the long notes of one bar would be the short ones of the next. */
const isEven = (meter: MeterEntry) => isCompound(meter) || !Number.isInteger(barLength(meter));
