/** Which views are on screen, and what the page shows of that: titles, controls, the mark of the view in use. */
import { tr } from "../languages/translate";
import type { EnglishText } from "../languages/translations";
import { type ViewMode, workspaceState } from "../state/panels";
import { dockedViewMode, isViewDetached } from "../state/view-windows";
import { efficiencyClass, efficiencyText } from "./elements";
import { events } from "./events";
import { appElement, appQueryAll } from "./live-documents";
import { services } from "./services";

export const VIEW_NAMES: Readonly<Record<ViewMode, EnglishText>> = {
  score: "Score",
  pianoroll: "Piano roll",
  tracker: "Tracker",
};

export function isViewMode(mode: string): mode is ViewMode {
  return Object.hasOwn(VIEW_NAMES, mode);
}

const VIEW_BUTTONS: Readonly<Record<ViewMode, string>> = {
  score: "view-score-btn",
  pianoroll: "view-pr-btn",
  tracker: "view-tk-btn",
};

export function isStudioWorkspace(): boolean {
  return workspaceState.layout === "studio";
}

/** In a window of its own, in the studio layout, or the one that the main window shows. */
export function isViewVisible(mode: ViewMode): boolean {
  return isViewDetached(mode) || isStudioWorkspace() || dockedViewMode() === mode;
}

/** Brings the page in line with layout, docked view and detached windows. The score shows and hides itself. */
export function syncWorkspaceVisibility(): void {
  const studio = isStudioWorkspace();
  efficiencyClass(document.body, "workspace-studio", studio);
  for (const panel of document.querySelectorAll<HTMLElement>(".studio-panel")) panel.hidden = !studio;
  efficiencyClass(appElement("piano-roll-wrap"), "active", isViewVisible("pianoroll"));
  efficiencyClass(appElement("tracker-wrap"), "active", isViewVisible("tracker"));
  efficiencyText(appElement("view-title"), tr(VIEW_NAMES[studio ? "score" : dockedViewMode()]));
  const selector = appElement("workspace-layout", "select");
  if (selector) selector.value = workspaceState.layout;
  applyViewModeTitleBar();
  services.score.updateFollowControls();
  markWorkspaceFocus();
  events.workspaceChanged.fire();
}

/** The controls that belong to a view stand beside its title while it is visible. */
export function applyViewModeTitleBar(): void {
  efficiencyClass(appElement("pr-controls"), "visible", isViewVisible("pianoroll"));
  for (const id of ["score-pitch-controls", "ann-btn", "auto-anno-btn", "render-btn", "annotation-toolbar"]) {
    const control = appElement(id);
    if (control) control.hidden = !isViewVisible("score");
  }
}

export function markWorkspaceFocus(): void {
  for (const mode of ["score", "pianoroll", "tracker"] as const) {
    const button = appElement(VIEW_BUTTONS[mode]);
    const isShown = dockedViewMode() === mode;
    efficiencyClass(button, "active", isShown);
    if (button && button.ariaPressed !== String(isShown)) button.ariaPressed = String(isShown);
  }
  for (const panel of appQueryAll(".app > [data-workspace-view]")) {
    efficiencyClass(panel, "workspace-focused", panel.dataset.workspaceView === workspaceState.focus);
  }
}
