/**
 * Hears the pitch of a melody: it is the one whose partials are loudest together. They also stand out while strings ring
 * on that were struck before, or the room does.
 */
import { spectrum } from "./fourier";

/** MIDI pitches. */
const LOWEST = 28;
const HIGHEST = 107;
/** Pitches that are tried in each semitone. */
const FINENESS = 5;
const MOST_PARTIALS = 8;
/** What each partial counts, as a part of the one below it. Otherwise the octave below would be as good. */
const FADING = 0.84;
/** What its partials must have of all that sounds. Noise has no more in one place than in another. */
const LEAST_SHARE = 0.05;

interface Candidate {
  readonly pitch: number;
  /** Where its partials stand in the spectrum. */
  readonly partials: readonly number[];
}

/** For pieces of so many samples. Answers with a MIDI pitch, to a fifth of a semitone, or nothing for noise. */
export function pitchFinder(sampleRate: number, length: number): (sound: Float32Array) => number | undefined {
  // Behind the sound it is empty, which shows the frequencies more finely.
  const wave = new Float64Array(2 ** Math.ceil(Math.log2(2 * length)));
  const fade = Float64Array.from({ length }, (_, at) => 1 - Math.cos((2 * Math.PI * (at + 0.5)) / length));
  const candidates = candidatesIn(wave.length, sampleRate);
  return (sound) => {
    for (let at = 0; at < length; at++) wave[at] = (sound[at] ?? 0) * (fade[at] ?? 0);
    const loudness = spectrum(wave);
    let best: { pitch?: number; sum: number } = {
      sum: LEAST_SHARE * loudness.reduce((sum, each) => sum + each, 0),
    };
    for (const { pitch, partials } of candidates) {
      let sum = 0;
      for (let index = partials.length - 1; index >= 0; index--) {
        sum = FADING * sum + (loudness[partials[index] ?? 0] ?? 0);
      }
      if (sum > best.sum) best = { pitch, sum };
    }
    return best.pitch;
  };
}

function candidatesIn(waveLength: number, sampleRate: number): Candidate[] {
  return Array.from({ length: (HIGHEST - LOWEST) * FINENESS + 1 }, (_, index) => {
    const pitch = LOWEST + index / FINENESS;
    const first = (440 * 2 ** ((pitch - 69) / 12) * waveLength) / sampleRate;
    const partials = Array.from({ length: MOST_PARTIALS }, (_, partial) => Math.round(first * (partial + 1)));
    return { pitch, partials: partials.filter((place) => place < waveLength / 2) };
  });
}
