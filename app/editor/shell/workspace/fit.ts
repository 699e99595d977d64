/** Fits the page into its window: side by side or in one column, in the window's height or scrolling. */
import { measured } from "../../measured";
import {
  appElement,
  appQuery,
  appRequestFrame,
  dockedViewMode,
  efficiencyClass,
  efficiencyStyle,
  isStudioWorkspace,
  services,
  uiRect,
  uiScale,
  uiViewportHeight,
  uiViewportWidth,
  viewWindows,
} from "../../platform";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { sizeViewWindow } from "../windows/window-size";
import { bodyLength, paneChromeHeight, requestPaneLayout } from "./pane-layout";
import { paneSplitState, scheduleWorkspaceRefresh, statusPanelState } from "./refresh";
import { positionZoomPopup } from "./zoom-popup";

/** The widest page, without its margins, whose panes stand below each other. */
export const STACKED_WIDTH = 900;
/** Margins of the page and the gaps between its parts. */
const PAGE_GAPS = 58;

/** Everything that depends on the window's size and on the interface zoom. */
export const layoutInterface = measured("layout", "layoutInterface", (): void => {
  const { body } = document;
  efficiencyStyle(body, "--ui-zoom", String(uiScale()));
  efficiencyStyle(body, "--ui-height", `${uiViewportHeight()}px`);
  services.grids.syncTrackerChrome();
  refreshInterfaceCapacity();
  positionZoomPopup();
  for (const entry of viewWindows.entries.values()) sizeViewWindow(entry);
});

/** Decides whether panes are stacked and whether the page scrolls. */
export const refreshInterfaceCapacity = measured("layout", "refreshInterfaceCapacity", (): void => {
  const { body } = document;
  const { paddingLeft, paddingRight } = getComputedStyle(body);
  const margins = Number.parseFloat(paddingLeft) + Number.parseFloat(paddingRight);
  const stacked = uiViewportWidth() - margins <= STACKED_WIDTH;
  efficiencyClass(body, "ui-stacked", stacked);
  const workspace = workspaceMinimum(stacked);
  const rest = heightOf(appQuery(".toolbar")) + statusPanelState.height + PAGE_GAPS;
  efficiencyClass(body, "ui-short", !stacked && uiViewportHeight() < rest + workspace);
  efficiencyStyle(body, "--workspace-min-height", `${workspace}px`);
  requestPaneLayout();
});

function workspaceMinimum(stacked: boolean): number {
  if (isStudioWorkspace()) return studioWorkspaceMinimum(stacked);
  return dockedViewMode() === "tracker" ? Math.max(430, bodyLength("--tk-chrome-height") + 240) : 340;
}

/** Also tells the pane layout the least heights that it shares out in one column. */
export function studioWorkspaceMinimum(stacked: boolean): number {
  const score = appElement("workspace-score-panel");
  const source = appElement("workspace-abc-panel");
  const pianoRoll = appElement("studio-pianoroll-panel");
  if (!score || !source || !pianoRoll) return 780;
  const trackerBars = bodyLength("--tk-chrome-height") || 160;
  const pianoBars = paneChromeHeight(pianoRoll);
  const top = Math.ceil(Math.max(340, paneChromeHeight(score) + 210, paneChromeHeight(source) + 210));
  const bottom = Math.ceil(Math.max(390, trackerBars + 230, pianoBars + 220));
  const piano = Math.ceil(Math.max(360, pianoBars + 240));
  const { body } = document;
  efficiencyStyle(body, "--studio-top-min", `${top}px`);
  efficiencyStyle(body, "--studio-bottom-min", `${bottom}px`);
  efficiencyStyle(body, "--studio-piano-min", `${piano}px`);
  return stacked ? 2 * top + bottom + piano + 30 : top + bottom + 10;
}

function heightOf(element: Element | undefined): number {
  return element ? uiRect(element).height : 0;
}

/**
 * After control bars or panes have changed their size. Waits for a frame: size observers that call this must
 * not see its own writes. A drag lays out the panes itself.
 */
export function requestPaneChromeRefresh(): void {
  paneSplitState.chromeFrame ??= appRequestFrame(() => {
    paneSplitState.chromeFrame = undefined;
    if (paneSplitState.drag) return;
    services.grids.syncTrackerChrome();
    refreshInterfaceCapacity();
    if (transport.isPlaying) services.grids.paintTrackerPlayhead(tracker.tkCurrentRow, { follow: true });
    scheduleWorkspaceRefresh();
  });
}
