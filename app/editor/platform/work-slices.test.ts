/*
 * Compares the sliced sort with the built-in stable one, then cuts a long sort short through its
 * second argument.
 */
import { expect, test } from "vitest";
import { sortPlaybackEvents } from "./work-slices";

/** Many events at few instants, so that order matters among equals. */
const events = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ t0: (index * 7919) % 1000, index }));

test.each([0, 1, 2, 1000, 50_001])(
  "%d events are sorted, and those that start together keep their order",
  async (count) => {
    const expected = events(count).sort((one, other) => one.t0 - other.t0);
    expect(await sortPlaybackEvents(events(count))).toEqual(expected);
  },
);

test("a click comes through while a long queue is sorted, and then nothing is handed over", async () => {
  let wanted = true;
  // This timer can fire only if the sort lets other tasks of the page run before it ends.
  setTimeout(() => {
    wanted = false;
  });
  expect(await sortPlaybackEvents(events(500_000), () => wanted)).toBeUndefined();
});
