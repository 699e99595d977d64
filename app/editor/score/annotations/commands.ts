/** Commands on the marks over the score that need nothing of their drawing. */
import { closeContextMenus, confirmForDocument, documentText, saveAnnosToTune } from "../../editing";
import { log, openModal, tr } from "../../platform";
import { annotations } from "../../state/annotations";
import { panels } from "../../state/panels";
import { isTablatureShown } from "../score-surface";
import { setViewMode } from "../view-mode";
import { duplicateSelectedAnno, ONLY_IN_SCORE, selectAnno, toggleAnnotate } from "./editing";
import { renderAnnos } from "./layer";
import { replaceAnnotations } from "./list";

/** Those of all tunes. */
export async function clearAllAnnos(): Promise<void> {
  // The count is for the question only. All marks go at once, whichever tune they belong to.
  const count = annotations.annos.length;
  if (count === 0) return;
  if (!(await confirmForDocument(tr("Delete {0} annotations?", count)))) return;
  replaceAnnotations([]);
  // This comes after the list is emptied, so that no selection points to a mark that is gone.
  selectAnno(undefined);
  renderAnnos();
  saveAnnosToTune();
}

/**
 * duplicateSelectedAnno copies the selection, so the mark of the menu has to become the selected
 * one first. Afterwards the copy is selected.
 */
export function ctxAnnoDuplicate(): void {
  closeContextMenus();
  if (annotations.ctxAnnoTargetId === undefined) return;
  selectAnno(annotations.ctxAnnoTargetId);
  duplicateSelectedAnno();
}

export function openAutoAnno(): void {
  if (!documentText().trim()) {
    log("Empty score", "err");
    return;
  }
  if (isTablatureShown()) {
    log(ONLY_IN_SCORE, "err");
    return;
  }
  // The other view modes are left before annotate mode begins.
  if (panels.viewMode !== "score") setViewMode("score");
  // toggleAnnotate flips the mode, so calling it while the mode is on would end it.
  if (!annotations.annotateMode) toggleAnnotate();
  openModal("m-auto");
}
