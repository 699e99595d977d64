/** What one capture has measured, and how a call, a frame or a long task is added to it. Times are milliseconds. */
import type { MeasuredCategory, MeasuredScope } from "../measured";
import { boundedPush, distribution, LONG, rounded } from "./figures";

export type StopReason = "user" | "limit" | "export" | "pagehide";

export const MAX_CONTEXTS = 64;

export interface FunctionFigures {
  readonly name: string;
  readonly category: MeasuredCategory;
  calls: number;
  /** Without the measured calls inside. */
  selfMs: number;
  totalMs: number;
  maxMs: number;
  /** Calls that ended by an exception. */
  errors: number;
}

/** A measured call that hasn't ended. */
export interface OpenCall {
  readonly scope: MeasuredScope;
  readonly start: number;
  /** Time spent in the measured calls directly inside. */
  children: number;
  /** Takes further readings at its end. */
  readonly whenOver: (() => void) | undefined;
}

/** How far the audio scheduler has come. */
export interface SchedulerProgress {
  readonly scheduledNotes: number;
  readonly discardedLateNotes: number;
  /** Since its last pass; 0 where none came before. */
  readonly gapMs: number;
  readonly lookaheadMs: number;
}

/** What the page shows and does, without a word of its music. */
export interface PageContext {
  readonly layout: string;
  readonly view: string;
  readonly source: string;
  readonly theme: string;
  readonly language: string;
  /** Percent. */
  readonly zoom: number;
  readonly width: number;
  readonly height: number;
  readonly windows: number;
  readonly notes: number;
  readonly economy: boolean;
  readonly voices: number;
  readonly abcLines: number;
  readonly playing: boolean;
  readonly preparing: boolean;
}

export interface ElementCounts {
  readonly elements: number;
  readonly scoreElements: number;
  readonly trackerRows: number;
  readonly editorLines: number;
}

/** Work that waits for a worker or for the sound. Its time is none of the functions'. */
export type Operation =
  | {
      readonly kind: "midi-import";
      readonly atMs: number;
      readonly completed: boolean;
      readonly workerElapsedMs: number | null;
      readonly elapsedMs: number | null;
      readonly notes: number;
      readonly voices: number;
      readonly characters: number;
    }
  | {
      readonly kind: "playback-preparation";
      readonly atMs: number;
      readonly source: string;
      readonly notes: number;
      readonly elapsedMs: number | null;
      readonly queueElapsedMs: number | null;
    };

/** Of the browser's timeline. */
export interface LongEntry {
  readonly entryType: string;
  readonly startTime: number;
  readonly duration: number;
  readonly blockingDuration?: number;
  readonly scripts?: readonly { readonly forcedStyleAndLayoutDuration?: number }[];
}

/** What is known when a capture begins. */
interface Beginning {
  readonly id: number;
  readonly started: number;
  /** Date and time of day. */
  readonly recordedAt: string;
  readonly limitMs: number;
  readonly isVisible: boolean;
  readonly domStart: ElementCounts;
}

export type Capture = ReturnType<typeof newCapture>;

export function newCapture({ isVisible, ...beginning }: Beginning) {
  return {
    ...beginning,
    /** Absent while the capture runs. */
    ended: undefined as number | undefined,
    reason: "" as StopReason | "",
    functions: new Map<string, FunctionFigures>(),
    /** The innermost call comes last. */
    stack: [] as OpenCall[],
    frames: distribution(),
    lag: distribution(),
    longTasks: {
      supported: false,
      count: 0,
      totalMs: 0,
      maxMs: 0,
      blockingOver50Ms: 0,
      recent: [] as { readonly atMs: number; readonly durationMs: number }[],
    },
    longFrames: { supported: false, count: 0, totalMs: 0, blockingMs: 0, forcedLayoutMs: 0 },
    audio: {
      scheduledNotes: 0,
      discardedLateNotes: 0,
      maxSchedulerGapMs: 0,
      /** Null until the scheduler has run. */
      lookaheadMs: null as number | null,
    },
    /** The visible time up to `visibleSince`, which is absent while the page can't be seen. */
    visibleMs: 0,
    visibleSince: isVisible ? beginning.started : undefined,
    operations: [] as Operation[],
    contexts: [] as ({ readonly atMs: number } & PageContext)[],
    domEnd: undefined as ElementCounts | undefined,
    /** How much was drawn, from start to end; absent while the capture runs. */
    presentation: undefined as object | undefined,
  };
}

export const isRunning = ({ ended }: Capture) => ended === undefined;

/** When something happened that is noticed now. */
export const sinceStart = (capture: Capture, now: number) =>
  rounded((capture.ended ?? now) - capture.started);

// ---------------------------------------------------------------- calls

export function enterCall(
  { stack }: Capture,
  scope: MeasuredScope,
  now: number,
  whenOver?: () => void,
): void {
  stack.push({ scope, start: now, children: 0, whenOver });
}

export function leaveCall(capture: Capture, now: number, failed: boolean): void {
  const call = capture.stack.pop();
  if (!call) return;
  const elapsed = Math.max(0, now - call.start);
  const outer = capture.stack.at(-1);
  if (outer) outer.children += elapsed;
  const figures = figuresOf(capture, call.scope);
  figures.calls += 1;
  figures.selfMs += Math.max(0, elapsed - call.children);
  figures.totalMs += elapsed;
  if (elapsed > figures.maxMs) figures.maxMs = elapsed;
  if (failed) figures.errors += 1;
  call.whenOver?.();
}

function figuresOf({ functions }: Capture, { name, category }: MeasuredScope): FunctionFigures {
  const known = functions.get(name);
  if (known) return known;
  const figures = { name, category, calls: 0, selfMs: 0, totalMs: 0, maxMs: 0, errors: 0 };
  functions.set(name, figures);
  return figures;
}

export function addSchedulerPass(
  { audio }: Capture,
  before: SchedulerProgress,
  after: SchedulerProgress,
): void {
  audio.scheduledNotes += Math.max(0, after.scheduledNotes - before.scheduledNotes);
  audio.discardedLateNotes += Math.max(0, after.discardedLateNotes - before.discardedLateNotes);
  audio.maxSchedulerGapMs = Math.max(audio.maxSchedulerGapMs, before.gapMs);
  audio.lookaheadMs = after.lookaheadMs;
}

// ---------------------------------------------------------------- the main window's timeline

/** Counts what began within the capture, as far as it lies there. */
export function consume(capture: Capture, entries: readonly LongEntry[], now: number): void {
  const end = capture.ended ?? now;
  for (const entry of entries) {
    if (entry.startTime < capture.started || entry.startTime >= end) continue;
    const duration = Math.max(0, Math.min(entry.duration, end - entry.startTime));
    if (entry.entryType === "longtask") addLongTask(capture, entry.startTime, duration);
    else addLongFrame(capture, entry, duration);
  }
}

function addLongTask({ longTasks, started }: Capture, start: number, duration: number): void {
  longTasks.count += 1;
  longTasks.totalMs += duration;
  longTasks.maxMs = Math.max(longTasks.maxMs, duration);
  longTasks.blockingOver50Ms += Math.max(0, duration - LONG);
  boundedPush(longTasks.recent, { atMs: rounded(start - started), durationMs: rounded(duration) });
}

function addLongFrame({ longFrames }: Capture, entry: LongEntry, duration: number): void {
  longFrames.count += 1;
  longFrames.totalMs += duration;
  longFrames.blockingMs += Math.min(duration, entry.blockingDuration ?? 0);
  for (const { forcedStyleAndLayoutDuration = 0 } of entry.scripts ?? []) {
    longFrames.forcedLayoutMs += forcedStyleAndLayoutDuration;
  }
}

// ---------------------------------------------------------------- page

export function setVisible(capture: Capture, isVisible: boolean, now: number): void {
  capture.visibleMs = visibleTime(capture, now);
  capture.visibleSince = isVisible ? now : undefined;
}

export const visibleTime = ({ visibleMs, visibleSince }: Capture, now: number) =>
  visibleMs + (visibleSince === undefined ? 0 : now - visibleSince);
