/** Hands the score view to the page: its drawing, operations, commands and listeners. */

import { defineCommands, defineView, events, type Services } from "../platform";
import { runAutoAnnotate } from "./annotations/automatic";
import { clearAllAnnos, ctxAnnoDuplicate, openAutoAnno } from "./annotations/commands";
import { bindAnnotationAnchors, followDrawnText } from "./annotations/drawn-anchors";
import {
  clearAutoAnnos,
  ctxAnnoCenter,
  ctxAnnoDelete,
  ctxAnnoEdit,
  deleteSelectedAnno,
  duplicateSelectedAnno,
  setAnnoTool,
  toggleAnnotate,
  updateAnnoColor,
  updateAnnoSize,
} from "./annotations/editing";
import { replaceAnnotations } from "./annotations/list";
import {
  followSourceChange,
  followTuneNumbers,
  remapAnnotationAnchors,
  settleAnchors,
} from "./annotations/written-anchors";
import { updateFollowControls } from "./follow/controls";
import { followTuneVoices, invalidateFollowModel, refreshFollowDocument } from "./follow/model";
import { showCursorMeasure } from "./follow/paint";
import { followPlayback, stopFollowing } from "./follow/playback";
import { installFollowControls, togglePlaybackSync } from "./follow/switches";
import { nameHeads } from "./pitch/note-heads";
import { installScorePitchInput } from "./pitch/pitch-input";
import { selectScorePitch } from "./pitch/selected-note";
import { audioReadyForPaint } from "./playback/paint-gate";
import { applyRenderOptions, installRenderOptions, openRenderOptions } from "./render-options-dialog";
import { refreshScore, renderScore } from "./render-score";
import { holdScoreRefresh, installScoreLayout, queuePaneScoreRefresh } from "./score-layout";
import { installScorePager } from "./score-pager";
import { followDrawnTune, showScoreSurface } from "./score-surface";
import { followChangedPlace, followOpenedTune } from "./shown-pages";
import { clearBlinkMark } from "./source-marks";
import { followTablature, installTablature } from "./tablature/pane";
import { installWorkspaceReset } from "./tablature/workspace-reset";
import { followTunes, shownTuneIn } from "./tune-numbers";
import { selectTune, updateTuneSelector } from "./tune-selector";
import { setViewMode } from "./view-mode";

/**
 * What other parts may call of the score view. The type ties this list to the declared services,
 * so a member that is dropped or renamed here fails to compile. installScorePitchInput is only
 * offered here and isn't called by installScore: it needs the paper element and does nothing when
 * that isn't found.
 */
export const scoreServices: Services["score"] = {
  updateTuneSelector,
  refreshFollowDocument,
  updateFollowControls,
  audioReadyForPaint,
  holdScoreRefresh,
  queuePaneScoreRefresh,
  installScorePitchInput,
  selectScorePitch,
  replaceAnnotations,
  bindAnnotationAnchors,
  remapAnnotationAnchors,
  shownTuneIn,
};

/** Once, with the code pane in place. */
export function installScore(): void {
  defineView("score", {
    draw: renderScore,
    refresh: refreshScore,
    // Starting takes two calls, one for the playback in the score and one for the tablature.
    startMoving() {
      followPlayback();
      followTablature();
    },
    stopMoving: stopFollowing,
  });
  // The shorthand makes each function's name the name of its command, so renaming a function here
  // also renames the command.
  defineCommands({
    selectTune,
    setViewMode,
    togglePlaybackSync,
    openRenderOptions,
    applyRenderOptions,
    toggleAnnotate,
    setAnnoTool,
    updateAnnoColor,
    updateAnnoSize,
    deleteSelectedAnno,
    duplicateSelectedAnno,
    clearAutoAnnos,
    clearAllAnnos,
    openAutoAnno,
    ctxAnnoEdit,
    ctxAnnoDuplicate,
    ctxAnnoCenter,
    ctxAnnoDelete,
    runAutoAnnotate,
  });
  // Every subscription carries a name, and no name comes twice on the same event. Keep it so when
  // adding one; the same name on different events, as with "annotationAnchors", is in use.
  events.sourceChanged.on({ name: "tuneNumbers", run: followTunes });
  events.tunesNumbered.on({ name: "annotations", run: followTuneNumbers });
  events.tunesNumbered.on({
    name: "score",
    // One subscription for both, so that their order is fixed: the drawn tune is followed before
    // the opened one, with the same list of tunes.
    run(tunes) {
      followDrawnTune(tunes);
      followOpenedTune(tunes);
    },
  });
  events.tunesNumbered.on({ name: "follow", run: followTuneVoices });
  events.sourceChanged.on({
    name: "annotationAnchors",
    // Both get the same change, the drawn text first and the written anchors after it.
    run(change) {
      followDrawnText(change);
      followSourceChange(change);
    },
  });
  events.viewShown.on({ name: "annotationAnchors", run: settleAnchors });
  // The follow model hangs on changes of the music, not on every change of the source.
  events.musicChanged.on({ name: "follow", run: invalidateFollowModel });
  events.sourceChanged.on({ name: "scorePages", run: followChangedPlace });
  events.workspaceChanged.on({ name: "scoreSurface", run: showScoreSurface });
  // The cursor's measure is brought up to date by one handler on three occasions: when a view is
  // shown, when playback stops and on cursor events.
  for (const event of [events.viewShown, events.stopped, events.cursor]) {
    event.on({ name: "measure", run: showCursorMeasure });
  }
  events.viewMode.on({ name: "blinkMark", run: clearBlinkMark });
  events.stopped.on({ name: "scoreRefresh", run: queuePaneScoreRefresh });
  // The label of a head contains translated words, and the page's translation leaves the score
  // out. This renames the heads that are bound now; those of a later engraving get their label
  // when they are marked.
  document.addEventListener("velmora-language-change", nameHeads);
  installRenderOptions();
  installScoreLayout();
  installScorePager();
  installFollowControls();
  installTablature();
  installWorkspaceReset();
}
