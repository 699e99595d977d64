/** Sound at another rate, and in 8 bits. */
import { fail } from "./mod-format";

/** Frames of the input, the end exclusive. */
export interface SampleLoop {
  readonly start: number;
  readonly end: number;
}

/** Share of the lower of both rates that gets through. */
const PASSED = 0.94;
/** Places between two frames for which the filter is worked out. */
const PHASES = 256;
const SHORTEST_RADIUS = 16;
const LONGEST_RADIUS = 192;
const FULL_SCALE = 127;
const SILENT = 1e-10;

/**
 * Reads `input` with `step` of its frames for each frame of the result, filtered so that nothing folds back. Each
 * position is worked out from the beginning, so it never drifts. From its loop on, the input goes round.
 */
export function resampler(
  input: Float32Array,
  step: number,
  start = 0,
  loop?: SampleLoop,
): (frame: number) => number {
  if (!(input instanceof Float32Array) || !(step > 0) || !Number.isFinite(start)) fail("modInvalidPCM");
  const cutoff = PASSED * Math.min(1, 1 / step);
  const radius = Math.min(LONGEST_RADIUS, Math.max(SHORTEST_RADIUS, Math.ceil(SHORTEST_RADIUS / cutoff)));
  const taps = 2 * radius;
  const filter = lowPass(cutoff, radius);
  const { length } = input;

  return (frame) => {
    const position = start + frame * step;
    const base = Math.floor(position);
    const phase = Math.min(PHASES - 1, Math.round((position - base) * PHASES)) * taps;
    const isLooping = loop !== undefined && position >= loop.start;
    const first = base - radius + 1;
    const end = isLooping ? Math.min(length, loop.end) : length;
    let sum = 0;
    if (first >= 0 && first + taps <= end) {
      for (let tap = 0; tap < taps; tap++) sum += (input[first + tap] ?? 0) * (filter[phase + tap] ?? 0);
    } else {
      let place = isLooping ? folded(first, loop) : first;
      for (let tap = 0; tap < taps; tap++) {
        if (place >= 0 && place < length) sum += (input[place] ?? 0) * (filter[phase + tap] ?? 0);
        place += 1;
        if (isLooping && place === loop.end) place = loop.start;
      }
    }
    // One frame that is no number spoils the whole sum.
    if (!Number.isFinite(sum)) fail("modInvalidPCM");
    return sum;
  };
}

const folded = (place: number, { start, end }: SampleLoop): number =>
  place < end ? place : start + ((place - start) % (end - start));

/** A windowed sinc for each phase, one after the other, each with a sum of 1. */
function lowPass(cutoff: number, radius: number): Float64Array {
  const taps = 2 * radius;
  const filter = new Float64Array(PHASES * taps);
  for (let phase = 0; phase < PHASES; phase++) {
    const own = filter.subarray(phase * taps, (phase + 1) * taps);
    let sum = 0;
    for (let tap = 0; tap < taps; tap++) {
      const distance = tap - radius + 1 - phase / PHASES;
      const value = sinc(distance * cutoff) * cutoff * blackman(distance / radius);
      own[tap] = value;
      sum += value;
    }
    for (let tap = 0; tap < taps; tap++) own[tap] = (own[tap] ?? 0) / sum;
  }
  return filter;
}

const sinc = (x: number) => (Math.abs(x) < 1e-12 ? 1 : Math.sin(Math.PI * x) / (Math.PI * x));

/** From -1 to 1. */
const blackman = (x: number) =>
  Math.abs(x) < 1 ? 0.42 + 0.5 * Math.cos(Math.PI * x) + 0.08 * Math.cos(2 * Math.PI * x) : 0;

/**
 * Turns values from -1 to 1 into signed bytes. A little noise keeps quiet music from turning into buzzing; it is the
 * same each time, and silence stays silent.
 */
export function quantizer(seed = 0x1a2b3c4d): (value: number) => number {
  let state = seed >>> 0;
  const draw = () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
  return (value) => {
    if (!Number.isFinite(value)) fail("modInvalidPCM");
    if (Math.abs(value) < SILENT) return 0;
    return Math.max(-128, Math.min(127, Math.round(value * FULL_SCALE + draw() - draw())));
  };
}
