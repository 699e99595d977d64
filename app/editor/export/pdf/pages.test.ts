import { expect, test } from "vitest";
import { pdfPageCuts, pdfScale, wholeBlocks } from "./pages";

const systems = (count: number, distance: number, height: number) =>
  Array.from({ length: count }, (_, index) => {
    const top = 120 + index * distance;
    return { top, bottom: top + height };
  });

test.each([
  ["its width", 930, 200, 0.2, 1365],
  ["its tallest system", 930, 2714, 0.1, 2730],
])("a score is scaled to %s", (_, width, height, scale, capacity) => {
  const result = pdfScale(width, systems(2, 3000, height));
  expect([result.scale, result.capacity]).toEqual([expect.closeTo(scale), expect.closeTo(capacity)]);
});

test.each([
  ["a system that doesn't fit begins the next page", 3000, systems(11, 260, 200), [0, 1365, 2712, 3000]],
  ["in a short gap the page ends right below its last system", 1500, systems(7, 202, 200), [0, 1330, 1500]],
  ["what ends with the score needs no other page", 1365, systems(5, 249, 249), [0, 1365]],
  ["a system higher than a page is cut", 2900, [{ top: 5, bottom: 2800 }], [0, 1365, 2730, 2900]],
  ["without systems pages are full", 2000, [], [0, 1365, 2000]],
])("%s", (_, height, blocks, cuts) => {
  expect(pdfPageCuts(height, 1365, blocks)).toEqual(cuts);
});

test("no more than 1000 pages are begun", () => {
  expect(pdfPageCuts(1000 * 1365, 1365, [])).toHaveLength(1001);
  expect(() => pdfPageCuts(1000 * 1365 + 1, 1365, [])).toThrow("PDF would exceed 1000 pages");
});

test("a mark stays with the system that it reaches into, a text below the music is a block of its own", () => {
  const mark = { top: 100, bottom: 130 };
  const verse = { top: 400, bottom: 420 };
  expect(wholeBlocks(systems(1, 0, 200), [verse, mark])).toEqual([{ top: 100, bottom: 320 }, verse]);
});
