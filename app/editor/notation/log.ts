/** The package's own diagnostics go to the console of whatever runs it: a page, a worker or Node. */
declare const console: { log(...values: unknown[]): void };

export function log(message: string, ...values: unknown[]): void {
  console.log(message, ...values);
}
