/** Chooses the view that the main window shows. The music plays on. */
import { cancelViewRefresh, stopTrackerAudition } from "../editing";
import {
  events,
  hasDetachedViews,
  isStudioWorkspace,
  showView,
  startPlayheads,
  syncWorkspaceVisibility,
  viewWindows,
} from "../platform";
import { activateStudioView, layoutInterface, refreshInterfaceCapacity } from "../shell";
import { panels, type ViewMode, workspaceState } from "../state/panels";
import { transport } from "../state/transport";

/** Any other name than those of the views is ignored; whoever listens hears of it all the same. */
export function setViewMode(mode: string): void {
  events.beforeViewMode.fire({ mode });
  if (mode === "score" || mode === "pianoroll" || mode === "tracker") switchView(mode);
  events.viewMode.fire({ mode });
}

function switchView(mode: ViewMode): void {
  if (isStudioWorkspace()) activateStudioView(mode, { reveal: true });
  else if (hasDetachedViews()) dockAnotherView(mode);
  else if (mode !== panels.viewMode) replaceView(mode);
}

/** What plays in the windows goes on; the view that appears joins in. */
function dockAnotherView(mode: ViewMode): void {
  viewWindows.dockedMode = mode;
  panels.viewMode = mode;
  workspaceState.focus = mode;
  syncWorkspaceVisibility();
  layoutInterface();
  showView();
  startPlayheads();
}

function replaceView(mode: ViewMode): void {
  stopTrackerAudition();
  cancelViewRefresh();
  panels.viewMode = mode;
  workspaceState.focus = mode;
  syncWorkspaceVisibility();
  refreshInterfaceCapacity();
  // The page shows the new pane before it is filled.
  transport.viewRefreshTimer = setTimeout(() => {
    transport.viewRefreshTimer = undefined;
    showView();
    startPlayheads();
  });
}
