/** What every subsystem may use of the page shell. Imports only shared files and the state records. */
export type { CodeEditor, Position, Selection, TextChange } from "./code-editor";
export * from "./commands";
export * from "./contributions";
export * from "./dialogs";
export * from "./documents";
export * from "./elements";
export * from "./errors";
export * from "./events";
export * from "./frames";
export * from "./geometry";
export { consoleLogState, type LogKind, log, setLogFilter } from "./log/entries";
export * from "./menus";
export * from "./nodes";
export * from "./services";
export * from "./settings";
export * from "./views";
export * from "./workspace/visibility";
