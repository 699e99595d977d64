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

/** A first bar whose meter lasts no longer, and is shorter than the next one, is a pickup to that one. */
export function withoutPickup(meters: readonly MeterEntry[]): readonly MeterEntry[] {
  const [pickup, first, ...others] = meters;
  if (!pickup || !first || Math.abs(first.beat - barLength(pickup)) > SAME_BEAT) return meters;
  return barLength(pickup) < barLength(first) ? [{ ...first, beat: 0 }, ...others] : meters;
}

/** Beats of three, as in 6/8. */
export const isCompound = ({ tsB, tsT }: Meter) => tsT >= 8 && tsB > 3 && tsB % 3 === 0;
