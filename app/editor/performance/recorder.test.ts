/*
 * Tests the recorder without a browser, on clocks and readings that a test moves by hand. `scene`
 * keeps the time in `page.now` and holds the callbacks that the recorder hands over; the helpers
 * set the time first and then fire them. The last two tests share one scene with two measured
 * functions that advance its clock themselves, which makes their durations exact.
 */
import { expect, test } from "vitest";
import { measured } from "../measured";
import type { LongEntry } from "./capture";
import { type Clocks, createRecorder, type ImportOutcome, type PageReadings } from "./recorder";

/** A recorder whose time passes as the test says. */
function scene() {
  const page = {
    now: 0,
    isVisible: true,
    window: "main",
    view: "score",
    lastImport: undefined as ImportOutcome | undefined,
    /** Long tasks that the browser hasn't told of yet. */
    pending: [] as LongEntry[],
  };
  let tick: (() => void) | undefined;
  let frame: (() => void) | undefined;
  const clocks: Clocks = {
    now: () => page.now,
    // The interval is ignored, so ticks come exactly when a test says. Ending the timer empties
    // the slot, and later calls of `tickAt` only move the time.
    every(_, run) {
      tick = run;
      return () => {
        tick = undefined;
      };
    },
    nextFrame(run) {
      frame = run;
      return () => {
        frame = undefined;
      };
    },
    // Only long tasks are supported here. Waiting entries are delivered by the function that ends
    // the observation, so they reach the recorder during `stop`.
    observe: (type, deliver) => (type === "longtask" ? () => deliver(page.pending) : undefined),
  };
  const readings: PageReadings = {
    browser: () => "Browser",
    isVisible: () => page.isVisible,
    frameOwner: () => page.window,
    context: () => ({
      layout: "classic",
      view: page.view,
      source: "abc",
      theme: "vintage",
      language: "en",
      zoom: 90,
      width: 1440,
      height: 1000,
      windows: 0,
      notes: 24,
      economy: false,
      voices: 3,
      abcLines: 23,
      playing: false,
      preparing: false,
    }),
    countElements: () => ({ elements: 100, scoreElements: 50, trackerRows: 0, editorLines: 23 }),
    countPresentation: () => () => ({ rowsCreated: 0 }),
    lastImport: () => page.lastImport,
    lastPlayback: () => undefined,
    scheduler: () => undefined,
  };
  const recorder = createRecorder(clocks, readings);
  return {
    page,
    recorder,
    report() {
      const report = recorder.snapshot();
      if (!report) throw new Error("There is no capture");
      return report;
    },
    tickAt(...times: number[]) {
      for (const time of times) {
        page.now = time;
        tick?.();
      }
    },
    frameAt(...times: number[]) {
      for (const time of times) {
        page.now = time;
        frame?.();
      }
    },
    // Time and visibility are both set before the call, since `visibilityChanged` reads both.
    showAt(time: number, isVisible: boolean) {
      page.now = time;
      page.isVisible = isVisible;
      recorder.visibilityChanged();
    },
  };
}

test("a capture from start to limit, with the page hidden for a while", () => {
  const { page, recorder, report, tickAt, frameAt, showAt } = scene();
  // This import was over before the start, so it must not appear among the operations.
  page.lastImport = { completed: true, wallMs: 900 };
  recorder.start("5");
  // The first frame has nothing to be compared with; the other two give intervals of 17 ms each.
  frameAt(16, 33, 50);
  // The tick at 251 only sets a base. The one at 504 comes 253 ms later, thus 3 ms late, and the
  // next two are on time. The fourth tick also looks at the context.
  tickAt(251, 504, 754, 1004);
  expect(report()).toMatchObject({ running: true, stoppedReason: "", durationMs: 1004, dom: { end: null } });
  showAt(1400, false);
  tickAt(2400);
  frameAt(2500);
  // Showing the page again forgets the tick at 2400; otherwise the one at 4860 would count as 2210
  // ms late.
  showAt(3900, true);
  page.lastImport = { completed: false, wallMs: 1200 };
  tickAt(4860);
  frameAt(4870, 4880);
  // The first task ends just as the capture does and blocks for 120 - 50 = 70 ms. The second
  // begins at that moment and isn't counted.
  page.pending = [
    { entryType: "longtask", startTime: 4990, duration: 120 },
    { entryType: "longtask", startTime: 5110, duration: 80 },
  ];
  tickAt(5110);

  // Visible time is 1400 ms before hiding plus 5110 - 3900 = 1210 ms after. The third frame
  // interval is the 10 ms from 4870 to 4880.
  expect(report()).toMatchObject({
    running: false,
    stoppedReason: "limit",
    durationMs: 5110,
    visibleMs: 2610,
    longTasks: { supported: true, count: 1, totalMs: 120, blockingOver50Ms: 70 },
    longAnimationFrames: { supported: false },
    frameIntervals: { count: 3, maxMs: 17 },
    timerLag: { count: 4, maxMs: 3 },
    operations: [
      { kind: "midi-import", atMs: 4860, completed: false, workerElapsedMs: null, elapsedMs: 1200 },
    ],
    contexts: [{ atMs: 0, view: "score" }],
    dom: { end: { elements: 100 } },
  });
  expect(recorder.inspect()).toEqual({
    running: false,
    hooks: 0,
    timer: false,
    frame: false,
    observers: 0,
    sessions: 1,
  });
});

test("neither a change of window nor one of context is missed", () => {
  const { page, recorder, report, tickAt, frameAt } = scene();
  recorder.start();
  frameAt(10, 20);
  page.window = "score";
  // The frame at 500 comes from another window, so the 480 ms since the last one are no interval.
  // It becomes the base for the next, which gives 10 ms.
  frameAt(500, 510);
  page.view = "tracker";
  // Context is looked at on every fourth tick, so the new view is noted at 1500 and not at 750.
  tickAt(750, 1000, 1250, 1500);
  expect(report().frameIntervals).toMatchObject({ count: 2, maxMs: 10 });
  expect(report().contexts).toMatchObject([{ view: "score" }, { atMs: 1500, view: "tracker" }]);
});

// Zero and empty text become the default of 30 seconds; other values are kept between 5 and 300,
// so 1 is raised and 1000 is cut.
test.each([
  [undefined, 30_000],
  ["", 30_000],
  [0, 30_000],
  [1, 5000],
  ["120", 120_000],
  [1000, 300_000],
])("asked for %j seconds it records at most %i ms", (seconds, limitMs) => {
  const { recorder, report } = scene();
  recorder.start(seconds);
  expect(report().limitMs).toBe(limitMs);
  recorder.stop();
});

/**
 * The clock runs on from one test to the next, but each start begins a new capture with figures of
 * its own.
 */
const { page, recorder, report } = scene();
const inner = measured("model", "inner", (ms: number) => {
  page.now += ms;
});
const outer = measured("score", "outer", (work: () => void) => {
  page.now += 6;
  work();
});
const figuresOf = (name: string) => report().functions.find((figures) => figures.name === name);

test("each moment counts once as a function's own time, also where functions call themselves or fail", () => {
  recorder.start();
  outer(() => inner(4));
  expect(report().functions).toMatchObject([
    { name: "outer", calls: 1, selfMs: 6, totalMs: 10, maxMs: 10 },
    { name: "inner", calls: 1, selfMs: 4, totalMs: 4 },
  ]);
  outer(() => outer(() => {}));
  // The nested calls add 6 + 6 to the own time, making 18. The total counts the inner call twice,
  // on its own and within the outer one: 10 + 12 + 6 = 28.
  expect(figuresOf("outer")).toMatchObject({ calls: 3, selfMs: 18, totalMs: 28 });

  const failure = new Error("No such note");
  const fail = () => {
    throw failure;
  };
  expect(() => outer(fail)).toThrow(failure);
  expect(figuresOf("outer")).toMatchObject({ calls: 4, errors: 1 });
  // Four calls of `outer` at 6 ms and one of `inner` at 4 ms make 28; the failed call keeps its
  // time.
  expect(report().instrumentedSelfMs).toBe(28);
  recorder.stop();
  inner(100);
  expect(figuresOf("inner")).toMatchObject({ calls: 1 });
});

test("a call belongs to the capture in which it began", () => {
  recorder.start();
  // `outer` began in the first capture, so the second one, started inside it, lists `inner` alone.
  outer(() => {
    expect([recorder.start(), recorder.reset()]).toEqual([false, false]);
    recorder.stop();
    recorder.start();
    inner(4);
  });
  expect(report().functions).toMatchObject([{ name: "inner", selfMs: 4 }]);
  // Here the capture ends while the call is still open, and the call is counted all the same.
  outer(() => recorder.stop());
  expect(figuresOf("outer")).toMatchObject({ calls: 1, totalMs: 6 });
  // The order matters: nothing runs any more, so `stop` refuses, `reset` drops the capture, and
  // only then is the snapshot null.
  expect([recorder.stop(), recorder.reset(), recorder.snapshot()]).toEqual([false, true, null]);
});
