import { expect, test } from "vitest";
import { chartGlyph, durationExponent, extendShortDurationGlyphs, glyphChart, noteShape } from "./chart";
import { GlyphTable } from "./table";

extendShortDurationGlyphs(glyphChart, GlyphTable);

test.each([
  [2, "noteheads.dbl", "rests.breve", undefined],
  [8, "noteheads.dbl", "rests.breve", undefined],
  [1.5, "noteheads.whole", "rests.whole", undefined],
  [1 / 8, "noteheads.quarter", "rests.8th", "flags.u8th"],
  [1 / 128, "noteheads.quarter", "rests.128th", "flags.ushort7"],
  [1 / 256, "noteheads.quarter", "rests.short8", "flags.ushort8"],
])("signs of a note that lasts %f", (duration, head, rest, flag) => {
  const exponent = durationExponent(duration);
  expect(chartGlyph("note", exponent)).toBe(head);
  expect(chartGlyph("rest", exponent)).toBe(rest);
  expect(chartGlyph("uflags", exponent)).toBe(flag);
});

test.each([
  ["its own dots", 7 / 16, { exponent: 2, dots: 2 }],
  ["a quarter that was let go early", 23 / 96, { exponent: 2, dots: 0 }],
  ["a quarter that was held too long", 0.26, { exponent: 2, dots: 0 }],
  ["a dotted quarter that was let go early", 0.36, { exponent: 2, dots: 1 }],
])("a note has the shape of %s", (_, duration, shape) => {
  expect(noteShape(duration)).toEqual(shape);
});

test("a flag of 1/256 has six hooks on a longer stem", () => {
  const eighth = GlyphTable.getPathForSymbol(0, 0, "flags.u8th");
  const contours = (name: string) =>
    GlyphTable.getPathForSymbol(0, 0, name).filter(([letter]) => letter === "M").length;
  expect(contours("flags.ushort8")).toBe(1 + 6 * eighth.filter(([letter]) => letter === "M").length);
  expect(GlyphTable.symbolHeightInPitches("flags.ushort8")).toBeGreaterThan(
    GlyphTable.symbolHeightInPitches("flags.u64th"),
  );
});
