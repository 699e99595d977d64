/** Writes pitches into a voice, each with a sign only where its key and bar don't give it already. */
import { gracesAt, type PitchRecord } from "../../notation/elements";
import { stepName, stepOf } from "../../notation/keys/note-name-table";
import { parseConstants } from "../../notation/lexicon";
import { soundingPitch, startingAccidentals } from "../../notation/sounding-pitch";
import { accidentalFor, naturalSemitones } from "../../notation/transpose/spelling";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { tokenForSegment } from "../note-tokens";
import type { TextPatch } from "../text-patches";
import type { TuneSource } from "../tune-source";
import type { MidiPitch } from "../units";
import { pitchToABC } from "../writer/values";
import { isSame } from "./timeline";

const MIDDLE_C = 60;

type WrittenPitch = Pick<PitchRecord, "pitch" | "accidental" | "midipitch">;

/** The signs in force while voices are read and written in order. */
export class SignsInForce {
  #accidentals = startingAccidentals();
  /** How the last note on each step of the staff sounds in this bar: readers expect the same again. */
  readonly #heard = new Map<number, MidiPitch>();
  #place: Pick<Slot, "track" | "bar"> = { track: -1 };

  constructor(private readonly source: TuneSource) {}

  /** Goes on to the next slot, which may stand in a new bar. */
  enter(slot: Pick<Slot, "track" | "bar" | "key">): void {
    const isNew = slot.track !== this.#place.track || slot.bar !== this.#place.bar;
    this.#place = slot;
    if (!isNew) return;
    this.#accidentals = startingAccidentals();
    this.#heard.clear();
    if (slot.key) this.#accidentals.key = slot.key;
  }

  endBar(): void {
    this.#accidentals.bar.clear();
    this.#heard.clear();
  }

  /** How a pitch sounds where it is written. A sign of its own holds from here on. */
  read(written: WrittenPitch, slot: Pick<Slot, "start" | "transpose">) {
    const reach = this.source.accidentalReachAt(slot.start);
    const midi = soundingPitch(written, this.#accidentals, reach, slot.transpose);
    this.#heard.set(written.pitch, midi);
    return midi;
  }

  /** Reads a pitch. Has it a sign that neither players nor readers need? */
  isNeedless({ accidental, ...unsigned }: WrittenPitch, slot: Pick<Slot, "start" | "transpose">): boolean {
    const usual = soundingPitch(unsigned, this.#accidentals, "not", slot.transpose);
    const expected = this.#heard.get(unsigned.pitch) ?? usual;
    const given = this.read(unsigned, slot);
    if (!accidental) return false;
    const midi = this.read({ accidental, ...unsigned }, slot);
    return given === midi && expected === midi;
  }

  /** Passes over a slot that stays as it is written. Gives its pitches whose sign is needless. */
  pass(slot: Slot): PitchRecord[] {
    this.enter(slot);
    for (const written of slot.element ? gracesAt(slot.element) : []) this.read(written, slot);
    return (slot.element?.pitches ?? []).filter((written) => this.isNeedless(written, slot));
  }
}

/**
 * The pitch as it is written in the slot's voice, on the note's letter if it has one. A held note needs no sign, and a
 * drum keeps the name that the tune maps to it.
 */
export function editedWrittenPitch(
  { midi, diatonic, segments }: Pick<ModelNote, "midi" | "diatonic" | "segments">,
  slot: Pick<Slot, "start" | "transpose" | "octave">,
  signs: SignsInForce,
  isHeld = false,
): string {
  const drum = segments?.[0]?.element?.pitches?.find(
    ({ pitch, midipitch }) => pitch === diatonic && midipitch === midi,
  );
  if (drum) return drum.name;
  const written = midi - slot.transpose;
  const usual = stepOf(pitchToABC(written));
  const signOf = (step: number) => accidentalFor(written - MIDDLE_C - naturalSemitones(step));
  const pitch = diatonic !== undefined && signOf(diatonic) ? diatonic : usual;
  const accidental = signOf(pitch);
  const name = stepName(pitch - 7 * (slot.octave ?? 0));
  if (!accidental || isHeld || signs.read({ pitch }, slot) === midi) return name;
  signs.read({ pitch, accidental }, slot);
  return parseConstants.accMap[accidental] + name;
}

/** Gives notes new pitches, where the timing stays. */
export function pitchPatches(
  source: TuneSource,
  model: MusicModel,
  wanted: ReadonlyMap<ModelNote, ModelNote>,
): TextPatch[] {
  const bars = new Set([...wanted.keys()].flatMap(({ segments = [] }) => segments.map(barOf)));
  return slotsOf(model, bars).flatMap(stayingPitches(source, model, bars, new SignsInForce(source), wanted));
}

/**
 * Writes what stays in its place; the answer takes the slots in order. In `bars`, those of the edit, notes get the pitches
 * that `wanted` has for them. All others go on sounding as they do, though a sign may come or go in front of them.
 */
export function stayingPitches(
  source: TuneSource,
  model: MusicModel,
  bars: ReadonlySet<string>,
  signs: SignsInForce,
  wanted?: ReadonlyMap<ModelNote, ModelNote>,
): (slot: Slot) => TextPatch[] {
  const isEdited = (slot: Slot) => bars.has(barOf(slot));
  const { begun, held } = writtenPitches(model.notes.filter(({ segments }) => segments?.some(isEdited)));
  const reader = new SignsInForce(source);
  const courtesies = new Set(slotsOf(model, bars).flatMap((slot) => reader.pass(slot)));
  return (slot) => {
    if (!isEdited(slot)) {
      signs.pass(slot);
      return [];
    }
    signs.enter(slot);
    for (const grace of slot.element ? gracesAt(slot.element) : []) signs.read(grace, slot);
    return (slot.element?.pitches ?? []).flatMap((pitch, ordinal) => {
      const own = begun.get(pitch);
      const note = own ?? held.get(pitch);
      let change = note && wanted?.get(note);
      if (!change) {
        const isSpare =
          signs.isNeedless(pitch, slot) && !courtesies.has(pitch) && hasOwnSign(source, slot, pitch);
        // A held note sounds as it began.
        if (isSpare || !isSame(signs.read(pitch, slot), own?.midi ?? Number.NaN)) change = own;
      }
      if (!change) return [];
      const { start, pitchEnd } = tokenForSegment(source.abc, slot, ordinal);
      return { start, end: pitchEnd, text: editedWrittenPitch(change, slot, signs, !own) };
    });
  };
}

/** The sign of a drum belongs to its name, and that of a macro stands elsewhere. */
const hasOwnSign = ({ abc }: TuneSource, { unpitched, start, end }: Slot, { name }: PitchRecord) =>
  !unpitched && abc.slice(start, end).includes(name);

/** Those of some bars, in the order of the text. What plays again is there once, as it plays first. */
function slotsOf({ tracks }: MusicModel, bars: ReadonlySet<string>): Slot[] {
  return tracks.flatMap(({ slots = [] }) => {
    const written = new Map<Slot["element"], Slot>();
    for (const slot of slots) {
      if (bars.has(barOf(slot)) && !written.has(slot.element)) written.set(slot.element, slot);
    }
    return [...written.values()].sort((one, other) => (one.start ?? 0) - (other.start ?? 0));
  });
}

/** Names a bar of a voice. */
export const barOf = ({ track, bar }: Slot): string => `${track}:${bar}`;

/** The notes by the written pitches that they sound through: where they begin, and where ties hold them. */
function writtenPitches(notes: readonly ModelNote[]) {
  const begun = new Map<PitchRecord | undefined, ModelNote>();
  const held = new Map<PitchRecord, ModelNote>();
  for (const note of notes) {
    const [first, ...others] = note.segments ?? [];
    if (!note.grace) begun.set(first?.element?.pitches?.[note.pitchOrdinal ?? 0], note);
    for (const pitch of others.flatMap(({ element }) => element?.pitches ?? [])) {
      if (pitch.pitch === note.diatonic) held.set(pitch, note);
    }
  }
  return { begun, held };
}
