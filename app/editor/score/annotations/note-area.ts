/** Where a drawn note or rest stands. Interface pixels. */
import { uiRect } from "../../platform";
import type { Area } from "./free-place";
import { headGlyphs, noteGlyphs } from "./note-glyphs";

export const noteArea = (group: Element): Area => areaOf(noteGlyphs(group));
export const headArea = (group: Element): Area => areaOf(headGlyphs(group));

/**
 * The smallest box around all the glyphs. The list has at least the group itself, since both
 * lookups fall back to it; for an empty one Math.min would give Infinity.
 */
function areaOf(glyphs: readonly Element[]): Area {
  const rects = glyphs.map(uiRect);
  return {
    left: Math.min(...rects.map(({ left }) => left)),
    right: Math.max(...rects.map(({ right }) => right)),
    top: Math.min(...rects.map(({ top }) => top)),
    bottom: Math.max(...rects.map(({ bottom }) => bottom)),
  };
}
