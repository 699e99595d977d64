/*
 * Checks how `createGM` loads, swaps and refuses banks, and how long it lets sound ring on,
 * without a page or a real worker. Tiny generated SF2 files go through the real reader and the
 * worker's own code. `openGM` gives a test a fresh instance, a log of what it asked of its
 * surroundings, and `finish`, which lets a read go on by name. That way a test decides in which
 * order overlapping loads end.
 */
import { expect, test } from "vitest";
import { type BankPlan, writeBank } from "../../../test/tiny-bank";
import { answerBankMessage } from "./bank/bank-worker";
import { type BankWorker, readBank } from "./bank/read-bank";
import { createGM, type SampledInstance } from "./gm";

const PROGRAMS = Array.from({ length: 128 }, (_, program) => ({
  bank: 0,
  program,
  zones: [{ g: { 41: 0 } }],
}));
const KIT = { bank: 128, program: 0, zones: [{ g: { 41: 0 } }] };

/**
 * `changes` is spread last and replaces a whole list, so a case that alters `presets` has to name
 * `KIT` again.
 */
const bankFile = (name: string, changes: Partial<BankPlan> = {}) =>
  new File(
    [writeBank({ name, presets: [...PROGRAMS, KIT], instruments: [[{ g: { 53: 0 } }]], ...changes })],
    `${name}.sf2`,
  );

/** Runs the worker's own code on this thread. */
function workerHere(): BankWorker {
  const worker: BankWorker = {
    onmessage: null,
    onerror: null,
    terminate() {},
    // Answers before it returns, so `onmessage` has to be set before a message is posted;
    // otherwise `?.` drops the answer.
    postMessage(message) {
      worker.onmessage?.(new MessageEvent("message", { data: answerBankMessage(message) }));
    },
  };
  return worker;
}

/** No bank is read before `finish` has named it. */
async function openGM() {
  const builtIn = Buffer.from(await bankFile("built-in").arrayBuffer()).toString("base64");
  const events: string[] = [];
  const arrived = new Map<string, () => void>();
  const arrival = (name: string) => new Promise<void>((resolve) => arrived.set(name, resolve));
  // Keyed by the name in the request, not the one inside the bank: "TimGM6mb" delivers the bank
  // called "built-in". The promises exist in advance, so `finish` also works before the read is
  // asked for.
  const arrivals = new Map(["TimGM6mb", "own.sf2", "bad.sf2"].map((name) => [name, arrival(name)]));
  const gm = createGM({
    builtIn: () => builtIn,
    async read(request) {
      events.push(`read ${request.name}`);
      await arrivals.get(request.name);
      return readBank(request, workerHere);
    },
    stopAudio: () => events.push("stop"),
    changed: () => events.push("changed"),
  });
  return { gm, events, finish: (name: string) => arrived.get(name)?.() };
}

test("Play and a key that ask at once load the built-in bank once", async () => {
  const { gm, events, finish } = await openGM();
  // The first call fills `pending` before it returns and the second finds it there: one load,
  // hence a single "changed".
  const banks = [gm.ready(), gm.ready()];
  expect(gm.inspect()).toMatchObject({ loading: true, bank: "TimGM6mb (not loaded)" });
  finish("TimGM6mb");
  const [one, other] = await Promise.all(banks);
  expect([one?.name, one === other, events]).toEqual(["built-in", true, ["read TimGM6mb", "changed"]]);
});

test.each([
  ["TimGM6mb", "own.sf2"],
  ["own.sf2", "TimGM6mb"],
])("a bank that the user has chosen stays, also when %s is read first", async (first, second) => {
  const { gm, finish } = await openGM();
  // `ready` notes generation 0, then the user's choice raises it to 1. If the built-in bank
  // arrives first, `ready` finds no bank and rejects, which is why a handler is attached at once.
  // If own.sf2 arrives first, `ready` hands out that bank.
  const playing = gm.ready().catch((error: Error) => error.message);
  const chosen = gm.loadSF2(bankFile("own"));
  finish(first);
  await (first === "own.sf2" ? chosen : playing);
  finish(second);
  await playing;
  expect([await chosen, gm.getBank()?.name]).toEqual([true, "own"]);
});

test("the last choice counts: going back to the built-in bank drops one that is still loading", async () => {
  const { gm, events, finish } = await openGM();
  const chosen = gm.loadSF2(bankFile("own"));
  const restored = gm.restore();
  // Both choices have logged their "stop" by now; the check below is about what comes later.
  events.length = 0;
  const played = gm.ready();
  finish("TimGM6mb");
  expect(await restored).toBe(await played);
  // Music that has waited for the bank isn't stopped by it.
  expect(events).not.toContain("stop");
  // This load noted generation 1 and `restore` raised it to 2, so its result is dropped and it
  // yields false.
  finish("own.sf2");
  expect([await chosen, gm.getBank()?.name, gm.inspect().loading]).toEqual([false, "built-in", false]);
});

test.each<[string, Partial<BankPlan>]>([
  ["Missing General MIDI preset 64", { presets: [...PROGRAMS.toSpliced(64, 1), KIT] }],
  ["This bank lacks required GM sounds", { instruments: [[{ g: { 53: 0, 43: 127 * 256 + 60 } }]] }],
  ["Only uncompressed SF2 banks are supported (not SF3)", { version: 3 }],
])("a bank that can't be used leaves the old one: %s", async (message, changes) => {
  const { gm, finish } = await openGM();
  finish("own.sf2");
  finish("bad.sf2");
  await gm.loadSF2(bankFile("own"));
  await expect(gm.loadSF2(bankFile("bad", changes))).rejects.toThrow(message);
  // The failure comes before `adopt`, so bank and coverage stay; `lastError` lasts until the next
  // bank is adopted.
  expect(gm.inspect()).toMatchObject({ bank: "own", lastError: message });
});

test("a new bank silences what sounds with the old one, but no file that is being rendered", async () => {
  const { gm, events, finish } = await openGM();
  const synth = (offline: boolean): SampledInstance => ({
    offline,
    setSound() {},
    dispose: () => events.push(offline ? "rendering ended" : "playback ended"),
  });
  gm.instances.add(synth(false)).add(synth(true));
  await expect(gm.loadSF2(undefined)).rejects.toThrow("SF2 bank must be at most 128 MiB");
  expect(events).toEqual([]);
  finish("own.sf2");
  await gm.loadSF2(bankFile("own"));
  // The first "stop" comes with the choice, the second from `silence` once the file has been read.
  // The refused call above threw before either.
  expect(events).toEqual(["stop", "read own.sf2", "stop", "playback ended", "changed"]);
});

test("playback goes on until the longest sound has faded", async () => {
  const { gm, finish } = await openGM();
  finish("own.sf2");
  // 44100 points a second: the drum sample lasts as long as its few points.
  const release = (seconds: number) => Math.round(1200 * Math.log2(seconds));
  // `release(0.5)` is -1200 timecents, which `tailFor` turns back into 0.5 seconds, above its
  // floor of 0.25. The default reverb adds the room's 1.65: 2.15 in all.
  await gm.loadSF2(bankFile("own", { instruments: [[{ g: { 53: 0, 38: release(0.5) } }]] }));
  const bank = await gm.ready();
  const notes = [{ midi: 60 }, { midi: 64, isDrums: true }];
  expect(gm.tailFor(bank, notes)).toBeCloseTo(2.15, 3);
  // -1 is clamped to 0, which takes the room's share off the tail; NaN is skipped, so the volume
  // keeps its default.
  gm.configure({ reverb: -1, volume: Number.NaN });
  expect(gm.settings).toEqual({ volume: 0.85, reverb: 0, chorus: 0.12 });
  expect(gm.tailFor(bank, notes)).toBeCloseTo(0.5, 3);
});
