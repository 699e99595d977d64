/** The one gate by which musical edits reach the text, and the commands on the open document. */
export { guessChord, toggleChords } from "./chord-guess";
export { selectAllAndCopy } from "./clipboard";
export { closeContextMenus, openContextMenu } from "./context-menu";
export { musiciansAt, trackOf } from "./cursors";
export {
  confirmDiscard,
  confirmForDocument,
  getKeyNameSafe,
  loadTemplate,
  markProjectDirty,
  newTune,
  renderCurrentView,
  sanitizeCurrentABC,
  saveAnnosToTune,
  updateVisualObjFromABC,
} from "./document-commands";
export { applyHarmonize } from "./harmonize";
export { goToShownTune, insABC } from "./insert-notation";
export { editingServices, installEditing } from "./install-editing";
export {
  addVerse,
  refreshLyricsDisplay,
  renderLyricsEditor,
  saveLyricsToABC,
  syncLyricsFromABC,
  writeWords,
} from "./lyrics";
export {
  prTrackVisibility,
  restoreMixer,
  setVoiceVol,
  showTrack,
  storedMixer,
  toggleVoiceMute,
  toggleVoiceSolo,
  voiceState,
  voiceStates,
} from "./mixer";
export { movedMarks } from "./moved-marks";
export { musicalError } from "./musical-error";
export { formerPlaces, keepTracks, keepTranscription, musiciansOf } from "./musicians";
export { getNoteDisplayIndex, noteDisplayIndexes } from "./note-display-index";
export {
  buildPianoRollData,
  documentText,
  editedCopy,
  getABCModel,
  getMidiPlaybackModel,
  invalidateMusic,
  keepMidiModel,
  keepModel,
  knownABCModel,
  knownModel,
  midiToModel,
  replaceText,
  selectedModel,
  selectedTitle,
  shownTitle,
  textChanged,
} from "./open-music";
export {
  openHarmonize,
  openHelp,
  openLoopModal,
  openTemplates,
  setLoopEnd,
  setLoopStart,
  toggleAnalysis,
  toggleKaraoke,
  toggleLyrics,
  toggleLyricsDisplay,
  togglePalette,
  toggleVoices,
  USUAL_LOOP,
} from "./panels";
export {
  cancelViewRefresh,
  clearMeasureLoop,
  getMeasureCount,
  playbackScale,
  playbackSourceTime,
  playsTrackerRow,
  resetPlaybackCursor,
  resumePosition,
  setPlaybackCursorSec,
  soundingPosition,
  togglePlay,
} from "./playback-position";
export {
  commitPREdit,
  commitSourceTransaction,
  graphicalABCChanges,
  type TransactionMetadata,
} from "./source-gate";
export { chooseTempo, syncTempoFromABC } from "./tempo";
export {
  ensureTrackerAudio,
  focusTrackerInput,
  runningAudioContext,
  stopTrackerAudition,
} from "./tracker-audition";
export { applyTranspose, openTranspose } from "./transpose-command";
export {
  prAddVoice,
  prDeleteVoice,
  prOnProgramChange,
  tkAddVoice,
  tkDeleteVoice,
  tkOnProgramChange,
} from "./voice-commands";
export { shownVoiceName } from "./voice-names";
