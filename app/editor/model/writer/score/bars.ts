/** The bars of a score with their bar lines, in lines of text. */
import { barLength, meterAt } from "../../meters";
import type { MeterEntry, NotatedMeasure } from "../../model-types";
import { type Beats, SAME_BEAT } from "../../units";

export interface Bar {
  beat: Beats;
  endBeat: Beats;
  /** As long as the meter says. */
  isWhole: boolean;
  /** Length of the beats, which beams don't cross, how many the meter has, and where the last one ends. */
  pulse: Beats;
  pulses: number;
  pulsesEnd: Beats;
  /** What stands in front of the music. */
  opening: string;
  /** The bar line at its end, with what begins there. */
  sign: string;
}

const BARS_IN_LINE = 4;

export function barsInLines(measures: readonly NotatedMeasure[], meters: readonly MeterEntry[]): Bar[][] {
  const lines: Bar[][] = [];
  const begun = begunBars(measures, meters);
  for (const line of measuresInLines(measures, meters, begun)) {
    const written = line.map((measure, index): Bar => {
      const { beat, endBeat } = measure;
      const meter = meterAt(meters, beat);
      const opening = index > 0 ? "" : [measure.left, endingOf(measure)].filter(Boolean).join(" ");
      return {
        beat,
        endBeat,
        isWhole: isWhole(measure, meters),
        ...pulsesOf(meter),
        pulsesEnd: begun.has(measure) ? beat + barLength(meter) : endBeat,
        opening: opening && `${opening} `,
        sign: signBetween(measure, line[index + 1]),
      };
    });
    lines.push(written);
  }
  const last = lines.at(-1)?.at(-1);
  if (last?.sign === "|") last.sign = "|]";
  return lines;
}

/** A pickup doesn't count, and no bar is left alone on the last line. */
function measuresInLines(
  measures: readonly NotatedMeasure[],
  meters: readonly MeterEntry[],
  begun: ReadonlySet<NotatedMeasure>,
): NotatedMeasure[][] {
  const counts = (measure: NotatedMeasure) => begun.has(measure) || isWhole(measure, meters);
  const lines: NotatedMeasure[][] = [];
  let whole = 0;
  let ahead = measures.filter(counts).length;
  for (const measure of measures) {
    if (lines.length === 0 || (whole === BARS_IN_LINE && ahead > 1)) {
      lines.push([]);
      whole = 0;
    }
    lines.at(-1)?.push(measure);
    if (!counts(measure)) continue;
    whole++;
    ahead--;
  }
  return lines;
}

/** Those that the next measure completes, or the pickup at the start, which belongs to no bar in front. */
function begunBars(
  measures: readonly NotatedMeasure[],
  meters: readonly MeterEntry[],
): ReadonlySet<NotatedMeasure> {
  const begun = new Set<NotatedMeasure>();
  for (const [index, measure] of measures.entries()) {
    const completes = (other: NotatedMeasure | undefined) =>
      other && isWhole({ ...measure, endBeat: measure.endBeat + other.endBeat - other.beat }, meters);
    const before = measures[index - 1];
    if (!before || begun.has(before)) continue;
    if (completes(measures[index + 1]) || completes(measures[0])) begun.add(measure);
  }
  return begun;
}

const isWhole = ({ beat, endBeat }: NotatedMeasure, meters: readonly MeterEntry[]) => {
  return Math.abs(endBeat - beat - barLength(meterAt(meters, beat))) <= SAME_BEAT;
};

function signBetween(measure: NotatedMeasure, next: NotatedMeasure | undefined): string {
  const sign = measure.right && next?.left ? "::" : (measure.right ?? next?.left ?? "|");
  const ending = endingOf(next);
  if (!ending) return sign;
  return sign === "|" || sign === ":|" ? sign + next?.ending : `${sign} ${ending}`;
}

const endingOf = (measure: NotatedMeasure | undefined) => (measure?.ending ? `[${measure.ending}` : "");

// ---------------------------------------------------------------- meters

/** Eighths go together in threes or in twos. Where one is left, as in 7/8, the first beat has three. */
function pulsesOf({ tsB, tsT }: Pick<MeterEntry, "tsB" | "tsT">): Pick<Bar, "pulse" | "pulses"> {
  const count = tsT < 8 ? 1 : tsB % 3 === 0 ? 3 : 2;
  return { pulse: (4 * count) / tsT, pulses: Math.floor(tsB / count) };
}
