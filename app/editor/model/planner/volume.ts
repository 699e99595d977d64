/** The inline field that sets the volume of the note behind it, and of no other. */
import { Refusal } from "../../languages/refusal";
import type { Slot } from "../model-types";
import type { TextPatch } from "../text-patches";

const LOUDEST = 127;
/** Velocities that differ by less come from rounding. */
export const SAME_VELOCITY = 1e-6;

export function volumeField(volume: number): string {
  return `[I:MIDI vol ${volume}]`;
}

/** The written volume, from 0 to 127, that gives the velocity. An accent at the start of the slot adds its own. */
export function editedRawVolume(
  velocity: number,
  { element }: Pick<Slot, "element">,
  atSlotStart: boolean,
): number {
  const wanted = Math.round(velocity * LOUDEST);
  if (!atSlotStart || !element?.decoration?.includes("accent")) return wanted;
  for (let volume = 0; volume <= LOUDEST; volume++) {
    if (Math.min(LOUDEST, Math.round(volume * 1.5)) === wanted) return volume;
  }
  throw new Refusal(
    "This velocity cannot retain the existing accent exactly. Edit the accent or use another velocity.",
  );
}

/** Where the volume fields directly in front of a note begin. A new volume takes their place. */
export function volumeStart(source: string, note: number): number {
  // A few fields at most: the text in front may be long.
  const before = source.slice(Math.max(0, note - 100), note);
  return note - (/(?:\[I:MIDI vol \d+\][ \t]*)+$/.exec(before)?.[0].length ?? 0);
}

export function volumePatch(source: string, slot: Slot, velocity: number): TextPatch {
  const end = slot.start ?? 0;
  return {
    start: volumeStart(source, end),
    end,
    text: volumeField(editedRawVolume(velocity, slot, true)),
  };
}
