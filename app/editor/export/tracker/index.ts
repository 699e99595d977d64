/** The music as ProTracker MOD and XM modules. */
export { installModExport } from "./mod-dialog";
export { exportMOD } from "./mod-export";
export { ABCMOD, ABCMODCore, ABCMODNative, ABCTrackerSimple } from "./published";
