/**
 * Views in windows of their own. A view's live elements move there and back, never copies of them: this page
 * stays the owner of the music, and each element returns to the marker it left.
 */
import { cancelViewRefresh, stopTrackerAudition } from "../../editing";
import {
  appElement,
  closeModalsIn,
  type EnglishText,
  el,
  errorMessage,
  events,
  hasDetachedViews,
  isViewDetached,
  isViewMode,
  localizeSubtree,
  log,
  logDetails,
  newViewWindow,
  readSetting,
  refreshViewObservers,
  registerViewDocument,
  services,
  showView,
  startPlayheads,
  syncWorkspaceVisibility,
  unregisterViewDocument,
  type ViewWindowEntry,
  viewWindows,
} from "../../platform";
import { panels, type ViewMode, workspaceState } from "../../state/panels";
import { Velmora } from "../../state/velmora";
import { layoutInterface } from "../workspace/fit";
import { finishPaneDrag } from "../workspace/pane-layout";
import { buildViewDocument, type ViewPlaces, viewToolButton } from "./window-document";
import { sizeViewWindow } from "./window-size";

export { VIEW_NAMES as WINDOW_VIEW_NAMES } from "../../platform";

/** The elements of each view in the order in which they move; the last one is the view itself. */
const MOVED: Readonly<Record<ViewMode, readonly (readonly [id: string, place: "tools" | "bar" | "view"])[]>> =
  {
    score: [
      ["score-pitch-controls", "tools"],
      ["ann-btn", "tools"],
      ["auto-anno-btn", "tools"],
      ["render-btn", "tools"],
      ["follow-score", "bar"],
      ["annotation-toolbar", "bar"],
      ["paper", "view"],
    ],
    pianoroll: [
      ["pr-controls", "bar"],
      ["piano-roll-wrap", "view"],
    ],
    tracker: [["tracker-wrap", "view"]],
  };

const POPUP =
  "popup=yes,toolbar=no,menubar=no,location=no,status=no,width=1000,height=740,resizable=yes,scrollbars=yes";

/** Each is logged with its cause. */
const NO_COMPACT_WINDOW: EnglishText =
  "Operation failed. Use a compact window when supported; otherwise use a regular popup.";
const STAYS_HERE: EnglishText = "Could not open the view; it remains in the main window.";

/** Small windows that stay above the others, for browsers that have them. */
export const compactWindows = {
  on: readSetting("velmora-compact-windows-v1") !== "false",
  /** One was asked for and hasn't come yet. */
  pending: false,
};

/** False when the view stays where it is. A window that must be opened by a click opens before any waiting. */
export async function detachView(mode: string): Promise<boolean> {
  if (!isViewMode(mode)) return false;
  if (focusViewWindow(mode)) return true;
  if (compactWindows.pending || services.imports.isImporting()) return false;
  const isOpen = hasCompactWindow() ? await openCompactWindow(mode) : moveToWindow(mode, openPopup(mode));
  const view = viewWindows.entries.get(mode)?.document;
  // Marks a fresh window until its next update.
  if (isOpen && view) view.title += " · M15";
  return isOpen;
}

/** The desktop shell opens popups as windows of its own; the browser has one compact window at a time. */
function hasCompactWindow(): boolean {
  const isDesktop = "VEZErivoro" in window;
  return (
    !isDesktop &&
    compactWindows.on &&
    "documentPictureInPicture" in window &&
    !documentPictureInPicture.window
  );
}

async function openCompactWindow(mode: ViewMode): Promise<boolean> {
  const { session } = Velmora;
  compactWindows.pending = true;
  try {
    const view = await documentPictureInPicture.requestWindow({ width: 1000, height: 700 });
    if (session === Velmora.session && !services.imports.isImporting()) return moveToWindow(mode, view);
    view.close();
  } catch (error) {
    compactWindows.on = false;
    const setting = appElement("m15-compact", "input");
    if (setting) setting.checked = false;
    logDetails(`${NO_COMPACT_WINDOW} ${errorMessage(error)}`, "warn");
  } finally {
    compactWindows.pending = false;
  }
  return false;
}

function openPopup(mode: ViewMode): Window | undefined {
  viewWindows.serial += 1;
  try {
    return window.open("", `velmora-view-${viewWindows.serial}-${mode}`, POPUP) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Whatever fails on the way, the view ends up whole in one of the two windows. */
function moveToWindow(mode: ViewMode, view: Window | undefined): boolean {
  if (!view || view.closed) {
    log("The browser blocked this window. Allow popups for Velmora.", "warn");
    return false;
  }
  // The browser can close a window without telling.
  if (viewWindows.entries.has(mode)) dockView(mode, { close: false });
  const entry = newViewWindow(mode, view);
  try {
    const target = view.document;
    const places = buildViewDocument(target, mode, () => dockView(mode));
    if (!hasDetachedViews()) viewWindows.dockedMode = panels.viewMode;
    entry.document = target;
    viewWindows.entries.set(mode, entry);
    registerViewDocument(target);
    moveElements(entry, places);
    listenTo(entry);
    viewWindows.focusDocument = target;
    workspaceState.focus = mode;
    panels.viewMode = mode;
    refreshViewObservers();
    localizeSubtree(target.body);
    syncWorkspaceVisibility();
    layoutInterface();
    showView();
    view.focus();
    return true;
  } catch (error) {
    if (viewWindows.entries.get(mode) === entry) dockView(mode);
    else view.close();
    logDetails(`${STAYS_HERE} ${errorMessage(error)}`, "err");
    return false;
  }
}

function moveElements(entry: ViewWindowEntry, { tools, area }: ViewPlaces): void {
  services.transport.stopAudio();
  services.transport.cancelGraphicalMouseDrag();
  finishPaneDrag(true);
  cancelViewRefresh();
  for (const [id, place] of MOVED[entry.mode]) {
    const node = document.getElementById(id);
    if (!node) continue;
    const marker = document.createComment(`Dock position: ${id}`);
    node.before(marker);
    entry.homes.push({ node, marker });
    if (place === "tools") tools.append(node);
    else if (place === "bar") area.before(node);
    else {
      entry.placeholder = buildPlaceholder(entry.mode);
      marker.before(entry.placeholder);
      localizeSubtree(entry.placeholder);
      area.append(node);
    }
  }
}

function buildPlaceholder(mode: ViewMode): HTMLElement {
  const placeholder = el("div", { class: "detached-placeholder", "data-window-placeholder": mode });
  placeholder.append(
    el("p", {}, "View open in a separate window. Keep the main window open."),
    viewToolButton("Focus detached view", () => focusViewWindow(mode)),
    viewToolButton("Dock view", () => dockView(mode)),
  );
  return placeholder;
}

function listenTo(entry: ViewWindowEntry): void {
  const { signal } = entry.listening;
  const { window: view, mode } = entry;
  view.addEventListener("pagehide", () => dockView(mode, { close: false }), { signal });
  view.addEventListener("resize", () => sizeViewWindow(entry), { signal, passive: true });
  view.addEventListener(
    "focus",
    () => {
      viewWindows.focusDocument = entry.document;
    },
    { signal },
  );
  view.addEventListener("error", ({ message }) => logDetails(`Detached view: ${message}`, "err"), { signal });
}

/**
 * Brings a view back; false when it isn't away. The mark comes first: closing the window, by its own button or
 * the user's, calls this a second time.
 */
export function dockView(mode: ViewMode, { close = true, refresh = true } = {}): boolean {
  const entry = viewWindows.entries.get(mode);
  if (!entry || entry.returning) return false;
  entry.returning = true;
  clearTimeout(entry.resizeTimer);
  stopTrackerAudition();
  services.transport.cancelGraphicalMouseDrag();
  if (entry.document) closeModalsIn(entry.document);
  for (const { node, marker } of entry.homes) {
    if (marker.isConnected) marker.after(node);
    marker.remove();
  }
  entry.placeholder?.remove();
  // What follows a view by itself must find its way before the window goes.
  events.workspaceChanged.fire();
  entry.listening.abort();
  viewWindows.entries.delete(mode);
  if (entry.document) unregisterViewDocument(entry.document);
  if (!hasDetachedViews()) {
    panels.viewMode = viewWindows.dockedMode ?? panels.viewMode;
    viewWindows.dockedMode = undefined;
    workspaceState.focus = panels.viewMode;
  }
  if (close && !entry.window.closed) entry.window.close();
  if (refresh && !viewWindows.leaving) {
    refreshMainWindow();
    startPlayheads();
  }
  return true;
}

export function dockAllViews({ refresh = true } = {}): void {
  for (const mode of [...viewWindows.entries.keys()]) dockView(mode, { refresh: false });
  if (refresh && !viewWindows.leaving) refreshMainWindow();
}

function refreshMainWindow(): void {
  syncWorkspaceVisibility();
  layoutInterface();
  showView();
}

/** Brings the view's window to the front; false when it has none. */
export function focusViewWindow(mode: ViewMode): boolean {
  if (!isViewDetached(mode)) return false;
  viewWindows.entries.get(mode)?.window.focus();
  return true;
}
