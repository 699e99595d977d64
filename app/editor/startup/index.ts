/** What the editor opens and how it starts, its startup console, and the gate in front of its file dialogs. */
export { ABCFileActions, fileActionServices, installFileActions } from "./file-actions";
export {
  ABCLaunch,
  ABCLaunchCore,
  installStartup,
  launchServices,
  runInitialOptions,
  skipRestore,
} from "./launch";
export { ABCStartupDescriptions, ABCStartupMessages, ABCStartupText } from "./texts";
