/** One start while its document is on the way. A stop, a newer start or an edit ends it. */
import { Velmora } from "../state/velmora";

export interface StartupJob {
  /** Ends whatever the start waits for. */
  readonly abort: AbortController;
  readonly session: number;
  readonly revision: number;
}

export function newStartupJob(): StartupJob {
  const { session, revision } = Velmora;
  return { abort: new AbortController(), session, revision };
}

/** Called after each wait: throws when the start has been overtaken meanwhile. */
export function requireJob({ abort, session, revision }: StartupJob): void {
  abort.signal.throwIfAborted();
  if (session !== Velmora.session || revision !== Velmora.revision) throw startupCancelled();
}

/** What ends a start without being a failure. */
export function startupCancelled(reason = "Startup cancelled or document changed"): DOMException {
  return new DOMException(reason, "AbortError");
}

export function isCancellation(error: unknown): boolean {
  return error instanceof DOMException && error.name === "AbortError";
}
