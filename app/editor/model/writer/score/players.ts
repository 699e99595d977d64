/** What players must be told besides the notes, as `%%MIDI` directives: instrument, loudness and transposition. */
import { isLoudnessMark } from "../../../notation/volumes";
import type { NotatedNote, NotatedTrack } from "../../model-types";

const SEMITONES = 12;

export class Players {
  /** From the written to the sounding pitch. */
  transpose: number;
  readonly #isDrums: boolean;
  #program: number;
  /** From 0 to 127; absent when loudness isn't written. */
  #volume: number | undefined;
  #octave = 0;
  /** What they add to the letters, and what they were told last: a clef with an octave sign takes its place. */
  #added = 0;
  #told = 0;

  constructor({ program, isDrums, transpose = 0 }: NotatedTrack, volume: number | undefined) {
    this.transpose = transpose;
    this.#isDrums = isDrums;
    this.#program = program;
    this.#volume = volume;
  }

  /** `octave` counts the octaves that the clef sounds away from its letters. */
  enterClef(octave: number): void {
    this.#octave = octave;
    this.#added = SEMITONES * octave || this.#told;
  }

  /** Nothing when they add the right interval already. */
  transposition(): string[] {
    const wanted = this.transpose + SEMITONES * this.#octave;
    if (wanted === this.#added) return [];
    this.#added = wanted;
    this.#told = wanted;
    return [`transpose ${wanted}`];
  }

  /** Directives in front of the music, whose first notes these are. */
  opening(notes: readonly NotatedNote[]): string[] {
    const loudness = this.#loudness(notes);
    return [
      ...this.transposition(),
      ...(this.#program > 0 ? [`program ${this.#program}`] : []),
      ...(this.#isDrums ? ["channel 10"] : []),
      ...loudness,
    ];
  }

  /** What changes with notes that begin together. */
  changes(notes: readonly NotatedNote[]): string[] {
    const { program = this.#program } = notes[0] ?? {};
    const isOther = program !== this.#program;
    this.#program = program;
    return [...(isOther ? [`program ${program}`] : []), ...this.#loudness(notes)];
  }

  /** A dynamic mark speaks for itself. */
  #loudness(notes: readonly NotatedNote[]): string[] {
    const [note] = notes;
    if (!note || this.#volume === undefined) return [];
    const volume = Math.round(note.velocity * 127);
    const isMarked = notes.some(({ dynamic = "" }) => isLoudnessMark(dynamic));
    if (volume === this.#volume) return [];
    this.#volume = volume;
    return isMarked ? [] : [allBeats(volume)];
  }
}

/** The directive that makes all notes of a bar alike. */
export const allBeats = (volume: number) => `beat ${volume} ${volume} ${volume} 1`;
