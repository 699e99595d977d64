/** The seventeen styles of the interface, as custom properties for the style sheets of editor, lessons and guides. */

export interface Palette {
  /**
   * Has to be unique: a search by id stops at the first match. For the coloured palettes it is the
   * first column of the table.
   */
  readonly id: string;
  /** Number and title; the same in every language. */
  readonly name: string;
  /** Empty for the page's own look. */
  readonly css: Readonly<Record<string, string>>;
}

/**
 * The table names a typeface by its key here, so a misspelt one is a type error. Each value is a
 * whole font list that ends in a generic family, which steps in where the named font isn't
 * installed.
 */
const FONTS = {
  trebuchet: '"Trebuchet MS", sans-serif',
  tahoma: "Tahoma, sans-serif",
  georgia: "Georgia, serif",
  verdana: "Verdana, sans-serif",
  system: "system-ui, sans-serif",
  courier: '"Courier New", monospace',
};

/**
 * The last two digits of a colour are its opacity: 33 is 51 of 255, or 20 percent, and 40 is 64 of
 * 255, about 25 percent. Black and white that let the ground through suit light and dark palettes
 * alike.
 */
const SHADOWS = {
  raised: "inset 0 1px 0 #ffffff33, 0 2px 0 #00000033",
  flat: "none",
  soft: "0 1px 3px #00000040",
};

/**
 * One row of the table: five settings, then eleven colours. The place alone gives a colour its
 * meaning, and since they are plain strings, the type checker doesn't notice when two are swapped.
 * A new colour needs its place here, in every row and in the unpacking in properties.
 */
type Colored = readonly [
  id: string,
  title: string,
  font: keyof typeof FONTS,
  corners: string,
  shadow: keyof typeof SHADOWS,
  surround: string,
  surface: string,
  ink: string,
  key: string,
  keyInk: string,
  accent: string,
  accentInk: string,
  screen: string,
  screenInk: string,
  syntax: string,
  muted: string,
];

// biome-ignore format: a table, one palette in a line
const COLORED: readonly Colored[] = [
  ["ivory", "Ivory Console", "trebuchet", "3px", "raised", "#ece5d4", "#faf5e8", "#282217", "#e0d3af", "#241f14", "#31543a", "#ffffff", "#fffdf5", "#252c23", "#283f8a", "#565c50"],
  ["porcelain", "Porcelain", "tahoma", "0px", "flat", "#edf1f4", "#ffffff", "#1b2833", "#d8e2ec", "#142c40", "#124b75", "#ffffff", "#fafcff", "#1b2833", "#723c72", "#526273"],
  ["graphite", "Graphite", "georgia", "7px", "soft", "#24282d", "#2e3339", "#f5f5f2", "#414951", "#ffffff", "#f5c75d", "#191c20", "#11161c", "#e8eef4", "#91d8fb", "#a8b6c3"],
  ["navy", "Midnight Navy", "verdana", "14px", "raised", "#14283c", "#1e344c", "#f0f4fa", "#2b4966", "#ffffff", "#88d7ec", "#092333", "#071724", "#e6f3ff", "#ffd280", "#a9c2d7"],
  ["forest", "Forest Terminal", "system", "3px", "flat", "#193329", "#224335", "#eefbf0", "#355945", "#ffffff", "#c9dd85", "#142411", "#091d13", "#ddfbe3", "#ffd98a", "#a8ccac"],
  ["copper", "Copper Tape", "courier", "0px", "soft", "#dfccb3", "#f7ead5", "#332312", "#c4a579", "#211608", "#7a311d", "#ffffff", "#28170e", "#ffe8c5", "#aee3dd", "#d6b491"],
  ["wine", "Burgundy", "trebuchet", "7px", "raised", "#38212b", "#482c38", "#fff1f6", "#65404f", "#ffffff", "#efc8a2", "#341e21", "#210d17", "#ffe0ea", "#f8d09b", "#d6abbc"],
  ["ice", "Arctic", "tahoma", "14px", "flat", "#dcebf1", "#f5fcff", "#173540", "#c4dce5", "#112c38", "#235e75", "#ffffff", "#f1fcff", "#173340", "#174e8a", "#4b6670"],
  ["mint", "Mint Workshop", "georgia", "3px", "soft", "#dcebdd", "#f4fcf1", "#213f2c", "#bed6bf", "#17301f", "#245a45", "#ffffff", "#f5fff4", "#203e2a", "#304f95", "#4e6a52"],
  ["lavender", "Lavender", "verdana", "0px", "raised", "#e4dced", "#fbf6ff", "#382944", "#d1bfdf", "#2d1d39", "#69467f", "#ffffff", "#fcf7ff", "#382746", "#324f87", "#6c557b"],
  ["sienna", "Sienna Paper", "system", "7px", "flat", "#e8d3c6", "#fff3e8", "#442919", "#d6b59b", "#342112", "#77452a", "#ffffff", "#fff9ee", "#3d2b20", "#683d81", "#725846"],
  ["monochrome", "Monochrome", "courier", "14px", "soft", "#e6e6e3", "#ffffff", "#161616", "#c9c9c6", "#141414", "#222222", "#ffffff", "#fafaf8", "#161616", "#363636", "#555555"],
  ["amber", "Amber Monitor", "trebuchet", "3px", "raised", "#292619", "#383222", "#fff1c8", "#544a30", "#fff6dc", "#ffe095", "#251a08", "#141006", "#ffe3a0", "#fff5d1", "#c6b27d"],
  ["ocean", "Ocean Desk", "tahoma", "0px", "flat", "#123235", "#1b4449", "#e5fcff", "#2b555b", "#edffff", "#89dbd6", "#092b2d", "#051e22", "#ddfaff", "#fbd499", "#95c5c7"],
  ["plum", "Plum Studio", "georgia", "7px", "soft", "#2c2443", "#3b3254", "#f6f0ff", "#51466c", "#ffffff", "#cbb5ff", "#201233", "#161025", "#f2e9ff", "#a2efde", "#b7a7d0"],
  ["sand", "Desert Radio", "verdana", "14px", "raised", "#e0d8ba", "#f9f5df", "#32301b", "#cabe8d", "#272510", "#535c26", "#ffffff", "#fdfae9", "#31351e", "#394d7e", "#636b47"],
];

/**
 * Number 00 belongs to the page's own look, so the table starts at 01: "ivory" has index 0 and
 * becomes "01 · Ivory Console", "sand" has index 15 and becomes "16 · Desert Radio". A row put in
 * the middle renumbers those behind it; the ids stay.
 */
export const palettes: readonly Palette[] = [
  { id: "vintage", name: "00 · Vintage Original", css: {} },
  ...COLORED.map((colored, index) => ({
    id: colored[0],
    name: `${String(index + 1).padStart(2, "0")} · ${colored[1]}`,
    css: properties(colored),
  })),
];

/**
 * Spreads the eleven colours over a larger set of properties, so several share one value. The
 * muted colour also draws edges and grid, and the key colour serves for the selection and for all
 * three shades of a key, which leaves keys without a gradient. The danger colour, the monospaced
 * font and the transparent glow are the same in every coloured palette.
 */
function properties(colored: Colored): Record<string, string> {
  // Id and title are skipped, as they aren't styles; the rest gathers the eleven colours.
  const [, , font, corners, shadow, ...colours] = colored;
  // The order must be that of Colored. For "graphite" the first is the surround, #24282d, and the
  // last the muted colour, #a8b6c3, which then also becomes --m16-edge, --m16-grid and --phos-dim.
  const [surround, surface, ink, key, keyInk, accent, accentInk, screen, screenInk, syntax, muted] = colours;
  return {
    "--m16-case": surround,
    "--m16-surface": surface,
    "--m16-ink": ink,
    "--m16-key": key,
    "--m16-key-ink": keyInk,
    "--m16-accent": accent,
    "--m16-accent-ink": accentInk,
    "--m16-screen": screen,
    "--m16-screen-ink": screenInk,
    "--m16-syntax": syntax,
    "--m16-muted": muted,
    "--m16-field": surface,
    "--m16-field-ink": ink,
    "--m16-danger": "#913324",
    "--m16-edge": muted,
    "--m16-grid": muted,
    "--m16-selection": key,
    "--m16-font": FONTS[font],
    "--m16-mono": 'Consolas, "Liberation Mono", monospace',
    "--m16-radius": corners,
    "--m16-shadow": SHADOWS[shadow],
    "--case-hi": surface,
    "--case-md": surround,
    "--case-lo": key,
    "--case-edge": muted,
    "--ink": ink,
    "--key-hi": key,
    "--key-md": key,
    "--key-lo": key,
    "--key-side": muted,
    "--kd-text": keyInk,
    "--scr-bg": screen,
    "--phos": screenInk,
    "--phos-dim": muted,
    "--phos-glow": "transparent",
  };
}
