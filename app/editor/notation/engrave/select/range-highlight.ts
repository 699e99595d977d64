/** Finds the engraved elements that stand for a part of the text. */
import type { ScoreElement } from "../elements/element";
import type { SystemElement } from "../elements/system";

interface Entry {
  element: ScoreElement;
  startChar: number;
  endChar: number;
  /** The furthest end of this entry and all in front of it. */
  reach: number;
}

export type RangeIndex = readonly Entry[];

export function indexByRange(systems: readonly SystemElement[]): RangeIndex {
  const entries: Entry[] = [];
  for (const { voices } of systems)
    for (const element of voices.flatMap((voice) => voice.children)) {
      const { startChar = -1, endChar = -1 } = element.abcelem;
      if (startChar >= 0) entries.push({ element, startChar, endChar, reach: endChar });
    }
  entries.sort((a, b) => a.startChar - b.startChar);
  let reach = 0;
  for (const entry of entries) {
    reach = Math.max(reach, entry.endChar);
    entry.reach = reach;
  }
  return entries;
}

/** The elements that `start` to `end` touches. A cursor also means the element that it stands behind. */
export function elementsInRange(entries: RangeIndex, start: number, end: number): ScoreElement[] {
  let low = 0;
  let high = entries.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((entries[middle]?.reach ?? 0) < start) low = middle + 1;
    else high = middle;
  }
  const found: ScoreElement[] = [];
  for (let place = low; place < entries.length; place++) {
    const entry = entries[place];
    if (!entry || entry.startChar >= end) break;
    const { element, startChar, endChar } = entry;
    const overlaps = end > startChar && start < endChar;
    if (overlaps || (start === end && end === endChar)) found.push(element);
  }
  return found;
}
