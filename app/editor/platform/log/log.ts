/** Shows the activity log: in small batches, and never when a sound is due. */

import { interfaceLanguage } from "../../languages/languages";
import { tr } from "../../languages/translate";
import { measured } from "../../measured";
import { efficiencyState } from "../../state/efficiency";
import { transport } from "../../state/transport";
import { efficiencyText, el } from "../elements";
import { appRequestFrame } from "../frames";
import { appElement, focusedDocument } from "../live-documents";
import { services } from "../services";
import { consoleLogState, type LogEntry, scheduleLogFlush, showLogWith, takeLogEntry } from "./entries";
import { resolveStatusMessage } from "./summaries";

export { consoleLogState, type LogEntry, type LogKind, log, logDetails, setLogFilter } from "./entries";

const translatedLogRecords = new WeakMap<Element, LogEntry>();

export const flushConsoleLog = measured("locale", "flushConsoleLog", (): void => {
  const state = consoleLogState;
  clearTimeout(state.timer);
  state.timer = undefined;
  const view = appElement("console");
  if (!view) {
    while (takeLogEntry());
    return;
  }
  if (state.count === 0 && state.dropped === 0) return;
  if (services.grids.efficiencyDeferLog()) {
    efficiencyState.counts.logDeferrals += 1;
    scheduleLogFlush(60);
    return;
  }

  const following = showsEnd(view);
  const last = view.lastElementChild;
  const place = last && distanceToEnd(view, last);
  view.append(...nextRows());
  while (view.childElementCount > state.limit) view.firstElementChild?.remove();
  state.flushes += 1;
  if (following) scrollToEnd(view, last, place);
  if (state.count > 0) scheduleLogFlush(transport.isPlaying ? 80 : 16);
});

/** A notice about lost entries counts as one of the batch. */
function nextRows(): HTMLElement[] {
  const state = consoleLogState;
  const size = transport.isPlaying ? 20 : state.batch;
  const entries: LogEntry[] = [];
  if (state.dropped > 0) {
    entries.push({
      time: "",
      kind: "warn",
      text: `Activity log limited to ${state.limit} lines; ${state.dropped} pending entries omitted. Full musical diagnostics remain available via Diagnostics.`,
    });
    state.dropped = 0;
  }
  while (entries.length < size) {
    const entry = takeLogEntry();
    if (!entry) break;
    entries.push(entry);
  }
  const failure = entries.findLast(({ kind }) => kind === "err" || kind === "warn");
  if (failure) tellInViewWindow(failure);
  return entries.map((entry) => {
    const row = el("div", { class: entry.kind });
    renderTranslatedLogRow(row, entry);
    return row;
  });
}

/** The log may be out of sight for someone who works in a window of its own. */
function tellInViewWindow(failure: LogEntry): void {
  efficiencyText(focusedDocument().querySelector(".floating-notice"), messageOf(failure));
}

/**
 * Two frames later, when the rows have their sizes. Whether the reader has scrolled up meanwhile shows in the
 * row that was the last one: the scroll position itself also moves when old rows leave.
 */
function scrollToEnd(view: HTMLElement, last: Element | null, place: number | null): void {
  if (efficiencyState.logScrollFrame !== undefined) return;
  efficiencyState.logScrollFrame = appRequestFrame(() => {
    efficiencyState.logScrollFrame = appRequestFrame(() => {
      efficiencyState.logScrollFrame = undefined;
      const hasScrolled = last?.isConnected && distanceToEnd(view, last) > (place ?? 0) + 1;
      if (!view.isConnected || hasScrolled) return;
      view.scrollTop = view.scrollHeight;
      efficiencyState.counts.logScrolls += 1;
    });
  });
}

function showsEnd(view: Element): boolean {
  return view.scrollTop + view.clientHeight >= view.scrollHeight - 8;
}

/** Who reads the latest messages goes on reading them when the panel gets lower or its lines get longer. */
export function installLog(): void {
  const view = appElement("console");
  if (!view) return;
  let following = true;
  view.addEventListener("scroll", () => {
    // Rows that come and go move the view as well, until it is back at the end.
    if (efficiencyState.logScrollFrame === undefined) following = showsEnd(view);
  });
  new ResizeObserver(() => {
    if (following) view.scrollTop = view.scrollHeight;
  }).observe(view);
}

/** How far a row reaches below the visible part. */
function distanceToEnd(view: Element, row: Element): number {
  return row.getBoundingClientRect().bottom - view.getBoundingClientRect().bottom;
}

const messageOf = ({ text, kind }: LogEntry) =>
  interfaceLanguage.code === "en" ? text : resolveStatusMessage(text, kind);

/** The summary in the interface language; the English message stays in reach behind it. */
export function renderTranslatedLogRow(row: HTMLElement, entry: LogEntry): void {
  translatedLogRecords.set(row, entry);
  const summary = messageOf(entry);
  const message = el("span", { class: "log-message" });
  // An English time isn't turned round among Arabic words.
  if (entry.time) message.append("[", el("bdi", {}, entry.time), "] ");
  message.append(summary);
  row.replaceChildren(message);
  if (summary === entry.text) return;
  const details = el("details", { class: "log-details" });
  details.append(
    el("summary", {}, tr("Technical details (original)")),
    el("pre", { lang: "en", translate: "no", dir: "ltr" }, entry.text),
  );
  row.append(details);
}

/** Shows all rows in the present language. Opened details stay open, and the reader stays at the same place. */
export const refreshTranslatedLog = measured("locale", "refreshTranslatedLog", (): void => {
  const view = appElement("console");
  if (!view) return;
  const { scrollTop } = view;
  const following = showsEnd(view);
  for (const row of view.querySelectorAll<HTMLElement>(":scope > *")) {
    const entry = translatedLogRecords.get(row);
    if (!entry) continue;
    const wasOpen = row.querySelector("details")?.open === true;
    renderTranslatedLogRow(row, entry);
    const details = row.querySelector("details");
    if (details) details.open = wasOpen;
  }
  view.scrollTop = following ? view.scrollHeight : scrollTop;
});

showLogWith(flushConsoleLog);
