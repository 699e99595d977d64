/** Where a drag takes notes in the tracker. */
import type { ModelNote } from "../../model/model-types";
import { clamp } from "../../model/units";
import type { TrackerData, TrackerNoteDrag } from "../../state/tracker";
import { type NotePlace, placeAt } from "../notes";

/**
 * The dragged notes so many rows and columns further, in their order. The start of the tune and the outer voices stop
 * each note by itself. Back where they came from they are exactly what they were.
 */
export function draggedPlaces(
  { origData }: Pick<TrackerNoteDrag, "origData">,
  rows: number,
  columns: number,
  { base, tracks, stepBeats }: Pick<TrackerData, "base" | "tracks" | "stepBeats">,
): (NotePlace & Pick<ModelNote, "track">)[] {
  return origData.map(({ origBeat, origEndBeat, origTime, origDuration, origTrack }) => {
    const column = Math.max(
      0,
      tracks.findIndex(({ index }) => index === origTrack),
    );
    const track =
      columns === 0 ? origTrack : (tracks[clamp(column + columns, 0, tracks.length - 1)]?.index ?? 0);
    const shift = Math.max(-origBeat, rows * stepBeats);
    const place =
      shift === 0
        ? { beat: origBeat, endBeat: origEndBeat, time: origTime, duration: origDuration }
        : placeAt(origBeat + shift, origEndBeat + shift, base.tempoMap);
    return { ...place, track };
  });
}
