/** Finds what lasts at a moment, fast enough for every frame of a long piece. */
import { SAME_TIME } from "../core/rows";

export interface Timeline<Item> {
  /** In the order of their starts. */
  activeAt(time: number): Item[];
  /** The last one that has started, over or not; before all of them the first. */
  reachedAt(time: number): Item | undefined;
}

/** So many items are passed over at once when all of them have ended. */
const BLOCK = 64;

export function timeline<Item extends { readonly time: number }>(
  items: readonly Item[],
  endOf: (item: Item) => number,
): Timeline<Item> {
  const sorted = items.toSorted((one, other) => one.time - other.time);
  const latestEnds: number[] = [];
  const blockEnds: number[] = [];
  for (const [place, item] of sorted.entries()) {
    const end = endOf(item);
    const block = Math.floor(place / BLOCK);
    latestEnds.push(Math.max(latestEnds.at(-1) ?? Number.NEGATIVE_INFINITY, end));
    blockEnds[block] = Math.max(blockEnds[block] ?? Number.NEGATIVE_INFINITY, end);
  }

  /** How many have started. */
  function startedAt(time: number): number {
    let [low, high] = [0, sorted.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((sorted[middle]?.time ?? 0) <= time + SAME_TIME) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  return {
    activeAt(time) {
      const moment = time + SAME_TIME;
      const found: Item[] = [];
      let place = startedAt(time) - 1;
      while (place >= 0 && (latestEnds[place] ?? 0) > moment) {
        const isBlockOver =
          place % BLOCK === BLOCK - 1 && (blockEnds[Math.floor(place / BLOCK)] ?? 0) <= moment;
        const item = sorted[place];
        if (!isBlockOver && item && endOf(item) > moment) found.push(item);
        place -= isBlockOver ? BLOCK : 1;
      }
      return found.reverse();
    },
    reachedAt: (time) => sorted[Math.max(0, startedAt(time) - 1)],
  };
}
