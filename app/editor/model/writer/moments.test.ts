/*
 * Checks that playingOf tolerates tick rounding: 69/480 misses 1/7 by less than 1/192.
 */
import { expect, test } from "vitest";
import { playingOf } from "./moments";

test("a septuplet is exact, though its notes lie between the ticks of its file", () => {
  const ticks = [0, 69, 137, 206, 274, 343, 411, 480];
  expect(playingOf(ticks.map((tick) => ({ beat: tick / 480 })))).toBe("exact");
});
