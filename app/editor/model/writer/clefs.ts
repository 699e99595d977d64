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

/** Notes on the middle line: of hand drums, of a kit with many of them, and of a kit, whose bass drum is low. */
const DRUM_MIDDLES: Choices = [
  [63, "F"],
  [51, "F,"],
  [0, "F,,"],
];

export const clefFor = (notes: readonly Pitched[]): string => choiceFor(notes, CLEFS) ?? "treble";

/** The letters of drums are the keys of their sounds, far below the usual place of a percussion staff. */
export const middleOfDrums = (notes: readonly Pitched[]): string | undefined =>
  choiceFor(notes, DRUM_MIDDLES);

function choiceFor(notes: readonly Pitched[], choices: Choices): string | undefined {
  const mean = notes.reduce((sum, { midi, writtenMidi = midi }) => sum + writtenMidi, 0) / notes.length;
  return choices.find(([from]) => mean >= from)?.[1];
}
