/** Puts the recorder within reach: of the user by two buttons and the help, of other programs by name. */
import { downloadBlob } from "../export";
import { appElement, appListen, contribute, efficiencyAttribute, el, type Services } from "../platform";
import { setMaintenanceGlyph } from "../shell";
import { browserClocks } from "./clocks";
import { shows, titled } from "./labels";
import { createPanel, type Panel } from "./panel";
import { pageReadings } from "./readings";
import { createRecorder } from "./recorder";

/**
 * The labels are written from the editor's own texts, so translation tools must leave these
 * elements alone.
 */
const OWN_TEXTS = { translate: "no", "data-no-translate": "true" };

/**
 * One recorder serves the buttons, the panel, the global object and the page events, so all of
 * them act on the same capture.
 */
const recorder = createRecorder(browserClocks, pageReadings);
/**
 * These are called without the recorder in front, so they can't depend on `this`.
 */
const { start, stop, reset, inspect, snapshot } = recorder;
/**
 * Absent until the installation below; `open` does nothing before that.
 */
let panel: Panel | undefined;

const open = () => panel?.open();

/** A running capture ends first, so that the file tells all of it. */
function exportReport(): boolean {
  stop("export");
  const report = snapshot();
  if (!report) return false;
  const file = new Blob([JSON.stringify(report, undefined, 2)], { type: "application/json" });
  // Not awaited: true means that a report was handed over for download, not that the file has been
  // saved.
  void downloadBlob(file, "Velmora-performance.json");
  return true;
}

export const ABCPerformance = Object.freeze({ start, stop, reset, inspect, open, exportReport, snapshot });

export const performanceServices: Services["performance"] = {
  start,
  // Lets no argument through, whereas `stop` on the global object is the recorder's own and takes
  // a reason.
  stop: () => stop(),
  reset,
  snapshot,
  exportReport,
};

export function installPerformance(): void {
  contribute({ place: "interface-zoom-popup", id: "perf-open", build: settingsEntry });
  contribute({ place: "help", id: "h-performance", build: helpSection });
  const gauge = gaugeButton();
  appElement("cleanup-empty-btn")?.after(gauge);

  const built = createPanel(recorder, exportReport);
  panel = built;
  // Comes after the gauge is placed, because the labels are written to marked elements found on
  // the page, not just to those in the panel.
  built.translate();
  // The gauge follows every change, while the panel ignores it when closed.
  recorder.onChange(() => {
    efficiencyAttribute(gauge, "aria-pressed", String(inspect().running));
    built.update();
  });
  document.addEventListener("velmora-language-change", built.translate);
  appListen("visibilitychange", recorder.visibilityChanged);
  // Ends the capture with a reason of its own when the page goes away.
  window.addEventListener("pagehide", () => stop("pagehide"));
}

function settingsEntry(): HTMLElement {
  // The button is built without words; it bears only the key by which `writeLabels` finds and
  // fills it.
  const button = el("button", { type: "button", id: "perf-open", ...OWN_TEXTS, ...shows("title") });
  button.addEventListener("click", open);
  return button;
}

/** Pressed while a capture runs. */
function gaugeButton(): HTMLElement {
  const button = el("button", {
    type: "button",
    id: "perf-status-button",
    "aria-pressed": false,
    ...OWN_TEXTS,
    ...titled("title"),
  });
  setMaintenanceGlyph(button, "performance");
  button.addEventListener("click", open);
  return button;
}

function helpSection(): HTMLElement {
  const section = el("section", { id: "h-performance", class: "perf-help", ...OWN_TEXTS });
  const paragraphs = (["guide", "scope", "selfNote", "privacy", "cpuNote"] as const).map(shows);
  section.append(el("h3", shows("title")), ...paragraphs.map((key) => el("p", key)));
  return section;
}
