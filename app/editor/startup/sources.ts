/** Where a start takes its document from. Each source gives a project that was checked and only has to be opened. */
import { dbGet } from "../editing";
import { storedBase64, validateProject } from "../library";
import { LIMITS } from "../model/limits";
import { TEMPLATES } from "../model/templates";
import { validateABCText } from "../model/tune-source";
import { documentState } from "../state/document";
import type { Prepared } from "./controller";
import { detectType } from "./file-type";
import { requireJob, type StartupJob } from "./job";
import { numberOption, type StartupOptions, textOption } from "./parse";
import { readURL } from "./read-url";
import { expandShareText } from "./share-text";

/** `given` has the file already that the options name, or nothing; then it is fetched. */
export async function prepareDocument(
  options: StartupOptions,
  job: StartupJob,
  given: (name: string) => File | undefined,
): Promise<Prepared | "ask for file" | undefined> {
  const name = textOption(options, "file");
  if (name !== undefined) {
    const file = given(name) ?? (await readURL(name, job));
    return file ? prepareFile(file, options, job) : "ask for file";
  }
  const id = numberOption(options, "library");
  if (id !== undefined) return prepareRecord(id, job);
  const abc = inlineText(options);
  return abc === undefined ? undefined : { project: projectOf(abc) };
}

function inlineText(options: StartupOptions): string | undefined {
  const link = textOption(options, "abc");
  if (link !== undefined) return expandShareText(link, LIMITS.parseLimit);
  const template = textOption(options, "template");
  const tune = Object.entries(TEMPLATES).find(([name]) => name === template)?.[1];
  return textOption(options, "abc-text") ?? tune?.abc;
}

function projectOf(abc: string) {
  validateABCText(abc);
  return { abc, annos: [] };
}

async function prepareRecord(id: number, job: StartupJob): Promise<Prepared> {
  if (!documentState.libDB) throw new Error("Local library unavailable.");
  const record = await dbGet(id);
  requireJob(job);
  if (!record) throw new Error(`Unknown library project: ${id}`);
  return { id, project: validateProject(record, { text: "stored" }) };
}

export async function prepareFile(file: File, options: StartupOptions, job: StartupJob): Promise<Prepared> {
  if (file.size === 0 || file.size > LIMITS.importLimit) {
    throw new Error("Startup file must contain 1 byte to 32 MiB.");
  }
  const bytes = new Uint8Array(await file.arrayBuffer());
  requireJob(job);
  const type = detectType(bytes, file.name, textOption(options, "type"));
  switch (type) {
    case "project":
      return { project: validateProject(JSON.parse(strictText(bytes)), { text: "stored" }) };
    case "abc": {
      const originalAsset = {
        name: file.name,
        type: file.type || "application/octet-stream",
        data: storedBase64(bytes),
      };
      return { project: { ...projectOf(strictText(bytes)), originalAsset, sourceFormat: "abc" } };
    }
    default:
      throw new Error("MIDI and MusicXML files can't be opened at a start yet. Use the Import menu.");
  }
}

/** Throws for what isn't UTF-8. */
const strictText = (bytes: Uint8Array) => new TextDecoder("utf-8", { fatal: true }).decode(bytes);
