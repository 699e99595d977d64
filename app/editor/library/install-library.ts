/** Hands the open document and its history to the page. */
import { defineCommands, events, type Services } from "../platform";
import { exportABC, importABC } from "./files/abc-file";
import { exportLibrary, importLibraryFile } from "./files/library-file";
import { exportOriginalAsset } from "./files/original-file";
import { exportProject, importProjectFile } from "./files/project-file";
import { share } from "./files/share";
import { followDirtyMark, followDrawing, followTyping, recordProjectHistory } from "./history/history";
import { installUndo } from "./history/undo";
import { libCtxDelete, libCtxDuplicate, libCtxOpen, libCtxRename } from "./panel/library-menu";
import { confirmRename, filterLibrary, renderLibrary, toggleLibrary } from "./panel/library-panel";
import { loadDocument } from "./project/load";
import "./project/page-parts";
import { updateTuneInfo } from "./project/tune-info";
import { hearOtherTabs } from "./store/other-tabs";
import { followEdit, followText, openRecovery, saveRecovery } from "./store/recovery";
import { saveTune } from "./store/save";

/**
 * Code elsewhere reaches the library through this object, as the history does when it calls
 * `saveRecovery` after an undo. The panel's test connects the same object.
 */
export const libraryServices: Services["library"] = {
  loadDocument,
  updateTuneInfo,
  recordProjectHistory,
  saveRecovery,
  renderLibrary,
};

/** Once, with the code pane and the score view in place. */
export function installLibrary(): void {
  // Commands wrapped in an arrow function pass on no arguments. Those with `void` also give no
  // promise back, so their callers can't wait for them to end.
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
  // Drawing can replace the annotations without an edit by the user. `followDrawing` then puts
  // them into the current entry instead of adding a step.
  events.scoreIndex.on({ name: "history", run: followDrawing });
  events.sourceChanged.on({ name: "recovery", run: followText });
  events.projectDirty.on({ name: "recovery", run: followEdit });
  // Not awaited, so undo is installed and the first history entry is made without waiting for the
  // recovery to finish.
  void openRecovery();
  installUndo();
  // What is typed while the library opens can be undone, too.
  recordProjectHistory();
  // With an id, `renderLibrary` reads just that project again and keeps the others as they were
  // read before. While the panel is closed it does nothing.
  hearOtherTabs((id) => void renderLibrary(id));
}
