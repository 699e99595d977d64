/** Follows the pitch of a single voice by the distance at which its sound repeats itself (the YIN method). */

/** Seconds from one look at the sound to the next. */
export const STEP = 0.01;
/** Seconds of sound that each look compares with what follows it. */
export const WINDOW = 0.05;
export const SILENCE = -1;

/** Hertz. */
const LOWEST = 65;
const HIGHEST = 2667;
/** As a part of how much it differs on average over shorter distances. */
const MOST_DIFFERENCE = 0.15;

export interface HeardPitches {
  /** MIDI pitches, one for each step; `SILENCE` where no clear pitch sounds. */
  readonly pitches: Int16Array;
  /** How loud it is there, from 0 to 1. */
  readonly levels: Float32Array;
}

/** What is softer than `gate` counts as silence. */
export function hearPitches(
  pcm: Float32Array,
  sampleRate: number,
  gate: number,
  onProgress: (percent: number) => void,
): HeardPitches {
  const rate = 2 * sampleRate;
  const longest = Math.ceil(rate / LOWEST);
  const sound = doubled(smoothed(smoothed(pcm)), longest);
  const steps = Math.max(0, Math.floor((pcm.length / sampleRate - WINDOW) / STEP) + 1);
  const levels = new Float32Array(steps);
  const exact = new Float32Array(steps);
  let told = 0;
  for (let step = 0; step < steps; step++) {
    const start = step * STEP;
    const level = levelOf(pcm.subarray(start * sampleRate, (start + WINDOW) * sampleRate));
    const from = Math.round(start * rate);
    const wave = level < gate ? 0 : waveAt(sound, from, WINDOW * rate, Math.floor(rate / HIGHEST), longest);
    levels[step] = level;
    exact[step] = wave > 0 ? 69 + 12 * Math.log2(rate / wave / 440) : SILENCE;
    const percent = 5 * Math.floor((20 * (step + 1)) / steps);
    if (percent > told) onProgress(percent);
    told = percent;
  }
  return { pitches: withoutMixtures(inTune(exact)), levels };
}

function levelOf(sound: Float32Array): number {
  let sum = 0;
  for (const sample of sound) sum += sample * sample;
  return Math.sqrt(sum / Math.max(1, sound.length));
}

const smoothed = (pcm: Float32Array) =>
  pcm.map((sample, at) => ((pcm[at - 1] ?? 0) + 2 * sample + (pcm[at + 1] ?? 0)) / 4);

/** At twice the rate: the waves of high notes are only a few samples long. Silence follows. */
function doubled(pcm: Float32Array, silence: number): Float32Array {
  const result = new Float32Array(2 * pcm.length + silence);
  for (const [at, sample] of pcm.entries()) {
    result[2 * at] = sample;
    result[2 * at + 1] = (sample + (pcm[at + 1] ?? 0)) / 2;
  }
  return result;
}

/** Length of the wave that begins there, in samples. 0 without a clear one. */
function waveAt(sound: Float32Array, from: number, width: number, shortest: number, longest: number): number {
  let total = 0;
  let before = 1;
  let last = 1;
  for (let distance = 1; distance <= longest; distance++) {
    let sum = 0;
    // Every second sample says enough.
    for (let at = from; at < from + width; at += 2) {
      const difference = (sound[at] ?? 0) - (sound[at + distance] ?? 0);
      sum += difference * difference;
    }
    total += sum;
    const value = total > 0 ? (sum * distance) / total : 1;
    if (distance > shortest && last < MOST_DIFFERENCE && value >= last) {
      return distance - 1 + lowestBetween(before, last, value);
    }
    [before, last] = [last, value];
  }
  return 0;
}

/** Where a parabola through three neighbours is lowest, seen from the middle one. */
function lowestBetween(before: number, middle: number, behind: number): number {
  const bend = before - 2 * middle + behind;
  return bend > 0 ? (before - behind) / (2 * bend) : 0;
}

/** Rounds to the semitones of the recording's own tuning, which may lie anywhere between ours. */
function inTune(exact: Float32Array): Int16Array {
  let [x, y] = [0, 0];
  for (const pitch of exact) {
    if (pitch === SILENCE) continue;
    x += Math.cos(2 * Math.PI * pitch);
    y += Math.sin(2 * Math.PI * pitch);
  }
  const tuning = Math.atan2(y, x) / (2 * Math.PI);
  return Int16Array.from(exact, (pitch) => (pitch === SILENCE ? SILENCE : Math.round(pitch - tuning)));
}

/** Steps for which two notes may sound together, and for which the pitch may glide from one to the next. */
const LONGEST_MIXTURE = 8;
const GLIDE = 2;
/** In semitones above the pitch itself. */
const OVERTONES = new Set([2, 3, 4, 5, 6, 7, 8].map((number) => Math.round(12 * Math.log2(number))));

/**
 * While a note rings into the next, both together repeat at a wave that fits into each: between d and the g above it
 * sounds a g two octaves lower, which nobody plays.
 */
function withoutMixtures(heard: Int16Array): Int16Array {
  const pitches = heard.slice();
  for (let from = 0, to = 0; from < heard.length; from = to) {
    const pitch = heard[from] ?? SILENCE;
    while (heard[to] === pitch) to++;
    const [before = SILENCE, after = SILENCE] = [heard[from - 1 - GLIDE], heard[to + GLIDE]];
    const fitsBoth = before !== after && OVERTONES.has(before - pitch) && OVERTONES.has(after - pitch);
    if (!fitsBoth || to - from > LONGEST_MIXTURE) continue;
    pitches.fill(before, from, to);
    pitches.fill(after, (from + to) >> 1, to);
  }
  return pitches;
}
