/** Annotate mode: the tools of its bar, and the menu of a mark. */
import { closeContextMenus, confirmForDocument, saveAnnosToTune } from "../../editing";
import { appElement, appQuery, appQueryAll, askUser, log, logDetails, tr } from "../../platform";
import { type Annotation, type AnnotationState, annotations } from "../../state/annotations";
import { Velmora } from "../../state/velmora";
import { isTablatureShown } from "../score-surface";
import { annotationLayer, renderAnnos } from "./layer";
import { addAnnotation, changeAnnotation, findAnnotation, removeAnnotations } from "./list";

/** Neither the tablature of strings nor the grid of drums has notes that a mark could hold on to. */
export const ONLY_IN_SCORE = "Only the score can be annotated. Set “Notation” to “Score”.";
/**
 * In percent of the layer, to the right and down: the copy of a mark at 50, 50 stands at 53, 53.
 */
const COPY_OFFSET = 3;

/**
 * Entering starts with the select tool, so that a first press on the score moves or selects and
 * makes nothing. Leaving drops the selection, which also redraws the marks.
 */
export function toggleAnnotate(): void {
  const on = !annotations.annotateMode;
  annotations.annotateMode = on;
  for (const element of [appElement("ann-btn"), appElement("annotation-toolbar"), annotationLayer()]) {
    element?.classList.toggle("active", on);
  }
  if (on) {
    logDetails("✏️ Annotation mode active", "ok");
    setAnnoTool("select", appQuery("#annotation-toolbar button"));
  } else selectAnno(undefined);
}

/** `preset` is the text that the tool places. */
export function setAnnoTool(
  tool: AnnotationState["currentAnnoTool"],
  button?: HTMLElement,
  preset?: string,
): void {
  annotations.currentAnnoTool = tool;
  // An empty preset is stored as undefined, because placeMark takes its usual text only for a
  // missing one. An empty string would count as the text, and a fingering would not get its
  // default.
  annotations.currentAnnoData = preset || undefined;
  for (const other of appQueryAll("#annotation-toolbar button")) other.classList.remove("active");
  button?.classList.add("active");
  // The tool is chosen all the same; this only warns.
  if (isTablatureShown()) log(ONLY_IN_SCORE, "warn");
}

/**
 * Redraws in every case, so callers that end with it need no renderAnnos. With no mark selected,
 * the inputs for colour and size keep their last values, and the next new mark takes them from
 * there.
 */
export function selectAnno(id: number | undefined): void {
  annotations.selectedAnnoId = id;
  const selected = findAnnotation(id);
  if (selected) showProperties(selected);
  renderAnnos();
}

function showProperties({ color, size }: Annotation): void {
  const colorInput = appElement("anno-color", "input");
  const sizeInput = appElement("anno-size", "input");
  if (colorInput) colorInput.value = color;
  if (sizeInput) sizeInput.value = String(size);
}

/**
 * These inputs serve two ends: they show the properties of the selected mark, and they hold those
 * of the next mark that is placed.
 */
export const colorInputValue = () => appElement("anno-color", "input")?.value ?? "";
export const sizeInputValue = () => appElement("anno-size", "input")?.value ?? "";

export function updateAnnoColor(): void {
  changeSelected({ color: colorInputValue() });
}

export function updateAnnoSize(): void {
  changeSelected({ size: Number.parseInt(sizeInputValue(), 10) });
}

/**
 * Does nothing without a selected mark, so the inputs can be set beforehand for new marks.
 */
function changeSelected(changes: Partial<Annotation>): void {
  const selected = findAnnotation(annotations.selectedAnnoId);
  if (!selected) return;
  changeAnnotation(selected.id, changes);
  // The list may have held the value within its bounds.
  selectAnno(selected.id);
  saveAnnosToTune();
}

export function deleteSelectedAnno(): void {
  if (annotations.selectedAnnoId !== undefined) deleteAnnotation(annotations.selectedAnnoId);
}

export function deleteAnnotation(deleted: number): void {
  // Nothing is redrawn or saved for a mark that is no longer in the list.
  if (!findAnnotation(deleted)) return;
  removeAnnotations(({ id }) => id === deleted);
  renderAnnos();
  saveAnnosToTune();
}

export function duplicateSelectedAnno(): void {
  const original = findAnnotation(annotations.selectedAnnoId);
  if (!original) return;
  // Held at the edge of the layer: from 99 the copy goes to 100, not to 102.
  const x = Math.min(100, original.x + COPY_OFFSET);
  const y = Math.min(100, original.y + COPY_OFFSET);
  const copy = addAnnotation({ ...original, x, y });
  // Where the list gives back no copy, the original stays selected and nothing is saved.
  if (!copy) return;
  selectAnno(copy.id);
  saveAnnosToTune();
}

/** Those of all tunes; the user's own marks stay. */
export async function clearAutoAnnos(): Promise<void> {
  const count = annotations.annos.filter(({ auto }) => auto).length;
  if (count === 0) {
    log("No auto annotations", "warn");
    return;
  }
  if (!(await confirmForDocument(tr("Delete {0} automatic annotations?", count)))) return;
  // Filters anew instead of using what was counted, since the list may have changed while the
  // question was open.
  removeAnnotations(({ auto }) => auto);
  renderAnnos();
  saveAnnosToTune();
  logDetails("🗑 Auto annotations deleted", "ok");
}

export async function ctxAnnoEdit(): Promise<void> {
  closeContextMenus();
  const target = findAnnotation(annotations.ctxAnnoTargetId);
  if (!target) return;
  // Taken before the prompt, to be compared with the session at the time of the answer.
  const { session } = Velmora;
  const text = await askUser.prompt(tr("Text"), target.text);
  // The answer counts only if the session is the same and the mark still exists, as both can
  // change during the prompt. An empty answer is not a cancelled one: it passes and is handed on
  // as the new text.
  if (text === undefined || session !== Velmora.session || !findAnnotation(target.id)) return;
  changeAnnotation(target.id, { text });
  renderAnnos();
  saveAnnosToTune();
}

export function ctxAnnoCenter(): void {
  closeContextMenus();
  const target = findAnnotation(annotations.ctxAnnoTargetId);
  if (!target) return;
  // Percent of the layer, so this is the middle of the whole drawing, not of the part in view.
  changeAnnotation(target.id, { x: 50, y: 50 });
  renderAnnos();
  saveAnnosToTune();
}

export function ctxAnnoDelete(): void {
  closeContextMenus();
  const { ctxAnnoTargetId: target } = annotations;
  if (target === undefined) return;
  deleteAnnotation(target);
  // Forgets the target, so that the other commands of the menu find none until it is opened on a
  // mark again.
  annotations.ctxAnnoTargetId = undefined;
}
