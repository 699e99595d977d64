/** What players must be told besides the notes, as `%%MIDI` directives: instrument, loudness and transposition. */
import type { NotatedNote, NotatedTrack } from "../../model-types";
import type { Loudness } from "./loudness";

const SEMITONES = 12;

export class Players {
  /** From the written to the sounding pitch. */
  transpose: number;
  readonly #isDrums: boolean;
  #program: number;
  /** Absent when loudness isn't written. */
  readonly #loudness: Loudness | undefined;
  #octave = 0;
  /** What they add to the letters, and what they were told last: a clef with an octave sign takes its place. */
  #added = 0;
  #told = 0;

  constructor({ program, isDrums, transpose = 0 }: NotatedTrack, loudness: Loudness | undefined) {
    this.transpose = transpose;
    this.#isDrums = isDrums;
    this.#program = program;
    this.#loudness = loudness;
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

  /** Directives in front of the music. */
  opening(): string[] {
    return [
      ...this.transposition(),
      ...(this.#program > 0 ? [`program ${this.#program}`] : []),
      ...(this.#isDrums ? ["channel 10"] : []),
      ...(this.#loudness?.opening() ?? []),
    ];
  }

  /** What changes with notes that begin together. */
  changes([note]: readonly NotatedNote[]): string[] {
    if (!note) return [];
    const { program = this.#program } = note;
    const isOther = program !== this.#program;
    this.#program = program;
    return [...(isOther ? [`program ${program}`] : []), ...(this.#loudness?.next() ?? [])];
  }
}
