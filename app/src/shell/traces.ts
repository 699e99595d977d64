/** What a verification run does differently: it reaches no other computer, and notes what its pages do and what fails. */
import { appendFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import type { WindowRules } from "../platform/platform";

export interface Traces {
  /** The rules of such a run, from the usual ones. */
  rules(usual: WindowRules): WindowRules;
  failed(error: unknown): void;
}

export function startTraces(dataFolder: string): Traces {
  const failures = join(dataFolder, "main-error.txt");
  rmSync(failures, { force: true });
  const note = (file: string, value: unknown) =>
    appendFileSync(join(dataFolder, file), `${JSON.stringify(value)}\n`);

  return {
    rules: (usual) => ({
      ...usual,
      mayLoad: (address) => !/^https?:/i.test(address) || usual.mayShow(address),
      mayOpen(address) {
        note("windows.log", { url: address });
        return usual.mayOpen(address);
      },
      wrote: ({ level, text, line, source }) => note("renderer.log", [level, text, line, source]),
    }),
    failed(error) {
      const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
      appendFileSync(failures, `${text}\n`);
    },
  };
}
