/**
 * Exports that a client follows. The user may save or cancel the same export in its dialog, so a job's state is worked
 * out from the dialog whenever somebody asks.
 */
import { exportService } from "../../export";
import { errorMessage } from "../../platform";
import type { EventLog } from "../events";
import { fault } from "../fault";
import type { ToolArguments } from "../host";
import { type ArtifactDescription, putArtifact } from "../transfer";
import { conversionReport, prepareExport } from "./exports";
import { sync } from "./identity";

interface Job {
  readonly jobId: string;
  readonly revision: number;
  /** "ready": the file waits, and may be collected. */
  state: "running" | "ready" | "completed" | "failed" | "cancelled";
  /** "ui" for one that the user has started. */
  readonly format: string;
  /** Milliseconds since 1970. */
  readonly started: number;
  /** Saved in the dialog instead of collected. */
  delivery?: "browser";
  error?: string;
  artifact?: ArtifactDescription;
  collecting?: true;
}

const jobs = new Map<string, Job>();

/** The one that is compared with the dialog. `before` is how the export before it ended. */
let followed: { readonly job: Job; readonly before: unknown } | undefined;

const { inspectExport, isOpen, finishGate, takeExport, finishRemoteExport } = exportService;

/** Nothing once its dialog has been closed, by whomever. */
export function followedJob(): string | undefined {
  if (followed) bringUpToDate(followed.job);
  return followed?.job.jobId;
}

function follow(format: string): Job {
  const { revision } = sync();
  const job: Job = { jobId: crypto.randomUUID(), revision, state: "running", format, started: Date.now() };
  jobs.set(job.jobId, job);
  followed = { job, before: isOpen() ? undefined : inspectExport() };
  return job;
}

/** The tool `abc_export`. Answers at once; what becomes of the export is read from its job. */
export function startExport(args: ToolArguments): Job {
  const run = prepareExport(args);
  const job = follow(args.format ?? "");
  void finish(job, run);
  return { ...job };
}

async function finish(job: Job, run: () => Promise<unknown>): Promise<void> {
  try {
    await run();
    bringUpToDate(job);
    if (isFollowed(job) && !isOpen()) fail(job, "No export gate was opened; inspect diagnostics");
  } catch (error) {
    if (isFollowed(job)) fail(job, errorMessage(error));
  }
  if (isFollowed(job) && job.state === "failed") giveUp();
}

const isFollowed = (job: Job) => followed?.job === job;

function fail(job: Job, error: string): void {
  job.state = "failed";
  job.error = error;
}

/** Also closes the dialog, where one is open. */
function giveUp(): void {
  followed = undefined;
  finishGate(false);
}

/** What the dialog tells of the job; nothing while it is about to open, and once the job isn't followed. */
function progressOf(job: Job) {
  if (followed?.job !== job) return undefined;
  const progress = inspectExport();
  return progress === followed.before ? undefined : progress;
}

function bringUpToDate(job: Job): void {
  const progress = progressOf(job);
  if (!progress) return;
  if (progress.error !== undefined) fail(job, progress.error);
  else if ("saved" in progress) {
    job.state = progress.saved ? "completed" : "cancelled";
    if (progress.saved) job.delivery = "browser";
  } else if (progress.ready) job.state = progress.promotionRemainingMs > 0 ? "running" : "ready";
  if ("saved" in progress) followed = undefined;
}

/** The tool `abc_job`. */
export async function jobTool(args: ToolArguments, events: EventLog): Promise<object> {
  const job = findJob(args.jobId ?? "");
  if (args.operation === "cancel") {
    cancel(job);
    events.add("job_cancelled", sync().revision, { jobId: job.jobId });
    return { ...job };
  }
  const progress = progressOf(job);
  bringUpToDate(job);
  if (args.operation !== "collect") {
    return { ...job, progress: progress ?? null, report: conversionReport(job.format) ?? null };
  }
  if (!job.artifact) {
    await collect(job, args.approveLosses);
    events.add("job_finished", sync().revision, { jobId: job.jobId });
  }
  return { ...job };
}

/** "current" also means an export that the user has started. */
function findJob(id: string): Job {
  if (id === "current" && isOpen()) return followed?.job ?? follow("ui");
  const job = jobs.get(id);
  if (!job) throw fault("not_found", "Unknown job");
  return job;
}

function cancel(job: Job): void {
  if (isFollowed(job)) giveUp();
  if (job.state !== "completed") job.state = "cancelled";
}

async function collect(job: Job, approveLosses: boolean | undefined): Promise<void> {
  if (!isFollowed(job)) {
    const reason = job.delivery ? "Already downloaded through the browser" : job.state;
    throw fault("invalid_job_state", reason);
  }
  if (job.collecting) throw fault("busy", "Artifact collection is already running");
  const { blob, name } = takeExport(approveLosses);
  job.collecting = true;
  try {
    const artifact = await putArtifact(blob, name);
    // The user can still close the dialog while the file is on its way.
    bringUpToDate(job);
    if (!isFollowed(job)) throw fault("cancelled", "Export was cancelled during transfer");
    job.artifact = artifact;
    job.state = "completed";
    followed = undefined;
    finishRemoteExport();
  } finally {
    delete job.collecting;
  }
}
