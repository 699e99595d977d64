/** The page's exports, and the object by which remote clients reach them and the import of recordings. */
import { VERSION } from "../../version";
import { services } from "../platform";
import { compactWindows } from "../shell";
import { isDialogOpen } from "./dialog-frame";
import { showExportGate } from "./gate-view";
import { saveFile } from "./save-file";
import { createExportService } from "./service";

/** Milliseconds that the dialog stays at least. */
const EXPORT_WAIT_MS = 5000;

/**
 * The service gets view, clock and saving from outside. isDialogOpen covers every dialog built on
 * the shared frame, not just the export's own.
 */
export const exportService = createExportService({
  openView: showExportGate,
  isBlocked: isDialogOpen,
  saveFile: (file, name) => services.files.run(() => saveFile(file, name)),
  // This clock never jumps when the system time is changed, so the wait can't shrink or grow.
  now: () => performance.now(),
  wait: EXPORT_WAIT_MS,
});

/**
 * These functions are called without the service before them, so they mustn't rely on `this`.
 */
export const { runExportJob: exportJob, requestExport: downloadBlob } = exportService;
const { takeExport, finishRemoteExport, inspectExport, finishGate } = exportService;

export const ABCMaintenance = Object.freeze({
  version: VERSION.display,
  runExportJob: exportJob,
  takeExport,
  finishRemoteExport,
  inspectExport,
  cancelExport: () => finishGate(false),
  // Each of these looks up services.imports when called, so the object can be built before that
  // service is there.
  openAudio: () => services.imports.openAudio(),
  analyzeAudio: () => services.imports.analyzeAudio(),
  applyAudioDraft: () => services.imports.applyAudioDraft(),
  cancelAudio: () => services.imports.cancelAudio(),
  closeAudio: () => services.imports.closeAudio(),
  getAnalysis: () => services.imports.getAnalysis(),
  // Later keys win: audioState may override `installed`, but not the three below it.
  getState: () => ({
    installed: true,
    ...services.imports.audioState(),
    exportPending: exportService.isOpen(),
    downloads: exportService.downloads(),
    compact: compactWindows.on,
  }),
});
