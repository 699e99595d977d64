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
/** Semitones by which the pitch itself may miss the one that was tried. Farther off stands another sound. */
const FARTHEST = 0.3;

interface Candidate {
  readonly pitch: number;
  /** Where its partials stand in the spectrum. */
  readonly partials: readonly number[];
}

/** For pieces of so many samples. Answers with a MIDI pitch and its fraction, or nothing for noise. */
export function pitchFinder(sampleRate: number, length: number): (sound: Float32Array) => number | undefined {
  // Behind the sound it is empty, which shows the frequencies more finely.
  const wave = new Float64Array(2 ** Math.ceil(Math.log2(2 * length)));
  const fade = Float64Array.from({ length }, (_, at) => 1 - Math.cos((2 * Math.PI * (at + 0.5)) / length));
  const candidates = candidatesIn(wave.length, sampleRate);
  return (sound) => {
    for (let at = 0; at < length; at++) wave[at] = (sound[at] ?? 0) * (fade[at] ?? 0);
    const loudness = spectrum(wave);
    let best: { candidate?: Candidate; sum: number } = {
      sum: LEAST_SHARE * loudness.reduce((sum, each) => sum + each, 0),
    };
    for (const candidate of candidates) {
      const { partials } = candidate;
      let sum = 0;
      for (let index = partials.length - 1; index >= 0; index--) {
        sum = FADING * sum + (loudness[partials[index] ?? 0] ?? 0);
      }
      if (sum > best.sum) best = { candidate, sum };
    }
    return best.candidate && exactPitch(best.candidate, loudness, sampleRate / wave.length);
  };
}

/** The first partial tells it: higher ones may come from a second reed, which is seldom in tune with the first. */
function exactPitch({ pitch, partials }: Candidate, loudness: Float64Array, hertz: number): number {
  const at = (place: number) => Math.log(loudness[place] ?? 0);
  let top = partials[0] ?? 0;
  while (at(top + 1) > at(top)) top += 1;
  while (at(top - 1) > at(top)) top -= 1;
  // The true top lies between places: that of the parabola through the three highest.
  const [before, after] = [at(top - 1), at(top + 1)];
  const place = top + (before - after) / (2 * (before - 2 * at(top) + after));
  const exact = 69 + 12 * Math.log2((place * hertz) / 440);
  return Math.abs(exact - pitch) <= FARTHEST ? exact : pitch;
}

function candidatesIn(waveLength: number, sampleRate: number): Candidate[] {
  return Array.from({ length: (HIGHEST - LOWEST) * FINENESS + 1 }, (_, index) => {
    const pitch = LOWEST + index / FINENESS;
    const first = (440 * 2 ** ((pitch - 69) / 12) * waveLength) / sampleRate;
    const partials = Array.from({ length: MOST_PARTIALS }, (_, partial) => Math.round(first * (partial + 1)));
    return { pitch, partials: partials.filter((place) => place < waveLength / 2) };
  });
}
