/** What a note sounds like, in numbers: for whoever writes sound down instead of playing it. */
export { type Envelope, envelope, envelopeAt } from "./envelope";
export { mixFor, mixGain, type VoiceStates } from "./mix";
export { type NoteSound, noteSound } from "./note-sound";
export type { SoundSettings } from "./sample-graph";
