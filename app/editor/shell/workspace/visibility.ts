/** Which views are on screen. */
import { type ViewMode, workspaceState } from "../../model/page/state/panels";
import { dockedViewMode, isViewDetached } from "../registry";

export function isStudioWorkspace(): boolean {
  return workspaceState.layout === "studio";
}

/** In a window of its own, in the studio layout, or the one that the main window shows. */
export function isViewVisible(mode: ViewMode): boolean {
  return isViewDetached(mode) || isStudioWorkspace() || dockedViewMode() === mode;
}
