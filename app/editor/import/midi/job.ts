/**
 * Turns the MIDI file that waits in the dialog into the open project. A worker does the work; until its result is
 * loaded the open project stays as it is, and whatever stops the music or changes the text ends the import.
 */
import { confirmDiscard, musicalError } from "../../editing";
import { loadDocument, storedBase64 } from "../../library";
import { isRecord } from "../../model/checks";
import type { MusicModel } from "../../model/model-types";
import { validateABCText } from "../../model/tune-source";
import { parseOnly } from "../../notation/parse";
import {
  appElement,
  closeModal,
  type EnglishText,
  el,
  errorMessage,
  log,
  logDetails,
  Refusal,
  tr,
} from "../../platform";
import { stopAudio } from "../../sound";
import type { ProjectDocument } from "../../state/document";
import { type CleanupInfo, imports, type PendingMidi } from "../../state/imports";
import { Velmora } from "../../state/velmora";
import { reportImportCleanup } from "../cleanup/command";
import { runWorker } from "../worker/run-worker";
import { musicWorkerSource } from "../worker/source";
import { readTrackConfigFromUI, showImportError } from "./dialog";
import type { TrackConfigs } from "./prune-tracks";
import type { Transcription, TranscriptionMetrics } from "./transcribe";

export const MIDI_IMPORT_TIMEOUT_MS = 60_000;

export interface MidiImportJob {
  readonly id: number;
  readonly abort: AbortController;
  /** The result is being loaded: too late to cancel. */
  committing: boolean;
}

type Outcome = { wallMs: number } & (
  | ({ completed: true } & TranscriptionMetrics)
  | { completed: false; cancelled: boolean; message: string }
);

export const midiImportState: {
  active: MidiImportJob | undefined;
  /** Number of the last job. */
  serial: number;
  last: Outcome | undefined;
} = { active: undefined, serial: 0, last: undefined };

export function newMidiImportJob(): MidiImportJob {
  midiImportState.serial += 1;
  return { id: midiImportState.serial, abort: new AbortController(), committing: false };
}

/** True when an import was under way and has ended. */
export function cancelMidiImport(reason = "cancelled"): boolean {
  const { active } = midiImportState;
  if (!active || active.committing || active.abort.signal.aborted) return false;
  active.abort.abort(new DOMException(`Import ${reason}`, "AbortError"));
  return true;
}

/** True when the file has become the open project. */
export async function confirmMIDI(): Promise<boolean> {
  const { pendingMidi: pending } = imports;
  if (!pending || midiImportState.active || !(await confirmDiscard())) return false;
  // The answer may have taken time.
  if (imports.pendingMidi !== pending || midiImportState.active) return false;
  stopAudio();
  const job = newMidiImportJob();
  midiImportState.active = job;
  showImportError("");
  const began = performance.now();
  try {
    const metrics = await importPending(job, pending);
    midiImportState.last = { ...metrics, wallMs: performance.now() - began, completed: true };
    closeModal("m-midi");
    logDetails("MIDI imported; original retained separately.", "ok");
    return true;
  } catch (error) {
    const message = errorMessage(error);
    const cancelled = job.abort.signal.aborted;
    midiImportState.last = { completed: false, cancelled, message, wallMs: performance.now() - began };
    if (cancelled) {
      log("Import cancelled; current project unchanged.", "info");
      return false;
    }
    showImportError(message);
    return musicalError(`MIDI transcription: ${message}`);
  } finally {
    midiImportState.active = undefined;
    hideProgress();
  }
}

async function importPending(
  job: MidiImportJob,
  { name, bytes }: PendingMidi,
): Promise<TranscriptionMetrics> {
  const configs = readTrackConfigFromUI();
  const title = appElement("midi-title", "input")?.value ?? "";
  await showStage(job, "Reading MIDI", 0);
  const { project, cleanupInfo, metrics, ...models } = await projectFromMidi(job, bytes, configs, title);
  await showStage(job, "Preparing views", 96);

  job.committing = true;
  const originalAsset = { name: name || "import.mid", type: "audio/midi", data: storedBase64(bytes) };
  loadDocument({ ...project, originalAsset }, undefined, { clean: false, skipValidation: true, ...models });
  reportImportCleanup(cleanupInfo);
  imports.pendingMidi = undefined;
  Velmora.lastError = undefined;
  return metrics;
}

/** A file as a project, with the models of its text and of its music, for `loadDocument` to take as they are. */
export interface ImportedMidi {
  readonly project: ProjectDocument;
  readonly preparedABC: MusicModel;
  readonly preparedMidi: MusicModel;
  readonly voiceTracks: readonly number[];
  readonly cleanupInfo: CleanupInfo;
  readonly metrics: TranscriptionMetrics;
}

async function projectFromMidi(
  job: MidiImportJob,
  bytes: Uint8Array,
  configs: TrackConfigs,
  title: string,
): Promise<ImportedMidi> {
  const result = await startMidiImportWorker(job, bytes, configs, title);
  const { abc, midiJSON: midi, midiModel: preparedMidi, voiceTracks, cleanupInfo, metrics } = result;
  validateABCText(abc);
  const project: ProjectDocument = {
    abc,
    midi,
    playbackSource: "midi",
    originalMidi: storedBase64(bytes),
    sourceFormat: "midi",
    cleanupInfo,
    annos: [],
  };
  const preparedABC = hydrateImportedModel(result.abcModel);
  return { project, preparedABC, preparedMidi, voiceTracks, cleanupInfo, metrics };
}

/** For somebody who opens the project himself. One import runs at a time; `abort` ends it, and so does every stop. */
export async function transcribeMidiFile(
  bytes: Uint8Array,
  title: string,
  abort: AbortController,
): Promise<ImportedMidi> {
  if (midiImportState.active) throw new Refusal("Another MIDI import is running.");
  const job = { ...newMidiImportJob(), abort };
  midiImportState.active = job;
  try {
    return await projectFromMidi(job, bytes, [], title);
  } finally {
    midiImportState.active = undefined;
    hideProgress();
  }
}

// ---------------------------------------------------------------- worker

type WorkerMessage = { id: number } & (
  | { type: "progress"; stage: EnglishText; percent: number }
  | { type: "error"; message: string }
  | ({ type: "result" } & Transcription)
);

/** Fails with a sentence for the user, or with the reason for which the job was ended. */
export function startMidiImportWorker(
  job: MidiImportJob,
  bytes: Uint8Array,
  configs: TrackConfigs,
  title: string,
): Promise<Transcription> {
  // A copy moves to the worker: the project keeps the bytes.
  const { buffer } = new Uint8Array(bytes);
  return runWorker({
    script: musicWorkerSource(),
    message: { id: job.id, bytes: buffer, configs, title },
    transfer: [buffer],
    deadline: MIDI_IMPORT_TIMEOUT_MS,
    signal: job.abort.signal,
    failures: {
      failed: "Import worker failed",
      unreadable: "Import worker returned unreadable data",
      late: "Import deadline exceeded",
    },
    read(message) {
      if (!isMessageOf(job, message)) return undefined;
      if (message.type === "error") throw new Error(message.message);
      if (message.type === "result") return message;
      setMidiImportProgress(message.stage, message.percent);
      return undefined;
    },
  });
}

const isMessageOf = (job: MidiImportJob, message: unknown): message is WorkerMessage =>
  isRecord(message) && message.id === job.id;

const TEMPLATE = "X:1\nM:4/4\nL:1/4\nK:C\nz4 |]\n";

/** Gives the tunes of a model from a worker the operations that they had there. */
export function hydrateImportedModel(model: MusicModel): MusicModel {
  const [template = {}] = parseOnly(TEMPLATE);
  const operations = Object.entries(template).filter(([, value]) => typeof value === "function");
  for (const tune of model.tunes ?? []) Object.assign(tune, Object.fromEntries(operations));
  return model;
}

// ---------------------------------------------------------------- progress

/** Lets the page paint. Throws when the job has ended meanwhile. */
async function showStage(job: MidiImportJob, stage: EnglishText, percent: number): Promise<void> {
  setMidiImportProgress(stage, percent);
  await new Promise((resolve) => setTimeout(resolve, 0));
  job.abort.signal.throwIfAborted();
}

let shownStage: EnglishText | undefined;

export function setMidiImportProgress(stage: EnglishText, percent = 0): void {
  const dialog = appElement("m-midi");
  if (!dialog) return;
  const box = appElement("midi-import-progress") ?? progressBox(dialog);
  box.hidden = false;
  shownStage = stage;
  translateMidiImportStage();
  const meter = box.querySelector("progress");
  if (meter) meter.value = percent;
  setBusy(dialog, true);
}

export function translateMidiImportStage(): void {
  const text = appElement("midi-import-stage");
  if (text && shownStage) text.textContent = tr(shownStage);
}

function progressBox(dialog: HTMLElement): HTMLElement {
  const box = el("div", { id: "midi-import-progress", role: "status", "aria-live": "polite" });
  box.append(
    el("span", { id: "midi-import-stage", translate: "no" }),
    el("progress", { id: "midi-import-meter", max: 100, "aria-labelledby": "midi-import-stage" }),
  );
  dialog.querySelector(".modal-f")?.before(box);
  return box;
}

function hideProgress(): void {
  const box = appElement("midi-import-progress");
  if (box) box.hidden = true;
  const dialog = appElement("m-midi");
  if (dialog) setBusy(dialog, false);
}

function setBusy(dialog: HTMLElement, isBusy: boolean): void {
  dialog.setAttribute("aria-busy", String(isBusy));
  const confirm = dialog.querySelector<HTMLButtonElement>(".modal-f .btn-p");
  if (confirm) confirm.disabled = isBusy;
}
