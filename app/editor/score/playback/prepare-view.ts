/** Brings all visible views up to date before sound starts, so that none has to be built while it plays. */
import { cancelViewRefresh, editedCopy, getNoteDisplayIndex } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { isViewVisible, Refusal, services } from "../../platform";
import { yieldPlaybackTask } from "../../platform/work-slices";
import { settleSource } from "../../shell";
import { followState } from "../../state/follow";
import type { ViewMode } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { prepareFollowForPlayback } from "../follow/model";
import { paintFollowAt } from "../follow/paint";
import { ensureStudioScore } from "../render-score";
import { showFollowedPage } from "../score-pager";

const MOST_PASSES = 10;

const VIEWS: Readonly<Record<ViewMode, () => void>> = {
  score: ensureStudioScore,
  pianoroll() {
    getNoteDisplayIndex(editedCopy());
    services.grids.renderPianoRoll();
  },
  tracker() {
    // Tracker data that exists is kept. If none can be built, the index is skipped and only the
    // drawing runs.
    tracker.tkData ??= services.grids.buildTrackerData();
    if (tracker.tkData) getNoteDisplayIndex(tracker.tkData.base);
    services.grids.renderTracker();
  },
};

/** False when the playback is no longer wanted. Fails when something keeps changing the views. */
export async function preparePlaybackView(model: MusicModel, isCurrent: () => boolean): Promise<boolean> {
  // One pass brings the source and the views up to date, lets waiting work run, then looks whether
  // that work has upset the result. Only a pass that nothing disturbed answers true.
  for (let pass = 0; pass < MOST_PASSES; pass++) {
    cancelViewRefresh();
    settleSource();
    const views = visibleViews();
    for (const view of views) VIEWS[view]();
    if (followState.playbackSyncEnabled) showStart(model);
    else followState.playbackMap = [];
    // Other tasks get their turn here, so a stop or a newly planned refresh can show up. Both
    // checks below have to come after it.
    await yieldPlaybackTask();
    if (!isCurrent()) return false;
    const isSettled = transport.viewRefreshTimer === undefined;
    // A view opened in the meantime, say "score" becoming "score,tracker", wasn't drawn in this
    // pass and calls for another.
    if (isSettled && visibleViews().join() === views.join()) return true;
  }
  throw new Refusal("View keeps changing during preparation; press Play again.");
}

function showStart(model: MusicModel): void {
  const start = transport.midiSynth?.startOffset ?? 0;
  prepareFollowForPlayback(model);
  // The index below is read after this paint. Turning to its page may draw the score anew and
  // replace what was painted, hence the second paint at the same offset.
  paintFollowAt(start);
  const first = followState.playbackMap[followState.currentPlaybackIdx];
  if (!first) return;
  showFollowedPage(first.rangeKey);
  paintFollowAt(start);
}

function visibleViews(): ViewMode[] {
  const views: readonly ViewMode[] = ["score", "pianoroll", "tracker"];
  return views.filter(isViewVisible);
}
