/** Operations on the marks of the score. */

import { saveAnnosToTune } from "../../../editing";
import { recordProjectHistory } from "../../../library";
import { isRecord } from "../../../model/checks";
import {
  ctxAnnoCenter,
  renderAnnos,
  replaceAnnotations,
  runAutoAnnotate,
  selectAnno,
  validateAnnotations,
} from "../../../score";
import { type Annotation, annotations } from "../../../state/annotations";
import { Velmora } from "../../../state/velmora";
import { fault } from "../../fault";
import { operation, type RemoteContext } from "../../host";
import { boolean, bounded, integer, listOf, object, shape } from "../../schema";

function replaceAll(list: readonly unknown[], { preview }: RemoteContext): object | undefined {
  const checked = validateAnnotations(list);
  if (preview) return { valid: true, annotations: checked };
  recordProjectHistory();
  replaceAnnotations(checked);
  renderAnnos();
  saveAnnosToTune();
  return undefined;
}

/** Marks without an identifier are new ones. */
function upsert(given: readonly unknown[], context: RemoteContext): object | undefined {
  const list: unknown[] = [...annotations.annos];
  let next = annotations.annoIdCounter;
  for (const mark of given) {
    if (!isRecord(mark)) throw fault("invalid_argument", "Invalid annotations");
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
  const isGone = ({ id, auto }: Annotation) => all || (automatic && auto) || ids?.includes(id);
  return replaceAll(
    annotations.annos.filter((mark) => !isGone(mark)),
    context,
  );
}

function annotation(id: number): Annotation {
  const found = annotations.annos.find((mark) => mark.id === id);
  if (!found) throw fault("not_found", "Annotation missing");
  return found;
}

function duplicate({ id, dx = 0, dy = 0 }: { id: number; dx?: number; dy?: number }, context: RemoteContext) {
  const { anchor, ...original } = annotation(id);
  const highest = Math.max(0, ...annotations.annos.map((mark) => mark.id));
  return upsert([{ ...original, id: highest + 1, x: original.x + dx, y: original.y + dy }], context);
}

function centre(id: number): void {
  annotations.ctxAnnoTargetId = id;
  selectAnno(id);
  ctxAnnoCenter();
}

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
  operation("annotations.center", one, ({ id }) => centre(id)),
];
