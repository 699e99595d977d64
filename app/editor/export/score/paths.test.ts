/*
 * Pins down how paths, shapes and colours are read, without a browser. Segments are shortened to
 * strings with three decimals, so that curves can be compared by eye and rounding errors don't
 * matter. Tables pair each input with its expected segments, error message or colour.
 */
import { expect, test } from "vitest";
import { geometryPath, type PathSegment, pathCommands, rgbaColor } from "./paths";

/** One letter and its rounded numbers for each segment. */
const brief = (segments: readonly PathSegment[]) =>
  segments.map(({ op, c }) => [op, ...c.map((value) => Math.round(1000 * value) / 1000 + 0)].join(" "));

// In the half circle the ends are 20 apart but the radii are 5, so they grow by 10 / 5 = 2 to 10,
// and the half turn becomes two quarter curves.
test.each([
  ["points without a letter are lines", "M10 10 20 20", ["m 10 10", "l 20 20"]],
  ["a closed path ends at its start", "m10 10 l5 0 z m1 1", ["m 10 10", "l 15 10", "h", "m 11 11"]],
  ["lines along the axes", "M0 0 H10 V10 h-10 z", ["m 0 0", "l 10 0", "l 10 10", "l 0 10", "h"]],
  ["numbers without gaps", "M1.5.5-10-5L1e1,2", ["m 1.5 0.5", "l -10 -5", "l 10 2"]],
  ["a quadratic curve", "M0 0 Q10 10 20 0", ["m 0 0", "c 6.667 6.667 13.333 6.667 20 0"]],
  ["smooth curves", "M0 0C0 5 5 9 9 9s9 0 9 9", ["m 0 0", "c 0 5 5 9 9 9", "c 13 9 18 9 18 18"]],
  ["a smooth curve with nothing before it", "M1 1S5 9 9 9", ["m 1 1", "c 1 1 5 9 9 9"]],
  [
    "a half circle, from radii that are too small",
    "M0 0A5 5 0 0 1 20 0",
    ["m 0 0", "c 0 -5.523 4.477 -10 10 -10", "c 15.523 -10 20 -5.523 20 0"],
  ],
  ["arcs without extent", "M0 0A0 5 0 0 1 9 0A5 5 0 0 1 9 0", ["m 0 0", "l 9 0"]],
])("reads %s", (_, data, segments) => {
  expect(brief(pathCommands(data))).toEqual(segments);
});

// "1e999" is one token that turns into Infinity. After "z" the command is emptied, so bare numbers
// have no letter to go on with.
test.each([
  ["M0 0 L10", "Invalid SVG path"],
  ["M0 0 L1e999 0", "Non-finite path"],
  ["10 10", "SVG command missing"],
  ["M0 0z5 5", "SVG command missing"],
  ["M0 0 B1 1", "Unsupported SVG path B"],
])("refuses %s", (data, message) => {
  expect(() => pathCommands(data)).toThrow(message);
});

// Missing attributes count as 0, and the last number of the polygon, which has no partner, is
// dropped.
test.each([
  ["line", { x1: "1", y2: "5" }, ["m 1 0", "l 0 5"]],
  ["rect", { x: "1", y: "2", width: "3", height: "4" }, ["m 1 2", "l 4 2", "l 4 6", "l 1 6", "h"]],
  ["polygon", { points: " 0,0 10,0 10" }, ["m 0 0", "l 10 0", "h"]],
  [
    "circle",
    { cx: "10", r: "10" },
    [
      "m 20 0",
      "c 20 5.523 15.523 10 10 10",
      "c 4.477 10 0 5.523 0 0",
      "c 0 -5.523 4.477 -10 10 -10",
      "c 15.523 -10 20 -5.523 20 0",
      "h",
    ],
  ],
  ["text", {}, []],
])("outlines a %s", (localName, attributes: Record<string, string>, segments) => {
  const shape = { localName, getAttribute: (name: string) => attributes[name] ?? null };
  expect(brief(geometryPath(shape))).toEqual(segments);
});

// Opacity is left out, and a name that matches neither pattern gives black.
test.each([
  ["rgba(10, 20, 30, 0.5)", [10, 20, 30]],
  ["#FF8000", [255, 128, 0]],
  ["red", [0, 0, 0]],
  ["none", undefined],
])("the colour %s", (value, colour) => {
  expect(rgbaColor(value)).toEqual(colour);
});
