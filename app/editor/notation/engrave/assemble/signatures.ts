/** Clefs, key signatures and time signatures, at the start of a staff or inside a voice. */

import type { AccidentalName, ClefRecord, KeyRecord, MeterPart, MeterRecord } from "../../elements";
import { MIDDLE_LINE } from "../constants";
import { RelativeElement, ScoreElement } from "../elements/element";
import { type GlyphName, GlyphTable } from "../glyphs/table";

const MIN_SPACING = 10;
/**
 * This gap is added once, at the first sign that follows a natural, so that cancelled signs stand
 * apart from the new ones.
 */
const GAP_BEHIND_NATURALS = 3;
/** A clef inside a line stands close to the bar line behind it. */
const CLEF_CHANGE_SPACING = 5;

interface ClefShape {
  glyph: GlyphName;
  /** Staff position of the reference line, where the record names none. */
  position: number;
  /** Steps from the reference line down to the glyph's lower edge. */
  below: number;
}

/**
 * The keys have to match the names in the pattern of `buildClef`. A clef missing from either place
 * ends as a debug text. At full size the lower edge is `position - below`, so the treble clef
 * reaches down to step 4 - 5 = -1.
 */
const CLEFS: Record<string, ClefShape> = {
  treble: { glyph: "clefs.G", position: 4, below: 5 },
  alto: { glyph: "clefs.C", position: 6, below: 4 },
  tenor: { glyph: "clefs.C", position: 8, below: 4 },
  bass: { glyph: "clefs.F", position: 8, below: 4 },
  perc: { glyph: "clefs.perc", position: 6, below: 2 },
};

export function buildClef(clef: ClefRecord, tuneNumber: number, scale = 1): ScoreElement | undefined {
  // `Object.assign` writes `el_type` into the caller's record, also for a clef of type "none",
  // which then yields no element.
  const source = Object.assign(clef, { el_type: "clef" as const });
  if (clef.type === "none") return undefined;

  const spacing = scale === 1 ? MIN_SPACING : CLEF_CHANGE_SPACING;
  const element = new ScoreElement(source, 0, spacing, "staff-extra clef", tuneNumber);
  element.isClef = true;
  // "bass-8" gives the kind "bass" and the octave "-8". A type that doesn't match leaves `kind`
  // empty, which finds no shape. Percussion with an octave matches the pattern but is turned away
  // below.
  const [, kind = "", octave] = /^(treble|alto|tenor|bass|perc)([+-]8)?$/.exec(clef.type) ?? [];
  const shape = CLEFS[kind];
  if (!shape || (kind === "perc" && octave)) {
    element.addFixed(new RelativeElement(`clef=${clef.type}`, 0, 0, undefined, { type: "debug" }));
    return element;
  }

  const position = clef.clefPos ?? shape.position;
  const width = GlyphTable.getSymbolWidth(shape.glyph) * scale;
  // The reference line stays where it is while the glyph shrinks towards it. A treble clef at
  // scale 0.75 has its lower edge at 4 - 5 * 0.75 = 0.25 instead of -1.
  const bottom = position - shape.below * scale;
  const top = bottom + GlyphTable.symbolHeightInPitches(shape.glyph) * scale;
  const options = { top, bottom, scalex: scale, scaley: scale };
  element.addRight(new RelativeElement(shape.glyph, 5, width, position, options));
  // The mark is placed from the element's top and bottom, so the clef has to be added first.
  // Without a width, as for "bass-8", the 8 starts at the clef's own offset of 5 and isn't
  // centred.
  if (octave) addOctaveMark(element, octave === "+8", clef.type === "bass-8" ? undefined : width);
  return element;
}

/** A small 8 over or under the clef, centred on it when the clef's width is given. */
function addOctaveMark(element: ScoreElement, above: boolean, clefWidth: number | undefined): void {
  const scale = 2 / 3;
  const width = GlyphTable.getSymbolWidth("8") * scale;
  const dx = clefWidth === undefined ? 5 : 5 + (clefWidth - width) / 2;
  const clefTop = element.top ?? MIDDLE_LINE;
  const clefBottom = element.bottom ?? MIDDLE_LINE;
  const place = above
    ? { pitch: clefTop + 3, top: clefTop + 3, bottom: clefTop + 1 }
    : { pitch: clefBottom - 1, top: clefBottom - 3, bottom: clefBottom - 5 };
  element.addRight(
    new RelativeElement("8", dx, width, place.pitch, {
      scalex: scale,
      scaley: scale,
      top: place.top,
      bottom: place.bottom,
    }),
  );
}

/** Glyph of a signature's sign, and the steps from its pitch to its lower edge. */
const KEY_SIGNS: Partial<Record<AccidentalName, [glyph: GlyphName, offset: number]>> = {
  sharp: ["accidentals.sharp", -3],
  natural: ["accidentals.nat", 0],
  flat: ["accidentals.flat", -1.2],
  quartersharp: ["accidentals.halfsharp", -2.5],
  quarterflat: ["accidentals.halfflat", -1.2],
};

/** Equal for keys that look alike. */
export function shownSigns(accidentals: KeyRecord["accidentals"]): string {
  // Two sharps on F and C give "sharpf,sharpc". The order of the signs counts, their height on the
  // staff doesn't, and an empty list gives an empty string.
  return accidentals.map(({ acc, note }) => acc + note.toLowerCase()).join();
}

/**
 * The record is marked with its `el_type` even when it has no signs and nothing is returned, so
 * callers must expect undefined for a key without accidentals.
 */
export function buildKeySignature(key: KeyRecord, tuneNumber: number): ScoreElement | undefined {
  const source = Object.assign(key, { el_type: "keySignature" as const });
  if (!key.accidentals?.length) return undefined;

  const element = new ScoreElement(source, 0, MIN_SPACING, "staff-extra key-signature", tuneNumber);
  element.isKeySig = true;
  let dx = 0;
  for (const [index, { acc, verticalPos }] of key.accidentals.entries()) {
    // The sign before has to be a natural, so the gap comes at the change and not again at later
    // signs. At index 0 there is no sign before, and no gap.
    if (acc !== "natural" && key.accidentals[index - 1]?.acc === "natural") dx += GAP_BEHIND_NATURALS;
    // An accidental without an entry in `KEY_SIGNS` is drawn as a flat whose lower edge lies at
    // its own pitch.
    const [glyph, offset] = KEY_SIGNS[acc] ?? ["accidentals.flat", 0];
    const width = GlyphTable.getSymbolWidth(glyph);
    const height = GlyphTable.symbolHeightInPitches(glyph);
    // The offset moves the box but not the glyph. A sharp at step 10 has its lower edge at 10 - 3
    // = 7 and its upper edge one glyph height above that.
    element.addRight(
      new RelativeElement(glyph, dx, width, verticalPos, {
        thickness: height,
        top: verticalPos + height + offset,
        bottom: verticalPos + offset,
      }),
    );
    // Two pixels separate neighbours: behind a first sign 8 wide the second starts at 10.
    dx += width + 2;
  }
  return element;
}

const NAMED_METERS: Record<Exclude<MeterRecord["type"], "specified">, GlyphName> = {
  common_time: "timesig.common",
  cut_time: "timesig.cut",
  tempus_imperfectum: "timesig.imperfectum",
  tempus_imperfectum_prolatio: "timesig.imperfectum2",
  tempus_perfectum: "timesig.perfectum",
  tempus_perfectum_prolatio: "timesig.perfectum2",
};

export function buildTimeSignature(meter: MeterRecord, tuneNumber: number): ScoreElement {
  const source = Object.assign(meter, { el_type: "timeSignature" as const });
  const element = new ScoreElement(source, 0, MIN_SPACING, "staff-extra time-signature", tuneNumber);
  if (meter.type === "specified") {
    addMeterParts(element, meter.value ?? []);
    return element;
  }
  // The table covers the declared types, but a record with some other type still gets an element,
  // which stays empty and is logged.
  const glyph = NAMED_METERS[meter.type];
  if (glyph) addMeterText(element, glyph, 0, GlyphTable.getSymbolWidth(glyph), MIDDLE_LINE);
  else console.log("time signature:", meter);
  return element;
}

/**
 * `x` is the left edge of the next part and grows with each one, so the parts have to be added in
 * reading order. An empty list adds nothing.
 */
function addMeterParts(element: ScoreElement, parts: MeterPart[]): void {
  let x = 0;
  for (const [index, { num, den }] of parts.entries()) {
    if (index > 0) {
      const plusWidth = GlyphTable.getSymbolWidth("+");
      // The plus has one pixel free on either side, hence the offset of 1 here and the 2 added to
      // `x`.
      addMeterText(element, "+", x + 1, plusWidth, MIDDLE_LINE);
      x += plusWidth + 2;
    }
    // A sum may be written in parentheses, which a signature doesn't show.
    const numerator = num.replace(/[()]/g, "");
    const numeratorWidth = digitsWidth(numerator);
    if (den) {
      const denominatorWidth = digitsWidth(den);
      // The wider number sets the column and the other is centred in it. With a numerator 20 wide
      // over a denominator 10 wide, the denominator starts 5 further right. Steps 8 and 4 lie
      // equally far from the middle line at 6.
      const column = Math.max(numeratorWidth, denominatorWidth);
      addMeterText(element, numerator, x + (column - numeratorWidth) / 2, numeratorWidth, 8);
      addMeterText(element, den, x + (column - denominatorWidth) / 2, denominatorWidth, 4);
      x += column;
    } else {
      // A part without a denominator stands alone on the middle line.
      addMeterText(element, numerator, x, numeratorWidth, MIDDLE_LINE);
      x += numeratorWidth;
    }
  }
}

/** `text` is one glyph's name, or digits that are drawn one by one. */
function addMeterText(element: ScoreElement, text: string, dx: number, width: number, pitch: number): void {
  // Glyph names hold a dot and are measured whole. A number such as "12" has no glyph of its own,
  // so its first digit gives the height for the entire text.
  const thickness = GlyphTable.symbolHeightInPitches(text.includes(".") ? text : text.charAt(0));
  element.addRight(new RelativeElement(text, dx, width, pitch, { thickness }));
}

/**
 * Adds the glyph widths without gaps. The text may also hold the plus of a sum, such as "3+2",
 * which is looked up like a digit.
 */
function digitsWidth(digits: string): number {
  let width = 0;
  for (const digit of digits) width += GlyphTable.getSymbolWidth(digit);
  return width;
}
