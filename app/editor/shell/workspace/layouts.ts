/**
 * The two layouts of the workspace: classic with the ABC text and one view, studio with four views at once.
 * Both show the same live elements, which move between their places.
 */
import { cancelViewRefresh, stopTrackerAudition } from "../../editing";
import {
  appElement,
  appQuery,
  appQueryAll,
  contribute,
  el,
  eventElement,
  hasDetachedViews,
  isViewMode,
  log,
  markWorkspaceFocus,
  readSetting,
  services,
  showView,
  syncWorkspaceVisibility,
  VIEW_NAMES,
  writeSetting,
} from "../../platform";
import { documentState } from "../../state/document";
import { panels, type ViewMode, workspaceState } from "../../state/panels";
import { pianoRoll } from "../../state/piano-roll";
import { scoreInputState } from "../../state/score-input";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { setFloatingHelp } from "../floating-help";
import { dockAllViews, focusViewWindow } from "../windows/view-windows";
import { layoutInterface, requestPaneChromeRefresh } from "./fit";
import { finishPaneDrag } from "./pane-layout";
import { scheduleWorkspaceRefresh } from "./refresh";

const STORAGE_KEY = "velmora-workspace-layout-v1";

/** Elements with a home in the classic layout, and what holds them in the studio. */
const GUESTS = ["tracker-wrap", "piano-roll-wrap", "pr-controls"] as const;

/** Any other value than "studio" is the classic layout. */
export function setWorkspaceLayout(
  value: string,
  { persist = true, stop = true, refresh = true } = {},
): void {
  // Comes before the early return, so a drag ends even when the layout stays as it is.
  finishPaneDrag(true);
  const layout = value === "studio" ? "studio" : "classic";
  // The first call must get through even if the state already names this layout, because nothing
  // has been mounted yet.
  if (layout === workspaceState.layout && workspaceState.mounted) return;
  if (stop) {
    services.transport.stopAudio();
    services.transport.cancelGraphicalMouseDrag();
  }
  // Detached views come home before the mounting below moves elements between panes. They aren't
  // redrawn here, since the timer further down draws the view in its new place.
  if (hasDetachedViews()) dockAllViews({ refresh: false });
  cancelViewRefresh();
  workspaceState.layout = layout;
  if (layout === "studio") mountStudio();
  else mountClassic();
  workspaceState.mounted = true;
  // Leaving the studio with the ABC text in use would otherwise keep a focus on "abc"; the last
  // real view takes over.
  workspaceState.focus = panels.viewMode;
  workspaceState.scoreSignature = undefined;
  syncWorkspaceVisibility();
  // Must follow the mounting and the new layout value, because the least heights depend on the
  // layout and on the bars of the panes.
  layoutInterface();
  scheduleWorkspaceRefresh();
  // The installer passes persist as false, so merely opening the page writes no setting.
  if (persist) writeSetting(STORAGE_KEY, layout);
  if (refresh) transport.viewRefreshTimer = setTimeout(drawViews, 0);
  if (stop) log("Layout changed; playback stopped.", "info");
}

/** The selector has closed and the panes have their sizes. */
function drawViews(): void {
  transport.viewRefreshTimer = undefined;
  showView();
  documentState.editor?.refresh();
}

function mountStudio(): void {
  const trackerPanel = appElement("studio-tracker-panel");
  const pianoPanel = appElement("studio-pianoroll-panel");
  const pianoHost = appElement("studio-pianoroll-host");
  // If one of these is missing nothing moves at all, which avoids a half-filled studio.
  if (!trackerPanel || !pianoPanel || !pianoHost) return;
  appQuery(".app")?.append(trackerPanel, pianoPanel);
  move("tracker-wrap", (element) => appElement("studio-tracker-host")?.append(element));
  move("piano-roll-wrap", (element) => pianoHost.append(element));
  // The controls go in front of the host, not into it, so they stand between the title bar and the
  // view.
  move("pr-controls", (element) => pianoHost.before(element));
  // The help panels are closed only on the first visit to the studio; later visits leave them as
  // the user had them.
  if (workspaceState.studioSeen) return;
  workspaceState.studioSeen = true;
  setFloatingHelp("pr", false);
  setFloatingHelp("tk", false);
}

function mountClassic(): void {
  for (const id of GUESTS) {
    const home = workspaceState.homes.get(id);
    // Each home is a comment node that never moves, and the element goes right behind it. On the
    // first classic start the element is its own next sibling, and insertBefore then leaves it in
    // place.
    move(id, (element) => home?.parentNode?.insertBefore(element, home.nextSibling));
  }
  // The empty studio panels wait on the hidden shelf, from where mountStudio fetches them again.
  appElement("workspace-shelf")?.append(...appQueryAll(".studio-panel"));
}

function move(id: string, to: (element: HTMLElement) => void): void {
  const element = appElement(id);
  if (element) to(element);
}

/** Makes a view the one in use; `reveal` also brings it into sight and gives it the keyboard. */
export function activateStudioView(mode: string, { reveal = false } = {}): void {
  if (!isWorkspaceView(mode)) return;
  if (reveal && mode !== "abc") focusViewWindow(mode);
  // A tracker note being tried out stops only when the view really changes, so repeated clicks in
  // one pane don't cut it off.
  if (mode !== workspaceState.focus) stopTrackerAudition();
  workspaceState.focus = mode;
  // The ABC text is no view mode, so the last view is remembered and is the one the classic layout
  // shows later.
  if (mode !== "abc") panels.viewMode = mode;
  markWorkspaceFocus();
  if (!reveal) return;
  appQuery(`[data-workspace-view="${mode}"]`)?.scrollIntoView({ block: "nearest", behavior: "instant" });
  const target = { abc: "", score: "paper", pianoroll: "studio-pianoroll-panel", tracker: "tk-scroll" }[mode];
  // The line above has already scrolled as little as needed; a focus that scrolled again could
  // move the page further.
  appElement(target)?.focus({ preventScroll: true });
}

function isWorkspaceView(mode: string): mode is ViewMode | "abc" {
  return mode === "abc" || isViewMode(mode);
}

export function installWorkspaceLayout(): void {
  const app = appQuery(".app");
  // Without an app element the flag stays unset, so a later call can still install.
  if (workspaceState.installed || !app) return;
  workspaceState.installed = true;
  const shelf = el("div", { id: "workspace-shelf", hidden: "" });
  shelf.append(createStudioPanel("tracker"), createStudioPanel("pianoroll"));
  app.after(shelf);
  // The homes must be marked while the elements are in their first places, and before the first
  // layout is set, because mountClassic looks them up.
  for (const id of GUESTS) {
    const home = document.createComment(`Original home for ${id}`);
    appElement(id)?.before(home);
    workspaceState.homes.set(id, home);
  }
  contributeLayoutChoice();
  for (const type of ["pointerdown", "mousedown", "focusin", "wheel"]) {
    // The wheel listener is passive since the handler never cancels an event, so scrolling needn't
    // wait for it.
    app.addEventListener(type, routeStudioInput, { capture: true, passive: type === "wheel" });
  }
  observeSizes(app);
  setWorkspaceLayout(readSetting(STORAGE_KEY) ?? "classic", { persist: false, stop: false, refresh: false });
}

function createStudioPanel(mode: "tracker" | "pianoroll"): HTMLElement {
  // The tabindex of -1 lets activateStudioView focus a panel by script without adding a stop for
  // the Tab key.
  const panel = el("section", {
    id: `studio-${mode}-panel`,
    class: "panel studio-panel",
    "data-workspace-view": mode,
    "aria-label": VIEW_NAMES[mode],
    tabindex: -1,
  });
  const titleBar = el("header", { class: "panel-title" });
  titleBar.append(el("span", { class: "pt-title" }, VIEW_NAMES[mode]));
  panel.append(titleBar, el("div", { id: `studio-${mode}-host`, class: "studio-view-host" }));
  return panel;
}

function contributeLayoutChoice(): void {
  const place = "interface-zoom-popup";
  contribute({
    place,
    id: "workspace-layout",
    build() {
      const selector = el("select", { id: "workspace-layout" });
      selector.append(
        el("option", { value: "classic" }, "Classic — two panels"),
        el("option", { value: "studio" }, "Studio — four views"),
      );
      // The defaults apply here: a choice by the user stops playback, is stored and draws the
      // views again.
      selector.addEventListener("change", () => setWorkspaceLayout(selector.value));
      const label = el("label", { class: "workspace-layout-label" }, "Workspace layout ");
      label.append(selector);
      return label;
    },
  });
  contribute({
    place,
    id: "workspace-layout-hint",
    build: () => el("div", { class: "workspace-layout-hint" }, "Changing layout stops playback."),
  });
  contribute({
    place,
    id: "workspace-layout-diagram",
    build: () => el("div", { class: "workspace-layout-diagram", "aria-hidden": true }),
  });
}

/** Before the views' own handlers, which ask which view is in use. A gesture keeps the view it began in. */
function routeStudioInput(event: Event): void {
  // If one of the three is set, a drag or edit is under way, and a pointer that crosses another
  // pane must not change the view in use.
  const isGesture = pianoRoll.prEditState.mode ?? tracker.tkDragNote ?? scoreInputState.drag;
  if (workspaceState.layout !== "studio" || isGesture) return;
  const panel = eventElement(event)?.closest<HTMLElement>("[data-workspace-view]");
  if (panel) activateStudioView(panel.dataset.workspaceView ?? "");
}

function observeSizes(app: HTMLElement): void {
  workspaceState.observer = new ResizeObserver(requestPaneChromeRefresh);
  const views = ["piano-roll-wrap", "tk-scroll"].map((id) => appElement(id));
  // The studio panels are named apart from the app's children because they are still on the shelf
  // at this point, before the first layout is mounted.
  const panes = [...app.children, ...appQueryAll(".studio-panel")].filter((pane) => pane.matches(".panel"));
  for (const element of [app, ...panes, ...views, documentState.editor?.element]) {
    // Views or the editor may be absent, and observe accepts only elements.
    if (element) workspaceState.observer.observe(element);
  }
}
