/** Where bars begin. Behind a pickup, or a bar that is longer than its meter, they don't keep to the meter's count. */
import { barLength, meterAt, metersOf } from "../meters";
import type { MusicModel, Slot } from "../model-types";
import { tuneSource } from "../tune-source";
import { type Beats, SAME_BEAT } from "../units";
import { isSame, slotAt } from "./timeline";

/** What stands in front of the first bar line is a bar, however short. No other voice goes on there. */
export const endsPickup = ({ abc = "", tracks }: MusicModel, slot: Slot): boolean =>
  isSame(slot.beat, slot.inBar ?? 0) &&
  /^\s*\|/.test(abc.slice(slot.end)) &&
  !tracks.some(({ slots = [] }) => goesOn(slotAt(slots, slot.endBeat), slot.endBeat));

const goesOn = (slot: Slot | undefined, beat: number) =>
  slot !== undefined && slot.endBeat > beat + SAME_BEAT && beat - slot.beat + (slot.inBar ?? 0) > SAME_BEAT;

/** The start of the bar that a beat lies in. `slot` is the last one that begins before it: the beat may lie far behind. */
export function barStartAt(model: MusicModel, slot: Slot, beat: Beats): Beats {
  const bar = slot.beat - (slot.inBar ?? 0);
  const isBehind = beat > slot.endBeat - SAME_BEAT;
  if (!isBehind && !slot.element?.rest?.type.includes("multimeasure")) return bar;
  const length = isFree(model) ? Number.POSITIVE_INFINITY : barLength(meterAt(metersOf(model), beat));
  const isFull = slot.endBeat - bar > length - SAME_BEAT || endsPickup(model, slot);
  const start = isBehind && isFull ? slot.endBeat : bar;
  const bars = Math.floor((beat - start) / length + SAME_BEAT);
  return bars > 0 ? start + length * bars : start;
}

/** Without a meter bars end only where somebody sets a bar line. */
const isFree = ({ abc = "", index, meterMap = [] }: MusicModel) =>
  meterMap.length === 0 &&
  tuneSource(abc, index).fields.some(({ tag, value }) => tag === "M" && /^\s*none\b/.test(value));
