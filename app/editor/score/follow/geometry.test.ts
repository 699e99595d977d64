/*
 * Checks the two pure calculations behind score follow: the new scroll position along one axis,
 * and the place of the cursor within the pane's content. Plain numbers and boxes stand in for
 * measured elements, so no page layout is needed.
 */
import { expect, test } from "vitest";
import { followAxis, scoreFollowGeometry } from "./geometry";

// With an extent of 500 the margin is 40, so a note may stand from 40 to 460 past the scroll
// position. One from 460 to 470 reaches beyond that, and (500 - 10) * 0.3 = 147 pixels are left
// before it. A stretch of 500 counts as 225 long, which leaves 82.5.
test.each([
  ["inside the safe band stays", [0, 100, 110, 500, 2000], 0],
  ["at the end of the band moves to the front third", [0, 460, 470, 500, 2000], 460 - 147],
  ["before the view comes back", [400, 430, 440, 500, 2000], 430 - 147],
  ["longer than the view is shown from its start", [0, 900, 1400, 500, 2000], 900 - 82.5],
  ["in a narrow pane needs a narrow margin", [0, 13, 87, 100, 500], 0],
  ["near the start never scrolls before it", [300, 20, 30, 500, 2000], 0],
  ["near the end never scrolls beyond it", [0, 1990, 2000, 500, 2000], 1500],
  ["in a hidden pane stays", [70, 900, 910, 0, 0], 70],
] as const)("a note %s", (_, [position, start, end, extent, limit], expected) => {
  expect(followAxis(position, start, end, extent, limit)).toBeCloseTo(expected);
});

const box = (left: number, top: number, width: number, height: number) => {
  return { left, top, width, height, right: left + width, bottom: top + height };
};
// A pane at (100, 50) with a border of 1, scrolled by (10, 200).
const pane = {
  paper: {} as HTMLElement,
  ...{ width: 400, height: 300, left: 10, top: 200, scrollWidth: 900, scrollHeight: 900 },
  ...{ clientLeft: 1, clientTop: 1, pr: box(100, 50, 402, 302) },
};

// The content's origin lies at 100 + 1 - 10 = 91 across and 50 + 1 - 200 = -149 down. The note's
// centre at 205 thus becomes 114, and the staff's top edge, 100 less a margin of 10, becomes 239.
test.each([
  [
    "spans the staff, and a high note stays in view",
    { nr: box(200, 60, 10, 8), sr: box(110, 100, 300, 32) },
    { x: 114, top: 239, height: 52, revealTop: 204, revealBottom: 291 },
  ],
  [
    "spans the note where no staff is drawn",
    { nr: box(200, 60, 10, 8) },
    { x: 114, top: 199, height: 28, revealTop: 199, revealBottom: 227 },
  ],
])("the cursor %s", (_, places, geometry) => {
  expect(scoreFollowGeometry({ ...pane, ...places })).toEqual(geometry);
});

test("a note that isn't drawn has no place", () => {
  expect(scoreFollowGeometry(pane)).toBeUndefined();
  expect(scoreFollowGeometry({ ...pane, nr: box(0, 0, 0, 0) })).toBeUndefined();
});
