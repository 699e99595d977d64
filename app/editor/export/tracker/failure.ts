/** A conversion that refuses. */
export class ConversionError extends Error {
  constructor(
    message: string,
    /** Tells programs why. */
    readonly code?: string,
    readonly detail = "",
  ) {
    super(message);
  }
}

/** The user gave the export up; that is no failure. */
export const isCancellation = (error: unknown): boolean =>
  error instanceof Error && error.name === "AbortError";
