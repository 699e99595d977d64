/** How the musician wants the score drawn: the saved record, its defaults and the one check of it. */
import { checkedNumber } from "../model/checks";

export type TabInstrument =
  "guitar" | "violin" | "viola" | "cello" | "bass" | "mandolin" | "banjo" | "ukulele";

export interface RenderOptions {
  /** 0.1 to 5. */
  scale: number;
  /** 0.5 to 3. */
  fontScale: number;
  /** Percent; 50 is straight, 80 the most. Heard as well as drawn. */
  swing: number;
  tablature: boolean;
  tabInstrument: TabInstrument;
  chordGrid: "none" | "withMusic" | "noMusic";
  /** "resize" follows the width of the score pane. */
  responsive: "resize" | false;
  /** Pixels; null for automatic. */
  staffwidth: number | null;
}

export const SCORE_LAYOUT_DEFAULTS: Readonly<RenderOptions> = Object.freeze<RenderOptions>({
  scale: 1,
  fontScale: 1,
  swing: 50,
  tablature: false,
  tabInstrument: "guitar",
  chordGrid: "none",
  responsive: "resize",
  staffwidth: null,
});

/** Open strings in the order of the instrument, not of pitch: banjo and ukulele are re-entrant. */
export const SCORE_TAB_TUNINGS: Readonly<Record<TabInstrument, readonly string[]>> = {
  guitar: ["E,", "A,", "D", "G", "B", "e"],
  violin: ["G,", "D", "A", "e"],
  viola: ["C,", "G,", "D", "A"],
  cello: ["C,,", "G,,", "D,", "A,"],
  bass: ["E,,", "A,,", "D,", "G,"],
  mandolin: ["G,", "D", "A", "e"],
  banjo: ["G", "D,", "G,", "B,", "D"],
  ukulele: ["G", "C", "E", "A"],
};

const CHORD_GRIDS = ["none", "withMusic", "noMusic"] as const;

/** Absent fields get their defaults, unknown ones are kept. Throws a sentence for the user. */
export function checkedRenderOptions(input: unknown = {}): RenderOptions {
  if (typeof input !== "object" || input === null || Array.isArray(input)) {
    throw new Error("Invalid render options");
  }
  const given: Record<keyof RenderOptions, unknown> = { ...SCORE_LAYOUT_DEFAULTS, ...input };
  return {
    ...given,
    scale: checkedNumber(given.scale, 0.1, 5, "Score scale"),
    fontScale: checkedNumber(given.fontScale, 0.5, 3, "Font scale"),
    swing: checkedNumber(given.swing, 50, 80, "Swing"),
    staffwidth: checkedStaffWidth(given.staffwidth),
    tabInstrument: checkedInstrument(given.tabInstrument),
    chordGrid: checkedChordGrid(given.chordGrid),
    tablature: Boolean(given.tablature),
    responsive: given.responsive === "resize" || given.responsive === true ? "resize" : false,
  };
}

function checkedStaffWidth(value: unknown): number | null {
  if (value === "" || value === null || value === undefined) return null;
  const width = checkedNumber(value, 200, 2000, "Staff width");
  if (!Number.isInteger(width)) throw new Error("Staff width must be an integer");
  return width;
}

function checkedInstrument(value: unknown): TabInstrument {
  if (!isTabInstrument(value)) throw new Error("Unknown tablature instrument");
  return value;
}

function isTabInstrument(value: unknown): value is TabInstrument {
  return typeof value === "string" && Object.hasOwn(SCORE_TAB_TUNINGS, value);
}

function checkedChordGrid(value: unknown): RenderOptions["chordGrid"] {
  const grid = CHORD_GRIDS.find((known) => known === value);
  if (!grid) throw new Error("Unknown chord grid mode");
  return grid;
}
