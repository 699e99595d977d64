/** The handles between the panes: dragging, keys, double click, and the button that resets them all. */
import { appQuery, appWindowListen, contribute, el, readSetting, services, uiScale } from "../../platform";
import { scoreLayoutState } from "../../state/score-layout";
import { requestPaneChromeRefresh } from "./fit";
import {
  finishPaneDrag,
  layoutPaneSplitters,
  PANE_SPLIT_STORAGE_KEY,
  paneArrangement,
  requestPaneLayout,
  setPaneMetricSize,
  settlePanes,
} from "./pane-layout";
import {
  checkedPanePreferences,
  DEFAULT_PANE_PREFERENCES,
  type PaneHandle,
  type PaneMetric,
} from "./pane-sizes";
import { PANE_RESET } from "./pane-texts";
import { paneSplitState, statusPanelState } from "./refresh";

/**
 * All four are built once, whatever the layout; those without a boundary in the current plan stay
 * hidden.
 */
const HANDLES: readonly PaneHandle[] = ["classic", "top", "rows", "bottom"];
/**
 * Both steps are pixels of the page, so a key press moves a boundary further on the screen at a
 * higher zoom.
 */
const STEP = 8;
const LARGE_STEP = 32;

export function installPaneSplitters(): void {
  if (paneSplitState.installed) return;
  const app = appQuery(".app");
  if (!app) throw new Error("The page has no workspace");
  // Set only once the workspace is found, so a call that threw can be repeated, and before the
  // layout request at the end, which does nothing until this is true.
  paneSplitState.installed = true;
  paneSplitState.app = app;
  paneSplitState.prefs = storedPreferences();
  for (const id of HANDLES) {
    const handle = buildHandle(id);
    paneSplitState.handles.set(id, handle);
    app.append(handle);
  }
  // Not passive, because `moveDrag` prevents the default action.
  window.addEventListener("pointermove", moveDrag, { passive: false });
  window.addEventListener("pointerup", (event) => endDrag(event, false));
  window.addEventListener("pointercancel", (event) => endDrag(event, true));
  window.addEventListener("resize", () => finishPaneDrag(true), { passive: true });
  appWindowListen("blur", () => finishPaneDrag(true));
  // The layout also writes the labels and titles of the handles, so a new language needs a new
  // pass.
  document.addEventListener("velmora-language-change", requestPaneLayout);
  contribute({
    place: "interface-zoom-popup",
    id: "pane-sizes-reset",
    build() {
      const button = el("button", { type: "button", id: "pane-sizes-reset" }, PANE_RESET);
      button.addEventListener("click", resetPaneSizes);
      return button;
    },
  });
  requestPaneLayout();
}

/**
 * Nothing stored is parsed as "null" and gives the defaults, as does text that isn't JSON; a
 * damaged record keeps its usable shares.
 */
function storedPreferences() {
  try {
    return checkedPanePreferences(JSON.parse(readSetting(PANE_SPLIT_STORAGE_KEY) ?? "null"));
  } catch {
    return DEFAULT_PANE_PREFERENCES;
  }
}

/** Its label and title are written with its place, in the language of that moment. */
function buildHandle(id: PaneHandle): HTMLElement {
  const handle = el("div", {
    id: `pane-split-${id}`,
    class: "pane-splitter",
    role: "separator",
    tabindex: 0,
    translate: "no",
    hidden: "",
  });
  handle.addEventListener("pointerdown", (event) => startDrag(id, handle, event));
  handle.addEventListener("keydown", (event) => pressKey(id, event));
  handle.addEventListener("dblclick", (event) => {
    event.preventDefault();
    resetBoundary(id);
  });
  // Also the end of a gesture whose release no window has seen.
  handle.addEventListener("lostpointercapture", (event) => endDrag(event, false));
  return handle;
}

/**
 * Takes only the main button of the primary pointer, and only while neither a pane nor the status
 * panel is being dragged.
 */
function startDrag(id: PaneHandle, handle: HTMLElement, event: PointerEvent): void {
  if (event.button !== 0 || !event.isPrimary || paneSplitState.drag || statusPanelState.drag) return;
  // A requested layout may still be waiting for its frame; laying out now makes the metric match
  // what is on the screen.
  layoutPaneSplitters();
  const metric = paneSplitState.metrics.get(id);
  if (!metric) return;
  stop(event);
  handle.focus({ preventScroll: true });
  const start = coordinate(event, metric);
  // A snapshot that moves leave alone except for `latest`. Sizes are counted from it each time, so
  // repeated layouts don't add up: size 600, start 500, latest 530 and scale 0.5 give 660. `prefs`
  // is what a cancelled drag restores; a change of `mode` or `scale` cancels it.
  paneSplitState.drag = {
    id,
    pointerId: event.pointerId,
    start,
    latest: start,
    metric,
    scale: uiScale(),
    mode: paneArrangement(),
    prefs: paneSplitState.prefs,
    stack: paneSplitState.stackSizes,
  };
  // Keeps work that was put off earlier from starting in the middle of the drag.
  clearTimeout(scoreLayoutState.resizeTimer);
  clearTimeout(paneSplitState.scoreTimer);
  document.body.classList.add("resizing-pane");
  document.body.dataset.paneAxis = metric.axis;
  handle.classList.add("is-dragging");
  try {
    handle.setPointerCapture(event.pointerId);
  } catch {
    // The window hears the moves as well.
  }
}

/**
 * Only notes the position; the next frame applies it, so many moves within one frame cost a single
 * layout. Without a drag the ids differ too, and the event is left alone.
 */
function moveDrag(event: PointerEvent): void {
  const { drag } = paneSplitState;
  if (drag?.pointerId !== event.pointerId) return;
  event.preventDefault();
  drag.latest = coordinate(event, drag.metric);
  requestPaneLayout();
}

function endDrag(event: PointerEvent, cancel: boolean): void {
  const { drag } = paneSplitState;
  if (drag?.pointerId !== event.pointerId) return;
  // Takes in the last stretch, for which no frame may have come yet. Releasing the capture can
  // call this again, but the drag is cleared by then.
  drag.latest = coordinate(event, drag.metric);
  finishPaneDrag(cancel);
  // The bars may have wrapped on the way, which nobody looked at during the drag.
  requestPaneChromeRefresh();
}

function coordinate(event: PointerEvent, { axis }: PaneMetric): number {
  return axis === "x" ? event.clientX : event.clientY;
}

/** Arrows move the boundary where they point, in languages written from right to left too. */
function pressKey(id: PaneHandle, event: KeyboardEvent): void {
  // Ends the drag under way whichever handle has the focus; without one, Escape passes through
  // untouched.
  if (event.key === "Escape" && paneSplitState.drag) {
    stop(event);
    finishPaneDrag(true);
    return;
  }
  const metric = paneSplitState.metrics.get(id);
  if (!metric || event.ctrlKey || event.metaKey || event.altKey) return;
  const size = sizeAfterKey(metric, event);
  if (size === undefined) return;
  stop(event);
  // The size may lie beyond the limits, since it is clamped on the way into the preferences: 212
  // with a minimum of 220 stays 220. Settling then renews the metrics, from which the next key
  // press counts.
  setPaneMetricSize(metric, size);
  settlePanes(true);
}

/**
 * Arrows across the direction of movement give undefined, so the page keeps them.
 */
function sizeAfterKey({ axis, size, low, high }: PaneMetric, event: KeyboardEvent): number | undefined {
  const step = event.shiftKey ? LARGE_STEP : STEP;
  switch (event.key) {
    case axis === "x" ? "ArrowLeft" : "ArrowUp":
      return size - step;
    case axis === "x" ? "ArrowRight" : "ArrowDown":
      return size + step;
    case "Home":
      return low;
    case "End":
      return high;
    default:
      return undefined;
  }
}

function stop(event: Event): void {
  event.preventDefault();
  event.stopPropagation();
}

function resetBoundary(id: PaneHandle): void {
  // Comes first because it may replace both the preferences and the metrics that are read below.
  finishPaneDrag(true);
  const metric = paneSplitState.metrics.get(id);
  if (!metric) return;
  // The default of the stack covers all four panes, so resetting one boundary halves its pair
  // instead and leaves the other two as they are.
  if (metric.key === "stack") setPaneMetricSize(metric, metric.total / 2);
  else {
    const { prefs } = paneSplitState;
    paneSplitState.prefs = { ...prefs, [metric.key]: DEFAULT_PANE_PREFERENCES[metric.key] };
    services.score.holdScoreRefresh();
  }
  settlePanes(true);
}

export function resetPaneSizes(): void {
  finishPaneDrag(true);
  // The undefined `stack` drops out of the stored JSON and is read back as undefined, so the
  // stacked panes follow their default heights again.
  paneSplitState.prefs = DEFAULT_PANE_PREFERENCES;
  services.score.holdScoreRefresh();
  settlePanes(true);
}
