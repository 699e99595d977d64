/** Music from other formats, and MIDI out again. */
export { getAnalysis } from "./audio/analysis";
export { LONGEST_RECORDING } from "./audio/decode";
export { analyzeAudio, applyAudioDraft, cancelAudio, closeAudio, openAudio } from "./audio/job";
export { cleanCurrentEmptyVoices } from "./cleanup/command";
export { importServices, installImport } from "./install-import";
export { importMIDI, readTrackConfigFromUI } from "./midi/dialog";
export { commitMidiEdit } from "./midi/edit";
export { exportMID, exportOriginalMidi } from "./midi/export";
export {
  cancelMidiImport,
  confirmMIDI,
  hydrateImportedModel,
  type MidiImportJob,
  midiImportState,
  newMidiImportJob,
  startMidiImportWorker,
  transcribeMidiFile,
} from "./midi/job";
export { MidiFile, restoreMidiJSON } from "./midi/midi-file";
export { encodeModelMidi } from "./midi/model-midi";
export { readMidi } from "./midi/read";
export { midiOfStored } from "./midi/stored-midi";
export { writeMidi } from "./midi/write";
export { confirmXML, importXML, musicXMLToABC } from "./musicxml/dialog";
export { parseMusicXML } from "./musicxml/document";
export { musicXMLToModel } from "./musicxml/model";
export { scoreText } from "./musicxml/mxl";
export * from "./tokens/durations";
export * from "./tokens/voices";
