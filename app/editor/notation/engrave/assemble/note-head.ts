/** One note head with its flag, dots and accidental. */

import type { AccidentalName } from "../../elements";
import { MIDDLE_LINE } from "../constants";
import { RelativeElement } from "../elements/element";
import type { BuiltHead, HeadBuilder, HeadPitch } from "../elements/head-builder";
import { type GlyphName, GlyphTable } from "../glyphs/table";

const ACCIDENTALS: Record<AccidentalName, GlyphName> = {
  quartersharp: "accidentals.halfsharp",
  dblsharp: "accidentals.dblsharp",
  sharp: "accidentals.sharp",
  quarterflat: "accidentals.halfflat",
  flat: "accidentals.flat",
  dblflat: "accidentals.dblflat",
  natural: "accidentals.nat",
};

/**
 * Steps from a head to the tip of its stem, before scaling: at a scale of 0.6 the flag sits 4.2
 * steps from the head.
 */
const STEM_STEPS = 7;
/** Pixels between an accidental and what it stands in front of. */
const ACCIDENTAL_GAP = 2;

export const buildNoteHead: HeadBuilder = (element, glyph, place, options = {}) => {
  const { dir, headx = 0, extrax = 0, flag, dot = 0, dotshiftx = 0, scale = 1 } = options;
  const { shouldExtendStem = false, stemSteps = STEM_STEPS, printAccidentals = true } = options;
  const pitch = place.verticalPos;
  const result: BuiltHead = { notehead: undefined, accidentalshiftx: 0, dotshiftx: 0, extraLeft: 0 };

  // The debug text shows up in the score, but the caller gets no head, so it has to check
  // `notehead` before adding or anchoring anything.
  if (glyph === undefined) {
    element.addFixed(new RelativeElement("pitch is undefined", 0, 0, 0, { type: "debug" }));
    return result;
  }
  // Invisible rests and spacers come here. Their head has a pitch but no width, so that marks can
  // still refer to it; flag, dots and accidental are skipped.
  if (glyph === "") {
    result.notehead = new RelativeElement(null, 0, 0, pitch);
    return result;
  }

  const headWidth = GlyphTable.getSymbolWidth(glyph) * scale;
  let dx = headx;
  // A head on the other side of the stem ignores `headx`. If it is 10 wide, it stands at 10 with
  // the stem up and at -10 with the stem down; "same" lets it overlap by 1, which gives 9 and -9.
  if (place.printer_shift) {
    const overlap = place.printer_shift === "same" ? 1 : 0;
    dx = dir === "down" ? overlap - headWidth : headWidth - overlap;
  }
  const notehead = new RelativeElement(glyph, dx, headWidth, pitch, {
    scalex: scale,
    scaley: scale,
    thickness: GlyphTable.symbolHeightInPitches(glyph) * scale,
    // Readers find heads by their pitch names, which know no quarter tones.
    name: place.name?.includes("/") ? undefined : place.name,
  });
  notehead.stemDir = dir;
  notehead.highestVert = place.highestVert;
  result.notehead = notehead;

  if (flag) {
    let tip = dir === "down" ? pitch - stemSteps * scale : pitch + stemSteps * scale;
    if (shouldExtendStem) tip = dir === "down" ? Math.min(tip, MIDDLE_LINE) : Math.max(tip, MIDDLE_LINE);
    // Counts from `headx` and not from `dx`, because a shifted head leaves the stem where it is.
    const flagX = dir === "down" ? headx : headx + headWidth - 0.6;
    const width = GlyphTable.getSymbolWidth(flag) * scale;
    element.addRight(new RelativeElement(flag, flagX, width, tip, { scalex: scale, scaley: scale }));
  }

  // For a head 10 wide with two dots and no shift, the dots stand at 18 and 13, and the caller
  // gets 18 back. Without dots it still gets 8.
  const firstDot = headWidth + dotshiftx - 2;
  result.dotshiftx = firstDot + 5 * dot;
  const { dotPitch = spaceAt(pitch) } = options;
  for (let k = dot; k > 0; k--) {
    element.addRight(
      new RelativeElement("dots.dot", firstDot + 5 * k, GlyphTable.getSymbolWidth("dots.dot"), dotPitch),
    );
  }

  if (printAccidentals && place.accidental) {
    const sign = ACCIDENTALS[place.accidental];
    const width = GlyphTable.getSymbolWidth(sign);
    const halfHeight = GlyphTable.symbolHeightInPitches(sign) / 2;
    // The sign is placed from `extrax`, independent of the head's own shift, so that a chord can
    // sort its signs into columns.
    result.accidentalshiftx = roomForAccidental(place, scale);
    element.addExtra(
      new RelativeElement(sign, extrax - result.accidentalshiftx, width, pitch, {
        scalex: scale,
        scaley: scale,
        top: pitch + halfHeight,
        bottom: pitch - halfHeight,
      }),
    );
    result.extraLeft = width / 2;
  }
  return result;
};

/** Pixels that a pitch takes for its accidental. */
export function roomForAccidental({ accidental }: HeadPitch, scale: number): number {
  return accidental ? GlyphTable.getSymbolWidth(ACCIDENTALS[accidental]) * scale + ACCIDENTAL_GAP : 0;
}

/** On a line a dot moves up into the space. */
export function spaceAt(pitch: number): number {
  // Holds below the staff too: -4 becomes -3, while -3 leaves a remainder of -1 and stays.
  return pitch % 2 === 0 ? pitch + 1 : pitch;
}
