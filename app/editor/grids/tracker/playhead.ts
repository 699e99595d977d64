/** The band over the row that plays, and how the grid follows it. */
import { playbackSourceTime } from "../../editing";
import { measured } from "../../measured";
import { timeToBeat } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import {
  appCancelFrame,
  appElement,
  efficiencyClass,
  efficiencyStyle,
  isViewVisible,
  logDetails,
} from "../../platform";
import { startPaintLoop } from "../../score";
import { efficiencyState } from "../../state/efficiency";
import { tracker, trackerContentWidth } from "../../state/tracker";
import { transport } from "../../state/transport";
import { followOffset, ROW_HEIGHT, readTrackerGeometry, scrollGrid, type TrackerGeometry } from "./geometry";
import { refreshTrackerViewport } from "./viewport";

/** Rows by which a place may miss its row through rounding. */
const ROUNDING = 1e-7;

/**
 * Both may be left out: then nothing scrolls, and the geometry is read anew for this one painting.
 */
export interface PlayheadOptions {
  /** Scroll to the row first, as the user wants to follow. */
  follow?: boolean;
  /**
   * Undefined counts as left out, so the default reads the geometry again; it can't be used to
   * hide the band.
   */
  geometry?: TrackerGeometry | undefined;
}

/** Lies in the scrolled content, under the header: scrolling by hand needs no painting. */
export const paintTrackerPlayhead = measured(
  "tracker",
  "paintTrackerPlayhead",
  (row: number, { follow = false, geometry = readTrackerGeometry() }: PlayheadOptions = {}): void => {
    const { tkData, tkAutoScroll, tkFollowLock, tkHeaderH } = tracker;
    const band = appElement("tk-playline");
    if (!band) return;
    // A row below 0 means that no row plays, as after startTrackerPlayhead, and hides the band.
    const isShown = geometry !== undefined && tkData !== undefined && row >= 0 && isViewVisible("tracker");
    // The two are equal just when the band is in the wrong state, so the property is written only
    // on a change.
    if (band.hidden === isShown) band.hidden = !isShown;
    if (!isShown) return;
    if (follow && tkAutoScroll) scrollGrid(geometry, { top: followOffset(row, geometry, tkFollowLock) });
    efficiencyStyle(band, "top", `${tkHeaderH + row * ROW_HEIGHT}px`);
    efficiencyStyle(band, "width", `${trackerContentWidth(tkData.tracks.length)}px`);
    if (band.dataset.row !== String(row)) band.dataset.row = String(row);
  },
);

/**
 * Leaves tkCurrentRow and the mark on that row as they are; only the frame and the band go.
 */
export function stopTrackerPlayhead(): void {
  appCancelFrame(tracker.tkPlayheadRAF);
  tracker.tkPlayheadRAF = undefined;
  const band = appElement("tk-playline");
  if (band) band.hidden = true;
}

/** Ends by itself when nothing plays or the tracker is hidden. */
export function startTrackerPlayhead(): void {
  // A loop that still runs ends first, otherwise two would paint side by side and only one could
  // be cancelled.
  stopTrackerPlayhead();
  // No playing row equals -1, so the first frame counts as a change and paints, even on the row
  // where playback last stopped.
  markCurrentRow(-1);
  startPaintLoop(followPlayback, (frame) => {
    tracker.tkPlayheadRAF = frame;
  });
}

/**
 * The work of one frame. True asks for another, also when there was nothing to paint.
 */
function followPlayback(): boolean {
  const { tkData, tkCurrentRow } = tracker;
  if (!transport.isPlaying || !tkData || !isViewVisible("tracker")) return false;
  const beat = timeToBeat(playbackSourceTime(), tkData.base.tempoMap);
  // With steps of 0.25 a beat of 0.7499999999 gives 2.9999999996, which would be row 2; the small
  // addition makes it row 3. Past the end the last row stays.
  const row = clamp(Math.floor(beat / tkData.stepBeats + ROUNDING), 0, tkData.rows - 1);
  // Geometry is read only when the row changes, so most frames stop after a comparison.
  const geometry = row === tkCurrentRow ? undefined : readTrackerGeometry();
  if (!geometry) return true;
  paintTrackerPlayhead(row, { follow: true, geometry });
  markCurrentRow(row);
  refreshTrackerViewport(geometry);
  return true;
}

/**
 * The old row is looked up through tkCurrentRow, so it must lose its class before the field is
 * overwritten. A row that isn't built has no node here; efficiencyRowState marks it when it is
 * rendered.
 */
export function markCurrentRow(row: number): void {
  const { rows } = efficiencyState;
  efficiencyClass(rows.get(tracker.tkCurrentRow)?.node, "tk-current", false);
  efficiencyClass(rows.get(row)?.node, "tk-current", true);
  tracker.tkCurrentRow = row;
}

// ---------------------------------------------------------------- switches

/** Keeps the row in the middle of the view; needs that the grid scrolls by itself. */
export function tkToggleFollowLock(): void {
  // Switching the lock on switches scrolling on too; switching it off leaves scrolling as it was.
  const locked = !tracker.tkFollowLock;
  setTrackerFollowing({ locked, scrolls: locked || tracker.tkAutoScroll });
  logDetails(`Tracker follow: ${locked ? "ON" : "OFF"}`, "ok");
}

/**
 * Switching scrolling off releases the lock as well, as a lock can't work without it.
 */
export function tkToggleAutoScroll(): void {
  const scrolls = !tracker.tkAutoScroll;
  setTrackerFollowing({ locked: scrolls && tracker.tkFollowLock, scrolls });
}

/**
 * Takes the pair as given; the two switches above see to it that a lock comes with scrolling.
 * During playback it paints at once, because followPlayback would wait for the next row.
 */
export function setTrackerFollowing({ locked, scrolls }: { locked: boolean; scrolls: boolean }): void {
  tracker.tkAutoScroll = scrolls;
  tracker.tkFollowLock = locked;
  efficiencyClass(appElement("tk-autoscroll-btn"), "active", scrolls);
  efficiencyClass(appElement("tk-follow-btn"), "active", locked);
  if (!transport.isPlaying) return;
  const geometry = readTrackerGeometry();
  paintTrackerPlayhead(tracker.tkCurrentRow, { follow: true, geometry });
  refreshTrackerViewport(geometry);
}
