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

export const fault = (code: string, message: string, data?: unknown): Fault => new Fault(code, message, data);
