/** Where a pickup ends. */
import type { MusicModel, Slot } from "../model-types";
import { SAME_BEAT } from "../units";
import { isSame, slotAt } from "./timeline";

/** What stands in front of the first bar line is a bar, however short. No other voice goes on there. */
export const endsPickup = ({ abc = "", tracks }: MusicModel, slot: Slot): boolean =>
  isSame(slot.beat, slot.inBar ?? 0) &&
  /^\s*\|/.test(abc.slice(slot.end)) &&
  !tracks.some(({ slots = [] }) => goesOn(slotAt(slots, slot.endBeat), slot.endBeat));

const goesOn = (slot: Slot | undefined, beat: number) =>
  slot !== undefined && slot.endBeat > beat + SAME_BEAT && beat - slot.beat + (slot.inBar ?? 0) > SAME_BEAT;
