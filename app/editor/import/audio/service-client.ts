/** Has a recording written down by the transcription service, which runs on the same machine if the user starts it. */
import { Refusal } from "../../languages/refusal";
import { isRecord } from "../../model/checks";
import { type AudioAnalysis, checkedAnalysis } from "./analysis";
import { type AudioDraft, type AudioJob, validateAudioABC } from "./draft";

export const SERVICE = "http://127.0.0.1:8765";

/**
 * Limits a single request, including the reading of its body; `LONGEST_MS` limits the whole wait
 * for a result.
 */
const REQUEST_MS = 30_000;
const POLL_MS = 800;
const LONGEST_MS = 15 * 60_000;
/**
 * Compared with the length of the decoded text: 8,388,608 UTF-16 units.
 */
const LONGEST_REPLY = 2 ** 23;

type Ask = (method: string, path: string, body?: BodyInit, headers?: HeadersInit) => Promise<unknown>;

/** Nobody else gets to know the token. Throws a sentence for the user. */
export async function remoteDraft(
  file: File,
  bytes: Uint8Array<ArrayBuffer>,
  job: AudioJob,
  token: string,
): Promise<AudioDraft> {
  // Spread last into the headers of each request, so that no caller's header can replace it.
  const authorization = { Authorization: `Bearer ${token}` };
  const ask: Ask = (method, path, body, headers) =>
    request(job.signal, path, { method, body: body ?? null, headers: { ...headers, ...authorization } });
  job.report("analyzing", 5);
  // A service that isn't running fails here, before the recording is sent.
  await ask("GET", "/health");
  job.check();

  // Sixteen random bytes become 32 hex digits; the padding turns 10 into "0a". Choosing the name
  // on this side means the job can be cancelled even before the service has answered the upload.
  const id = [...crypto.getRandomValues(new Uint8Array(16))]
    .map((byte) => byte.toString(16).padStart(2, "0"))
    .join("");
  const path = `/jobs/${id}`;
  // Also when the page is left, which ends every other request.
  const cancel = () => {
    // Bypasses `request`, which refuses to start once the signal is aborted. `keepalive` lets it
    // outlive the page, and a failure is dropped because nobody waits for the answer.
    fetch(SERVICE + path, { method: "DELETE", headers: authorization, keepalive: true }).catch(() => {});
  };
  job.signal.addEventListener("abort", cancel);
  try {
    const created = await ask("POST", "/jobs", bytes, {
      "Content-Type": "application/octet-stream",
      "X-Audio-Name": encodeURIComponent(file.name),
      "X-Job-ID": id,
    });
    checkIdentifier(isRecord(created) ? created.id : undefined, id);
    // The `await` matters: without it a failure would skip the `catch`, and the listener would be
    // removed while the job still runs.
    return await draftOf(await resultOf(() => ask("GET", path), job), job);
  } catch (error) {
    // After an abort the listener has already sent the DELETE. Other failures, such as a timeout
    // or an unusable result, still have to end the job at the service.
    if (!job.signal.aborted) cancel();
    throw error;
  } finally {
    job.signal.removeEventListener("abort", cancel);
  }
}

/**
 * Checks the form first, 32 lowercase hex digits, and then that it is the very job that was asked
 * for.
 */
function checkIdentifier(answered: unknown, id: string): void {
  if (typeof answered !== "string" || !/^[0-9a-f]{32}$/.test(answered)) {
    throw new Refusal("Invalid service job identifier");
  }
  if (answered !== id) throw new Refusal("Service job identifier mismatch");
}

async function resultOf(poll: () => Promise<unknown>, job: AudioJob): Promise<unknown> {
  // `performance.now()` doesn't jump when the system clock is set. The deadline is tested only
  // between polls, so the last one may run past it.
  const deadline = performance.now() + LONGEST_MS;
  while (performance.now() < deadline) {
    job.check();
    const reply = await poll();
    // A reply that is no object leaves all four undefined, which counts as still running and leads
    // to another poll.
    const { status, progress, result, error } = isRecord(reply) ? reply : {};
    if (status === "done") return result;
    if (status === "error" || status === "cancelled") {
      throw new Error(textOf(error) || "Cancelled; project unchanged.");
    }
    // Anything that isn't a number counts as 0. A window of 12 shows as 22, and from 60 on the
    // display stays at 70.
    const done = isRecord(progress) ? Number(progress.window) || 0 : 0;
    job.report("analyzing", Math.min(70, 10 + done));
    await new Promise((resolve) => setTimeout(resolve, POLL_MS));
  }
  throw new Refusal("SheetSage2 deadline exceeded");
}

async function draftOf(result: unknown, job: AudioJob): Promise<AudioDraft> {
  const { abc, events, warnings, diagnostics } = isRecord(result) ? result : {};
  if (typeof abc !== "string" || !abc.trim()) throw new Refusal("SheetSage2 did not produce ABC");
  const analysis: AudioAnalysis = {
    engine: "SheetSage2",
    estimated: true,
    events: listOf(events),
    warnings: listOf(warnings),
    diagnostics: listOf(diagnostics),
    lyrics: null,
  };
  // Too much of it would keep the project from being saved.
  checkedAnalysis(analysis);
  const abcModel = await validateAudioABC(abc, job);
  job.check();
  return { abc, abcModel, analysis, notes: abcModel.notes.length };
}

async function request(signal: AbortSignal, path: string, options: RequestInit): Promise<unknown> {
  // A signal that is already aborted fires no further event, so the listener below would miss it.
  signal.throwIfAborted();
  // Joins two reasons to stop, the job's abort and the timeout. Each passes on its own reason,
  // with which `fetch` then rejects, so the caller can tell them apart.
  const ending = new AbortController();
  const end = () => ending.abort(signal.reason);
  signal.addEventListener("abort", end);
  const timer = setTimeout(() => ending.abort(new Refusal("Service request timed out")), REQUEST_MS);
  try {
    const response = await fetch(SERVICE + path, { ...options, signal: ending.signal });
    // The body is read before the status is looked at, because a failed request may explain itself
    // in `error`. The timer still runs during the reading.
    const reply = readReply(await response.text());
    if (response.ok) return reply;
    throw new Error((isRecord(reply) && textOf(reply.error)) || `Service HTTP ${response.status}`);
  } finally {
    clearTimeout(timer);
    signal.removeEventListener("abort", end);
  }
}

function readReply(text: string): unknown {
  if (text.length > LONGEST_REPLY) throw new Refusal("Service response exceeds 8 MB");
  try {
    return JSON.parse(text);
  } catch {
    throw new Refusal("Invalid service response");
  }
}

const textOf = (value: unknown) => (typeof value === "string" ? value : "");
const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
