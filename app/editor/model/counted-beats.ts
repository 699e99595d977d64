/** What a metronome counts, and swing: quarter notes from the bar lines on. */
import { barLength, meterAt, metersOf, withoutPickup } from "./meters";
import type { MeterEntry, MusicModel } from "./model-types";
import { type Beats, SAME_BEAT } from "./units";

export interface CountedMeasure {
  readonly beat: Beats;
  readonly endBeat: Beats;
  readonly meter: MeterEntry;
  /** Where the bar begins that the measure belongs to. */
  readonly bar: Beats;
  /** A place from which quarter notes are counted. */
  readonly origin: Beats;
}

/**
 * An upbeat is the end of a bar, also where a repeat parts a bar in two. So it never pushes the count off the beat. A
 * short bar with nothing behind it is one that somebody still writes.
 */
export function countedMeasures(model: MusicModel): CountedMeasure[] {
  const { source, measures } = model;
  const meters = source === "midi" ? withoutPickup(metersOf(model)) : metersOf(model);
  let bar: Beats | undefined;
  let origin = 0;
  return measures.map(({ beat, endBeat }) => {
    const meter = meterAt(meters, beat);
    const length = barLength(meter);
    const isShort = endBeat - beat < length - SAME_BEAT;
    if (bar === undefined) {
      const isUpbeat = isShort && measures.length > 1;
      origin = isUpbeat ? endBeat : beat;
      bar = isUpbeat ? endBeat - length : beat;
    } else if (!isShort || endBeat - bar > length + SAME_BEAT) bar = beat;
    // Bars that quarters don't fill, as in 9/8, would break the count.
    if (Number.isInteger(length)) origin = bar;
    return { beat, endBeat, meter, bar, origin };
  });
}

export interface CountedBeat {
  readonly beat: Beats;
  /** A bar begins. */
  readonly isFirst: boolean;
}

export function countedBeats(model: MusicModel): CountedBeat[] {
  return countedMeasures(model).flatMap(({ beat, endBeat, bar, origin }) => {
    const first = origin + Math.ceil(beat - origin - SAME_BEAT);
    return Array.from({ length: Math.ceil(endBeat - first - SAME_BEAT) }, (_, place) => ({
      beat: first + place,
      isFirst: Math.abs(first + place - bar) < SAME_BEAT,
    }));
  });
}
