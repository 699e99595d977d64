/** The notes as bars, and the look of those that are selected, dragged or heard. */
import { getNoteDisplayIndex, noteDisplayIndexes, prTrackVisibility } from "../../editing";
import { measured } from "../../measured";
import type { EditableModel, ModelNote } from "../../model/model-types";
import { visitVisibleNotes } from "../../model/note-index";
import { trackColor } from "../../model/vocabulary";
import { pianoRoll } from "../../state/piano-roll";
import { barHeight, pitchToY, timeToX, visibleTimes } from "./coordinates";
import { type Canvas, clipToGrid, type Pen, penFor } from "./surface";

const SHADOW = "rgb(0 0 0 / .4)";
const EDGE = "rgb(0 0 0 / .5)";
const LIGHT = "rgb(255 255 255 / .25)";
/** From outside inwards. The dark line lets the white one be seen on a light ground. */
const SELECTED = { edge: "rgb(0 0 0 / .7)", outer: "#fff", inner: "rgb(52 152 219 / .9)" };
const GRABBED = "#ffeb3b";

const NARROWEST = 1.5;

export const drawPianoRollNotes = measured(
  "piano",
  "drawPianoRollNotes",
  (ctx: Canvas, W: number, H: number): void => {
    const { prData } = pianoRoll;
    if (!prData) return;
    const [from, to] = visibleTimes(pianoRoll, W);
    const pen = penFor(ctx);
    ctx.save();
    clipToGrid(ctx, W, H);
    for (const note of notesBetween(prData, from, to)) {
      const bar = barOf(note);
      if (bar.bottom < 0 || bar.top > H) continue;
      drawBar(pen, bar, trackColor(note.track));
      drawMarks(pen, bar, note);
    }
    ctx.restore();
  },
);

/** The notes that are heard at this time light up. */
export function drawSoundingNotes(ctx: Canvas, W: number, H: number, time: number): void {
  const { prData } = pianoRoll;
  if (!prData) return;
  const pen = penFor(ctx);
  const colour = pen.theme("sounding");
  ctx.save();
  clipToGrid(ctx, W, H);
  ctx.shadowColor = colour;
  for (const note of notesBetween(prData, time, time)) {
    const bar = barOf(note);
    const isHeard = time < note.time + note.duration;
    if (!isHeard || bar.bottom < 0 || bar.top > H || bar.right < 0 || bar.left > W) continue;
    ctx.shadowBlur = 10;
    frame(pen, bar, colour, -2, 2);
    ctx.shadowBlur = 0;
    drawBar(pen, bar, trackColor(note.track));
    drawMarks(pen, bar, note);
  }
  ctx.restore();
}

/** Notes of the visible voices that sound somewhere between two times, voice by voice. */
function notesBetween(data: EditableModel, from: number, to: number): ModelNote[] {
  const { prEditState } = pianoRoll;
  const visibility = prTrackVisibility();
  const isShown = (track: number) => visibility[track] !== false;
  if (prEditState.mode) {
    // The index knows places that the notes have left.
    noteDisplayIndexes.delete(data);
    return data.notes.filter(
      ({ track, time, duration }) => isShown(track) && time <= to && time + duration >= from,
    );
  }
  const found: ModelNote[] = [];
  for (const group of getNoteDisplayIndex(data).groups) {
    if (isShown(group.track)) visitVisibleNotes(group, from, to, (note) => found.push(note));
  }
  return found;
}

interface Bar {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

function barOf({ time, duration, midi }: ModelNote): Bar {
  const left = timeToX(time, pianoRoll);
  const top = pitchToY(midi, pianoRoll);
  const width = Math.max(NARROWEST, duration * pianoRoll.prZoom.x);
  return { left, top, right: left + width, bottom: top + barHeight(pianoRoll) };
}

function drawBar(pen: Pen, bar: Bar, colour: string): void {
  const { left, top, right, bottom } = bar;
  const { hair } = pen;
  pen.fill(SHADOW, left + hair, top + hair, right + hair, bottom + hair);
  pen.fill(colour, left, top, right, bottom);
  pen.fill(LIGHT, left, top, right, top + Math.max(hair, (bottom - top) / 4));
  frame(pen, bar, EDGE, 0, 1);
}

/** Shows what is selected and what the mouse holds. */
function drawMarks(pen: Pen, bar: Bar, note: ModelNote): void {
  const { prEditState, prSelectedNotes } = pianoRoll;
  if (prSelectedNotes.has(note)) {
    frame(pen, bar, SELECTED.edge, -1, 1);
    frame(pen, bar, SELECTED.outer, 0, 2);
    frame(pen, bar, SELECTED.inner, 2, 1);
  }
  if (note === prEditState.note) frame(pen, bar, GRABBED, 0, 2);
}

/** A line along the bar's edge, `inset` and `width` in hairs. A bar without room for it has none. */
function frame(pen: Pen, bar: Bar, colour: string, inset: number, width: number): void {
  const gap = inset * pen.hair;
  const line = width * pen.hair;
  const [left, top, right, bottom] = [bar.left + gap, bar.top + gap, bar.right - gap, bar.bottom - gap];
  if (right - left <= 2 * line || bottom - top <= 2 * line) return;
  pen.fill(colour, left, top, right, top + line);
  pen.fill(colour, left, bottom - line, right, bottom);
  pen.fill(colour, left, top + line, left + line, bottom - line);
  pen.fill(colour, right - line, top + line, right, bottom - line);
}
