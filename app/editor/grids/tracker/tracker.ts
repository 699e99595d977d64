/** The tracker's picture of the current tune. */

import { measured } from "../../measured";
import { clamp } from "../../model/units";
import { appQuery, efficiencyStyle, isViewVisible, logDetails } from "../../platform";
import { requestPaneChromeRefresh } from "../../shell";
import { ABCLoop } from "../../sound";
import { documentState, type OpenDocument } from "../../state/document";
import { efficiencyState } from "../../state/efficiency";
import { type TrackerData, tracker, trackerContentWidth } from "../../state/tracker";
import { transport } from "../../state/transport";
import { openPianoRollData } from "../piano-roll/piano-roll";
import { openTrackerData, startRow } from "./data";
import {
  ROW_HEIGHT,
  readTrackerGeometry,
  rowWindow,
  scrollGrid,
  type TrackerGeometry,
  visibleTrackerColumns,
} from "./geometry";
import { renderTrackerHeader } from "./header";
import { paintTrackerPlayhead } from "./playhead";
import { clearTracker, renderTrackerRows } from "./rows";
import { keepPlace } from "./viewport";

/** The one to which the scroll position belongs. An undo keeps it. */
let shownDocument: OpenDocument | undefined;

/** Brings the whole view up to date; cheap when it is. Music that can't be read leaves the grid empty. */
export const renderTracker = measured("tracker", "renderTracker", (): void => {
  if (!isViewVisible("tracker")) return;
  if (!openPianoRollData()) {
    clearTracker();
    return;
  }
  const data = openTrackerData();
  const geometry = readTrackerGeometry(true);
  if (!geometry) return;
  keepPlace(geometry);
  if (efficiencyState.data !== data) fitPlace(geometry, data);
  const rows = rowWindow(geometry, data.rows);
  efficiencyStyle(geometry.inner, "height", `${data.rows * ROW_HEIGHT}px`);
  renderTrackerHeader(visibleTrackerColumns(geometry, data.tracks.length));
  const isChanged = syncTrackerChrome(geometry);
  renderTrackerRows(rows.start, rows.end, geometry);
  if (transport.isPlaying) paintTrackerPlayhead(tracker.tkCurrentRow, { follow: true, geometry });
  if (isChanged) requestPaneChromeRefresh();
  ABCLoop.requestDraw();
});

/** Other music is shown at the same place, as far as it reaches; another document from its start. */
function fitPlace(geometry: TrackerGeometry, { rows, tracks }: TrackerData): void {
  const { width, height, headerHeight } = geometry;
  const isSameDocument = shownDocument === documentState.openDocument;
  shownDocument = documentState.openDocument;
  const bottom = isSameDocument ? headerHeight + rows * ROW_HEIGHT - height : 0;
  const right = isSameDocument ? trackerContentWidth(tracks.length) - width : 0;
  scrollGrid(geometry, { top: clamp(geometry.top, 0, bottom), left: clamp(geometry.left, 0, right) });
}

/** Tells the page how much room the tracker's bars take. True when that has changed. */
export const syncTrackerChrome = measured(
  "tracker",
  "syncTrackerChrome",
  (geometry: TrackerGeometry | undefined = readTrackerGeometry(true)): boolean => {
    if (!geometry?.bars) return false;
    const { wrap, toolbarHeight, footerHeight } = geometry.bars;
    tracker.tkHeaderH = geometry.headerHeight;
    const written = [
      efficiencyStyle(wrap, "--tk-toolbar-height", `${toolbarHeight}px`),
      efficiencyStyle(wrap, "--tk-footer-height", `${footerHeight}px`),
      efficiencyStyle(wrap.ownerDocument.body, "--tk-chrome-height", `${toolbarHeight + footerHeight}px`),
    ];
    return written.includes(true);
  },
);

const DEFAULT_STEP = 16;
const TRIPLET_STEP = 12;

/** Rows in a whole note. The cursor keeps its place in the music. */
export function setTrackerStep(value: string | number): void {
  const step = Number.parseInt(String(value), 10) || DEFAULT_STEP;
  tracker.tkCursorRow = startRow((4 * tracker.tkCursorRow) / tracker.tkStep, 4 / step);
  tracker.tkStep = step;
  // Not everybody chooses it there.
  const selector = appQuery<HTMLSelectElement>('[data-hook="hook-270"]');
  if (selector) selector.value = String(step);
  tracker.tkData = undefined;
  tracker.tkSelectedNotes.clear();
  tracker.tkRenderedRange = { start: -1, end: -1 };
  renderTracker();
  logDetails(`🎚️ Tracker step: 1/${step}${step === TRIPLET_STEP ? " (triplet)" : ""}`, "ok");
}
