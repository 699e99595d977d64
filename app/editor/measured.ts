/** Marks functions whose calls the performance recorder can time. Outside a recording a call costs one test. */

export type MeasuredCategory =
  "model" | "score" | "piano" | "tracker" | "follow" | "layout" | "locale" | "editing" | "export" | "audio";

export interface MeasuredScope {
  readonly category: MeasuredCategory;
  readonly name: string;
}

/** Told of every measured call while a recording runs. */
export interface CallRecorder {
  /** What it returns is handed back to `leave` when the call ends. */
  enter(scope: MeasuredScope, receiver: unknown): unknown;
  leave(call: unknown, failed: boolean): void;
}

const scopes = new Map<string, MeasuredScope>();
let recorder: CallRecorder | undefined;

export function measured<This, Args extends unknown[], Result>(
  category: MeasuredCategory,
  name: string,
  fn: (this: This, ...args: Args) => Result,
): (this: This, ...args: Args) => Result {
  if (scopes.has(name)) throw new Error(`Measured twice: ${name}`);
  const scope = { category, name };
  scopes.set(name, scope);
  return function (this: This, ...args: Args): Result {
    const active = recorder;
    if (!active) return fn.apply(this, args);
    const call = active.enter(scope, this);
    let failed = true;
    try {
      const result = fn.apply(this, args);
      failed = false;
      return result;
    } finally {
      active.leave(call, failed);
    }
  };
}

/** Starts telling `next` of measured calls; without one, stops. */
export function recordCalls(next?: CallRecorder): void {
  recorder = next;
}

export function measuredScopes(): readonly MeasuredScope[] {
  return [...scopes.values()];
}
