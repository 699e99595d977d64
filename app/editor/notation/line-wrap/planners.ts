/** Ways to share the measures of a section among lines. Breaks are indexes of the measures that end a line. */

export interface LinePlan {
  lineBreaks: number[];
  /** The width of each planned line. */
  totals: number[];
}

const widthOf = (widths: readonly number[]) => widths.reduce((total, width) => total + width, 0);

/** The last line's end is no break. */
function planWith(widths: readonly number[], lineBreaks: number[]): LinePlan {
  const ends = [...lineBreaks, widths.length - 1];
  const totals = ends.map((end, line) => widthOf(widths.slice((ends[line - 1] ?? -1) + 1, end + 1)));
  return { lineBreaks, totals };
}

/** Fills each line as far as it goes. A measure wider than that has a line to itself. */
export function planFreeForm(widths: readonly number[], lineBreakPoint: number): LinePlan {
  const lineBreaks: number[] = [];
  let total = 0;
  widths.forEach((width, measure) => {
    if (total > 0 && total + width > lineBreakPoint) {
      lineBreaks.push(measure - 1);
      total = 0;
    }
    total += width;
  });
  return planWith(widths, lineBreaks);
}

/** The same number of measures in each line; fails where a line would be too wide. */
export function planFixedMeasures(
  widths: readonly number[],
  lineBreakPoint: number,
  preferredMeasuresPerLine: number,
): LinePlan & { failed: boolean } {
  const lineBreaks: number[] = [];
  for (let end = preferredMeasuresPerLine - 1; end < widths.length - 1; end += preferredMeasuresPerLine) {
    lineBreaks.push(end);
  }
  const plan = planWith(widths, lineBreaks);
  return { ...plan, failed: plan.totals.some((total) => total > lineBreakPoint) };
}

const spread = ({ totals }: LinePlan) => Math.max(...totals) - Math.min(...totals);

/** Evens out the lines of `plan` by giving each about the same number of measures. */
export function planEvenLines(
  widths: readonly number[],
  lineBreakPoint: number,
  plan: LinePlan,
): LinePlan & { failed: boolean; reason?: string } {
  const lines = plan.totals.length;
  const even = planWith(
    widths,
    plan.lineBreaks.map((_, line) => Math.round(((line + 1) * widths.length) / lines) - 1),
  );
  const better = even.totals.every((total) => total <= lineBreakPoint) && spread(even) < spread(plan);
  return better ? { ...even, failed: false } : { ...even, failed: true, reason: "no better distribution" };
}
