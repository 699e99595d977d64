/*
 * Pins down the edges of the time statistics by feeding samples into a fresh distribution and
 * reading its summary, and checks that a full list loses its oldest entry.
 */
import { expect, test } from "vitest";
import { boundedPush, distribution, sample, describe as summary } from "./figures";

const times = (count: number, ms: number) => Array.from({ length: count }, () => ms);

// Each case names just the fields it is about. With 95 of 100 samples at 16 ms, the 95th lies in
// the bin up to 16.7. With 94 it falls into the bin up to 50, which the greatest sample cuts to
// 40.
test.each([
  ["nothing", [], { count: 0, meanMs: 0, maxMs: 0, p95UpperBoundMs: 0, over50ms: 0 }],
  ["one short time", [3], { count: 1, meanMs: 3, maxMs: 3, p95UpperBoundMs: 3, over50ms: 0 }],
  ["95 in a hundred below a bound", [...times(95, 16), ...times(5, 40)], { p95UpperBoundMs: 16.7 }],
  ["94 in a hundred below a bound", [...times(94, 16), ...times(6, 40)], { p95UpperBoundMs: 40 }],
  ["a pause on the bound and one above it", [50, 50.1], { over50ms: 1, maxMs: 50.1 }],
  ["what is no time", [Number.NaN, -1, Number.POSITIVE_INFINITY], { count: 0 }],
  ["a pause beyond all bounds", [9000], { p95UpperBoundMs: 9000 }],
])("sums up %s", (_, samples, expected) => {
  const kept = distribution();
  for (const ms of samples) sample(kept, ms);
  expect(summary(kept)).toMatchObject(expected);
});

test("a time on a bound belongs to the bin below it", () => {
  const kept = distribution();
  for (const ms of [0, 1, 1.1, 50, 50.1, 6000]) sample(kept, ms);
  // 0 and 1 share the first bin, and 6000 lands in the last, unbounded one.
  expect(summary(kept).histogramCounts).toEqual([2, 1, 0, 0, 0, 0, 0, 1, 1, 0, 0, 0, 0, 0, 0, 1]);
  expect(summary(kept).histogramBoundsMs.at(-1)).toBeNull();
});

test("a full list drops its oldest entry", () => {
  const list: number[] = [];
  for (let value = 1; value <= 5; value++) boundedPush(list, value, 3);
  expect(list).toEqual([3, 4, 5]);
});
