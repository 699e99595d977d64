/** What sounds in any page, the editor's or not: it needs an audio context and a bank, nothing else. */
export { type BankNote, prewarm } from "../bank/note-samples";
export type { SampleRegion, SoundBank } from "../bank/sound-bank";
export type { SoundSettings } from "../engine/sample-graph";
export { type NoteHandle, withSampleVoices } from "../engine/sample-voices";
export { SynthGraph } from "../engine/synth-graph";
export { OrnamentLocales } from "../texts/ornaments";
