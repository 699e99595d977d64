/** How long the measures of a score last: as the meter says, or as long as their notes. */
import { type Beats, SAME_BEAT } from "../../model/units";
import type { BarMarks } from "./reading";

/** The longest that any part has it. */
export interface MeasureSpan {
  reached: Beats;
  /** What the meter asks for; 0 where the file leaves it to the notes, as in a pickup. */
  whole: Beats;
}

/**
 * A measure that lacks something is filled up, unless a pickup completes it: behind it, or where the music goes back to at a
 * repeat sign and at the end.
 */
export function measureLengths(spans: readonly MeasureSpan[], bars: readonly BarMarks[]): Beats[] {
  /** Where the music goes back to. */
  let start = 0;
  return spans.map(({ reached, whole }, index) => {
    const { left, right } = bars[index] ?? {};
    const next = index + 1;
    if (left) start = index;
    const followers = right || next === spans.length ? [next, start] : [next];
    const isCompletedAt = (place: number) => {
      const pickup = spans[place];
      return pickup?.whole === 0 && Math.abs(reached + pickup.reached - whole) <= SAME_BEAT;
    };
    if (right && !bars[next]?.ending) start = next;
    return reached > 0 && followers.some(isCompletedAt) ? reached : Math.max(reached, whole);
  });
}
