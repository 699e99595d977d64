/** Everything that writes or deletes a project's record. One after another, so that none works on an old state. */
import { documentText, markProjectDirty, musicalError } from "../../editing";
import { validateTextSize } from "../../model/tune-source";
import { errorMessage, finishField, logDetails, Refusal, services } from "../../platform";
import { documentState, type OpenDocument, type ProjectDocument } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { recordProjectHistory } from "../history/history";
import { changeBetween, identityOf, knownProject, projectSnapshot } from "../project/document";
import { updateTuneInfo } from "../project/tune-info";
import { buildLibraryDB } from "./database";
import { writeLastingSetting } from "./lasting-settings";
import { dbAdd, dbDel, dbUpdate, queueSave, storageRevisions } from "./records";
import { LAST_PROJECT } from "./recovery";
import { forgetSettledCopies } from "./recovery-copies";

class RemovedRecord extends Error {
  override message = "This project was removed from the library. Export it or create a new record.";
}

/** Saves the open document as it is now. Nothing when that failed, which the user is told. */
export async function saveTune(): Promise<number | undefined> {
  const { openDocument } = documentState;
  finishField();
  try {
    validateTextSize(documentText());
    recordProjectHistory();
    const project = projectSnapshot();
    const id = await queueSave(async () => {
      await buildLibraryDB();
      return saveAs(openDocument, project);
    });
    if (openDocument === documentState.openDocument) showSaved(id);
    await services.library.renderLibrary(id);
    logDetails(`Saved and committed: ${project.title}`, "ok");
    return id;
  } catch (error) {
    musicalError(`Save failed: ${errorMessage(error)}`);
    return undefined;
  }
}

/** An earlier save may have given the document its record meanwhile. */
async function saveAs(document: OpenDocument, project: ProjectDocument): Promise<number> {
  const { libraryId } = document;
  try {
    const expected = libraryId === undefined ? 0 : (storageRevisions.get(libraryId) ?? 0);
    const { id, revision } = await dbSaveProject(project, libraryId, expected);
    storageRevisions.set(id, revision);
    document.libraryId = id;
    document.saved = identityOf(project);
    return id;
  } catch (error) {
    if (error instanceof RemovedRecord) leaveLibrary(document);
    throw error;
  }
}

/** The document is no longer in the library; its next save makes a new record. */
function leaveLibrary(document: OpenDocument): void {
  document.libraryId = undefined;
  document.saved = undefined;
  if (document === documentState.openDocument) markProjectDirty();
}

function showSaved(id: number): void {
  const { saved } = documentState.openDocument;
  Velmora.dirty = !saved || changeBetween(saved, identityOf(knownProject())) !== undefined;
  updateTuneInfo();
  writeLastingSetting(LAST_PROJECT, String(id));
  if (!Velmora.dirty) forgetSettledCopies();
}

/** Writes a new record, or replaces one that still has the expected revision. */
export async function dbSaveProject(
  project: ProjectDocument,
  id: number | undefined,
  expectedRevision: number,
): Promise<{ id: number; revision: number }> {
  if (!documentState.libDB) throw new Error("Library unavailable; export a project file");
  if (id === undefined) {
    const key = await dbAdd({ ...project, storageRevision: 1, createdAt: Date.now() });
    return { id: Number(key), revision: 1 };
  }
  const revision = expectedRevision + 1;
  const written = await dbUpdate(id, ({ storageRevision = 0, createdAt = Date.now() }) => {
    if (storageRevision !== expectedRevision) {
      throw new Refusal(
        "Another tab changed this project. Export this version before reopening; overwrite cancelled.",
      );
    }
    return { ...project, id, createdAt, storageRevision: revision };
  });
  if (!written) throw new RemovedRecord();
  return { id, revision };
}

/** An open document stays open, as unsaved work. */
export function deleteRecord(id: number): Promise<void> {
  return queueSave(async () => {
    await dbDel(id);
    storageRevisions.delete(id);
    const { openDocument } = documentState;
    if (openDocument.libraryId === id) leaveLibrary(openDocument);
  });
}

/** Gives the record as written; nothing when there is none. */
export function renameRecord(
  id: number,
  rename: (record: ProjectDocument) => ProjectDocument,
): Promise<ProjectDocument | undefined> {
  return queueSave(async () => {
    let known = 0;
    const written = await dbUpdate(id, (record) => {
      known = record.storageRevision ?? 0;
      return { ...rename(record), storageRevision: known + 1 };
    });
    // What another tab has written stays unknown to this page, or the next save would replace it unasked.
    if (written && storageRevisions.get(id) === known) storageRevisions.set(id, known + 1);
    return written;
  });
}
