/** Gives played music the notation that a copyist would: voices, bars, letters, and ties that show the beats. */

import { Refusal } from "../../languages/refusal";
import { keyAccidentals } from "../../notation/keys/key-accidental-table";
import { naturalSemitones, type Signature, signatureOf } from "../../notation/transpose/spelling";
import { barLinesOf, MOST_MEASURES } from "../from-abc/measures";
import { barLength, meterAt, metersOf } from "../meters";
import type { KeyEntry, MeterEntry, NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, type MidiPitch, SAME_BEAT } from "../units";
import { meantSpans, SHORTEST_REST } from "./breaths";
import { checkCells, keyOf, type WriterOptions } from "./header";
import { lanesOf } from "./lanes";
import { keepsBeat, meantBeat } from "./moments";
import { writtenStep } from "./score/signs";
import { type Layout, restsOf, writeChords } from "./written-chords";

export function notatePerformance(model: NotatedModel, options: WriterOptions): NotatedModel {
  const keys = [
    { beat: 0, key: keyOf(model, options) },
    ...(model.keyMap ?? []).filter(({ beat }) => beat > 0),
  ];
  const played = { ...model, notes: spelled(model, keys) };
  const staves = lanesOf(played, options.trackConfigs);
  const end = endOfMusic(played);
  const voices = staves.flatMap(({ lanes }) => lanes);
  // What was written has the lengths that it needs.
  const isExact = model.source === "abc";
  const isFree = !isExact && !keepsBeat(played.notes);
  const spans = new Map(
    voices.map(({ chords }) => [
      chords,
      isExact ? chords.map(([note]) => note) : meantSpans(chords, end, isFree),
    ]),
  );
  const layout = layoutOf(played, Math.max(0, ...[...spans.values()].map((all) => all.at(-1)?.endBeat ?? 0)));
  const { bars, meters } = layout;
  checkCells(bars.length, voices.length);
  const notes: NotatedNote[] = [];
  const tracks: NotatedTrack[] = [];
  for (const [staff, { name, track, part, clef, lanes }] of staves.entries()) {
    const written = lanes.map(({ chords }) => writeChords(chords, spans.get(chords) ?? [], layout));
    const rests = restsOf(written, layout);
    for (const [voice, { chords }] of lanes.entries()) {
      const index = tracks.length;
      tracks.push({
        ...track,
        index,
        origin: track.index,
        name,
        clef,
        part,
        staff,
        key: keys[0]?.key ?? "C",
        notationChanges: keys.slice(1).map((entry) => ({ ...entry, type: "key" })),
        rests: rests[voice] ?? [],
      });
      for (const note of chords.flat()) notes.push({ ...note, track: index });
    }
  }
  return {
    ...model,
    isFree,
    meterMap: [...meters],
    notationMeasures: bars.slice(1).map((endBeat, index) => ({ beat: bars[index] ?? 0, endBeat })),
    tracks,
    notes,
  };
}

/** The notes on their letters, in records of their own. */
function spelled(model: NotatedModel, keys: readonly KeyEntry[]): NotatedNote[] {
  const stepOf = speller(model, keys);
  const drums = drumTracks(model);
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
      diatonic: drums.has(track) ? writtenStep(writtenMidi, NO_SIGNS) : stepOf(writtenMidi, beat),
    };
  });
}

// ---------------------------------------------------------------- bars

/** Of the last bar in which something sounds. */
function endOfMusic(model: NotatedModel): Beats {
  const heard = model.notes.reduce((end, { endBeat }) => Math.max(end, meantBeat(endBeat)), 0);
  const lastBar = barLinesOf(heard, metersOf(model)).at(-2) ?? 0;
  return lastBar + barLength(meterAt(metersOf(model), lastBar));
}

/** `written` is the end of the last note on paper. */
function layoutOf(model: NotatedModel, written: Beats): Layout {
  const meters = metersOf(model);
  const total = Math.max(written, model.durationBeats ?? 0) || 4;
  const bars = barLinesOf(total, meters);
  if (bars.length > MOST_MEASURES + 1 || (bars.at(-1) ?? 0) < total - SAME_BEAT) {
    throw new Refusal("Too many measures");
  }
  // Many programs end a file a moment behind its last bar line.
  const lastStart = bars.at(-2) ?? 0;
  const isSilent = written > 0 && lastStart >= written - SAME_BEAT;
  if (isSilent && total - lastStart < SHORTEST_REST) bars.pop();
  return { bars, meters: withoutPickup(meters) };
}

/** A first bar whose meter lasts no longer, and is shorter than the next one, is a pickup to that one. */
function withoutPickup(meters: readonly MeterEntry[]): readonly MeterEntry[] {
  const [pickup, first, ...others] = meters;
  if (!pickup || !first || Math.abs(first.beat - barLength(pickup)) > SAME_BEAT) return meters;
  return barLength(pickup) < barLength(first) ? [{ ...first, beat: 0 }, ...others] : meters;
}

// ---------------------------------------------------------------- letters

const NO_SIGNS = signatureOf([]);

/** Each drum has its place on the staff, whatever the key. */
const drumTracks = ({ tracks }: NotatedModel): ReadonlySet<number> =>
  new Set(tracks.filter(({ isDrums }) => isDrums).map(({ index }) => index));

/** Gives a pitch the step on which the key in force writes it. */
function speller(model: NotatedModel, keys: readonly KeyEntry[]): (midi: MidiPitch, beat: Beats) => number {
  const usual = usualSignature(model);
  const spellings = keys.map(({ key }) => {
    const signature = signatureOf(keyAccidentals(key) ?? []);
    return { signature: signature.some(Boolean) ? signature : usual, steps: new Map<MidiPitch, number>() };
  });
  return (midi, beat) => {
    const next = firstIndex(keys.length, (index) => (keys[index]?.beat ?? 0) > beat + SAME_BEAT);
    const { signature = usual, steps } = spellings[next - 1] ?? {};
    const step = steps?.get(midi) ?? writtenStep(midi, signature);
    steps?.set(midi, step);
    return step;
  };
}

const SIGNATURES = ["C", "G", "F", "D", "Bb", "A", "Eb", "E", "Ab", "B", "Db"].map((key) =>
  signatureOf(keyAccidentals(key) ?? []),
);
/** Share of all notes that a further sign must win: a few passing notes make no key. */
const WORTH_A_SIGN = 0.02;

/**
 * The signature that most notes agree with. Files often name no key, or C for want of one. It isn't written, but tells
 * whether a black key is a sharp or a flat.
 */
function usualSignature(model: NotatedModel): Signature {
  const { notes } = model;
  const drums = drumTracks(model);
  const counts = Array.from({ length: 12 }, () => 0);
  for (const { midi, track } of notes) {
    if (Number.isInteger(midi) && !drums.has(track)) counts[midi % 12] = (counts[midi % 12] ?? 0) + 1;
  }
  const worthOf = (signature: Signature) =>
    signature.reduce(
      (sum, sign, letter) =>
        sum +
        (counts[(naturalSemitones(letter) + sign + 12) % 12] ?? 0) -
        Math.abs(sign) * notes.length * WORTH_A_SIGN,
      0,
    );
  return SIGNATURES.reduce((best, signature) => (worthOf(signature) > worthOf(best) ? signature : best));
}
