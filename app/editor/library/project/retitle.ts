/** A project under another title, in its record and in its text. */
import { movedMarks } from "../../editing";
import { applyTextPatches, type TextPatch } from "../../model/text-patches";
import { cleanABCField } from "../../model/writer/values";
import type { ProjectDocument } from "../../state/document";

export function retitled(project: ProjectDocument, title: string): ProjectDocument {
  const { abc, annos } = project;
  const patches = [titlePatch(abc, title)];
  return {
    ...project,
    title,
    abc: applyTextPatches(abc, patches),
    ...(annos && { annos: movedMarks(annos, patches) }),
  };
}

/**
 * For the first title field, which names the whole text. A tune without one gets it below its number; a book has it in
 * front of its tunes, which keep their own.
 */
function titlePatch(abc: string, title: string): TextPatch {
  const field = `T:${cleanABCField(title)}`;
  const present = /^T:.*/m.exec(abc);
  const [number, next] = abc.matchAll(/^X:.*/gm);
  if (number && next && !(present && present.index < number.index)) {
    return { start: number.index, end: number.index, text: `${field}\n\n` };
  }
  if (present) return { start: present.index, end: present.index + present[0].length, text: field };
  if (!number) return { start: 0, end: 0, text: `${field}\n` };
  const start = number.index + number[0].length;
  return { start, end: start, text: `\n${field}` };
}
