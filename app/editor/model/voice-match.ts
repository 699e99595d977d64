/** Who plays the voices of a music: what tells them from each other, and finds them in another music. */
import type { MusicModel, Track } from "./model-types";

/**
 * Who plays a voice. He stays the same while it gets another name, number or place, and where a text and a MIDI file
 * take each other's place.
 */
export interface Musician {
  /** The first one of his MIDI track: what is set for that one holds for him, too, when he joins. */
  readonly leader: Musician | undefined;
}

export interface Voices extends Pick<MusicModel, "source"> {
  readonly tracks: readonly Pick<Track, "voiceId">[];
}

/** For each track a name that holds while the text around its voice changes. An overlay has the voice of the track before. */
export function voiceKeys({ source, tracks }: Voices): string[] {
  const counts = new Map<string, number>();
  return tracks.map(({ voiceId }) => {
    const count = counts.get(voiceId) ?? 0;
    counts.set(voiceId, count + 1);
    return `${source} ${count} ${voiceId}`;
  });
}

/** What a voice is called when nobody has named it. */
export const unnamedVoice = (voiceId: string) => `Voice ${voiceId}`;

type NamedVoice = Pick<Track, "voiceId" | "name">;

/** For voices of two tunes. A number is no name beside one that somebody gave: each tune has a first voice. */
export function isNamesake(one: NamedVoice, other: NamedVoice): boolean {
  // Its overlays are numbered behind it.
  const named = [one, other].filter(({ voiceId, name }) => !name.startsWith(unnamedVoice(voiceId)));
  if (named.length === 2) return one.name === other.name;
  return one.voiceId === other.voiceId && (named.length === 0 || !/^\d+$/.test(one.voiceId));
}

/**
 * For each voice of a transcription the place of its MIDI track, as far as names tell it: a track, or a hand of it, has
 * that of its instrument. Voices with other names came later.
 */
export function guessTracks(
  tracks: readonly Pick<Track, "name">[],
  voices: readonly Pick<Track, "name" | "leader">[],
): (number | undefined)[] {
  const names = tracks.map((track) => wordsOf(track.name));
  let last = { place: -1, name: "" };
  const find = (written: string): number | undefined => {
    const name = wordsOf(written);
    const next = (wanted: string) => names.indexOf(wanted, last.place + 1);
    const isOtherHand = name !== last.name && name.replace(/\bLH\b/, "RH") === last.name;
    const places = [next(name), isOtherHand ? last.place : -1, next(name.replace(/ \([LR]H\)$/, ""))];
    const place = places.find((found) => found >= 0);
    if (place !== undefined) last = { place, name };
    return place;
  };
  const found: (number | undefined)[] = [];
  for (const { name, leader } of voices) found.push(leader === undefined ? find(name) : found[leader]);
  return found;
}

/** A field can't hold all signs of a name. */
const wordsOf = (name: string) => name.match(/[\p{L}\p{N}()]+/gu)?.join(" ") ?? "";
