/*
 * Checks the arithmetic of the pane plan without a page, from plain numbers to plain numbers. One
 * situation serves as the ground, and the table cases lay their changes over it before planning.
 * Further cases share out heights with minimums, carry a moved boundary through the preferences
 * into a second plan, and clean up stored records.
 */
import { expect, test } from "vitest";
import {
  checkedPanePreferences,
  DEFAULT_PANE_PREFERENCES,
  distributePaneHeights,
  type PaneSituation,
  planPanes,
  withPaneSize,
} from "./pane-sizes";

/** Twelve hundred pixels for two columns, and nothing stored. */
const ordinary: PaneSituation = {
  arrangement: "classic-wide",
  width: 1210,
  height: 800,
  minimums: { score: 300, abc: 280, tracker: 330, piano: 310 },
  preferences: DEFAULT_PANE_PREFERENCES,
  stacked: { classic: 1000, studio: { score: 340, abc: 340, tracker: 390, piano: 360 } },
};

/**
 * Flattens a plan for comparison: sizes come in the order in which the planner writes its
 * properties, handles as id, left, top, width, height. Reordering the keys of either literal there
 * would fail these cases although no length had changed.
 */
function plan(changes: Partial<PaneSituation>) {
  const { properties, boundaries } = planPanes({ ...ordinary, ...changes });
  const round = (size: number) => Math.round(size * 100) / 100;
  return {
    sizes: Object.values(properties).map(round),
    handles: boundaries.map(({ id, rect }) => [id, ...Object.values(rect).map(round)]),
  };
}

test.each<[string, Partial<PaneSituation>, ReturnType<typeof plan>]>([
  ["two columns", {}, { sizes: [600], handles: [["classic", 600, 0, 10, 800]] }],
  [
    "two columns too narrow for both minimums",
    { width: 310 },
    { sizes: [137.5], handles: [["classic", 137.5, 0, 10, 800]] },
  ],
  [
    "two columns pushed to the edge",
    { preferences: { ...DEFAULT_PANE_PREFERENCES, classicX: 0.98 } },
    { sizes: [940], handles: [["classic", 940, 0, 10, 800]] },
  ],
  [
    "two panes in one column",
    { arrangement: "classic-stack", width: 700 },
    { sizes: [500, 500], handles: [["classic", 0, 500, 700, 10]] },
  ],
  [
    "four panes",
    { arrangement: "studio-wide" },
    {
      sizes: [747.17, 452.83, 747.17, 452.83, 395, 395],
      handles: [
        ["top", 747.17, 0, 10, 395],
        ["rows", 0, 395, 1210, 10],
        ["bottom", 747.17, 405, 10, 395],
      ],
    },
  ],
  [
    "four panes, the lower ones at their minimum",
    { arrangement: "studio-wide", preferences: { ...DEFAULT_PANE_PREFERENCES, studioY: 0.9 } },
    {
      sizes: [747.17, 452.83, 747.17, 452.83, 460, 330],
      handles: [
        ["top", 747.17, 0, 10, 460],
        ["rows", 0, 460, 1210, 10],
        ["bottom", 747.17, 470, 10, 330],
      ],
    },
  ],
  [
    "four panes in one column",
    { arrangement: "studio-stack", width: 700 },
    {
      sizes: [340, 340, 390, 360],
      handles: [
        ["top", 0, 340, 700, 10],
        ["rows", 0, 690, 700, 10],
        ["bottom", 0, 1090, 700, 10],
      ],
    },
  ],
])("%s", (_, changes, expected) => {
  expect(plan(changes)).toEqual(expected);
});

// In the second case a unit of 100 leaves the first pane short, so it gets 300. The remaining 700
// over a weight of 9 would give the second only 272, so it gets 300 as well, and 400 are left. In
// the third, the minimums raise the total to 150.
test.each([
  ["by weight", 1000, [1, 1, 2], [100, 100, 100], [250, 250, 500]],
  ["minimums first, one after the other", 1000, [1, 3.5, 5.5], [300, 300, 100], [300, 300, 400]],
  ["more than there is", 100, [1, 1], [90, 60], [90, 60]],
])("heights are shared out %s", (_, total, weights, minimums, expected) => {
  const heights = distributePaneHeights(total, weights, minimums);
  expect(heights.map((height) => Math.round(height * 100) / 100)).toEqual(expected);
});

test("moving a boundary in one column leaves the panes on its far sides alone", () => {
  const { boundaries, stack = [] } = planPanes({ ...ordinary, arrangement: "studio-stack" });
  const [, rows] = boundaries;
  if (!rows) throw new Error("No boundary between the second and the third pane");
  const preferences = withPaneSize(DEFAULT_PANE_PREFERENCES, rows, 365, stack);
  // Shares have a sum of 1, so the old total of 1430 turns them back into pixels. The pair had 340
  // + 390 = 730, and 365 for one leaves 365 for the other.
  expect(preferences.stack?.map((share) => Math.round(share * 1430))).toEqual([340, 365, 365, 360]);
  const again = planPanes({ ...ordinary, arrangement: "studio-stack", preferences });
  expect(again.stack?.map(Math.round)).toEqual([340, 365, 365, 360]);
});

// Each 1e308 is finite, but their sum overflows to Infinity, which would turn the shares into
// zeros.
test.each([
  ["nothing stored", null, {}],
  ["a list", [0.3], {}],
  ["shares out of bounds", { classicX: 0, studioY: 1 }, { classicX: 0.02, studioY: 0.98 }],
  ["no numbers", { classicX: "0.3", classicY: Number.NaN, studioTopX: 0.4 }, { studioTopX: 0.4 }],
  ["weights of any sum", { stack: [1, 1, 1, 5] }, { stack: [0.125, 0.125, 0.125, 0.625] }],
  ["three weights", { stack: [1, 1, 1] }, {}],
  ["a weight of zero", { stack: [1, 1, 0, 1] }, {}],
  ["weights without end", { stack: [1e308, 1e308, 1e308, 1] }, {}],
])("of stored preferences, %s", (_, stored, expected) => {
  expect(checkedPanePreferences(stored)).toEqual({ ...DEFAULT_PANE_PREFERENCES, ...expected });
});
