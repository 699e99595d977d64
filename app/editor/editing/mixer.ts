/**
 * How loud each voice is, and whether the piano roll shows it. Callers and files number the voices as the tracks of the
 * music that plays. Here a setting belongs to a musician; what is set for a MIDI track holds for all of its own.
 */
import type { Musician } from "../model/voice-match";
import { services } from "../platform";
import { transport, type VoiceState } from "../state/transport";
import { numberTracks } from "./cursors";
import { markProjectDirty } from "./document-commands";
import { type Ensemble, type Players, presentEnsemble, restoreEnsemble } from "./musicians";
import { knownSelection } from "./open-music";

const UNTOUCHED: VoiceState = { vol: 100, muted: false, solo: false };

/** Everybody who was met, with nothing for those whom nobody has touched. */
let levels = new Map<Musician, VoiceState | undefined>();
const hidden = new WeakSet<Musician>();
/** By the numbers of a file, until its music is known. */
let numbered: Readonly<Record<string, VoiceState>> = {};
/** All of them have been met. */
let met: Players | undefined;

function present(): Players {
  const music = knownSelection();
  const players = numberTracks(music);
  if (music && players !== met) meet(players);
  return players;
}

function meet(players: Players): void {
  met = players;
  for (const [track, musicians] of players.entries()) {
    for (const musician of musicians) {
      if (levels.has(musician)) continue;
      const { leader } = musician;
      levels.set(musician, numbered[track] ?? (leader && levels.get(leader)));
      if (leader && hidden.has(leader)) hidden.add(musician);
    }
  }
  numbered = {};
}

// ---------------------------------------------------------------- The mixer

/** Entries by track number, for players and files. */
export function voiceStates(): Record<string, VoiceState> {
  const entries = present().flatMap(([musician], track) => {
    const state = musician && levels.get(musician);
    return state ? [[track, state] as const] : [];
  });
  return { ...numbered, ...Object.fromEntries(entries) };
}

/** A voice that was never touched plays at full level. */
export const voiceState = (track: number): VoiceState => voiceStates()[track] ?? UNTOUCHED;

/** `history` false while a slider moves: the whole gesture becomes one step of the undo history. */
export function setVoiceVol(track: number, value: number | string, history = true): void {
  change(track, { vol: Math.min(100, Math.max(0, Number(value) || 0)) });
  markProjectDirty(history);
}

export const toggleVoiceMute = (track: number) => toggle(track, "muted");
export const toggleVoiceSolo = (track: number) => toggle(track, "solo");

function toggle(track: number, key: "muted" | "solo"): void {
  change(track, { [key]: !voiceState(track)[key] });
  services.transport.renderVoicePanel();
  markProjectDirty();
}

function change(track: number, part: Partial<VoiceState>): void {
  const musicians = present()[track];
  if (!musicians) numbered = { ...numbered, [track]: { ...voiceState(track), ...part } };
  for (const musician of musicians ?? []) {
    levels.set(musician, { ...(levels.get(musician) ?? UNTOUCHED), ...part });
  }
  transport.midiSynth?.updateMix();
}

// ---------------------------------------------------------------- The piano roll's voices

/** Hides a track in the piano roll or shows it again. It sounds all the same. */
export function showTrack(track: number, isShown: boolean): void {
  for (const musician of present()[track] ?? []) {
    if (isShown) hidden.delete(musician);
    else hidden.add(musician);
  }
}

/** By track number; false for those that are hidden. */
export function prTrackVisibility(): Record<string, boolean> {
  return Object.fromEntries(
    present().map(([musician], track) => [track, !(musician && hidden.has(musician))]),
  );
}

// ---------------------------------------------------------------- As projects carry it

interface MixerState {
  readonly levels: ReadonlyMap<Musician, VoiceState | undefined>;
  readonly numbered: Readonly<Record<string, VoiceState>>;
  readonly ensemble?: Ensemble;
}

/** A file knows the voices of the shown music alone, by number. An undo finds everybody by the same record. */
const states = new WeakMap<object, MixerState>();

export function storedMixer(): Record<string, VoiceState> {
  const stored = voiceStates();
  states.set(stored, { levels: new Map(levels), numbered, ensemble: presentEnsemble() });
  return stored;
}

/** The numbers of another document are those of the music that comes with it. */
export function restoreMixer(stored: Readonly<Record<string, VoiceState>> = {}): void {
  const state: MixerState = states.get(stored) ?? { levels: new Map(), numbered: stored };
  levels = new Map(state.levels);
  ({ numbered } = state);
  met = undefined;
  restoreEnsemble(state.ensemble);
}
