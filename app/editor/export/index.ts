/** How files leave the page. */
export { dialog, field, isDialogOpen, labelNode, text } from "./dialog-frame";
export { exportServices, installExport } from "./install-export";
export { ABCMaintenance, downloadBlob, exportJob, exportService } from "./maintenance";
export { STAGES } from "./messages/stages";
export { yue2Texts } from "./messages/yue2";
export { exportPDF } from "./pdf/pdf-export";
export { createExportScene, type ExportScene, validateScoreExportGeometry } from "./score/scene";
export { exportSVG } from "./score/svg-export";
export { serializeSVGFile } from "./score/svg-text";
export * from "./tracker";
export { ABCYuE2Core } from "./yue2/convert";
export { ABCYuE2 } from "./yue2/install-yue2";
