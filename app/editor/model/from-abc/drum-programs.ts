/** Gives the drums of each voice the kit that the text names for them. */
import { PERCUSSION } from "../../notation/sequence/midi-settings";
import { DRUM_CHANNEL } from "../midi-channels";
import type { MusicModel, Track } from "../model-types";
import { lastAtOrBefore, type SourceField, tuneSource } from "../tune-source";

interface KitChange {
  start: number;
  program: number;
}

/** Changes the model in place. */
export function restoreWrittenDrumPrograms(
  model: MusicModel,
  fields: readonly SourceField[] = tuneSource(model.abc ?? "", model.index).fields,
): MusicModel {
  // Kits are worked out for all tracks before anything is changed, since `kitsOf` tells drums from
  // melody by the PERCUSSION mark that the loop below overwrites.
  const kits = kitsByVoice(fields);
  const changes = new Map(model.tracks.map((track) => [track.index, kitsOf(track, kits)]));
  // The last change at or before the place in the text counts; without one it is kit 0.
  const kitAt = (track: number, position = 0) =>
    lastAtOrBefore(changes.get(track) ?? [], position)?.program ?? 0;

  const firstPrograms = new Map<number, number>();
  for (const note of model.notes) {
    if (!note.isDrums) continue;
    note.program = kitAt(note.track, note.sourceStart);
    // Remembers the kit of the track's first drum note, which becomes the program of a drum track
    // below.
    if (!firstPrograms.has(note.track)) firstPrograms.set(note.track, note.program);
  }
  for (const track of model.tracks) {
    for (const slot of track.slots ?? []) {
      if (slot.program === PERCUSSION) slot.program = kitAt(track.index, slot.start);
    }
    if (track.isDrums) track.program = firstPrograms.get(track.index) ?? 0;
  }
  return model;
}

/** What a voice played before it came to its drums was no kit. */
function kitsOf({ voiceId, slots = [] }: Track, kits: ReadonlyMap<string, KitChange[]>): KitChange[] {
  // The start of the last melodic note, rests left out. With no such note, -1 lets changes from
  // place 0 on pass.
  const melodic = slots.findLast(({ rest, program }) => !rest && program !== PERCUSSION)?.start ?? -1;
  return kits.get(voiceId)?.filter(({ start }) => start > melodic) ?? [];
}

/** "MIDI program 10 25" names the channel, "MIDI program 25" fits any. */
function kitsByVoice(fields: readonly SourceField[]): Map<string, KitChange[]> {
  const kits = new Map<string, KitChange[]>();
  for (const { tag, value, voice, start } of fields) {
    const written = tag === "I" && /^MIDI\s+program\s+(?:(\d+)\s+)?(\d+)$/.exec(value.trim());
    if (!written) continue;
    // Channels are written from 1 but kept from 0, hence the added 1. "MIDI program 10 25" gives
    // channel 10 and kit 25; without a channel the drum channel is assumed.
    const [, channel = DRUM_CHANNEL + 1, kit] = written;
    const program = Number(kit);
    // Programs end at 127; a larger number is ignored, and the kit before it goes on.
    if (program > 127 || Number(channel) !== DRUM_CHANNEL + 1) continue;
    const changes = kits.get(voice) ?? [];
    changes.push({ start, program });
    kits.set(voice, changes);
  }
  return kits;
}
