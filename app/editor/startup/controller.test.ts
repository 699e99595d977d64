// @vitest-environment happy-dom
import { afterEach, expect, test } from "vitest";
import { connectTestServices } from "../../../test/services";
import { editingServices } from "../editing";
import { answerWith } from "../platform";
import { Velmora } from "../state/velmora";
import { consoleLines } from "./console";
import { createController, type StartupSteps } from "./controller";
import { requireJob } from "./job";

connectTestServices({ editing: editingServices });

// The steps in these tests load no real document, so nothing in them lowers this shared flag
// again. Left raised by the test of unsaved work, it would reach the tests that follow.
afterEach(() => {
  Velmora.dirty = false;
});

/** A start whose steps only note that they ran, but for those that a test replaces. */
function createStart(replaced: Partial<StartupSteps> = {}) {
  const done: string[] = [];
  const steps: StartupSteps = {
    prepare: async (options) => ({ project: { abc: String(options.get("abc-text")) } }),
    check: (_, prepared) => prepared,
    // Notes the document's text instead of the step's name, so that a test can tell which of
    // several starts got through.
    commit: ({ project }) => done.push(project.abc),
    presentation: () => done.push("presentation"),
    musical: () => done.push("musical"),
    activate: async () => "ready",
    ...replaced,
  };
  return { done, ...createController(steps) };
}

/** Something to wait for until the test ends the waiting. */
function pause() {
  let end = () => {};
  // The promise runs its callback at once, so `end` is already the resolver when it is returned.
  const over = new Promise<void>((resolve) => {
    end = resolve;
  });
  return { over, end };
}

const fail = () => {
  throw new Error("No.");
};

// The second column is what was noted before the failure. The failing step replaces the one that
// notes, so it is missing from its own row: when musical fails, only the text and "presentation"
// are there.
test.each([
  ["prepare", []],
  ["check", []],
  ["commit", []],
  ["presentation", ["tune"]],
  ["musical", ["tune", "presentation"]],
  ["activate", ["tune", "presentation", "musical"]],
] as const)("when %s fails, nothing follows, and the console says why", async (step, before) => {
  const { run, inspect, done } = createStart({ [step]: fail });
  expect(await run({ "abc-text": "tune" })).toBe(false);
  expect(done).toEqual(before);
  expect(inspect()).toEqual({ phase: "error", busy: false, pending: false });
  expect(consoleLines().at(-1)).toBe("Startup error: No.");
});

test.each([
  ["a stop", "endWaiting"],
  ["a cancel", "cancel"],
  ["an edit", undefined],
] as const)("%s ends a start that waits for its document", async (_, ending) => {
  const { over, end } = pause();
  const start = createStart({
    async prepare(_options, _file, _isInitial, job) {
      await over;
      // A stop and a cancel have aborted the job's signal by now, while an edit is noticed by its
      // revision. Either way this throws what counts as a cancellation, not as an error.
      requireJob(job);
      return undefined;
    },
  });
  const result = start.run({ "abc-text": "tune" });
  // The start first asks about unsaved work, and has no job until that is answered. An ending that
  // came earlier would find nothing to abort, and an earlier edit would be part of the revision
  // that the job remembers.
  await expect.poll(start.inspect).toMatchObject({ phase: "loading", busy: true });
  if (ending) start[ending]();
  else Velmora.revision += 1;
  end();
  expect(await result).toBe(false);
  expect(start.done).toEqual([]);
  expect(start.inspect()).toEqual({ phase: "cancelled", busy: false, pending: false });
  expect(consoleLines().at(-1)).toMatch(/^Startup cancelled\.: /);
});

test("a newer start takes the place of one that waits, which leaves it alone", async () => {
  const pauses = new Map([
    ["first", pause()],
    ["second", pause()],
  ]);
  const { run, inspect, done } = createStart({
    async prepare(options) {
      const abc = String(options.get("abc-text"));
      await pauses.get(abc)?.over;
      return { project: { abc } };
    },
  });
  // Both calls are made before either gets past the question about unsaved work. The second raises
  // the turn from 1 to 2, so the first finds another number than its own and returns false.
  const first = run({ "abc-text": "first" });
  const second = run({ "abc-text": "second" });
  pauses.get("first")?.end();
  expect(await first).toBe(false);
  expect(inspect()).toMatchObject({ phase: "loading", busy: true });
  pauses.get("second")?.end();
  expect(await second).toBe(true);
  expect(done).toEqual(["second", "presentation", "musical"]);
  expect(inspect().phase).toBe("ready");
});

test.each([
  ["a stop", "endWaiting", "ready"],
  ["a cancel", "cancel", "cancelled"],
] as const)("%s keeps music from starting that waits for the browser", async (_, ending, phase) => {
  const { over, end } = pause();
  let wasAlive: boolean | undefined;
  const start = createStart({
    async activate(_options, { isAlive }) {
      await over;
      // Both endings disarm the activation. Only a cancel also changes the phase; after a stop it
      // stays "ready", because an activation that returns nothing leaves it alone.
      wasAlive = isAlive();
      return wasAlive ? "playing" : undefined;
    },
  });
  const result = start.run({ autoplay: true });
  // A new controller is "idle", and "ready" is set just before the activation is armed, without a
  // wait between them. Once the poll sees it, there is something to end.
  await expect.poll(() => start.inspect().phase).toBe("ready");
  start[ending]();
  end();
  // The document and the other options were applied before the wait, so the start still counts as
  // done.
  expect(await result).toBe(true);
  expect(wasAlive).toBe(false);
  expect(start.inspect().phase).toBe(phase);
});

test("the prompt for a click goes on from there, unless the document has changed or the user declines", async () => {
  const trusted: boolean[] = [];
  const { run, inspect } = createStart({
    async activate(_options, { isTrusted }) {
      trusted.push(isTrusted);
      return isTrusted ? "playing" : "awaiting-gesture";
    },
  });
  const press = (id: string) => document.getElementById(id)?.click();

  expect(await run({ autoplay: true })).toBe(true);
  expect(inspect()).toEqual({ phase: "awaiting-gesture", busy: false, pending: true });
  press("startup-proceed");
  await expect.poll(() => inspect()).toEqual({ phase: "playing", busy: false, pending: false });

  await run({ autoplay: true });
  Velmora.revision += 1;
  // The prompt compares revisions inside the click itself, so the line and the closed prompt can
  // be checked without polling.
  press("startup-proceed");
  expect(consoleLines().at(-1)).toBe("Document changed; startup cancelled.");
  expect(inspect().pending).toBe(false);

  await run({ autoplay: true });
  press("startup-cancel");
  expect(inspect()).toEqual({ phase: "cancelled", busy: false, pending: false });
  // One entry for each activation: the first run, its click, then the second and third runs. The
  // click after the edit and the declined prompt add none.
  expect(trusted).toEqual([false, true, false, false]);
});

test("unsaved work is given up only when the user says so", async () => {
  const answers = [false, true];
  const restore = answerWith({
    confirm: async () => answers.shift() ?? false,
    prompt: async () => undefined,
  });
  const { run, inspect, done } = createStart();
  Velmora.dirty = true;
  expect(await run({ "abc-text": "tune" })).toBe(false);
  // The start cancels what came before it and only then asks, so a refusal leaves the phase
  // "cancelled" with no step run.
  expect([inspect().phase, done]).toEqual(["cancelled", []]);
  expect(await run({ "abc-text": "tune" })).toBe(true);
  expect(done[0]).toBe("tune");
  restore();
});

test("wrong options change nothing and are told below the help", async () => {
  const { run, inspect, done } = createStart();
  // The name is accepted with dashes and a capital letter, but 500 lies above 120. One wrong
  // option is enough to keep the valid text from being loaded.
  expect(await run({ "--Zoom": 500, "abc-text": "tune" })).toBe(false);
  expect([inspect().phase, done]).toEqual(["error", []]);
  expect(consoleLines().at(-1)).toBe("Startup error: --zoom must be in 50:120 (integer)");
});
