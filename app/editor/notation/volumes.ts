/** How loud the dynamic marks are. */
import type { VoiceElement } from "./elements";
import type { BeatVolumes } from "./sequence/stream";

/**
 * Ordered from quiet to loud, and the order counts: with both "p" and "f" on one element, the
 * lookup below stops at "p" and gives [60, 50, 35, 1].
 */
const MARKS: readonly (readonly [name: string, volumes: Readonly<BeatVolumes>])[] = [
  ["pppp", [15, 10, 5, 1]],
  ["ppp", [30, 20, 10, 1]],
  ["pp", [45, 35, 20, 1]],
  ["p", [60, 50, 35, 1]],
  ["mp", [75, 65, 50, 1]],
  ["mf", [90, 80, 65, 1]],
  ["f", [105, 95, 80, 1]],
  ["ff", [120, 110, 95, 1]],
  ["fff", [127, 125, 110, 1]],
  ["ffff", [127, 125, 110, 1]],
];

/** False for marks such as "sfz", which stand for a single note. */
export const isLoudnessMark = (name: string): boolean => MARKS.some(([mark]) => mark === name);

/**
 * An absent element, one of another type and one without decorations give an empty list, so
 * callers can search it unchecked.
 */
export function decorationsOf(element: VoiceElement | undefined): readonly string[] {
  const takesMarks = element?.el_type === "note" || element?.el_type === "bar";
  return (takesMarks && element.decoration) || [];
}

/**
 * Undefined means that the element changes nothing: "sfz" alone matches no entry.
 */
export function markedVolumes(element: VoiceElement | undefined): Readonly<BeatVolumes> | undefined {
  const decorations = decorationsOf(element);
  return MARKS.find(([name]) => decorations.includes(name))?.[1];
}
