// @vitest-environment happy-dom
import { beforeEach, expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { editingServices } from "../editing";
import { consoleLogState, type ExportJob } from "../platform";
import { Velmora } from "../state/velmora";
import { createExportService, type GateControls } from "./service";

// `exitAll` answers true, so that `runExportJob` and a `requestExport` without a job get past
// their first check.
connectTestServices({ editing: editingServices, files: { exitAll: async () => true } });

const WAIT = 5000;
const file = new Blob(["X:1"]);

/**
 * The clock moves only when a test sets it. With a gate opened at 0, `remainingMs` is 5000 until
 * `now` becomes `WAIT`.
 */
let now = 0;
let typed = "";
let gate: GateControls;
let saved: string[] = [];
/**
 * `push` returns the new length, so this notes the name and answers true, which the service takes
 * as saved.
 */
let save = async (name: string) => saved.push(name) > 0;

/**
 * The view hands its controls out through `gate`, so that tests can press the buttons.
 * `proposeName` changes only `shown`: a typed name wins, as `GateView` demands.
 */
const open = () =>
  createExportService({
    openView(name, controls) {
      gate = controls;
      let shown = name;
      return {
        name: () => typed || shown,
        proposeName: (proposed) => {
          shown = proposed;
        },
        showReview() {},
        tickReview() {},
        refresh() {},
        painted: async () => {},
        dispose() {},
      };
    },
    isBlocked: () => false,
    saveFile: (_file, name) => save(name),
    now: () => now,
    wait: WAIT,
  });

let service = open();

// The open gate, the download count and the last summary live inside the service. A gate left open
// by one test would make the next one's export be refused.
beforeEach(() => {
  now = 0;
  typed = "";
  saved = [];
  save = async (name) => saved.push(name) > 0;
  service = open();
});

const write = (job: ExportJob) => {
  job.report("abcWrite");
  // Not awaited: the promise settles only when the gate closes, which the tests do after the job
  // has returned. The file is in the gate already when this call returns, because with a job
  // nothing is awaited before it.
  void service.requestExport(file, "Reel.abc", job);
  return "written";
};

test("a file waits in the gate until it may be saved, and is saved under the shown name", async () => {
  expect(await service.runExportJob("score.abc", write)).toBe("written");
  await gate.save();
  expect([saved, gate.status().remainingMs]).toEqual([[], WAIT]);
  now = WAIT;
  typed = "My reel";
  // Taking the file leaves the gate open, so it can still be saved below, under the proposed name
  // once `typed` is empty.
  expect(service.takeExport().name).toBe("My reel.abc");
  typed = "";
  await gate.save();
  expect(saved).toEqual(["Reel.abc"]);
  expect(service.inspectExport()).toMatchObject({ saved: true, cancelled: false, bytes: 3 });
});

test.each([
  ["throws", () => Promise.reject(new Error("Out of paper")), "Out of paper"],
  ["makes no file", () => "nothing", "No export file was produced"],
  [
    "makes no file after an error",
    () => {
      Velmora.lastError = "The tune is empty";
    },
    "The tune is empty",
  ],
])("an exporter that %s leaves its reason in the gate", async (_, producer, reason) => {
  // `runExportJob` clears this before the producer runs; otherwise it would replace the reason
  // expected in the second case.
  Velmora.lastError = "An old error";
  expect(await service.runExportJob("score.abc", producer)).toBe(false);
  expect(gate.status()).toMatchObject({ error: reason, bytes: undefined, canSave: false });
  // Closing after an error counts as failed, not as cancelled, so the summary keeps the reason.
  gate.cancel();
  expect(service.inspectExport()).toMatchObject({ saved: false, cancelled: false, error: reason });
});

test("a cancelled job ends at its next step, and a late report or file touches no later gate", async () => {
  let late: ExportJob | undefined;
  const first = service.runExportJob("first.abc", async (job) => {
    late = job;
    // Closes the gate while its job still runs. The check in `yield` then throws, and as the gate
    // is no longer the open one, no error is written anywhere.
    gate.cancel();
    await job.yield();
    throw new Error("The exporter went on");
  });
  expect(await first).toBe(false);
  expect([late?.signal.aborted, service.inspectExport()]).toMatchObject([true, { cancelled: true }]);

  const job = service.openExportGate("second.abc");
  expect(() => late?.report("encoding")).toThrow("Export cancelled");
  expect(await service.requestExport(file, "first.abc", late)).toBe(false);
  expect([job?.ready, gate.status().stage]).toEqual([false, "preparing"]);
});

test("a second export is refused while one is open", async () => {
  await service.runExportJob("score.abc", write);
  const before = consoleLogState.total;
  // The first job has returned, but its file still waits, and the open gate alone is enough to
  // refuse.
  expect(await service.runExportJob("other.abc", write)).toBe(false);
  expect(consoleLogState.total).toBe(before + 1);
  expect(gate.status().bytes).toBe(3);
});

test("a file that loses something leaves only after its report was accepted", async () => {
  const review = (job: ExportJob) => {
    job.requireReview(document.createElement("p"), "I have read it");
    return write(job);
  };
  await service.runExportJob("tune.mod", review);
  // The countdown is checked before the review, so this message comes first although both stand in
  // the way.
  expect(() => service.takeExport()).toThrow("Promotion countdown is still running");
  now = WAIT;
  await gate.save();
  expect(saved).toEqual([]);
  expect(() => service.takeExport()).toThrow("explicitly approve its losses");
  expect(service.takeExport(true)).toEqual({ blob: file, name: "Reel.abc" });
  service.finishRemoteExport();
  expect([service.downloads(), service.isOpen()]).toEqual([1, false]);
});

test.each<[string, () => void, object]>([
  ["is cancelled", () => service.setSaveOutcome(async () => "cancelled"), { error: undefined }],
  [
    "fails",
    () => {
      save = () => Promise.reject(new Error("The disk is full"));
    },
    { error: "The disk is full" },
  ],
])("the finished file stays when saving it %s", async (_, prepare, status) => {
  // The outcome belongs to the service and not to a gate, so it can be set before the export
  // starts.
  prepare();
  await service.runExportJob("score.abc", write);
  now = WAIT;
  await gate.save();
  expect(gate.status()).toMatchObject({ ...status, bytes: 3, canSave: true });
  expect([service.isOpen(), service.downloads()]).toEqual([true, 0]);
});

test("thousands of reports keep the first and the newest", async () => {
  await service.runExportJob("audio.wav", (job) => {
    for (let done = 0; done < 5000; done += 1) job.report("rendering", done, 5000);
    return write(job);
  });
  const { history } = service.inspectExport() ?? { history: [] };
  // Beyond 300 entries the second oldest goes. Left are report 0, reports 4702 to 4999 and
  // `abcWrite`, which makes 300; the "ready" entry is added without trimming.
  expect([history.length, history[0], history.at(-1)]).toMatchObject([301, { done: 0 }, { stage: "ready" }]);
});
