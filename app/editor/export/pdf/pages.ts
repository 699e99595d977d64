/** How the score is laid onto A4 pages. Lengths are units of the drawing; `scale` makes millimetres of them. */
import { Refusal } from "../../languages/refusal";
import type { Extent } from "../score/systems";

/** Millimetres. */
export const MARGIN = 12;
const INNER_WIDTH = 186;
const INNER_HEIGHT = 273;

/** Around the tallest system. */
const AIR = 16;
/** Of the system below it. Longer texts may have a page of their own. */
const HIGHEST_TITLE = 0.25;
/** Between the end of a page and the system that begins the next one. */
const GAP = 8;
/** What begins so near to the top of a page stays there, even when it doesn't fit. */
const NEAR_TOP = 10;
const MOST_PAGES = 1000;
const ROUNDING = 1e-7;

/** With air around it. The first system keeps its title above it. */
export function tallestSystem(systems: readonly Extent[]): number {
  const heights = systems.map(({ top, bottom }, index) => {
    const height = bottom - top;
    return (index === 0 && top < height * HIGHEST_TITLE ? bottom : height) + AIR;
  });
  return heights.reduce((most, height) => Math.max(most, height), 1);
}

/** One scale for all pages: the whole width and the tallest system fit. `room` for that many widths is on a page. */
export function pdfScale(width: number, systems: readonly Extent[]) {
  const scale = Math.min(INNER_WIDTH / width, INNER_HEIGHT / tallestSystem(systems));
  return { scale, capacity: INNER_HEIGHT / scale, room: INNER_WIDTH / width / scale };
}

/**
 * Where each page begins, and the end of the last one. `blocks` stay whole when a page can hold them; they come from
 * top to bottom.
 */
export function pdfPageCuts(height: number, capacity: number, blocks: readonly Extent[]): number[] {
  const cuts = [0];
  for (let start = 0; start < height - ROUNDING; ) {
    if (cuts.length > MOST_PAGES) throw new Refusal("PDF would exceed 1000 pages");
    let end = Math.min(height, start + capacity);
    let above = start;
    for (const { top, bottom } of end < height ? blocks : []) {
      if (top >= end - 1) break;
      if (bottom > end - 1 && top > start + NEAR_TOP) {
        // A page with nothing on it would only be the room between two systems.
        if (above === start && start > 0) cuts.pop();
        end = Math.max(start + NEAR_TOP, edgeAbove(top, above));
        break;
      }
      above = Math.max(above, bottom);
    }
    cuts.push(end);
    start = end;
  }
  return cuts;
}

/** Blocks may stand closer than the gap: neither may lose anything to it. `above` is where the upper one ends. */
const edgeAbove = (top: number, above: number) => Math.max(top - GAP, Math.min(top, above));

/** The drawing in strips, so that whoever makes the pages can part it: one for each block, with the room below it. */
export function stripsOf(height: number, blocks: readonly Extent[]): Extent[] {
  const strips: Extent[] = [];
  let start = 0;
  let above = blocks[0] ?? { top: 0, bottom: height };
  for (const block of blocks) {
    const edge = edgeAbove(block.top, above.bottom);
    const isBeside = block.top < (above.top + above.bottom) / 2 || block.bottom <= above.bottom;
    if (block.bottom > above.bottom) above = block;
    if (isBeside || edge <= start || edge >= height) continue;
    strips.push({ top: start, bottom: edge });
    start = edge;
  }
  return [...strips, { top: start, bottom: height }];
}

/** Systems and texts, each with the marks that stand in it or nearest to it. */
export function wholeBlocks(
  systems: readonly Extent[],
  texts: readonly Extent[],
  marks: readonly Extent[],
): Extent[] {
  const places = [...systems, ...texts];
  const blocks = places.map(({ top, bottom }) => ({ top, bottom }));
  for (const mark of marks) {
    const distances = places.map((place) => Math.max(0, place.top - mark.bottom, mark.top - place.bottom));
    const nearest = blocks[distances.indexOf(Math.min(...distances))];
    if (!nearest) continue;
    nearest.top = Math.min(nearest.top, mark.top);
    nearest.bottom = Math.max(nearest.bottom, mark.bottom);
  }
  return blocks.sort((one, other) => one.top - other.top);
}
