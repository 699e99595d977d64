/** The working MIDI as projects and undo steps carry it: made once for each file, shared by all, and never changed. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber, isRecord } from "../../model/checks";
import { LIMITS } from "../../model/limits";
import { midiNotesToModel } from "../../model/midi-model";
import type { WorkingMidi } from "../../state/working-midi";
import { MidiFile, restoreMidiJSON } from "./midi-file";

const MOST_TRACKS = 1024;
const LONGEST_SECONDS = 86_400;
const SHORTEST_SECONDS = 1e-7;

const forms = new WeakMap<WorkingMidi, object>();
const files = new WeakMap<object, WorkingMidi>();

export function storedMidi(midi: WorkingMidi): object {
  const known = forms.get(midi);
  if (known) return known;
  const form = frozen(midi.toJSON());
  forms.set(midi, form);
  files.set(form, midi);
  return form;
}

/** The form shares its records with the file: whoever tries to change either fails at once. */
function frozen<Value extends object>(value: Value): Value {
  for (const part of Object.values(value)) if (typeof part === "object" && part !== null) frozen(part);
  return Object.freeze(value);
}

/** The same file for the same form, so that what is known of its music stays known. */
export function midiOfStored(stored: unknown): WorkingMidi | undefined {
  if (!isRecord(stored)) return undefined;
  const midi = files.get(stored) ?? restoreMidiJSON(new MidiFile(), stored);
  files.set(stored, midi);
  return midi;
}

/** Throws a sentence for the user. */
export function checkedStoredMidi(stored: unknown): object | null {
  if (!stored) return null;
  if (isRecord(stored) && files.has(stored)) return stored;
  const { header, tracks } = isRecord(stored) ? stored : {};
  if (!isRecord(header) || !Array.isArray(tracks) || tracks.length > MOST_TRACKS) {
    throw new Refusal("Invalid working MIDI");
  }
  const midi = restoreMidiJSON(new MidiFile(), stored);
  const { notes } = midiNotesToModel(midi);
  if (notes.length > LIMITS.maxNotes) throw new Refusal("Too many MIDI notes");
  for (const { time, duration, midi: pitch, velocity } of notes) {
    checkedNumber(time, 0, LONGEST_SECONDS, "MIDI time");
    checkedNumber(duration, SHORTEST_SECONDS, LONGEST_SECONDS, "MIDI duration");
    checkedNumber(pitch, 0, 127, "MIDI pitch");
    checkedNumber(velocity, 0, 1, "MIDI velocity");
  }
  return storedMidi(midi);
}
