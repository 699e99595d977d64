/** Writes pitches into a voice, each with a sign only where its key and bar don't give it already. */
import { gracesAt, type PitchRecord } from "../../notation/elements";
import { stepName, stepOf } from "../../notation/keys/note-name-table";
import { parseConstants } from "../../notation/lexicon";
import { soundingPitch, startingAccidentals } from "../../notation/sounding-pitch";
import { accidentalFor, naturalSemitones } from "../../notation/transpose/spelling";
import { annotationSourceId } from "../from-abc/build-abc-model";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import { tokenForSegment } from "../note-tokens";
import type { TextPatch } from "../text-patches";
import type { TuneSource } from "../tune-source";
import { pitchToABC } from "../writer/values";
import { isSame } from "./timeline";

const MIDDLE_C = 60;

/** The signs in force while voices are read and written in order. */
export class SignsInForce {
  #accidentals = startingAccidentals();
  #place: Pick<Slot, "track" | "bar"> = { track: -1 };

  constructor(private readonly source: TuneSource) {}

  /** Goes on to the next slot, which may stand in a new bar. */
  enter(slot: Pick<Slot, "track" | "bar" | "key">): void {
    const isNew = slot.track !== this.#place.track || slot.bar !== this.#place.bar;
    this.#place = slot;
    if (!isNew) return;
    this.#accidentals = startingAccidentals();
    if (slot.key) this.#accidentals.key = slot.key;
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
    for (const written of slot.element ? gracesAt(slot.element) : []) this.read(written, slot);
    for (const written of slot.element?.pitches ?? []) this.read(written, slot);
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

/**
 * Gives notes the pitches that `wanted` has for them. All others in their bars go on sounding as they do, though a sign
 * may come or go in front of them.
 */
export function pitchPatches(
  source: TuneSource,
  { notes, tracks }: MusicModel,
  wanted: ReadonlyMap<ModelNote, ModelNote>,
): TextPatch[] {
  const barOf = ({ track, bar }: Slot) => `${track}:${bar}`;
  const bars = new Set([...wanted.keys()].flatMap(({ segments = [] }) => segments.map(barOf)));
  const isTouched = (slot: Slot) => bars.has(barOf(slot));
  const written = writtenPitches(notes.filter(({ segments }) => segments?.some(isTouched)));
  const patches: TextPatch[] = [];
  /** What plays again is written once. */
  const read = new Set<number | undefined>();
  const signs = new SignsInForce(source);
  for (const slot of tracks.flatMap(({ slots = [] }) => slots.filter(isTouched))) {
    if (read.has(slot.start)) continue;
    read.add(slot.start);
    signs.enter(slot);
    for (const grace of slot.element ? gracesAt(slot.element) : []) signs.read(grace, slot);
    for (const [ordinal, pitch] of (slot.element?.pitches ?? []).entries()) {
      const own = written.get(ownPlace(slot, ordinal));
      const note = own ?? written.get(heldPlace(slot, pitch.pitch));
      let change = note && wanted.get(note);
      // A held note sounds as it began.
      if (!change && !isSame(signs.read(pitch, slot), own?.midi ?? Number.NaN)) change = own;
      if (!change) continue;
      const { start, pitchEnd } = tokenForSegment(source.abc, slot, ordinal);
      patches.push({ start, end: pitchEnd, text: editedWrittenPitch(change, slot, signs, !own) });
    }
  }
  return patches;
}

const ownPlace = ({ start = 0, end = 0 }: Slot, ordinal: number) => annotationSourceId(start, end, ordinal);
const heldPlace = ({ start, end }: Slot, step: number | undefined) => `${start}:${end}:held ${step}`;

/** The notes by the written pitches that they sound through: their own, and those that are tied to them. */
function writtenPitches(notes: readonly ModelNote[]): ReadonlyMap<string, ModelNote> {
  const written = new Map<string, ModelNote>();
  for (const note of notes) {
    const [first, ...held] = note.segments ?? [];
    if (first && !note.grace) written.set(ownPlace(first, note.pitchOrdinal ?? 0), note);
    for (const slot of held) written.set(heldPlace(slot, note.diatonic), note);
  }
  return written;
}
