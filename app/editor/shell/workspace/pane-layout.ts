/** Measures the workspace, sizes its panes and places the handles between them; knows the drag under way. */
import {
  appElement,
  appRequestFrame,
  type EnglishText,
  efficiencyAttribute,
  efficiencyStyle,
  services,
  tr,
  uiRect,
  uiScale,
  writeSetting,
} from "../../platform";
import { workspaceState } from "../../state/panels";
import { type PaneArrangement, type PaneKind, type PaneMetric, planPanes, withPaneSize } from "./pane-sizes";
import { PANE_HINT } from "./pane-texts";
import {
  type PaneDrag,
  paneSplitState,
  STATUS_PANEL_DEFAULT,
  scheduleWorkspaceRefresh,
  statusPanelState,
} from "./refresh";

export const PANE_SPLIT_STORAGE_KEY = "velmora-pane-sizes-v1";

const PANES: Readonly<Record<PaneKind, { id: string; name: EnglishText }>> = {
  abc: { id: "workspace-abc-panel", name: "ABC" },
  score: { id: "workspace-score-panel", name: "Score" },
  tracker: { id: "studio-tracker-panel", name: "Tracker" },
  piano: { id: "studio-pianoroll-panel", name: "Piano roll" },
};

const PANE_BODY = ".abc-body, .score-wrap, .studio-view-host";

/** However often it is asked for, the panes are laid out once, at the next frame. */
export function requestPaneLayout(): void {
  if (!paneSplitState.installed) return;
  paneSplitState.frame ??= appRequestFrame(() => {
    paneSplitState.frame = undefined;
    layoutPaneSplitters();
  });
}

/** Reads all sizes first and then writes only what differs, so observers of the panes come to rest. */
export function layoutPaneSplitters(): void {
  const { app, drag } = paneSplitState;
  if (!app) return;
  const arrangement = paneArrangement();
  if (drag && (drag.mode !== arrangement || drag.scale !== uiScale())) {
    finishPaneDrag(true);
    return;
  }
  if (drag) followDrag(drag);
  const { width, height } = uiRect(app);
  if (width < 20) return;
  const plan = planPanes({
    arrangement,
    width,
    height,
    minimums: {
      abc: paneMinimumHeight("abc"),
      score: paneMinimumHeight("score"),
      tracker: paneMinimumHeight("tracker"),
      piano: paneMinimumHeight("piano"),
    },
    preferences: paneSplitState.prefs,
    stacked: {
      classic: classicStackHeight(),
      studio: {
        score: bodyLength("--studio-top-min") || 340,
        abc: bodyLength("--studio-top-min") || 340,
        tracker: bodyLength("--studio-bottom-min") || 390,
        piano: bodyLength("--studio-piano-min") || 360,
      },
    },
  });

  for (const { id } of Object.values(PANES)) {
    const pane = appElement(id);
    for (const [name, size] of Object.entries(plan.properties)) {
      efficiencyStyle(pane, name, `${Math.max(0, size).toFixed(3)}px`);
    }
  }
  paneSplitState.stackSizes = plan.stack ?? [];
  paneSplitState.metrics = new Map(plan.boundaries.map((metric) => [metric.id, metric]));
  for (const [id, handle] of paneSplitState.handles) placeHandle(handle, paneSplitState.metrics.get(id));
}

export function paneArrangement(): PaneArrangement {
  const isStacked = document.body.classList.contains("ui-stacked");
  return `${workspaceState.layout}-${isStacked ? "stack" : "wide"}`;
}

/** Bars, which wrap differently in each language, and a little of the view itself. */
export function paneMinimumHeight(kind: PaneKind): number {
  const pane = appElement(PANES[kind].id);
  if (!pane) return 180;
  const trackerBars = heightOf([...pane.querySelectorAll(".tk-toolbar, #tk-footer, #tk-header")]);
  return Math.max(150, paneChromeHeight(pane) + trackerBars + 110);
}

/** Of everything in a pane but the view itself. */
export function paneChromeHeight(pane: HTMLElement): number {
  return heightOf([...pane.children].filter((child) => !child.matches(PANE_BODY)));
}

function heightOf(elements: readonly Element[]): number {
  return elements.reduce((sum, element) => sum + uiRect(element).height, 0);
}

/** Of both classic panes while the page scrolls: what a low status panel leaves is theirs. */
function classicStackHeight(): number {
  const reclaimed = (STATUS_PANEL_DEFAULT - statusPanelState.height) / 2;
  const trackerBars = bodyLength("--tk-chrome-height") || 230;
  return Math.max(360, 460 + reclaimed) + Math.max(500, trackerBars + 240) + reclaimed;
}

/** A length among the page's own properties; 0 without one. */
export function bodyLength(name: string): number {
  return Number.parseFloat(document.body.style.getPropertyValue(name)) || 0;
}

function placeHandle(handle: HTMLElement, metric: PaneMetric | undefined): void {
  handle.toggleAttribute("hidden", metric === undefined);
  if (!metric) return;
  for (const [side, length] of Object.entries(metric.rect)) {
    efficiencyStyle(handle, side, `${length.toFixed(3)}px`);
  }
  const percent = (size: number) => (100 * size) / metric.total;
  const attributes = {
    "data-axis": metric.axis,
    "aria-orientation": metric.axis === "x" ? "vertical" : "horizontal",
    "aria-controls": PANES[metric.primary].id,
    "aria-valuemin": percent(metric.low).toFixed(1),
    "aria-valuemax": percent(metric.high).toFixed(1),
    "aria-valuenow": percent(metric.size).toFixed(1),
    "aria-valuetext": `${Math.round(percent(metric.size))}%`,
    "aria-label": tr(PANES[metric.primary].name),
    title: tr(PANE_HINT),
  };
  for (const [name, value] of Object.entries(attributes)) efficiencyAttribute(handle, name, value);
}

/** Moves the boundary in the preferences; `stack` are the heights to start from. */
export function setPaneMetricSize(
  metric: PaneMetric,
  size: number,
  stack: readonly number[] = paneSplitState.stackSizes,
): void {
  paneSplitState.prefs = withPaneSize(paneSplitState.prefs, metric, size, stack);
  services.score.holdScoreRefresh();
}

function followDrag({ metric, start, latest, scale, stack }: PaneDrag): void {
  setPaneMetricSize(metric, metric.size + (latest - start) / scale, stack);
}

/** Keeps the boundary where it is, or puts it back. Does nothing while none is dragged. */
export function finishPaneDrag(cancel: boolean): void {
  const { drag } = paneSplitState;
  if (!drag) return;
  if (cancel) paneSplitState.prefs = drag.prefs;
  else followDrag(drag);
  paneSplitState.drag = undefined;
  document.body.classList.remove("resizing-pane");
  document.body.removeAttribute("data-pane-axis");
  const handle = paneSplitState.handles.get(drag.id);
  handle?.classList.remove("is-dragging");
  if (handle?.hasPointerCapture(drag.pointerId)) handle.releasePointerCapture(drag.pointerId);
  settlePanes(!cancel);
}

/** After a boundary has moved: panes, views, and the score when its width is another one. */
export function settlePanes(persist: boolean): void {
  layoutPaneSplitters();
  scheduleWorkspaceRefresh();
  services.score.queuePaneScoreRefresh();
  if (persist) writeSetting(PANE_SPLIT_STORAGE_KEY, JSON.stringify(paneSplitState.prefs));
}
