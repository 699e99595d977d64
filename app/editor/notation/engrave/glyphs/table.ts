/** The music glyphs: their outlines, their measures, and how one is drawn. */
import { STEP } from "../constants";
import type { Attributes, SvgSurface } from "../svg/surface";
import { GLYPH_OUTLINES, type GlyphOutline } from "./outlines";
import { OWN_OUTLINES } from "./own-outlines";

/** Absolute moves; lines and curves relative to the point before them. */
export type PathCommand =
  | ["M", number, number]
  | ["l", number, number]
  | ["c", number, number, number, number, number, number]
  | ["z"];

export interface Glyph {
  d: PathCommand[];
  /** Pixels of the unscaled score. */
  w: number;
  h: number;
}

/** A closed outline: where it starts, and the text of its relative commands. */
interface Contour {
  x: number;
  y: number;
  rest: string;
}

interface StoredGlyph {
  readonly w: number;
  readonly h: number;
  readonly contours: readonly Contour[];
}

/** A glyph as the code names it. Those of the shortest flags and rests are composed when the page starts. */
export type GlyphName =
  | keyof typeof GLYPH_OUTLINES
  | keyof typeof OWN_OUTLINES
  | `flags.${"u" | "d"}short${number}`
  | `rests.short${number}`;

const glyphs = new Map<string, StoredGlyph>(
  Object.entries({ ...GLYPH_OUTLINES, ...OWN_OUTLINES }).map(([name, outline]) => [name, stored(outline)]),
);

function stored({ w, h, d }: GlyphOutline): StoredGlyph {
  const contours = Array.from(d.matchAll(/M(-?[\d.]+) ?(-?[\d.]+)([^M]*)/g), ([, x, y, rest = ""]) => ({
    x: Number(x),
    y: Number(y),
    rest,
  }));
  return { w, h, contours };
}

const DYNAMICS_LETTERS = new Set("pmfszrn");

export const GlyphTable = {
  /** Pixels; 0 for a glyph that the table lacks, so that sums of widths stay numbers. */
  getSymbolWidth(name: string): number {
    return glyphs.get(name)?.w ?? 0;
  },

  symbolHeightInPitches(name: string): number {
    return (glyphs.get(name)?.h ?? 0) / STEP;
  },

  /** Steps between the pitch that a glyph is placed at and the origin of its outline. */
  getYCorr(name: string): number {
    if (name === "rests.whole") return 1;
    if (name.startsWith("rests.")) return -1;
    if (name.length !== 1) return 0;
    return DYNAMICS_LETTERS.has(name) ? -4.5 : /[0-9+]/.test(name) ? -2 : 0;
  },

  /** Draws the glyph at a point; null when the table lacks it. */
  printSymbol(
    x: number,
    y: number,
    name: string,
    paper: SvgSurface,
    attributes: Attributes,
  ): SVGPathElement | null {
    const glyph = glyphs.get(name);
    if (!glyph) return null;
    let path = "";
    for (const contour of glyph.contours) {
      path += `M${hundredths(x + contour.x)} ${hundredths(y + contour.y)}${contour.rest}`;
    }
    return paper.path({ path, ...attributes });
  },

  setSymbol(name: string, { d, w, h }: Glyph): void {
    let contours: Contour[] | undefined;
    glyphs.set(name, {
      w,
      h,
      // Most glyphs that are added at the start are never drawn.
      get contours() {
        contours ??= contoursOf(d);
        return contours;
      },
    });
  },

  /** A copy of the outline, moved by a point. */
  getPathForSymbol(x: number, y: number, name: string): PathCommand[] {
    const commands: PathCommand[] = [];
    for (const contour of glyphs.get(name)?.contours ?? []) {
      commands.push(["M", contour.x + x, contour.y + y]);
      for (const [, letter, numbers = ""] of contour.rest.matchAll(/([lcz])([^lcz]*)/g)) {
        const [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0] = (numbers.match(/-?[\d.]+/g) ?? []).map(Number);
        if (letter === "l") commands.push(["l", a, b]);
        else if (letter === "c") commands.push(["c", a, b, c, d, e, f]);
        else commands.push(["z"]);
      }
    }
    return commands;
  },
};

function contoursOf(d: readonly PathCommand[]): Contour[] {
  const contours: Contour[] = [];
  for (const [letter, ...values] of d) {
    const [x = 0, y = 0] = values;
    if (letter === "M") contours.push({ x, y, rest: "" });
    else {
      const contour = contours.at(-1);
      if (contour) contour.rest += letter + values.map(hundredths).join(" ");
    }
  }
  return contours;
}

function hundredths(value: number): number {
  return Math.round(value * 100) / 100;
}
