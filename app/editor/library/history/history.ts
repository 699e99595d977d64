/** The one undo and redo of the page, whichever view made the change. An entry is the whole project as it was. */
import { documentText, musicalError, renderCurrentView } from "../../editing";
import { events, type HistoryState, type SourceChange, services, type TextChange } from "../../platform";
import { followProjectSettings, holdSelectedNote, numbersBetween, renumberedVoices } from "../../score";
import { annotations } from "../../state/annotations";
import { documentState, type FollowSettings, type ProjectDocument } from "../../state/document";
import { transport } from "../../state/transport";
import { type HistoryEntry, Velmora } from "../../state/velmora";
import { changeBetween, identityOf, knownProject, withPresentSettings } from "../project/document";
import { replaceProject } from "../project/replace";
import { captureContext, type NavigationContext, restoreCodePane, restoreViews } from "./context";
import { addEntry, HISTORY_DEPTH } from "./entries";

interface Entry extends HistoryEntry {
  readonly context: NavigationContext;
}

let entries: readonly Entry[] = [];
/** Text was typed that is no entry yet. */
let pendingText = false;
/** The user has changed a setting that is in no entry yet. */
let isMarked = false;
let isQueued = false;

/** Milliseconds without a key that end a step of typing. */
const TYPING_PAUSE = 500;
let pause: ReturnType<typeof setTimeout> | undefined;

/** What undo and redo can do now. */
export function historyState(): HistoryState {
  const undo = Math.max(0, Velmora.historyIndex) + (pendingText ? 1 : 0);
  const redo = pendingText ? 0 : entries.length - Velmora.historyIndex - 1;
  return { undo: Math.min(HISTORY_DEPTH, undo), redo, pendingText };
}

function keep(list: readonly Entry[], index: number): void {
  entries = list;
  Velmora.projectHistory = list;
  Velmora.historyIndex = index;
}

/** Another document begins. */
export function forgetHistory(): void {
  keep([], -1);
}

/** Makes the present state a step, unless nobody has typed anything or marked a change since the last one. */
export function recordProjectHistory(): void {
  clearTimeout(pause);
  if (!documentState.editor || Velmora.suppressHistory) return;
  const entry = presentEntry(captureContext());
  const { historyIndex: index } = Velmora;
  const current = entries[index];
  const change = current && changeBetween(current.signature, entry.signature);
  const isEdit = change !== undefined && (pendingText || isMarked);
  pendingText = false;
  isMarked = false;
  if (current && !isEdit) {
    replaceEntry(entry);
  } else {
    const list = addEntry(entries, index, entry);
    keep(list, list.length - 1);
    takeForSaved(entry);
  }
  events.historyChanged.fire(historyState());
}

/** The present state, better known than before. */
function replaceEntry(entry: Entry): void {
  const { historyIndex: index } = Velmora;
  keep(entries.with(index, entry), index);
  takeForSaved(entry);
}

const presentEntry = (context: NavigationContext) => entryOf(knownProject(), context);

/** `project` has the settings of now. */
function entryOf(project: ProjectDocument, context: NavigationContext): Entry {
  return { project, signature: identityOf(project), context };
}

/** A document without unsaved changes is as it was saved, also when a setting went by itself, as with another tune. */
function takeForSaved({ signature }: Entry): void {
  if (!Velmora.dirty) documentState.openDocument.saved = signature;
}

/** The editing command knows better than the moment of recording where its edit began, and what it has edited. */
export function setEntryContexts(before: NavigationContext, after: NavigationContext): void {
  const { historyIndex: index } = Velmora;
  const contexts = new Map([
    [index - 1, before],
    [index, after],
  ]);
  keep(
    entries.map((entry, place) => ({ ...entry, context: contexts.get(place) ?? entry.context })),
    index,
  );
}

/** All marks of one task are one step. Typed text is recorded when the typing pauses. */
export function followDirtyMark({ isGesture }: { readonly isGesture: boolean }): void {
  isMarked = true;
  if (isGesture || isQueued) return;
  isQueued = true;
  queueMicrotask(() => {
    isQueued = false;
    if (isMarked && !pendingText) recordProjectHistory();
  });
}

/** A drawing gives marks their places and sizes: those belong to the state that is drawn. */
export function followDrawing(): void {
  const current = entries[Velmora.historyIndex];
  const { annos } = annotations;
  if (!current || current.project.annos === annos) return;
  if (pendingText || isMarked || Velmora.suppressHistory) return;
  const project = { ...current.project, annos };
  replaceEntry({ ...current, project, signature: identityOf(project) });
}

/** Runs at every change of the text. The first key after a pause ends the state before it. */
export function followTyping({ changes, writer }: SourceChange): void {
  if (writer !== "user") return;
  awaitPause();
  if (pendingText) return;
  pendingText = true;
  const current = entries[Velmora.historyIndex];
  if (current) {
    const project = withPresentSettings(current.project);
    const context = { ...captureContext(), ...cursorBefore(changes) };
    replaceEntry(entryOf(project, context));
  }
  events.historyChanged.fire(historyState());
}

function awaitPause(): void {
  clearTimeout(pause);
  const end = () => (documentState.editor?.isComposing() ? awaitPause() : recordProjectHistory());
  pause = setTimeout(end, TYPING_PAUSE);
}

function cursorBefore(changes: readonly TextChange[]): Partial<NavigationContext> {
  const first = changes.at(-1);
  const start = first && documentState.editor?.position(first.from);
  if (!start) return {};
  const lines = first.removed.split("\n");
  const ch = (lines.length > 1 ? 0 : start.ch) + (lines.at(-1)?.length ?? 0);
  const place = { line: start.line + lines.length - 1, ch };
  return { editorSelections: [{ anchor: place, head: place }] };
}

/** What is followed stays, under the numbers that the tunes have there. Only a tune that comes back brings its voice. */
function followSettingsFor({ abc, follow }: ProjectDocument): FollowSettings {
  const present = followProjectSettings();
  const voices = renumberedVoices(present.voices, numbersBetween(documentText(), abc));
  return { ...present, voices: { ...follow?.voices, ...voices } };
}

/** False when there is nothing to undo, or when it failed. */
export const undoProject = (): boolean => navigateProjectHistory(-1);
export const redoProject = (): boolean => navigateProjectHistory(1);

function navigateProjectHistory(delta: -1 | 1): boolean {
  const { editor, openDocument } = documentState;
  if (!editor || Velmora.suppressHistory) return false;
  recordProjectHistory();
  const index = Velmora.historyIndex + delta;
  const target = entries[index];
  if (!target) return false;
  const { playbackSource } = transport;
  const selectNoteAgain = holdSelectedNote();
  Velmora.suppressHistory = true;
  try {
    replaceProject({ ...target.project, follow: followSettingsFor(target.project), playbackSource });
    keep(entries, index);
    const { saved } = openDocument;
    Velmora.dirty = !saved || changeBetween(saved, target.signature) !== undefined;
    editor.clearUndo();
    restoreCodePane(target.context);
    renderCurrentView();
    restoreViews(target.context);
    selectNoteAgain();
    // Drawn anew, marks may hang a little differently than when the state was left.
    replaceEntry(presentEntry(target.context));
    services.library.saveRecovery();
  } catch (error) {
    return musicalError(error);
  } finally {
    Velmora.suppressHistory = false;
  }
  events.historyChanged.fire({ ...historyState(), step: delta < 0 ? "undo" : "redo" });
  return true;
}
