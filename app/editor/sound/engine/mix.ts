/** How loud each voice is. */
import type { MusicModel } from "../../model/model-types";
import type { VoiceState } from "../../state/transport";

/** Mixer entries by track index as text. A track without one is at full level. */
export type VoiceStates = Readonly<Record<string, VoiceState>>;

/** From 0 to 1. Mute wins over solo, and several soloed voices all sound. */
export function mixGain(track: number, states: VoiceStates): number {
  const state = Object.hasOwn(states, track) ? states[track] : undefined;
  if (state?.muted) return 0;
  if (!state?.solo && Object.values(states).some(({ solo }) => solo)) return 0;
  return Math.max(0, Math.min(1, (state?.vol ?? 100) / 100));
}

/** Only the entries of the model's own tracks: a solo left from another tune must not silence this one. */
export function mixFor({ tracks }: Pick<MusicModel, "tracks">, states: VoiceStates): VoiceStates {
  const mix: Record<string, VoiceState> = {};
  for (const { index } of tracks) {
    const state = Object.hasOwn(states, index) ? states[index] : undefined;
    if (state) mix[index] = state;
  }
  return mix;
}
