/** The inline field that sets the volume of the note behind it, and of no other. */
import { Refusal } from "../../languages/refusal";
import { accented, volumeAt } from "../beat-accents";
import { meterAt, metersOf } from "../meters";
import type { MusicModel, Slot } from "../model-types";
import type { TextPatch } from "../text-patches";
import { type Beats, clamp } from "../units";
import { barStartAt } from "./pickup";
import { isSame, slotAt } from "./timeline";

const LOUDEST = 127;
/** Velocities that differ by less come from rounding. */
export const SAME_VELOCITY = 1e-6;

/** The volume, from 0 to 127, that a voice gives to its notes at a beat of the bar that begins at `barStart`. */
export function usualVolume(
  model: MusicModel,
  track: number,
  beat: Beats,
  barStart: Beats,
): number | undefined {
  const volumes = slotAt(model.tracks[track]?.slots ?? [], beat)?.volumes;
  if (!volumes) return undefined;
  const volume = volumeAt(volumes, beat - barStart, meterAt(metersOf(model), beat).tsT);
  return clamp(volume, 0, LOUDEST);
}

/** The same for a beat of which only the voice is known, also behind its written music. */
export function placeVolume(model: MusicModel, track: number, beat: Beats): number | undefined {
  const slot = slotAt(model.tracks[track]?.slots ?? [], beat);
  if (!slot) return undefined;
  const volume = usualVolume(model, track, beat, barStartAt(model, slot, beat));
  return volume !== undefined && isSame(slot.beat, beat) ? volumeIn(slot, volume) : volume;
}

/** For what begins with the slot. */
const volumeIn = ({ element }: Pick<Slot, "element">, volume: number) =>
  element?.decoration?.includes("accent") ? accented(volume) : volume;

/** Gives a note its velocity; nothing where its place does. An accent at the start of the slot adds its own. */
export function volumeField(
  velocity: number,
  slot: Pick<Slot, "element">,
  atSlotStart: boolean,
  usual?: number,
): string {
  const wanted = Math.round(velocity * LOUDEST);
  const givesWanted = (volume: number) => (atSlotStart ? volumeIn(slot, volume) : volume) === wanted;
  if (usual !== undefined && givesWanted(usual)) return "";
  for (let volume = 0; volume <= LOUDEST; volume++) {
    if (givesWanted(volume)) return `[I:MIDI vol ${volume}]`;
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

export function volumePatch(model: MusicModel, slot: Slot, velocity: number): TextPatch {
  const end = slot.start ?? 0;
  const start = volumeStart(model.abc ?? "", end);
  // Where no field is in its way, the usual volume didn't come through.
  const usual =
    start < end ? usualVolume(model, slot.track, slot.beat, slot.beat - (slot.inBar ?? 0)) : undefined;
  return { start, end, text: volumeField(velocity, slot, true, usual) };
}
