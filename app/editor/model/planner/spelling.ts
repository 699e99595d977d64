/** Chooses the letters of edited notes: as the key writes them, and apart from those that sound beside them. */
import { accidentalFor, letterOf, naturalSemitones, type Signature } from "../../notation/transpose/spelling";
import type { ModelNote, Track } from "../model-types";
import type { MidiPitch } from "../units";
import { noteFinder, slotAt } from "./timeline";

const MIDDLE_C = 60;

/**
 * Gives the changed notes of a voice their written steps. Two notes that sound together on one letter could take each
 * other's ties, so one of them moves to a neighbour: C and C sharp become C and D flat. `isRewritten` tells which
 * notes may do so.
 */
export function spellNotes(
  { slots = [], isDrums }: Track,
  notes: readonly ModelNote[],
  changed: readonly ModelNote[],
  isRewritten: (note: ModelNote) => boolean,
  flats?: number,
): void {
  const soundingWith = noteFinder(notes);
  const pitchOf = ({ midi, beat }: ModelNote) => midi - MIDDLE_C - (slotAt(slots, beat)?.transpose ?? 0);
  const isNatural = (note: ModelNote) => pitchOf(note) === naturalSemitones(note.diatonic ?? 0);
  for (const note of changed) {
    const { key = [], mode } = slotAt(slots, note.beat) ?? {};
    // The places of drums have sharps only.
    const given = isDrums ? undefined : flats;
    note.diatonic ??= usualStep(pitchOf(note), key, given ?? usualFlats(key, mode));
  }
  for (const note of changed) {
    for (const other of soundingWith(note)) {
      if (other.diatonic !== note.diatonic || other.midi === note.midi) continue;
      const mover = isNatural(note) && isRewritten(other) ? other : note;
      const taken = soundingWith(mover).map(({ diatonic }) => diatonic);
      mover.diatonic = neighbourStep(pitchOf(mover), taken) ?? mover.diatonic;
    }
  }
}

/** The step of a note that has moved by octaves; none after other intervals. */
export function sameLetter({ midi, diatonic }: ModelNote, moved: MidiPitch): number | undefined {
  const octaves = (moved - midi) / 12;
  return diatonic !== undefined && Number.isInteger(octaves) ? diatonic + 7 * octaves : undefined;
}

/** Pitch classes of B, E, A, D and G flat, in the order in which keys take them up. */
const FLATS = [10, 3, 8, 1, 6];

/** A lowered note gets a flat and a raised one a sharp: B lowered isn't A sharp. Larger steps leave it to the key. */
export const flatsAfter = (semitones: number): number | undefined =>
  semitones === -1 ? FLATS.length : semitones === 1 ? 0 : undefined;

/**
 * A note of the key stands on the key's letter. `flats` tells how many of the black keys are flats, B flat first: those
 * of flat keys and some more, where nothing else is known. None for a quarter tone, which has but one spelling.
 */
export function usualStep(pitch: number, key: Signature, flats = usualFlats(key)): number | undefined {
  const stepWith = (alteration: (letter: number) => number) =>
    stepsAround(pitch).find((step) => naturalSemitones(step) + alteration(letterOf(step)) === pitch);
  const isFlat = FLATS.indexOf(pitch - Math.floor(pitch / 12) * 12) < flats;
  return stepWith((letter) => key[letter] ?? 0) ?? stepWith(() => 0) ?? stepWith(() => (isFlat ? -1 : 1));
}

/** Two more than the key's own, but none for the raised fourth: in D minor that is G sharp. */
function usualFlats(key: Signature, mode = ""): number {
  const own = key.filter((alteration) => alteration < 0).length;
  return own > 0 ? own + (FURTHER_FLATS.get(mode) ?? 2) : 0;
}

const FURTHER_FLATS: ReadonlyMap<string, number> = new Map([
  ["m", 1],
  ["Phr", 0],
  ["Loc", 0],
]);

/** The free step that needs the fewest signs. */
function neighbourStep(pitch: number, taken: readonly (number | undefined)[]): number | undefined {
  const signs = (step: number) => Math.abs(pitch - naturalSemitones(step));
  return stepsAround(pitch)
    .filter((step) => accidentalFor(pitch - naturalSemitones(step)) && !taken.includes(step))
    .sort((one, other) => signs(one) - signs(other))[0];
}

/** Those of the pitch's octave, with one more at each end for B sharp and C flat. */
function stepsAround(pitch: number): number[] {
  const lowest = Math.floor(pitch / 12) * 7 - 1;
  return Array.from({ length: 9 }, (_, index) => lowest + index);
}
