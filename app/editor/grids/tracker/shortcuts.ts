/** The grid's commands on the keyboard. Letters are those that the key writes. */
import { redoProject, tkDeselectAll, undoProject } from "../../editing";
import { appActiveElement, appListen, eventElement, isStudioWorkspace } from "../../platform";
import { panels } from "../../state/panels";
import { tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import { tkDeleteSelected, tkDuplicateSelected, tkSelectAll } from "./edits";
import { hasOwnUndo, isCommandKey, isInControl, isInText, isInTextField } from "./keys";
import { moveTrackerInput, PAGE_ROWS } from "./note-input";
import { copy, cut, paste, transpose } from "./tools";

type Commands = Readonly<Record<string, () => unknown>>;

const HISTORY: Commands = {
  "mod+z": undoProject,
  "mod+shift+z": redoProject,
  "mod+y": redoProject,
};

const EDITS: Commands = {
  "mod+arrowup": () => transpose(1),
  "mod+arrowdown": () => transpose(-1),
  "mod+shift+arrowup": () => transpose(12),
  "mod+shift+arrowdown": () => transpose(-12),
  "alt+f1": () => transpose(-1),
  "alt+f2": () => transpose(1),
  "alt+shift+f1": () => transpose(-12),
  "alt+shift+f2": () => transpose(12),
  "mod+x": () => cut(),
  "mod+c": () => copy(),
  "mod+v": () => paste(),
  "shift+f3": () => cut("track"),
  "shift+f4": () => copy("track"),
  "shift+f5": () => paste(),
};

const moveBy = (rows: number) => () => moveTrackerInput(tracker.tkCursorRow + rows, undefined, false);

/** While the note input is off; else it has these keys itself. */
const MOVES: Commands = {
  arrowup: moveBy(-1),
  arrowdown: moveBy(1),
  pageup: moveBy(-PAGE_ROWS),
  pagedown: moveBy(PAGE_ROWS),
  home: moveBy(Number.NEGATIVE_INFINITY),
  end: moveBy(Number.POSITIVE_INFINITY),
};

/** "mod+shift+z", where "mod" is Ctrl or Cmd. */
function nameOf({ key, altKey, shiftKey, ctrlKey, metaKey }: KeyboardEvent): string {
  const held = [(ctrlKey || metaKey) && "mod", altKey && "alt", shiftKey && "shift"].filter(Boolean);
  return [...held, key.toLowerCase()].join("+");
}

function commandOf(event: KeyboardEvent): (() => unknown) | undefined {
  const target = eventElement(event);
  if (!isCommandKey(event)) return undefined;
  const name = nameOf(event);
  // Also right after a click on the button or list that is to be undone.
  if (Object.hasOwn(HISTORY, name) && !hasOwnUndo(target)) return HISTORY[name];
  if (isInControl(target) || !target?.closest("#tk-scroll")) return undefined;
  const isInputOn = trackerInput.mode !== "off" || trackerInput.step;
  const commands = isInputOn ? EDITS : { ...EDITS, ...MOVES };
  return Object.hasOwn(commands, name) ? commands[name] : undefined;
}

/** Ahead of the views' own keys. Holding a key acts once. */
function handleShortcut(event: KeyboardEvent): void {
  const command = commandOf(event);
  if (!command) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  if (!event.repeat) command();
}

const SELECTION: Commands = {
  delete: tkDeleteSelected,
  "mod+a": tkSelectAll,
  "mod+d": tkDuplicateSelected,
};

/** After everybody else, wherever the focus is while the tracker is in use. */
function handleSelectionKey(event: KeyboardEvent): void {
  const target = eventElement(event);
  const isElsewhere = isStudioWorkspace() && !target?.closest("#tracker-wrap");
  if (panels.viewMode !== "tracker" || isElsewhere || !isCommandKey(event)) return;
  if (isInTextField(appActiveElement())) return;
  const name = nameOf(event);
  if (name === "escape") tkDeselectAll();
  else if (name === "delete" && tracker.tkSelectedNotes.size === 0) return;
  else if (!Object.hasOwn(SELECTION, name)) return;
  else {
    event.preventDefault();
    SELECTION[name]?.();
  }
}

/** Where Ctrl+A selects no notes, the browser would mark every text of the page. */
function leaveTextsUnmarked(event: KeyboardEvent): void {
  if (nameOf(event) === "mod+a" && !isInText(eventElement(event))) event.preventDefault();
}

export function installTrackerShortcuts(): void {
  appListen("keydown", handleShortcut, true);
  appListen("keydown", handleSelectionKey);
  appListen("keydown", leaveTextsUnmarked);
}
