/** Keeps the tooltips of commands that show a sign up to date, and all texts that come from the phrases. */
import { knownABCModel } from "../../editing";
import { pitchName } from "../../model/writer/values";
import { appElement, appQueryAll, efficiencyAttribute, efficiencyText } from "../../platform";
import { documentState } from "../../state/document";
import { scoreInputState } from "../../state/score-input";
import { Velmora } from "../../state/velmora";
import { updateMidiControls } from "../midi-keyboard/midi-controls";
import { refreshDiagram } from "../workspace/layout-diagram";
import { setMaintenanceGlyph } from "./maintenance-glyph";
import { text } from "./phrases";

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
  const cleanup = appElement("cleanup-empty-btn");
  setMaintenanceGlyph(cleanup, "cleanup");
  label(cleanup, text("cleanup"));
  label(appElement("score-pitch-down"), text("pitchDown") + pitch);
  label(appElement("score-pitch-up"), text("pitchUp") + pitch);

  const diagnostics = appElement("validation-btn");
  const count = knownABCModel()?.diagnostics.length;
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
