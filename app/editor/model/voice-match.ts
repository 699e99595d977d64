/** Finds the voices of one model in another one, where they may have other numbers. */
import type { MusicModel, Track } from "./model-types";

type Voice = Pick<Track, "index" | "voiceId" | "name">;

export interface Voices extends Pick<MusicModel, "source"> {
  readonly tracks: readonly Voice[];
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
 * For each voice of `after` the place of the one that it was, where one model is the transcription of the other. A MIDI
 * track may have become several voices.
 */
export function transcribedVoices(before: Voices, after: Voices): (number | undefined)[] {
  if (before.source === "midi") return tracksOfVoices(before.tracks, after.tracks);
  const tracks = tracksOfVoices(after.tracks, before.tracks);
  return after.tracks.map((_, track) => {
    const voice = tracks.indexOf(track);
    return voice < 0 ? undefined : voice;
  });
}

/** Only the first voice of a track, or of a hand of it, has its name. Voices with names of their own came later. */
function tracksOfVoices(tracks: readonly Voice[], voices: readonly Voice[]): (number | undefined)[] {
  const names = tracks.map((track) => wordsOf(track.name));
  let place: number | undefined;
  let former = "";
  return voices.map(({ name: written, voiceId }) => {
    const name = wordsOf(written);
    const isOtherHand = name.endsWith(" LH") && former === name.replace(/LH$/, "RH");
    if (written === `Voice ${voiceId}` || isOtherHand) return place;
    const track = name.replace(/ [LR]H$/, "");
    const next = names.findIndex((midi, index) => index > (place ?? -1) && (midi === name || midi === track));
    if (next < 0) return undefined;
    place = next;
    former = name;
    return next;
  });
}

/** A field can't hold all signs of a name. */
const wordsOf = (name: string) => name.match(/[\p{L}\p{N}]+/gu)?.join(" ") ?? "";
