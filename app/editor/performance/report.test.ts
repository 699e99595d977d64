/*
 * Checks which tips `advice` gives for a capture, and in which order. `tips` fills a report with
 * quiet defaults, so each row of the table names only what departs from them.
 */
import { expect, test } from "vitest";
import type { MeasuredCategory } from "../measured";
import { distribution, sample, describe as summary } from "./figures";
import { advice } from "./report";

interface Evidence {
  /** Self time of each kind of work. */
  work?: Partial<Record<MeasuredCategory, number>>;
  durationMs?: number;
  forcedLayoutMs?: number;
  lateNotes?: number;
  lag?: number;
  /** Absent where the browser doesn't tell. */
  longTask?: number;
}

function tips({
  work = {},
  durationMs = 3000,
  forcedLayoutMs = 0,
  lateNotes = 0,
  lag = 0,
  longTask,
}: Evidence) {
  const timerLag = distribution();
  sample(timerLag, lag);
  // Each kind of work becomes one function that bears the category's name.
  const categories = Object.keys(work) as MeasuredCategory[];
  // Without a long task the type counts as unsupported, yet `maxMs` is 900: advice that ignored
  // `supported` would add a tip to the other rows and fail them.
  return advice({
    durationMs,
    functions: categories.map((category) => ({
      name: category,
      category,
      calls: 1,
      selfMs: work[category] ?? 0,
      totalMs: 0,
      maxMs: 0,
      errors: 0,
    })),
    longAnimationFrames: { supported: true, count: 0, totalMs: 0, blockingMs: 0, forcedLayoutMs },
    audio: { scheduledNotes: 0, discardedLateNotes: lateNotes, maxSchedulerGapMs: 0, lookaheadMs: null },
    timerLag: summary(timerLag),
    longTasks: {
      supported: longTask !== undefined,
      count: 1,
      totalMs: 0,
      maxMs: longTask ?? 900,
      blockingOver50Ms: 0,
      recent: [],
    },
  });
}

const compare = { key: "compareTip" };

// Several rows sit near a limit. Model work of 30 ms earns a tip as 30% of all work but not as
// 10%, and 24.9 ms is too little even as the whole. A capture of 1999 ms gets nothing but the tip
// on its length, despite 900 ms of score work.
test.each<[string, Evidence, object[]]>([
  ["a short capture", { durationMs: 1999, work: { score: 900 } }, [{ key: "shortTip" }]],
  ["nothing remarkable", {}, [{ key: "quietTip" }, compare]],
  ["much work that has no tip", { work: { layout: 500, editing: 300 } }, [{ key: "quietTip" }, compare]],
  [
    "two hotspots, the larger first",
    { work: { model: 30, score: 70 } },
    [
      { key: "scoreTip", category: "score", measuredMs: 70 },
      { key: "modelTip", category: "model", measuredMs: 30 },
      compare,
    ],
  ],
  ["a small share of all work", { work: { model: 30, export: 270 } }, [{ key: "quietTip" }, compare]],
  ["little work", { work: { model: 24.9 } }, [{ key: "quietTip" }, compare]],
  ["forced layout", { forcedLayoutMs: 21 }, [{ key: "layoutTip", measuredMs: 21 }, compare]],
  ["late notes", { lateNotes: 1 }, [{ key: "lateTip" }, compare]],
  ["late timers", { lag: 101 }, [{ key: "lateTip" }, compare]],
  ["a long task", { longTask: 50 }, [{ key: "longTip", measuredMs: 50 }, compare]],
])("advises on %s", (_, evidence, expected) => {
  expect(tips(evidence)).toEqual(expected);
});
