/** Puts melodies, chords and bars on one grid. From here on everything is counted in its whole units. */
import { simplifyFrac } from "../../model/fraction";
import type { MusicModel } from "../../model/model-types";
import { barLength, fail, lastAt, type Meter, near, readMeter } from "./dialect";
import { type Passage, reachesInto } from "./melody";
import type { PlannedChord, PlannedNote } from "./native-reader";
import { type ConversionOptions, GRIDS } from "./options";

/**
 * The inherited `beat` and `endBeat` stay as they were before rounding, so after quantizing they
 * can differ from `a` and `b`. `placeNotes` lets a note through only with `b` above `a`.
 */
export interface GridNote extends PlannedNote {
  /** Start and end in units. */
  readonly a: number;
  readonly b: number;
}

/**
 * Keeps its unrounded `beat` next to the place on the grid.
 */
export interface GridChord extends PlannedChord {
  readonly tick: number;
}

export interface GridBar {
  readonly a: number;
  readonly b: number;
  readonly meter: Meter;
}

/** A measure of the source, from the start of the passage. */
export interface SourceBar {
  readonly beat: number;
  readonly endBeat: number;
  readonly meter: string;
}

/**
 * Counters that `placeNotes` and `placeBars` add to in the object they are handed. The caller
 * creates it and reads it afterwards.
 */
export interface GridLosses {
  quantizedNotes: number;
  maxQuantizationBeats: number;
  minimumDurationNotes: number;
  adaptedBars: number;
}

/** The measures of the passage, cut at its ends. */
export function sourceBars(model: MusicModel, passage: Passage): SourceBar[] {
  const { start, end } = passage;
  const { tsB = 4, tsT = 4 } = model;
  // Copied first, because `sort` works in place and would reorder the list of the model.
  const meters = [...(model.meterMap ?? [])].sort((one, other) => one.beat - other.beat);
  const bars = model.measures
    .filter((measure) => reachesInto(measure, passage))
    .map(({ beat, endBeat }) => {
      const from = Math.max(beat, start);
      const meter = lastAt(meters, from) ?? { tsB, tsT };
      return {
        beat: from - start,
        endBeat: Math.min(endBeat, end) - start,
        meter: `${meter.tsB}/${meter.tsT}`,
      };
    });
  // The first bar must begin at 0 and the last must end with the passage. With no bars at all, -1
  // stands in for both ends and the check fails. Gaps between bars are found later, in
  // `placeBars`.
  if (!near(bars.at(0)?.beat ?? -1, 0) || !near(bars.at(-1)?.endBeat ?? -1, end - start)) fail("barDuration");
  return bars;
}

/** The coarsest grid that holds every position, or the chosen one. */
export function chooseGrid({ rhythm, grid }: ConversionOptions, positions: readonly number[]): number {
  if (rhythm === "quantize") return grid;
  // `GRIDS` ascends, so the first that fits is the coarsest. On 32 a beat is 8 units and 0.125
  // fits as 1 unit, while 1/3 gives 2.67 there and 85.33 on 1024, so triplets fit none and fail.
  const holdsAll = (denominator: number) =>
    positions.every((beat) => near((beat * denominator) / 4, Math.round((beat * denominator) / 4)));
  return GRIDS.find(holdsAll) ?? fail("rhythm");
}

/**
 * Rounds to the nearest unit, so `beatsOf` needn't lead back to the same beat. On 64, beat 0.3 is
 * 4.8, becomes 5 units, and these are 0.3125 beats.
 */
export const unitsOf = (beat: number, denominator: number) => Math.round((beat * denominator) / 4);
export const beatsOf = (units: number, denominator: number) => (4 * units) / denominator;

/** `end` is that of the passage, in units. */
export function placeNotes(
  notes: readonly PlannedNote[],
  denominator: number,
  { end, isQuantized }: { end: number; isQuantized: boolean },
  losses: GridLosses,
): GridNote[] {
  // End of the note before, in units. The notes must come in order of time.
  let previous = 0;
  return notes.map((note) => {
    const a = unitsOf(note.beat, denominator);
    let b = unitsOf(note.endBeat, denominator);
    // A note that rounding leaves without length gets one unit. On 32, beats 1 to 1.05 become 8
    // and 8, and `b` is set to 9.
    if (isQuantized && b <= a) {
      b = a + 1;
      losses.minimumDurationNotes += 1;
    }
    const [start, stop] = [beatsOf(a, denominator), beatsOf(b, denominator)];
    // Measured after the lengthening, so the added unit counts as well: an end at 1.05 that lands
    // on 9 units, or 1.125, has moved by 0.075.
    const move = Math.max(Math.abs(start - note.beat), Math.abs(stop - note.endBeat));
    losses.maxQuantizationBeats = Math.max(losses.maxQuantizationBeats, move);
    if (!near(move, 0)) losses.quantizedNotes += 1;
    if (b <= a || b > end) fail("collapsed", { beat: note.beat });
    // Rounding or lengthening can push a note over the start of the next one. That is refused, as
    // a voice holds one note at a time.
    if (a < previous) fail("collapsed", { beat: start });
    previous = b;
    return { ...note, a, b };
  });
}

export function placeChords(chords: readonly PlannedChord[], denominator: number): GridChord[] {
  const placed = chords.map((chord) => ({ ...chord, tick: unitsOf(chord.beat, denominator) }));
  // Only neighbours are compared, so the chords must already be in order of time.
  for (const [index, { tick, name, beat }] of placed.entries()) {
    const next = placed[index + 1];
    if (next?.tick === tick && next.name !== name) fail("chordConflict", { beat });
  }
  // Of several chords on one tick the last stays. The loop above has made sure that they share
  // their name.
  return placed.filter(({ tick }, index) => placed[index + 1]?.tick !== tick);
}

/** A bar whose length isn't that of its meter gets one of its own, when that is allowed. */
export function placeBars(
  bars: readonly SourceBar[],
  denominator: number,
  { bars: mode }: ConversionOptions,
  losses: GridLosses,
): GridBar[] {
  // End of the last bar in beats, not units, so that a gap too small to show on the grid is still
  // found.
  let previous = 0;
  return bars.map((bar, index) => {
    const [a, b] = [unitsOf(bar.beat, denominator), unitsOf(bar.endBeat, denominator)];
    if (b <= a || !near(bar.beat, previous)) fail("barDuration");
    previous = bar.endBeat;
    const meter = readMeter(bar.meter);
    if (near(beatsOf(b - a, denominator), barLength(meter))) return { a, b, meter };
    if (mode === "strict") fail("incompleteBar", { bar: index + 1 });
    losses.adaptedBars += 1;
    // Units are parts of a whole note, so their number over the denominator is the meter: a pickup
    // of one beat on 32 is 8/32, that is 1/4.
    const [num, den] = simplifyFrac(b - a, denominator);
    return { a, b, meter: { num, den } };
  });
}
