/** Where times and pitches lie in the piano roll. Pixels count from its top left corner, without the interface zoom. */
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import {
  type PianoRollState,
  PR_KEYBOARD_WIDTH,
  PR_PITCH_MAX,
  PR_TOTAL_SEMITONES,
  pianoRoll,
} from "../../state/piano-roll";

/** The part of the music in sight. */
export type RollView = Readonly<Pick<PianoRollState, "prScroll" | "prZoom">>;

/** Pixels for a second. */
const ZOOM_X = { least: 20, most: 400 };
/** Pixels for a semitone. */
const ZOOM_Y = { least: 4, most: 40 };

/** The piano roll's grid, in quarter notes. */
export const SIXTEENTH = 0.25;

/** Shares of the grid's width: beyond the first the playhead makes the view move, to the second. */
const FOLLOW_FROM = 0.8;
const FOLLOW_TO = 0.35;

export function timeToX(time: number, { prScroll, prZoom }: RollView): number {
  return PR_KEYBOARD_WIDTH + time * prZoom.x - prScroll.x;
}

export function xToTime(x: number, { prScroll, prZoom }: RollView): number {
  return (x - PR_KEYBOARD_WIDTH + prScroll.x) / prZoom.x;
}

/** The upper edge of the pitch's row. */
export function pitchToY(midi: number, { prScroll, prZoom }: RollView): number {
  return (PR_PITCH_MAX - midi) * prZoom.y - prScroll.y;
}

/** Whole at the upper edge of a row, and less below it. */
export function yToPitch(y: number, { prScroll, prZoom }: RollView): number {
  return PR_PITCH_MAX - (y + prScroll.y) / prZoom.y;
}

/** The pitch whose row lies there. */
export function pitchAt(y: number, view: RollView): number {
  return Math.ceil(yToPitch(y, view));
}

/** A row is one pixel higher than its bars. */
export function barHeight({ prZoom }: RollView): number {
  return Math.max(2, prZoom.y - 1);
}

/** Seconds at both edges of the grid. */
export function visibleTimes(view: RollView, width: number): [from: number, to: number] {
  return [Math.max(0, xToTime(PR_KEYBOARD_WIDTH, view)), xToTime(width, view)];
}

/** The nearest scroll position at which no room is left below the lowest row. */
export function withinRows(scroll: number, zoomY: number, height: number): number {
  return clamp(scroll, 0, Math.max(0, PR_TOTAL_SEMITONES * zoomY - height));
}

/** Scroll position with the mean pitch in the middle; none without notes. */
export function centredOnNotes(
  notes: readonly { readonly midi: number }[],
  zoomY: number,
  height: number,
): number | undefined {
  if (notes.length === 0) return undefined;
  const mean = notes.reduce((sum, { midi }) => sum + midi, 0) / notes.length;
  return withinRows((PR_PITCH_MAX - mean) * zoomY - height / 2, zoomY, height);
}

/** Zooms both axes, each within its limits. What lies at the point stays there as far as the edges allow. */
export function zoomAround(view: RollView, factor: number, x: number, y: number, height: number): RollView {
  const [time, pitch] = [xToTime(x, view), yToPitch(y, view)];
  const prZoom = {
    x: clamp(view.prZoom.x * factor, ZOOM_X.least, ZOOM_X.most),
    y: clamp(view.prZoom.y * factor, ZOOM_Y.least, ZOOM_Y.most),
  };
  const prScroll = {
    x: Math.max(0, time * prZoom.x - (x - PR_KEYBOARD_WIDTH)),
    y: withinRows((PR_PITCH_MAX - pitch) * prZoom.y - y, prZoom.y, height),
  };
  return { prScroll, prZoom };
}

/** The horizontal scroll position that keeps the playhead in sight. */
export function followPianoRollTime(view: RollView, time: number, width: number): number {
  const span = width - PR_KEYBOARD_WIDTH;
  const place = Math.max(0, time) * view.prZoom.x;
  const x = place - view.prScroll.x;
  if (span <= 0 || (x >= 0 && x <= FOLLOW_FROM * span)) return view.prScroll.x;
  return Math.max(0, place - FOLLOW_TO * span);
}

/** The nearest place on the grid; `step` in quarter notes. */
export function snapSourceTime(time: number, step = SIXTEENTH): number {
  const tempoMap = pianoRoll.prData?.tempoMap ?? [];
  const beat = timeToBeat(Math.max(0, time), tempoMap);
  return beatToTime(Math.max(0, Math.round(beat / step) * step), tempoMap);
}
