/** How a written note is played: how loud, how long, and with which notes around it. */
import type { MeterNumbers } from "../meter";
import type { BeatVolumes } from "../sequence/stream";
import { type TrackNote, toMillionths } from "./track";

const LOUDEST = 127;
/** Room for the rounding of times. */
const SAME_TIME = 1e-4;

export interface Loudness {
  beats: Readonly<BeatVolumes>;
  accents: boolean;
  /** Both hold for the next note or rest only. */
  volume?: number | undefined;
  increment?: number | undefined;
}

/** What counts as a beat of the measure here: accents fall on these. */
export function accentBeat({ num, den }: MeterNumbers): number {
  if (den === 8) return num % 3 === 0 ? 3 / 8 : 1 / 8;
  if (den === 16) return 1 / 8;
  return den === 2 ? 1 / 2 : 1 / 4;
}

/** The volume at a place of the measure in beats; without a place, as in a pickup, nothing is accented. */
export function noteVelocity(loudness: Loudness, beat: number | undefined): number {
  const volume = (loudness.volume ?? beatVolume(loudness, beat)) + (loudness.increment ?? 0);
  return Math.min(LOUDEST, Math.max(0, volume));
}

function beatVolume({ beats, accents }: Loudness, beat: number | undefined): number {
  const [first, strong, other] = beats;
  if (!accents) return strong;
  if (beat === undefined || Math.abs(beat - Math.round(beat)) > SAME_TIME) return other;
  return beat < SAME_TIME ? first : strong;
}

export type Ornament = "trill" | "mordent" | "lowermordent" | "turn" | "roll";

export interface Articulation {
  endType?: "tenuto" | "staccato";
  ornament?: Ornament;
  accent?: true;
}

const ARTICULATIONS: ReadonlyMap<string, Articulation> = new Map<string, Articulation>([
  ["staccato", { endType: "staccato" }],
  ["tenuto", { endType: "tenuto" }],
  ["accent", { accent: true }],
  ["trill", { ornament: "trill" }],
  ["lowermordent", { ornament: "lowermordent" }],
  ["uppermordent", { ornament: "mordent" }],
  ["mordent", { ornament: "mordent" }],
  ["turn", { ornament: "turn" }],
  ["roll", { ornament: "roll" }],
]);

/** Of two decorations of one kind the later one counts. */
export function articulationOf(decorations: readonly string[] = []): Articulation {
  return Object.assign({}, ...decorations.map((decoration) => ARTICULATIONS.get(decoration)));
}

export const accented = (velocity: number) => Math.min(LOUDEST, 1.5 * velocity);

/** Whole notes between the sounding end of a note and the end of its duration. */
export function gapOf(endType: Articulation["endType"], duration: number, tempo: number): number {
  if (endType === "tenuto") return -0.001;
  return endType === "staccato" ? (0.4 * duration * tempo) / 60 : 0;
}

interface OrnamentNote {
  /** Semitones above the written pitch. */
  interval: number;
  /** Whole notes from the start of the written note. */
  start: number;
  duration: number;
  /** The note itself, behind the ones that lead up to it. */
  isMain?: true;
}

/** The notes that an ornament puts in the place of one. `factor` is how much longer than written the music lasts. */
export function ornamentNotes(ornament: Ornament, note: TrackNote, factor: number): TrackNote[] {
  const { pitch, volume, instrument } = note;
  return figure(ornament, note.duration, factor / 32).map(({ interval, start, duration, isMain }) => ({
    cmd: "note",
    pitch: pitch + interval,
    volume,
    start: toMillionths(note.start + start),
    duration: toMillionths(duration),
    gap: 0,
    instrument,
    ...(!isMain && { style: "decoration" }),
  }));
}

function figure(ornament: Ornament, duration: number, short: number): OrnamentNote[] {
  switch (ornament) {
    case "trill":
      return repeated(duration, short, short).map((note, index) => ({
        ...note,
        interval: index % 2 ? 0 : 2,
      }));
    case "roll":
      return repeated(duration, 2 * short, short);
    case "turn":
      return [2, 0, -1, 0].map((interval, index) => ({
        interval,
        start: (index * duration) / 4,
        duration: duration / 4,
      }));
    default: {
      // On a very short note the main one keeps a third.
      const quick = duration > 2 * short ? short : duration / 3;
      return [
        { interval: 0, start: 0, duration: quick },
        { interval: ornament === "mordent" ? 2 : -2, start: quick, duration: quick },
        { interval: 0, start: 2 * quick, duration: duration - 2 * quick, isMain: true },
      ];
    }
  }
}

/** Of one note: enough for a minute. */
const MOST_STROKES = 1024;

/** Strokes as far as the note reaches; the last one may be shorter. On the longest notes they lie further apart. */
function repeated(length: number, least: number, stroke: number): OrnamentNote[] {
  const distance = Math.max(least, length / MOST_STROKES);
  const count = Math.ceil(length / distance - SAME_TIME);
  return Array.from({ length: count }, (_, index) => {
    const start = index * distance;
    return { interval: 0, start, duration: Math.min(stroke, length - start) };
  });
}
