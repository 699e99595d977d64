/*
 * Checks that the glyph table moves outlines and measures glyphs, and that the names in the chart
 * lead to outlines.
 */
import { expect, test } from "vitest";
import { extendShortDurationGlyphs, glyphChart } from "./chart";
import { GlyphTable } from "./table";

test("a glyph's outline can be copied, moved and set again", () => {
  GlyphTable.setSymbol("test.box", {
    d: [["M", 1, 2], ["l", 3, 0], ["c", 0, 1, 2, 3, -4, 5], ["z"]],
    w: 5,
    h: 7.75,
  });
  // Only the "M" command takes the offset, since the others are relative to the point before them.
  expect(GlyphTable.getPathForSymbol(10, 20, "test.box")).toEqual([
    ["M", 11, 22],
    ["l", 3, 0],
    ["c", 0, 1, 2, 3, -4, 5],
    ["z"],
  ]);
  expect(GlyphTable.symbolHeightInPitches("test.box")).toBe(2);
  expect(GlyphTable.getSymbolWidth("test.unknown")).toBe(0);
});

test("every glyph that a duration asks for exists", () => {
  // Adds the composed short flags and rests first, so that their names are checked too.
  extendShortDurationGlyphs(glyphChart, GlyphTable);
  const kinds = ["rest", "note", "rhythm", "x", "harmonic", "triangle", "uflags", "dflags"] as const;
  const missing = kinds.flatMap((kind) =>
    Object.values(glyphChart[kind]).filter((name) => GlyphTable.getPathForSymbol(0, 0, name).length === 0),
  );
  expect(missing).toEqual([]);
});
