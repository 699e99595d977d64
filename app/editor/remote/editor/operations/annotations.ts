/** Operations on the marks of the score. */

import { documentText, getABCModel, saveAnnosToTune } from "../../../editing";
import { recordProjectHistory } from "../../../library";
import { isRecord } from "../../../model/checks";
import { isSameData } from "../../../model/encoding";
import {
  measureAnchors,
  renderAnnos,
  replaceAnnotations,
  resolveAnnotationAnchors,
  runAutoAnnotate,
  selectAnno,
  shownMarks,
  validateAnnotations,
} from "../../../score";
import { type Annotation, annotations } from "../../../state/annotations";
import { Velmora } from "../../../state/velmora";
import { fault } from "../../fault";
import { nothingDone, operation, type RemoteContext } from "../../host";
import { boolean, bounded, integer, listOf, object, shape } from "../../schema";
import { requireTune } from "./source";

/**
 * What the marks were before a change, by their identifiers.
 */
type Marks = ReadonlyMap<number, Annotation>;

/**
 * A new map for each call, so duplicate can add an entry to it without touching the marks
 * themselves.
 */
const presentMarks = () => new Map(annotations.annos.map((mark) => [mark.id, mark]));

/** `former` has what the marks were: who only changes a mark's place moves it, as by hand. */
function replaceAll(
  list: readonly unknown[],
  { preview }: RemoteContext,
  former: Marks = presentMarks(),
): object | undefined {
  // Both steps can throw, and they come before anything is changed, so a refused list leaves the
  // marks and the history as they were.
  const hung = hungOnNotes(validateAnnotations(list), former);
  if (preview) return { valid: true, annotations: hung };
  // Recorded while the old marks are still in place, so that an undo leads back to them.
  recordProjectHistory();
  replaceAnnotations(hung);
  // Those with a new anchor go to their notes first, or they would be taken for moved ones.
  resolveAnnotationAnchors();
  renderAnnos();
  saveAnnosToTune();
  return undefined;
}

/** A place without an anchor of its own is one on the drawn page. The mark hangs on the nearest note there. */
function hungOnNotes(list: readonly Annotation[], former: Marks): Annotation[] {
  // Measured once for the whole list, since nothing is drawn while the marks are gone through.
  const anchors = measureAnchors();
  const isShown = shownMarks();
  return list.map((mark) => {
    const before = former.get(mark.id);
    // Callers send the whole list, so marks that nobody touched come along. They pass before any
    // check, or one on another page or tune would block every edit.
    if (before && isSameData(mark, before)) return before;
    // An anchor counts as the client's own only if it differs from the former one. When x goes
    // from 50 to 20 and the anchor stays the same, the mark is measured again.
    const hasOwnAnchor = mark.anchor && !isSameData(mark.anchor, before?.anchor);
    // In its old place a mark keeps its old anchor, so a change of text alone works on pages that
    // aren't drawn.
    const isThere = before?.x === mark.x && before.y === mark.y && before.tuneIndex === mark.tuneIndex;
    if (hasOwnAnchor || isThere) return mark;
    if (mark.tuneIndex !== Velmora.tuneIndex) {
      // An index without a tune is refused here, before the advice to show a tune that doesn't
      // exist.
      requireTune(documentText(), mark.tuneIndex);
      throw fault("invalid_argument", `Show the mark's tune first: project.tune, index ${mark.tuneIndex}`);
    }
    // Only a mark that was there before can belong to another page; a new one goes to the page
    // that is shown.
    if (before && !isShown(before)) {
      throw fault("invalid_argument", "Show the mark's page first: abc_ui has the buttons that turn pages");
    }
    // The old anchor is taken off first. Otherwise it would remain where no note is found, and the
    // check below would miss that.
    const { anchor, ...free } = mark;
    const hung = { ...free, ...anchors.toNearest(mark) };
    // Music without notes lets a mark stay without an anchor. The refusal is for music that has
    // notes of which none is drawn.
    if (!hung.anchor && getABCModel().notes.length > 0) {
      throw fault(
        "invalid_argument",
        "Show the score first: workspace.view; score.notation in place of tablature, score.options of a chord grid",
      );
    }
    return hung;
  });
}

/** Marks without an identifier are new ones. */
function upsert(given: readonly unknown[], context: RemoteContext): object | undefined {
  // A copy, so neither a preview nor a refusal changes the present marks.
  const list: unknown[] = [...annotations.annos];
  let next = annotations.annoIdCounter;
  for (const mark of given) {
    if (!isRecord(mark)) throw fault("invalid_argument", "Invalid annotations");
    // The list grows within the loop, so a later entry with the same identifier changes the mark
    // that an earlier one added. An unknown identifier gives place -1, hence no present mark, and
    // the entry is added.
    const place = list.findIndex((known) => isRecord(known) && known.id === mark.id);
    const present = list[place];
    if (isRecord(present)) list[place] = { ...present, ...mark };
    else list.push({ id: next++, tuneIndex: Velmora.tuneIndex, ...mark });
  }
  return replaceAll(list, context);
}

function remove(
  { ids, automatic, all }: { ids?: number[]; automatic?: boolean; all?: boolean },
  context: RemoteContext,
): object | undefined {
  if (!ids && !automatic && !all) throw fault("invalid_argument", "Specify ids, automatic or all");
  // The conditions add up: a mark goes if any one of them holds for it.
  const isGone = ({ id, auto }: Annotation) => all || (automatic && auto) || ids?.includes(id);
  const kept = annotations.annos.filter((mark) => !isGone(mark));
  // A preview that removes nothing still answers with the list, not with a refusal.
  const isIdle = kept.length === annotations.annos.length && !context.preview;
  return isIdle ? nothingDone("There is no such annotation") : replaceAll(kept, context);
}

function annotation(id: number): Annotation {
  const found = annotations.annos.find((mark) => mark.id === id);
  if (!found) throw fault("not_found", "Annotation missing");
  return found;
}

function duplicate({ id, dx = 0, dy = 0 }: { id: number; dx?: number; dy?: number }, context: RemoteContext) {
  const original = annotation(id);
  const former = presentMarks();
  // One above the highest identifier in use: with marks 1 and 4 the copy is 5. The original is
  // among them, so the maximum is never taken of nothing.
  const copy = { ...original, id: Math.max(...former.keys()) + 1, x: original.x + dx, y: original.y + dy };
  // The original stands as the copy's former state. Without a shift the copy keeps its anchor, and
  // with one it is measured anew, which needs the original's page to be shown.
  return replaceAll([...annotations.annos, copy], context, former.set(copy.id, original));
}

function centre(id: number, context: RemoteContext): void {
  // The lookup comes first, because upsert would take an unknown identifier for a new mark.
  upsert([{ id: annotation(id).id, x: 50, y: 50 }], context);
  selectAnno(id);
}

/**
 * The schema asks only for objects; validateAnnotations looks at what is in them.
 */
const marks = shape({ annotations: listOf(object) }, ["annotations"]);
const one = shape({ id: integer }, ["id"]);
const distance = bounded("number", -100, 100);

export const annotationOperations = [
  operation("annotations.replace", marks, (params, context) => replaceAll(params.annotations, context), {
    hasPreview: true,
  }),
  operation("annotations.upsert", marks, (params, context) => upsert(params.annotations, context), {
    hasPreview: true,
  }),
  operation("annotations.delete", shape({ ids: listOf(integer), automatic: boolean, all: boolean }), remove, {
    hasPreview: true,
  }),
  operation("annotations.auto", shape({}), runAutoAnnotate),
  operation("annotations.duplicate", shape({ id: integer, dx: distance, dy: distance }, ["id"]), duplicate),
  operation("annotations.select", one, ({ id }) => selectAnno(annotation(id).id)),
  operation("annotations.center", one, ({ id }, context) => centre(id, context)),
];
