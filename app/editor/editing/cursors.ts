/** Whom track numbers mean: those of the mixer, and those by which piano roll and tracker know the voice that they edit. */
import type { MusicModel } from "../model/model-types";
import type { Musician } from "../model/voice-match";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { musiciansOf, type Players } from "./musicians";

let players: Players = [];

/**
 * From now on they are those of this music, which is the one that plays and that the grids show. The cursors go along with
 * their voices. While it isn't known, the numbers stay as they are.
 */
export function numberTracks(music: MusicModel | undefined): Players {
  const next = music ? musiciansOf(music) : players;
  if (next === players) return players;
  const edited = musiciansAt(pianoRoll.prSelectedTrack);
  const atCursor = musiciansAt(tracker.tkCursorTrack);
  players = next;
  pianoRoll.prSelectedTrack = trackOf(edited);
  tracker.tkCursorTrack = trackOf(atCursor);
  return players;
}

export const musiciansAt = (track: number): readonly Musician[] => players[track] ?? [];

/** The first track in which one of them plays, else the first of all. */
export function trackOf(musicians: readonly Musician[]): number {
  return Math.max(
    0,
    players.findIndex((others) => others.some((musician) => musicians.includes(musician))),
  );
}
