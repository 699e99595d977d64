/** A MIDI file without the tracks that hold no notes, and without those that the user has left out. */
import { trackName } from "../../model/midi-model";
import type { TrackConfig } from "../../model/writer/lanes";
import type { RemovedTrack } from "../../state/imports";
import type { MidiFile, MidiTrack } from "./midi-file";

/** By the track's place in the file. A track without one is taken. */
export type TrackConfigs = readonly (TrackConfig | undefined)[];

export interface PrunedMidi {
  midi: MidiFile;
  /** Of the tracks that are left. */
  configs: TrackConfig[];
  removed: RemovedTrack[];
  /** Where each track that is left stood before. */
  trackMap: number[];
}

/** What gave the file its length, and controllers of a channel that is left, stay. The input isn't changed. */
export function cleanupImportedMidi(original: MidiFile, configs: TrackConfigs = []): PrunedMidi {
  const pruned: PrunedMidi = { midi: original.copy(), configs: [], removed: [], trackMap: [] };
  const kept: MidiTrack[] = [];
  const silent: MidiTrack[] = [];
  let end = 0;
  for (const [index, track] of pruned.midi.tracks.entries()) {
    // Its place is about to change.
    track.name = trackName(track.name, index);
    const isWanted = configs[index]?.include !== false;
    const isEmpty = track.notes.length === 0;
    if (isWanted) end = Math.max(end, track.endOfTrackTicks ?? 0);
    if (isWanted && !isEmpty) {
      kept.push(track);
      pruned.configs.push({ ...configs[index], include: true });
      pruned.trackMap.push(index);
    } else {
      if (isWanted) silent.push(track);
      pruned.removed.push({ index, name: track.name, empty: isEmpty });
    }
  }
  for (const track of silent) moveControllers(track, kept);
  if (kept[0]) kept[0].endOfTrackTicks = end;
  pruned.midi.tracks = kept;
  return pruned;
}

/** Tracks of one channel share their controllers, so the first of them can hold them all. */
function moveControllers(track: MidiTrack, kept: readonly MidiTrack[]): void {
  const heir = kept.find(({ channel }) => channel === track.channel);
  if (!heir) return;
  for (const [number, changes] of Object.entries(track.controlChanges)) {
    heir.controlChanges[number] = [...(heir.controlChanges[number] ?? []), ...changes];
  }
  heir.pitchBends = [...heir.pitchBends, ...track.pitchBends];
}
