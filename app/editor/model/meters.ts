/** Which meter holds where, and how long its bars are. */
import type { MeterEntry, NotatedModel } from "./model-types";
import { firstIndex } from "./planner/timeline";
import { type Beats, SAME_BEAT } from "./units";

/** Numerator and denominator. */
type Meter = Pick<MeterEntry, "tsB" | "tsT">;

export const metersOf = ({ meterMap = [], tsB = 4, tsT = 4 }: NotatedModel): readonly MeterEntry[] =>
  meterMap.length > 0 ? meterMap : [{ beat: 0, tsB, tsT }];

export function meterAt(meters: readonly MeterEntry[], beat: Beats): MeterEntry {
  const next = firstIndex(meters.length, (index) => (meters[index]?.beat ?? 0) > beat + SAME_BEAT);
  return meters[Math.max(0, next - 1)] ?? { beat: 0, tsB: 4, tsT: 4 };
}

export const barLength = ({ tsB, tsT }: Meter): Beats => (4 * tsB) / tsT;

/** Beats of three, as in 6/8. */
export const isCompound = ({ tsB, tsT }: Meter) => tsT >= 8 && tsB > 3 && tsB % 3 === 0;
