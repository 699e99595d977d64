/** After which bar lines the music lines of a tune end, where the lines of the text don't decide it. */
import { isMusicLine, isNote, type ParsedLine, type Voice } from "../elements";

/** The first voice of each run of music lines, which a text or extra space ends, line by line. */
function runsOfLines(lines: readonly ParsedLine[]): Voice[][] {
  const runs: Voice[][] = [];
  let run: Voice[] | undefined;
  for (const line of lines) {
    if (!isMusicLine(line)) {
      run = undefined;
      continue;
    }
    if (!run || line.vskip) {
      run = [];
      runs.push(run);
    }
    run.push(line.staff[0]?.voices[0] ?? []);
  }
  return runs;
}

/**
 * For each run of music lines, the indexes of the bar lines that end a line of so many measures (`%%barsperstaff`).
 * Bar lines without music in front of them close no measure.
 */
export function breaksEvery(measures: number, lines: readonly ParsedLine[]): number[][] {
  return runsOfLines(lines).map((run) => {
    const breaks: number[] = [];
    let bars = 0;
    let closed = 0;
    let hasMusic = false;
    for (const element of run.flat()) {
      if (isNote(element)) hasMusic = true;
      if (element.el_type !== "bar") continue;
      if (hasMusic) closed += 1;
      if (hasMusic && closed % measures === 0) breaks.push(bars);
      hasMusic = false;
      bars += 1;
    }
    return breaks;
  });
}

/**
 * The same for the breaks that are written into the music ("$"), and for the ends of the text's lines where they
 * count too. A break inside a measure waits for its bar line.
 */
export function writtenBreaks(lines: readonly ParsedLine[], atLineEnds: boolean): number[][] {
  return runsOfLines(lines).map((run) => {
    const breaks = new Set<number>();
    let bars = 0;
    let isInMeasure = false;
    let isDue = false;
    for (const voice of run) {
      for (const element of voice) {
        if (isNote(element)) isInMeasure = true;
        if (element.el_type === "break") isDue = true;
        if (element.el_type === "bar") {
          bars += 1;
          isInMeasure = false;
        }
        if (!isDue || isInMeasure) continue;
        breaks.add(bars - 1);
        isDue = false;
      }
      if (atLineEnds) breaks.add(bars - 1);
    }
    breaks.delete(-1);
    return [...breaks];
  });
}

/** Does any line hold a written break with music on both sides? */
export function hasInnerBreaks(lines: readonly ParsedLine[]): boolean {
  return runsOfLines(lines)
    .flat()
    .some((voice) => {
      const [first, last] = [voice.findIndex(isNote), voice.findLastIndex(isNote)];
      return voice.slice(first, last).some((element) => element.el_type === "break");
    });
}
