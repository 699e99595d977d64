/** The list of saved projects beside the workspace. */
import { confirmDiscard, musicalError, openContextMenu } from "../../editing";
import {
  appActiveElement,
  appElement,
  askUser,
  closeModal,
  type EnglishText,
  el,
  errorMessage,
  Refusal,
  tr,
} from "../../platform";
import { documentState } from "../../state/document";
import { panels } from "../../state/panels";
import { Velmora } from "../../state/velmora";
import { loadDocument } from "../project/load";
import { buildLibraryDB, eachRecord } from "../store/database";
import { dbGet } from "../store/records";
import { renameProject } from "../store/rename";
import { deleteRecord } from "../store/save";

/** What the list shows of a record. */
interface ListedProject {
  readonly id: number;
  readonly title: string;
  readonly key: string;
  readonly annotations: number;
}

/** By title, as they were read last. */
let projects: readonly ListedProject[] = [];

export async function toggleLibrary(): Promise<void> {
  panels.libraryVisible = !panels.libraryVisible;
  appElement("lib-panel")?.classList.toggle("active", panels.libraryVisible);
  if (!panels.libraryVisible) return;
  try {
    await buildLibraryDB();
    await renderLibrary();
  } catch (error) {
    musicalError(error);
  }
}

/** Reads the list again, unless nobody sees it. */
export async function renderLibrary(): Promise<void> {
  if (!panels.libraryVisible || !documentState.libDB) return;
  try {
    projects = await readProjects();
    filterLibrary();
  } catch (error) {
    musicalError(`Library: ${errorMessage(error)}`);
  }
}

async function readProjects(): Promise<ListedProject[]> {
  const found: ListedProject[] = [];
  await eachRecord(({ id, title, key, annos }) => {
    if (id === undefined || !Number.isSafeInteger(id)) return;
    const annotations = Array.isArray(annos) ? annos.length : 0;
    found.push({ id, title: textOrNone(title), key: textOrNone(key), annotations });
  });
  return found.sort((one, other) => one.title.localeCompare(other.title));
}

/** One damaged record doesn't keep the others from the list. */
const textOrNone = (field: unknown) => (typeof field === "string" ? field : "");

/** Shows the projects whose title holds the search text. The keyboard's place in the list goes to the open one. */
export function filterLibrary(): void {
  const search = appElement("lib-search", "input")?.value.toLowerCase() ?? "";
  const rows = projects.filter(({ title }) => title.toLowerCase().includes(search)).map(rowOf);
  const list = appElement("lib-list");
  const hadFocus = list?.contains(appActiveElement());
  const reason: EnglishText = search ? "No matching project" : "Library is empty";
  list?.replaceChildren(...(rows.length > 0 ? rows : [el("div", { class: "lib-empty" }, reason)]));
  if (hadFocus) list?.querySelector<HTMLElement>(".lib-item.active")?.focus();
}

function libCtx(event: MouseEvent, id: number): void {
  documentState.ctxLibTargetId = id;
  openContextMenu("ctx-lib", event);
}

function rowOf({ id, title, key, annotations }: ListedProject): HTMLElement {
  const name = title || "Untitled";
  const isOpen = id === documentState.currentTuneId;
  const row = el("div", { class: isOpen ? "lib-item active" : "lib-item", role: "button", tabindex: 0 });
  const remove = el("button", { type: "button", class: "lib-item-del", "aria-label": `Delete ${name}` }, "×");
  remove.addEventListener("click", (event) => {
    event.stopPropagation();
    void deleteFromRow(id, row);
  });
  row.append(
    remove,
    el("div", { class: "lib-item-title", "data-user-text": "" }, name),
    el("div", { class: "lib-item-meta" }, `${key} · ${annotations} annotation(s)`),
  );
  row.addEventListener("click", () => void openTuneFromLib(id));
  row.addEventListener("keydown", (event) => {
    if (event.key !== "Enter" || event.target !== row) return;
    event.preventDefault();
    void openTuneFromLib(id);
  });
  row.addEventListener("contextmenu", (event) => libCtx(event, id));
  return row;
}

/** The keyboard's place goes to the project that takes the deleted one's. */
async function deleteFromRow(id: number, row: HTMLElement): Promise<void> {
  const list = row.parentElement;
  const place = [...(list?.children ?? [])].indexOf(row);
  await deleteTuneFromLib(id);
  if (row.isConnected) return;
  const rows = list?.querySelectorAll<HTMLElement>(".lib-item");
  (rows?.[Math.min(place, rows.length - 1)] ?? appElement("lib-search"))?.focus();
}

export async function openTuneFromLib(id: number): Promise<void> {
  const { session } = Velmora;
  try {
    const record = await dbGet(id);
    if (!record) throw new Refusal("Project not found");
    // Another document may have come while this one was read, and more may have been typed.
    if (session !== Velmora.session || !(await confirmDiscard())) return;
    loadDocument(record, id, { text: "stored" });
    filterLibrary();
  } catch (error) {
    musicalError(`Open: ${errorMessage(error)}`);
  }
}

export async function deleteTuneFromLib(id: number): Promise<void> {
  if (!(await askUser.confirm(tr("Delete this saved project? This cannot be undone.")))) return;
  try {
    await deleteRecord(id);
    await renderLibrary();
  } catch (error) {
    musicalError(`Delete failed: ${errorMessage(error)}`);
  }
}

/** The title from the dialog goes to the project whose menu opened it. */
export async function confirmRename(): Promise<void> {
  const { ctxLibTargetId: id } = documentState;
  const title = appElement("rename-input", "input")?.value.trim();
  if (id === undefined || !title) return;
  try {
    if (await renameProject(id, title)) closeModal("m-rename");
  } catch (error) {
    musicalError(error);
  }
}
