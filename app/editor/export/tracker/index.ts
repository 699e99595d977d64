/** The music as ProTracker MOD and XM modules. */
export { installModExport } from "./mod-dialog";
export { exportMOD } from "./mod-export";
export { LONGEST_MOD_MIX } from "./mod-rendered";
export {
  ABCMOD,
  ABCMODCore,
  ABCMODNative,
  ABCTrackerComposite,
  ABCTrackerPlan,
  ABCTrackerSimple,
  ABCTrackerTech,
  ABCXM,
  ABCXMCore,
  ABCXMNative,
  ABCXMRendered,
} from "./published";
export { installXmExport } from "./xm-dialog";
export { exportXM } from "./xm-export";
export { LONGEST_XM } from "./xm-rendered";
