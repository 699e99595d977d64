/** The context menu of a project in the library list. */
import { closeContextMenus } from "../../editing";
import { appElement, openModal } from "../../platform";
import { documentState } from "../../state/document";
import { dbGet, duplicateRecord } from "../store/records";
import { deleteTuneFromLib, openTuneFromLib, renderLibrary } from "./library-panel";

/** The load forgets the target. */
export async function libCtxOpen(): Promise<void> {
  const id = closeMenu();
  if (id !== undefined) await openTuneFromLib(id);
}

/** The target stays for the dialog's answer. */
export async function libCtxRename(): Promise<void> {
  const id = closeMenu();
  const record = id === undefined ? undefined : await dbGet(id);
  const input = appElement("rename-input", "input");
  if (!record || !input) return;
  input.value = record.title ?? "";
  openModal("m-rename");
}

export async function libCtxDuplicate(): Promise<void> {
  const id = closeMenu();
  if (id === undefined) return;
  await renderLibrary(await duplicateRecord(id));
  documentState.ctxLibTargetId = undefined;
}

export async function libCtxDelete(): Promise<void> {
  const id = closeMenu();
  if (id === undefined) return;
  await deleteTuneFromLib(id);
  documentState.ctxLibTargetId = undefined;
}

/** Closes the menu and gives the project that it was opened for. */
function closeMenu(): number | undefined {
  closeContextMenus();
  return documentState.ctxLibTargetId;
}
