/** The page shell: its core and what only later subsystems use. */
export { createCodeEditor } from "./code-editor";
export * from "./core";
export { cancelPendingRedraw, cancelPendingSave, settleSource } from "./source-change";
