/** Keeps what is built in step with what is in sight. */
import { appElement, appRequestFrame, isViewVisible } from "../../platform";
import { tracker } from "../../state/tracker";
import {
  readTrackerGeometry,
  rowWindow,
  scrollGrid,
  type TrackerGeometry,
  visibleTrackerColumns,
} from "./geometry";
import { renderTrackerHeader } from "./header";
import { renderTrackerRows } from "./rows";

/** Where the grid stood when it was last looked at. */
let place: { home: Element | null | undefined; top: number; left: number } | undefined;

/** A grid that has moved to another pane or window finds its place again. */
export function keepPlace(geometry: TrackerGeometry): void {
  const home = appElement("tracker-wrap")?.parentElement;
  if (place && place.home !== home) scrollGrid(geometry, place);
  place = { home, top: geometry.top, left: geometry.left };
}

/** Does nothing while rows and columns in sight are the same. */
export function refreshTrackerViewport(geometry = readTrackerGeometry()): void {
  const { tkData: data, tkRenderedRange: shown } = tracker;
  if (!data || !geometry || !isViewVisible("tracker")) return;
  keepPlace(geometry);
  const rows = rowWindow(geometry, data.rows);
  const columns = visibleTrackerColumns(geometry, data.tracks.length);
  const isMoved = columns.start !== data._columnStart || columns.end !== data._columnEnd;
  if (isMoved) renderTrackerHeader(columns);
  if (isMoved || rows.start !== shown.start || rows.end !== shown.end) {
    renderTrackerRows(rows.start, rows.end, geometry);
  }
}

/** After the selection or the cursor has changed. */
export function refreshTrackerMarks(): void {
  const { start, end } = tracker.tkRenderedRange;
  renderTrackerRows(start, end);
}

let isPending = false;

/** However far the user scrolls, the grid is refreshed once a frame. Where it has scrolled by itself it is up to date. */
export function followScroll(): void {
  const scroll = appElement("tk-scroll");
  const isKnown = scroll?.scrollTop === place?.top && scroll?.scrollLeft === place?.left;
  if (isPending || isKnown) return;
  isPending = true;
  appRequestFrame(() => {
    isPending = false;
    refreshTrackerViewport();
  });
}
