/**
 * What is set for each voice: its level, mute and solo, and whether the piano roll shows it. Callers and files number the
 * voices as the tracks of the music that plays. Here a setting belongs to its voice, whatever music takes the place of
 * the other.
 */
import { transcribedVoices, type Voices, voiceKeys } from "../model/voice-match";
import { services } from "../platform";
import { transport, type VoiceState } from "../state/transport";
import { markProjectDirty } from "./document-commands";
import { knownSelection } from "./open-music";

interface VoiceSettings {
  /** Absent while nobody has touched the voice: it is at full level. */
  mix?: VoiceState;
  isHidden?: boolean;
}

/** The voices that were met last, and their settings by track number. */
let music: Voices | undefined;
let tracks: readonly VoiceSettings[] = [];
/** Also those of voices that have gone: whoever cuts one and pastes it elsewhere finds it as it was. */
const settings = new Map<string, VoiceSettings>();
/** By the numbers of a file; each waits for the first voice that has its number. */
let numbered: Record<string, VoiceSettings> = {};

/** By track number. While the text gives no music, those of the music before. */
function present(): Readonly<Record<string, VoiceSettings>> {
  const next = knownSelection();
  if (next && next.tracks !== music?.tracks) meet(next);
  return Object.assign({ ...numbered }, tracks);
}

function meet(next: Voices): void {
  const before = tracks;
  const former = music && music.source !== next.source ? transcribedVoices(music, next) : [];
  tracks = voiceKeys(next).map((key, track) => {
    const found = before[former[track] ?? -1] ?? { ...settings.get(key), ...numbered[track] };
    const own = structuredClone(found);
    settings.set(key, own);
    delete numbered[track];
    return own;
  });
  music = next;
}

function settingsOf(track: number): VoiceSettings {
  const known = present()[track];
  if (known) return known;
  numbered[track] = {};
  return numbered[track];
}

// ---------------------------------------------------------------- The mixer

/** Entries by track number, for players and files. */
export function voiceStates(): Record<string, VoiceState> {
  const entries = Object.entries(present());
  return Object.fromEntries(entries.flatMap(([track, { mix }]) => (mix ? [[track, mix]] : [])));
}

/** A voice that was never touched plays at full level. */
export function voiceState(track: number): VoiceState {
  const own = settingsOf(track);
  own.mix ??= { vol: 100, muted: false, solo: false };
  return own.mix;
}

/** `history` false while a slider moves: the whole gesture becomes one step of the undo history. */
export function setVoiceVol(track: number, value: number | string, history = true): void {
  voiceState(track).vol = Math.min(100, Math.max(0, Number(value) || 0));
  transport.midiSynth?.updateMix();
  markProjectDirty(history);
}

export const toggleVoiceMute = (track: number) => toggle(track, "muted");
export const toggleVoiceSolo = (track: number) => toggle(track, "solo");

function toggle(track: number, key: "muted" | "solo"): void {
  const state = voiceState(track);
  state[key] = !state[key];
  transport.midiSynth?.updateMix();
  services.transport.renderVoicePanel();
  markProjectDirty();
}

// ---------------------------------------------------------------- The piano roll's voices

/** Hides a track in the piano roll or shows it again. It sounds all the same. */
export function showTrack(track: number, isShown: boolean): void {
  settingsOf(track).isHidden = !isShown;
}

/** By track number; false for those that are hidden. */
export function prTrackVisibility(): Record<string, boolean> {
  return Object.fromEntries(Object.entries(present()).map(([track, { isHidden }]) => [track, !isHidden]));
}

// ---------------------------------------------------------------- Other music

/** Whom the numbers of `voiceStates` mean. */
export function mixedVoices(): Voices | undefined {
  present();
  if (!music) return undefined;
  const { source, tracks: all } = music;
  return { source, tracks: all.map(({ index, voiceId, name }) => ({ index, voiceId, name })) };
}

/** The numbers are those of `voices`, else of the music that comes with the mixer. */
export function restoreMixer(states: Readonly<Record<string, VoiceState>>, voices?: Voices): void {
  for (const known of settings.values()) delete known.mix;
  renumber(Object.entries(states).map(([track, mix]) => [track, { mix: { ...mix } }]));
  if (voices) meet(voices);
}

export function showAllTracks(): void {
  for (const known of settings.values()) delete known.isHidden;
}

/** For edits that name voices anew: the former number of each track in the music that is about to follow. */
export function renumberVoices(former: readonly number[]): void {
  const before = present();
  settings.clear();
  renumber(former.map((track, index) => [index, before[track] ?? {}]));
}

function renumber(entries: readonly (readonly [track: string | number, VoiceSettings])[]): void {
  numbered = Object.fromEntries(entries);
  music = undefined;
  tracks = [];
}
