/** Everything that sounds: the sound bank, the synthesizer and the transport. */
export { createSynth, SampledGMSynth } from "./engine/sampled-synth";
export { ABCGM } from "./gm";
export { installSound } from "./install-sound";
export { clipModelForLoop, exportLoop, type LoopExcerpt } from "./loop/excerpt";
export { installLoop } from "./loop/install-loop";
export { ABCR7 } from "./loop/labels";
export { ABCLoop, type PlaybackLoop } from "./loop/loop";
export { ABCOrnaments } from "./ornament-playback";
export { exportWAV } from "./render/export-wav";
export { type RenderedAudio, renderModelAudio } from "./render/offline";
export { clock, startProgressTimer, updateClock } from "./transport/display";
export {
  clickAt,
  startMetronomeLoop,
  startStandaloneMetronome,
  toggleMetronome,
} from "./transport/metronome";
export { play, playFromCursor, resetAudio, seekEditorTransport, stopAudio } from "./transport/play";
export { setPlaybackSource, updatePlaybackSourceUI, updateSrcBadge } from "./transport/source";
export { changeTempo, updateTempoInABC, writtenTempo } from "./transport/tempo";
