/** The score view: the engraved tune, its pages, marks and options, and what follows the music through it. */

export { runAutoAnnotate } from "./annotations/automatic";
export { getFirstVoiceNotes } from "./annotations/automatic-score";
export { drawMark } from "./annotations/draw-mark";
export {
  bindAnnotationAnchors,
  measureAnchors,
  resolveAnnotationAnchors,
  shownMarks,
  visualNoteAnchors,
} from "./annotations/drawn-anchors";
export {
  clearAutoAnnos,
  ctxAnnoCenter,
  ctxAnnoDelete,
  ctxAnnoEdit,
  deleteSelectedAnno,
  duplicateSelectedAnno,
  selectAnno,
  setAnnoTool,
  toggleAnnotate,
  updateAnnoColor,
  updateAnnoSize,
} from "./annotations/editing";
export {
  attachAnnotationHandlers,
  handleAnnoContextMenu,
  handleAnnoMouseDown,
  handleAnnoMouseMove,
  handleAnnoMouseUp,
} from "./annotations/gestures";
export { hexToRgba, renderAnnos } from "./annotations/layer";
export { replaceAnnotations } from "./annotations/list";
export { validateAnnotations } from "./annotations/record";
export { usualSheet } from "./annotations/usual-sheet";
export { remapAnnotationAnchors } from "./annotations/written-anchors";
export { buildRenderParams, displayScale, scaleScoreFonts, scoreViewportWidth } from "./engraving";
export { updateFollowControls } from "./follow/controls";
export { readABCFollowFrame, readScoreFollowFrame } from "./follow/frames";
export {
  buildPlaybackMap,
  invalidateFollowModel,
  prepareFollowForPlayback,
  refreshFollowDocument,
  restoreFollowSettings,
} from "./follow/model";
export {
  clearCurrentMarkers,
  paintFollowAt,
  revealFollowScore,
} from "./follow/paint";
export { rebuildFollowScoreIndex } from "./follow/score-index";
export {
  checkedFollowSettings,
  followProjectSettings,
  followVoiceKey,
  renumberedVoices,
} from "./follow/settings";
export {
  followVoice,
  installFollowControls,
  selectFollowVoice,
  setPlaybackSync,
  toggleFollowLock,
  togglePlaybackSync,
} from "./follow/switches";
export { anchorFreeMarks } from "./free-marks";
export { installScore, scoreServices } from "./install-score";
export { attachNoteClick, findNotePositionInABC } from "./pitch/note-heads";
export { cancelScorePitchDrag, installScorePitchInput } from "./pitch/pitch-input";
export { editSelectedScorePitch, holdSelectedNote, selectScorePitch } from "./pitch/selected-note";
export { audioReadyForPaint, startPaintLoop } from "./playback/paint-gate";
export { preparePlaybackView } from "./playback/prepare-view";
export {
  applyRenderOptions,
  changeRenderOptions,
  openRenderOptions,
  syncRenderOptionOutputs,
} from "./render-options-dialog";
export { ensureStudioScore, renderScore, workspaceScoreSignature } from "./render-score";
export { installScoreLayout, queuePaneScoreRefresh } from "./score-layout";
export { appendScorePager, renderScoreContent, requestFollowScorePage, setScorePage } from "./score-pager";
export { decorateScoreScene } from "./score-scene";
export { drawnScore } from "./score-surface";
export { blinkNoteInABC, getCursorInfo } from "./source-marks";
export { addSvg, setSize, wrapDrawing } from "./svg";
export { isGuitar, LessonInstruments } from "./tablature/instruments";
export { ABCTablature } from "./tablature/pane";
export { isTuning } from "./tablature/preferences";
export { LessonTab } from "./tablature/tab-view";
export { ABCWorkspaceReset } from "./tablature/workspace-reset";
export { numbersBetween, shownTuneIn } from "./tune-numbers";
export { updateTuneSelector } from "./tune-selector";
export { setViewMode } from "./view-mode";
