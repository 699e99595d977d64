/** What a capture tells: the report that is shown and exported, and the advice that follows from its figures. */
import type { MeasuredCategory } from "../measured";
import { type Capture, isRunning, MAX_CONTEXTS, sinceStart, visibleTime } from "./capture";
import { describe, LONG, MAX_EVENTS, rounded } from "./figures";
import type { PerformanceText } from "./texts";

/** Seconds. */
export const LONGEST_CAPTURE = 300;

/**
 * Sent along inside the report, so figures read away from the application still carry their
 * limits. It has to change when the scope of what is measured changes.
 */
const MEASUREMENT =
  "Figures are synchronous elapsed scopes of the page's script and document work. Self time excludes other instrumented scopes, not all callees. Operating-system CPU, native audio and graphics cost and the attribution of asynchronous continuations are not included. Long-task and long-animation-frame observations cover the main window only.";

/**
 * Also part of the report. A field added to figuresOf goes out under this promise and has to keep
 * to it.
 */
const PRIVACY =
  "No ABC text, MIDI data, audio samples, titles, filenames, file paths or remote URLs. No automatic transmission.";

/**
 * One piece of advice as a message key instead of a finished sentence, so the same report can be
 * shown in whichever language is in use.
 */
export interface Insight {
  readonly key: PerformanceText;
  /**
   * Set only by hotspots, where the advice is about one kind of work.
   */
  readonly category?: MeasuredCategory;
  /**
   * Left out where no single figure stands behind the advice, as with lateTip, which has two
   * possible causes.
   */
  readonly measuredMs?: number;
}

/** What a report holds beside the capture's own figures. */
interface Surroundings {
  /** The browser's name for itself. */
  readonly browser: string;
  readonly presentation: object | null;
}

/**
 * Taken from what figuresOf returns, so a field added there reaches the report's type by itself.
 * Annotating that function with this type would make the two circular.
 */
type Figures = ReturnType<typeof figuresOf>;
export type PerformanceReport = Figures & { readonly insights: readonly Insight[] };

/** A record of its own, whatever the capture does afterwards. */
export function snapshot(capture: Capture, now: number, surroundings: Surroundings): PerformanceReport {
  // The figures come first because advice judges the rounded values that the report shows, not the
  // raw ones of the capture.
  const figures = figuresOf(capture, now, surroundings);
  return { ...figures, insights: advice(figures) };
}

function figuresOf(capture: Capture, now: number, { browser, presentation }: Surroundings) {
  const { longTasks, longFrames, audio } = capture;
  // The Map's values are spread into a new array and mapped to new objects, so sorting by self
  // time leaves the capture's own order alone.
  const functions = [...capture.functions.values()]
    .map(({ name, category, calls, selfMs, totalMs, maxMs, errors }) => ({
      name,
      category,
      calls,
      selfMs: rounded(selfMs),
      totalMs: rounded(totalMs),
      maxMs: rounded(maxMs),
      errors,
    }))
    .sort((one, other) => other.selfMs - one.selfMs);
  // Task, operation and context entries are copied one by one, so later changes to their fields do
  // not reach the report. instrumentedSelfMs adds the already rounded rows, which keeps it in line
  // with the list beside it. A lookahead or final DOM count that is not there stays null and does
  // not become zero.
  return {
    schema: "velmora-performance-1",
    version: "1.06 Final",
    recordedAt: capture.recordedAt,
    running: isRunning(capture),
    durationMs: sinceStart(capture, now),
    limitMs: capture.limitMs,
    stoppedReason: capture.reason,
    visibleMs: rounded(visibleTime(capture, now)),
    cpuUsagePercent: null,
    measurement: MEASUREMENT,
    functions,
    instrumentedSelfMs: rounded(functions.reduce((sum, { selfMs }) => sum + selfMs, 0)),
    longTasks: {
      supported: longTasks.supported,
      count: longTasks.count,
      totalMs: rounded(longTasks.totalMs),
      maxMs: rounded(longTasks.maxMs),
      blockingOver50Ms: rounded(longTasks.blockingOver50Ms),
      recent: longTasks.recent.map((task) => ({ ...task })),
    },
    longAnimationFrames: {
      supported: longFrames.supported,
      count: longFrames.count,
      totalMs: rounded(longFrames.totalMs),
      blockingMs: rounded(longFrames.blockingMs),
      forcedLayoutMs: rounded(longFrames.forcedLayoutMs),
    },
    frameIntervals: describe(capture.frames),
    timerLag: describe(capture.lag),
    audio: {
      scheduledNotes: audio.scheduledNotes,
      discardedLateNotes: audio.discardedLateNotes,
      maxSchedulerGapMs: rounded(audio.maxSchedulerGapMs),
      lookaheadMs: audio.lookaheadMs === null ? null : rounded(audio.lookaheadMs),
    },
    operations: capture.operations.map((operation) => ({ ...operation })),
    contexts: capture.contexts.map((context) => ({ ...context })),
    dom: { start: { ...capture.domStart }, end: capture.domEnd ? { ...capture.domEnd } : null },
    browser,
    retention: {
      maxSeconds: LONGEST_CAPTURE,
      recentTaskLimit: MAX_EVENTS,
      operationLimit: MAX_EVENTS,
      contextLimit: MAX_CONTEXTS,
    },
    privacy: PRIVACY,
    presentation,
  };
}

// ---------------------------------------------------------------- advice

const TIPS: Partial<Record<MeasuredCategory, PerformanceText>> = {
  model: "modelTip",
  score: "scoreTip",
  piano: "pianoTip",
  tracker: "trackerTip",
  follow: "followTip",
  locale: "localeTip",
  audio: "audioTip",
};

/** Milliseconds from which a capture says something, and a kind of work in it matters. */
const SHORTEST = 2000;
/**
 * Milliseconds of self time, summed over a category. Below about 208 ms of total self time this
 * floor decides, above that the share does, since 25 / 0.12 is 208.3.
 */
const WORTH_A_TIP = 25;
/**
 * A fraction of all measured self time, not milliseconds.
 */
const SHARE_WORTH_A_TIP = 0.12;
/**
 * Milliseconds of forced layout; exactly 20 gives no tip yet.
 */
const MUCH_LAYOUT = 20;
const LATE_TIMER = 100;

/**
 * Only the six fields that advice reads, so it can be called without a whole report.
 */
type Evidence = Pick<
  Figures,
  "durationMs" | "functions" | "longAnimationFrames" | "audio" | "timerLag" | "longTasks"
>;

/** What to try, the most costly work first. */
export function advice(report: Evidence | null): Insight[] {
  // No report and a short one get the same single tip, without compareTip. A capture of exactly
  // 2000 ms is already judged.
  if (!report || report.durationMs < SHORTEST) return [{ key: "shortTip" }];
  const { longAnimationFrames, audio, timerLag, longTasks } = report;
  const insights = hotspots(report.functions);
  if (longAnimationFrames.forcedLayoutMs > MUCH_LAYOUT) {
    insights.push({ key: "layoutTip", measuredMs: longAnimationFrames.forcedLayoutMs });
  }
  if (audio.discardedLateNotes > 0 || timerLag.maxMs > LATE_TIMER) insights.push({ key: "lateTip" });
  if (longTasks.supported && longTasks.maxMs >= LONG) {
    insights.push({ key: "longTip", measuredMs: longTasks.maxMs });
  }
  // Has to follow the other checks, as it stands for none of them having found anything.
  // compareTip is added afterwards and so does not count as a finding.
  if (insights.length === 0) insights.push({ key: "quietTip" });
  return [...insights, { key: "compareTip" }];
}

/**
 * Sums self time by category before judging it, so three functions of 10 ms in one category make
 * 30 ms and pass the floor of 25 together.
 */
function hotspots(functions: Evidence["functions"]): Insight[] {
  const sums = new Map<MeasuredCategory, number>();
  let all = 0;
  for (const { category, selfMs } of functions) {
    sums.set(category, (sums.get(category) ?? 0) + selfMs);
    all += selfMs;
  }
  // With score at 300 ms, model at 40 and piano at 20, all is 360 and the share asks for 43.2.
  // Score gets its tip; model passes the floor but not the share, and piano fails both. Equal sums
  // keep the order in which their categories first appeared.
  return [...sums]
    .sort(([, one], [, other]) => other - one)
    .flatMap(([category, sum]) => {
      // Undefined for a category without a tip. It is dropped here, but its time has already
      // counted in all and raises the bar for the others.
      const key = TIPS[category];
      return key && sum >= WORTH_A_TIP && sum >= SHARE_WORTH_A_TIP * all
        ? [{ key, category, measuredMs: rounded(sum) }]
        : [];
    });
}
