/** Where lines end that hold a fixed number of measures (`%%barsperstaff`). */
import { isMusicLine, isNote, type ParsedLine } from "../elements";

/**
 * For each run of music lines, which a text or extra space ends, the indexes of the bar lines that end a line. Bar
 * lines without music in front of them close no measure.
 */
export function breaksEvery(measures: number, lines: readonly ParsedLine[]): number[][] {
  const runs: number[][] = [];
  let breaks: number[] | undefined;
  let bars = 0;
  let closed = 0;
  let hasMusic = false;
  for (const line of lines) {
    if (!isMusicLine(line)) {
      breaks = undefined;
      continue;
    }
    if (!breaks || line.vskip) {
      breaks = [];
      runs.push(breaks);
      [bars, closed, hasMusic] = [0, 0, false];
    }
    for (const element of line.staff[0]?.voices[0] ?? []) {
      if (isNote(element)) hasMusic = true;
      if (element.el_type !== "bar") continue;
      if (hasMusic) closed += 1;
      if (hasMusic && closed % measures === 0) breaks.push(bars);
      hasMusic = false;
      bars += 1;
    }
  }
  return runs;
}
