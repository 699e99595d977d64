/** What a metronome counts: quarter notes from the bar lines on. */
import { barLength, meterAt, metersOf } from "../../model/meters";
import type { MusicModel } from "../../model/model-types";
import { type Beats, SAME_BEAT } from "../../model/units";

export interface CountedBeat {
  readonly beat: Beats;
  /** A bar begins. */
  readonly isFirst: boolean;
}

/** An upbeat is the end of a bar, also where a repeat parts a bar in two. So it never pushes the count off the beat. */
export function countedBeats(model: MusicModel): CountedBeat[] {
  const meters = metersOf(model);
  /** Where the bar begins that a measure belongs to, and a place from which quarter notes are counted. */
  let bar: Beats | undefined;
  let origin = 0;
  return model.measures.flatMap(({ beat: start, endBeat: end }) => {
    const length = barLength(meterAt(meters, start));
    const isShort = end - start < length - SAME_BEAT;
    if (bar === undefined) {
      origin = isShort ? end : start;
      bar = isShort ? end - length : start;
    } else if (!isShort || end - bar > length + SAME_BEAT) bar = start;
    // Bars that quarters don't fill, as in 9/8, would break the count.
    if (Number.isInteger(length)) origin = bar;
    const barStart = bar;
    const first = origin + Math.ceil(start - origin - SAME_BEAT);
    return Array.from({ length: Math.ceil(end - first - SAME_BEAT) }, (_, place) => ({
      beat: first + place,
      isFirst: Math.abs(first + place - barStart) < SAME_BEAT,
    }));
  });
}
