/** Which voice readers are shown as long as they have chosen none. */
import type { Track } from "./model-types";

/** Drums lead only where nobody else plays: they are shown as a grid, not as a score. */
export function leadingVoice(tracks: readonly Track[]): Track | undefined {
  const playing = tracks.filter(({ noteCount }) => noteCount > 0);
  return playing.find(({ isDrums }) => !isDrums) ?? playing[0] ?? tracks[0];
}
