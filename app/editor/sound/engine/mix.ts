/** How loud each voice is, and where swing moves the notes. */
import type { MusicModel } from "../../model/model-types";
import type { VoiceState } from "../../model/page/state/transport";
import { beatToTime, timeToBeat } from "../../model/tempo-map";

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

const STRAIGHT = 50;
const MOST_SWING = 0.8;
const HALF_A_BEAT = 0.5;
const SAME_BEAT = 1e-7;

/** Moves what falls exactly between two quarter notes. `swing` is the share of the beat before it, in percent. */
export function swingTime(time: number, { tempoMap }: Pick<MusicModel, "tempoMap">, swing: number): number {
  if (!(swing > STRAIGHT)) return time;
  const beat = timeToBeat(time, tempoMap);
  const quarter = Math.floor(beat);
  if (Math.abs(beat - quarter - HALF_A_BEAT) > SAME_BEAT) return time;
  return beatToTime(quarter + Math.min(MOST_SWING, swing / 100), tempoMap);
}
