/** Puts played pitches on their letters: as the key writes them, and with flats where the music leans to that side. */
import { keyAccidentals } from "../../notation/keys/key-accidental-table";
import { letterOf, naturalSemitones, type Signature, signatureOf } from "../../notation/transpose/spelling";
import type { KeyEntry, NotatedModel, NotatedNote } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, type MidiPitch, SAME_BEAT } from "../units";
import { writtenStep } from "./score/signs";

/** The notes with their written steps, in records of their own. */
export function spelled(model: NotatedModel, keys: readonly KeyEntry[]): NotatedNote[] {
  const stepOf = speller(model, keys);
  const drums = drumTracks(model);
  const rising = risingNotes(model.notes);
  return model.notes.map((note) => {
    const { track, beat, endBeat, midi, writtenMidi = midi, velocity, program } = note;
    return {
      track,
      beat,
      endBeat,
      midi,
      writtenMidi,
      velocity,
      ...(program !== undefined && { program }),
      diatonic: drums.has(track)
        ? writtenStep(writtenMidi, NO_SIGNS)
        : stepOf(writtenMidi, beat, rising.has(note)),
    };
  });
}

const NO_SIGNS = signatureOf([]);

/** Each drum has its place on the staff, whatever the key. */
const drumTracks = ({ tracks }: NotatedModel): ReadonlySet<number> =>
  new Set(tracks.filter(({ isDrums }) => isDrums).map(({ index }) => index));

/** Those that a semitone higher one follows in their track. */
function risingNotes(notes: readonly NotatedNote[]): ReadonlySet<NotatedNote> {
  const rising = new Set<NotatedNote>();
  const latest = new Map<string, NotatedNote>();
  for (const note of notes.toSorted((one, other) => one.beat - other.beat)) {
    const { track, midi, beat } = note;
    const below = latest.get(`${track} ${midi - 1}`);
    if (below && below.beat < beat && beat - below.endBeat < LONGEST_STEP) rising.add(below);
    latest.set(`${track} ${midi}`, note);
  }
  return rising;
}

/** Between the end of a note and the one that it leads to. */
const LONGEST_STEP: Beats = 1;

type StepChoice = (midi: MidiPitch, beat: Beats, isRising: boolean) => number;

/** Gives a pitch the step on which the key in force writes it. */
function speller(model: NotatedModel, keys: readonly KeyEntry[]): StepChoice {
  const placeOf = (beat: Beats) =>
    firstIndex(keys.length, (index) => (keys[index]?.beat ?? 0) > beat + SAME_BEAT) - 1;
  const drums = drumTracks(model);
  const all = noCounts();
  const heard = keys.map(noCounts);
  for (const { midi, track, beat } of model.notes) {
    if (!Number.isInteger(midi) || drums.has(track)) continue;
    for (const counts of [all, heard[placeOf(beat)]]) {
      if (counts) counts[midi % 12] = (counts[midi % 12] ?? 0) + 1;
    }
  }
  const usual = usualSignature(all);
  const spellings = keys.map(({ key }, place) => {
    const written = signatureOf(keyAccidentals(key) ?? []);
    const signature = written.some(Boolean) ? written : usual;
    return { signature, flats: flatsIn(heard[place] ?? [], signature), steps: new Map<MidiPitch, number>() };
  });
  return (midi, beat, isRising) => {
    const { signature = usual, flats, steps } = spellings[placeOf(beat)] ?? {};
    if (isRising && midi % 12 === LEADING_NOTES.get(sum(signature))) {
      return writtenStep(midi + 1, signature, flats) - 1;
    }
    const step = steps?.get(midi) ?? writtenStep(midi, signature, flats);
    steps?.set(midi, step);
    return step;
  };
}

/** How often each of the twelve pitch classes is heard. */
type PitchCounts = number[];
const noCounts = (): PitchCounts => Array.from({ length: 12 }, () => 0);

const SIGNATURES = ["C", "G", "F", "D", "Bb", "A", "Eb", "E", "Ab", "B", "Db", "Gb"].map((key) =>
  signatureOf(keyAccidentals(key) ?? []),
);
/** Share of all notes that a further sign must win: a few passing notes make no key. */
const WORTH_A_SIGN = 0.02;

/**
 * The signature that most notes agree with. Files often name no key, or C for want of one. It isn't written, but tells
 * whether a black key is a sharp or a flat.
 */
function usualSignature(counts: PitchCounts): Signature {
  const notes = sum(counts);
  const worthOf = (signature: Signature) =>
    sum(
      signature.map(
        (sign, letter) =>
          (counts[(naturalSemitones(letter) + sign + 12) % 12] ?? 0) - Math.abs(sign) * notes * WORTH_A_SIGN,
      ),
    );
  return SIGNATURES.reduce((best, signature) => (worthOf(signature) > worthOf(best) ? signature : best));
}

/**
 * Of F sharp and C sharp minor, by the number of their sharps. In other minor keys it has no letter but its own, or would
 * need a double sharp.
 */
const LEADING_NOTES: ReadonlyMap<number, number> = new Map([
  [3, 5],
  [4, 0],
]);

/** From C, in the order of the letters. */
const FIFTHS = [0, 2, 4, -1, 1, 3, 5];
const CENTRE_OF_C_MAJOR = 2;

/**
 * How many of the black keys are flats: as far as the lowered seventh and third of the key, and one more for each fifth
 * that the notes lie below those of the key, on average. So the E flat over the C7 of a blues in G is no D sharp.
 */
function flatsIn(counts: PitchCounts, signature: Signature): number {
  const sharps = sum(signature);
  const flats = 2 - sharps;
  const places = counts.map((count, pitch) => {
    const step = writtenStep(MIDDLE_C + pitch, signature, flats);
    return count * ((FIFTHS[letterOf(step)] ?? 0) + 7 * (pitch - naturalSemitones(step)));
  });
  const notes = sum(counts);
  return notes > 0 ? flats - Math.trunc(sum(places) / notes - CENTRE_OF_C_MAJOR - sharps) : flats;
}

const MIDDLE_C = 60;
const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
