/** What every subsystem of the page builds on. */

export * from "../languages/languages";
export { Refusal } from "../languages/refusal";
export { type TextTable, textOf, tr } from "../languages/translate";
export type { EnglishText } from "../languages/translations";
export type { CodeEditor, Position, Selection, TextChange } from "../state/code-editor";
export * from "./commands";
export * from "./contributions";
export * from "./diagnostics";
export * from "./dialogs";
export * from "./elements";
export * from "./errors";
export * from "./events";
export * from "./frames";
export * from "./geometry";
export * from "./key-names";
export * from "./live-documents";
export * from "./localization/page-texts";
export {
  isLocalizationExcluded,
  localizationState,
  queueLocalization,
  UI_ATTRIBUTE_NAMES,
  UI_CONTENT_EXCLUSIONS,
} from "./localization/scope";
export { translateUIMessage } from "./localization/translate";
export * from "./log/log";
export { resolveStatusMessage } from "./log/summaries";
export * from "./menus";
export * from "./nodes";
export * from "./open-field";
export * from "./page-scripts";
export * from "./questions";
export type * from "./service-types";
export * from "./services";
export * from "./settings";
export * from "./views";
export * from "./visibility";
