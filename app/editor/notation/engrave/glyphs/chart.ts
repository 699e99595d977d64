/** Which glyph draws which duration: rests, note heads by style, and flags. */
import type { Glyph, GlyphName, GlyphTable, PathCommand } from "./table";

export type HeadStyle = "note" | "rhythm" | "x" | "circled" | "harmonic" | "triangle";
export type GlyphKind = HeadStyle | "rest" | "uflags" | "dflags";

/** Glyph names by duration exponent: 0 is a whole note, each step halves it, -1 is a breve. */
export type GlyphChart = Record<GlyphKind, Record<number, GlyphName>> & { rest: { multi: GlyphName } };

const LONGEST = -1;
const SHORTEST = 20;

/** Entries from the breve on; the last one serves all shorter values up to 1/128. */
function fromBreve(...names: [GlyphName, ...GlyphName[]]): Record<number, GlyphName> {
  const entries: Record<number, GlyphName> = {};
  for (let exponent = LONGEST; exponent <= 7; exponent++) {
    entries[exponent] = names[exponent - LONGEST] ?? names[names.length - 1] ?? names[0];
  }
  return entries;
}

export const glyphChart: GlyphChart = {
  rest: {
    multi: "rests.multimeasure",
    [-1]: "rests.breve",
    0: "rests.whole",
    1: "rests.half",
    2: "rests.quarter",
    3: "rests.8th",
    4: "rests.16th",
    5: "rests.32nd",
    6: "rests.64th",
    7: "rests.128th",
  },
  note: fromBreve("noteheads.dbl", "noteheads.whole", "noteheads.half", "noteheads.quarter"),
  rhythm: fromBreve(
    "noteheads.slash.whole",
    "noteheads.slash.whole",
    "noteheads.slash.half",
    "noteheads.slash.quarter",
  ),
  x: fromBreve("noteheads.x"),
  circled: fromBreve("noteheads.circled"),
  harmonic: fromBreve(
    "noteheads.harmonic.whole",
    "noteheads.harmonic.whole",
    "noteheads.harmonic.whole",
    "noteheads.harmonic.quarter",
  ),
  triangle: fromBreve(
    "noteheads.triangle.half",
    "noteheads.triangle.half",
    "noteheads.triangle.half",
    "noteheads.triangle.quarter",
  ),
  uflags: { 3: "flags.u8th", 4: "flags.u16th", 5: "flags.u32nd", 6: "flags.u64th" },
  dflags: { 3: "flags.d8th", 4: "flags.d16th", 5: "flags.d32nd", 6: "flags.d64th" },
};

const HEAD_STYLES: readonly HeadStyle[] = ["note", "rhythm", "x", "circled", "harmonic", "triangle"];

export function headStyle(name: string | undefined): HeadStyle | undefined {
  return HEAD_STYLES.find((style) => style === name);
}

/** The glyph of a duration exponent; values beyond the chart take its longest or shortest sign. */
export function chartGlyph(kind: GlyphKind, exponent: number): GlyphName | undefined {
  return glyphChart[kind][Math.min(Math.max(exponent, LONGEST), SHORTEST)];
}

/**
 * Adds flags from 1/128 and rests from 1/256 on. No music font has them, so they are composed of as many
 * hooks as the value needs.
 */
export function extendShortDurationGlyphs(chart: GlyphChart, table: typeof GlyphTable): void {
  for (let exponent = 7; exponent <= SHORTEST; exponent++) {
    const hooks = exponent - 2;
    for (const direction of ["u", "d"] as const) {
      const name = `flags.${direction}short${exponent}` as const;
      table.setSymbol(name, shortFlag(table, direction, hooks));
      chart[`${direction}flags`][exponent] = name;
    }
    if (exponent === 7) continue;
    const rest = `rests.short${exponent}` as const;
    table.setSymbol(rest, shortRest(hooks));
    chart.rest[exponent] = rest;
    for (const style of HEAD_STYLES) {
      const shortestHead = chart[style][7];
      if (shortestHead) chart[style][exponent] = shortestHead;
    }
  }
}

const FLAG_DISTANCE = 3.6;
const REST_HOOK_DISTANCE = 4.8;

function shortFlag(table: typeof GlyphTable, direction: "u" | "d", hooks: number): Glyph {
  const eighth: GlyphName = `flags.${direction}8th`;
  const step = direction === "u" ? -FLAG_DISTANCE : FLAG_DISTANCE;
  const reach = step * (hooks - 1);
  const d: PathCommand[] = [["M", 0, reach], ["l", 0.7, 0], ["l", 0, -reach], ["l", -0.7, 0], ["z"]];
  // Read once: the page waits for all short flags when it starts.
  const outline = table.getPathForSymbol(0, 0, eighth);
  for (let hook = 0; hook < hooks; hook++) {
    for (const command of outline) {
      d.push(command[0] === "M" ? ["M", command[1], command[2] + step * hook] : command);
    }
  }
  return { d, w: table.getSymbolWidth(eighth), h: 24 + Math.abs(reach) };
}

function shortRest(hooks: number): Glyph {
  const top = -REST_HOOK_DISTANCE * (hooks - 1);
  const slant = 5.3;
  const d: PathCommand[] = [
    ["M", 8.2, top - 2],
    ["l", 0.9, 0],
    ["l", -slant, 16 - top],
    ["l", -0.9, 0],
    ["z"],
  ];
  for (let hook = 0; hook < hooks; hook++) {
    const y = top + REST_HOOK_DISTANCE * hook;
    const x = 8.2 - ((y - top) * slant) / (16 - top);
    d.push(
      ["M", x, y - 1.4],
      ["c", -2.2, 3.3, -6.8, 4.5, -6.8, 1.2],
      ["c", 0, -2.9, 4.2, -3.2, 4.1, -0.6],
      ["c", 0, 1.1, 1.9, 0.7, 2.7, -0.6],
      ["z"],
    );
  }
  return { d, w: 10, h: 18 - top };
}
