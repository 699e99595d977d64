/** Hears the pitch of a microphone, for tuning an instrument. */

const LOWEST_FREQUENCY = 25;
const HIGHEST_FREQUENCY = 2500;
/** Root mean square below which a block counts as silence. */
const SILENCE = 0.01;
/** How alike the wave must be one period later; 1 is the same. */
const CLEAR = 0.9;
/** Whole multiples of the period are about as good, so the first peak this near to the clearest one counts. */
const AS_GOOD = 0.95;

/** The fundamental frequency in Hz of a block of samples from -1 to 1; nothing when none is clear. */
export function detectPitch(
  samples: ArrayLike<number>,
  sampleRate: number,
): { frequency: number } | undefined {
  const wave = withoutOffset(samples);
  const power = wave.reduce((sum, sample) => sum + sample * sample, 0) / wave.length;
  if (!(Math.sqrt(power) >= SILENCE)) return undefined;

  const longest = Math.min(Math.ceil(sampleRate / LOWEST_FREQUENCY), wave.length >> 1);
  const shortest = Math.floor(sampleRate / HIGHEST_FREQUENCY);
  const likeness = likenessByLag(wave, longest + 1);
  const peaks = peaksBehindFall(likeness).filter((lag) => lag >= shortest && lag <= longest);
  const clearest = Math.max(...peaks.map((lag) => likeness[lag] ?? 0));
  const period = peaks.find((lag) => (likeness[lag] ?? 0) >= Math.max(CLEAR, AS_GOOD * clearest));
  return period === undefined ? undefined : { frequency: sampleRate / topBetween(likeness, period) };
}

/** Cheap microphones don't rest at 0. */
function withoutOffset(samples: ArrayLike<number>): Float64Array {
  const wave = Float64Array.from(samples);
  const mean = wave.reduce((sum, sample) => sum + sample, 0) / wave.length;
  return wave.map((sample) => sample - mean);
}

/** 1 where the wave repeats after so many samples, 0 where it has nothing in common with itself. */
function likenessByLag(wave: Float64Array, longest: number): number[] {
  let energy = 2 * wave.reduce((sum, sample) => sum + sample * sample, 0);
  return Array.from({ length: longest + 1 }, (_, lag) => {
    if (lag > 0) energy -= (wave[lag - 1] ?? 0) ** 2 + (wave[wave.length - lag] ?? 0) ** 2;
    let product = 0;
    for (let index = lag; index < wave.length; index++) {
      product += (wave[index] ?? 0) * (wave[index - lag] ?? 0);
    }
    return energy > 0 ? (2 * product) / energy : 0;
  });
}

/** Lags at which the wave is like itself again, after it has first become unlike. */
function peaksBehindFall(likeness: readonly number[]): number[] {
  const fall = likeness.findIndex((value) => value < 0);
  if (fall < 0) return [];
  return likeness.flatMap((value, lag) => {
    const isPeak = lag > fall && value > (likeness[lag - 1] ?? 0) && value >= (likeness[lag + 1] ?? 0);
    return isPeak ? [lag] : [];
  });
}

/** The true top of a peak lies between samples: that of the parabola through the three highest. */
function topBetween(values: readonly number[], peak: number): number {
  const [before = 0, top = 0, after = 0] = values.slice(peak - 1, peak + 2);
  const curve = before - 2 * top + after;
  return curve === 0 ? peak : peak + (before - after) / (2 * curve);
}
