/** Refusals that remote clients tell apart by their code. */
export class Fault extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

/** For operations whose part of the editor isn't there yet. */
export const unavailable = (): never => {
  throw new Error("Not available yet");
};

export const fault = (code: string, message: string, data?: unknown): Fault => new Fault(code, message, data);
