/** How measured times are kept without a list of them all, and summed up for the report. */

/** Upper bounds in milliseconds; a time on a bound belongs below it. */
const BINS = [1, 2, 4, 8, 16.7, 25, 33.4, 50, 75, 100, 150, 250, 500, 1000, 5000, Number.POSITIVE_INFINITY];

/** Milliseconds above which work is felt as a pause. */
export const LONG = 50;

/** How many long tasks and operations are kept. */
export const MAX_EVENTS = 256;

export interface Distribution {
  count: number;
  sum: number;
  max: number;
  over50: number;
  /** One count for each of the bins. */
  readonly bins: number[];
}

export type DistributionSummary = ReturnType<typeof describe>;

export function distribution(): Distribution {
  return { count: 0, sum: 0, max: 0, over50: 0, bins: BINS.map(() => 0) };
}

export function sample(into: Distribution, value: number): void {
  if (!Number.isFinite(value) || value < 0) return;
  into.count += 1;
  into.sum += value;
  into.max = Math.max(into.max, value);
  if (value > LONG) into.over50 += 1;
  const bin = BINS.findIndex((bound) => value <= bound);
  into.bins[bin] = (into.bins[bin] ?? 0) + 1;
}

/** The oldest value makes room for the new one. */
export function boundedPush<Value>(list: Value[], value: Value, bound = MAX_EVENTS): void {
  if (list.length >= bound) list.shift();
  list.push(value);
}

/** To a thousandth of a millisecond. */
export const rounded = (ms: number) => Math.round(ms * 1000) / 1000;

export function describe({ count, sum, max, over50, bins }: Distribution) {
  return {
    count,
    meanMs: count > 0 ? rounded(sum / count) : 0,
    maxMs: rounded(max),
    p95UpperBoundMs: rounded(Math.min(max, boundOfShare(bins, Math.ceil(0.95 * count)))),
    over50ms: over50,
    histogramBoundsMs: BINS.map((bound) => (Number.isFinite(bound) ? bound : null)),
    histogramCounts: [...bins],
  };
}

/** Of the bin that holds the `wanted`-th smallest value. */
function boundOfShare(bins: readonly number[], wanted: number): number {
  let seen = 0;
  for (const [index, bound] of BINS.entries()) {
    seen += bins[index] ?? 0;
    if (seen >= wanted) return bound;
  }
  return Number.POSITIVE_INFINITY;
}
