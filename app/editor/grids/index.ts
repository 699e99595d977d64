/** The piano roll and the tracker: the music as two grids in which notes are edited. */
export { commitNotes, joinVolume, type NoteEdit } from "./commit-notes";
export { ABCEfficiency, efficiencyProfileDelta, installEfficiency, makeEconomySwitch } from "./economy";
export { gridServices, installGrids } from "./install-grids";
export {
  prResetZoom,
  prSelectTrack,
  prToggleAutoScroll,
  prToggleLegend,
  prZoomBtn,
  setPianoRollFollowing,
} from "./piano-roll/legend";
export { renderPianoRoll } from "./piano-roll/piano-roll";
export { captureGridContext, matchingNotes, noteDescriptor, restoreGridContext } from "./selection";
export { countRows } from "./tracker/data";
export {
  enterTrackerNote,
  moveTrackerInput,
  setEntry as setTrackerEntry,
  setTrackerKeyboardMode,
  setTrackerStepPlayback,
  updateTrackerInputStatus,
} from "./tracker/note-input";
export { setTrackerFollowing } from "./tracker/playhead";
export { playTrackerRow } from "./tracker/row-playback";
export { ABCTrackerTools } from "./tracker/tools";
export { setTrackerStep } from "./tracker/tracker";
