/** Hands the open document and its history to the page. */
import { redoProject, undoProject } from "../editing";
import { events, provide } from "../platform";
import type { CodeEditor } from "../state/code-editor";
import { documentState } from "../state/document";
import { HISTORY_DEPTH } from "./history/entries";
import {
  followDirtyMark,
  followTyping,
  navigateProjectHistory,
  recordProjectHistory,
} from "./history/history";
import { projectSnapshot } from "./project/document";
import { loadDocument } from "./project/load";
import "./project/page-parts";
import "./project/refusal-texts";
import { updateTuneInfo } from "./project/tune-info";

/** Once, with the code pane and the score view in place. */
export function installLibrary(): void {
  provide("library", {
    loadDocument,
    projectSnapshot,
    updateTuneInfo,
    recordProjectHistory,
    navigateProjectHistory,
  });
  events.sourceChanged.on({ name: "history", run: followTyping });
  events.projectDirty.on({ name: "history", run: followDirtyMark });
  if (documentState.editor) replaceUndo(documentState.editor);
  // What is typed while the library opens can be undone, too.
  recordProjectHistory();
}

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
    if (inputType === "historyUndo") undoProject();
    else redoProject();
  };
  editor.element.addEventListener("beforeinput", runFromMenu, { capture: true });
}
