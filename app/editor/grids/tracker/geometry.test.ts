/*
 * Checks with fixed numbers which rows and columns are built for a scroll position, and where the
 * grid scrolls to follow a playing row. Each table varies one shared view.
 */
import { expect, test } from "vitest";
import { followOffset, rowWindow, visibleTrackerColumns } from "./geometry";

/**
 * 400 rows of 18 pixels below the header make 7300, so scrolling ends at 7300 − 460 = 6840.
 */
const view = { width: 800, height: 460, top: 0, left: 0, headerHeight: 100, scrollHeight: 100 + 18 * 400 };

test.each([
  ["at the top", 0, 0, 46],
  ["in the middle", 1900, 80, 152],
  ["at the end", 6840, 354, 399],
])("rows in sight and some around them are built %s", (_, top, start, end) => {
  expect(rowWindow({ ...view, top }, 400)).toEqual({ start, end });
});

test.each([
  ["at the left edge", 0, 32, 0, 7],
  ["further right", 1000, 32, 3, 10],
  ["with few voices", 0, 2, 0, 2],
  ["after voices have gone", 1000, 2, 2, 2],
])("columns in sight are built %s", (_, left, voices, start, end) => {
  expect(visibleTrackerColumns({ ...view, left }, voices)).toEqual({ start, end });
});

// Locked, row 100 gives 1800 + 9 − 180 = 1629. Free, row 20 ends at 478, past 460, so it jumps to
// 460 − 0.4 × 460 = 276.
test.each([
  ["locked, a row stays in the middle", 100, 0, true, 1629],
  ["locked, the first rows stay at the top", 3, 0, true, 0],
  ["locked, the last rows stay at the end", 399, 0, true, 6840],
  ["free, a row in sight moves nothing", 19, 0, false, 0],
  ["free, the next row jumps up", 20, 0, false, 276],
  ["free, a row under the header jumps down", 99, 1800, false, 1698],
])("%s", (_, row, top, locked, offset) => {
  expect(followOffset(row, { ...view, top }, locked)).toBe(offset);
});
