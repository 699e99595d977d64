/**
 * Turns a recording into a draft, and the draft into the open project. One analysis runs at a time. It ends with
 * whatever stops the music or changes the text; until a draft is opened the project stays as it is.
 */
import { confirmDiscard, documentText, markProjectDirty } from "../../editing";
import { isDialogOpen } from "../../export";
import { loadDocument } from "../../library";
import { LIMITS } from "../../model/limits";
import { type AudioImportState, errorMessage, log, logDetails, Refusal } from "../../platform";
import { stopAudio } from "../../sound";
import type { ImportedFile } from "../../state/document";
import { Velmora } from "../../state/velmora";
import { midiImportState } from "../midi/job";
import { audioAnalysis, checkedAnalysis } from "./analysis";
import { isDecoding } from "./decode";
import { type AudioDialog, type AudioSettings, showAudioDialog } from "./dialog";
import type { AudioDraft, AudioJob } from "./draft";
import { localDraft } from "./local-draft";
import { remoteDraft } from "./service-client";

const BUSY = "An operation is already running.";
const FAILED = "Operation failed.";
const STALE = "The project changed; the result was not applied.";

/** The project at one moment. */
interface Moment {
  readonly session: number;
  readonly revision: number;
  readonly text: string;
}

interface HeldDraft extends AudioDraft {
  readonly original: ImportedFile;
  readonly madeFor: Moment;
}

let view: AudioDialog | undefined;
let running: AbortController | undefined;
let held: HeldDraft | undefined;
/** Number of the last analysis. */
let serial = 0;

export const isAnalyzing = (): boolean => running !== undefined;

export const audioState = (): AudioImportState => ({
  decoding: isDecoding(),
  audioActive: isAnalyzing(),
  draftReady: held !== undefined,
});

export function openAudio(): void {
  if (view) return;
  if (isDialogOpen() || midiImportState.active) {
    log(BUSY, "warn");
    return;
  }
  const controls = {
    analyze: () => void analyzeAudio(),
    apply: () => void applyAudioDraft(),
    close: closeAudio,
    dropDraft() {
      held = undefined;
    },
  };
  view = showAudioDialog(controls, audioAnalysis.held);
}

export function closeAudio(): void {
  cancelAudio();
  held = undefined;
  view?.dispose();
  view = undefined;
}

export function cancelAudio(): void {
  const abort = running;
  running = undefined;
  abort?.abort(new DOMException("Cancelled", "AbortError"));
}

/** True when a draft is ready. Never fails: what is wrong stands in the dialog. */
export async function analyzeAudio(): Promise<boolean> {
  const dialog = view;
  if (!dialog || running || midiImportState.active) return false;
  const { file, engine } = dialog.settings();
  const refusal = isDecoding() ? [BUSY] : file && refusalOf(file, engine);
  if (refusal) dialog.refuse(...refusal);
  else if (!file) dialog.chooseFile();
  if (refusal || !file) return false;

  stopAudio();
  const abort = new AbortController();
  const madeFor = momentNow();
  running = abort;
  serial += 1;
  const job: AudioJob = {
    id: serial,
    signal: abort.signal,
    check() {
      abort.signal.throwIfAborted();
      if (!isNow(madeFor)) throw new Refusal(STALE);
    },
    report: (stage, percent) => abort.signal.aborted || dialog.report(stage, percent),
  };
  dialog.setBusy(true);
  try {
    held = await Promise.race([draftOf(file, engine, job, madeFor), endOf(abort.signal)]);
    dialog.report("ready", 100);
    dialog.showDraft(held);
    return true;
  } catch (error) {
    // A change of the text stops the music first, and that ends the analysis.
    const message = isNow(madeFor) ? errorMessage(error) : STALE;
    const isSilent = abort.signal.aborted && message !== STALE;
    if (view === dialog && !isSilent) dialog.refuse(FAILED, message);
    return false;
  } finally {
    if (running === abort) running = undefined;
    if (!running) dialog.setBusy(false);
  }
}

function refusalOf(file: File, engine: AudioSettings["engine"]): string[] | undefined {
  if (file.size === 0 || file.size > LIMITS.importLimit) return ["Audio: 32 MiB maximum"];
  if (engine.type === "local" || (engine.isAllowed && engine.token)) return undefined;
  return ["Allow sending this audio to the local service", "·", "Local service token"];
}

async function draftOf(
  file: File,
  engine: AudioSettings["engine"],
  job: AudioJob,
  madeFor: Moment,
): Promise<HeldDraft> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  job.check();
  const draft =
    engine.type === "local"
      ? await localDraft(file, bytes, job, engine.options)
      : await remoteDraft(file, bytes, job, engine.token);
  const data = await base64Of(bytes);
  job.check();
  const type = file.type || "application/octet-stream";
  return { ...draft, original: { name: file.name, type, data }, madeFor };
}

/** The browser does it beside the page: for a long recording the page would stand still for seconds. */
function base64Of(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => {
      const address = String(reader.result);
      resolve(address.slice(address.indexOf(",") + 1));
    };
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(new Blob([bytes]));
  });
}

/** Some of the work can't be stopped; nobody waits for it. */
const endOf = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener("abort", () => reject(signal.reason)));

/** True when the draft has become the open project. */
export async function applyAudioDraft(): Promise<boolean> {
  const draft = held;
  if (!draft || running) return false;
  if (!isNow(draft.madeFor)) {
    view?.refuse(STALE);
    return false;
  }
  // The answer may take time.
  if (!(await confirmDiscard()) || held !== draft || !isNow(draft.madeFor)) return false;
  const { abc, midi, abcModel, analysis, notes, original } = draft;
  try {
    loadDocument(
      {
        abc,
        midi: midi ?? null,
        playbackSource: "abc",
        originalAsset: original,
        sourceFormat: "audio",
        audioAnalysis: checkedAnalysis(analysis),
        annos: [],
      },
      undefined,
      { clean: false, skipValidation: true, preparedABC: abcModel },
    );
    // Listening took long: the draft gets a recovery copy before it is edited.
    markProjectDirty();
  } catch (error) {
    view?.refuse(FAILED, errorMessage(error));
    return false;
  }
  closeAudio();
  logDetails(`Draft result · ${notes} notes`, "ok");
  return true;
}

const momentNow = (): Moment => ({
  session: Velmora.session,
  revision: Velmora.revision,
  text: documentText(),
});

function isNow({ session, revision, text }: Moment): boolean {
  return session === Velmora.session && revision === Velmora.revision && text === documentText();
}
