/**
 * Who plays the voices of the open music. What is set for a voice, and who looks at one, keeps to its musician: so it
 * stays with the voice whatever the text calls it, and whether the text plays or the MIDI file that it was written from.
 */
import { trackName } from "../model/midi-model";
import type { MusicModel, Track } from "../model/model-types";
import { guessTracks, type Musician, voiceKeys } from "../model/voice-match";
import { transport } from "../state/transport";
import type { WorkingMidi } from "../state/working-midi";

/** By track. A MIDI track has one for each voice that it is written as. */
export type Players = readonly (readonly Musician[])[];

/** The text's voices as they were met last. */
interface WrittenVoices {
  readonly tune: Pick<MusicModel, "index" | "title">;
  readonly tracks: readonly Track[];
  readonly keys: readonly string[];
  readonly players: Players;
  /** By its former place, whose voice has gone with the last change of voices. */
  readonly gone: readonly (Musician | undefined)[];
}

export interface Ensemble {
  /** Also those of voices that have gone: whoever cuts one and pastes it elsewhere finds it as it was. */
  readonly named: ReadonlyMap<string, Musician>;
  readonly written: WrittenVoices | undefined;
}

const NOBODY: Ensemble = { named: new Map(), written: undefined };

let ensemble = NOBODY;
const files = new WeakMap<WorkingMidi, Players>();

/** All that an undo needs to find everybody again. */
export const presentEnsemble = (): Ensemble => ensemble;

/** Without one, another document begins. */
export function restoreEnsemble(former: Ensemble = NOBODY): void {
  ensemble = former;
}

/** The same list as long as nobody comes or goes. The music is that of the open text or of the working MIDI. */
export function musiciansOf(music: MusicModel): Players {
  const { midiSource } = transport;
  return music.source === "midi" && midiSource ? playersOfFile(midiSource) : playersOfText(music);
}

// ---------------------------------------------------------------- The text

function playersOfText(music: MusicModel): Players {
  const { written } = ensemble;
  if (written?.tracks === music.tracks) return written.players;
  const met = meet(music, written);
  const named = new Map(ensemble.named);
  for (const [place, key] of met.keys.entries()) {
    for (const musician of met.players[place] ?? []) named.set(key, musician);
  }
  ensemble = { named, written: met };
  return met.players;
}

/** Where neither its title nor any voice is there, another tune has taken its place. */
const isSameTune = (
  { tune, keys }: WrittenVoices,
  { index, title }: WrittenVoices["tune"],
  present: ReadonlySet<string>,
): boolean => tune.index === index && (tune.title === title || keys.some((key) => present.has(key)));

function meet(music: MusicModel, before: WrittenVoices | undefined): WrittenVoices {
  const { index, title, tracks } = music;
  const tune = { index, title };
  const keys = voiceKeys(music);
  const present = new Set(keys);
  const former = before && isSameTune(before, tune, present) ? before : undefined;
  if (former && keys.join("\n") === former.keys.join("\n")) return { ...former, tune, tracks };

  const named = ensemble.named.size > 0 ? ensemble.named : namedByFile(music, keys);
  const gone = former?.keys.map((key) => (present.has(key) ? undefined : named.get(key))) ?? [];
  const stays = new Set(former?.keys);
  const taken = new Set(keys.map((key) => (stays.has(key) ? named.get(key) : undefined)));
  const players = keys.map((key, place) => {
    const own = named.get(key);
    if (own && stays.has(key)) return [own];
    // A new name in the place of one that has gone is the same voice, also when nothing stood there for a moment.
    const known = [own, gone[place], former?.gone[place]].find(
      (musician) => musician && !taken.has(musician),
    );
    const musician = known ?? { leader: undefined };
    taken.add(musician);
    return [musician];
  });
  return { tune, tracks, keys, players, gone };
}

/**
 * Tells for each voice of an edited text the place that it had. `keepsPlaces` holds for an edit that names voices anew,
 * and adds others behind them.
 */
export function formerPlaces(before: MusicModel, after: MusicModel, keepsPlaces = false): number[] {
  const players = musiciansOf(before);
  if (keepsPlaces) keepPlaces(before, after);
  return musiciansOf(after).map(([musician]) => players.findIndex(([other]) => other === musician));
}

function keepPlaces(before: MusicModel, after: MusicModel): void {
  const players = musiciansOf(before);
  const named = new Map(ensemble.named);
  for (const [place, key] of voiceKeys(after).entries()) {
    const [musician] = players[place] ?? [];
    if (musician) named.set(key, musician);
    else named.delete(key);
  }
  ensemble = { named, written: undefined };
}

// ---------------------------------------------------------------- The working MIDI

function playersOfFile(midi: WorkingMidi): Players {
  const players = files.get(midi) ?? midi.tracks.map(() => [{ leader: undefined }]);
  files.set(midi, players);
  return players;
}

/** `former` has the number that each track of the edited file had. */
export function keepTracks(before: WorkingMidi, edited: WorkingMidi, former: readonly number[]): void {
  const players = playersOfFile(before);
  files.set(
    edited,
    edited.tracks.map((_, track) => players[former[track] ?? -1] ?? [{ leader: undefined }]),
  );
}

/** The open text was written from this file: `voiceTracks` has the number of each voice's track. */
export function keepTranscription(midi: WorkingMidi, voiceTracks: readonly number[]): void {
  const voices = voiceTracks.map((_, voice) => ({ voiceId: String(voice + 1) }));
  const keys = voiceKeys({ source: "abc", tracks: voices });
  ensemble = { named: shareOut(midi, keys, voiceTracks), written: undefined };
}

/** Nobody knows any more how the text of a saved project was written. */
function namedByFile({ tracks }: MusicModel, keys: readonly string[]): ReadonlyMap<string, Musician> {
  const { midiSource: midi } = transport;
  if (!midi) return new Map();
  const names = midi.tracks.map(({ name }, track) => ({ name: trackName(name, track) }));
  return shareOut(midi, keys, guessTracks(names, tracks));
}

/** The voices of a track go to its musicians in turn. Where those are too few, others join them. */
function shareOut(
  midi: WorkingMidi,
  keys: readonly string[],
  voiceTracks: readonly (number | undefined)[],
): ReadonlyMap<string, Musician> {
  const players = playersOfFile(midi).map((musicians) => [...musicians]);
  const waiting = players.map((musicians) => [...musicians]);
  const named = keys.map((key, voice) => {
    const track = voiceTracks[voice] ?? -1;
    const known = waiting[track]?.shift();
    const musician = known ?? { leader: players[track]?.[0] };
    if (!known) players[track]?.push(musician);
    return [key, musician] as const;
  });
  files.set(midi, players);
  return new Map(named);
}
