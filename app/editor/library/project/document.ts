/** The open project as it is saved, and what of it counts as an edit. */
import { documentText, getKeyNameSafe } from "../../editing";
import { isSameData } from "../../model/encoding";
import type { DocumentIdentity, ProjectDocument } from "../../state/document";
import { type DocumentPart, documentParts, type PartField } from "./parts";

export const PROJECT_FORMAT = 2;

/** For files and records. Large values are shared with the page: nobody changes them. */
export function projectSnapshot(): ProjectDocument {
  // The key is that of the tune's model, which may have to be built.
  getKeyNameSafe();
  return knownProject();
}

/** The same in next to no time: the key is missing while the text has no model. */
export function knownProject(): ProjectDocument {
  const project: ProjectDocument = {
    application: "Velmora",
    schemaVersion: PROJECT_FORMAT,
    version: PROJECT_FORMAT,
    abc: documentText(),
  };
  for (const part of documentParts()) writePart(project, part);
  return project;
}

function writePart<Field extends PartField>(project: ProjectDocument, part: DocumentPart<Field>): void {
  const value = part.write();
  if (value !== undefined) project[part.field] = value;
}

/** The music of a state, with the settings and the current tune of now. */
export function withPresentSettings(state: ProjectDocument): ProjectDocument {
  const project = { ...state };
  for (const part of documentParts()) if (part.kind !== "music") writePart(project, part);
  return project;
}

export function identityOf(project: ProjectDocument): DocumentIdentity {
  const identity = { music: {}, setting: {} };
  for (const part of documentParts()) {
    if (part.kind !== "view") Object.assign(identity[part.kind], { [part.field]: counted(project, part) });
  }
  return identity;
}

function counted<Field extends PartField>(project: ProjectDocument, part: DocumentPart<Field>): unknown {
  const value = project[part.field];
  return part.identity ? part.identity(value) : value;
}

/** What somebody who went from one state to the other has changed; nothing for equal ones. */
export function changeBetween(
  before: DocumentIdentity,
  after: DocumentIdentity,
): "music" | "setting" | undefined {
  if (!isSameData(before.music, after.music)) return "music";
  return isSameData(before.setting, after.setting) ? undefined : "setting";
}
