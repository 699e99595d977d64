/** The pattern of `%%MIDI drum`: strokes and rests that fill a number of measures again and again. */
import { getFraction } from "../scanner";
import { PERCUSSION } from "../sequence/midi-settings";
import type { DrumEvent } from "../sequence/stream";
import { type TrackNote, toMillionths } from "./track";

/** A stroke, or without a pitch a rest. Lengths count only as shares of the whole pattern. */
export interface DrumStep {
  length: number;
  pitch?: number;
  volume?: number;
}

const PATTERN = /^(?:[dz][1-9/]*)+$/;

/** Nothing for a pattern that can't be read, or that is switched off. */
export function parseDrumPattern({ pattern, on }: DrumEvent["params"]): readonly DrumStep[] {
  const text = String(pattern[0] ?? "");
  const values = pattern.slice(1).map(Number);
  const steps = text.match(/[dz][^dz]*/g) ?? [];
  const strokes = steps.filter((step) => step.startsWith("d")).length;
  if (!on || !PATTERN.test(text) || values.length !== 2 * strokes || values.includes(Number.NaN)) return [];
  let stroke = 0;
  return steps.map((step) => {
    const length = step.length > 1 ? getFraction(step, 1).value : 1;
    if (step.startsWith("z")) return { length };
    const [pitch = 0, volume = 0] = [values[stroke], values[stroke + strokes]];
    stroke++;
    return { length, pitch, volume };
  });
}

/** One round of the pattern, `length` whole notes long. */
export function drumBar(steps: readonly DrumStep[], start: number, length: number): TrackNote[] {
  const written = steps.reduce((total, step) => total + step.length, 0);
  const notes: TrackNote[] = [];
  let time = start;
  for (const { length: share, pitch, volume = 0 } of steps) {
    const duration = toMillionths((share * length) / written);
    if (pitch !== undefined) {
      notes.push({ cmd: "note", pitch, volume, start: time, duration, gap: 0, instrument: PERCUSSION });
    }
    time = toMillionths(time + duration);
  }
  return notes;
}
