/** The small drawing operations that every painter uses: glyphs, stems, lines, staves and element groups. */
import { BOTTOM_LINE, MIDDLE_LINE, TOP_LINE } from "../constants";
import { placeLetters } from "../glyphs/letters";
import { GlyphTable } from "../glyphs/table";
import type { PaperRenderer } from "../renderer";
import { formatPath, round2 } from "../svg/path";
import type { Attributes } from "../svg/surface";
import { paintText } from "./texts";

/** Opens and closes the group of one engraved element, which carries the class and colour of its pieces. */
export const svgGroupBuilder = {
  // Must be paired with `endGroup`. Until then `inElementGroup` makes the painters leave out class
  // and colours that the group will carry. The flag is a plain boolean, so element groups must not
  // be nested: closing the inner one would clear it for the outer one too.
  beginGroup(renderer: PaperRenderer): void {
    renderer.paper.openGroup();
    renderer.inElementGroup = true;
  },

  /** Null when nothing was drawn. */
  endGroup(renderer: PaperRenderer, classes: string, name: string): SVGGElement | null {
    renderer.inElementGroup = false;
    const group = renderer.paper.closeGroup();
    if (group) {
      // Set at the end because classes and name are passed in only here. The pieces inside inherit
      // fill and stroke from the group.
      renderer.paper.setAttributeOnElement(group, {
        class: renderer.controller.classes.generate(classes),
        fill: renderer.foregroundColor,
        stroke: "none",
        "data-name": name,
      });
    }
    return group;
  },
};

/**
 * Inside an element group a single glyph uses just `name` from these; class and colours are then
 * left to the group.
 */
export interface GlyphOptions {
  klass?: string;
  name?: string;
  stroke?: string;
  fill?: string;
}

/**
 * Paints one glyph, or a word letter by letter, at a pitch. A null or empty glyph paints nothing.
 * The result is also null when the glyph is unknown, though a message has then been drawn in its
 * place.
 */
export function paintGlyph(
  renderer: PaperRenderer,
  x: number,
  pitch: number,
  glyph: string | null,
  options: GlyphOptions,
): SVGGraphicsElement | null {
  if (!glyph) return null;
  // Glyph names longer than one character contain a dot, as in "scripts.roll". So "sfz" is a word
  // to be spelled out, while "p" is a glyph itself.
  if (glyph.length > 1 && !glyph.includes(".")) return paintLetters(renderer, x, pitch, glyph, options);

  // The correction is added to the pitch, before the conversion to y, so it counts in staff steps
  // and not in drawing units.
  const y = renderer.calcY(pitch + GlyphTable.getYCorr(glyph));
  const { klass, stroke, fill } = options;
  const attributes: Attributes = renderer.inElementGroup ? {} : { klass, stroke, fill };
  attributes["data-name"] = options.name;
  const node = GlyphTable.printSymbol(x, y, glyph, renderer.paper, attributes);
  if (!node) paintMissingGlyph(renderer, x, glyph);
  return node;
}

/** A dynamics mark such as "sfz": a row of letter glyphs. */
function paintLetters(
  renderer: PaperRenderer,
  x: number,
  pitch: number,
  word: string,
  { klass, name, stroke, fill }: GlyphOptions,
): SVGGraphicsElement | null {
  const { paper } = renderer;
  // The word's class goes on its own group unless an element group is open. The letters get stroke
  // and fill in both cases.
  paper.openGroup({ klass: renderer.inElementGroup ? undefined : klass, "data-name": name });
  const { places } = placeLetters(word);
  for (const [index, letter] of [...word].entries()) {
    const y = renderer.calcY(pitch + GlyphTable.getYCorr(letter));
    const letterX = x + (places[index] ?? 0);
    // A letter without a glyph doesn't stop the word. The message names the whole word and stands
    // at its start, and the remaining letters are still drawn.
    if (!GlyphTable.printSymbol(letterX, y, letter, paper, { stroke, fill }))
      paintMissingGlyph(renderer, x, word);
  }
  return paper.closeGroup();
}

/**
 * Makes a missing glyph visible in the score instead of failing. The message stands at the cursor
 * `renderer.y`, not at the glyph's pitch, and `paintText` also logs texts in "debugfont" to the
 * console.
 */
function paintMissingGlyph(renderer: PaperRenderer, x: number, glyph: string): void {
  paintText(renderer, {
    x,
    y: renderer.y,
    text: `no symbol:${glyph}`,
    type: "debugfont",
    klass: "debug-msg",
    anchor: "start",
  });
}

/** A vertical bar: a stem, a bar line or the left line of a system. A negative width reaches left of `x`. */
export function paintStem(
  renderer: PaperRenderer,
  x: number,
  width: number,
  y1: number,
  y2: number,
  klass?: string,
  name?: string,
): SVGGraphicsElement {
  // The swap changes the corner at which the outline starts, not the area it covers. Code that
  // reads the path back can't rely on the first y being the upper one.
  const swapped = width < 0 || y1 < y2;
  const start = round2(swapped ? y2 : y1);
  const end = round2(swapped ? y1 : y2);
  const attributes: Attributes = { klass, "data-name": name };
  // Here the bar is a stroked line and not a filled outline. It runs along the middle of the bar,
  // and its stroke width must be positive even where `width` is negative.
  if (renderer.firefox112) {
    const middle = x + width / 2;
    return renderer.paper.lineToBack({
      x1: middle,
      x2: middle,
      y1: start,
      y2: end,
      stroke: renderer.foregroundColor,
      "stroke-width": Math.abs(width),
      ...attributes,
    });
  }
  // In an element group the colours come from `endGroup`; a bar outside one has to bring its own.
  if (!renderer.inElementGroup) {
    attributes.stroke = "none";
    attributes.fill = renderer.foregroundColor;
  }
  const left = round2(x);
  const right = round2(x + width);
  attributes.path = `M ${left} ${start}L ${left} ${end}L ${right} ${end}L ${right} ${start}z`;
  return renderer.paper.pathToBack(attributes);
}

/**
 * A horizontal line drawn as a filled band around `y`. `halfThickness` counts to each side, so 0.5
 * gives a band 1 unit high.
 */
export function paintLine(
  renderer: PaperRenderer,
  x1: number,
  x2: number,
  y: number,
  klass: string | undefined,
  name: string | undefined,
  halfThickness: number,
): SVGGraphicsElement {
  const left = round2(x1);
  const right = round2(x2);
  const attributes: Attributes = { "data-name": name, klass };
  if (renderer.firefox112) {
    const middle = y + halfThickness / 2;
    return renderer.paper.lineToBack({
      x1: left,
      x2: right,
      y1: middle,
      y2: middle,
      stroke: renderer.foregroundColor,
      "stroke-width": Math.abs(2 * halfThickness),
      ...attributes,
    });
  }
  const top = round2(y - halfThickness);
  const bottom = round2(y + halfThickness);
  return renderer.paper.pathToBack({
    path: formatPath("M %f %f L %f %f L %f %f L %f %f z", left, top, right, top, right, bottom, left, bottom),
    stroke: "none",
    fill: renderer.foregroundColor,
    ...attributes,
  });
}

export function paintStaffLine(
  renderer: PaperRenderer,
  x1: number,
  x2: number,
  pitch: number,
  klass: string | undefined,
  name: string | undefined,
  halfThickness: number,
): SVGGraphicsElement {
  return paintLine(renderer, x1, x2, renderer.calcY(pitch), klass, name, halfThickness);
}

/** The lines of a staff; the result is the y of the top and of the bottom line. */
export function paintStaff(
  renderer: PaperRenderer,
  startX: number,
  endX: number,
  lines: number,
  linePitch = 2,
  halfThickness: number,
): [top: number, bottom: number] {
  // The renderer's `lineThickness` is added to the half, so it widens a staff line on both sides.
  const thickness = halfThickness + renderer.lineThickness;
  const klass = renderer.controller.classes.generate("ravix-staff");
  renderer.paper.openGroup({ prepend: true, klass: klass || undefined });
  // A single line stands for a whole staff: bars and braces keep the height of five.
  const pitches =
    lines === 1 ? [MIDDLE_LINE] : Array.from({ length: lines }, (_, line) => (lines - line) * linePitch);
  // Runs from the top line down: five lines with a `linePitch` of 2 lie at pitches 10, 8, 6, 4 and
  // 2. The first one gets the class that marks the top of the staff.
  pitches.forEach((pitch, line) => {
    paintStaffLine(
      renderer,
      startX,
      endX,
      pitch,
      line === 0 ? "ravix-top-line" : undefined,
      undefined,
      thickness,
    );
  });
  renderer.paper.closeGroup();
  // For several lines these are the first and last pitches drawn above, 10 and 2 for five lines.
  const [top, bottom] = lines === 1 ? [TOP_LINE, BOTTOM_LINE] : [lines * linePitch, linePitch];
  return [renderer.calcY(top), renderer.calcY(bottom)];
}

export function paintPath(renderer: PaperRenderer, attributes: Attributes): SVGPathElement {
  return renderer.paper.path(attributes);
}
