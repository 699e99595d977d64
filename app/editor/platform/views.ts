/** Redraws the views that are on screen. Each subsystem with a view registers it here. */
import { panels, type ViewMode } from "../state/panels";
import { transport } from "../state/transport";
import { errorMessage } from "./errors";
import { events } from "./events";
import { hasDetachedViews } from "./live-documents";
import { services } from "./services";
import { isStudioWorkspace, isViewVisible } from "./visibility";

export interface View {
  draw(): void;
  /** Draws only when something has changed; absent where `draw` is cheap. */
  refresh?(): void;
  /** Follows the music that plays, until that ends or nobody sees it any more. */
  startMoving?(): void;
  stopMoving?(): void;
}

const MODES: readonly ViewMode[] = ["score", "pianoroll", "tracker"];
const views = new Map<ViewMode, View>();

export function defineView(mode: ViewMode, view: View): void {
  views.set(mode, view);
}

/** Draws one view anew when it is on screen. */
export function drawView(mode: ViewMode): void {
  if (isViewVisible(mode)) views.get(mode)?.draw();
}

/** Draws one view when it is on screen, and only if something has changed where the view can tell. */
export function refreshView(mode: ViewMode): void {
  const view = isViewVisible(mode) ? views.get(mode) : undefined;
  if (view?.refresh) view.refresh();
  else view?.draw();
}

/** Also after a change of what is on screen: a view that was hidden has stopped to follow. */
export function startPlayheads(): void {
  if (transport.isPlaying) for (const view of views.values()) view.startMoving?.();
}

export function stopPlayheads(): void {
  for (const view of views.values()) view.stopMoving?.();
}

/** `anew` false leaves what hasn't changed, where a view can tell. */
export function showView({ anew = true } = {}): void {
  try {
    if (!anew || isStudioWorkspace() || hasDetachedViews()) for (const mode of MODES) refreshView(mode);
    else views.get(panels.viewMode)?.draw();
    services.score.updateTuneSelector();
    services.score.refreshFollowDocument();
  } catch (error) {
    services.editing.musicalError(`View: ${errorMessage(error)}`);
  }
  events.viewShown.fire();
}
