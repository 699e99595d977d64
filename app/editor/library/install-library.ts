/** Hands the open document and its history to the page. */
import { redoProject, undoProject } from "../editing";
import { defineCommands, events, type Services } from "../platform";
import type { CodeEditor } from "../state/code-editor";
import { documentState } from "../state/document";
import { exportABC, importABC } from "./files/abc-file";
import { exportLibrary, importLibraryFile } from "./files/library-file";
import { exportOriginalAsset } from "./files/original-file";
import { exportProject, importProjectFile } from "./files/project-file";
import { share } from "./files/share";
import { HISTORY_DEPTH } from "./history/entries";
import {
  followDirtyMark,
  followDrawing,
  followTyping,
  navigateProjectHistory,
  recordProjectHistory,
} from "./history/history";
import { libCtxDelete, libCtxDuplicate, libCtxOpen, libCtxRename } from "./panel/library-menu";
import { confirmRename, filterLibrary, renderLibrary, toggleLibrary } from "./panel/library-panel";
import { projectSnapshot } from "./project/document";
import { loadDocument } from "./project/load";
import "./project/page-parts";
import "./project/refusal-texts";
import { updateTuneInfo } from "./project/tune-info";
import { buildLibraryDB } from "./store/database";
import {
  followEdit,
  followText,
  loadLastTune,
  openRecovery,
  saveRecovery,
  startUpEnded,
} from "./store/recovery";
import { saveTune } from "./store/save";
import "./texts";

export const libraryServices: Services["library"] = {
  loadDocument,
  projectSnapshot,
  updateTuneInfo,
  recordProjectHistory,
  navigateProjectHistory,
  buildLibraryDB,
  saveRecovery,
  loadLastTune,
  startUpEnded,
  renderLibrary,
};

/** Once, with the code pane and the score view in place. */
export function installLibrary(): void {
  defineCommands({
    saveTune: () => void saveTune(),
    toggleLibrary,
    // Typing in the search field.
    renderLibrary: filterLibrary,
    confirmRename,
    libCtxOpen,
    libCtxRename,
    libCtxDuplicate,
    libCtxDelete,
    share,
    exportABC: () => void exportABC(),
    importABC,
    exportProject: () => void exportProject(),
    importProjectFile: () => importProjectFile(),
    exportLibrary: () => void exportLibrary(),
    importLibraryFile: () => importLibraryFile(),
    exportOriginalAsset: () => void exportOriginalAsset(),
  });
  events.sourceChanged.on({ name: "history", run: followTyping });
  events.projectDirty.on({ name: "history", run: followDirtyMark });
  events.scoreIndex.on({ name: "history", run: followDrawing });
  events.sourceChanged.on({ name: "recovery", run: followText });
  events.projectDirty.on({ name: "recovery", run: followEdit });
  void openRecovery();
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
    // Where a field has nothing left to undo, the browser turns to this text.
    if (!editor.element.matches(":focus-within")) return;
    if (inputType === "historyUndo") undoProject();
    else redoProject();
  };
  editor.element.addEventListener("beforeinput", runFromMenu, { capture: true });
}
