/** Where a start takes its document from. Each source gives a project that was checked and only has to be opened. */
import { musicXMLToABC, musicXMLToModel, parseMusicXML, scoreText, transcribeMidiFile } from "../import";
import { dbGet, storedBase64, validateProject } from "../library";
import { LIMITS } from "../model/limits";
import { TEMPLATES } from "../model/templates";
import { validateABCText } from "../model/tune-source";
import { askUser, Refusal } from "../platform";
import { documentState } from "../state/document";
import { openConsole, write } from "./console";
import type { Prepared } from "./controller";
import { detectType } from "./file-type";
import { requireJob, type StartupJob, startupCancelled } from "./job";
import { numberOption, type StartupOptions, textOption } from "./parse";
import { readURL } from "./read-url";
import { expandShareText } from "./share-text";
import { ABCStartupText } from "./texts";

/** `given` has the file already that the options name, or nothing; then it is fetched. */
export async function prepareDocument(
  options: StartupOptions,
  job: StartupJob,
  given: (name: string) => File | undefined,
): Promise<Prepared | "ask for file" | undefined> {
  // The sources are tried in a fixed order: a file, then a library id, then inline text. The
  // result is undefined when none of them yields a document, which includes a template name that
  // isn't in TEMPLATES.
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
  // Goes through the entries instead of indexing, so a name such as "constructor" can't reach
  // something inherited. The template counts only when neither `abc` nor `abc-text` is given.
  const tune = Object.entries(TEMPLATES).find(([name]) => name === template)?.[1];
  return textOption(options, "abc-text") ?? tune?.abc;
}

function projectOf(abc: string) {
  validateABCText(abc);
  return { abc, annos: [] };
}

async function prepareRecord(id: number, job: StartupJob): Promise<Prepared> {
  if (!documentState.libDB) throw new Refusal("Local library unavailable.");
  const record = await dbGet(id);
  // Time passes during every await, and the job may have ended meanwhile. The check therefore
  // follows each wait directly, before its result is used.
  requireJob(job);
  if (!record) throw new Refusal("Unknown library project", id);
  return { id, project: validateProject(record, { text: "stored" }) };
}

export async function prepareFile(file: File, options: StartupOptions, job: StartupJob): Promise<Prepared> {
  // Checked before arrayBuffer(), so a file that is too large is never read into memory. The
  // message has its number written out and doesn't follow LIMITS.importLimit.
  if (file.size === 0 || file.size > LIMITS.importLimit) {
    throw new Refusal("Startup file must contain 1 byte to 32 MiB.");
  }
  const bytes = new Uint8Array(await file.arrayBuffer());
  requireJob(job);
  const type = detectType(bytes, file.name, textOption(options, "type"));
  // A project file returns before `originalAsset` is made: it is the project itself, not a foreign
  // source to be kept beside one.
  if (type === "project") {
    return { project: validateProject(JSON.parse(strictText(bytes)), { text: "stored" }) };
  }
  const originalAsset = {
    name: file.name,
    type: file.type || "application/octet-stream",
    data: storedBase64(bytes),
  };
  if (type === "midi") {
    // "C.mid" and "C.MIDI" both give the title "C".
    const title = file.name.replace(/\.midi?$/i, "");
    const { project, preparedABC, preparedMidi } = await transcribeMidiFile(bytes, title, job.abort);
    requireJob(job);
    return { project: { ...project, originalAsset }, preparedABC, preparedMidi };
  }
  const abc = type === "musicxml" ? await convertMusicXML(file.name, bytes, job) : strictText(bytes);
  return { project: { ...projectOf(abc), originalAsset, sourceFormat: type } };
}

/** Throws for what isn't UTF-8. */
const strictText = (bytes: Uint8Array) => new TextDecoder("utf-8", { fatal: true }).decode(bytes);

/**
 * With 40 messages the console gets the first 30 and the question the first 8.
 */
const LISTED = 30;
const ASKED_ABOUT = 8;

/** The user is asked first when the text will lack something of the score. */
async function convertMusicXML(name: string, bytes: Uint8Array, job: StartupJob): Promise<string> {
  const score = parseMusicXML(await scoreText(bytes));
  requireJob(job);
  // This model is built only for its diagnostics; the ABC text is made from `score` again below.
  const limits = musicXMLToModel(score, name).diagnostics.map(({ message }) => message);
  if (limits.length > 0) {
    const notice = ABCStartupText("MusicXML conversion has documented limitations.");
    write(notice, ...limits.slice(0, LISTED));
    openConsole();
    const accepted = await askUser.confirm(`${notice}\n${limits.slice(0, ASKED_ABOUT).join("\n")}`);
    // Comes before the answer is looked at, so a job that ended while the question stood open
    // isn't reported as the user's refusal.
    requireJob(job);
    if (!accepted) throw startupCancelled("Conversion cancelled");
  }
  return musicXMLToABC(score, name.replace(/\.(xml|musicxml|mxl)$/i, ""));
}
