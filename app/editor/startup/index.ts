/** How the editor starts, and the gate in front of its file dialogs. */
export { ABCFileActions, installFileActions } from "./file-actions";
export { ABCStartupDescriptions, ABCStartupMessages, ABCStartupText } from "./texts";
