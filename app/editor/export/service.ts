/**
 * One export at a time: a job that reports how far it is, the finished file, and who takes it away.
 *
 * The gate is what stands open from the first report until the file is saved or given up. A job belongs to one
 * gate for life, and acts only while that gate is the open one.
 */
import { safeFilename, typedFilename } from "../model/text";
import { type ExportJob, errorMessage, log, Refusal, services } from "../platform";
import { Velmora } from "../state/velmora";

const LONGEST_HISTORY = 300;

export interface ExportStage {
  /** A key of the stage texts. */
  readonly stage: string;
  readonly done: number | undefined;
  readonly total: number | undefined;
  /** Since the gate was opened. */
  readonly ms: number;
}

export type ExportHistory = readonly (ExportStage | { stage: "ready"; bytes: number; ms: number })[];

/** How an export ended; the same object until the next one ends. */
export interface ExportSummary {
  readonly saved: boolean;
  readonly ready: boolean;
  readonly cancelled: boolean;
  readonly error: string | undefined;
  readonly history: ExportHistory;
  readonly bytes: number;
  readonly elapsedMs: number;
}

/** What the dialog shows. */
export interface GateStatus {
  readonly stage: string;
  readonly done: number | undefined;
  readonly total: number | undefined;
  readonly unit: string;
  /** Size of the finished file. */
  readonly bytes: number | undefined;
  readonly error: string | undefined;
  readonly elapsedMs: number;
  /** Until the file may be saved. */
  readonly remainingMs: number;
  readonly canSave: boolean;
}

/** What the user does in the dialog. */
export interface GateControls {
  status(): GateStatus;
  save(): Promise<void>;
  cancel(): void;
  review(given: boolean): void;
}

export interface GateView {
  /** The file's name as the user left it, without blanks around it. */
  name(): string;
  /** A name that the user has typed stays. */
  proposeName(name: string): void;
  /** Adds a report and the box that must be ticked below it. */
  showReview(report: Node, caption: Node | string): void;
  tickReview(): void;
  /** May be called thousands of times: it only asks for a painting. */
  refresh(): void;
  /** Lets the dialog paint, without waiting long for a hidden window. */
  painted(): Promise<void>;
  dispose(): void;
}

export interface Surroundings {
  openView(name: string, controls: GateControls): GateView;
  /** Another dialog is open beside which no export may start. */
  isBlocked(): boolean;
  /** False when the file didn't leave the page. */
  saveFile(file: Blob, name: string): Promise<boolean>;
  /** Milliseconds of a clock that never jumps. */
  now(): number;
  /** Milliseconds from opening until the file may be taken. */
  wait: number;
}

interface Gate {
  readonly name: string;
  /** The exporter's name for the file; until there is one, that of the gate. */
  proposed: string;
  readonly view: GateView;
  readonly started: number;
  readonly history: ExportHistory[number][];
  readonly abort: AbortController;
  /** Answers whoever waits for the file to be saved. */
  readonly waiting: ((saved: boolean) => void)[];
  stage: string;
  done: number | undefined;
  total: number | undefined;
  unit: string;
  file: Blob | undefined;
  error: string | undefined;
  review: "none" | "required" | "given";
  isSaving: boolean;
}

type SaveOutcome = (name: string) => Promise<"saved" | "cancelled">;

export function createExportService({ openView, isBlocked, saveFile, now, wait }: Surroundings) {
  let gate: Gate | undefined;
  let running: ExportJob | undefined;
  let lastExport: ExportSummary | undefined;
  let downloads = 0;
  let waitForOutcome: SaveOutcome | undefined;
  const gates = new WeakMap<ExportJob, Gate>();

  /** Nothing, and a line in the log, while something else is under way. */
  function openExportGate(name: string): ExportJob | undefined {
    if (gate || running || isBlocked()) {
      log("An operation is already running.", "warn");
      return undefined;
    }
    const opened: Gate = {
      name,
      proposed: name,
      view: openView(name, {
        status: () => statusOf(opened),
        save: () => save(opened),
        cancel: () => close(opened, false),
        review(given) {
          opened.review = given ? "given" : "required";
          opened.view.refresh();
        },
      }),
      started: now(),
      history: [],
      abort: new AbortController(),
      waiting: [],
      stage: "preparing",
      done: undefined,
      total: undefined,
      unit: "",
      file: undefined,
      error: undefined,
      review: "none",
      isSaving: false,
    };
    gate = opened;
    opened.view.refresh();
    const job = jobOf(opened);
    gates.set(job, opened);
    return job;
  }

  function jobOf(own: Gate): ExportJob {
    const check = () => {
      if (gate !== own) throw new DOMException("Export cancelled", "AbortError");
    };
    return {
      signal: own.abort.signal,
      check,
      get ready() {
        return own.file !== undefined;
      },
      report(stage, done, total, unit = "") {
        check();
        Object.assign(own, { stage, done, total, unit });
        own.history.push({ stage, done, total, ms: now() - own.started });
        // The first one stays: it tells when the work began.
        if (own.history.length > LONGEST_HISTORY) own.history.splice(1, 1);
        own.view.refresh();
      },
      async yield() {
        check();
        await own.view.painted();
        check();
      },
      requireReview(report, caption) {
        check();
        if (own.review !== "none") return;
        own.review = "required";
        own.view.showReview(report, caption);
        own.view.refresh();
      },
    };
  }

  /** Runs an exporter. Its file then waits in the gate, until somebody takes it or gives it up. */
  async function runExportJob<Result>(
    name: string,
    producer: (job: ExportJob) => Result | Promise<Result>,
  ): Promise<Result | false> {
    if (!(await services.files.exitAll())) return false;
    const job = openExportGate(name);
    if (!job) return false;
    running = job;
    Velmora.lastError = undefined;
    try {
      await job.yield();
      const result = await producer(job);
      job.check();
      if (!job.ready) {
        const { lastError } = Velmora;
        throw lastError === undefined ? new Refusal("No export file was produced") : new Error(lastError);
      }
      return result;
    } catch (error) {
      const own = gates.get(job);
      if (own && own === gate) fail(own, error);
      return false;
    } finally {
      if (running === job) running = undefined;
    }
  }

  function fail(failed: Gate, error: unknown): void {
    failed.error = errorMessage(error);
    failed.view.refresh();
  }

  /** Puts a finished file into the gate of its job, or into one of its own. True once the file was saved. */
  async function requestExport(file: Blob, name: string, job?: ExportJob): Promise<boolean> {
    if (job) return handOver(file, name, job);
    if (!(await services.files.exitAll()) || gate || running) return false;
    const opened = openExportGate(name);
    return opened ? handOver(file, name, opened) : false;
  }

  function handOver(file: Blob, name: string, job: ExportJob): Promise<boolean> | false {
    const own = gates.get(job);
    if (!own || own !== gate || own.file) return false;
    own.proposed = safeFilename(name);
    own.view.proposeName(own.proposed);
    own.file = file;
    own.error = undefined;
    own.history.push({ stage: "ready", bytes: file.size, ms: now() - own.started });
    own.view.refresh();
    return new Promise((resolve) => own.waiting.push(resolve));
  }

  function statusOf(shown: Gate): GateStatus {
    const { stage, done, total, unit, file, error, started, isSaving, review } = shown;
    const elapsedMs = now() - started;
    const remainingMs = Math.max(0, wait - elapsedMs);
    const canSave = file !== undefined && remainingMs === 0 && !isSaving && review !== "required";
    return { stage, done, total, unit, bytes: file?.size, error, elapsedMs, remainingMs, canSave };
  }

  async function save(own: Gate): Promise<void> {
    const { file } = own;
    if (own !== gate || !file || !statusOf(own).canSave) return;
    own.isSaving = true;
    own.view.refresh();
    const name = typedFilename(own.view.name() || own.name, own.proposed);
    try {
      const outcome = waitForOutcome?.(name);
      const isSaved = (await saveFile(file, name)) && (await outcome) !== "cancelled";
      if (isSaved && own === gate) {
        downloads += 1;
        close(own, true);
      }
    } catch (error) {
      own.error = errorMessage(error);
    } finally {
      own.isSaving = false;
      if (own === gate) own.view.refresh();
    }
  }

  function close(closed: Gate, saved: boolean): void {
    if (closed !== gate) return;
    const { error, file, started, history, abort, view, waiting } = closed;
    lastExport = Object.freeze({
      saved,
      ready: file !== undefined,
      cancelled: !saved && error === undefined,
      error,
      history: [...history],
      bytes: file?.size ?? 0,
      elapsedMs: now() - started,
    });
    gate = undefined;
    abort.abort();
    view.dispose();
    for (const answer of waiting) answer(saved);
    closed.file = undefined;
  }

  /** The open gate's file, for somebody who takes it away without the page. The gate stays open. */
  function takeExport(approveLosses = false): { blob: Blob; name: string } {
    const file = gate?.file;
    if (!gate || !file || gate.error !== undefined) throw new Error("Export is not ready");
    if (statusOf(gate).remainingMs > 0) throw new Error("Promotion countdown is still running");
    if (gate.review === "required") {
      if (!approveLosses) {
        throw new Error("Read the conversion report and explicitly approve its losses before collecting");
      }
      gate.review = "given";
      gate.view.tickReview();
      gate.view.refresh();
    }
    const typed = gate.view.name();
    return { blob: file, name: typed ? typedFilename(typed, gate.proposed) : "export" };
  }

  function inspectExport() {
    if (!gate) return lastExport;
    const { stage, done, total, error, elapsedMs, remainingMs, bytes } = statusOf(gate);
    const history = [...gate.history];
    const ready = bytes !== undefined;
    return { ready, error, stage, done, total, history, elapsedMs, promotionRemainingMs: remainingMs };
  }

  return {
    runExportJob,
    requestExport,
    openExportGate,
    takeExport,
    inspectExport,
    /** Ends the open export; nothing happens when there is none. */
    finishGate(saved: boolean) {
      if (gate) close(gate, saved);
    },
    finishRemoteExport() {
      if (!gate) return;
      downloads += 1;
      close(gate, true);
    },
    /** Asked before a file is saved where a dialog of the system may still refuse; its answer counts. */
    setSaveOutcome(outcome: SaveOutcome | undefined) {
      waitForOutcome = outcome;
    },
    isOpen: () => gate !== undefined,
    downloads: () => downloads,
  };
}
