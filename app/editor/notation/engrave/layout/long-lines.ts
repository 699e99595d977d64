/** Parts the lines of music that turned out too long for the page. */
import { numberBars } from "../../bar-numbers";
import { isMusicLine, type MusicLine } from "../../elements";
import { partLine } from "../../line-wrap/part-line";
import { planEvenLines, planFreeForm } from "../../line-wrap/planners";
import type { ParsedTune } from "../../tune-record";
import { SystemElement, type VoiceColumn } from "../elements/system";
import type { PageMetrics } from "../types";
import { CLOSE_SPACING } from "./horizontal";
import { staffLeftEdge } from "./left-edge";
import { layOutVoices } from "./time-steps";

/** Whole notes. Sums of tuplet durations may differ by less and still mean the same time. */
const SAME_TIME = 1e-6;

/**
 * Parts every overfull line evenly, at bar lines that all its voices have. `build` engraves a line by itself. Answers
 * whether the tune has more lines now.
 */
export function partLongLines(
  page: PageMetrics,
  tune: Pick<ParsedTune, "lines" | "barNumbers">,
  staffWidth: number,
  build: (line: MusicLine) => SystemElement,
): boolean {
  const end = page.padding.left + staffWidth;
  const lines = tune.lines.flatMap((line) => {
    if (!isMusicLine(line) || !(line.staffGroup instanceof SystemElement && line.staffGroup.isOverfull))
      return line;
    const system = build(line);
    layOutVoices(CLOSE_SPACING, page.minPadding, system, staffLeftEdge(page, system));
    const pieces = partLine(line, planBreaks(system, end));
    if (pieces.length < 2) return line;
    const { firstMeasure } = line;
    if (firstMeasure) numberBars(pieces, tune.barNumbers ?? 0, new Map([[0, firstMeasure]]));
    return pieces;
  });
  const parted = lines.length > tune.lines.length;
  tune.lines = lines;
  return parted;
}

/** For each voice the bar lines that end a line. */
function planBreaks(system: SystemElement, end: number): number[][] {
  const start = musicStart(system);
  const bars = commonBars(system);
  const ends = [...bars.map(({ x }) => x), system.w];
  const widths = ends.map((x, index) => x - (ends[index - 1] ?? start));
  const free = planFreeForm(widths, end - start);
  const even = planEvenLines(widths, end - start, free);
  const { lineBreaks } = even.failed ? free : even;
  return system.voices.map((_, voice) => lineBreaks.flatMap((index) => bars[index]?.numbers[voice] ?? []));
}

/** Every piece repeats the clef and the key in front of this place. */
function musicStart({ voices, startx }: SystemElement): number {
  const first = voices[0]?.children.find(
    ({ type }) => type !== "staff-extra clef" && type !== "staff-extra key-signature",
  );
  return first?.x ?? startx;
}

interface CommonBar {
  x: number;
  /** Which one it is of each voice's bar lines; none in a voice that has ended. */
  numbers: (number | undefined)[];
}

/** Bar lines inside the line at which no voice is in the middle of a measure. */
function commonBars({ voices }: SystemElement): CommonBar[] {
  const timed = voices.map(timeBars);
  const longest = timed.reduce((one, other) => (other.end > one.end ? other : one));
  return [...longest.bars].flatMap(([time, { x }]) => {
    const isCommon = timed.every(({ bars, end }) => bars.has(time) || end <= time);
    if (!isCommon || time === 0 || time === longest.end) return [];
    return { x, numbers: timed.map(({ bars }) => bars.get(time)?.number) };
  });
}

/** By their time; of several at one time the first. */
function timeBars({ children }: VoiceColumn) {
  const bars = new Map<number, { number: number; x: number }>();
  let time = 0;
  let number = 0;
  for (const { type, duration, x } of children) {
    const moment = Math.round(time / SAME_TIME);
    if (type === "bar") {
      if (!bars.has(moment)) bars.set(moment, { number, x });
      number += 1;
    }
    time += duration;
  }
  return { bars, end: Math.round(time / SAME_TIME) };
}
