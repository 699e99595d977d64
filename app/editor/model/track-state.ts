/** Keeps mixer, visibility and cursors with their voices when the voices of a tune get other numbers. */
import type { Track } from "./model-types";

/** What the page keeps by track number. `Mixer` is one voice's entry of the mixer. */
export interface TrackState<Mixer> {
  voiceStates: Record<string, Mixer>;
  prTrackVisibility: Record<string, boolean>;
  prSelectedTrack: number | undefined;
  tkCursorTrack: number;
}

type NumberedVoice = Pick<Track, "index" | "voiceId">;

/** A new record; entries of voices that are gone are left out, and cursors on them go to the first track. */
export function remapTrackState<Mixer>(
  state: TrackState<Mixer>,
  before: readonly NumberedVoice[],
  after: readonly NumberedVoice[],
): TrackState<Mixer> {
  const newIndexes = matchTracks(before, after);
  const firstTrack = after[0]?.index;
  const remapped = <Entry>(entries: Readonly<Record<string, Entry>>): Record<string, Entry> =>
    Object.fromEntries(
      Object.entries(entries).flatMap(([track, entry]) => {
        const index = newIndexes.get(Number(track));
        return index === undefined ? [] : [[index, entry]];
      }),
    );
  return {
    voiceStates: remapped(state.voiceStates),
    prTrackVisibility: remapped(state.prTrackVisibility),
    prSelectedTrack: newIndexes.get(state.prSelectedTrack ?? 0) ?? firstTrack,
    tkCursorTrack: newIndexes.get(state.tkCursorTrack) ?? firstTrack ?? 0,
  };
}

/** Old to new index. An overlay has the voice of the track before it, so voices are counted as well. */
function matchTracks(before: readonly NumberedVoice[], after: readonly NumberedVoice[]): Map<number, number> {
  const places = new Map(countVoices(after));
  return new Map(
    countVoices(before).flatMap(([place, index]) => {
      const match = places.get(place);
      return match === undefined ? [] : [[index, match]];
    }),
  );
}

function countVoices(tracks: readonly NumberedVoice[]): [place: string, index: number][] {
  const counts = new Map<string, number>();
  return tracks.map(({ voiceId, index }) => {
    const count = counts.get(voiceId) ?? 0;
    counts.set(voiceId, count + 1);
    return [`${count} ${voiceId}`, index];
  });
}
