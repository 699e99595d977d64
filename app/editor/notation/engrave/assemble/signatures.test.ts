/*
 * Builds clefs, key signatures and meters from plain records and compares their pieces by glyph,
 * horizontal offset and pitch. Expected offsets are added up from the widths in GlyphTable, so
 * they follow the glyphs instead of fixed numbers. Records with nothing to draw must give
 * undefined, not an empty element.
 */
import { expect, test } from "vitest";
import type { AccidentalName, ClefRecord, MeterRecord } from "../../elements";
import { GlyphTable } from "../glyphs/table";
import { piecesOf } from "./fixtures";
import { buildClef, buildKeySignature, buildTimeSignature } from "./signatures";

const clefOf = (type: string, clefPos: number): ClefRecord => ({ type, clefPos, verticalPos: 0 });
const width = (glyph: string) => GlyphTable.getSymbolWidth(glyph);

// Glyphs stand at the pitch given by clefPos, and the -8 adds a piece of its own at 3. For soprano
// the one piece is named after the type and has no pitch.
test.each([
  ["treble", 4, [["clefs.G", 4]]],
  ["alto", 6, [["clefs.C", 6]]],
  [
    "bass-8",
    8,
    [
      ["clefs.F", 8],
      ["8", 3],
    ],
  ],
  ["perc", 6, [["clefs.perc", 6]]],
  ["soprano", 2, [["clef=soprano", undefined]]],
])("a %s clef", (type, position, signs) => {
  const pieces = piecesOf(buildClef(clefOf(type, position), 0));
  expect(pieces.map(({ c, pitch }) => [c, pitch])).toEqual(signs);
});

test("an octave mark stands centred over the clef and clear of it", () => {
  const [clef, mark] = piecesOf(buildClef(clefOf("treble+8", 4), 0));
  if (!clef || !mark) throw new Error("The clef or its mark is missing");
  // A piece begins at dx, so dx plus half of w is its middle.
  expect(mark.dx + mark.w / 2).toBeCloseTo(clef.dx + clef.w / 2);
  expect(mark.bottom).toBeGreaterThan(clef.top ?? 0);
});

test("no clef, no key signature", () => {
  expect(buildClef(clefOf("none", 0), 0)).toBeUndefined();
  expect(buildKeySignature({ root: "C", acc: "", mode: "", accidentals: [] }, 0)).toBeUndefined();
});

test("signs of a key stand side by side at their places", () => {
  const sign = (acc: AccidentalName, verticalPos: number) => ({ acc, verticalPos, note: "f" });
  const accidentals = [sign("natural", 6), sign("sharp", 10), sign("sharp", 7)];
  const signature = buildKeySignature({ root: "D", acc: "", mode: "", accidentals }, 0);
  // Behind the natural come 2 and another 3, behind a sharp just 2.
  const natural = width("accidentals.nat") + 2 + 3;
  expect(piecesOf(signature).map(({ c, dx, pitch }) => [c, dx, pitch])).toEqual([
    ["accidentals.nat", 0, 6],
    ["accidentals.sharp", natural, 10],
    ["accidentals.sharp", natural + width("accidentals.sharp") + 2, 7],
  ]);
});

const twelve = width("1") + width("2");
const plus = width("+");
// Each sign is its text, offset and pitch. Numbers over a denominator stand at 8 and 4, those
// without one at 6. The narrower 8 moves in by half the difference to what is above it. In 2 + 3
// the plus has a gap of 1 on both sides, but inside (2+3)/8 there is none.
test.each<[string, MeterRecord, [string, number, number][]]>([
  ["cut time", { type: "cut_time" }, [["timesig.cut", 0, 6]]],
  [
    "12/8, the 8 under the middle of the 12",
    { type: "specified", value: [{ num: "12", den: "8" }] },
    [
      ["12", 0, 8],
      ["8", (twelve - width("8")) / 2, 4],
    ],
  ],
  [
    "(2+3)/8 without its parentheses",
    { type: "specified", value: [{ num: "(2+3)", den: "8" }] },
    [
      ["2+3", 0, 8],
      ["8", (width("2") + plus + width("3") - width("8")) / 2, 4],
    ],
  ],
  [
    "2 + 3",
    { type: "specified", value: [{ num: "2" }, { num: "3" }] },
    [
      ["2", 0, 6],
      ["+", width("2") + 1, 6],
      ["3", width("2") + plus + 2, 6],
    ],
  ],
])("a meter of %s", (_, meter, signs) => {
  const pieces = piecesOf(buildTimeSignature(meter, 0));
  // Offsets are sums and halves of fractions, so they are compared with a tolerance, glyphs and
  // pitches exactly.
  expect(pieces.map(({ c, dx, pitch }) => [c, dx, pitch])).toEqual(
    signs.map(([c, dx, pitch]) => [c, expect.closeTo(dx), pitch]),
  );
});
