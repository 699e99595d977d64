/** The envelopes of a sampled voice, as numbers and as curves on the audio clock. Times are seconds. */
import { clamp } from "../../model/units";
import { GENERATOR } from "../bank/generators";
import type { Generators } from "../bank/sound-bank";
import { timecents } from "../bank/units";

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

type Curve = "linear" | "exponential" | "step";

/** The way to the level that holds from `end` on, in seconds from the note's start. */
interface Stage {
  readonly end: number;
  readonly level: number;
  readonly curve: Curve;
}

/** An exponential curve can't reach 0. */
const SILENCE = 1e-7;
/** Less than a file of 16 bits can hold. */
const INAUDIBLE = 1e-5;
/** A bank tells in which time a released note falls by 100 dB, from whatever level. */
const RELEASED = 1e-5;
const MIDDLE_KEY = 60;

/** Quietest sustain of the volume, in centibels. A bank tells the time of a fall by 1000, whatever the sustain. */
const DEEPEST_FALL = 1440;

/** What moves pitch and filter rises steeply at first: levels at shares of the attack. */
const RISE = [
  { share: 1 / 16, level: 0.5 },
  { share: 1 / 3, level: 0.8 },
];

/** Higher keys may hold and decay faster. */
export function envelope(g: Generators, key: number, mod = false): Envelope {
  const first = mod ? GENERATOR.modEnvelope : GENERATOR.volumeEnvelope;
  const time = (stage: number) => g[first + stage] ?? -12000;
  const fall = clamp(g[first + 4] ?? 0, 0, mod ? 1000 : DEEPEST_FALL);
  const scaled = (stage: number, scaling: number) =>
    timecents(time(stage) + (g[first + scaling] ?? 0) * (MIDDLE_KEY - key));
  return {
    delay: timecents(time(0)),
    attack: Math.max(0.001, timecents(time(1))),
    hold: scaled(2, 6),
    decay: Math.max(0.001, (scaled(3, 7) * fall) / 1000),
    sustain: mod ? 1 - fall / 1000 : 10 ** (-fall / 200),
    release: Math.max(0.012, timecents(time(5))),
    mod,
  };
}

function stagesOf({ delay, attack, hold, decay, sustain, mod }: Envelope): readonly Stage[] {
  const peak = delay + attack;
  const rise = mod ? RISE : [];
  return [
    { end: delay, level: 0, curve: mod ? "linear" : "step" },
    ...rise.map(({ share, level }): Stage => ({ end: delay + attack * share, level, curve: "linear" })),
    { end: peak, level: 1, curve: "linear" },
    { end: peak + hold, level: 1, curve: mod ? "linear" : "step" },
    { end: peak + hold + decay, level: sustain, curve: mod ? "linear" : "exponential" },
  ];
}

/** Level `time` seconds after the note's start, as long as it is held. */
export function envelopeAt(shape: Envelope, time: number): number {
  let [start, from] = [0, 0];
  for (const { end, level, curve } of stagesOf(shape)) {
    if (time < end) {
      const share = (time - start) / (end - start);
      if (curve === "step") return from;
      return curve === "linear" ? from + (level - from) * share : from * Math.max(1e-6, level) ** share;
    }
    [start, from] = [end, level];
  }
  return from;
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
  param.setValueAtTime(0, at);
  let last = 0;
  for (const { end, level, curve } of stagesOf(shape)) {
    if (end >= gate) break;
    if (end <= last) continue;
    move(param, curve, level * amount, at + end);
    last = end;
  }
  const level = settleEnvelope(param, shape, at, at + gate, amount);
  if (!shape.mod) return fadeOut(param, level, at + gate, shape.release);
  param.linearRampToValueAtTime(0, at + gate + shape.release);
  return shape.release;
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
    level = from * RELEASED ** Math.min(1, fading / shape.release);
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
  const stage = stagesOf(shape).find(({ end }) => held < end);
  move(param, stage?.curve ?? (shape.mod ? "linear" : "step"), level, time);
  return level;
}

function fadeOut(param: AudioParam, level: number, at: number, duration: number): number {
  const from = Math.max(SILENCE, level);
  param.setValueAtTime(from, at);
  param.exponentialRampToValueAtTime(from * RELEASED, at + duration);
  param.setValueAtTime(0, at + duration + 0.001);
  return duration * clamp(Math.log(INAUDIBLE / from) / Math.log(RELEASED), 0, 1);
}

function move(param: AudioParam, curve: Curve, value: number, time: number): void {
  if (curve === "linear") param.linearRampToValueAtTime(value, time);
  else if (curve === "exponential") param.exponentialRampToValueAtTime(Math.max(SILENCE, value), time);
  else param.setValueAtTime(value, time);
}
