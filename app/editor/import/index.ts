/** Music from other formats, and MIDI out again. */
export { installImport } from "./install-import";
export { exportMID, exportOriginalMidi } from "./midi/export";
export { MidiFile, MidiTrack, restoreMidiJSON } from "./midi/midi-file";
export { encodeModelMidi } from "./midi/model-midi";
export { readMidi } from "./midi/read";
export { writeMidi } from "./midi/write";
