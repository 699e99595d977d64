/** Signs that the music font lacks, drawn by hand. Each begins at its left edge. */
import type { GlyphOutline } from "./outlines";

export const OWN_OUTLINES = {
  /** A thick bar between two strokes, centred on its pitch. */
  "rests.multimeasure": {
    w: 36,
    h: 15.5,
    d: "M0-7.75l1 0l0 5.25l34 0l0-5.25l1 0l0 15.5l-1 0l0-5.25l-34 0l0 5.25l-1 0z",
  },
  /** A scoop that ends at the height of its pitch, beside the head. */
  "scripts.slide": {
    w: 10,
    h: 8.8,
    d: "M0 7.2c4.6 0.2 7.9-2.4 9.2-7.2l0.8 0.3c-1.1 5.7-4.7 8.8-10 8.5z",
  },
  /** One stroke of a tremolo, centred on its pitch. */
  "scripts.stroke": { w: 9, h: 6.2, d: "M0 0.3l9-3.4l0 2.8l-9 3.4z" },
  /** Strokes through the top line, given at its height: to the next space, the middle line and beyond. */
  "scripts.shortphrase": { w: 1, h: 11.6, d: "M0-7.75l1 0l0 11.6l-1 0z" },
  "scripts.mediumphrase": { w: 1, h: 23.25, d: "M0-7.75l1 0l0 23.25l-1 0z" },
  "scripts.longphrase": { w: 1, h: 31, d: "M0-7.75l1 0l0 31l-1 0z" },
} satisfies Readonly<Record<string, GlyphOutline>>;
