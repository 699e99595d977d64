/** Chooses clefs that keep the notes of a staff on it, by their mean pitch. */
import type { NotatedNote } from "../model-types";
import type { MidiPitch } from "../units";

type Pitched = Pick<NotatedNote, "midi" | "writtenMidi">;

/** Each for notes that lie on average at its pitch or higher. */
type Choices = readonly (readonly [from: MidiPitch, choice: string])[];

const CLEFS: Choices = [
  [58, "treble"],
  [42, "bass"],
  [0, "bass-8"],
];

/** Guitarists and bassists read an octave higher than they sound. */
const GUITAR_CLEFS: Choices = [[44, "treble-8"], ...CLEFS];
const BASS_CLEFS: Choices = [
  [58, "treble"],
  [50, "bass"],
  [0, "bass-8"],
];

const VIOLA = 41;
const VIOLA_CLEFS: Choices = [[72, "treble"], [48, "alto"], ...CLEFS];

/** By General MIDI program. */
function clefsOf(program: number): Choices {
  if (program === VIOLA) return VIOLA_CLEFS;
  if (program >= 24 && program < 32) return GUITAR_CLEFS;
  return program >= 32 && program < 40 ? BASS_CLEFS : CLEFS;
}

/** Notes on the middle line: of hand drums, of a kit with many of them, and of a kit, whose bass drum is low. */
const DRUM_MIDDLES: Choices = [
  [63, "F"],
  [51, "F,"],
  [0, "F,,"],
];

export const clefFor = (program: number, notes: readonly Pitched[]): string =>
  choiceFor(notes, clefsOf(program)) ?? "treble";

/** The letters of drums are the keys of their sounds, far below the usual place of a percussion staff. */
export const middleOfDrums = (notes: readonly Pitched[]): string | undefined =>
  choiceFor(notes, DRUM_MIDDLES);

function choiceFor(notes: readonly Pitched[], choices: Choices): string | undefined {
  const mean = notes.reduce((sum, { midi, writtenMidi = midi }) => sum + writtenMidi, 0) / notes.length;
  return choices.find(([from]) => mean >= from)?.[1];
}
