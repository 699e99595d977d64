/** Writes pitches into a voice, each with a sign only where its key and bar don't give it already. */
import type { PitchRecord } from "../../notation/elements";
import { stepName, stepOf } from "../../notation/keys/note-name-table";
import { parseConstants } from "../../notation/lexicon";
import { soundingPitch, startingAccidentals } from "../../notation/sounding-pitch";
import { accidentalFor, naturalSemitones } from "../../notation/transpose/spelling";
import type { ModelNote, Slot } from "../model-types";
import type { TuneSource } from "../tune-source";
import { pitchToABC } from "../writer/values";

const MIDDLE_C = 60;

/** The signs in force while a voice is read and written in order. */
export class SignsInForce {
  #accidentals = startingAccidentals();
  #bar: number | undefined;

  constructor(private readonly source: TuneSource) {}

  /** Goes on to the next slot, which may stand in a new bar. */
  enter({ bar, key }: Pick<Slot, "bar" | "key">): void {
    if (bar === this.#bar) return;
    this.#bar = bar;
    this.#accidentals = startingAccidentals();
    if (key) this.#accidentals.key = key;
  }

  endBar(): void {
    this.#accidentals.bar.clear();
  }

  /** How a pitch sounds where it is written. A sign of its own holds from here on. */
  read(
    written: Pick<PitchRecord, "pitch" | "accidental" | "midipitch">,
    slot: Pick<Slot, "start" | "transpose">,
  ) {
    const reach = this.source.accidentalReachAt(slot.start);
    return soundingPitch(written, this.#accidentals, reach, slot.transpose);
  }

  /** Passes over a slot that stays as it is written. */
  pass(slot: Slot): void {
    this.enter(slot);
    for (const written of slot.element?.gracenotes ?? []) this.read(written, slot);
    for (const written of slot.element?.pitches ?? []) this.read(written, slot);
  }
}

/** The pitch as it is written in the slot's voice, on the note's letter if it has one. A held note needs no sign. */
export function editedWrittenPitch(
  { midi, diatonic }: Pick<ModelNote, "midi" | "diatonic">,
  slot: Pick<Slot, "start" | "transpose" | "octave">,
  signs: SignsInForce,
  isHeld = false,
): string {
  const written = midi - slot.transpose;
  const signOf = (step: number) => accidentalFor(written - MIDDLE_C - naturalSemitones(step));
  const usual = stepOf(pitchToABC(written));
  const pitch = diatonic !== undefined && signOf(diatonic) ? diatonic : usual;
  const name = stepName(pitch - 7 * (slot.octave ?? 0));
  const accidental = signOf(pitch);
  if (!accidental || isHeld || signs.read({ pitch }, slot) === midi) return name;
  signs.read({ pitch, accidental }, slot);
  return parseConstants.accMap[accidental] + name;
}
