/** Expectations of the verification run. */
import { setTimeout as sleep } from "node:timers/promises";

const PATIENCE = 30_000;

export function expect(holds: unknown, what: string): asserts holds {
  if (!holds) throw new Error(`Not as expected: ${what}`);
}

/** Asks again until there is an answer. */
export async function eventually<Value>(
  what: string,
  ask: () => Promise<Value>,
): Promise<Exclude<Value, false | undefined>> {
  const end = Date.now() + PATIENCE;
  while (Date.now() < end) {
    const answer = await ask();
    // Any falsy answer, also 0 or an empty string, means asking again 50 ms later. An error from
    // `ask` isn't caught here: it ends the waiting at once.
    if (answer) return answer as Exclude<Value, false | undefined>;
    await sleep(50);
  }
  throw new Error(`Not as expected: ${what}`);
}
