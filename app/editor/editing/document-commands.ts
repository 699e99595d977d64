/** Commands on the open document as a whole: its identity, unsaved changes, new tunes and redrawing. */
import { TEMPLATES } from "../model/templates";
import {
  askUser,
  closeModal,
  drawView,
  events,
  finishField,
  isViewVisible,
  logDetails,
  services,
  showDiagnostics,
  showView,
  tr,
} from "../platform";
import { documentState } from "../state/document";
import { scoreLayoutState } from "../state/score-layout";
import { Velmora } from "../state/velmora";
import { musicalError } from "./musical-error";
import { getABCModel } from "./open-music";

/** "G", "F#m" and the like; empty for a text without a model. */
export function getKeyNameSafe(): string {
  try {
    const { root = "", acc = "", mode = "" } = getABCModel().ast?.getKeySignature() ?? {};
    return root + acc + mode;
  } catch {
    return "";
  }
}

/** `history` false leaves the undo history alone, as while a slider moves. */
export function markProjectDirty(history = true): void {
  Velmora.dirty = true;
  services.library.updateTuneInfo();
  events.projectDirty.fire({ isGesture: !history });
}

/** Asks about the open document. An answer that comes when another one has taken its place means no. */
export async function confirmForDocument(question: string): Promise<boolean> {
  const { session } = Velmora;
  const answer = await askUser.confirm(question);
  return answer && Velmora.session === session;
}

/** May the open document be replaced? */
export async function confirmDiscard(): Promise<boolean> {
  finishField();
  if (!Velmora.dirty) return true;
  const { revision } = Velmora;
  const answer = await confirmForDocument(
    tr("This project has unsaved changes. Export or Save to keep them. Discard changes and continue?"),
  );
  // Nobody was asked about what has been written since.
  return answer && revision === Velmora.revision;
}

/** What is typed next belongs to the tune, and not to the button that was pressed. */
export async function newTune(): Promise<void> {
  if (!(await confirmDiscard())) return;
  openUnsaved(TEMPLATES.blank.abc);
  documentState.editor?.focus();
}

/** False when there is no such template, or the open document is to stay. */
export async function loadTemplate(id: string): Promise<boolean> {
  const template = Object.entries(TEMPLATES).find(([key]) => key === id)?.[1];
  if (!template || !(await confirmDiscard())) return false;
  openUnsaved(template.abc);
  closeModal("m-templates");
  return true;
}

function openUnsaved(abc: string): void {
  services.library.loadDocument({ abc, annos: [] }, undefined, { clean: false });
}

/** Shows what the current tune's model has to say about the text. */
export function sanitizeCurrentABC(): void {
  try {
    const model = getABCModel();
    const { diagnostics } = model;
    showDiagnostics(diagnostics, model);
    logDetails(
      `Validation only: no source text was changed. ${diagnostics.length} diagnostic(s).`,
      diagnostics.length > 0 ? "warn" : "ok",
    );
  } catch (error) {
    musicalError(error);
  }
}

export function renderCurrentView(): void {
  showView();
  services.library.updateTuneInfo();
}

/** Engraves the score again, or forgets the old drawing while the score is hidden. */
export function updateVisualObjFromABC(): void {
  if (isViewVisible("score")) drawView("score");
  else scoreLayoutState.visualObj = undefined;
}

/** At once, so that the change can't end up in a document opened a moment later. */
export function saveAnnosToTune(): void {
  services.score.bindAnnotationAnchors();
  markProjectDirty();
  services.library.recordProjectHistory();
  services.library.saveRecovery();
}
