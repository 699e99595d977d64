/** Reads the voices of a staff for its tablature: each note's strings and frets. */
import { gracesAt, type KeyAccidental } from "../../elements";
import type { ScoreElement } from "../elements/element";
import type { StringLayout, StringNumber, StringNumbers } from "./string-layout";
import type { StringTab } from "./string-tab";

/** Whole notes. Sums of tuplet durations may differ by less and still mean the same time. */
const SAME_TIME = 1e-6;

/** `signature` is the one that the line begins with, for each of its voices. */
export function readNumbers(
  { semantics, soundsOctaveLower }: StringTab,
  voices: readonly (readonly ScoreElement[])[],
  signature: readonly KeyAccidental[],
): ReadonlyMap<ScoreElement, StringNumbers> {
  const numbers = new Map<ScoreElement, StringNumbers>();
  const struck = new Map<number, StringNumber[]>();
  for (const elements of voices) {
    let time = 0;
    semantics.accidentals = signature;
    semantics.measureAccidentals = {};
    for (const element of elements) {
      const source = element.abcelem;
      if (source.el_type === "clef") {
        if (source.type.includes("-8")) semantics.clefTranspose = soundsOctaveLower ? 0 : -12;
        if (source.type.includes("+8")) semantics.clefTranspose = 12;
      } else if (source.el_type === "keySignature") {
        semantics.accidentals = source.accidentals;
      } else if (source.el_type === "bar") {
        semantics.measureAccidentals = {};
      } else if (source.el_type === "note") {
        const read = semantics.notesToNumber(source.rest ? null : source.pitches, gracesAt(source));
        numbers.set(element, read);
        const moment = Math.round(time / SAME_TIME);
        struck.set(moment, [...(struck.get(moment) ?? []), ...(read.notes ?? [])]);
      }
      time += element.duration;
    }
  }
  if (voices.length > 1) for (const notes of struck.values()) shareStrings(semantics, notes);
  return numbers;
}

const soundOf = ({ note }: StringNumber) => note.pitch + note.pitchAltered;

/** Voices that meet on a string part; those in unison are one note there. */
function shareStrings(semantics: StringLayout, notes: readonly StringNumber[]): void {
  const bySound = new Map(notes.map((number) => [soundOf(number), number]));
  semantics.separate([...bySound.values()]);
  for (const number of notes) {
    const { num, str } = bySound.get(soundOf(number)) ?? number;
    Object.assign(number, { num, str });
  }
}
