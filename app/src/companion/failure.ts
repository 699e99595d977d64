/** What the companion refuses, with the code that the other side reads. */
export class Failure extends Error {
  constructor(
    /** That of JSON-RPC, or an HTTP status. */
    readonly code: number,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

export const err = (code: number, message: string, data?: unknown): Failure =>
  new Failure(code, message, data);
