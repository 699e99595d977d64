/** Moves commands of the page to where they are used, and keeps their tooltips up to date. */
import { pitchName } from "../../model/writer/values";
import {
  appElement,
  appQuery,
  appQueryAll,
  contribute,
  efficiencyAttribute,
  efficiencyText,
  el,
} from "../../platform";
import { documentState } from "../../state/document";
import { scoreInputState } from "../../state/score-input";
import { Velmora } from "../../state/velmora";
import { updateMidiControls } from "../midi-keyboard/midi-controls";
import { refreshDiagram } from "../workspace/layout-diagram";
import { setMaintenanceGlyph } from "./maintenance-glyph";
import { text } from "./phrases";

/** Once. Every element moves as it is, with its listeners. */
export function arrangeCommands(): void {
  const title = appElement("tune-info");
  const tools = el("div", { class: "m16-tune-tools" });
  tools.append(...elements("project-import-btn", "tune-selector", "save-status"));
  title?.before(tools);
  title?.closest(".panel-title")?.classList.add("m16-source-header");
  if (title) title.hidden = true;
  efficiencyText(appElement("project-import-btn"), "📂");

  moveToExports("project-export-btn");
  moveToExports("original-export-btn");

  appQuery(".bottom-sidebar")?.prepend(...elements("validation-btn", "cleanup-empty-btn"));
  setMaintenanceGlyph(appElement("cleanup-empty-btn"), "cleanup");
  appElement("reliability-bar")?.remove();
  appElement("ann-btn")?.before(...elements("score-pitch-controls"));
}

function elements(...ids: readonly string[]): HTMLElement[] {
  return ids.flatMap((id) => appElement(id) ?? []);
}

/** As an entry of the menu it closes the menu after its own action. */
function moveToExports(id: "project-export-btn" | "original-export-btn"): void {
  const button = appElement(id);
  if (!button) return;
  button.classList.add("dd-item", "m16-export-item");
  contribute({ place: "dd-export", id, build: () => button });
}

let isQueued = false;

/** Several events of one edit ask for new labels; they are written once, before anything is painted. */
export function queueLabels(): void {
  if (isQueued) return;
  isQueued = true;
  queueMicrotask(() => {
    isQueued = false;
    updateLabels();
  });
}

export function updateLabels(): void {
  for (const element of appQueryAll("[data-m16-text]")) {
    efficiencyText(element, text(element.dataset.m16Text ?? ""));
  }
  for (const element of appQueryAll("[data-m16-title]")) {
    efficiencyAttribute(element, "title", text(element.dataset.m16Title ?? ""));
  }
  const { selected } = scoreInputState;
  const pitch = selected ? ` — ${pitchName(selected.midi)}` : "";
  label(appElement("project-import-btn"), text("openProject"));
  label(appElement("cleanup-empty-btn"), text("cleanup"));
  label(appElement("score-pitch-down"), text("pitchDown") + pitch);
  label(appElement("score-pitch-up"), text("pitchUp") + pitch);

  const diagnostics = appElement("validation-btn");
  const count = Velmora.cache?.diagnostics.length;
  setMaintenanceGlyph(diagnostics, "diagnostics");
  label(diagnostics, text("diagnostics") + (count === undefined ? "" : ` (${count})`));

  const tunes = appElement("tune-selector", "select");
  efficiencyAttribute(tunes, "title", tunes?.selectedOptions[0]?.text || documentState.currentTuneTitle);
  efficiencyAttribute(tunes, "aria-label", text("tune"));
  updateSaveStatus();
  refreshDiagram();
  updateMidiControls();
}

function updateSaveStatus(): void {
  const status = appElement("save-status");
  const storage = Velmora.dbAvailable ? "" : ` · ${text("exportBackup")}`;
  label(status, text(Velmora.dirty ? "unsaved" : "unchanged") + storage);
  efficiencyText(status, Velmora.dirty ? "●" : "✓");
}

/** The words of a control that shows a sign. The page's own translation must pass it over. */
function label(element: HTMLElement | undefined, words: string): void {
  efficiencyAttribute(element, "translate", "no");
  efficiencyAttribute(element, "title", words);
  efficiencyAttribute(element, "aria-label", words);
}
