/** Words for whatever was thrown, and the road of uncaught errors into the activity log. */
import { logDetails } from "./log/entries";

export function errorMessage(error: unknown): string {
  return error instanceof Error || isMessageCarrier(error) ? error.message : String(error);
}

/** Errors of another window's realm are no instances of this one's `Error`. */
function isMessageCarrier(error: unknown): error is { message: string } {
  return (
    typeof error === "object" && error !== null && "message" in error && typeof error.message === "string"
  );
}

export function routeWindowErrorsToLog(): void {
  window.addEventListener("error", (event) => logDetails(`ERR: ${event.message} @ ${event.lineno}`, "err"));
  window.addEventListener("unhandledrejection", (event) =>
    logDetails(`PROMISE: ${errorMessage(event.reason)}`, "err"),
  );
}
