/** Whom track numbers mean: those of the mixer, and those by which piano roll and tracker know the voice that they edit. */
import type { MusicModel } from "../model/model-types";
import type { Musician } from "../model/voice-match";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { musiciansOf, type Players } from "./musicians";

let players: Players = [];

/** Whose voice a cursor has lost while somebody writes its name anew, and the track where it stands meanwhile. */
interface Lost {
  readonly musicians: readonly Musician[];
  readonly track: number;
}

let lost: { readonly edited?: Lost | undefined; readonly atCursor?: Lost | undefined } = {};

/** Who has the cursors. */
interface Chosen {
  readonly edited: readonly Musician[];
  readonly atCursor: readonly Musician[];
}

const NOBODY: Chosen = { edited: [], atCursor: [] };

/** In the tunes of the book that are out of sight. */
const left = new WeakMap<Players, Chosen>();
let shownTune: number | undefined;

/**
 * From now on they are those of this music, which is the one that plays and that the grids show. The cursors go along with
 * their voices; in another tune they go where they were there, or to its first voice. While the music isn't known, the
 * numbers stay as they are.
 */
export function numberTracks(music: MusicModel | undefined): Players {
  const next = music ? musiciansOf(music) : players;
  const isOtherTune = music?.source === "abc" && music.index !== shownTune;
  if (isOtherTune) shownTune = music.index;
  if (next === players) return players;
  const present = {
    edited: musiciansUnder(pianoRoll.prSelectedTrack, lost.edited),
    atCursor: musiciansUnder(tracker.tkCursorTrack, lost.atCursor),
  };
  if (isOtherTune) left.set(players, present);
  const { edited, atCursor } = isOtherTune ? (left.get(next) ?? NOBODY) : present;
  players = next;
  pianoRoll.prSelectedTrack = trackOf(edited);
  tracker.tkCursorTrack = trackOf(atCursor);
  lost = { edited: lostBy(edited), atCursor: lostBy(atCursor) };
  if ((lost.edited || lost.atCursor) && !NAMELESS.test(music?.abc ?? "")) lost = {};
  return players;
}

const NAMELESS = /(?:^|\[)V:[ \t]*(?:\]|$)/m;

/** Nobody has moved the cursor meanwhile. */
const musiciansUnder = (track: number, away: Lost | undefined) =>
  away?.track === track ? away.musicians : musiciansAt(track);

const lostBy = (musicians: readonly Musician[]): Lost | undefined =>
  findTrack(musicians) < 0 ? { musicians, track: trackOf(musicians) } : undefined;

export const musiciansAt = (track: number): readonly Musician[] => players[track] ?? [];

/** The first track in which one of them plays, else the first of all. */
export const trackOf = (musicians: readonly Musician[]): number => Math.max(0, findTrack(musicians));

const findTrack = (musicians: readonly Musician[]) =>
  players.findIndex((others) => others.some((musician) => musicians.includes(musician)));
