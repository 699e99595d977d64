/** Draws a mark into a score that leaves the editor, where no layer of the page can lie over it. */
import { el } from "../../platform/elements";
import type { Annotation } from "../../state/annotations";
import { addSvg } from "../svg";
import { CIRCLE_DIAMETER, ICON_SIZE, markFont, signIcon } from "./mark-look";
import type { UsualSheet } from "./usual-sheet";

const USUAL_SIZE = 14;
const USUAL_COLOR = "#333333";

/** In units of the drawing. */
export interface MarkPlace {
  readonly x: number;
  readonly y: number;
  /** The right edge of the drawing. */
  readonly end: number;
}

/**
 * The drawing stands in the page. `sheet` is that of its tune. What would reach over a side edge moves inside, so that
 * the music needn't become smaller for it.
 */
export function drawMark(
  group: SVGGElement,
  mark: Annotation,
  { x, y, end }: MarkPlace,
  sheet: UsualSheet,
): void {
  const { type, text } = mark;
  const color = /^#[\da-f]{6}$/i.test(mark.color) ? mark.color : USUAL_COLOR;
  const size = mark.size || USUAL_SIZE;
  const icon = signIcon(text);
  const inside = (width: number) => Math.max(width / 2, Math.min(x, end - width / 2));

  if (type === "highlight") {
    const { width, height } = sheet.extentOf(mark, mark.anchor);
    addSvg(group, "rect", {
      x,
      y,
      width: Math.min(width, end - x),
      height,
      fill: color,
      "fill-opacity": 0.18,
      stroke: color,
      "stroke-width": 1,
      rx: 2,
    });
  } else if (type === "circle") {
    // The line lies inside, as a border does.
    const diameter = CIRCLE_DIAMETER * size;
    const r = diameter / 2 - 1;
    addSvg(group, "circle", {
      cx: inside(diameter),
      cy: y,
      r,
      fill: "none",
      stroke: color,
      "stroke-width": 2,
    });
  } else if (icon) {
    const scale = size / ICON_SIZE;
    const transform = `translate(${inside(size) - size / 2} ${y - size / 2}) scale(${scale})`;
    addSvg(group, "path", { ...iconOutline(icon, group), transform, fill: color, stroke: "none" });
  } else {
    const written = addSvg(
      group,
      "text",
      {
        x,
        y,
        fill: color,
        stroke: "none",
        "font-size": size,
        "text-anchor": "middle",
        "dominant-baseline": "central",
      },
      text,
    );
    Object.assign(written.style, markFont(type));
    written.style.setProperty("fill", color, "important");
    // Its box may stand a little beside its middle.
    const { x: left, width } = written.getBBox();
    written.setAttribute("x", String(x + Math.max(-left, Math.min(0, end - left - width))));
  }
}

/** The style sheet has the icons of the page as clip paths. */
function iconOutline(icon: string, drawing: SVGElement): Record<"d" | "fill-rule", string> {
  const sample = el("span", { "data-icon": icon });
  drawing.ownerSVGElement?.after(sample);
  const { clipPath } = getComputedStyle(sample, "::before");
  sample.remove();
  const [, rule = "nonzero", d = ""] = /^path\((?:(\w+), )?"(.*)"\)$/.exec(clipPath) ?? [];
  return { d, "fill-rule": rule };
}
