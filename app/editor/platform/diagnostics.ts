/** The list of findings about the music, a page at a time, and its file. */
import type { EnglishText } from "../languages/translations";
import type { Diagnostic, MusicModel } from "../model/model-types";
import { Velmora } from "../state/velmora";
import { el } from "./elements";
import { events } from "./events";
import { appElement } from "./live-documents";
import { logDetails } from "./log/entries";
import type { ExportJob } from "./service-types";
import { services } from "./services";

type DiagnosticItem = Diagnostic | string;

/**
 * Shared by drawing, the step buttons and the export. `page` may be out of range for a moment
 * after a step; `renderDiagnosticsPage` brings it back. `items` is the caller's own array, not a
 * copy.
 */
export const diagnosticsPageState = {
  items: [] as readonly DiagnosticItem[],
  /** From 0. */
  page: 0,
  pageSize: 100,
  /** Whose findings they are, when they are those of the open music. */
  model: undefined as MusicModel | undefined,
};

/** Models whose findings have been announced. */
export const reportedModelDiagnostics = new WeakSet<MusicModel>();

/** Announces a model's findings in the log, once for each model. */
export function reportModelDiagnostics(model: MusicModel | undefined): void {
  if (!model || reportedModelDiagnostics.has(model)) return;
  // Marked before the count is looked at: a model without findings counts as done too, and
  // findings added to the same object later aren't announced. The weak set doesn't keep a model
  // alive.
  reportedModelDiagnostics.add(model);
  const count = model.diagnostics.length;
  if (count === 0) return;
  logDetails(
    `${count} diagnostic(s) for the selected ${model.source.toUpperCase()} source. Open Diagnostics for the complete, paginated report. Warnings are not replayed on Stop/Play.`,
    "warn",
  );
}

export function showDiagnostics(items: readonly DiagnosticItem[], model?: MusicModel): void {
  // The state has to be complete before the drawing, which reads it. Without a `model` the former
  // one is cleared, so its title can't get into the next export.
  diagnosticsPageState.items = items;
  diagnosticsPageState.page = 0;
  diagnosticsPageState.model = model;
  renderDiagnosticsPage();
  const panel = appElement("diagnostics-panel");
  if (panel) panel.hidden = false;
}

export function renderDiagnosticsPage(): void {
  const list = appElement("diagnostics-list");
  if (!list) return;
  const state = diagnosticsPageState;
  // An empty list still has one page, so the last page's number never falls below 0. 250 items
  // give ceil(2.5) = 3 pages.
  const pages = Math.max(1, Math.ceil(state.items.length / state.pageSize));
  // The step buttons add to `page` without a check, and the list may have become shorter. With
  // three pages, 3 becomes 2 and -1 becomes 0.
  state.page = Math.min(Math.max(0, state.page), pages - 1);
  const start = state.page * state.pageSize;
  // `slice` stops at the end of the list: on page 2 of 250 items it takes 200 to 249, which is 50
  // lines.
  const shown = state.items.slice(start, start + state.pageSize);
  // The bar is replaced along with the lines, so buttons held from an earlier drawing are no
  // longer in the page.
  list.replaceChildren(
    controlBar(start, shown.length, pages),
    ...(shown.length > 0
      ? shown.map((item, index) => diagnosticLine(item, start + index))
      : [
          el(
            "p",
            {},
            "No diagnostic reported for the active tune. This is not a certification of the entire ABC standard.",
          ),
        ]),
  );
  list.scrollTop = 0;
}

/**
 * Needs `page` already brought into range, as `renderDiagnosticsPage` does first. A `start` of 100
 * with 100 shown of 250 reads "101–200 / 250 · Page 2/3".
 */
function controlBar(start: number, shown: number, pages: number): HTMLElement {
  const { items, page } = diagnosticsPageState;
  const caption =
    shown > 0
      ? `${start + 1}–${start + shown} / ${items.length} · Page ${page + 1}/${pages}`
      : "0 diagnostics";
  const bar = el("div", { class: "diagnostics-pagination" });
  // The step buttons must stay the first two, since `stepButton` finds them by position. The
  // export is wrapped in a function of its own; passed directly, `exportDiagnostics` would take
  // the click event for its job.
  bar.append(
    stepButton("← Previous", "Previous diagnostics page", -1, page === 0),
    el("span", { "aria-live": "polite" }, caption),
    stepButton("Next →", "Next diagnostics page", 1, page === pages - 1),
    button("Export all diagnostics", items.length === 0, () => void exportDiagnostics()),
  );
  return bar;
}

function stepButton(text: string, name: EnglishText, step: number, disabled: boolean): HTMLElement {
  const control = button(text, disabled, () => {
    diagnosticsPageState.page += step;
    renderDiagnosticsPage();
    // The buttons are new ones, and the keyboard's place has gone with the old.
    const [previous, next] = appElement("diagnostics-list")?.querySelectorAll("button") ?? [];
    // The focus stays on the button of the same direction, so that it can be pressed repeatedly.
    // At either end that one is disabled and the opposite one gets the focus.
    const [same, other] = step < 0 ? [previous, next] : [next, previous];
    (same?.disabled ? other : same)?.focus();
  });
  control.setAttribute("aria-label", name);
  return control;
}

function button(text: string, disabled: boolean, act: () => void): HTMLButtonElement {
  const control = el("button", { type: "button" }, text);
  control.disabled = disabled;
  control.addEventListener("click", act);
  return control;
}

/**
 * `index` is the place in the whole list, not on the page. The message goes in as text, so markup
 * in it is shown and not interpreted.
 */
function diagnosticLine(item: DiagnosticItem, index: number): HTMLElement {
  const text = typeof item === "string" ? item : item.message;
  return el("div", { class: "diagnostic-line", "data-diagnostic-index": index }, text);
}

/** Writes the whole list into a file. Without a job it starts one. */
export async function exportDiagnostics(job?: ExportJob): Promise<Blob | false> {
  if (!job) {
    // The function hands itself on as the work to do. Called with a job, it passes this branch and
    // writes the file.
    return services.files.run(() => services.exports.exportJob("diagnostics.json", exportDiagnostics));
  }
  job.report("projectWrite");
  await job.yield();
  // Read after the pause, during which the findings may have changed. From here to the finished
  // text nothing waits, so `items` and `model` belong together.
  const { items, model } = diagnosticsPageState;
  // `JSON.stringify` leaves out undefined values; null keeps `title` in the file when there is no
  // model or no title.
  const content = {
    application: Velmora.version,
    title: model?.title || null,
    count: items.length,
    diagnostics: items,
  };
  const file = new Blob([JSON.stringify(content, null, 2)], { type: "application/json" });
  void services.exports.downloadBlob(file, "velmora-diagnostics.json", job);
  return file;
}

/** The music has changed: what was found no longer holds. */
export function resetDiagnosticsPanel(): void {
  // `reportedModelDiagnostics` stays as it is: a model announced before the reset isn't announced
  // again.
  diagnosticsPageState.items = [];
  diagnosticsPageState.model = undefined;
  diagnosticsPageState.page = 0;
  const panel = appElement("diagnostics-panel");
  if (panel) panel.hidden = true;
  appElement("diagnostics-list")?.replaceChildren();
}

export function installDiagnostics(): void {
  // The name must be one of those listed for `musicChanged`. Installing twice throws, because the
  // name is already taken.
  events.musicChanged.on({ name: "diagnostics", run: resetDiagnosticsPanel });
}
