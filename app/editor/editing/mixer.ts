/** Level and solo of each voice. */
import { services } from "../platform";
import { transport, type VoiceState } from "../state/transport";
import { markProjectDirty } from "./document-commands";

/** `history` false while a slider moves: the whole gesture becomes one step of the undo history. */
export function setVoiceVol(track: number, value: number | string, history = true): void {
  voiceState(track).vol = Math.min(100, Math.max(0, Number(value) || 0));
  transport.midiSynth?.updateMix();
  markProjectDirty(history);
}

export function toggleVoiceSolo(track: number): void {
  const state = voiceState(track);
  state.solo = !state.solo;
  transport.midiSynth?.updateMix();
  services.transport.renderVoicePanel();
  markProjectDirty();
}

/** A voice that was never touched plays at full level. */
export function voiceState(track: number): VoiceState {
  transport.voiceStates[track] ??= { vol: 100, muted: false, solo: false };
  return transport.voiceStates[track];
}
