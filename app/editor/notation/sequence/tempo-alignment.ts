/** Brings a tempo mark of one voice to all voices, on every pass of a repeat. */
import { SAME_POSITION } from "../element-times";
import type { VoiceStream } from "./stream";

export interface TempoMark {
  /** Whole notes from the start, as written. */
  at: number;
  qpm: number;
  /** Absent on the opening tempo. */
  track?: number;
}

/** The marks in force, by position, and the ones that another voice's mark at the same place overrules. */
export interface TempoTable {
  opening: TempoMark;
  marks: readonly TempoMark[];
  overruled: readonly TempoMark[];
}

/** In one voice the last mark at a place counts, else the first voice's. */
export function tempoTable(opening: TempoMark, written: readonly TempoMark[]): TempoTable {
  const marks = [opening];
  const overruled: TempoMark[] = [];
  for (const mark of [...written].sort((one, other) => one.at - other.at)) {
    const last = marks.at(-1) ?? opening;
    if (mark.at - last.at > SAME_POSITION) marks.push(mark);
    else if (last.track === undefined || last.track === mark.track) marks[marks.length - 1] = mark;
    else if (last.qpm !== mark.qpm) overruled.push(mark);
  }
  return { opening, marks, overruled };
}

/** Gives every note the tempo that the table has in force where it is written. */
export function alignTempos(stream: VoiceStream, track: number, table: TempoTable): VoiceStream {
  const { opening, marks } = table;
  if (marks.length === 1 && marks[0] === opening) return stream;
  const overruled = new Set(
    table.overruled.filter((mark) => mark.track === track).map((mark) => rounded(mark.at)),
  );
  // In force where the last note began and where it ended: another voice may have changed it in between.
  let began = opening;
  let ended = opening;
  const aligned: VoiceStream = [];
  let place = 0;
  for (const event of stream) {
    if (event.el_type === "note") {
      const { timing, duration } = event;
      while (at(marks, place + 1) <= timing + SAME_POSITION) place++;
      while (place > 0 && at(marks, place) > timing + SAME_POSITION) place--;
      const mark = marks[place] ?? opening;
      const conflicts = overruled.has(rounded(timing));
      if (mark.qpm !== began.qpm || mark.qpm !== ended.qpm || conflicts) {
        const owner = mark.track ?? ended.track;
        aligned.push({
          el_type: "tempo",
          qpm: mark.qpm,
          timing,
          ...(owner !== undefined && { track: owner }),
          ...(conflicts && { conflict: true }),
        });
      }
      began = mark;
      while (at(marks, place + 1) < timing + duration - SAME_POSITION) place++;
      ended = marks[place] ?? mark;
    }
    aligned.push(event);
  }
  return aligned;
}

const rounded = (position: number) => position.toFixed(5);
/** Behind the last one nothing compares, not even with an endless note. */
const at = (marks: readonly TempoMark[], place: number) => marks[place]?.at ?? Number.NaN;
