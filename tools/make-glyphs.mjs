// Writes the outlines of the music glyphs from an SVG font file:
//   node tools/make-glyphs.mjs [FONT.svg]
// The font comes with the Debian package lilypond-fonts. Neither the build nor the tests need it.
import { existsSync, readdirSync, readFileSync, writeFileSync } from "node:fs";

const OUT = new URL("../app/editor/notation/engrave/glyphs/outlines.ts", import.meta.url);

/** Pixels of a font unit: 250 units are one staff space of 7.75 px. */
const SCALE = 0.031;

/** Our glyph names and the font's. */
const SOURCES = {
  "clefs.G": "clefs.G",
  "clefs.C": "clefs.C",
  "clefs.F": "clefs.F",
  "clefs.perc": "clefs.percussion",
  "tab.big": "clefs.tab",
  "tab.tiny": "clefs.tab_change",
  "noteheads.dbl": "noteheads.sM1",
  "noteheads.whole": "noteheads.s0",
  "noteheads.half": "noteheads.s1",
  "noteheads.quarter": "noteheads.s2",
  "noteheads.slash.whole": "noteheads.s0slash",
  "noteheads.slash.half": "noteheads.s1slash",
  "noteheads.slash.quarter": "noteheads.s2slash",
  "noteheads.x": "noteheads.s2cross",
  "noteheads.harmonic.whole": "noteheads.s0harmonic",
  "noteheads.harmonic.quarter": "noteheads.s2harmonic",
  "noteheads.triangle.half": "noteheads.s1triangle",
  "noteheads.triangle.quarter": "noteheads.s2triangle",
  "rests.breve": "rests.M1",
  "rests.whole": "rests.0",
  "rests.half": "rests.1",
  "rests.quarter": "rests.2",
  "rests.8th": "rests.3",
  "rests.16th": "rests.4",
  "rests.32nd": "rests.5",
  "rests.64th": "rests.6",
  "rests.128th": "rests.7",
  "flags.u8th": "flags.u3",
  "flags.u16th": "flags.u4",
  "flags.u32nd": "flags.u5",
  "flags.u64th": "flags.u6",
  "flags.d8th": "flags.d3",
  "flags.d16th": "flags.d4",
  "flags.d32nd": "flags.d5",
  "flags.d64th": "flags.d6",
  "flags.ugrace": "flags.ugrace",
  "dots.dot": "dots.dot",
  "accidentals.sharp": "accidentals.sharp",
  "accidentals.nat": "accidentals.natural",
  "accidentals.flat": "accidentals.flat",
  "accidentals.dblsharp": "accidentals.doublesharp",
  "accidentals.dblflat": "accidentals.flatflat",
  "accidentals.halfsharp": "accidentals.sharp.slashslash.stem",
  "accidentals.halfflat": "accidentals.mirroredflat",
  "timesig.common": "timesig.C44",
  "timesig.cut": "timesig.C22",
  "timesig.imperfectum": "timesig.mensural44",
  "timesig.imperfectum2": "timesig.mensural64",
  "timesig.perfectum": "timesig.mensural32",
  "timesig.perfectum2": "timesig.mensural94",
  "scripts.fermata": "scripts.ufermata",
  "scripts.invertedfermata": "scripts.dfermata",
  "scripts.trill": "scripts.trill",
  "scripts.pralltriller": "scripts.prall",
  "scripts.mordent": "scripts.mordent",
  "scripts.turn": "scripts.turn",
  "scripts.invertedturn": "scripts.reverseturn",
  "scripts.turnx": "scripts.slashturn",
  "scripts.invertedturnx": "scripts.slashturn",
  "scripts.accent": "scripts.sforzato",
  "scripts.umarcato": "scripts.umarcato",
  "scripts.tenuto": "scripts.tenuto",
  "scripts.staccato": "scripts.staccato",
  "scripts.wedge": "scripts.ustaccatissimo",
  "scripts.upbow": "scripts.upbow",
  "scripts.downbow": "scripts.downbow",
  "scripts.open": "scripts.open",
  "scripts.thumb": "scripts.thumb",
  "scripts.plus": "scripts.stopped",
  "scripts.snap": "scripts.snappizzicato",
  "scripts.segno": "scripts.segno",
  "scripts.coda": "scripts.coda",
  "scripts.breath": "scripts.rcomma",
  "scripts.arpeggio": "scripts.arpeggio",
  "scripts.roll": "scripts.trill_element",
  0: "zero",
  1: "one",
  2: "two",
  3: "three",
  4: "four",
  5: "five",
  6: "six",
  7: "seven",
  8: "eight",
  9: "nine",
  "+": "plus",
  p: "p",
  m: "m",
  f: "f",
  s: "s",
  z: "z",
  r: "r",
  n: "n",
};

/** Signs that the font holds only the other way round. */
const MIRRORED = new Set(["scripts.invertedturnx"]);

/** Pixels. Pairs of these letters are set closer than their widths, which the font's own don't allow for. */
const WIDTHS = { p: 13.5, f: 13 };

const INSTALLED = "/usr/share/lilypond";
/**
 * A path on the command line wins. Otherwise this takes the first installed version that really
 * holds the file; without the folder the list is empty and `font` stays undefined.
 */
const font =
  process.argv[2] ??
  (existsSync(INSTALLED) ? readdirSync(INSTALLED) : [])
    .map((version) => `${INSTALLED}/${version}/fonts/svg/emmentaler-20.svg`)
    .find(existsSync);
if (!font) throw new Error("No font file found: install lilypond-fonts, or name the file.");

const glyphs = new Map();
// The pattern relies on the order of the attributes: name, advance width, then path. A glyph
// without a path doesn't match, and so counts as lacking below.
for (const [, name, width, path] of readFileSync(font, "utf8").matchAll(
  /<glyph glyph-name="([^"]*)"[^>]*? horiz-adv-x="([^"]*)"\s+d="([^"]*)"/g,
)) {
  glyphs.set(name, { width: Number(width), path });
}

/**
 * Whole-number keys come first in a JavaScript object, so the digits 0 to 9 lead the written list
 * although they stand late in `SOURCES`. A lacking glyph throws before the file is written, which
 * leaves the old outlines in place.
 */
const lines = Object.entries(SOURCES).map(([name, source]) => {
  const glyph = glyphs.get(source);
  if (!glyph) throw new Error(`The font lacks the glyph ${source}.`);
  const curves = absoluteCurves(glyph.path);
  return outlineLine(name, MIRRORED.has(name) ? mirrored(curves) : curves, glyph.width);
});

writeFileSync(
  OUT,
  `// Written by tools/make-glyphs.mjs. The outlines are under the licence in ofl.txt.

/** Width and height in pixels of the unscaled score, and the path: \`M\` absolute, \`l\` and \`c\` relative. */
export interface GlyphOutline {
  w: number;
  h: number;
  d: string;
}

export const GLYPH_OUTLINES = {
${lines.join("\n")}
} satisfies Readonly<Record<string, GlyphOutline>>;
`,
);
console.log(`${lines.length} glyphs written.`);

/** The font's path as absolute moves, lines and curves, in font units with y upwards. */
function absoluteCurves(path) {
  const result = [];
  // The pen's place, the start of the current subpath, and the last curve's second control point,
  // which `s` needs.
  let [x, y, startX, startY, controlX, controlY] = [0, 0, 0, 0, 0, 0];
  for (const [, letter, rest] of path.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    // A minus sign may be the only separator: "10-5" gives 10 and -5.
    const values = (rest.match(/-?[\d.]+/g) ?? []).map(Number);
    // Closing takes the pen back to the start of the subpath; a relative command after it would
    // count from there.
    if (letter === "z") {
      result.push(["z"]);
      [x, y] = [startX, startY];
      continue;
    }
    // How many numbers one step of each command takes. Any other letter throws, since skipping it
    // would displace everything after it.
    const size = { M: 2, l: 2, h: 1, v: 1, s: 4, c: 6 }[letter];
    if (!size) throw new Error(`Unknown path command ${letter}.`);
    // One letter may carry several steps: `l` with four numbers draws two lines.
    for (let at = 0; at < values.length; at += size) {
      const v = values.slice(at, at + size);
      if (letter === "M") {
        [x, y] = v;
        [startX, startY] = v;
        result.push(["M", x, y]);
      } else if (letter === "c" || letter === "s") {
        // `s` leaves out its first control point, which is the previous one reflected in the pen's
        // place: with the pen at x 10 and the last control at 8, it is 12. For `c`, the two shifts
        // leave four values in `v`, so the lines below read both commands alike.
        const first = letter === "c" ? [x + v.shift(), y + v.shift()] : [2 * x - controlX, 2 * y - controlY];
        // Offsets count from the curve's start, so this must come before the pen moves.
        [controlX, controlY] = [x + v[0], y + v[1]];
        [x, y] = [x + v[2], y + v[3]];
        result.push(["c", ...first, controlX, controlY, x, y]);
        continue;
      } else {
        x += letter === "v" ? 0 : v[0];
        // `h` and `v` carry a single number. The last value is therefore the vertical step for `v`
        // as well as for `l`.
        y += letter === "h" ? 0 : v[v.length - 1];
        result.push(["l", x, y]);
      }
      // After a move or a line the control point falls on the pen, so a following `s` starts with
      // no reflected bend. Curves skip this to keep theirs.
      [controlX, controlY] = [x, y];
    }
  }
  return result;
}

/**
 * Values alternate between x and y, so negating the even places flips the outline about x = 0. An
 * outline from -100 to 300 then spans -300 to 100, and `outlineLine` shifts it back to start at 0.
 */
function mirrored(commands) {
  return commands.map(([letter, ...values]) => [letter, ...values.map((v, i) => (i % 2 ? v : -v))]);
}

function outlineLine(name, commands, advance) {
  const [left, top, right, bottom] = extent(commands);
  // The font centres its scripts on the origin; ours begin there like all other glyphs.
  const centred = name.startsWith("scripts.");
  // A script from -150 to 150 is shifted by 150 and gets the width 300, which is 9.3 px. Other
  // glyphs keep their place and the font's advance, with the space it leaves at the sides.
  const shift = centred ? -left : 0;
  const width = centred ? right - left : advance;
  let [x, y, startX, startY] = [0, 0, 0, 0];
  let d = "";
  for (const [letter, ...values] of commands) {
    if (letter === "z") {
      d += "z";
      [x, y] = [startX, startY];
      continue;
    }
    // Differences of rounded places, so that errors don't add up along the outline.
    const places = values.map((value, i) => pixels(i % 2 ? -value : value + shift));
    // The last pair is the end point, for a curve as for a line or move.
    const [endX, endY] = places.slice(-2);
    if (letter === "M") [startX, startY] = [endX, endY];
    // The places are in pixels already. Dividing by `SCALE` cancels the factor in `pixels`, which
    // then only rounds: 1.3 - 1.1 comes out as 0.2 rather than 0.19999999999999996. All pairs of a
    // curve count from its start, as `c` demands.
    const written =
      letter === "M" ? places : places.map((place, i) => pixels((place - (i % 2 ? y : x)) / SCALE));
    // A minus sign separates numbers by itself, so 3, -2 and 0.5 become "3-2 0.5".
    d += letter + written.join(" ").replaceAll(" -", "-");
    // Carries the rounded end, where the pen of whoever draws the written path stands.
    [x, y] = [endX, endY];
  }
  // With y upwards `top` is the larger value, so the height is positive.
  return `  ${JSON.stringify(name)}: { w: ${WIDTHS[name] ?? pixels(width)}, h: ${pixels(top - bottom)}, d: "${d}" },`;
}

function pixels(units) {
  // Rounds to hundredths of a pixel: 250 units give 7.75. Adding 0 turns a negative zero into a
  // plain one.
  return Math.round(units * SCALE * 100) / 100 + 0;
}

/** Left, top, right and bottom of the outline; curves are sampled. */
function extent(commands) {
  const [xs, ys] = [[], []];
  let [x, y] = [0, 0];
  for (const [letter, ...v] of commands) {
    if (letter === "z") continue;
    if (letter === "c") {
      // Samples at 0, 1/16 and so on to 15/16; the end point is added below. Control points can't
      // serve as bounds, because the curve may stay short of them: heights 0, 40, 40, 0 reach only
      // 30.
      for (let t = 0; t < 1; t += 1 / 16) {
        const s = 1 - t;
        const mix = (a, b, c, d) => s ** 3 * a + 3 * s * s * t * b + 3 * s * t * t * c + t ** 3 * d;
        xs.push(mix(x, v[0], v[2], v[4]));
        ys.push(mix(y, v[1], v[3], v[5]));
      }
    }
    // Moves on only after the sampling, which needs the curve's start.
    [x, y] = v.slice(-2);
    xs.push(x);
    ys.push(y);
  }
  return [Math.min(...xs), Math.max(...ys), Math.max(...xs), Math.min(...ys)];
}
