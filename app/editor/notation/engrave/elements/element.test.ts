/*
 * Checks the sizes that pieces and elements work out while they are put together, and the notes
 * that a tempo mark is built from. Everything is made by hand with plain numbers, so neither a
 * renderer nor fonts are needed. Heights are in steps, widths in pixels.
 */
import { expect, test } from "vitest";
import { type PieceOptions, RelativeElement, ScoreElement } from "./element";
import { TempoElement } from "./marks";

// Each row gives pitch, options and the expected top and bottom. A thickness of 4 spreads to both
// sides of 6, giving 8 and 4; a given top of 0 falls back to the pitch.
test.each<[string, number | undefined, PieceOptions, [number | undefined, number | undefined]]>([
  ["a stem", 0.25, { type: "stem", pitch2: 3.75 }, [3.75, 0.25]],
  ["a glyph of some height", 6, { thickness: 4 }, [8, 4]],
  ["a stem downwards from a head", 6, { stemHeight: -7 }, [6, -1]],
  ["given ends, 0 meaning none", 6, { top: 0, bottom: 3 }, [6, 3]],
  ["a text that the layout places later", undefined, { type: "lyric" }, [undefined, undefined]],
])("extent of %s", (_, pitch, options, extent) => {
  const piece = new RelativeElement(null, 0, 0, pitch, options);
  expect([piece.top, piece.bottom]).toEqual(extent);
});

test("an element reaches as far as its pieces and needs their highest band", () => {
  const element = new ScoreElement({ el_type: "note", duration: 0.25 }, 0.25, 1, "note", 0);
  element.addHead(new RelativeElement("noteheads.quarter", 0, 10, 6, { thickness: 2 }));
  element.addExtra(new RelativeElement("accidentals.sharp", -9, 7, 6, { thickness: 6 }));
  element.addRight(new RelativeElement("dots.dot", 12, 3, 7));
  element.addFixed(new RelativeElement(null, -2, 40, 0, { type: "ledger" }));
  for (const height of [3, 2])
    element.addCentered(
      new RelativeElement("la", 0, 30, undefined, { type: "lyric", position: "below", height }),
    );
  // The dot reaches 12 + 3 = 15, and the sharp 6 + 3 = 9. The ledger line lowers `bottom` to 0 but
  // not `fixed.b`, as `addFixed` leaves the fixed extent alone.
  expect(element).toMatchObject({ w: 15, extraw: -9, top: 9, bottom: 0, fixed: { w: 15, t: 9, b: 3 } });
  expect(element.specialY).toMatchObject({ lyricHeightBelow: 3, lyricHeightAbove: 0, chordHeightAbove: 0 });
});

test("a measure number over a clef doesn't lift the clef", () => {
  const clef = new ScoreElement(
    { el_type: "clef", type: "treble", verticalPos: 0 },
    0,
    10,
    "staff-extra clef",
    0,
  );
  // The number at step 15 is attached later and would raise the top from 11.
  clef.addRight(new RelativeElement("clefs.G", 5, 20, 4, { top: 11, bottom: -1 }));
  clef.addFixed(new RelativeElement("12", 5, 10, 15, { type: "barNumber" }));
  expect(clef.top).toBe(11);
});

// 400 twelfths a minute last as long as 133.33 quarters, so that row changes the count with the
// note.
test.each([
  [1 / 16, ["flags.u16th", 0, "noteheads.quarter", "stem"]],
  [3 / 8, [undefined, 1, "noteheads.quarter", "stem"]],
  [1 / 2, [undefined, 0, "noteheads.half", "stem"]],
  [1, [undefined, 0, "noteheads.whole"]],
  [1 / 12, [undefined, 0, "noteheads.quarter", "stem"], 133.33],
])("a tempo counted in notes of %d", (duration, expected, bpm = 400) => {
  let built: unknown[] = [];
  // The callback takes the place of the head builder and records the flag and dots it is asked
  // for.
  const tempo = new TempoElement(
    { el_type: "tempo", duration: [duration], bpm: 400 },
    0,
    (_, glyph, __, options) => {
      built = [options?.flag, options?.dot];
      const notehead = new RelativeElement(glyph ?? null, 0, 8, 0);
      return { notehead, accidentalshiftx: 0, dotshiftx: 0, extraLeft: 0 };
    },
  );
  expect([...built, ...(tempo.note?.children.map((piece) => "name" in piece && piece.name) ?? [])]).toEqual(
    expected,
  );
  expect(tempo.bpm).toBe(bpm);
});
