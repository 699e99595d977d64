/** Which notes of a bar players accent: `%%MIDI beat` gives a volume for each kind of place. */
import { type Beats, SAME_BEAT } from "./units";

/** Index into the volumes: the first note of the bar, a note on a beat, any other note. */
export type AccentPlace = 0 | 1 | 2;

/** A note's own volume comes first, and so does an accent. */
export const volumeAt = (volumes: readonly number[], beat: Beats, denominator: number): number =>
  volumes[accentPlace(beat, denominator)] ?? 0;

const LOUDEST = 127;

/** What an accent makes of a volume. */
export const accented = (volume: number): number => Math.min(LOUDEST, Math.round(volume * 1.5));

/** `beat` counts from the bar line, `denominator` is that of the meter. */
export function accentPlace(beat: Beats, denominator: number): AccentPlace {
  if (Math.abs(beat) <= SAME_BEAT) return 0;
  const count = (beat * denominator) / 4;
  return Math.abs(count - Math.round(count)) <= SAME_BEAT ? 1 : 2;
}
