/** How the score is laid onto A4 pages. Lengths are units of the drawing; `scale` makes millimetres of them. */
import type { Extent } from "../score/systems";

/** Millimetres. */
export const MARGIN = 12;
const INNER_WIDTH = 186;
const INNER_HEIGHT = 273;

/** Around the tallest system. */
const AIR = 16;
/** Between the end of a page and the system that begins the next one. */
const GAP = 8;
/** What begins so near to the top of a page stays there, even when it doesn't fit. */
const NEAR_TOP = 10;
const MOST_PAGES = 1000;
const ROUNDING = 1e-7;

/** One scale for all pages: the whole width and the tallest system fit. */
export function pdfScale(width: number, systems: readonly Extent[]): { scale: number; capacity: number } {
  const tallest = systems.reduce((most, { top, bottom }) => Math.max(most, bottom - top + AIR), 1);
  const scale = Math.min(INNER_WIDTH / width, INNER_HEIGHT / tallest);
  return { scale, capacity: INNER_HEIGHT / scale };
}

/**
 * Where each page begins, and the end of the last one. `blocks` stay whole when a page can hold them; they come from
 * top to bottom.
 */
export function pdfPageCuts(height: number, capacity: number, blocks: readonly Extent[]): number[] {
  const cuts = [0];
  for (let start = 0; start < height - ROUNDING; ) {
    if (cuts.length > MOST_PAGES) throw new Error("PDF would exceed 1000 pages");
    let end = Math.min(height, start + capacity);
    let above = start;
    for (const { top, bottom } of end < height ? blocks : []) {
      if (top >= end - 1) break;
      if (bottom > end - 1 && top > start + NEAR_TOP) {
        // Blocks may stand closer than the gap: neither may lose anything to it.
        end = Math.max(start + NEAR_TOP, top - GAP, Math.min(top, above));
        break;
      }
      above = Math.max(above, bottom);
    }
    cuts.push(end);
    start = end;
  }
  return cuts;
}

/** Systems with the marks that reach into them, and the texts and other things that stand alone. */
export function wholeBlocks(systems: readonly Extent[], pieces: readonly Extent[]): Extent[] {
  const blocks = systems.map(({ top, bottom }) => ({ top, bottom }));
  const alone = pieces.filter(({ top, bottom }) => {
    const system = blocks.find((block) => block.top < bottom && top < block.bottom);
    if (!system) return true;
    system.top = Math.min(system.top, top);
    system.bottom = Math.max(system.bottom, bottom);
    return false;
  });
  return [...blocks, ...alone].sort((one, other) => one.top - other.top);
}
