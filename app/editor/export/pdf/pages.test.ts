/*
 * Checks the arithmetic that lays a score onto pages, with plain numbers and no drawing: the
 * scale, the cuts between pages, the blocks that marks join, and the strips for printing. One
 * helper makes evenly spaced systems. The expected values follow from the margins, gaps and limits
 * in the tested code, so changing one of those changes numbers here.
 */
import { expect, test } from "vitest";
import { pdfPageCuts, pdfScale, stripsOf, wholeBlocks } from "./pages";

const systems = (count: number, distance: number, height: number) =>
  Array.from({ length: count }, (_, index) => {
    const top = 120 + index * distance;
    return { top, bottom: top + height };
  });

test.each([
  ["its width", 930, 200, 0.2, 1365, 1],
  ["its tallest system below the title, with room for longer lines", 930, 2594, 0.1, 2730, 2],
])("a score is scaled to %s", (_, width, height, ...expected) => {
  // In the second row the first system starts at 120, within a quarter of its height of 2594, so
  // it counts from 0 to its bottom at 2714, plus 16 of air: 273 / 2730 gives 0.1.
  const { scale, capacity, room } = pdfScale(width, systems(2, 3000, height));
  expect([scale, capacity, room]).toEqual(expected.map((value) => expect.closeTo(value)));
});

test.each([
  ["a system that doesn't fit begins the next page", 3000, systems(11, 260, 200), [0, 1365, 2712, 3000]],
  ["in a short gap the page ends right below its last system", 1500, systems(7, 202, 200), [0, 1330, 1500]],
  ["what ends with the score needs no other page", 1365, systems(5, 249, 249), [0, 1365]],
  ["no page is left blank between tall systems", 2890, systems(2, 1420, 1350), [0, 112, 1532, 2890]],
  ["a system higher than a page is cut", 2900, [{ top: 5, bottom: 2800 }], [0, 1365, 2730, 2900]],
  ["without systems pages are full", 2000, [], [0, 1365, 2000]],
])("%s", (_, height, blocks, cuts) => {
  // In the first row the last system spans 2720 to 2920 while page two could reach 2730, so the
  // cut moves to 8 above that system, 2712.
  expect(pdfPageCuts(height, 1365, blocks)).toEqual(cuts);
});

test("no more than 1000 pages are begun", () => {
  // The cuts include the end of the last page, hence one more than there are pages.
  expect(pdfPageCuts(1000 * 1365, 1365, [])).toHaveLength(1001);
  expect(() => pdfPageCuts(1000 * 1365 + 1, 1365, [])).toThrow("PDF would exceed 1000 pages");
});

test("a mark stays with the system or text that it stands in or nearest to", () => {
  const verse = { top: 600, bottom: 620 };
  const marks = [
    { top: 100, bottom: 130 },
    { top: 325, bottom: 340 },
    { top: 625, bottom: 640 },
  ];
  expect(wholeBlocks(systems(2, 240, 200), [verse], marks)).toEqual([
    { top: 100, bottom: 340 },
    { top: 360, bottom: 560 },
    { top: 600, bottom: 640 },
  ]);
});

test("strips take up the whole drawing, and part it only between its blocks", () => {
  const title = { top: 5, bottom: 40 };
  const besideTitle = { top: 12, bottom: 30 };
  const inSystem = { top: 480, bottom: 500 };
  const belowDrawing = { top: 720, bottom: 740 };
  // The second system begins before the first one ends.
  const blocks = [title, besideTitle, ...systems(2, 190, 200), inSystem, belowDrawing];
  // A gap of 8 would put the second edge at 302, but the first system lasts until 320, so the edge
  // stays at the second one's top, 310.
  expect(stripsOf(700, blocks)).toEqual([
    { top: 0, bottom: 112 },
    { top: 112, bottom: 310 },
    { top: 310, bottom: 700 },
  ]);
});
