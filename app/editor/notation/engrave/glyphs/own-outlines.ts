/** Signs that the music font lacks, drawn by hand. Each begins at its left edge. */
import type { GlyphOutline } from "./outlines";

export const OWN_OUTLINES = {
  /** A thick bar between two strokes, centred on its pitch. */
  "rests.multimeasure": {
    w: 36,
    h: 15.5,
    d: "M0-7.75l1 0l0 5.25l34 0l0-5.25l1 0l0 15.5l-1 0l0-5.25l-34 0l0 5.25l-1 0z",
  },
  /** A ring with a cross in it. */
  "noteheads.circled": {
    w: 10.6,
    h: 10.6,
    d:
      "M0 0c0-2.93 2.37-5.3 5.3-5.3c2.93 0 5.3 2.37 5.3 5.3c0 2.93-2.37 5.3-5.3 5.3c-2.93 0-5.3-2.37-5.3-5.3z" +
      "M1 0c0 2.37 1.93 4.3 4.3 4.3c2.37 0 4.3-1.93 4.3-4.3c0-2.37-1.93-4.3-4.3-4.3c-2.37 0-4.3 1.93-4.3 4.3z" +
      "M1.5-3l0.8-0.8l6.8 6.8l-0.8 0.8zM1.5 3l6.8-6.8l0.8 0.8l-6.8 6.8z",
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
