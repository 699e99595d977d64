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
  isFocusable,
  Refusal,
  tr,
} from "../../platform";
import { documentState } from "../../state/document";
import { panels } from "../../state/panels";
import { Velmora } from "../../state/velmora";
import { loadDocument } from "../project/load";
import { buildLibraryDB } from "../store/database";
import { dbGet } from "../store/records";
import { renameProject } from "../store/rename";
import { deleteRecord } from "../store/save";
import { type ListedProject, readProjects } from "./listed-projects";

/** By title, as they were read last. */
let projects: readonly ListedProject[] = [];

/** On screen. It stays the same while its project changes, and with it the keyboard's place. */
interface Row {
  readonly element: HTMLElement;
  show(project: ListedProject): void;
}

/** By project. */
let rows: ReadonlyMap<number, Row> = new Map();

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

/** Reads the list again, or only what has become of one project. Not while nobody sees it. */
export async function renderLibrary(changed?: number): Promise<void> {
  if (!panels.libraryVisible || !documentState.libDB) return;
  try {
    const read = await readProjects(changed);
    const others = changed === undefined ? [] : projects.filter(({ id }) => id !== changed);
    projects = [...others, ...read].sort((one, other) => one.title.localeCompare(other.title));
    filterLibrary();
  } catch (error) {
    musicalError(`Library: ${errorMessage(error)}`);
  }
}

/** Shows the projects with a title that holds the search text. */
export function filterLibrary(): void {
  const search = appElement("lib-search", "input")?.value.toLowerCase() ?? "";
  const shown = new Map<number, Row>();
  for (const project of projects) {
    if (!project.titles.includes(search)) continue;
    const row = rows.get(project.id) ?? rowOf(project.id);
    row.show(project);
    row.element.classList.toggle("active", project.id === documentState.currentTuneId);
    shown.set(project.id, row);
  }
  rows = shown;
  const reason: EnglishText = search ? "No matching project" : "Library is empty";
  const elements = Array.from(rows.values(), ({ element }) => element);
  showRows(elements.length > 0 ? elements : [el("div", { class: "lib-empty" }, reason)]);
}

/**
 * Touches only the rows that are others now: the list stays where it is under the pointer. The keyboard's place goes to the
 * project that takes that of a deleted one.
 */
function showRows(shown: readonly HTMLElement[]): void {
  const list = appElement("lib-list");
  if (!list) return;
  const focused = appActiveElement();
  const place = [...list.children].findIndex((row) => row.contains(focused));
  const staying = new Set<Element>(shown);
  for (const row of [...list.children]) if (!staying.has(row)) row.remove();
  let next = list.firstElementChild;
  for (const row of shown) {
    if (row === next) next = row.nextElementSibling;
    else list.insertBefore(row, next);
  }
  if (place < 0 || list.contains(appActiveElement())) return;
  const heir = list.contains(focused) ? focused : shown[Math.min(place, shown.length - 1)];
  const isProject = isFocusable(heir) && rows.size > 0;
  (isProject ? heir : appElement("lib-search"))?.focus({ preventScroll: true });
}

function libCtx(event: MouseEvent, id: number): void {
  documentState.ctxLibTargetId = id;
  openContextMenu("ctx-lib", event);
}

function rowOf(id: number): Row {
  const row = el("div", { class: "lib-item", role: "button", tabindex: 0 });
  const remove = el("button", { type: "button", class: "lib-item-del" }, "×");
  const title = el("div", { class: "lib-item-title", "data-user-text": "" });
  const details = el("div", { class: "lib-item-meta" });
  row.append(remove, title, details);
  remove.addEventListener("click", (event) => {
    event.stopPropagation();
    void deleteTuneFromLib(id);
  });
  row.addEventListener("click", () => void openTuneFromLib(id));
  row.addEventListener("keydown", (event) => {
    if (!["Enter", " "].includes(event.key) || event.target !== row) return;
    event.preventDefault();
    void openTuneFromLib(id);
  });
  row.addEventListener("contextmenu", (event) => libCtx(event, id));
  let shown = "";
  return {
    element: row,
    show(project) {
      const says = JSON.stringify(project);
      if (says === shown) return;
      shown = says;
      const name = project.title || "Untitled";
      remove.ariaLabel = `Delete ${name}`;
      title.textContent = name;
      details.textContent = `${project.key} · ${project.annotations} annotation(s)`;
    },
  };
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
  const name = projects.find((project) => project.id === id)?.title || "Untitled";
  const question = tr("Delete this saved project? This cannot be undone.");
  if (!(await askUser.confirm(`${name}\n\n${question}`))) return;
  try {
    await deleteRecord(id);
    await renderLibrary(id);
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
    if (!(await renameProject(id, title))) return;
    closeModal("m-rename");
    // Under its new title the search may not find it.
    if (!rows.has(id)) appElement("lib-search")?.focus();
  } catch (error) {
    musicalError(error);
  }
}
