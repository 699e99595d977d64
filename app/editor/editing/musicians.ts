/**
 * Who plays the voices of the open music. What is set for a voice, and who looks at one, keeps to its musician: so it
 * stays with the voice whatever the text calls it, and whether the text plays or the MIDI file that it was written from.
 */
import { trackName } from "../model/midi-model";
import type { MusicModel, Track } from "../model/model-types";
import { tuneSource } from "../model/tune-source";
import { guessTracks, isNamesake, type Musician, voiceKeys } from "../model/voice-match";
import type { NewTuneNumber } from "../platform";
import { transport } from "../state/transport";
import type { WorkingMidi } from "../state/working-midi";

/** By track. A MIDI track has one for each voice that it is written as. */
export type Players = readonly (readonly Musician[])[];

/** The voices of a tune as they were met last. */
interface WrittenVoices {
  readonly title: string;
  readonly tracks: readonly Track[];
  readonly keys: readonly string[];
  readonly players: Players;
  /** By its former place, whose voice has gone with the last change of voices. */
  readonly gone: readonly (Musician | undefined)[];
}

interface TuneEnsemble {
  /** Also those of voices that have gone: whoever cuts one and pastes it elsewhere finds it as it was. */
  readonly named: ReadonlyMap<string, Musician>;
  readonly written: WrittenVoices | undefined;
}

/** For each tune of the book that was shown, by its number. One that has gone is kept by its title, and may come back. */
export type Ensemble = ReadonlyMap<number | string, TuneEnsemble>;

let ensemble: Ensemble = new Map();
const files = new WeakMap<WorkingMidi, Players>();

/** All that an undo needs to find everybody again. */
export const presentEnsemble = (): Ensemble => ensemble;

/** Without one, another document begins. */
export function restoreEnsemble(former: Ensemble = new Map()): void {
  ensemble = former;
}

/** The same list as long as nobody comes or goes. The music is that of the open text or of the working MIDI. */
export function musiciansOf(music: MusicModel): Players {
  const { midiSource } = transport;
  return music.source === "midi" && midiSource ? playersOfFile(midiSource) : playersOfText(music);
}

// ---------------------------------------------------------------- The text

function playersOfText(music: MusicModel): Players {
  const { index = 0 } = music;
  const known = ensemble.get(index);
  // While a text is empty, its first tune has no voices: nobody is met there.
  const tune = known?.named.size ? known : { named: firstMet(music), written: known?.written };
  if (tune.written?.tracks === music.tracks) return tune.written.players;
  const met = meet(music, tune);
  const named = new Map(tune.named);
  for (const [place, key] of met.keys.entries()) {
    for (const musician of met.players[place] ?? []) named.set(key, musician);
  }
  ensemble = new Map(ensemble).set(index, { named, written: met });
  return met.players;
}

/** Those whom another tune of the book or the MIDI file knows already, or whom the tune had where it was cut. */
function firstMet(music: MusicModel): ReadonlyMap<string, Musician> {
  const keys = voiceKeys(music);
  if (ensemble.size === 0) return namedByFile(music, keys);
  const present = [...ensemble].flatMap(([tune, musicians]) => (typeof tune === "number" ? musicians : []));
  const others = [...present, ensemble.get(music.title)].flatMap((tune) =>
    (tune?.written?.tracks ?? []).map((track, place) => ({
      track,
      musician: tune?.written?.players[place]?.[0],
    })),
  );
  const named = new Map<string, Musician>();
  const taken = new Set<Musician>();
  for (const [place, track] of music.tracks.entries()) {
    const known = others.find(
      ({ track: other, musician }) => musician && !taken.has(musician) && isNamesake(track, other),
    )?.musician;
    if (!known) continue;
    taken.add(known);
    named.set(keys[place] ?? "", known);
  }
  return named;
}

/** Where neither its title nor any voice is there, another tune has taken its place. */
const isSameTune = (before: WrittenVoices, title: string, present: ReadonlySet<string>): boolean =>
  before.title === title || before.keys.some((key) => present.has(key));

/** Also those that aren't read as voices for a moment, as while somebody types in front of their names. */
function writtenKeys({ source, abc = "", index }: MusicModel): readonly string[] {
  const { start, end } = tuneSource(abc, index);
  const names = abc.slice(start, end).matchAll(/(?=V:[ \t]*([^\s\]]+))/g);
  return voiceKeys({ source, tracks: Array.from(names, ([, voiceId = ""]) => ({ voiceId })) });
}

function meet(music: MusicModel, { named, written }: TuneEnsemble): WrittenVoices {
  const { title, tracks } = music;
  const keys = voiceKeys(music);
  const present = new Set(keys);
  const former = written && isSameTune(written, title, present) ? written : undefined;
  if (former && keys.join("\n") === former.keys.join("\n")) return { ...former, title, tracks };

  const gone = former?.keys.map((key) => (present.has(key) ? undefined : named.get(key))) ?? [];
  const stays = new Set(former?.keys);
  const waiting = writtenKeys(music).filter((key) => !present.has(key));
  const taken = new Set([...keys.filter((key) => stays.has(key)), ...waiting].map((key) => named.get(key)));
  const take = (...musicians: readonly (Musician | undefined)[]) => {
    const free = musicians.find((musician) => musician && !taken.has(musician));
    taken.add(free);
    return free;
  };
  // Whoever comes back finds his own before a new name takes it.
  const known = keys.map((key) => (stays.has(key) ? named.get(key) : take(named.get(key))));
  // A new name in the place of one that has gone is the same voice, also when nothing stood there for a moment.
  const players = known.map((musician, place) => [
    musician ?? take(gone[place], former?.gone[place]) ?? { leader: undefined },
  ]);
  return { title, tracks, keys, players, gone };
}

/** Tunes have got other numbers. With `keepsGone` one that has none may be about to come back. */
export function followTuneMusicians(numberOf: NewTuneNumber, keepsGone: boolean): void {
  const numbered = [...ensemble].map(([tune, musicians]) => {
    if (typeof tune === "string") return [tune, musicians] as const;
    const gone = keepsGone ? tune : (musicians.written?.title ?? "");
    return [numberOf(tune) ?? gone, musicians] as const;
  });
  ensemble = new Map(numbered);
}

/**
 * Tells for each voice of an edited text the place that it had. `keepsPlaces` holds for an edit that names voices anew,
 * and adds others behind them.
 */
export function formerPlaces(before: MusicModel, after: MusicModel, keepsPlaces = false): number[] {
  const players = musiciansOf(before);
  if (keepsPlaces) keepPlaces(before, after);
  // It has its old number until the text is written.
  return musiciansOf({ ...after, index: before.index ?? 0 }).map(([musician]) =>
    players.findIndex(([other]) => other === musician),
  );
}

function keepPlaces(before: MusicModel, after: MusicModel): void {
  const players = musiciansOf(before);
  const { index = 0 } = before;
  const named = new Map(ensemble.get(index)?.named);
  for (const [place, key] of voiceKeys(after).entries()) {
    const [musician] = players[place] ?? [];
    if (musician) named.set(key, musician);
    else named.delete(key);
  }
  ensemble = new Map(ensemble).set(index, { named, written: undefined });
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

/** The open text, a single tune, was written from this file: `voiceTracks` has the number of each voice's track. */
export function keepTranscription(midi: WorkingMidi, voiceTracks: readonly number[]): void {
  const voices = voiceTracks.map((_, voice) => ({ voiceId: String(voice + 1) }));
  const keys = voiceKeys({ source: "abc", tracks: voices });
  ensemble = new Map([[0, { named: shareOut(midi, keys, voiceTracks), written: undefined }]]);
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
