/** The buttons that move views into windows and back, and what follows layout and language in those windows. */
import {
  appElement,
  dockedViewMode,
  efficiencyAttribute,
  events,
  interfaceLanguage,
  isStudioWorkspace,
  isViewDetached,
  isViewMode,
  languageOf,
  tr,
  VIEW_NAMES,
  viewWindows,
} from "../../platform";
import type { ViewMode } from "../../state/panels";
import { installFullscreen } from "./full-screen";
import { detachView, dockAllViews } from "./view-windows";
import { viewToolButton } from "./window-document";
import { sizeViewWindow } from "./window-size";

/** Buttons, placeholders and the windows' titles, language and sizes. */
export function updateViewWindows(): void {
  // The installer sets this flag before its own closing call, so that first update already gets
  // through.
  if (!viewWindows.installed) return;
  for (const button of document.querySelectorAll<HTMLElement>("[data-detach-view]"))
    updateDetachButton(button);
  for (const entry of viewWindows.entries.values()) {
    if (!isViewDetached(entry.mode) || !entry.document) continue;
    // The studio has a pane for each view, so a detached one leaves a gap there. The classic
    // layout misses it only while it is the chosen view; otherwise the placeholder stays hidden.
    const isMissed = isStudioWorkspace() || dockedViewMode() === entry.mode;
    if (entry.placeholder) entry.placeholder.hidden = !isMissed;
    entry.document.documentElement.lang = interfaceLanguage.code;
    entry.document.documentElement.dir = languageOf(interfaceLanguage.code).dir;
    entry.document.title = `${tr(VIEW_NAMES[entry.mode])} — Velmora`;
    // Sizing also starts the redraw timer, so each update ends in a delayed redraw of the view,
    // even when the size is the same.
    sizeViewWindow(entry);
  }
}

function updateDetachButton(button: HTMLElement): void {
  const mode = button.dataset.detachView ?? "";
  if (!isViewMode(mode)) return;
  const isAway = isViewDetached(mode);
  const title = tr(isAway ? "Focus detached view" : "Open in a separate window");
  efficiencyAttribute(button, "title", title);
  efficiencyAttribute(button, "aria-label", `${title} — ${tr(VIEW_NAMES[mode])}`);
  efficiencyAttribute(button, "aria-pressed", String(isAway));
  const isOfStudio = button.dataset.studioButton === "true";
  // In the studio the tracker button of the score panel hides and the one marked studioButton
  // shows; the score's single button serves both layouts. In the classic layout only the unmarked
  // button of the docked view shows.
  button.hidden = isStudioWorkspace()
    ? !isOfStudio && mode !== "score"
    : isOfStudio || dockedViewMode() !== mode;
}

export function installWindowTools(): void {
  if (viewWindows.installed) return;
  viewWindows.installed = true;
  for (const mode of ["score", "pianoroll", "tracker"] as const) {
    addDetachButton("workspace-score-panel", `detach-${mode}`, mode);
  }
  // The score gets no studio button, because it keeps the same panel in both layouts.
  for (const mode of ["tracker", "pianoroll"] as const) {
    const button = addDetachButton(`studio-${mode}-panel`, `studio-detach-${mode}`, mode);
    if (button) button.dataset.studioButton = "true";
  }
  installFullscreen();
  events.workspaceChanged.on({ name: "viewWindows", run: updateViewWindows });
  // The flag goes up before docking, so whatever docking sets off can already see that the page is
  // leaving. Nothing is redrawn for a page that is going away.
  window.addEventListener("pagehide", () => {
    viewWindows.leaving = true;
    dockAllViews({ refresh: false });
  });
  // The browser may keep the page and show it again.
  window.addEventListener("pageshow", () => {
    viewWindows.leaving = false;
  });
  updateViewWindows();
}

/** Its texts depend on where the view is, so the page's own translation passes it over. */
function addDetachButton(panel: string, id: string, mode: ViewMode): HTMLElement | undefined {
  // These texts are only a start: updateDetachButton replaces the title and the label, and the
  // visible sign is the arrow.
  const button = viewToolButton("Open in a separate window", () => void detachView(mode), "↗", "detach");
  button.id = id;
  button.className = "detach-view-button";
  button.dataset.detachView = mode;
  button.translate = false;
  const titleBar = appElement(panel)?.querySelector(".panel-title");
  titleBar?.append(button);
  // Without a title bar the button stays out of the document, and the caller gets undefined.
  return titleBar ? button : undefined;
}
