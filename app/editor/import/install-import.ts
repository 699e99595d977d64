/** Hands the imports to the page. */
import { defineCommands, provide } from "../platform";
import { audioAnalysis, checkedAnalysis } from "./audio/analysis";
import { cleanupImportedABC } from "./cleanup/clean-abc";
import { cleanCurrentEmptyVoices, reportImportCleanup } from "./cleanup/command";
import "./document-parts";
import "./refusal-texts";
import { exportMID, pageModelMidi } from "./midi/export";

export function installImport(): void {
  provide("imports", {
    cleanupImportedABC,
    reportImportCleanup,
    encodeModelMidi: pageModelMidi,
    getAnalysis: () => checkedAnalysis(audioAnalysis.held),
  });
  defineCommands({ cleanCurrentEmptyVoices, exportMID: () => exportMID() });
}
