/** Takes messages for the activity log. They wait in a ring until the page has time to show them. */

import type { EnglishText } from "../../languages/translations";

export type LogKind = "info" | "warn" | "err" | "ok" | "debug";

export interface LogEntry {
  /** Clock time of day; empty for notices of the log itself. */
  time: string;
  kind: LogKind;
  /** English. */
  text: string;
}

const LIMIT = 300;
const LONGEST = 4096;
const KINDS: readonly string[] = ["info", "warn", "err", "ok", "debug"] satisfies LogKind[];

export const consoleLogState = {
  /** Waiting entries, and rows kept on the page. */
  limit: LIMIT,
  batch: 60,
  pending: new Array<LogEntry | undefined>(LIMIT).fill(undefined),
  /** Oldest waiting entry. */
  head: 0,
  count: 0,
  /** Overwritten before they were shown. */
  dropped: 0,
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
  total: 0,
  flushes: 0,
};

const clock = new Intl.DateTimeFormat(undefined, { timeStyle: "medium" });
let second = 0;
let clockText = "";

/** Written once for each second: it would cost more than all the rest of `log`. */
function clockTime(): string {
  const now = Math.floor(Date.now() / 1000);
  if (now !== second) {
    second = now;
    clockText = clock.format(now * 1000);
  }
  return clockText;
}

type LogFilter = (message: string, kind: LogKind) => { message: string; kind: LogKind };
let filter: LogFilter | undefined;
let show: (() => void) | undefined;

/** The export dialog rewords some messages while it is open; without a filter they pass as they are. */
export function setLogFilter(next?: LogFilter): void {
  filter = next;
}

/** Names the function that shows waiting entries. */
export function showLogWith(flush: () => void): void {
  show = flush;
}

export const log = (text: EnglishText, kind: LogKind): void => logDetails(text, kind);

/**
 * English with names and numbers in it, or somebody else's words; other languages show a summary above it. `message` may
 * be anything that has a text; an unknown kind counts as "info". Never fails.
 */
export function logDetails(message: unknown, kind = "info"): void {
  let entry = { message: textOf(message), kind: isKind(kind) ? kind : "info" };
  if (filter) entry = filter(entry.message, entry.kind);
  const text =
    entry.message.length > LONGEST
      ? `${entry.message.slice(0, LONGEST)}… [console preview truncated]`
      : entry.message;
  push({ time: clockTime(), kind: entry.kind, text });
  if (entry.kind === "err") console.error(text);
}

function push(entry: LogEntry): void {
  const state = consoleLogState;
  state.pending[(state.head + state.count) % LIMIT] = entry;
  if (state.count < LIMIT) state.count += 1;
  else {
    state.head = (state.head + 1) % LIMIT;
    state.dropped += 1;
  }
  state.total += 1;
  if (show) scheduleLogFlush(16);
}

export function scheduleLogFlush(delay: number): void {
  consoleLogState.timer ??= setTimeout(() => {
    consoleLogState.timer = undefined;
    show?.();
  }, delay);
}

/** The oldest waiting entry, taken out of the ring. */
export function takeLogEntry(): LogEntry | undefined {
  const state = consoleLogState;
  if (state.count === 0) return undefined;
  const entry = state.pending[state.head];
  state.pending[state.head] = undefined;
  state.head = (state.head + 1) % LIMIT;
  state.count -= 1;
  return entry;
}

function isKind(kind: string): kind is LogKind {
  return KINDS.includes(kind);
}

function textOf(message: unknown): string {
  try {
    return String(message ?? "");
  } catch {
    return "(a message without a text)";
  }
}
