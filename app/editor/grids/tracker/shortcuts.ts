/** The grid's commands on the keyboard. */
import {
  appActiveElement,
  appListen,
  eventElement,
  isCommandKey,
  isStudioWorkspace,
  keyName,
} from "../../platform";
import { panels } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import { CLIPBOARD, runsByKey, SELECTION, TRANSPOSING } from "./commands";
import { CURSOR_KEYS } from "./cursor";
import { tkDeselectAll } from "./edits";
import { isInControl, isInText, isInTextField } from "./keys";
import { moveTrackerInput } from "./note-input";

const EDITS = runsByKey([...TRANSPOSING.flat(), ...CLIPBOARD]);
const SELECTING = runsByKey(SELECTION);

function commandOf(event: KeyboardEvent): (() => unknown) | undefined {
  const target = eventElement(event);
  if (!isCommandKey(event)) return undefined;
  const name = keyName(event);
  if (isInControl(target) || !target?.closest("#tk-scroll")) return undefined;
  return EDITS.get(name) ?? (name.includes("+") ? undefined : cursorMove(event));
}

/** While the note input is on, it has these keys itself. */
function cursorMove({ key }: KeyboardEvent): (() => unknown) | undefined {
  const rows = CURSOR_KEYS.get(key);
  if (rows === undefined || trackerInput.mode !== "off" || trackerInput.step) return undefined;
  return () => moveTrackerInput(tracker.tkCursorRow + rows, undefined, false);
}

/** Ahead of the views' own keys. Holding a key acts once. */
function handleShortcut(event: KeyboardEvent): void {
  const command = commandOf(event);
  if (!command) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  if (!event.repeat) command();
}

/** After everybody else, wherever the focus is while the tracker is in use. */
function handleSelectionKey(event: KeyboardEvent): void {
  const target = eventElement(event);
  const isElsewhere = isStudioWorkspace() && !target?.closest("#tracker-wrap");
  if (panels.viewMode !== "tracker" || isElsewhere || !isCommandKey(event)) return;
  if (isInTextField(appActiveElement())) return;
  const name = keyName(event);
  if (name === "Escape") tkDeselectAll();
  const run = SELECTING.get(name);
  if (!run || (name === "Delete" && tracker.tkSelectedNotes.size === 0)) return;
  event.preventDefault();
  run();
}

/** Where Ctrl+A selects no notes, the browser would mark every text of the page. */
function leaveTextsUnmarked(event: KeyboardEvent): void {
  if (keyName(event) === "Ctrl+A" && !isInText(eventElement(event))) event.preventDefault();
}

export function installTrackerShortcuts(): void {
  appListen("keydown", handleShortcut, true);
  appListen("keydown", handleSelectionKey);
  appListen("keydown", leaveTextsUnmarked);
}
