/** Everything that sounds: the sound bank, the synthesizer and the transport. */
export {
  type AuditionNote,
  auditionGraphicalDestination,
  beginGraphicalAuditionGesture,
  cancelGraphicalAudition,
  graphicalAuditionNotes,
  playNoteWithABC,
  requestGraphicalAudition,
} from "./audition";
export { ABCGraphicAudition, cancelGraphicalMouseDrag, installAudition } from "./audition-gestures";
export { startDictation, stopDictation } from "./dictation";
export type { PlaybackEvent } from "./engine/events";
export { mixFor, mixGain } from "./engine/mix";
export { createSynth, SampledGMSynth } from "./engine/sampled-synth";
export { ABCGM, fetchSoundBank } from "./gm";
export { installSound, transportServices } from "./install-sound";
export { auditionTrackerKey, releaseTrackerKey } from "./key-audition";
export { clipModelForLoop, exportLoop, type LoopExcerpt } from "./loop/excerpt";
export { installLoop } from "./loop/install-loop";
export { ABCR7 } from "./loop/labels";
export { ABCLoop, type PlaybackLoop } from "./loop/loop";
export { ABCOrnaments } from "./ornament-playback";
export { bankLicence, installBankCredits } from "./panels/bank-credits";
export { installFlatMenus } from "./panels/flat-menu";
export { ABCOrnamentControls } from "./panels/ornament-switch";
export { installSoundSettings } from "./panels/sound-settings";
export { renderVoicePanel } from "./panels/voice-panel";
export { exportWAV } from "./render/export-wav";
export {
  LONGEST_RENDERING,
  type RenderedAudio,
  type RenderRequest,
  renderModelAudio,
} from "./render/offline";
export { OrnamentLocales } from "./texts";
export { clock, startProgressTimer, updateClock } from "./transport/display";
export { drumsAreOn } from "./transport/drums";
export {
  clickAt,
  setMetronome,
  startMetronomeLoop,
  startStandaloneMetronome,
  toggleMetronome,
} from "./transport/metronome";
export { play, playFromCursor, resetAudio, seekEditorTransport, stopAudio } from "./transport/play";
export { setPlaybackSource, updatePlaybackSourceUI, updateSrcBadge } from "./transport/source";
export { changeTempo, updateTempoInABC } from "./transport/tempo";
export { writtenTempo } from "./transport/written-tempo";
export { audioBufferToWav, audioBufferToWavAsync } from "./wav";
