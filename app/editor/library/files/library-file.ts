/** All saved projects as one file. */
import { musicalError } from "../../editing";
import { isRecord } from "../../model/checks";
import { type ExportJob, errorMessage, logDetails, Refusal, services } from "../../platform";
import { renderLibrary } from "../panel/library-panel";
import { validateProject } from "../project/validate";
import { buildLibraryDB, dbRequest, eachRecord } from "../store/database";
import { tellOtherTabs } from "../store/other-tabs";
import { type FileChoice, pickFile, takeFile } from "./pick-file";
import { MOST_JSON_BYTES, readableFile } from "./project-file";

const NAME = "velmora-library.json";
const TOO_LONG = "Library exceeds 100 MiB";
const MOST_PROJECTS = 10_000;

/** Without a job it starts one. */
export async function exportLibrary(job?: ExportJob): Promise<Blob | false> {
  const { exports, files } = services;
  if (!job) return files.run(() => exports.exportJob(NAME, exportLibrary));
  job.report("archiveWrite");
  await job.yield();
  await buildLibraryDB();
  // writeRecords may run twice: once with an indent of 2, and again without one if that came out
  // over the limit. Each run reads the store afresh, so the records are never all held in both
  // forms by this function.
  const file = await readableFile(writeRecords, TOO_LONG);
  void exports.downloadBlob(file, NAME, job);
  return file;
}

/** In many parts: together they may be longer than any text can be. */
async function writeRecords(indent?: number): Promise<BlobPart[]> {
  // Records lie two levels deep, which is four spaces at an indent of 2. JSON escapes line breaks
  // within strings, so the replacement below moves only the layout and leaves the texts alone.
  const line = indent ? "\n    " : "";
  const records: string[] = [];
  await eachRecord((record) => {
    const text = JSON.stringify(record, null, indent);
    records.push(records.length > 0 ? "," : "", line, indent ? text.replaceAll("\n", line) : text);
  });
  const library = { application: "Velmora library", schemaVersion: 2, projects: [] };
  // An empty list is printed as "[]" even when indented. The split falls between the two brackets
  // and keeps both, so without an indent `start` ends in `"projects":[` and `end` is `]}`, with
  // room for the records between them.
  const [start = "", end = ""] = JSON.stringify(library, null, indent).split(/(?<=\[)(?=\])/);
  return [start, ...records, indent && records.length > 0 ? "\n  " : "", end];
}

/** Without a chosen file it asks for one. All its projects are added, or none. */
export async function importLibraryFile(choice?: FileChoice): Promise<void> {
  if (!choice) return pickFile(".json,.velmora", importLibraryFile);
  const file = takeFile(choice);
  if (!file) return;
  try {
    if (file.size > MOST_JSON_BYTES) throw new Refusal(TOO_LONG);
    // Every project is validated before the database is touched, so one bad project ends the
    // import with nothing written. The id from the file is dropped, and the count of revisions
    // starts at 1.
    const projects = projectsOf(JSON.parse(await file.text())).map((project) => {
      const { id: _, ...record } = validateProject(project, { text: "stored" });
      return { ...record, storageRevision: 1 };
    });
    await buildLibraryDB();
    // All projects are added in one request to the store, and the count is asked for last, so its
    // answer comes after theirs.
    await dbRequest("readwrite", (store) => {
      for (const project of projects) store.add(project);
      return store.count();
    });
    tellOtherTabs();
    await renderLibrary();
    logDetails("Library imported atomically; existing projects were not overwritten.", "ok");
  } catch (error) {
    musicalError(`Library import: ${errorMessage(error)}`);
  }
}

/** Older files have the list by itself, or under another name. */
function projectsOf(library: unknown): unknown[] {
  const { projects, tunes } = isRecord(library) ? library : {};
  // `tunes` is looked at only where `projects` is null or absent. An empty list passes, and so
  // does one of exactly 10,000.
  const list = Array.isArray(library) ? library : (projects ?? tunes);
  if (!Array.isArray(list) || list.length > MOST_PROJECTS) throw new Refusal("Invalid library");
  return list;
}
