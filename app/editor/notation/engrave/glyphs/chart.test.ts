/*
 * Looks up the head, rest and flag of durations from eight whole notes down to 1/256, and checks
 * the composed flags.
 */
import { expect, test } from "vitest";
import { durationExponent } from "../../note-shape";
import { chartGlyph, extendShortDurationGlyphs, glyphChart } from "./chart";
import { GlyphTable } from "./table";

// Fills the shared chart and table before any lookup; without it 1/128 has no flag, and 1/256 has
// no sign at all.
extendShortDurationGlyphs(glyphChart, GlyphTable);

// Eight whole notes lie beyond the chart and take the signs of the breve.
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

test("a flag of 1/256 has six hooks on a longer stem", () => {
  const eighth = GlyphTable.getPathForSymbol(0, 0, "flags.u8th");
  const contours = (name: string) =>
    GlyphTable.getPathForSymbol(0, 0, name).filter(([letter]) => letter === "M").length;
  // Each of the six hooks repeats the eighth's contours; the extra one is the piece that lengthens
  // the stem.
  expect(contours("flags.ushort8")).toBe(1 + 6 * eighth.filter(([letter]) => letter === "M").length);
  expect(GlyphTable.symbolHeightInPitches("flags.ushort8")).toBeGreaterThan(
    GlyphTable.symbolHeightInPitches("flags.u64th"),
  );
});
