/** The way in for every project that comes from outside. */
import { Refusal } from "../../languages/refusal";
import { isRecord } from "../../model/checks";
import { validateABCText, validateTextSize } from "../../model/tune-source";
import type { ProjectDocument } from "../../state/document";
import { PROJECT_FORMAT } from "./document";
import { type DocumentPart, documentParts, type PartField } from "./parts";

export interface ValidationOptions {
  /**
   * "stored": this application wrote the project. It stores any text, so it must take any back; whoever draws the music
   * tells what is wrong with it.
   */
  text?: "stored" | undefined;
}

/** A normalised copy. Throws a sentence for the user. Unknown fields stay. */
export function validateProject(data: unknown, { text }: ValidationOptions = {}): ProjectDocument {
  if (!isRecord(data)) throw new Refusal("Project must be an object");
  if (Number(data.version) > PROJECT_FORMAT || Number(data.schemaVersion) > PROJECT_FORMAT) {
    throw new Refusal("Newer project format; not opened to avoid data loss");
  }
  const { abc } = data;
  if (text === "stored") validateTextSize(abc);
  else validateABCText(abc);
  const project: ProjectDocument = { ...data, abc, schemaVersion: PROJECT_FORMAT };
  for (const part of documentParts()) checkPart(project, data, part);
  return project;
}

/** For a caller who has checked the music already: only what was read from a recording is looked at. */
export function vouchedProject(project: ProjectDocument): ProjectDocument {
  const copy = { ...project };
  for (const part of documentParts())
    if (part.field === "audioAnalysis") checkPart(copy, { ...project }, part);
  return copy;
}

function checkPart<Field extends PartField>(
  project: ProjectDocument,
  given: Readonly<Record<string, unknown>>,
  part: DocumentPart<Field>,
): void {
  if (!part.check) return;
  const value = part.check(given[part.field], given);
  if (value === undefined) delete project[part.field];
  else project[part.field] = value;
}
