/**
 * Fits the engraved tablature to the chosen instrument: as many lines as it has strings, and notes on the right ones
 * where the strings don't rise in order, as on the ukulele and the five-string banjo.
 */

import type { TabPitch } from "../notation/engrave/tablature/tab-pitch";
import type { TabDescriptor, TabPlugin } from "../notation/engrave/tablature/tab-types";
import type { ParsedTune } from "../notation/tune-record";
import type { TabInstrument } from "../state/render-options";

const SEMITONES: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const MOST_FRETS = 24;
/** From this many strings on, the sign at the start of the staff is the tall one. */
const BIG_STAFF = 5;

/** The pitch of an open string in ABC spelling, in semitones. "C" is 48, as for the notes of the tablature. */
export function tablaturePitch(name: string): number {
  const [, signs = "", letter, marks = ""] = /^([_^=]*)([A-Ga-g])([,']*)$/.exec(name) ?? [];
  if (!letter) throw new Error("Invalid open-string pitch");
  const upper = letter.toUpperCase();
  const octave = (letter === upper ? 4 : 5) + count(marks, "'") - count(marks, ",");
  return 12 * octave + (SEMITONES[upper] ?? 0) + count(signs, "^") - count(signs, "_");
}

const count = (text: string, mark: string) => text.split(mark).length - 1;

/** Between parsing and engraving. Each tune gets descriptors of its own. */
export function configureScoreTablatures({ tablatures = [] }: ParsedTune, instrument: TabInstrument): void {
  for (const descriptor of tablatures) {
    if (!isDescriptor(descriptor)) continue;
    const { params, tabType } = descriptor;
    const tuning = [...(params.tuning ?? tabType.defaultTuning)];
    const pitches = tuning.map(tablaturePitch);
    descriptor.tabType = {
      ...tabType,
      defaultTuning: tuning,
      isTabBig: tuning.length >= BIG_STAFF,
      soundsOctaveLower: instrument === "guitar" || instrument === "bass",
    };
    if (!isRising(pitches)) useOwnStrings(descriptor, tuning, pitches, instrument === "banjo");
  }
}

/** A staff without tablature has none. */
function isDescriptor(entry: unknown): entry is TabDescriptor {
  return typeof entry === "object" && entry !== null && "classz" in entry;
}

function isRising(pitches: readonly number[]): boolean {
  return pitches.every((pitch, index) => pitch > (pitches[index - 1] ?? Number.NEGATIVE_INFINITY));
}

function useOwnStrings(
  descriptor: TabDescriptor,
  tuning: string[],
  stringPitches: number[],
  banjo: boolean,
): void {
  const rising = tuning.toSorted((one, other) => tablaturePitch(one) - tablaturePitch(other));

  descriptor.classz = class ReentrantTab extends descriptor.classz {
    override init(...[tune, tuneNumber, params, tabType]: Parameters<TabPlugin["init"]>): void {
      // The ranges of the strings can only be worked out for rising ones.
      super.init(tune, tuneNumber, { ...params, tuning: rising }, tabType);
      const { semantics } = this;
      this.params = params;
      this.tuning = tuning;
      semantics.tuning = tuning;
      semantics.stringPitches = stringPitches;

      semantics.separate = (struck) => {
        const pitches = struck.map(({ note }) => note);
        for (const [index, { num, str }] of assignReentrantTabNotes(
          pitches,
          stringPitches,
          banjo,
        ).entries()) {
          Object.assign(struck[index] ?? {}, { num, str });
        }
      };
    }
  };
}

interface Place {
  fret: number;
  /** Counted from the last string of the tuning, which is drawn at the top. */
  str: number;
}

/**
 * Gives each note of a chord a string of its own, with the lowest frets that the whole chord allows, and the nearest to
 * each other among equally low ones. What can't be played gets "?". The banjo's short string, the first one, is only
 * ever played open.
 */
export function assignReentrantTabNotes<Note extends Pick<TabPitch, "pitch" | "pitchAltered">>(
  notes: readonly Note[],
  openPitches: readonly number[],
  banjo: boolean,
): { num: number | "?"; str: number; note: Note }[] {
  const lastString = openPitches.length - 1;
  const choices = notes.map(({ pitch, pitchAltered }) =>
    openPitches
      .map((open, index): Place => ({ fret: pitch + pitchAltered - open, str: lastString - index }))
      .filter(
        ({ fret, str }) => Number.isInteger(fret) && fret >= 0 && fret <= (isDrone(str) ? 0 : MOST_FRETS),
      )
      .sort((one, other) => one.fret - other.fret || one.str - other.str),
  );
  function isDrone(str: number): boolean {
    return banjo && str === lastString;
  }

  let best: readonly Place[] = [];
  let bestFrets = Number.POSITIVE_INFINITY;
  const search = (places: readonly Place[], frets: number) => {
    if (frets > bestFrets) return;
    const next = choices[places.length];
    if (!next) {
      // Notes that swap their strings keep the sum of their frets, but not the stretch of the hand.
      if (frets === bestFrets && highestFret(places) >= highestFret(best)) return;
      best = places;
      bestFrets = frets;
      return;
    }
    for (const place of next) {
      if (places.every(({ str }) => str !== place.str)) search([...places, place], frets + place.fret);
    }
  };
  if (notes.length <= openPitches.length) search([], 0);
  return notes.map((note, index) => {
    const place = best[index];
    return { num: place?.fret ?? "?", str: place?.str ?? 0, note };
  });
}

const highestFret = (places: readonly Place[]) => Math.max(...places.map(({ fret }) => fret));
