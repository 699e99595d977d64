/** The ABC text as a file of its own. */
import { confirmDiscard, documentText, musicalError } from "../../editing";
import { safeFilename } from "../../model/text";
import { validateABCText } from "../../model/tune-source";
import { type ExportJob, errorMessage, logDetails, Refusal, services } from "../../platform";
import { Velmora } from "../../state/velmora";
import { storedBase64 } from "../project/base64";
import { loadDocument } from "../project/load";
import { writtenTitle } from "../project/tune-info";
import { type FileChoice, takeFile } from "./pick-file";

/** Without a job it starts one. */
export async function exportABC(job?: ExportJob): Promise<Blob | false> {
  const { exports, files } = services;
  if (!job) return files.run(() => exports.exportJob("score.abc", exportABC));
  job.report("abcWrite");
  await job.yield();
  const abc = documentText();
  const file = new Blob([abc], { type: "text/vnd.abc;charset=utf-8" });
  void exports.downloadBlob(file, safeFilename(writtenTitle(), ".abc"), job);
  return file;
}

/** Many older tune books aren't in UTF-8, but in the letters of Western Europe, which can be read from any bytes. */
function decodeABC(bytes: Uint8Array): string {
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder("windows-1252").decode(bytes);
  }
}

/** The file stays in the project as it was read, whatever its encoding. */
export async function importABC(choice: FileChoice): Promise<void> {
  const file = takeFile(choice);
  if (!file) return;
  try {
    if (file.size > Velmora.importLimit) throw new Refusal("ABC file exceeds import limit");
    const bytes = new Uint8Array(await file.arrayBuffer());
    // As the code pane will hold it: the cleanup compares places in the text with those of its music.
    const text = decodeABC(bytes).replace(/\r\n?/g, "\n");
    validateABCText(text);
    if (!(await confirmDiscard())) return;
    const { abc, removed, retained, model } = services.imports.cleanupImportedABC(text);
    const originalAsset = { name: file.name, type: "text/vnd.abc", data: storedBase64(bytes) };
    const project = { abc, annos: [], originalAsset, cleanupInfo: { removed, retained } };
    loadDocument(project, undefined, { clean: false, preparedABC: model });
    logDetails("ABC imported; original retained. Only verified empty voices may be removed.", "ok");
    services.imports.reportImportCleanup({ removed, retained });
  } catch (error) {
    musicalError(`ABC import: ${errorMessage(error)}`);
  }
}
