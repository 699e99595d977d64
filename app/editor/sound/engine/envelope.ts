/** The envelopes of a sampled voice, as numbers and as curves on the audio clock. Times are seconds. */
import { GENERATOR } from "../bank/generators";
import type { Generators } from "../bank/sound-bank";
import { clamp, timecents } from "../bank/units";

export interface Envelope {
  readonly delay: number;
  readonly attack: number;
  readonly hold: number;
  readonly decay: number;
  /** Level, 0 to 1. */
  readonly sustain: number;
  readonly release: number;
  /** Moves pitch and filter instead of the volume: all its stages are straight lines. */
  readonly mod: boolean;
}

/** An exponential curve can't reach 0. */
const SILENCE = 1e-7;
/** Less than a file of 16 bits can hold. */
const INAUDIBLE = 1e-5;
const MIDDLE_KEY = 60;

/** Higher keys may hold and decay faster. */
export function envelope(g: Generators, key: number, mod = false): Envelope {
  const first = mod ? GENERATOR.modEnvelope : GENERATOR.volumeEnvelope;
  const time = (stage: number) => g[first + stage] ?? -12000;
  const level = g[first + 4] ?? 0;
  const scaled = (stage: number, scaling: number) =>
    timecents(time(stage) + (g[first + scaling] ?? 0) * (MIDDLE_KEY - key));
  return {
    delay: timecents(time(0)),
    attack: Math.max(0.001, timecents(time(1))),
    hold: scaled(2, 6),
    decay: Math.max(0.001, scaled(3, 7)),
    sustain: mod ? clamp(1 - level / 1000, 0, 1) : 10 ** (-clamp(level, 0, 1440) / 200),
    release: Math.max(0.012, timecents(time(5))),
    mod,
  };
}

/** Level `time` seconds after the note's start, as long as it is held. */
export function envelopeAt({ delay, attack, hold, decay, sustain, mod }: Envelope, time: number): number {
  if (time < delay) return 0;
  if (time < delay + attack) return (time - delay) / attack;
  const decaying = time - delay - attack - hold;
  if (decaying <= 0) return 1;
  if (decaying >= decay) return sustain;
  const share = decaying / decay;
  return mod ? 1 + (sustain - 1) * share : Math.max(1e-6, sustain) ** share;
}

/**
 * Plans the whole curve of a note that starts at `at` and is held for `gate` seconds; `amount` is its peak. Returns for
 * how many seconds its release can be heard.
 */
export function scheduleEnvelope(
  param: AudioParam,
  shape: Envelope,
  at: number,
  gate: number,
  amount: number,
): number {
  const { delay, attack, hold, decay, sustain, release, mod } = shape;
  const stages = [
    { end: delay, level: 0, curve: mod ? "linear" : "step" },
    { end: delay + attack, level: 1, curve: "linear" },
    { end: delay + attack + hold, level: 1, curve: mod ? "linear" : "step" },
    { end: delay + attack + hold + decay, level: sustain, curve: decayCurve(shape, amount) },
  ] as const;
  param.setValueAtTime(0, at);
  let last = 0;
  for (const { end, level, curve } of stages) {
    if (end >= gate) break;
    if (end <= last) continue;
    move(param, curve, level * amount, at + end);
    last = end;
  }
  const level = settleEnvelope(param, shape, at, at + gate, amount);
  if (!mod) return fadeOut(param, level, at + gate, release);
  param.linearRampToValueAtTime(0, at + gate + release);
  return release;
}

/**
 * Ends a planned note at `time`, earlier than its gate or in its fade, within `duration` seconds. Returns for how many
 * of them it can be heard.
 */
export function releaseEnvelope(
  param: AudioParam,
  shape: Envelope,
  at: number,
  gate: number,
  amount: number,
  time: number,
  duration: number,
): number {
  param.cancelScheduledValues(time);
  const fading = time - at - gate;
  let level: number;
  if (fading <= 0) level = settleEnvelope(param, shape, at, time, amount);
  else {
    const from = Math.max(SILENCE, envelopeAt(shape, gate) * amount);
    level = from * (SILENCE / from) ** Math.min(1, fading / shape.release);
    move(param, "exponential", level, time);
  }
  return fadeOut(param, level, time, duration);
}

/** Leads the curve of a held note to where it is at `time`. Returns that level. */
function settleEnvelope(
  param: AudioParam,
  shape: Envelope,
  at: number,
  time: number,
  amount: number,
): number {
  const held = time - at;
  const level = envelopeAt(shape, held) * amount;
  const peak = shape.delay + shape.attack;
  const decaying = held > peak + shape.hold && held < peak + shape.hold + shape.decay;
  if (shape.mod || (held > shape.delay && held < peak)) param.linearRampToValueAtTime(level, time);
  else move(param, decaying ? decayCurve(shape, amount) : "step", level, time);
  return level;
}

function fadeOut(param: AudioParam, level: number, at: number, duration: number): number {
  const from = Math.max(SILENCE, level);
  param.setValueAtTime(from, at);
  param.exponentialRampToValueAtTime(SILENCE, at + duration);
  param.setValueAtTime(0, at + duration + 0.001);
  return from > INAUDIBLE ? (duration * Math.log(from / INAUDIBLE)) / Math.log(from / SILENCE) : 0;
}

type Curve = "linear" | "exponential" | "step";

function decayCurve({ mod }: Envelope, amount: number): Curve {
  if (mod) return "linear";
  return amount > 0 ? "exponential" : "step";
}

function move(param: AudioParam, curve: Curve, value: number, time: number): void {
  if (curve === "linear") param.linearRampToValueAtTime(value, time);
  else if (curve === "exponential") param.exponentialRampToValueAtTime(Math.max(SILENCE, value), time);
  else param.setValueAtTime(value, time);
}
