/** Tries out the running desktop program as its users and clients would, and writes a report. */
import { randomUUID } from "node:crypto";
import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Application } from "../src/shell/desktop";
import { importFile, waitForEditor } from "../src/shell/import-file";
import { eventually, expect } from "./expect";
import { integrationChecks, type State } from "./integration";

/** Long enough to play from 2.2 seconds on, with an ornament in the looped passage. */
const TUNE = `X:1
T:Verification
M:4/4
L:1/4
Q:1/4=120
K:G
~G A B c|d e f g|g f e d|c B A G|
`;

const LONGEST_RUN = 300_000;

/** Fails with the first thing that isn't as it should be. */
export async function runVerification(application: Application): Promise<void> {
  const isDone = await Promise.race([
    verify(application).then(() => true),
    sleep(LONGEST_RUN, false, { ref: false }),
  ]);
  expect(isDone, "the run ends within five minutes");
}

async function verify(application: Application): Promise<void> {
  const { tool, dataFolder } = application;
  const out = join(dataFolder, "Report");
  rmSync(out, { recursive: true, force: true });
  mkdirSync(out);

  const instanceId = await waitForEditor(application);
  expect(instanceId, "The editor connects to its companion");
  const inspect = (resource: string) => tool("abc_read", { instanceId, resource });
  const read = async () => (await inspect("state")) as State;
  const command = async (operation: string, params: object = {}, name = "abc_control") => {
    const { documentId, revision: expectedRevision } = await read();
    const requestId = randomUUID();
    return tool(name, { instanceId, documentId, expectedRevision, requestId, operation, params });
  };

  const tune = join(out, "verification.abc");
  writeFileSync(tune, TUNE);
  await importFile(tune, application);
  await eventually("The editor shows the opened file", async () => (await read()).title === "Verification");
  await integrationChecks({ ...application, out, read, inspect, command });
}
