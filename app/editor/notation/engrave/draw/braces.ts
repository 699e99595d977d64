/** Draws the braces and brackets that join staves, with the name of the group. */
import { BOTTOM_LINE, STEP, TOP_LINE } from "../constants";
import type { BraceMark } from "../elements/marks";
import type { PaperRenderer } from "../renderer";
import { NO_RANGE, type SelectableList } from "../select/selectables";
import { formatPath, round2 } from "../svg/path";
import { paintPath } from "./primitives";
import { paintText } from "./texts";

/**
 * Turns a mark that joins staves into one filled path and registers it as a single selectable
 * element. The span runs from the top line of the first voice's staff to the bottom line of the
 * last one, and its lower end is written back to the mark as endY. bracePath or bracketPath builds
 * the outline from that span. With a header, the text and the path share one group, and that group
 * is registered instead of the bare path. The staves should have their absoluteY by then, since a
 * missing one counts as 0.
 */
export function paintBrace(
  renderer: PaperRenderer,
  mark: BraceMark,
  selectables: SelectableList,
): SVGGraphicsElement[] {
  const { paper, controller, foregroundColor } = renderer;
  const startStaff = mark.startVoice.staff;
  // Without an end voice the last continued voice decides, and without either the mark covers the
  // start staff alone.
  const endStaff = mark.endVoice?.staff ?? mark.lastContinuedVoice?.staff ?? startStaff;
  // Steps count upwards while y grows downwards, hence the subtraction.
  const top = (startStaff?.absoluteY ?? 0) - TOP_LINE * STEP;
  const bottom = (endStaff?.absoluteY ?? 0) - BOTTOM_LINE * STEP;
  mark.endY = bottom;

  if (mark.header) {
    const klass = "staff-extra voice-name";
    paper.openGroup({ klass: controller.classes.generate(klass), "data-name": mark.type });
    const lift = controller.getTextSize.baselineToCenter(mark.header, "voicefont", 0, 1);
    paintText(renderer, {
      x: renderer.padding.left,
      y: (top + bottom) / 2 - lift,
      text: mark.header,
      type: "voicefont",
      klass,
      anchor: "start",
      centerVertically: true,
    });
  }
  let node: SVGGraphicsElement = paintPath(renderer, {
    path: mark.type === "brace" ? bracePath(mark.x, top, bottom) : bracketPath(mark.x, top, bottom),
    stroke: foregroundColor,
    fill: foregroundColor,
    klass: controller.classes.generate(mark.type),
    "data-name": mark.type,
  });
  if (mark.header) node = paper.closeGroup() ?? node;
  selectables.wrapSvgEl({ el_type: mark.type, ...NO_RANGE }, node);
  return [node];
}

/**
 * Two closed outlines, one for each half, meet at x at half the height. The dx are pixels and the
 * dy fractions of the height, so a taller brace stretches without getting wider. From 100 to 200,
 * the middle lies at y 150 and the ends at x + 7.5 and x + 6.6.
 */
function bracePath(x: number, top: number, bottom: number): string {
  const height = bottom - top;
  const outline = (dx: number[], dy: number[]) =>
    formatPath(
      "M %f %f C %f %f %f %f %f %f C %f %f %f %f %f %f z",
      ...dx.flatMap((offset, i) => [round2(x + offset), round2(top + (dy[i] ?? 0) * height)]),
    );
  return (
    outline([7.5, -8, 21, 0, 18.5, -10.5, 7.5], [0, 1 / 5.5, 1 / 3.14, 1 / 2, 1 / 2.93, 1 / 4.88, 0]) +
    outline([0, 17.5, -7.5, 6.6, -5, 20, 0], [1 / 2, 1 / 1.46, 1 / 1.22, 1, 1 / 1.19, 1 / 1.42, 1 / 2])
  );
}

function bracketPath(x: number, top: number, bottom: number): string {
  const left = x + STEP;
  const width = 0.75 * STEP;
  const overhang = 0.75 * STEP;
  // The overhang counts twice because the bar sticks out at both ends: a span of 40 steps gives a
  // bar of 41.5.
  const length = bottom - top + 2 * overhang;
  const reach = 2 * STEP;
  const bar = formatPath(
    "M %f %f l %f %f l %f %f l %f %f z",
    left,
    top - overhang,
    0,
    length,
    width,
    0,
    0,
    -length,
  );
  /** The curved end, upwards with 1 and downwards with -1. */
  const hook = (y: number, up: 1 | -1) =>
    formatPath(
      "M %f %f q %f %f %f %f q %f %f %f %f z",
      left + width,
      y,
      0.6 * reach,
      up * 0.2 * STEP,
      reach,
      -up * STEP,
      -0.1 * reach,
      up * 0.3 * STEP,
      -reach,
      up * 2 * STEP,
    );
  // Each hook leaves the bar's outer corner and returns one step further in, so its closing edge
  // lies along the bar and leaves no gap.
  return bar + hook(top - overhang, 1) + hook(bottom + overhang, -1);
}
