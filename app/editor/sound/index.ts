/** Everything that sounds: the sound bank, the synthesizer and the transport. */
export { createSynth, SampledGMSynth } from "./engine/sampled-synth";
export { ABCGM } from "./gm";
export { installSound } from "./install-sound";
export { ABCOrnaments } from "./ornament-playback";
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
