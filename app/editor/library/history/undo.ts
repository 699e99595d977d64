/** Undo and redo for the whole page: their commands, keys and texts, and the buttons of the front panel. */
import {
  appListen,
  appQuery,
  defineCommands,
  efficiencyAttribute,
  eventElement,
  events,
  isCommandKey,
  keyName,
  tr,
} from "../../platform";
import type { CodeEditor } from "../../state/code-editor";
import { documentState } from "../../state/document";
import { HISTORY_DEPTH } from "./entries";
import { historyState, redoProject, undoProject } from "./history";

/** Once, with the code pane in place. */
export function installUndo(): void {
  defineCommands({ undoProject, redoProject });
  if (documentState.editor) replaceUndo(documentState.editor);
  appListen("keydown", runByKey, true);
  events.historyChanged.on({ name: "frontPanel", run: showButtons });
  document.addEventListener("velmora-language-change", showButtons);
  // Who works in a view goes on there with the keyboard.
  for (const { hook } of BUTTONS) {
    buttonOf(hook)?.addEventListener("mousedown", (event) => event.preventDefault());
  }
  showButtons();
}

// ---------------------------------------------------------------- the code pane

/** The pane's own history knows nothing of the other views: the project's takes its place. */
function replaceUndo(editor: CodeEditor): void {
  editor.setUndoDepth(HISTORY_DEPTH);
  editor.addKeys({
    "Ctrl-Z": undoProject,
    "Cmd-Z": undoProject,
    "Ctrl-Y": redoProject,
    "Cmd-Y": redoProject,
    "Ctrl-Shift-Z": redoProject,
    "Cmd-Shift-Z": redoProject,
  });
  // The browser's own menu.
  const runFromMenu = (event: InputEvent) => {
    const { inputType } = event;
    if (inputType !== "historyUndo" && inputType !== "historyRedo") return;
    event.preventDefault();
    event.stopPropagation();
    // Where a field has nothing left to undo, the browser turns to this text.
    if (!editor.element.matches(":focus-within")) return;
    if (inputType === "historyUndo") undoProject();
    else redoProject();
  };
  editor.element.addEventListener("beforeinput", runFromMenu, { capture: true });
}

// ---------------------------------------------------------------- the rest of the page

/** What is typed there is undone there. */
const TYPING = 'input:not([type="range"], [type="checkbox"]), textarea, [contenteditable="true"]';

/** Ahead of the views' own keys, and also right after a click on the button or list that is to be undone. */
function runByKey(event: KeyboardEvent): void {
  const run = KEYS.get(keyName(event));
  if (!run || !isCommandKey(event) || eventElement(event)?.closest(TYPING)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  // Holding a key acts once.
  if (!event.repeat) run();
}

// ---------------------------------------------------------------- what buttons say

/** Keys are named as the help shows them. */
export const HISTORY_STEPS = {
  undo: { text: "Undo last change", key: "Ctrl+Z", run: undoProject },
  redo: { text: "Redo last undone change", key: "Ctrl+Y", otherKey: "Ctrl+Shift+Z", run: redoProject },
} as const;

const { undo, redo } = HISTORY_STEPS;
const KEYS: ReadonlyMap<string, () => unknown> = new Map([
  [undo.key, undo.run],
  [redo.key, redo.run],
  [redo.otherKey, redo.run],
]);

/** "Undo last change (2/5) · Ctrl+Z". */
export function historyStepTitle(step: keyof typeof HISTORY_STEPS): string {
  const { text, key } = HISTORY_STEPS[step];
  return `${tr(text)} (${historyState()[step]}/${HISTORY_DEPTH}) · ${key}`;
}

const BUTTONS = [
  { hook: "hook-22", step: "undo" },
  { hook: "hook-23", step: "redo" },
] as const;

const buttonOf = (hook: string) => appQuery<HTMLButtonElement>(`[data-hook="${hook}"]`);

function showButtons(): void {
  const state = historyState();
  for (const { hook, step } of BUTTONS) {
    const button = buttonOf(hook);
    if (!button) continue;
    const isOff = state[step] === 0;
    if (button.disabled !== isOff) button.disabled = isOff;
    const title = historyStepTitle(step);
    efficiencyAttribute(button, "title", title);
    efficiencyAttribute(button, "aria-label", title);
  }
}
