/** The cell in which the next note is written. */

import { setPlaybackCursorSec } from "../../editing";
import type { Track } from "../../model/model-types";
import { beatToTime } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import { appElement, events } from "../../platform";
import { type TrackerData, tracker } from "../../state/tracker";
import { cellOffset, readTrackerGeometry, scrollGrid } from "./geometry";
import { markCurrentRow } from "./playhead";
import { paintTrackerInputCursor } from "./rows";
import { refreshTrackerViewport } from "./viewport";

/** Rows by which keys move the cursor. */
export const CURSOR_KEYS: ReadonlyMap<string, number> = new Map([
  ["ArrowUp", -1],
  ["ArrowDown", 1],
  ["PageUp", -16],
  ["PageDown", 16],
  ["Home", Number.NEGATIVE_INFINITY],
  ["End", Number.POSITIVE_INFINITY],
]);

/** A voice that has gone is replaced by the first. */
export function cursorVoice(
  { tracks }: Pick<TrackerData, "tracks">,
  track = tracker.tkCursorTrack,
): Track | undefined {
  return tracks.find(({ index }) => index === track) ?? tracks[0];
}

/** Within the grid, together with the place where playback starts. `reveal` scrolls to it. */
export function placeInputCursor(row: number, track: number, { reveal = false } = {}): void {
  const { tkData: data } = tracker;
  if (!data) return;
  const geometry = reveal ? readTrackerGeometry() : undefined;
  const voice = cursorVoice(data, track);
  tracker.tkCursorRow = clamp(Math.trunc(row), 0, data.rows - 1);
  tracker.tkCursorTrack = voice?.index ?? 0;
  if (geometry) {
    const column = voice ? data.tracks.indexOf(voice) : 0;
    scrollGrid(geometry, cellOffset(tracker.tkCursorRow, column, geometry));
    refreshTrackerViewport(geometry);
  }
  setPlaybackCursorSec(trackerRowTime(tracker.tkCursorRow));
  paintTrackerInputCursor();
  events.trackerShown.fire();
}

/** To the first row, in the same voice. */
export function tkResetCursor(): void {
  appElement("tk-scroll")?.scrollTo({ top: 0, behavior: "instant" });
  markCurrentRow(0);
  placeInputCursor(0, tracker.tkCursorTrack, { reveal: true });
}

/** Source seconds at which a tracker row begins. */
function trackerRowTime(row: number): number {
  const { tkData } = tracker;
  return tkData ? beatToTime(row * tkData.stepBeats, tkData.base.tempoMap) : 0;
}
