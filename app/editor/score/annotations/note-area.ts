/** Where a drawn note or rest stands, without the chord symbols and words that are drawn with it. */
import { uiRect } from "../../platform";
import type { Area } from "./free-place";

/** In interface pixels, with its stem and flag; `group` holds all that is drawn of it. */
export function noteArea(group: Element): Area {
  return areaOf(group.querySelectorAll("path")) ?? uiRect(group);
}

/** A new chord symbol, another verse or a stem that turns leaves the heads where they are. */
export function headArea(group: Element): Area {
  return areaOf(group.querySelectorAll(".ravix-notehead")) ?? noteArea(group);
}

function areaOf(glyphs: Iterable<Element>): Area | undefined {
  const rects = Array.from(glyphs, uiRect);
  if (rects.length === 0) return undefined;
  return {
    left: Math.min(...rects.map(({ left }) => left)),
    right: Math.max(...rects.map(({ right }) => right)),
    top: Math.min(...rects.map(({ top }) => top)),
    bottom: Math.max(...rects.map(({ bottom }) => bottom)),
  };
}
