/** A project under another title, in its record and in its text. */
import { applyTextPatches, type TextPatch } from "../model/text-patches";
import { cleanABCField } from "../model/writer/values";
import type { ProjectDocument } from "../state/document";
import { movedMarks } from "./moved-marks";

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

/** For the first title field. A text without one gets it below its number, where the tune begins. */
function titlePatch(abc: string, title: string): TextPatch {
  const field = `T:${cleanABCField(title)}`;
  const present = /^T:.*/m.exec(abc);
  if (present) return { start: present.index, end: present.index + present[0].length, text: field };
  const number = /^X:.*/m.exec(abc);
  if (!number) return { start: 0, end: 0, text: `${field}\n` };
  const start = number.index + number[0].length;
  return { start, end: start, text: `\n${field}` };
}
