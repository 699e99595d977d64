/** Gives played music the notation that a copyist would: voices, bars, letters, and ties that show the beats. */

import { Refusal } from "../../languages/refusal";
import { keyAccidentals } from "../../notation/keys/key-accidental-table";
import { naturalSemitones, type Signature, signatureOf } from "../../notation/transpose/spelling";
import { Fraction } from "../fraction";
import { barLinesOf, MOST_MEASURES } from "../from-abc/measures";
import { barLength, meterAt, metersOf } from "../meters";
import type { KeyEntry, MeterEntry, NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, type MidiPitch, SAME_BEAT } from "../units";
import { piecesInBar, type Span } from "./beat-pieces";
import { SHORTEST_REST, writeWhole } from "./breaths";
import { checkCells, keyOf, type WriterOptions } from "./header";
import { lanesOf } from "./lanes";
import { isRhythm } from "./score/lengths";
import { writtenStep } from "./score/signs";

export function notatePerformance(model: NotatedModel, options: WriterOptions): NotatedModel {
  const keys = [
    { beat: 0, key: keyOf(model, options) },
    ...(model.keyMap ?? []).filter(({ beat }) => beat > 0),
  ];
  const played = { ...model, notes: spelled(model, keys) };
  const staves = lanesOf(played, options.trackConfigs);
  for (const lane of staves.flatMap(({ lanes }) => lanes)) writeWhole(lane.notes);
  const layout = layoutOf(played);
  const { bars, meters } = layout;
  checkCells(bars.length, staves.flatMap(({ lanes }) => lanes).length);
  const notes: NotatedNote[] = [];
  const tracks: NotatedTrack[] = [];
  for (const [staff, { name, track, part, clef, lanes }] of staves.entries()) {
    for (const lane of lanes) {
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
        // One voice of a staff tells where the music is silent.
        rests: lane === lanes[0] ? restsBetween(lane.notes, layout) : [],
      });
      for (const note of lane.notes) {
        note.track = index;
        note.written = piecesOf(writtenSpan(note), layout).filter(
          ({ beat }) => beat < note.endBeat - SAME_BEAT,
        );
        notes.push(note);
      }
    }
  }
  return {
    ...model,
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

interface Layout {
  /** Beats of the bar lines. */
  bars: readonly Beats[];
  meters: readonly MeterEntry[];
}

function layoutOf(model: NotatedModel): Layout {
  const played = model.notes.reduce((end, note) => Math.max(end, writtenSpan(note).endBeat), 0);
  const total = Math.max(played, model.durationBeats ?? 0) || 4;
  const bars = barLinesOf(total, metersOf(model));
  if (bars.length > MOST_MEASURES + 1 || (bars.at(-1) ?? 0) < total - SAME_BEAT) {
    throw new Refusal("Too many measures");
  }
  // Many programs end a file a moment behind its last bar line.
  const lastStart = bars.at(-2) ?? 0;
  const isSilent = played > 0 && lastStart >= played - SAME_BEAT;
  if (isSilent && total - lastStart < SHORTEST_REST) bars.pop();
  return { bars, meters: withoutPickup(metersOf(model)) };
}

/** A first bar whose meter lasts no longer, and is shorter than the next one, is a pickup to that one. */
function withoutPickup(meters: readonly MeterEntry[]): readonly MeterEntry[] {
  const [pickup, first, ...others] = meters;
  if (!pickup || !first || Math.abs(first.beat - barLength(pickup)) > SAME_BEAT) return meters;
  return barLength(pickup) < barLength(first) ? [{ ...first, beat: 0 }, ...others] : meters;
}

// ---------------------------------------------------------------- lengths

/** From the first of the notes that are tied to it to the last one. */
const writtenSpan = ({ beat, endBeat, written }: NotatedNote): Span => ({
  beat,
  endBeat: written?.at(-1)?.endBeat ?? endBeat,
});

function piecesOf({ beat, endBeat }: Span, { bars, meters }: Layout, isRest = false): Span[] {
  const pieces: Span[] = [];
  let bar = firstIndex(bars.length, (index) => (bars[index] ?? 0) > beat + SAME_BEAT) - 1;
  for (let start = beat; start < endBeat - SAME_BEAT; bar++) {
    const barStart = bars[bar] ?? 0;
    const end = Math.min(endBeat, bars[bar + 1] ?? endBeat);
    const isWholeBar = isRest && start - barStart <= SAME_BEAT && end === bars[bar + 1];
    const span = { beat: start, endBeat: end };
    const meter = meterAt(meters, barStart);
    // A pickup lacks its first beats.
    const beatOne = bar === 0 && bars.length > 2 ? (bars[1] ?? 0) - barLength(meter) : barStart;
    pieces.push(...(isWholeBar ? [span] : piecesInBar(span, beatOne, meter, isRest)));
    start = end;
  }
  return pieces;
}

function restsBetween(notes: readonly NotatedNote[], layout: Layout): Span[] {
  const rests: Span[] = [];
  let position = 0;
  for (const { beat, endBeat } of [
    ...notes.map(writtenSpan),
    { beat: layout.bars.at(-1) ?? 0, endBeat: 0 },
  ]) {
    if (beat > position + SAME_BEAT) rests.push(...piecesOf({ beat: position, endBeat: beat }, layout, true));
    position = Math.max(position, endBeat);
  }
  return rests.filter(
    ({ beat, endBeat }) => endBeat - beat >= SHORTEST_REST || isRhythm(Fraction.of(endBeat - beat)),
  );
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
