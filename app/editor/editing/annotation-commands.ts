/** Commands on the marks over the score that need nothing of their drawing. */
import { log, openModal, services, tr } from "../platform";
import { type Annotation, annotations } from "../state/annotations";
import { panels } from "../state/panels";
import { closeContextMenus } from "./context-menu";
import { confirmForDocument, saveAnnosToTune } from "./document-commands";
import { documentText } from "./open-music";

/** Percent of the annotation layer. */
const NEAREST = 2.5;

/** Those of all tunes. */
export async function clearAllAnnos(): Promise<void> {
  const count = annotations.annos.length;
  if (count === 0) return;
  if (!(await confirmForDocument(tr("Delete {0} annotations?", count)))) return;
  services.score.replaceAnnotations([]);
  services.score.selectAnno(undefined);
  services.score.renderAnnos();
  saveAnnosToTune();
}

export function ctxAnnoDuplicate(): void {
  closeContextMenus();
  if (annotations.ctxAnnoTargetId === undefined) return;
  services.score.selectAnno(annotations.ctxAnnoTargetId);
  services.score.duplicateSelectedAnno();
}

export function openAutoAnno(): void {
  if (!documentText().trim()) {
    log("Empty score", "err");
    return;
  }
  if (panels.viewMode !== "score") services.score.setViewMode("score");
  if (!annotations.annotateMode) services.score.toggleAnnotate();
  openModal("m-auto");
}

/** Keeps automatic marks from lying on each other. */
export function pushIfFree(
  list: readonly Pick<Annotation, "x" | "y">[],
  { x, y }: Pick<Annotation, "x" | "y">,
): boolean {
  return !list.some((other) => Math.abs(other.x - x) < NEAREST && Math.abs(other.y - y) < NEAREST);
}
