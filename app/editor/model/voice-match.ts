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

/**
 * For each voice of a transcription the place of its MIDI track, as far as names tell it: only the first voice of a track,
 * or of a hand of it, has its name. Voices with names of their own came later.
 */
export function guessTracks(
  tracks: readonly Pick<Track, "name">[],
  voices: readonly Pick<Track, "name" | "voiceId">[],
): (number | undefined)[] {
  const names = tracks.map((track) => wordsOf(track.name));
  let place: number | undefined;
  let former = "";
  return voices.map(({ name: written, voiceId }) => {
    const name = wordsOf(written);
    const findNext = (wanted: string) => names.indexOf(wanted, (place ?? -1) + 1);
    const isOtherHand = name.endsWith(" (LH)") && former === name.replace("(LH)", "(RH)");
    let next = findNext(name);
    if (next < 0 && (written === `Voice ${voiceId}` || isOtherHand)) return place;
    if (next < 0) next = findNext(name.replace(/ \([LR]H\)$/, ""));
    if (next < 0) return undefined;
    place = next;
    former = name;
    return next;
  });
}

/** A field can't hold all signs of a name. */
const wordsOf = (name: string) => name.match(/[\p{L}\p{N}()]+/gu)?.join(" ") ?? "";
