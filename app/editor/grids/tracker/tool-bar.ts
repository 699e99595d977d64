/** The buttons of the editing tools: what they can do at the moment, and what they say. */
import { redoProject, undoProject } from "../../editing";
import { HISTORY_DEPTH, historyState } from "../../library";
import { appElement, appQuery, efficiencyAttribute, efficiencyText, el, events, tr } from "../../platform";
import { tracker } from "../../state/tracker";
import { TRACKER_TOOL_MESSAGES as TEXTS } from "../texts/tracker-tools";
import { cellKey } from "./data";
import { clipboardSize, copy, cut, noteHistoryStep, paste, transpose } from "./tools";

type Need = "notes" | "clipboard" | "undo" | "redo";
type Tool = readonly [
  id: string,
  caption: string,
  text: string,
  keys: string,
  need: Need,
  run: () => unknown,
];

const TOOLS: readonly Tool[] = [
  ["tracker-down", "−1", TEXTS.lower, "Ctrl+↓", "notes", () => transpose(-1)],
  ["tracker-up", "+1", TEXTS.raise, "Ctrl+↑", "notes", () => transpose(1)],
  ["tracker-oct-down", "−12", TEXTS.lowerOctave, "Ctrl+Shift+↓", "notes", () => transpose(-12)],
  ["tracker-oct-up", "+12", TEXTS.raiseOctave, "Ctrl+Shift+↑", "notes", () => transpose(12)],
  ["tracker-cut", "✂", TEXTS.cut, "Ctrl+X", "notes", () => cut()],
  ["tracker-copy", "⧉", TEXTS.copy, "Ctrl+C", "notes", () => copy()],
  ["tracker-paste", "▣", TEXTS.paste, "Ctrl+V", "clipboard", () => paste()],
  ["tracker-undo", "↶", TEXTS.undo, "Ctrl+Z", "undo", undoProject],
  ["tracker-redo", "↷", TEXTS.redo, "Ctrl+Y", "redo", redoProject],
];

/** The front panel's own buttons for undo and redo. */
const FRONT_PANEL = [
  ['[data-hook="hook-22"]', "undo", TEXTS.undo, "Ctrl+Z"],
  ['[data-hook="hook-23"]', "redo", TEXTS.redo, "Ctrl+Y"],
] as const;

/** Runs at every step of the cursor, so it looks at no more than a cell. */
export function refreshControls(): void {
  const { undo, redo } = historyState();
  const { tkData, tkSelectedNotes, tkCursorRow, tkCursorTrack } = tracker;
  const cell = tkData?.notesByRow.get(cellKey(tkCursorRow, tkCursorTrack)) ?? [];
  const present = { notes: tkSelectedNotes.size || cell.length, clipboard: clipboardSize(), undo, redo };
  const titleOf = (text: string, keys: string, need: Need) =>
    need === "undo" || need === "redo"
      ? `${tr(text)} (${present[need]}/${HISTORY_DEPTH}) · ${keys}`
      : `${tr(text)} (${keys})`;
  for (const [id, , text, keys, need] of TOOLS) {
    show(appElement(id, "button"), titleOf(text, keys, need), present[need] > 0);
  }
  for (const [selector, need, text, keys] of FRONT_PANEL) {
    show(appQuery<HTMLButtonElement>(selector), titleOf(text, keys, need), present[need] > 0);
  }
  const count = `↶ ${undo}/${HISTORY_DEPTH} · ↷ ${redo}/${HISTORY_DEPTH}`;
  efficiencyText(appElement("tracker-history-count"), count);
}

function show(button: HTMLButtonElement | undefined, title: string, isUseful: boolean): void {
  if (!button) return;
  if (button.disabled === isUseful) button.disabled = !isUseful;
  efficiencyAttribute(button, "title", title);
  efficiencyAttribute(button, "aria-label", title);
}

export function installTrackerTools(): void {
  const group = el("div", { id: "tracker-edit-tools", class: "tools", role: "group", translate: "no" });
  group.append(...TOOLS.map(toolButton), el("small", { id: "tracker-history-count" }));
  appElement("tk-input-status")?.before(group);
  for (const [selector] of FRONT_PANEL) appQuery(selector)?.setAttribute("translate", "no");
  events.trackerShown.on({ name: "editTools", run: refreshControls });
  events.historyChanged.on({
    name: "undoControls",
    run({ step }) {
      if (step) noteHistoryStep(step);
      refreshControls();
    },
  });
  document.addEventListener("velmora-language-change", refreshControls);
  refreshControls();
}

function toolButton([id, caption, , , , run]: Tool): HTMLElement {
  const isNumber = /\d/.test(caption);
  const icon = isNumber ? {} : { "data-icon": id.replace("tracker-", "") };
  const button = el("button", { type: "button", id, ...icon }, caption);
  button.addEventListener("click", run);
  return button;
}
