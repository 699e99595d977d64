/** Hears the pitch of a microphone, for tuning an instrument. */
import { autocorrelation } from "./fourier";

/** From below the lowest string that can be asked for to above the highest partner. */
const LOWEST_FREQUENCY = 16;
const HIGHEST_FREQUENCY = 5400;
/** Root mean square below which a block counts as silence. */
const SILENCE = 0.01;
/** How alike the wave must be one period later; 1 is the same. */
const CLEAR = 0.9;
/**
 * Whole multiples of the period are about as good, so the first peak this near to the clearest one counts. Half a period
 * comes near, too, once the odd partials of a string have nearly died away.
 */
const AS_GOOD = 0.99;
/** Periods by which a peak may miss a whole multiple. */
const OFF_MULTIPLE = 0.1;

/** After `lag` samples, mostly not a whole number, the wave is most like itself. */
interface Peak {
  readonly lag: number;
  readonly likeness: number;
}

/** The fundamental frequency in Hz of a block of samples from -1 to 1; nothing when none is clear. */
export function detectPitch(
  samples: ArrayLike<number>,
  sampleRate: number,
): { frequency: number } | undefined {
  const wave = withoutOffset(samples);
  const power = wave.reduce((sum, sample) => sum + sample * sample, 0) / wave.length;
  if (!(Math.sqrt(power) >= SILENCE)) return undefined;

  const longest = Math.min(Math.ceil(sampleRate / LOWEST_FREQUENCY), wave.length >> 1);
  const shortest = sampleRate / HIGHEST_FREQUENCY;
  const peaks = peaksBehindFall(likenessByLag(wave, longest + 1)).filter(
    ({ lag, likeness }) => lag >= shortest && likeness >= CLEAR,
  );
  const clearest = Math.max(...peaks.map(({ likeness }) => likeness));
  const first = peaks.findIndex(({ likeness }) => likeness >= AS_GOOD * clearest);
  return first < 0 ? undefined : { frequency: sampleRate / periodOf(peaks.slice(first)) };
}

/** Cheap microphones don't rest at 0. */
function withoutOffset(samples: ArrayLike<number>): Float64Array {
  const wave = Float64Array.from(samples);
  const mean = wave.reduce((sum, sample) => sum + sample, 0) / wave.length;
  return wave.map((sample) => sample - mean);
}

/** 1 where the wave repeats after so many samples, 0 where it has nothing in common with itself. */
function likenessByLag(wave: Float64Array, longest: number): Float64Array {
  const products = autocorrelation(wave, longest);
  let energy = 2 * wave.reduce((sum, sample) => sum + sample * sample, 0);
  return products.map((product, lag) => {
    if (lag > 0) energy -= (wave[lag - 1] ?? 0) ** 2 + (wave[wave.length - lag] ?? 0) ** 2;
    return energy > 0 ? (2 * product) / energy : 0;
  });
}

/** Where the wave is like itself again, after it has first become unlike. */
function peaksBehindFall(likeness: Float64Array): Peak[] {
  const peaks: Peak[] = [];
  const fall = likeness.findIndex((value) => value < 0);
  if (fall < 0) return peaks;
  for (let lag = fall + 1; lag < likeness.length - 1; lag++) {
    const before = likeness[lag - 1] ?? 0;
    const top = likeness[lag] ?? 0;
    const after = likeness[lag + 1] ?? 0;
    if (top > before && top >= after) peaks.push(topBetween(lag, before, top, after));
  }
  return peaks;
}

/** The true top lies between samples: that of the parabola through the three highest. */
function topBetween(lag: number, before: number, top: number, after: number): Peak {
  const offset = (before - after) / (2 * (before - 2 * top + after));
  return { lag: lag + offset, likeness: top - ((before - after) * offset) / 4 };
}

/** The first peak gives the period. Each later one tells it more exactly: the same error is spread over more periods. */
function periodOf([first, ...later]: readonly Peak[]): number {
  let period = first?.lag ?? 0;
  for (const { lag } of later) {
    const periods = Math.round(lag / period);
    if (Math.abs(lag / period - periods) < OFF_MULTIPLE) period = lag / periods;
  }
  return period;
}
