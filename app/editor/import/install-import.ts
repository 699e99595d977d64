/** Hands the imports to the page. */
import { defineCommands, provide } from "../platform";
import { audioAnalysis, checkedAnalysis } from "./audio/analysis";
import "./document-parts";
import "./refusal-texts";
import { exportMID, pageModelMidi } from "./midi/export";

export function installImport(): void {
  provide("imports", {
    encodeModelMidi: pageModelMidi,
    getAnalysis: () => checkedAnalysis(audioAnalysis.held),
  });
  defineCommands({ exportMID: () => exportMID() });
}
