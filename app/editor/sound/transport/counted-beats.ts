/** What a metronome counts: the quarter notes of each bar from its bar line on. */
import type { MusicModel } from "../../model/model-types";
import type { Beats } from "../../model/units";
import { metersOf } from "../../model/writer/header";
import { barLength, meterAt } from "../../model/writer/score/bars";

export interface CountedBeat {
  readonly beat: Beats;
  /** A bar begins. */
  readonly isFirst: boolean;
}

const SAME_BEAT = 1e-7;

/** An upbeat is the end of a bar, also where a repeat parts a bar in two. So it never pushes the count off the beat. */
export function countedBeats(model: MusicModel): CountedBeat[] {
  const meters = metersOf(model);
  let barStart: Beats | undefined;
  return model.measures.flatMap(({ beat: start, endBeat: end }) => {
    const length = barLength(meterAt(meters, start));
    const isShort = end - start < length - SAME_BEAT;
    if (barStart === undefined) barStart = isShort ? end - length : start;
    else if (!isShort || end - barStart > length + SAME_BEAT) barStart = start;
    const bar = barStart;
    const from = Math.ceil(start - bar - SAME_BEAT);
    const to = Math.ceil(end - bar - SAME_BEAT);
    return Array.from({ length: to - from }, (_, place) => ({
      beat: bar + from + place,
      isFirst: from + place === 0,
    }));
  });
}
