/** The dialog of the recorder: its controls, its figures as they grow, and what to try next. */
import { addDialog, closeAllDropdowns, closeModal, efficiencyText, el, openModal } from "../platform";
import { toggleInterfaceZoom } from "../shell";
import type { Operation } from "./capture";
import { shows, text, titled, writeLabels } from "./labels";
import type { Recorder } from "./recorder";
import { advice, type PerformanceReport } from "./report";
import type { PerformanceText } from "./texts";

/**
 * Building, opening and closing the dialog all go by this id.
 */
const DIALOG = "performance-dialog";
const DURATIONS = [15, 30, 60, 120, 300];
/**
 * Has to be one of the durations above, or the select would start with nothing chosen.
 */
const DEFAULT_DURATION = 30;
const SHOWN_FUNCTIONS = 30;
const SHOWN_OPERATIONS = 6;
/**
 * Stands for a figure that doesn't exist, as opposed to a measured 0.
 */
const NONE = "—";

export type Panel = ReturnType<typeof createPanel>;

/** `exportReport` is what the Export button does. */
export function createPanel(recorder: Recorder, exportReport: () => void) {
  // Each of these builders makes its elements once and returns them with a `show` that fills them
  // from a report, or from null when there is none.
  const controls = buildControls(recorder, exportReport);
  const status = buildStatus();
  const cards = buildCards();
  const table = buildTable();
  const empty = el("p", { id: "perf-empty", ...shows("noData") });
  const insights = el("ul", { id: "perf-insights" });
  const latency = el("h3", shows("latency"));
  const operations = el("pre", { id: "perf-operations" });
  const heading = el("header", { class: "modal-h" });
  heading.append(el("h2", { id: "perf-title", ...shows("title") }), controls.close);

  const dialog = addDialog(
    DIALOG,
    "perf-title",
    heading,
    note("guide"),
    note("scope"),
    controls.row,
    status.line,
    cards.list,
    note("selfNote"),
    table.frame,
    empty,
    el("h3", shows("insights")),
    insights,
    latency,
    operations,
    note("apiNote"),
    note("privacy"),
    note("cpuNote"),
  );

  function show(): void {
    // One snapshot feeds every part, so that the figures shown together belong to the same moment.
    const report = recorder.snapshot();
    controls.show(report);
    status.show(report);
    cards.show(report);
    table.show(report);
    // Stays visible for a capture in which no measured call has ended yet, not only when there is
    // no report.
    empty.hidden = report !== null && report.functions.length > 0;
    showLines(insights, adviceLines(report));
    efficiencyText(operations, operationLines(report));
    // Reads the text written one line earlier, so the two must keep this order. Without operations
    // the heading disappears as well.
    latency.hidden = operations.textContent === "";
  }

  return {
    /** Redraws the panel while it is open. */
    update() {
      // Spares the work of a snapshot and a redraw while nobody looks. Nothing is missed, since
      // `open` draws afresh.
      if (dialog.classList.contains("active")) show();
    },
    /** Writes all its texts in the interface language. */
    translate() {
      // Reaches only elements marked with a key. Texts put together with figures, such as the
      // state or the advice, change their language through `show`, which therefore runs even while
      // the panel is closed.
      writeLabels();
      show();
    },
    open() {
      toggleInterfaceZoom(false);
      closeAllDropdowns();
      // Drawn directly, because `update` would skip a dialog that isn't active yet.
      show();
      openModal(DIALOG);
    },
  };
}

const note = (key: PerformanceText) => el("p", shows(key));

// ---------------------------------------------------------------- controls

function buildControls(recorder: Recorder, exportReport: () => void) {
  const close = el(
    "button",
    { type: "button", id: "perf-close", "data-icon": "close", ...titled("close") },
    "✕",
  );
  close.addEventListener("click", () => closeModal(DIALOG));

  const duration = el("select", { id: "perf-duration", ...titled("duration") });
  // The values are seconds, but the select hands them to the recorder as strings, such as "30".
  duration.append(...DURATIONS.map((seconds) => el("option", { value: seconds }, `${seconds} s`)));
  duration.value = String(DEFAULT_DURATION);

  const button = (key: "start" | "stop" | "reset" | "export", run: () => void) => {
    const made = el("button", { type: "button", id: `perf-${key}`, ...shows(key) });
    made.addEventListener("click", run);
    return made;
  };
  const start = button("start", () => recorder.start(duration.value));
  // The arrow functions keep the click event from arriving as an argument, which `stop` would take
  // for its reason.
  const stop = button("stop", () => recorder.stop());
  const reset = button("reset", () => recorder.reset());
  const save = button("export", exportReport);
  const row = el("div", { class: "tools perf-actions" });
  row.append(duration, start, stop, reset, save);

  /** What the user needs next, when a control can't be used any more. Never a second press that throws the capture away. */
  const successors = new Map<Element, HTMLElement>([
    [duration, close],
    [start, close],
    [stop, save],
    [reset, start],
    [save, start],
  ]);

  return {
    close,
    row,
    // Without a report only the duration and Start can be used. During a capture Stop and Export
    // can, and after it everything but Stop.
    show(report: PerformanceReport | null) {
      const isRunning = report?.running ?? false;
      // Read before anything is disabled, as a browser may take the focus away from a disabled
      // control.
      const focused = row.ownerDocument.activeElement;
      start.disabled = isRunning;
      duration.disabled = isRunning;
      stop.disabled = !isRunning;
      reset.disabled = isRunning || !report;
      save.disabled = !report;
      // Keeps keyboard users in the dialog: pressing Start disables it and moves the focus to
      // Close, while Stop passes it on to Export. If the focused control is still usable, the
      // focus stays.
      if (focused?.matches(":disabled")) successors.get(focused)?.focus();
    },
  };
}

// ---------------------------------------------------------------- figures

/** The seconds stand apart, so that a screen reader doesn't say them as they pass. */
function buildStatus() {
  const state = el("span");
  const separator = el("span");
  const time = el("span", { role: "timer", "aria-live": "off", dir: "ltr" });
  const line = el("p", { id: "perf-state", "aria-live": "polite" });
  line.append(state, separator, time);
  return {
    line,
    show(report: PerformanceReport | null) {
      efficiencyText(state, text(report ? (report.running ? "recording" : "stopped") : "ready"));
      efficiencyText(separator, report ? " · " : "");
      efficiencyText(time, report ? seconds(report.durationMs) : "");
    },
  };
}

/**
 * The id ends up in the element's id, and `value` is called only when there is a report.
 */
type Card = readonly [id: string, label: PerformanceText, value: (report: PerformanceReport) => string];

/**
 * Long tasks and layout say "unavailable" where the browser doesn't report them, since a 0 would
 * look like a good result. Frames show a dash at a count of 0 for the same reason: the summary's
 * percentile is 0 then.
 */
const CARDS: readonly Card[] = [
  ["elapsed", "elapsed", ({ durationMs }) => seconds(durationMs)],
  ["work", "work", ({ instrumentedSelfMs }) => milliseconds(instrumentedSelfMs)],
  [
    "long",
    "longTasks",
    ({ longTasks: { supported, count, maxMs } }) =>
      supported ? `${count} · ${milliseconds(maxMs)}` : text("unavailable"),
  ],
  [
    "layout",
    "forcedLayout",
    ({ longAnimationFrames: { supported, forcedLayoutMs } }) =>
      milliseconds(supported ? forcedLayoutMs : null),
  ],
  ["lag", "lag", ({ timerLag }) => milliseconds(timerLag.maxMs)],
  [
    "frames",
    "frames",
    ({ frameIntervals: { count, p95UpperBoundMs } }) => (count > 0 ? milliseconds(p95UpperBoundMs) : NONE),
  ],
  ["audio", "audioLate", ({ audio }) => String(audio.discardedLateNotes)],
];

/** Whether there are such figures is known only once something was recorded. */
const UNKNOWN = ["long", "layout"];

function buildCards() {
  const list = el("dl", { class: "perf-cards" });
  // Appends each card while mapping and keeps its value element, so `values[index]` belongs to
  // `CARDS[index]`.
  const values = CARDS.map(([id, label]) => {
    // Isolates the figure's writing direction from the text around it.
    const value = el("bdi", { id: `perf-value-${id}` });
    const figure = el("dd");
    figure.append(value);
    const card = el("div");
    card.append(el("dt", shows(label)), figure);
    list.append(card);
    return value;
  });
  return {
    list,
    show(report: PerformanceReport | null) {
      for (const [index, [id, , value]] of CARDS.entries()) {
        const without = UNKNOWN.includes(id) ? text("unavailable") : NONE;
        efficiencyText(values[index], report ? value(report) : without);
      }
    },
  };
}

// ---------------------------------------------------------------- functions

const COLUMNS: readonly PerformanceText[] = ["function", "calls", "self", "total", "maximum"];

/** Its rows are made once and then reused: the page that they are drawn on is being measured. */
function buildTable() {
  const head = el("tr");
  head.append(...COLUMNS.map((key) => el("th", { scope: "col", ...shows(key) })));
  const header = el("thead");
  header.append(head);
  const body = el("tbody", { id: "perf-functions" });
  const table = el("table");
  table.append(header, body);
  const frame = el("div", {
    class: "perf-table",
    role: "region",
    tabindex: 0,
    "aria-labelledby": "perf-title",
  });
  frame.append(table);

  // Keeps rows that have been taken out of the table, too, so it grows to at most
  // `SHOWN_FUNCTIONS` entries.
  const rows: { row: HTMLElement; cells: HTMLElement[] }[] = [];
  const rowAt = (index: number) => {
    const made = rows[index] ?? newRow();
    rows[index] = made;
    return made;
  };
  return {
    frame,
    show(report: PerformanceReport | null) {
      // Takes the first 30 in the order of the report; nothing is sorted here.
      const functions = report?.functions.slice(0, SHOWN_FUNCTIONS) ?? [];
      // Without a function one empty row stands for them.
      const count = Math.max(1, functions.length);
      for (let index = 0; index < count; index++) {
        const { row, cells } = rowAt(index);
        const shown = functions[index];
        // In the order of `COLUMNS`, as cells are matched to values by position.
        const values = shown
          ? [shown.name, String(shown.calls), ...[shown.selfMs, shown.totalMs, shown.maxMs].map(hundredths)]
          : [];
        // The fallback wipes what an earlier report left in a reused row.
        for (const [column, cell] of cells.entries()) efficiencyText(cell, values[column] ?? "");
        // Only rows at the end are ever removed, so appending restores the order. Going from five
        // functions to two takes out rows 2 to 4; with four functions, rows 2 and 3 come back
        // behind row 1.
        if (!row.isConnected) body.append(row);
      }
      for (const { row } of rows.slice(count)) row.remove();
    },
  };
}

/**
 * The cells returned are the elements inside the `td`s. They run from left to right, so names and
 * numbers stay readable in a right-to-left interface.
 */
function newRow() {
  const row = el("tr");
  const cells = COLUMNS.map((key) => {
    const cell = el("td");
    const value = el(key === "function" ? "code" : "span", { dir: "ltr" });
    cell.append(value);
    row.append(cell);
    return value;
  });
  return { row, cells };
}

// ---------------------------------------------------------------- advice and operations

const adviceLines = (report: PerformanceReport | null) =>
  (report?.insights ?? advice(null)).map(({ key, measuredMs }) =>
    measuredMs === undefined ? text(key) : `${text(key)} [${inSentence(milliseconds(measuredMs))}]`,
  );

/**
 * First brings the number of items in line with the texts, then writes them, so that each index
 * has its item. Existing items are reused, and no lines empty the list.
 */
function showLines(list: HTMLElement, lines: readonly string[]): void {
  while (list.childElementCount > lines.length) list.lastElementChild?.remove();
  while (list.childElementCount < lines.length) list.append(el("li"));
  for (const [index, line] of lines.entries()) efficiencyText(list.children[index], line);
}

/**
 * The last six, oldest first. No operations give an empty string, by which `show` hides the
 * heading.
 */
const operationLines = (report: PerformanceReport | null) =>
  (report?.operations ?? []).slice(-SHOWN_OPERATIONS).map(operationLine).join("\n");

function operationLine(operation: Operation): string {
  const time = inSentence(milliseconds(operation.elapsedMs));
  // Past this line only an import is left, the one kind that has a worker time.
  if (operation.kind === "playback-preparation") return `${text("playLatency")}: ${time}`;
  const { workerElapsedMs } = operation;
  // An unknown worker time is left out, whereas an unknown total is shown as "unavailable".
  const worker = workerElapsedMs === null ? "" : ` · Worker: ${inSentence(milliseconds(workerElapsedMs))}`;
  return `${text("importLatency")}: ${time}${worker}`;
}

// ---------------------------------------------------------------- numbers

const seconds = (ms: number) => `${(ms / 1000).toFixed(1)} s`;
/**
 * Always two decimals, so 12.3 becomes "12.30" and the figures in a column compare easily.
 */
const hundredths = (ms: number) => ms.toFixed(2);

/** Keeps a figure and its unit from changing places in Arabic and Hebrew. */
const inSentence = (figure: string) =>
  document.documentElement.dir === "rtl" ? `\u2068${figure}\u2069` : figure;

/**
 * Null is a time that couldn't be measured and must not pass for 0 ms. Separators follow the
 * browser's locale, not the interface language: 1234.56 reads "1,234.6 ms" in American English.
 */
const milliseconds = (ms: number | null) =>
  ms === null ? text("unavailable") : `${ms.toLocaleString(undefined, { maximumFractionDigits: 1 })} ms`;
