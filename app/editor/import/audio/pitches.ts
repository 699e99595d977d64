/** Follows the pitch of a single voice through a recording. */
import { pitchFinder } from "../../model/hearing/strongest-pitch";

/** Seconds from one look at the sound to the next. */
export const STEP = 0.01;
export const SILENCE = -1;

/** Seconds of sound that each look takes in, and of those in its middle that tell how loud it is there. */
const WINDOW = 0.064;
const MIDDLE = 0.016;
/** No melody goes below C2, in its own tuning. The hum of cables and the rumble of a room do. */
const LOWEST = 35.5;

export interface HeardPitches {
  /** MIDI pitches, one for each step; `SILENCE` where no pitch sounds. */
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
  const width = Math.round(WINDOW * sampleRate);
  const middle = Math.round(MIDDLE * sampleRate);
  const pitchOf = pitchFinder(sampleRate, width);
  // Silence surrounds the recording.
  const surrounded = new Float32Array(pcm.length + 2 * width);
  surrounded.set(pcm, width);
  const soundAround = (step: number, length: number) => {
    const from = width + Math.round(step * STEP * sampleRate - length / 2);
    return surrounded.subarray(from, from + length);
  };

  const steps = Math.ceil(pcm.length / sampleRate / STEP);
  const levels = new Float32Array(steps);
  const exact = new Float32Array(steps).fill(SILENCE);
  let told = 0;
  for (let step = 0; step < steps; step++) {
    const level = levelOf(soundAround(step, middle));
    levels[step] = level;
    if (level >= gate) exact[step] = pitchOf(soundAround(step, width)) ?? SILENCE;
    const percent = 5 * Math.floor((20 * (step + 1)) / steps);
    if (percent > told) onProgress(percent);
    told = percent;
  }
  return { pitches: inTune(exact), levels };
}

function levelOf(sound: Float32Array): number {
  let sum = 0;
  for (const sample of sound) sum += sample * sample;
  return Math.sqrt(sum / sound.length);
}

const isMelody = (pitch: number) => pitch >= LOWEST;

/** Steps on either side in which a trembling voice goes once up and down. */
const TREMBLING = 9;

/**
 * Rounds to the semitones of the recording's own tuning, which may lie anywhere between ours. A voice that trembles is
 * mostly at the edges of its notes, so it is their middle that tells the tuning.
 */
function inTune(exact: Float32Array): Int16Array {
  let [x, y] = [0, 0];
  for (const [step, heard] of exact.entries()) {
    if (!isMelody(heard)) continue;
    const around = exact.subarray(Math.max(0, step - TREMBLING), step + TREMBLING + 1);
    const near = around.filter(isMelody).sort();
    const pitch = near[near.length >> 1] ?? 0;
    x += Math.cos(2 * Math.PI * pitch);
    y += Math.sin(2 * Math.PI * pitch);
  }
  const tuning = Math.atan2(y, x) / (2 * Math.PI);
  return Int16Array.from(exact, (pitch) => (isMelody(pitch - tuning) ? Math.round(pitch - tuning) : SILENCE));
}
