/** Engraves the score again when its pane has become wider or narrower: not during a gesture, nor while music plays. */
import { appElement, drawView, events, isViewVisible } from "../platform";
import { paneSplitState } from "../shell";
import { scoreLayoutState } from "../state/score-layout";
import { transport } from "../state/transport";
import { scoreViewportWidth } from "./engraving";
import { isTablatureShown } from "./score-surface";

/** Milliseconds without a further change of the width. */
const RESIZE_PAUSE = 150;
/** Milliseconds after the end of a gesture and of the sound. */
const REST_PAUSE = 180;
/** Pixels. */
const SMALLEST_CHANGE = 1;

/** Once, with the page in place. */
export function installScoreLayout(): void {
  if (scoreLayoutState.installed) return;
  scoreLayoutState.installed = true;
  window.addEventListener("resize", checkScoreWidth, { passive: true });
  observePaper();
  events.workspaceChanged.on({ name: "scoreLayout", run: observePaper });
}

let observed: Document | undefined;

/** The observer of another window would tell of changes only when that window draws. */
function observePaper(): void {
  const paper = appElement("paper");
  if (!paper || paper.ownerDocument === observed) return;
  observed = paper.ownerDocument;
  scoreLayoutState.observer?.disconnect();
  const Observer = observed.defaultView?.ResizeObserver ?? ResizeObserver;
  scoreLayoutState.observer = new Observer(checkScoreWidth);
  scoreLayoutState.observer.observe(paper);
}

function checkScoreWidth(): void {
  if (mustWait()) {
    holdScoreRefresh();
    return;
  }
  if (!isWidthOutdated()) return;
  clearTimeout(scoreLayoutState.resizeTimer);
  scoreLayoutState.resizeTimer = setTimeout(() => {
    scoreLayoutState.resizeTimer = undefined;
    if (mustWait()) holdScoreRefresh();
    else if (isWidthOutdated()) drawView("score");
  }, RESIZE_PAUSE);
}

/** Marks the score to be looked at when the gesture and the sound have ended. */
export function holdScoreRefresh(): void {
  paneSplitState.scorePending = true;
}

/** At the end of every gesture that moves a boundary, and of every stop of the music. */
export function queuePaneScoreRefresh(): void {
  if (!paneSplitState.scorePending) return;
  clearTimeout(paneSplitState.scoreTimer);
  paneSplitState.scoreTimer = setTimeout(() => {
    paneSplitState.scoreTimer = undefined;
    // Whatever is under way now asks again when it ends.
    if (mustWait()) return;
    paneSplitState.scorePending = false;
    if (isWidthOutdated()) drawView("score");
  }, REST_PAUSE);
}

function mustWait(): boolean {
  return paneSplitState.drag !== undefined || transport.isPlaying || transport.transportPreparing;
}

/** Does the drawing have another width than the pane would give it now? Behind a tablature the pane has none. */
function isWidthOutdated(): boolean {
  const { responsive, staffwidth } = scoreLayoutState.renderOptions;
  if (!isViewVisible("score") || isTablatureShown() || !responsive || staffwidth) return false;
  return Math.abs(scoreViewportWidth() - scoreLayoutState.width) >= SMALLEST_CHANGE;
}
