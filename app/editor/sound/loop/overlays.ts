/** Shows the A/B passage in the tracker, the piano roll and the score. */
import { beatToTime } from "../../model/tempo-map";
import { appElement, appRequestFrame, el, isViewVisible, uiRect } from "../../platform";
import { PR_KEYBOARD_WIDTH, pianoRoll } from "../../state/piano-roll";
import { tracker, trackerContentWidth } from "../../state/tracker";
import { Velmora } from "../../state/velmora";
import type { LoopSelection } from "./loop";
import { drawScoreMarks } from "./score-marks";

/**
 * The passage last handed over. It is kept here so that a redraw can be asked for without passing
 * it again.
 */
let shown: Pick<LoopSelection, "a" | "b" | "tuneIndex"> = { a: undefined, b: undefined, tuneIndex: 0 };
let drawPending = false;
/**
 * True at first, so that the first frame marks the score too.
 */
let scoreDirty = true;

/** From now on the views show this passage. */
export function showPassage(selection: LoopSelection): void {
  shown = selection;
  requestDraw(true);
}

/** However many ask for it, the views are marked once a frame; the score only when `score` was asked for. */
export function requestDraw(score = false): void {
  // Noted before the early return: a call for the score still counts when a frame is already
  // pending for the grids alone.
  scoreDirty ||= score;
  if (drawPending) return;
  drawPending = true;
  appRequestFrame(() => {
    // Reset before drawing, so that a request made meanwhile gets a frame of its own and an error
    // doesn't block later ones.
    drawPending = false;
    drawTracker();
    drawPianoRoll();
    if (!scoreDirty) return;
    scoreDirty = false;
    const { a, b } = points();
    drawScoreMarks(a, b);
  });
}

/** A and B as far as they are set; nothing of another tune. */
function points(): { a?: number | undefined; b?: number | undefined } {
  return shown.tuneIndex === Velmora.tuneIndex ? shown : {};
}

// ---------------------------------------------------------------- the grids

/** An empty layer over a grid; made when there is first something to show. */
function layerIn(parent: HTMLElement, id: string, isNeeded: boolean): HTMLElement | undefined {
  // An existing layer is emptied and returned even when nothing is to be shown; this is how old
  // marks go after the passage was cleared. A layer found under another parent isn't reused.
  const layer = appElement(id);
  if (layer?.parentElement === parent) {
    layer.replaceChildren();
    return layer;
  }
  if (!isNeeded) return undefined;
  const added = el("div", { id, class: "r7-loop-layer", "aria-hidden": "true", translate: "no" });
  parent.append(added);
  return added;
}

const px = (value: number) => `${value}px`;

function drawTracker(): void {
  const { tkData, tkHeaderH, tkRowHeight } = tracker;
  const scroller = appElement("tk-scroll");
  if (!scroller || !tkData) return;
  const { a, b } = points();
  const layer = layerIn(scroller, "r7-tk-loop", a !== undefined || b !== undefined);
  if (!layer) return;
  const height = tkData.rows * tkRowHeight;
  // With steps of 0.25 beats, rows of 20 px and a header of 30 px, beat 2 lies 8 rows down, at 190
  // px.
  const y = (beat: number) => tkHeaderH + (beat / tkData.stepBeats) * tkRowHeight;
  layer.style.width = px(trackerContentWidth(tkData.tracks.length));
  layer.style.height = px(tkHeaderH + height);
  if (a !== undefined && b !== undefined && b > a) {
    const shade = el("div", { class: "r7-loop-shade r7-loop-horizontal" });
    shade.style.top = px(y(a));
    shade.style.height = px(Math.min(height, y(b) - y(a)));
    layer.append(shade);
  }
  for (const [letter, beat] of [["A", a] as const, ["B", b] as const]) {
    // A line exactly at the end of the music is drawn, one behind it isn't.
    if (beat === undefined || beat > (tkData.base.durationBeats ?? 0)) continue;
    const line = el("div", { class: "r7-loop-boundary r7-loop-horizontal" }, letter);
    line.style.top = px(y(beat));
    layer.append(line);
  }
}

function drawPianoRoll(): void {
  const roll = appElement("piano-roll-wrap");
  const { prData, prScroll, prZoom } = pianoRoll;
  // The roll's box is measured below, which needs a view that is showing.
  if (!roll || !prData || !isViewVisible("pianoroll")) return;
  const { a, b } = points();
  const layer = layerIn(roll, "r7-pr-loop", a !== undefined || b !== undefined);
  if (!layer) return;
  const { width, height } = uiRect(roll);
  const room = Math.max(0, width - PR_KEYBOARD_WIDTH);
  // Counted from the right edge of the keyboard, where the layer begins. The axis shows time, so
  // beats go through the tempo map: 2 s at 80 px a second, scrolled by 100 px, give 60.
  const x = (beat: number) => beatToTime(beat, prData.tempoMap) * prZoom.x - prScroll.x;
  layer.style.left = px(PR_KEYBOARD_WIDTH);
  layer.style.width = px(room);
  layer.style.height = px(height);
  if (a !== undefined && b !== undefined && b > a) {
    // Cut to the visible part: from -40 to 120 becomes 0 to 120. A passage wholly out of sight
    // ends up with `to` no greater than `from` and gets no shade.
    const [from, to] = [Math.max(0, x(a)), Math.min(room, x(b))];
    if (to > from) {
      const shade = el("div", { class: "r7-loop-shade" });
      Object.assign(shade.style, { top: "0", height: "100%", left: px(from), width: px(to - from) });
      layer.append(shade);
    }
  }
  for (const [letter, beat] of [["A", a] as const, ["B", b] as const]) {
    // An unset point gets -1 and so drops out by the same test as one scrolled off to the left.
    const place = beat === undefined ? -1 : x(beat);
    if (place < 0 || place > room) continue;
    const line = el("div", { class: "r7-loop-boundary r7-loop-vertical" }, letter);
    line.style.left = px(place);
    layer.append(line);
  }
}
