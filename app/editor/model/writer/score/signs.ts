/** Writes pitches on their letters, each with an accidental where readers or players need one. */
import { keyAccidentals } from "../../../notation/keys/key-accidental-table";
import { stepName, stepOf } from "../../../notation/keys/note-name-table";
import { parseConstants } from "../../../notation/lexicon";
import {
  accidentalFor,
  letterOf,
  naturalSemitones,
  type Signature,
  sameSignature,
  signatureOf,
} from "../../../notation/transpose/spelling";
import { usualStep } from "../../planner/spelling";
import type { MidiPitch } from "../../units";
import { pitchToABC } from "../values";

const MIDDLE_C = 60;

export interface WrittenPitch {
  midi: MidiPitch;
  /** Written step; absent where the key decides. */
  step: number | undefined;
}

export class WrittenSigns {
  /** Octaves that a clef such as "treble-8" sounds away from its letters. */
  octave = 0;
  #key: Signature = signatureOf([]);
  /** What the bar has brought: players take it for the letter, readers for one line of the staff. */
  readonly #letters = new Map<number, number>();
  readonly #steps = new Map<number, number>();
  /** How the last note on each line of the staff sounds, also without a sign. */
  readonly #heard = new Map<number, number>();

  /** `key` is the value of a `K:` field. */
  enterKey(key: string): void {
    const signature = signatureOf(keyAccidentals(key) ?? []);
    // Between keys with the same signs, such as C and A minor, the accidentals of the bar stay in force.
    if (sameSignature(signature, this.#key)) return;
    this.#key = signature;
    this.endBar();
  }

  endBar(): void {
    this.#letters.clear();
    this.#steps.clear();
    this.#heard.clear();
  }

  /** `isShown` asks for an accidental that nobody needs. */
  write(pitch: WrittenPitch, isShown = false): string {
    const step = this.#stepOf(pitch);
    const alteration = alterationAt(pitch.midi, step);
    const letter = letterOf(step);
    const usual = this.#key[letter] ?? 0;
    const isGiven = [this.#letters.get(letter), this.#steps.get(step)].every(
      (sign = usual) => sign === alteration,
    );
    const sign = accidentalFor(alteration);
    this.#heard.set(step, alteration);
    if (!sign || (isGiven && !isShown)) return this.#name(step);
    this.#letters.set(letter, alteration);
    this.#steps.set(step, alteration);
    return parseConstants.accMap[sign] + this.#name(step);
  }

  /** A held note sounds as it began. It has a sign only where another note, such as F sharp for F, came between. */
  writeHeld(pitch: WrittenPitch): string {
    const step = this.#stepOf(pitch);
    const alteration = alterationAt(pitch.midi, step);
    const last = this.#heard.get(step) ?? alteration;
    if (last !== alteration) return this.write(pitch, true);
    this.#heard.set(step, alteration);
    return this.#name(step);
  }

  #name(step: number): string {
    return stepName(step - 7 * this.octave);
  }

  #stepOf({ midi, step }: WrittenPitch): number {
    if (step !== undefined && accidentalFor(alterationAt(midi, step))) return step;
    return writtenStep(midi, this.#key);
  }
}

/** The letter and octave on which the key writes a pitch. */
export function writtenStep(midi: MidiPitch, key: Signature, flats?: number): number {
  return usualStep(midi - MIDDLE_C, key, flats) ?? stepOf(pitchToABC(midi));
}

const alterationAt = (midi: MidiPitch, step: number) => midi - MIDDLE_C - naturalSemitones(step);
