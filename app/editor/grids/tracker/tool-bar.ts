/** The buttons of the editing tools: what they can do at the moment, and what they say. */
import { HISTORY_DEPTH, historyState, historyStepTitle } from "../../library";
import { appElement, efficiencyAttribute, efficiencyText, el, events, tr } from "../../platform";
import { tracker } from "../../state/tracker";
import { CLIPBOARD, REDO, SELECTION, TRANSPOSING, type TrackerCommand, UNDO } from "./commands";
import { cellKey } from "./data";
import { clipboardSize, noteHistoryStep } from "./tools";

/** Those with a sign, whose tooltips tell the rest. */
const buttons = new Map<HTMLButtonElement, TrackerCommand>();

/** Runs at every step of the cursor, so it looks at no more than a cell. */
export function refreshControls(): void {
  const { undo, redo } = historyState();
  const { tkData, tkSelectedNotes, tkCursorRow, tkCursorTrack } = tracker;
  const cell = tkData?.notesByRow.get(cellKey(tkCursorRow, tkCursorTrack)) ?? [];
  // Without a selection the notes in the cursor's cell count, the same choice that chosenNotes
  // makes when a button is pressed.
  const present = { notes: tkSelectedNotes.size || cell.length, clipboard: clipboardSize(), undo, redo };
  for (const [button, { text, key, needs }] of buttons) {
    const isStep = needs === "undo" || needs === "redo";
    const title = isStep ? historyStepTitle(needs) : `${tr(text)} (${key})`;
    // A command that needs nothing stays on; the others go off when their count is 0.
    const isOff = needs !== undefined && present[needs] === 0;
    if (button.disabled !== isOff) button.disabled = isOff;
    efficiencyAttribute(button, "title", title);
    efficiencyAttribute(button, "aria-label", title);
  }
  // Both numbers are set against the same depth, steps back first and steps forward second.
  const count = `↶ ${undo}/${HISTORY_DEPTH} · ↷ ${redo}/${HISTORY_DEPTH}`;
  efficiencyText(appElement("tracker-history-count"), count);
}

/**
 * Builds the buttons before the last line refreshes them, as toolButton is what fills the map.
 * Later refreshes come from rendering, copying and cutting through trackerShown, and from the
 * history.
 */
export function installTrackerTools(): void {
  const group = el("div", { id: "tracker-edit-tools", class: "tools", role: "group", translate: "no" });
  const tools = [...TRANSPOSING.flat(), ...CLIPBOARD, UNDO, REDO];
  group.append(...tools.map(toolButton), el("small", { id: "tracker-history-count" }));
  appElement("tk-input-status")?.before(group);
  appElement("tk-selection-tools")?.append(...SELECTION.map(toolButton));
  events.trackerShown.on({ name: "editTools", run: refreshControls });
  events.historyChanged.on({
    name: "trackerTools",
    // A change without a step, one that is neither undo nor redo, only refreshes and leaves the
    // last action alone.
    run({ step }) {
      if (step) noteHistoryStep(step);
      refreshControls();
    },
  });
  // Titles are put together at each refresh, so a new language needs nothing more than another
  // one.
  document.addEventListener("velmora-language-change", refreshControls);
  refreshControls();
}

/**
 * A button without a sign shows its text and stays out of the map: refreshControls neither
 * disables nor retitles it.
 */
function toolButton(command: TrackerCommand): HTMLButtonElement {
  const { button: attributes, sign, text, run } = command;
  const button = el("button", { type: "button", ...attributes }, sign ?? text);
  button.addEventListener("click", () => run("selection"));
  if (sign) buttons.set(button, command);
  return button;
}
