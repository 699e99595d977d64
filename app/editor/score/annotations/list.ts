/** The marks of the open document. Every mark enters the list here, so that the list can always be saved and opened. */
import { log } from "../../platform";
import { type Annotation, annotations } from "../../state/annotations";
import { shownTune } from "../tune-selector";
import { type AnnotationDraft, MOST_ANNOTATIONS, storableAnnotation } from "./record";
import type { Gap } from "./typed-changes";

/** Where the notes of marks stood, while those are taken away. Nothing of it is saved. */
const gaps = new WeakMap<Annotation, Gap>();

export const gapOf = (annotation: Annotation): Gap | undefined => gaps.get(annotation);

export function inGap(annotation: Annotation, gap: Gap): Annotation {
  gaps.set(annotation, gap);
  return annotation;
}

/** What takes the place of a record waits where that did, unless it knows better. */
function inPlaceOf(former: Annotation, next: Annotation): Annotation {
  const gap = gapOf(next) ?? gapOf(former);
  return gap ? inGap(next, gap) : next;
}

export function findAnnotation(id: number | undefined): Annotation | undefined {
  return id === undefined ? undefined : annotations.annos.find((annotation) => annotation.id === id);
}

let replacements = 0;

/** How many lists have come in the place of another: marks that are drawn may be those of the former one. */
export const annotationReplacements = (): number => replacements;

/** Puts another list in the place of this one, as for another document or an earlier state. */
export function replaceAnnotations(list: readonly Annotation[]): void {
  replacements += 1;
  keep(list.map((annotation) => inPlaceOf(annotation, storableAnnotation(annotation, annotation.tuneIndex))));
  annotations.annoIdCounter = annotations.annos.reduce((next, { id }) => Math.max(next, id + 1), 1);
}

/** Nothing when the list is full. */
export function addAnnotation(draft: Omit<AnnotationDraft, "id">): Annotation | undefined {
  if (annotations.annos.length >= MOST_ANNOTATIONS) {
    log("Invalid annotations", "err");
    return undefined;
  }
  const added = storableAnnotation({ ...draft, id: annotations.annoIdCounter }, shownTune());
  annotations.annoIdCounter += 1;
  annotations.annos = [...annotations.annos, added];
  return added;
}

/** Records are replaced, never written to: saved states may still hold them. */
export function changeAnnotations(change: (annotation: Annotation) => Annotation): void {
  annotations.annos = annotations.annos.map((annotation) => inPlaceOf(annotation, change(annotation)));
}

export function changeAnnotation(id: number, changes: Partial<AnnotationDraft>): void {
  changeAnnotations((annotation) =>
    annotation.id === id
      ? storableAnnotation({ ...annotation, ...changes }, annotation.tuneIndex)
      : annotation,
  );
}

export function removeAnnotations(isRemoved: (annotation: Annotation) => boolean): void {
  keep(annotations.annos.filter((annotation) => !isRemoved(annotation)));
}

/** A mark that has gone is neither selected nor the target of the menu: its number may be given anew. */
function keep(list: Annotation[]): void {
  annotations.annos = list;
  if (!findAnnotation(annotations.selectedAnnoId)) annotations.selectedAnnoId = undefined;
  if (!findAnnotation(annotations.ctxAnnoTargetId)) annotations.ctxAnnoTargetId = undefined;
}
