/** Hands the imports to the page. */
import { defineCommands, events, type Services } from "../platform";
import { getAnalysis } from "./audio/analysis";
import {
  analyzeAudio,
  applyAudioDraft,
  audioState,
  cancelAudio,
  closeAudio,
  isAnalyzing,
  openAudio,
} from "./audio/job";
import { contributeAudioEntries } from "./audio/page-entries";
import { cleanupImportedABC } from "./cleanup/clean-abc";
import { cleanCurrentEmptyVoices, reportImportCleanup } from "./cleanup/command";
import "./document-parts";
import { importMIDI } from "./midi/dialog";
import { commitMidiEdit } from "./midi/edit";
import { exportMID, pageModelMidi } from "./midi/export";
import { cancelMidiImport, confirmMIDI, midiImportState, translateMidiImportStage } from "./midi/job";
import { confirmXML, importXML } from "./musicxml/dialog";

/**
 * Offers the import functions to the rest of the page as one table of services, and ties them to
 * commands and events. The table can be read without any setup, while the commands and listeners
 * exist only after installImport has run. Loading this module also defines the project's import
 * fields, through the bare import above.
 */
export const importServices: Services["imports"] = {
  cleanupImportedABC,
  reportImportCleanup,
  cancelMidiImport,
  // One running job is enough, be it MIDI or audio.
  isImporting: () => midiImportState.active !== undefined || isAnalyzing(),
  commitMidiEdit,
  encodeModelMidi: pageModelMidi,
  openAudio,
  analyzeAudio,
  applyAudioDraft,
  cancelAudio,
  closeAudio,
  audioState,
  getAnalysis,
};

export function installImport(): void {
  defineCommands({
    importMIDI,
    confirmMIDI,
    importXML,
    confirmXML,
    // Wrapped so that nothing a command is called with reaches exportMID as an argument.
    exportMID: () => exportMID(),
    cleanCurrentEmptyVoices,
  });
  contributeAudioEntries();
  events.beforeStop.on({ name: "audioAnalysis", run: cancelAudio });
  window.addEventListener("pagehide", cancelAudio);
  // The reason tells this apart from a cancelling by a newly chosen file, which passes "replaced".
  events.beforeStop.on({ name: "midiImport", run: () => cancelMidiImport("stopped") });
  document.addEventListener("velmora-language-change", translateMidiImportStage);
}
