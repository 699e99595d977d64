/** What players must be told besides the notes: instrument, loudness and transposition. */
import { isLoudnessMark } from "../../../notation/volumes";
import type { NotatedNote, NotatedTrack } from "../../model-types";

const SEMITONES = 12;

export class Players {
  /** From the written to the sounding pitch. */
  transpose: number;
  #program: number;
  /** From 0 to 127; absent when loudness isn't written. */
  #volume: number | undefined;
  #octave = 0;
  /** What they add to the letters, and what they were told last: a clef with an octave sign takes its place. */
  #added = 0;
  #told = 0;

  constructor({ program, transpose = 0 }: NotatedTrack, volume: number | undefined) {
    this.transpose = transpose;
    this.#program = program;
    this.#volume = volume;
  }

  /** `octave` counts the octaves that the clef sounds away from its letters. */
  enterClef(octave: number): void {
    this.#octave = octave;
    this.#added = SEMITONES * octave || this.#told;
  }

  /** The semitones that they must be told to add; nothing when they do so already. */
  transposition(): [] | [semitones: number] {
    const wanted = this.transpose + SEMITONES * this.#octave;
    if (wanted === this.#added) return [];
    this.#added = wanted;
    this.#told = wanted;
    return [wanted];
  }

  /** Fields in front of notes that begin together. A dynamic mark speaks for itself. */
  fieldsFor(notes: readonly NotatedNote[]): string {
    const [note] = notes;
    if (!note) return "";
    let fields = "";
    const { program = this.#program } = note;
    if (program !== this.#program) fields += `[I:MIDI program ${program}]`;
    this.#program = program;
    const volume = Math.round(note.velocity * 127);
    if (this.#volume !== undefined && volume !== this.#volume) {
      const isMarked = notes.some(({ dynamic = "" }) => isLoudnessMark(dynamic));
      if (!isMarked) fields += `[I:MIDI ${allBeats(volume)}]`;
      this.#volume = volume;
    }
    return fields;
  }
}

/** The directive that makes all notes of a bar alike. */
export const allBeats = (volume: number) => `beat ${volume} ${volume} ${volume} 1`;
