/** The open document as a project: saved form, loading, undo. */
export { captureContext, type NavigationContext, restoreContext } from "./history/context";
export {
  historyState,
  navigateProjectHistory,
  recordProjectHistory,
  setEntryContexts,
} from "./history/history";
export { installLibrary } from "./install-library";
export { base64ToBytes, storedBase64 } from "./project/base64";
export { projectSnapshot } from "./project/document";
export { loadDocument } from "./project/load";
export { type DocumentPart, defineDocumentPart, documentParts } from "./project/parts";
export { updateTuneInfo } from "./project/tune-info";
export { validateProject } from "./project/validate";
