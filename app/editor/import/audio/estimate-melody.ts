/** Hears the notes of a single melody, and lays them on the sixteenths of a known tempo. */
import { isSilentBetween, isStruckAgain } from "./attacks";
import { type HeardPitches, hearPitches, SILENCE, STEP } from "./pitches";

export interface MelodyOptions {
  /** Quarter notes per minute. */
  bpm: number;
  /** What is softer counts as silence. From 0 to 1. */
  gate: number;
}

/** Times are in seconds, from the first sixteenth of the recording. */
export interface HeardNote {
  midi: number;
  time: number;
  duration: number;
  /** 0 to 1. */
  velocity: number;
}

export interface Melody {
  notes: HeardNote[];
  method: string;
  bpm: number;
  quantization: string;
  /** Of the recording, in seconds. */
  duration: number;
}

/** `pcm` has one channel. */
export function estimateMelody(
  pcm: Float32Array,
  sampleRate: number,
  { bpm, gate }: MelodyOptions,
  onProgress: (percent: number) => void = () => {},
): Melody {
  const sixteenth = 60 / bpm / 4;
  const heard = hearPitches(pcm, sampleRate, gate, onProgress);
  const { start, cells } = layGrid(heard, sixteenth);

  const hasGapBefore = cells.map(({ middle }, index) =>
    isSilentBetween(heard.levels, cells[index - 1]?.middle ?? 0, middle),
  );
  const isRepeated = (index: number, { pitch, middle }: Cell) => {
    const time = start + index * sixteenth;
    // In front of a gap, the end of the note would pass for an attack.
    const room = hasGapBefore[index + 1] ? middle * STEP - time : sixteenth;
    return hasGapBefore[index] || isStruckAgain(pcm, sampleRate, pitch, time, room);
  };

  const notes: (Cell & { first: number; count: number })[] = [];
  let held: (typeof notes)[number] | undefined;
  for (const [index, cell] of cells.entries()) {
    if (held && cell.pitch === held.pitch && !isRepeated(index, cell)) {
      held.count += 1;
      held.level = Math.max(held.level, cell.level);
    } else if (cell.pitch === SILENCE) held = undefined;
    else {
      held = { ...cell, first: index, count: 1 };
      notes.push(held);
    }
  }
  const levels = notes.map(({ level }) => level).sort((a, b) => a - b);
  const usual = levels[levels.length >> 1] ?? 1;
  return {
    notes: notes.map(({ pitch, level, first, count }) => ({
      midi: pitch,
      time: rounded(first * sixteenth),
      duration: rounded(count * sixteenth),
      velocity: velocityOf(level / usual),
    })),
    method: "SHS",
    bpm,
    quantization: "1/16",
    duration: pcm.length / sampleRate,
  };
}

/** In steps of a fifth: nobody plays every note equally loud, and the text needn't tell. The usual note has 0.8. */
const velocityOf = (loudness: number) => Math.max(1, Math.min(5, Math.round(4 * Math.sqrt(loudness)))) / 5;

/** The records are kept and shown as text. */
const rounded = (value: number) => Math.round(value * 1e4) / 1e4;

// ---------------------------------------------------------------- grid

/** A sixteenth. */
interface Cell {
  pitch: number;
  level: number;
  /** How many steps have its pitch. */
  agreeing: number;
  /** The step in the middle of those. */
  middle: number;
}

/** The part of a cell that its pitch must fill. */
const LEAST_SHARE = 0.4;

/** A recording rarely begins on the beat: puts the first cell where most of the sound agrees with its cells. */
function layGrid(heard: HeardPitches, sixteenth: number): { start: number; cells: Cell[] } {
  const farthest = Math.floor(sixteenth / 2 / STEP);
  let best = { start: 0, cells: [] as Cell[], agreeing: -1 };
  for (let shift = -farthest; shift <= farthest; shift++) {
    const start = shift * STEP;
    const cells = cellsFrom(heard, start, sixteenth);
    const agreeing = cells.reduce((sum, cell) => sum + cell.agreeing, 0);
    if (agreeing > best.agreeing) best = { start, cells, agreeing };
  }
  return best;
}

function cellsFrom({ pitches, levels }: HeardPitches, start: number, sixteenth: number): Cell[] {
  const stepAt = (cell: number) => Math.max(0, Math.round((start + cell * sixteenth) / STEP));
  const cells: Cell[] = [];
  for (let from = 0; from < pitches.length; ) {
    const to = stepAt(cells.length + 1);
    const { pitch, places } = mostFrequent(pitches.subarray(from, to));
    const agreeing = places.length;
    const middle = from + (places[agreeing >> 1] ?? 0);
    // Also of the first one, which may begin before the recording.
    const isClear = agreeing * STEP >= LEAST_SHARE * sixteenth;
    const level = levels.subarray(from, to).reduce((most, each) => Math.max(most, each), 0);
    cells.push({ pitch: isClear ? pitch : SILENCE, level, agreeing, middle });
    from = to;
  }
  return cells;
}

function mostFrequent(pitches: Int16Array): { pitch: number; places: number[] } {
  const placesOf = new Map<number, number[]>();
  let best = { pitch: SILENCE, places: [] as number[] };
  for (const [place, pitch] of pitches.entries()) {
    if (pitch === SILENCE) continue;
    const places = placesOf.get(pitch) ?? [];
    places.push(place);
    placesOf.set(pitch, places);
    if (places.length > best.places.length) best = { pitch, places };
  }
  return best;
}
