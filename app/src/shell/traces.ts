/** What a verification run does differently: it reaches no other computer, and notes what its pages do. */
import { appendFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { WindowRules } from "../platform/platform";

/** The rules of a verification run, from the usual ones. */
export function tracedRules(rules: WindowRules, dataFolder: string): WindowRules {
  const note = (file: string, value: unknown) =>
    appendFileSync(join(dataFolder, file), `${JSON.stringify(value)}\n`);
  return {
    ...rules,
    mayLoad: (address) => !/^https?:/i.test(address) || rules.mayShow(address),
    mayOpen(address) {
      note("windows.log", { url: address });
      return rules.mayOpen(address);
    },
    wrote: ({ level, text, line, source }) => note("renderer.log", [level, text, line, source]),
  };
}

export function noteFailure(dataFolder: string, error: unknown): void {
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
  writeFileSync(join(dataFolder, "main-error.txt"), text);
}
