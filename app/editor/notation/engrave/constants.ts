/** Units and distances of the engraving. Heights on a staff count in steps: half a staff space, upwards. */

export const spacingConstants = {
  /** Pixels per step. The staff lines lie at the steps 2, 4, 6, 8 and 10. */
  STEP: 3.875,
  /** Pixels per spacing unit, before a line is justified, are three of these. */
  SPACE: 10,
} as const;

export const { STEP, SPACE } = spacingConstants;

/** Steps of the lines of a five-line staff. */
export const TOP_LINE = 10;
export const MIDDLE_LINE = 6;
export const BOTTOM_LINE = 2;

/** Pixels on each side of a staff or ledger line's middle. */
export const LINE_HALF_THICKNESS = 0.35;

/** Distances on the page, in pixels. */
export const SPACING = {
  stemHeight: 27.125,
  top: 30.2,
  title: 7.56,
  subtitle: 3.78,
  composer: 7.56,
  words: 0,
  info: 0,
  music: 7.56,
  /** Least distance between two systems, and between the staves of one. */
  staffSeparation: 61.33,
  systemStaffSeparation: 45.33,
  vocal: 13.33,
  staffTopMargin: 3.875,
} as const;

export type Spacing = { readonly [Distance in keyof typeof SPACING]: number };

/** The bands of marks around a staff, in the order in which they are gathered and looked up. */
export const NAMED_HEIGHTS = [
  "tempoHeightAbove",
  "partHeightAbove",
  "volumeHeightAbove",
  "dynamicHeightAbove",
  "endingHeightAbove",
  "chordHeightAbove",
  "lyricHeightAbove",
  "lyricHeightBelow",
  "chordHeightBelow",
  "volumeHeightBelow",
  "dynamicHeightBelow",
] as const;

export type NamedHeight = (typeof NAMED_HEIGHTS)[number];

/** One value, in steps, for each band. */
export type NamedHeights = Record<NamedHeight, number>;

export function noHeights(): NamedHeights {
  return {
    tempoHeightAbove: 0,
    partHeightAbove: 0,
    volumeHeightAbove: 0,
    dynamicHeightAbove: 0,
    endingHeightAbove: 0,
    chordHeightAbove: 0,
    lyricHeightAbove: 0,
    lyricHeightBelow: 0,
    chordHeightBelow: 0,
    volumeHeightBelow: 0,
    dynamicHeightBelow: 0,
  };
}
