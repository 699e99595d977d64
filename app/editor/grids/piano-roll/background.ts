/** What lies behind the notes: the rows of the pitches, beats and measures; and the keys beside them. */
import { measured } from "../../measured";
import type { EditableModel } from "../../model/model-types";
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import { tkNoteName } from "../../model/vocabulary";
import { PR_KEYBOARD_WIDTH, PR_PITCH_MAX, PR_PITCH_MIN, pianoRoll } from "../../state/piano-roll";
import { pitchToY, timeToX, visibleTimes } from "./coordinates";
import { type Canvas, clipToGrid, penFor } from "./surface";

const MOST_BEAT_LINES = 10_000;
/** Pixels that a measure's number keeps from the next one. */
const LABEL_GAP = 8;
/** Pixels of a row that has room for its name. */
const NAMED_ROW = 8;
/** Length of a black key, as a share of a white one's. */
const BLACK_KEY = 0.62;
/** Half the height of a capital, as a share of the type size. */
const CAPITAL = 0.36;
const LIT_KEY = "#3498db";

export const drawPianoRollBackground = measured(
  "piano",
  "drawPianoRollBackground",
  (ctx: Canvas, W: number, H: number): void => {
    const { prData } = pianoRoll;
    const { fill, theme } = penFor(ctx);
    fill(theme("ground"), 0, 0, W, H);
    if (!prData) return;
    ctx.save();
    clipToGrid(ctx, W, H);
    drawRows(ctx, W, H);
    drawBeats(ctx, W, H, prData);
    drawMeasures(ctx, W, H, prData);
    ctx.restore();
  },
);

const isBlackKey = (pitch: number) => [1, 3, 6, 8, 10].includes(pitch % 12);
const isC = (pitch: number) => pitch % 12 === 0;

function visitVisibleRows(H: number, visit: (pitch: number, top: number, bottom: number) => void): void {
  for (let pitch = PR_PITCH_MIN; pitch <= PR_PITCH_MAX; pitch++) {
    const top = pitchToY(pitch, pianoRoll);
    const bottom = pitchToY(pitch - 1, pianoRoll);
    if (bottom >= 0 && top <= H) visit(pitch, top, bottom);
  }
}

function drawRows(ctx: Canvas, W: number, H: number): void {
  const { fill, theme, hair } = penFor(ctx);
  const [dark, light, line, strong] = [theme("ground"), theme("row"), theme("line"), theme("measure")];
  visitVisibleRows(H, (pitch, top, bottom) => {
    fill(isBlackKey(pitch) ? dark : light, PR_KEYBOARD_WIDTH, top, W, bottom);
    fill(isC(pitch) ? strong : line, PR_KEYBOARD_WIDTH, top, W, top + hair);
  });
}

function drawBeats(ctx: Canvas, W: number, H: number, { tempoMap }: EditableModel): void {
  const { fill, theme, hair } = penFor(ctx);
  const colour = theme("line");
  const [from, to] = visibleTimes(pianoRoll, W);
  const first = Math.max(0, Math.floor(timeToBeat(from, tempoMap)));
  const last = Math.min(Math.ceil(timeToBeat(to, tempoMap)), first + MOST_BEAT_LINES - 1);
  for (let beat = first; beat <= last; beat++) {
    const x = timeToX(beatToTime(beat, tempoMap), pianoRoll);
    fill(colour, x, 0, x + hair, H);
  }
}

/** Each measure has its line; its number stands where there is room for it. */
function drawMeasures(ctx: Canvas, W: number, H: number, { measures }: EditableModel): void {
  const { fill, theme, hair } = penFor(ctx);
  const [line, text] = [theme("measure"), theme("text")];
  const [from, to] = visibleTimes(pianoRoll, W);
  let free = 0;
  ctx.font = "13px monospace";
  for (let index = firstFrom(measures, from); index < measures.length; index++) {
    const { start, number, part } = measures[index] ?? { start: Number.POSITIVE_INFINITY };
    if (start > to) break;
    const x = timeToX(start, pianoRoll);
    fill(line, x, 0, x + hair, H);
    if (x < free) continue;
    const label = part ? `${part} ${number}` : String(number);
    ctx.fillStyle = text;
    ctx.fillText(label, x + 3, 13);
    free = x + 3 + ctx.measureText(label).width + LABEL_GAP;
  }
}

/** The place of the first measure that begins at `time` or later. */
function firstFrom(measures: EditableModel["measures"], time: number): number {
  let low = 0;
  let high = measures.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((measures[middle]?.start ?? 0) < time) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** The keys at the left edge, with the names of the Cs. Black keys are shorter; behind them the white ones meet. */
export function drawPianoKeyboard(ctx: Canvas, x: number, y: number, w: number, h: number): void {
  const { fill, theme, hair } = penFor(ctx);
  const [white, black] = [theme("white-key"), theme("black-key")];
  const { prHighlightedKey, prZoom } = pianoRoll;
  const size = Math.min(10, prZoom.y - 2);
  const right = x + w - hair;
  ctx.save();
  ctx.font = `bold ${size}px monospace`;
  ctx.textAlign = "right";
  fill(theme("ground"), x, y, x + w, y + h);
  fill(white, x, y + pitchToY(PR_PITCH_MAX, pianoRoll), right, y + pitchToY(PR_PITCH_MIN - 1, pianoRoll));
  fill(black, right, y, x + w, y + h);
  visitVisibleRows(h, (pitch, top, bottom) => {
    const middle = y + (top + bottom) / 2;
    const isLit = pitch === prHighlightedKey;
    if (isBlackKey(pitch)) {
      fill(black, x, middle, right, middle + hair);
      fill(black, x, y + top, x + BLACK_KEY * w, y + bottom + hair);
      if (isLit) fill(LIT_KEY, x, y + top + hair, x + BLACK_KEY * w - hair, y + bottom);
      return;
    }
    if (isLit) fill(LIT_KEY, x, y + top, right, y + bottom);
    if (!isBlackKey(pitch + 1)) fill(black, x, y + top, right, y + top + hair);
    if (!isC(pitch) || prZoom.y < NAMED_ROW) return;
    ctx.fillStyle = isLit ? white : black;
    ctx.fillText(tkNoteName(pitch), right - 3, middle + CAPITAL * size);
  });
  ctx.restore();
}
