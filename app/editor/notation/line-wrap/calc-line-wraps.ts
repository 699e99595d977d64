/** Decides, from the measured widths of a tune's measures, after which of them a line ends. */
import type { ParsedTune } from "../tune-record";
import { type LinePlan, planEvenLines, planFixedMeasures, planFreeForm } from "./planners";

/** One run of consecutive music lines, in layout units. */
export interface MeasuredSection {
  /** Where the first measure begins, behind clef and key signature. */
  left: number;
  measureWidths: number[];
  total: number;
}

/**
 * Numbers may also come as text, so each one is parsed before it is used.
 */
type NumberOption = number | string;

export interface WrapOptions {
  minSpacing?: NumberOption;
  minSpacingLimit?: NumberOption;
  maxSpacing?: NumberOption;
  lastLineLimit?: NumberOption;
  preferredMeasuresPerLine?: NumberOption;
}

interface WrappingOptions {
  staffwidth?: number;
  scale?: NumberOption;
  wrap?: WrapOptions;
}

/**
 * One try at dividing a section. Failed tries stay in the list to explain the result, but their
 * breaks are not used.
 */
interface WrapAttempt extends LinePlan {
  type: "Fixed Measures Per Line" | "Free Form" | "Optimize";
  preferredMeasuresPerLine?: number;
  failed?: boolean;
  reason?: string;
}

export interface WrapExplanation {
  widths: MeasuredSection;
  lineBreakPoint: number;
  /** No number without a largest spacing. */
  minLineSize: number;
  attempts: WrapAttempt[];
  staffWidth: number;
  minWidth: number;
}

/**
 * When reParse is false, the options come back untouched. Otherwise the line breaks, one list for
 * each section, take the place of "wrap".
 */
export interface LineWraps<Options> {
  reParse: boolean;
  explanation: string | WrapExplanation[];
  revisedParams: Options | (Omit<Options, "wrap"> & { lineBreaks: number[][] });
}

/** Longer sections are left as free form fills them. */
const mostMeasuresToEven = 24;

/** At least 1; none when the option isn't given or is no number. */
function spacing(option: NumberOption | undefined): number | undefined {
  // A missing option becomes "", which parses to NaN and so gives undefined, while "0.5" is raised
  // to 1.
  const value = Number.parseFloat(String(option ?? ""));
  return Number.isNaN(value) ? undefined : Math.max(1, value);
}

/**
 * The order of the attempts matters, as the caller takes the last one that didn't fail. A fixed
 * plan that succeeds ends the search; otherwise free form follows, and evening out builds on its
 * breaks.
 */
function planLines(
  widths: readonly number[],
  lineBreakPoint: number,
  preferredMeasuresPerLine: number,
): WrapAttempt[] {
  const attempts: WrapAttempt[] = [];
  if (preferredMeasuresPerLine > 0) {
    const fixed = planFixedMeasures(widths, lineBreakPoint, preferredMeasuresPerLine);
    attempts.push({ type: "Fixed Measures Per Line", preferredMeasuresPerLine, ...fixed });
    if (!fixed.failed) return attempts;
  }
  const free = planFreeForm(widths, lineBreakPoint);
  attempts.push({ type: "Free Form", ...free });
  if (free.lineBreaks.length > 0 && widths.length <= mostMeasuresToEven) {
    attempts.push({ type: "Optimize", ...planEvenLines(widths, lineBreakPoint, free) });
  }
  return attempts;
}

export function calcLineWraps<Options extends WrappingOptions>(
  _tune: ParsedTune,
  sections: readonly MeasuredSection[],
  options: Options,
): LineWraps<Options> {
  const { wrap = {}, ...others } = options;
  const staffWidth = options.staffwidth ?? 0;
  const first = sections[0];
  // Only the first section is compared with the staff. A missing staff width counts as 0.
  if (!first || staffWidth < first.left) {
    return {
      reParse: false,
      explanation: "Staff width is narrower than the margin",
      revisedParams: options,
    };
  }
  // A scale that is missing, 0 or no number counts as 1. The lower bound of 0.1 keeps the
  // divisions below from running towards infinity.
  const scale = Math.max(0.1, Number(options.scale) || 1);
  const minSpacing = spacing(wrap.minSpacing) ?? 1;
  // The 0.1 is taken off after the lower bound of 1 was applied, so the default is 0.9.
  const spacingLimit = spacing(wrap.minSpacingLimit) ?? minSpacing - 0.1;
  const maxSpacing = spacing(wrap.maxSpacing) ?? spacing(wrap.lastLineLimit) ?? Number.NaN;
  // Text without a leading number and negative counts become 0, which skips the fixed plan.
  const preferred = Math.max(0, Number.parseInt(String(wrap.preferredMeasuresPerLine ?? 0), 10) || 0);

  const explanation = sections.map((section): WrapExplanation => {
    const available = staffWidth - section.left;
    // With a staff width of 740, a left edge of 40, a spacing of 1.4 and a scale of 1, this is 700
    // / 1.4 = 500.
    const lineBreakPoint = available / minSpacing / scale;
    return {
      widths: section,
      lineBreakPoint,
      minLineSize: available / maxSpacing / scale,
      attempts: planLines(section.measureWidths, lineBreakPoint, preferred),
      staffWidth,
      minWidth: Math.round(available / spacingLimit / scale),
    };
  });
  const lineBreaks = explanation.map(
    ({ attempts }) => attempts.findLast((attempt) => !attempt.failed)?.lineBreaks ?? [],
  );
  return { reParse: true, explanation, revisedParams: { lineBreaks, ...others } };
}
