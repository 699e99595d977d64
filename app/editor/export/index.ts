/** How files leave the page. */
export { dialog, field, isDialogOpen, labelNode, text } from "./dialog-frame";
export { installExport } from "./install-export";
export { ABCMaintenance, exportService } from "./maintenance";
