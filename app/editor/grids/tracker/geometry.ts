/**
 * Where rows and columns lie, and how far to scroll for them. Content starts with the header; row 0 lies below it.
 * Everything of an update is measured at once, before anything is written.
 */
import { measured } from "../../measured";
import { clamp } from "../../model/units";
import { appElement, uiRect } from "../../platform";
import { efficiencyState } from "../../state/efficiency";
import { tracker } from "../../state/tracker";

export const ROW_HEIGHT = tracker.tkRowHeight;
/** A voice's notes and their velocities. */
export const VOICE_WIDTH = tracker.tkTrackWidth + tracker.tkVelWidth;

/** Where a row stands in the view when the grid has jumped to it, as a share of the height. */
const JUMP_TO = 0.4;
/** Scrolls by less than this many pixels aren't worth it. */
const SMALLEST_SCROLL = 0.5;

/** What the user sees of the grid, in its own pixels. */
export interface Viewport {
  readonly width: number;
  readonly height: number;
  readonly top: number;
  readonly left: number;
  readonly headerHeight: number;
}

/** Valid for one update; scrolling keeps `top` and `left` true. */
export interface TrackerGeometry extends Viewport {
  readonly scroll: HTMLElement;
  readonly inner: HTMLElement;
  readonly line: HTMLElement | undefined;
  top: number;
  left: number;
  readonly scrollHeight: number;
  readonly scrollWidth: number;
  readonly bars?: TrackerBars;
}

/** The bars above and below the grid. */
export interface TrackerBars {
  readonly wrap: HTMLElement;
  readonly toolbarHeight: number;
  readonly footerHeight: number;
}

/** Nothing before there is a grid. `chrome` measures the header and the bars too. */
export const readTrackerGeometry = measured(
  "tracker",
  "readTrackerGeometry",
  (chrome?: boolean): TrackerGeometry | undefined => {
    const scroll = appElement("tk-scroll");
    const inner = appElement("tk-inner");
    if (!scroll || !inner || !tracker.tkData) return undefined;
    efficiencyState.counts.trackerReads += 1;
    const bars = chrome ? readBars() : undefined;
    return {
      scroll,
      inner,
      line: appElement("tk-playline"),
      width: scroll.clientWidth,
      height: scroll.clientHeight,
      top: scroll.scrollTop,
      left: scroll.scrollLeft,
      scrollHeight: scroll.scrollHeight,
      scrollWidth: scroll.scrollWidth,
      headerHeight: chrome ? (appElement("tk-header")?.offsetHeight ?? 0) : tracker.tkHeaderH,
      ...(bars && { bars }),
    };
  },
);

function readBars(): TrackerBars | undefined {
  const wrap = appElement("tracker-wrap");
  const toolbar = wrap?.querySelector(".tk-toolbar");
  const footer = appElement("tk-footer");
  if (!wrap || !toolbar || !footer) return undefined;
  return { wrap, toolbarHeight: uiRect(toolbar).height, footerHeight: uiRect(footer).height };
}

export interface Span {
  readonly start: number;
  readonly end: number;
}

/** First and last row to build: what is in sight, and some beyond each edge. */
export function rowWindow({ top, height, headerHeight }: Viewport, rows: number): Span {
  const { tkBuffer } = tracker;
  return {
    start: Math.max(0, Math.floor(Math.max(0, top - headerHeight) / ROW_HEIGHT) - tkBuffer),
    end: Math.min(rows - 1, Math.ceil((top + height) / ROW_HEIGHT) + tkBuffer),
  };
}

/** Columns to build, the end excluded: what is in sight, and one or two beside it. */
export function visibleTrackerColumns({ left, width }: Viewport, voices: number): Span {
  const start = Math.max(0, Math.floor(left / VOICE_WIDTH) - 1);
  const end = start + Math.ceil(width / VOICE_WIDTH) + 3;
  return { start: Math.min(start, voices), end: Math.min(end, voices) };
}

/** Scroll position that shows a row that plays. Locked, the row stays in the middle; else the grid jumps when it must. */
export function followOffset(
  row: number,
  { top, height, headerHeight, scrollHeight }: Viewport & { readonly scrollHeight: number },
  locked: boolean,
): number {
  const rowTop = headerHeight + row * ROW_HEIGHT;
  const isHidden = rowTop < top + headerHeight || rowTop + ROW_HEIGHT > top + height;
  let target = top;
  if (locked) target = row * ROW_HEIGHT + ROW_HEIGHT / 2 - (height - headerHeight) / 2;
  else if (isHidden) target = rowTop - JUMP_TO * height;
  return clamp(target, 0, scrollHeight - height);
}

/** Scroll position that shows a cell beside the column of places and below the header. */
export function cellOffset(
  row: number,
  column: number,
  { top, left, width, height, headerHeight }: Viewport,
): { top: number; left: number } {
  const [cellTop, cellLeft] = [row * ROW_HEIGHT, tracker.tkPosWidth + column * VOICE_WIDTH];
  const room = height - headerHeight;
  const isInRows = cellTop >= top && cellTop + ROW_HEIGHT <= top + room;
  const isInColumns = cellLeft >= left + tracker.tkPosWidth && cellLeft + VOICE_WIDTH <= left + width;
  return {
    top: isInRows ? top : Math.max(0, cellTop - Math.max(0, room * JUMP_TO)),
    left: isInColumns ? left : cellLeft - tracker.tkPosWidth,
  };
}

/** To `top` and `left`, as near as the content allows. */
export function scrollGrid(
  geometry: TrackerGeometry,
  { top = geometry.top, left = geometry.left }: { top?: number; left?: number },
): void {
  const { scroll } = geometry;
  if (Math.abs(top - geometry.top) > SMALLEST_SCROLL) scroll.scrollTop = top;
  if (Math.abs(left - geometry.left) > SMALLEST_SCROLL) scroll.scrollLeft = left;
  // Under the interface zoom the browser rounds to what it can show.
  geometry.top = scroll.scrollTop;
  geometry.left = scroll.scrollLeft;
}
