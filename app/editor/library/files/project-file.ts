/** The open project as a file. */
import { confirmDiscard, documentText, musicalError } from "../../editing";
import { safeFilename } from "../../model/text";
import { validateTextSize } from "../../model/tune-source";
import {
  type EnglishText,
  type ExportJob,
  errorMessage,
  logDetails,
  Refusal,
  services,
} from "../../platform";
import { projectSnapshot } from "../project/document";
import { loadDocument } from "../project/load";
import { validateProject } from "../project/validate";
import { type FileChoice, pickFile, takeFile } from "./pick-file";

const FULL = "Project exceeds 100 MiB";
/** Bytes of the longest JSON file that is read, and so of the longest that is written. */
export const MOST_JSON_BYTES = 100 * 1024 * 1024;

/** Without a job it starts one. */
export async function exportProject(job?: ExportJob): Promise<Blob | false> {
  const { exports, files } = services;
  if (!job) return files.run(() => exports.exportJob("project.velmora.json", exportProject));
  job.report("projectWrite");
  await job.yield();
  validateTextSize(documentText());
  const project = projectSnapshot();
  const file = await readableFile((indent) => [JSON.stringify(project, null, indent)], FULL);
  void exports.downloadBlob(file, safeFilename(project.title, ".velmora.json"), job);
  logDetails("Project exported: ABC, working MIDI, originals, annotations and settings.", "ok");
  return file;
}

/** Indented for readers where that fits; never longer than what can be imported again. */
export async function readableFile(
  write: (indent?: number) => BlobPart[] | Promise<BlobPart[]>,
  tooLong: EnglishText,
): Promise<Blob> {
  const type = "application/json";
  const indented = new Blob(await write(2), { type });
  const file = indented.size <= MOST_JSON_BYTES ? indented : new Blob(await write(), { type });
  if (file.size > MOST_JSON_BYTES) throw new Refusal(tooLong);
  return file;
}

/** Without a chosen file it asks for one. */
export async function importProjectFile(choice?: FileChoice): Promise<void> {
  if (!choice) return pickFile(".json,.velmora", importProjectFile);
  const file = takeFile(choice);
  if (!file) return;
  try {
    if (file.size > MOST_JSON_BYTES) throw new Refusal(FULL);
    const project = validateProject(JSON.parse(await file.text()), { text: "stored" });
    if (await confirmDiscard()) loadDocument(project, undefined, { clean: false, skipValidation: true });
  } catch (error) {
    musicalError(`Project import: ${errorMessage(error)}`);
  }
}
