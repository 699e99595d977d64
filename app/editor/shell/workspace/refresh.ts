/** Which boundary of the workspace is being moved, and the one repaint of the views when it has come to rest. */
import { appRequestFrame, isViewVisible, services } from "../../platform";
import { documentState } from "../../state/document";
import { followState } from "../../state/follow";
import { pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import {
  DEFAULT_PANE_PREFERENCES,
  type PaneArrangement,
  type PaneHandle,
  type PaneMetric,
  type PanePreferences,
} from "./pane-sizes";

type Timer = ReturnType<typeof setTimeout>;

/** Height in pixels of the page, also after a reset. */
export const STATUS_PANEL_DEFAULT = 126;

export const statusPanelState = {
  height: STATUS_PANEL_DEFAULT,
  drag: undefined as { pointerId: number; startY: number; startHeight: number } | undefined,
  /** Frame token of the pending repaint. */
  frame: undefined as number | undefined,
  installed: false,
};

/** `start` and `latest` are the pointer's coordinate along the axis, with the interface zoom in them. */
export interface PaneDrag {
  readonly id: PaneHandle;
  readonly pointerId: number;
  readonly start: number;
  latest: number;
  /** Everything else is as it was at the start: a move is counted from there, so that it never drifts. */
  readonly metric: PaneMetric;
  readonly scale: number;
  readonly mode: PaneArrangement;
  readonly prefs: PanePreferences;
  readonly stack: readonly number[];
}

export const paneSplitState = {
  installed: false,
  prefs: DEFAULT_PANE_PREFERENCES,
  /** The element that holds the panes. */
  app: undefined as HTMLElement | undefined,
  handles: new Map<PaneHandle, HTMLElement>(),
  metrics: new Map<PaneHandle, PaneMetric>(),
  drag: undefined as PaneDrag | undefined,
  /** Frame tokens: panes to be laid out, control bars to be measured. */
  frame: undefined as number | undefined,
  chromeFrame: undefined as number | undefined,
  /** Heights of the stacked studio panes. */
  stackSizes: [] as readonly number[],
  /** The score's width may have changed while it could not be engraved; the score view looks after both. */
  scorePending: false,
  scoreTimer: undefined as Timer | undefined,
};

/** Repaints the code pane and the grids at the next frame, but not while a boundary moves or a sound is due. */
export function scheduleWorkspaceRefresh(): void {
  followState.geometryDirty = true;
  followState.revealNeeded = true;
  if (isResizing() || statusPanelState.frame !== undefined) return;
  statusPanelState.frame = appRequestFrame(refreshWorkspace);
}

function refreshWorkspace(): void {
  statusPanelState.frame = undefined;
  if (isResizing()) return;
  if (!services.score.audioReadyForPaint()) {
    scheduleWorkspaceRefresh();
    return;
  }
  documentState.editor?.refresh();
  if (pianoRoll.prData && isViewVisible("pianoroll")) services.grids.renderPianoRoll();
  if (tracker.tkData && isViewVisible("tracker")) {
    tracker.tkRenderedRange.start = -1;
    services.grids.refreshTrackerViewport();
  }
}

function isResizing(): boolean {
  return paneSplitState.drag !== undefined || statusPanelState.drag !== undefined;
}
