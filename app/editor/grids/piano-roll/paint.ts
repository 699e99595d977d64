/**
 * One frame of the piano roll. The lower surface holds grid, notes and keys; the upper one what changes while the music
 * plays, so that a frame costs little however much is in sight.
 */
import { measured } from "../../measured";
import type { EditableModel } from "../../model/model-types";
import { PR_KEYBOARD_WIDTH, pianoRoll } from "../../state/piano-roll";
import { transport } from "../../state/transport";
import { drawPianoKeyboard, drawPianoRollBackground } from "./background";
import { drawPianoRollNotes, drawSoundingNotes } from "./bars";
import { followPianoRollTime, timeToX } from "./coordinates";
import { blank, type Canvas, penFor, preparePianoRollCanvas, type RollSurface, themeOf } from "./surface";

const BAND = { line: "#3498db", fill: "rgb(52 152 219 / .15)" };
const PLAYHEAD = "#e74c3c";

/** What the lower surface was last drawn for. */
let shown: { place: string; data: EditableModel | undefined } = { place: "", data: undefined };

/**
 * `elapsed` is the playhead in source seconds. With `isPlaying` nothing but the playhead has moved since the last frame,
 * so the lower surface stays as it is unless the view follows. True when the view itself has moved or changed.
 */
export const paintPianoRollFrame = measured(
  "piano",
  "paintPianoRollFrame",
  (surface: RollSurface, elapsed: number, isPlaying = false): boolean => {
    const { prAutoScroll, prData: data, prScroll, prZoom } = pianoRoll;
    const { bg, W, H, dpr } = surface;
    if (prAutoScroll && transport.isPlaying) prScroll.x = followPianoRollTime(pianoRoll, elapsed, W);
    const place = [prScroll.x, prScroll.y, prZoom.x, prZoom.y, W, H, dpr, themeOf(bg)].join();
    const isStale = !isPlaying || place !== shown.place || data !== shown.data;
    const ctx = isStale ? blank(bg, surface) : undefined;
    if (ctx) {
      shown = { place, data };
      drawPianoRollBackground(ctx, W, H);
      drawPianoRollNotes(ctx, W, H);
      drawPianoKeyboard(ctx, 0, 0, PR_KEYBOARD_WIDTH, H);
    }
    updatePianoRollPlayhead(elapsed, surface);
    return isStale;
  },
);

/** The upper surface: what is heard, a rubber band, and the playhead unless it rests at the start. */
export const updatePianoRollPlayhead = measured(
  "piano",
  "updatePianoRollPlayhead",
  (elapsed: number, surface: RollSurface | undefined = preparePianoRollCanvas()): void => {
    const ctx = surface && blank(surface.ov, surface);
    if (!ctx) return;
    const { W, H } = surface;
    const { isPlaying, transportPreparing } = transport;
    if (isPlaying) drawSoundingNotes(ctx, W, H, elapsed);
    drawRubberBand(ctx);
    const x = timeToX(Math.max(0, elapsed), pianoRoll);
    if (!(isPlaying || transportPreparing || elapsed > 0) || x < PR_KEYBOARD_WIDTH || x > W) return;
    const { fill, hair } = penFor(ctx);
    fill(PLAYHEAD, x - hair, 0, x + hair, H);
  },
);

function drawRubberBand(ctx: Canvas): void {
  const { prSelectionRect } = pianoRoll;
  if (!prSelectionRect) return;
  const { startX, startY, endX, endY } = prSelectionRect;
  ctx.save();
  ctx.fillStyle = BAND.fill;
  ctx.strokeStyle = BAND.line;
  ctx.setLineDash([5, 4]);
  ctx.fillRect(startX, startY, endX - startX, endY - startY);
  ctx.strokeRect(startX, startY, endX - startX, endY - startY);
  ctx.restore();
}
