/** Where the followed note stands in the drawing, and how far a pane must scroll to show it. */
import type { DrawnStaffLines } from "../../notation/drawn-tune";

export interface DrawnStaff {
  readonly node: SVGGraphicsElement;
  /** Vertical centre in units of the drawing. */
  readonly center: number;
}

const STAFF = ".ravix-staff";

export function collectDrawnScoreStaffs(svg: SVGSVGElement): DrawnStaff[] {
  return Array.from(svg.querySelectorAll<SVGGraphicsElement>(STAFF), (node) => {
    const { y, width, height } = node.getBBox();
    return { node, center: width > 0 ? y + height / 2 : Number.NaN };
  }).filter(({ center }) => Number.isFinite(center));
}

/** The drawn staff nearest to an engraved one. */
export function findDrawnScoreStaff(
  { topLine, bottomLine }: DrawnStaffLines,
  staffs: readonly DrawnStaff[],
): SVGGraphicsElement | undefined {
  const center = ((topLine ?? Number.NaN) + (bottomLine ?? Number.NaN)) / 2;
  if (!Number.isFinite(center)) return undefined;
  let nearest: DrawnStaff | undefined;
  for (const staff of staffs) {
    if (!nearest || Math.abs(staff.center - center) < Math.abs(nearest.center - center)) nearest = staff;
  }
  return nearest?.node;
}

/** As ABC writes a pitch, as musicians name it, or by the name of the glyph. */
const HEAD_NAME = /^(?:[=^_]*[A-Ga-g][,']*|[A-G][#b]*[,']*|noteheads\..*)$/;

/** Lowest on the page first. */
export function collectDrawnScoreNoteHeads(group: SVGElement): SVGGraphicsElement[] {
  const heads = Array.from(group.querySelectorAll<SVGGraphicsElement>("path[data-name]"))
    .filter((path) => HEAD_NAME.test(path.dataset.name ?? ""))
    .map((path) => ({ path, box: path.getBBox() }));
  const center = ({ box }: (typeof heads)[number]) => box.y + box.height / 2;
  return heads.sort((one, other) => center(other) - center(one)).map(({ path }) => path);
}

export interface Box {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
  readonly width: number;
  readonly height: number;
}

/** The score pane, read before anything is written. Interface pixels. */
export interface ScoreFollowFrame {
  readonly paper: HTMLElement;
  /** Of what is visible. */
  readonly width: number;
  readonly height: number;
  readonly left: number;
  readonly top: number;
  readonly scrollWidth: number;
  readonly scrollHeight: number;
  /** Widths of the borders. */
  readonly clientLeft: number;
  readonly clientTop: number;
  /** Places in the window of the note head, the pane and the staff; absent when the note isn't drawn. */
  readonly nr?: Box;
  readonly pr?: Box;
  readonly sr?: Box | undefined;
}

/** Pixels from the upper left of the pane's content. */
export interface ScoreFollowGeometry {
  /** Centre of the note head. */
  readonly x: number;
  readonly top: number;
  readonly height: number;
  /** What must stay in view. */
  readonly revealTop: number;
  readonly revealBottom: number;
}

/** Pixels that the cursor reaches beyond the staff, and that stay free around a note far from it. */
const STAFF_MARGIN = 10;
const NOTE_MARGIN = 5;
const SHORTEST_CURSOR = 16;

export function scoreFollowGeometry(frame: ScoreFollowFrame | undefined): ScoreFollowGeometry | undefined {
  if (!frame?.nr || !frame.pr) return undefined;
  const { nr: note, pr: pane, sr: staff } = frame;
  if (!note.width && !note.height) return undefined;
  const band = staff && staff.width > 0 ? staff : note;
  const top = band.top - STAFF_MARGIN;
  const bottom = band.bottom + STAFF_MARGIN;
  const originLeft = pane.left + frame.clientLeft - frame.left;
  const originTop = pane.top + frame.clientTop - frame.top;
  return {
    x: (note.left + note.right) / 2 - originLeft,
    top: top - originTop,
    height: Math.max(SHORTEST_CURSOR, bottom - top),
    revealTop: Math.min(top, note.top - NOTE_MARGIN) - originTop,
    revealBottom: Math.max(bottom, note.bottom + NOTE_MARGIN) - originTop,
  };
}

/** Shares of the visible length. */
const LONG_TARGET = 0.65;
const CUT_TARGET = 0.45;
const MARGIN = 0.13;
const LEAD = 0.3;
/** Pixels. */
const WIDEST_MARGIN = 40;

/**
 * The new scroll position along one axis, so that the stretch from `start` to `end` is in view. Nothing moves while it
 * is, and then far enough that the next notes find room too. `extent` is the visible length, `limit` the whole one.
 */
export function followAxis(
  position: number,
  start: number,
  end: number,
  extent: number,
  limit: number,
): number {
  if (!(extent > 0)) return position;
  const length = end - start > LONG_TARGET * extent ? CUT_TARGET * extent : end - start;
  const margin = Math.min(WIDEST_MARGIN, MARGIN * extent);
  if (start >= position + margin && start + length <= position + extent - margin) return position;
  const wanted = start - Math.max(margin, (extent - length) * LEAD);
  return Math.min(Math.max(0, wanted), Math.max(0, limit - extent));
}
