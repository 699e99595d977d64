/** What a region of the bank makes of a note: its pitch, length, level, colour and shape. */
import { checkedNumber } from "../../model/checks";
import { clamp } from "../../model/units";
import { GENERATOR } from "../bank/generators";
import type { SampleRegion } from "../bank/sound-bank";
import { centsHz } from "../bank/units";
import { type Envelope, envelope } from "./envelope";
import type { SoundingEvent } from "./sample-graph";

export interface NoteSound {
  /** Speed at which the recording plays; 1 is its own pitch. */
  readonly rate: number;
  /** Seconds until the release. */
  readonly gate: number;
  readonly volume: Envelope;
  /** Moves pitch and filter. */
  readonly modulation: Envelope;
  /** Where the volume's envelope reaches 1. */
  readonly peak: number;
  /** Of the low-pass filter, in Hz and dB. */
  readonly cutoff: number;
  readonly resonance: number;
}

/** Seconds that a drum or a release may last. */
const LONGEST = 12;

export function noteSound(region: SampleRegion, event: SoundingEvent): NoteSound {
  const { g } = region;
  const fixedKey = g[GENERATOR.fixedKey] ?? -1;
  const fixedVelocity = g[GENERATOR.fixedVelocity] ?? -1;
  const key = fixedKey >= 0 ? fixedKey : event.midi;
  const velocity = fixedVelocity >= 0 ? fixedVelocity / 127 : event.vel;
  const rate = playbackRate(region, key);
  const length = (region.end - region.start) / region.rate / rate;
  return {
    rate,
    // A drum sounds to its end however short it is written.
    gate: event.isDrums ? clamp(length, 0.03, LONGEST) : Math.max(0.001, event.dur),
    volume: shapeFor(event, envelope(g, key)),
    modulation: shapeFor(event, envelope(g, key, true)),
    peak: peakLevel(region, velocity),
    cutoff: centsHz(cutoffCents(region, velocity)),
    resonance: clamp((g[GENERATOR.resonance] ?? 0) / 10, 0, 30),
  };
}

function playbackRate({ g, root, correction }: SampleRegion, key: number): number {
  const distance = (key - (root <= 127 ? root : 60)) * (g[GENERATOR.scaleTuning] ?? 100);
  const tuning = (g[GENERATOR.semitones] ?? 0) * 100 + (g[GENERATOR.cents] ?? 0) + correction;
  const rate = 2 ** ((distance + tuning) / 1200);
  // So high that no audio context could hold the number.
  if (!Number.isFinite(Math.fround(rate))) checkedNumber(key, 0, 127, "MIDI pitch");
  return rate;
}

/** Banks write more than they mean: they were made for players that take this share of an attenuation. */
const ATTENUATION = 0.4;

/** A resonant filter is loud by itself, so the note gives way. */
function peakLevel({ g }: SampleRegion, velocity: number): number {
  const attenuation = (ATTENUATION * clamp(g[GENERATOR.attenuation] ?? 0, 0, 1440)) / 200;
  const resonance = clamp(g[GENERATOR.resonance] ?? 0, 0, 960) / 400;
  return 0.95 * clamp(velocity, 0, 1) ** 2 * 10 ** -(attenuation + resonance);
}

/** Softer notes are darker, unless the bank says otherwise. */
function cutoffCents({ g, mods }: SampleRegion, velocity: number): number {
  const hasOwnRule = mods.some(
    ({ source, dest, amountSource }) =>
      source === 0x0102 && dest === GENERATOR.cutoff && amountSource === 0x0d02,
  );
  return (g[GENERATOR.cutoff] ?? 13500) - (hasOwnRule ? 0 : 2400 * (1 - velocity));
}

/** The short notes of an ornament speak at once and make way for the next. */
function shapeFor({ ornament, ornamentRelease }: SoundingEvent, shape: Envelope): Envelope {
  const release = Math.min(LONGEST, ornamentRelease ?? LONGEST, shape.release);
  if (!ornament) return { ...shape, release };
  return { ...shape, release, delay: 0, hold: 0, attack: Math.min(0.006, shape.attack) };
}
