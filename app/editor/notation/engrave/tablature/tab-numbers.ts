/** Reads the voices of a staff for its tablature: each note's strings and frets. */
import {
  type ClefRecord,
  type GraceRecord,
  gracesAt,
  type KeyRecord,
  type PitchRecord,
} from "../../elements";
import { stepName } from "../../keys/note-name-table";
import { parseConstants } from "../../lexicon";
import { soundingSigns } from "../../transpose/spelling";
import type { ScoreElement } from "../elements/element";
import type { StringLayout, StringNumber, StringNumbers } from "./string-layout";
import type { StringTab } from "./string-tab";

/** Whole notes. Sums of tuplet durations may differ by less and still mean the same time. */
const SAME_TIME = 1e-6;

/** `key` is the one that the line begins with, for each of its voices. */
export function readNumbers(
  { semantics, soundsOctaveLower }: StringTab,
  voices: readonly (readonly ScoreElement[])[],
  key: KeyRecord,
): ReadonlyMap<ScoreElement, StringNumbers> {
  const numbers = new Map<ScoreElement, StringNumbers>();
  const struck = new Map<number, StringNumber[]>();
  for (const elements of voices) {
    let time = 0;
    semantics.accidentals = soundingSigns(key);
    semantics.measureAccidentals = {};
    for (const element of elements) {
      const source = element.abcelem;
      if (source.el_type === "clef") {
        semantics.clefTranspose = octaveOf(source, soundsOctaveLower);
      } else if (source.el_type === "keySignature") {
        semantics.accidentals = soundingSigns(source);
      } else if (source.el_type === "bar") {
        semantics.measureAccidentals = {};
      } else if (source.el_type === "note") {
        const pitches = source.rest ? null : source.pitches?.map(withName);
        const read = semantics.notesToNumber(pitches, gracesAt(source).map(withName));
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

/** Semitones that the clef adds to the notes. */
function octaveOf({ type }: ClefRecord, soundsOctaveLower: boolean): number {
  if (type.includes("+8")) return 12;
  return type.includes("-8") && !soundsOctaveLower ? -12 : 0;
}

/** The written name leaves out the octaves that the voice's own setting adds. */
function withName<Pitch extends PitchRecord | GraceRecord>(written: Pitch): Pitch {
  const sign = written.accidental ? parseConstants.accMap[written.accidental] : "";
  return { ...written, name: sign + stepName(written.pitch) };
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
