/** The fonts of a tune before any directive, and the values of font directives. */
import type { FontRecord } from "../elements";
import type { Token } from "../tokens";
import type { FontName } from "../tune-record";
import type { RunningFontName } from "./parser-state";

const font = (face: string, size: number, change: Partial<FontRecord> = {}): FontRecord => ({
  face,
  size,
  weight: "normal",
  style: "normal",
  decoration: "none",
  ...change,
});
const serif = (size: number, change?: Partial<FontRecord>) => font("serif", size, change);
const sans = (size: number, change?: Partial<FontRecord>) => font("sans-serif", size, change);
const ITALIC = { style: "italic" };
const BOLD = { weight: "bold" };

/** Every name has a font, since a missing one is drawn underlined. Each tune gets records of its own. */
export function defaultFonts(): Record<FontName, FontRecord> {
  return {
    titlefont: serif(20),
    subtitlefont: serif(16),
    composerfont: serif(14, ITALIC),
    infofont: serif(14, ITALIC),
    partsfont: serif(15),
    tempofont: serif(15, BOLD),
    vocalfont: serif(13, BOLD),
    voicefont: serif(13, BOLD),
    wordsfont: serif(16),
    textfont: serif(16),
    historyfont: serif(16),
    gchordfont: sans(12),
    annotationfont: sans(12),
    headerfont: sans(12),
    footerfont: sans(12),
    measurefont: serif(14, ITALIC),
    barnumberfont: serif(14, ITALIC),
    barlabelfont: serif(14, ITALIC),
    repeatfont: serif(13),
    tripletfont: serif(11, ITALIC),
    tablabelfont: sans(10),
    tabnumberfont: sans(10),
    tabgracefont: sans(7),
    debugfont: sans(10),
  };
}

const FONT_NAMES = new Set(Object.keys(defaultFonts()));

export function isFontName(name: string): name is FontName {
  return FONT_NAMES.has(name);
}

/** Fonts that may change from note to note. */
export const RUNNING_FONTS = [
  "annotationfont",
  "gchordfont",
  "vocalfont",
  "tripletfont",
  "measurefont",
  "repeatfont",
] as const satisfies RunningFontName[];

export function isRunningFont(name: string): name is RunningFontName {
  return RUNNING_FONTS.some((running) => running === name);
}

/** Words behind the face, and the endings of names such as "Times-BoldItalic". */
const STYLE_WORDS = new Map<string, Partial<FontRecord>>([
  ["bold", BOLD],
  ["italic", ITALIC],
  ["oblique", ITALIC],
  ["normal", { weight: "normal", style: "normal" }],
  ["underline", { decoration: "underline" }],
  ["box", { box: true }],
]);
const NAME_ENDINGS = new Map<string, Partial<FontRecord>>([
  ["roman", { weight: "normal", style: "normal" }],
  ["bold", { ...BOLD, style: "normal" }],
  ["italic", { weight: "normal", ...ITALIC }],
  ["oblique", { weight: "normal", ...ITALIC }],
  ["bolditalic", { ...BOLD, ...ITALIC }],
  ["boldoblique", { ...BOLD, ...ITALIC }],
]);

/**
 * A font such as `Times-Bold 20 box`, `"Old Style" 14 italic` or `* 12`, where "*" keeps the face. What isn't named
 * stays as in `current`. The tokens' words run to the next white space.
 */
export function readFont(
  tokens: readonly Token[],
  current: FontRecord,
): { font: FontRecord; warn?: undefined } | { font?: undefined; warn: string } {
  if (tokens.length === 0) return { warn: "Expected a font" };
  const face: string[] = [];
  const named: Partial<FontRecord> = {};
  for (const [index, token] of tokens.entries()) {
    const word = token.token.toLowerCase();
    const style = index > 0 ? STYLE_WORDS.get(word) : undefined;
    if (style) Object.assign(named, style);
    else if (token.type === "number") {
      if (!(token.floatt > 0)) return { warn: "A font size must be above 0" };
      named.size = token.floatt;
    } else if (token.type === "punct") {
      if (token.token !== "*") return { warn: `Unexpected "${token.token}" in a font` };
    } else if (named.size === undefined) face.push(token.token);
  }
  const written = face.join(" ").trim();
  const [, family, ending = ""] = /^(.+)-([A-Za-z]+)$/.exec(written) ?? [];
  const styleOfName = NAME_ENDINGS.get(ending.toLowerCase());
  const name = family && styleOfName ? { face: family, ...styleOfName } : written ? { face: written } : {};
  return { font: { ...current, ...name, ...named } };
}
