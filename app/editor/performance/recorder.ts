/** Starts and ends captures. What it measures with and what it reads of the page are handed in. */
import { type CallRecorder, measuredScopes, recordCalls } from "../measured";
import {
  addSchedulerPass,
  type Capture,
  consume,
  type ElementCounts,
  enterCall,
  type LongEntry,
  leaveCall,
  MAX_CONTEXTS,
  newCapture,
  type Operation,
  type PageContext,
  type SchedulerProgress,
  type StopReason,
  setVisible,
  sinceStart,
} from "./capture";
import { boundedPush, rounded, sample } from "./figures";
import { LONGEST_CAPTURE, type PerformanceReport, snapshot } from "./report";

/** Clocks of the browser. Each function that is returned ends what was begun. */
export interface Clocks {
  /** Milliseconds that only grow. */
  now(): number;
  every(ms: number, run: () => void): () => void;
  nextFrame(run: () => void): () => void;
  /** Absent where the browser can't observe the type. What waits to be delivered is so before the end. */
  observe(type: string, deliver: (entries: readonly LongEntry[]) => void): (() => void) | undefined;
}

/** Of a MIDI import that has ended in whatever way. */
export interface ImportOutcome {
  readonly completed: boolean;
  readonly wallMs: number;
  readonly workerMs?: number;
  readonly notes?: number;
  readonly voices?: number;
  readonly characters?: number;
}

/** Of a playback that has been prepared. */
export interface PlaybackStart {
  readonly source?: string;
  readonly sourceNotes?: number;
  readonly preparationMs?: number;
  readonly queuePreparationMs?: number;
}

/** What the recorder reads of the page. None of it changes anything there. */
export interface PageReadings {
  browser(): string;
  /** At least one of the page's windows can be seen. */
  isVisible(): boolean;
  /** The window that serves the frames. */
  frameOwner(): unknown;
  context(): PageContext;
  countElements(): ElementCounts;
  /** Begins to count what is drawn; the returned function tells how much it was since. */
  countPresentation(): () => object;
  /** The last ones; a new record for each. */
  lastImport(): ImportOutcome | undefined;
  lastPlayback(): PlaybackStart | undefined;
  /** Nothing for what is no synthesizer. */
  scheduler(synth: unknown): SchedulerProgress | undefined;
}

export type Recorder = ReturnType<typeof createRecorder>;

const DEFAULT_SECONDS = 30;
const LEAST_SECONDS = 5;
const TICK_MS = 250;
/** Ticks from one look at the page's state to the next. */
const TICKS_A_LOOK = 4;
const SCHEDULER = "MidiSynth.runScheduler";

/** What exists only while a capture runs. */
interface Run {
  readonly capture: Capture;
  readonly presentation: () => object;
  readonly endings: (() => void)[];
  observers: number;
  cancelFrame: (() => void) | undefined;
  /** Of the last frame and tick that the next one can be compared with. */
  lastFrame: number | undefined;
  frameOwner: unknown;
  lastTick: number | undefined;
  ticks: number;
  shownContext: string;
  lastImport: ImportOutcome | undefined;
  lastPlayback: PlaybackStart | undefined;
}

export function createRecorder(clocks: Clocks, page: PageReadings) {
  let capture: Capture | undefined;
  let run: Run | undefined;
  let sessions = 0;
  let changed = () => {};

  /** `seconds` may come from a field or a remote client. False while a capture runs. */
  function start(seconds: unknown = DEFAULT_SECONDS): boolean {
    if (run) return false;
    const wanted = Number(seconds) || DEFAULT_SECONDS;
    sessions += 1;
    const begun = newCapture({
      id: sessions,
      started: clocks.now(),
      recordedAt: new Date().toISOString(),
      limitMs: 1000 * Math.min(LONGEST_CAPTURE, Math.max(LEAST_SECONDS, wanted)),
      isVisible: page.isVisible(),
      domStart: page.countElements(),
    });
    capture = begun;
    run = {
      capture: begun,
      presentation: page.countPresentation(),
      endings: [],
      observers: 0,
      cancelFrame: undefined,
      lastFrame: undefined,
      frameOwner: undefined,
      lastTick: undefined,
      ticks: 0,
      shownContext: "",
      lastImport: page.lastImport(),
      lastPlayback: page.lastPlayback(),
    };
    recordCalls(callsInto(begun));
    begun.longTasks.supported = observe(run, "longtask");
    begun.longFrames.supported = observe(run, "long-animation-frame");
    rememberContext(run);
    run.endings.push(clocks.every(TICK_MS, tick));
    run.cancelFrame = clocks.nextFrame(frame);
    changed();
    return true;
  }

  /** False when no capture runs. */
  function stop(reason: StopReason = "user"): boolean {
    if (!run) return false;
    const ending = run;
    const { capture } = ending;
    const now = clocks.now();
    setVisible(capture, false, now);
    capture.ended = now;
    for (const end of ending.endings) end();
    ending.cancelFrame?.();
    readOperations(ending);
    rememberContext(ending);
    capture.reason = reason;
    recordCalls();
    run = undefined;
    capture.domEnd = page.countElements();
    capture.presentation = ending.presentation();
    changed();
    return true;
  }

  /** Forgets the capture. False while it runs. */
  function reset(): boolean {
    if (run) return false;
    capture = undefined;
    changed();
    return true;
  }

  function callsInto(capture: Capture): CallRecorder {
    return {
      enter(scope, receiver) {
        const whenOver = scope.name === SCHEDULER ? watchScheduler(capture, receiver) : undefined;
        enterCall(capture, scope, clocks.now(), whenOver);
      },
      leave: (_, failed) => leaveCall(capture, clocks.now(), failed),
    };
  }

  /** The pass overwrites the time of the last one at once, so its gap is read before. */
  function watchScheduler(capture: Capture, synth: unknown): (() => void) | undefined {
    const before = page.scheduler(synth);
    if (!before) return undefined;
    return () => addSchedulerPass(capture, before, page.scheduler(synth) ?? before);
  }

  function observe(run: Run, type: string): boolean {
    const end = clocks.observe(type, (entries) => consume(run.capture, entries, clocks.now()));
    if (!end) return false;
    run.observers += 1;
    run.endings.push(end);
    return true;
  }

  function frame(): void {
    if (!run) return;
    const now = clocks.now();
    const owner = page.frameOwner();
    const isVisible = page.isVisible();
    if (isVisible && run.lastFrame !== undefined && run.frameOwner === owner) {
      sample(run.capture.frames, now - run.lastFrame);
    }
    run.lastFrame = isVisible ? now : undefined;
    run.frameOwner = owner;
    run.cancelFrame = clocks.nextFrame(frame);
  }

  function tick(): void {
    if (!run) return;
    const { capture, lastTick } = run;
    const now = clocks.now();
    if (capture.visibleSince !== undefined && lastTick !== undefined) {
      sample(capture.lag, Math.max(0, now - lastTick - TICK_MS));
    }
    run.lastTick = now;
    readOperations(run);
    if (now - capture.started >= capture.limitMs) {
      stop("limit");
      return;
    }
    run.ticks += 1;
    if (run.ticks % TICKS_A_LOOK !== 0) return;
    rememberContext(run);
    changed();
  }

  /** What lies between a frame or tick before and one after the change says nothing about speed. */
  function visibilityChanged(): void {
    if (!run) return;
    setVisible(run.capture, page.isVisible(), clocks.now());
    run.lastFrame = undefined;
    run.lastTick = undefined;
  }

  function readOperations(run: Run): void {
    const { capture } = run;
    const atMs = sinceStart(capture, clocks.now());
    const imported = page.lastImport();
    if (imported && imported !== run.lastImport) boundedPush(capture.operations, importOf(imported, atMs));
    run.lastImport = imported;
    const started = page.lastPlayback();
    if (started && started !== run.lastPlayback)
      boundedPush(capture.operations, preparationOf(started, atMs));
    run.lastPlayback = started;
  }

  /** Only when something in it has changed. */
  function rememberContext(run: Run): void {
    const context = page.context();
    const text = JSON.stringify(context);
    if (text === run.shownContext) return;
    run.shownContext = text;
    const atMs = sinceStart(run.capture, clocks.now());
    boundedPush(run.capture.contexts, { atMs, ...context }, MAX_CONTEXTS);
  }

  return {
    start,
    stop,
    reset,
    visibilityChanged,
    /** The report as it stands now; null without a capture. */
    snapshot(): PerformanceReport | null {
      if (!capture) return null;
      const presentation = capture.presentation ?? run?.presentation() ?? null;
      return snapshot(capture, clocks.now(), { browser: page.browser(), presentation });
    },
    inspect: () => ({
      running: run !== undefined,
      hooks: run ? measuredScopes().length : 0,
      timer: run !== undefined,
      frame: run?.cancelFrame !== undefined,
      observers: run?.observers ?? 0,
      sessions,
    }),
    /** Calls back whenever there is something new to show. */
    onChange(listener: () => void): void {
      changed = listener;
    },
  };
}

const finite = (ms: number | undefined) => (ms !== undefined && Number.isFinite(ms) ? rounded(ms) : null);

const importOf = (outcome: ImportOutcome, atMs: number): Operation => ({
  kind: "midi-import",
  atMs,
  completed: outcome.completed,
  workerElapsedMs: finite(outcome.workerMs),
  elapsedMs: finite(outcome.wallMs),
  notes: outcome.notes ?? 0,
  voices: outcome.voices ?? 0,
  characters: outcome.characters ?? 0,
});

const preparationOf = (start: PlaybackStart, atMs: number): Operation => ({
  kind: "playback-preparation",
  atMs,
  source: start.source ?? "",
  notes: start.sourceNotes ?? 0,
  elapsedMs: finite(start.preparationMs),
  queueElapsedMs: finite(start.queuePreparationMs),
});
