/**
 * How much music a highlight covers. Its percent count from a sheet of usual size whose notes stand as far apart as usual,
 * so that it covers the same notes however widely their line is drawn.
 */
import { lastAtOrBefore } from "../../model/tune-source";
import type { DrawnSystem } from "../../notation/drawn-tune";
import { isNote } from "../../notation/elements";
import type { ParsedTune } from "../../notation/tune-record";
import type { Annotation } from "../../state/annotations";
import { HIGHEST_HIGHLIGHT, HIGHLIGHT_HEIGHT, HIGHLIGHT_WIDTH } from "./mark-look";

/** Units of the engraver. A full line of eighth notes just fits the width. */
const SHEET = { width: 850, height: 1200 };
const EIGHTH = 18;

export interface Extent {
  readonly width: number;
  readonly height: number;
}

/** A place in a line, as it is drawn and on the sheet. Units from the left. */
type LinePlace = Readonly<Record<"drawn" | "usual", number>>;

interface DrawnNote {
  readonly start: number;
  readonly x: number;
  /** Those of its voice's notes in the line. */
  readonly places: readonly LinePlace[];
}

export type UsualSheet = ReturnType<typeof usualSheet>;

/** For one drawing. Anchors and extents are in its units, at its display scale. */
export function usualSheet({ engraver, velmoraDisplayScale: scale = 1 }: Partial<ParsedTune> = {}) {
  let notes: readonly DrawnNote[] | undefined;

  function leftEdge(anchor: Annotation["anchor"]): Pick<DrawnNote, "x" | "places"> {
    const { start = 0, dx = 0 } = anchor ?? {};
    notes ??= (engraver?.staffgroups ?? []).flatMap(notesOf).sort((one, other) => one.start - other.start);
    // While signs are typed in front of a note, it begins before its anchor.
    const { x = 0, places = [] } = lastAtOrBefore(notes, start) ?? {};
    return { x: x + dx / scale, places };
  }

  return {
    extentOf({ width, height }: Pick<Annotation, "width" | "height">, anchor: Annotation["anchor"]): Extent {
      const { x, places } = leftEdge(anchor);
      const length = ((width || HIGHLIGHT_WIDTH) / 100) * SHEET.width;
      const end = placeIn(places, "usual", "drawn", placeIn(places, "drawn", "usual", x) + length);
      const share = Math.min(height || HIGHLIGHT_HEIGHT, HIGHEST_HIGHLIGHT) / 100;
      return { width: (end - x) * scale, height: share * SHEET.height * scale };
    },

    percentOf({ width, height }: Extent, anchor: Annotation["anchor"]): Extent {
      const { x, places } = leftEdge(anchor);
      const usual = (drawn: number) => placeIn(places, "drawn", "usual", drawn);
      return {
        width: (100 * (usual(x + width / scale) - usual(x))) / SHEET.width,
        height: (100 * height) / scale / SHEET.height,
      };
    },
  };
}

function notesOf({ voices, w: end }: DrawnSystem): DrawnNote[] {
  return voices.flatMap(({ children }) => {
    const places: LinePlace[] = [];
    const notes: DrawnNote[] = [];
    let usual = 0;
    for (const { abcelem, x, duration } of children) {
      if (abcelem.el_type === "note" && isNote(abcelem) && abcelem.startChar !== undefined) {
        notes.push({ start: abcelem.startChar, x, places });
        // Rests may stand in the middle of their bar.
        if (!abcelem.rest) places.push({ drawn: x, usual });
      }
      // The engraver gives long notes more room, too, but not in proportion.
      usual += EIGHTH * Math.sqrt(8 * duration);
    }
    places.push({ drawn: end, usual });
    return notes;
  });
}

/** Takes a place from the line to the sheet or back. Beyond the notes distances are the same. */
function placeIn(
  places: readonly LinePlace[],
  from: keyof LinePlace,
  to: keyof LinePlace,
  value: number,
): number {
  const before = places.findLast((place) => place[from] <= value);
  const after = places.find((place) => place[from] > value);
  const nearest = before ?? after;
  if (!nearest) return value;
  const stretch = before && after ? (after[to] - before[to]) / (after[from] - before[from]) : 1;
  return nearest[to] + (value - nearest[from]) * stretch;
}
