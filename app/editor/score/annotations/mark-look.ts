/** How marks look, wherever they are drawn: on the page, in files and in lessons. */
import type { AnnotationType } from "../../state/annotations";

/** Words are written like those in a printed score, numbers and letters stand upright. */
export function markFont(
  type: AnnotationType,
): Pick<CSSStyleDeclaration, "fontFamily" | "fontStyle" | "fontWeight"> {
  const isUpright = type === "fingering" || type === "section";
  return {
    fontFamily: 'Georgia, "Liberation Serif", serif',
    fontStyle: isUpright ? "normal" : "italic",
    fontWeight: isUpright ? "700" : "400",
  };
}

/** Of a circle, for each pixel of the mark's size. */
export const CIRCLE_DIAMETER = 1.6;
/** Percent of a usual sheet; a higher highlight would hide the music. */
export const HIGHEST_HIGHLIGHT = 12;
/** Signs that few fonts have → the icon of the tool that places them. */
const SIGN_ICONS: ReadonlyMap<string, string> = new Map([
  ["\u{1d110}", "fermata"],
  ["\u{1d122}", "breath"],
  ["\u{1d10d}", "figure"],
  ["\u{23d3}", "shortlong"],
  ["\u{1d19d}", "stroke"],
  ["\u{1d197}", "turn"],
]);
/** Pixels at which the icons are drawn. */
export const ICON_SIZE = 16;

/** The icon that stands for the text of a mark. */
export const signIcon = (text: string): string | undefined => SIGN_ICONS.get(text);

export const HIGHLIGHT_WIDTH = 10;
export const HIGHLIGHT_HEIGHT = 3;
