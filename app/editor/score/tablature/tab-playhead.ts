/** Moves the playhead through a drawn tablature, lights up what sounds, and scrolls along. */
import { setAttributes } from "../svg";
import { SAME_TIME, type TimedNote } from "./instruments";

/** In units of the drawing. */
export const SYSTEM_WIDTH = 1040;

/**
 * The background a cell is drawn with in tab-view.ts. The follower puts it back when a note ends,
 * so both must use this one value.
 */
export const SILENT = "white";
const SOUNDING = "#ffbd9c";

/**
 * One drawn row of columns. It covers the time from `start` up to but not including `end`.
 */
export interface System {
  svg: SVGSVGElement;
  playhead: SVGLineElement;
  /**
   * Start of each column in rising order. The index of a column is also its place in the drawing,
   * at `margin + index * step`.
   */
  times: number[];
  start: number;
  end: number;
  margin: number;
  step: number;
}

export interface Cell {
  note: TimedNote;
  background: SVGRectElement;
}

/** `cells` by rising start. */
export function follower(
  container: HTMLElement,
  systems: readonly System[],
  cells: readonly Cell[],
): (time: number, follow?: boolean) => SVGLineElement | undefined {
  const soundingAt = soundingCells(cells);
  let current: System | undefined;
  let lit = new Set<Cell>();

  return (time, follow = true) => {
    // The first match wins where two systems meet. The tolerance lets a system begin for a time
    // that rounding has put just before its first column.
    const system = systems.find(({ start, end }) => start <= time + SAME_TIME && end > time);
    const isNew = system !== current;
    current = system;
    if (isNew) for (const { playhead } of systems) playhead.style.display = "none";
    if (system) {
      const x = playheadPosition(system, time);
      if (follow) reveal(container, system, x, isNew);
      if (isNew) system.playhead.style.display = "";
      setAttributes(system.playhead, { x1: x, x2: x });
    }
    const sounding = new Set(soundingAt(time));
    // Just the cells whose state differs from the last call are written, so a note that sounds on
    // across many calls costs nothing.
    for (const cell of lit) if (!sounding.has(cell)) cell.background.setAttribute("fill", SILENT);
    for (const cell of sounding) if (!lit.has(cell)) cell.background.setAttribute("fill", SOUNDING);
    lit = sounding;
    return system?.playhead;
  };
}

function playheadPosition({ times, end, margin, step }: System, time: number): number {
  const column = times.findLastIndex((start) => start <= time + SAME_TIME);
  const start = times[column] ?? 0;
  // The last column runs to the end of the system. The lower bound keeps the division below from
  // dividing by zero.
  const length = Math.max(0.001, (times[column + 1] ?? end) - start);
  // With columns at 0, 0.5 and 1, margin 75 and step 58.4375, time 0.75 is halfway through column
  // 1: 75 + 1.5 * 58.4375 = 162.65625. The clamp holds a time just before its column at the column
  // itself.
  return margin + (column + Math.min(Math.max(0, (time - start) / length), 1)) * step;
}

/** A new system goes to the top; a playhead out of sight to the middle. */
function reveal(container: HTMLElement, { svg }: System, x: number, isNew: boolean): void {
  const pane = container.getBoundingClientRect();
  const image = svg.getBoundingClientRect();
  // Rectangles count the zoom of the page, scroll positions don't.
  const zoom = pane.width / container.offsetWidth || 1;
  // From units of the drawing to pixels on the screen: x 520 in an image 780 pixels wide is 390
  // from its left edge.
  const place = image.left + (x * image.width) / SYSTEM_WIDTH;
  // Done on a change of system alone, so scrolling up or down by hand isn't undone while the same
  // system plays.
  if (isNew) container.scrollTop += (image.top - pane.top) / zoom;
  if (place < pane.left || place > pane.right - 20) {
    container.scrollLeft += (place - pane.left - pane.width / 2) / zoom;
  }
}

function soundingCells(cells: readonly Cell[]): (time: number) => Cell[] {
  // The latest end up to each cell tells how far back a sounding one can stand.
  const latestEnds: number[] = [];
  for (const { note } of cells) {
    latestEnds.push(Math.max(latestEnds.at(-1) ?? 0, note.time + note.duration));
  }
  return (time) => {
    // A note that ends within the tolerance is over already, and one that starts within it sounds,
    // so repeated notes don't light up together.
    const moment = time + SAME_TIME;
    let low = 0;
    let high = cells.length;
    // Afterwards `low` is the number of cells that have started by then. This needs the cells in
    // the order of their starts.
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((cells[middle]?.note.time ?? 0) <= moment) low = middle + 1;
      else high = middle;
    }
    const sounding: Cell[] = [];
    // Walks back from the latest started cell, and stops where no earlier one can still sound.
    // With notes from 0 to 4, 1 to 2 and 3 to 3.5, the latest ends are 4, 4, 4, so at 3.6 the walk
    // gets back to the first note and finds it.
    for (let index = low - 1; index >= 0 && (latestEnds[index] ?? 0) > moment; index--) {
      const cell = cells[index];
      if (cell && cell.note.time + cell.note.duration > moment) sounding.push(cell);
    }
    return sounding;
  };
}
