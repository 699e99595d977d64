/** When the elements of a voice begin, and how long they last together. */
import type { VoiceElement } from "./elements";

/** Whole notes. Written positions of two voices may differ by the rounding of their sums. */
export const SAME_POSITION = 1e-6;

export interface TimedElement {
  element: VoiceElement;
  /** Whole notes from the first element on. */
  time: number;
}

export function timeElements(elements: readonly VoiceElement[]): { timed: TimedElement[]; length: number } {
  let length = 0;
  let factor = 1;
  const timed = elements.map((element) => {
    const placed = { element, time: length };
    if (element.el_type === "note") {
      if (element.startTriplet) factor = element.tripletMultiplier ?? 1;
      length += element.duration * factor;
      if (element.endTriplet) factor = 1;
    }
    return placed;
  });
  return { timed, length };
}
