/** The open document as a project: saved form, loading, undo. */

export { exportABC, importABC } from "./files/abc-file";
export { exportLibrary, importLibraryFile } from "./files/library-file";
export { exportOriginalAsset } from "./files/original-file";
export { type FileChoice, pickFile, takeFile } from "./files/pick-file";
export { exportProject, importProjectFile, MOST_JSON_BYTES } from "./files/project-file";
export { LONGEST_LINK, share, shareLink } from "./files/share";
export { captureContext, type NavigationContext, restoreContext } from "./history/context";
export { HISTORY_DEPTH } from "./history/entries";
export {
  historyState,
  recordProjectHistory,
  redoProject,
  setEntryContexts,
  undoProject,
} from "./history/history";
export { HISTORY_STEPS, historyStepTitle } from "./history/undo";
export { installLibrary, libraryServices } from "./install-library";
export { openTuneFromLib, renderLibrary } from "./panel/library-panel";
export { base64ToBytes, storedBase64 } from "./project/base64";
export { projectSnapshot } from "./project/document";
export { loadDocument } from "./project/load";
export { type DocumentPart, defineDocumentPart, documentParts } from "./project/parts";
export { updateTuneInfo } from "./project/tune-info";
export { validateProject } from "./project/validate";
export { buildLibraryDB, dbRequest } from "./store/database";
export { dbAll, dbGet, duplicateRecord } from "./store/records";
export { loadLastTune, saveRecovery, startUpEnded } from "./store/recovery";
export { clearRecovery } from "./store/recovery-copies";
export { renameProject } from "./store/rename";
export { deleteRecord, saveTune } from "./store/save";
