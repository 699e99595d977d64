/** Volume envelopes as trackers know them: a level for each tick of 10 ms, or a few points with lines between them. */
import { clamp } from "../../model/units";
import { type Envelope, envelopeAt } from "../../sound/engine/index";
import { TICK } from "./mod-format";
import type { XmEnvelope } from "./types";
import { fail } from "./xm-format";

/** Where a release ends, as a level of the output. */
const SILENCE = 1e-7;
const MAX_POINTS = 12;
const LAST_TICK = 32_767;
const FULL_VOLUME = 64;
/** Closer than a step of the volume. */
const CLOSE_ENOUGH = 1 / 128;

/**
 * Level of a note that is held for `gate` seconds, at any time after its start. `gain` is what the level is multiplied
 * with: the release falls until the product can't be heard.
 */
export function levelAt(shape: Envelope, gate: number, gain: number): (time: number) => number {
  const held = envelopeAt(shape, gate);
  const fall = Math.log(SILENCE / Math.max(SILENCE, held * gain)) / shape.release;
  return (time) => (time < gate ? envelopeAt(shape, time) : held * Math.exp(fall * (time - gate)));
}

/** Trackers read a volume at the start of a tick, where no note has begun to rise: an attack would lose its edge. */
export const attackLevel = (shape: Envelope): number =>
  shape.delay + shape.attack <= TICK ? 1 : envelopeAt(shape, TICK);

/** A few lines that follow the whole curve of a note, release included, as closely as they can. */
export function fitEnvelope(shape: Envelope, gate: number, gain = 1): XmEnvelope {
  const end = Math.ceil((gate + shape.release) / TICK);
  if (end > LAST_TICK) fail("Envelope longer than 327.67 seconds.");
  const at = levelAt(shape, gate, gain);
  const levels = Float64Array.from({ length: end + 1 }, (_, tick) => at(tick * TICK));
  const ticks = cornerTicks(shape, gate, end);
  while (ticks.length < MAX_POINTS) {
    const [tick, distance] = farthestFrom(levels, ticks);
    if (distance < CLOSE_ENOUGH) break;
    ticks.push(tick);
    ticks.sort((one, other) => one - other);
  }

  const points = ticks.map((tick): [number, number] => [
    tick,
    tick === end ? 0 : clamp(Math.round((levels[tick] ?? 0) * FULL_VOLUME), 0, FULL_VOLUME),
  ]);
  let maxError = 0;
  for (const [[from, start], [to, stop]] of neighbours(points)) {
    for (let tick = from; tick <= to; tick++) {
      const line = (start + ((stop - start) * (tick - from)) / (to - from)) / FULL_VOLUME;
      maxError = Math.max(maxError, Math.abs((levels[tick] ?? 0) - line));
    }
  }
  return { points, end, maxError };
}

/** Both ends, and where one stage of the envelope follows another. */
function cornerTicks({ delay, attack, hold, decay }: Envelope, gate: number, end: number): number[] {
  const peak = delay + attack;
  const corners = [delay, peak, peak + hold, peak + hold + decay, gate]
    .filter((time) => time <= gate)
    .map((time) => Math.round(time / TICK))
    .filter((tick) => tick > 0 && tick < end);
  return [...new Set([0, ...corners, end])].sort((one, other) => one - other);
}

/** The first of the ticks at which the lines between the chosen ones miss the curve most. */
function farthestFrom(
  levels: Float64Array,
  ticks: readonly number[],
): readonly [tick: number, distance: number] {
  let farthest = 0;
  let most = 0;
  for (const [from, to] of neighbours(ticks)) {
    const start = levels[from] ?? 0;
    const slope = ((levels[to] ?? 0) - start) / (to - from);
    for (let tick = from + 1; tick < to; tick++) {
      const distance = Math.abs((levels[tick] ?? 0) - start - slope * (tick - from));
      if (distance <= most) continue;
      most = distance;
      farthest = tick;
    }
  }
  return [farthest, most];
}

function* neighbours<Item>(items: readonly Item[]): Generator<readonly [Item, Item]> {
  let last: Item | undefined;
  for (const item of items) {
    if (last !== undefined) yield [last, item];
    last = item;
  }
}
