/** Turns the static page into the working editor. */
import { musicalError, syncTempoFromABC } from "./editing";
import {
  buildLibraryDB,
  loadLastTune,
  recordProjectHistory,
  saveRecovery,
  startUpEnded,
  updateTuneInfo,
} from "./library";
import { TEMPLATES } from "./model/templates";
import { skipRestore } from "./startup";
import { documentState } from "./state/document";
import { transport } from "./state/transport";
import { Velmora } from "./state/velmora";
import "./page-globals";
import { VERSION } from "../version";
import { afterStart, allServices, base, whileLibraryOpens } from "./installers";
import {
  appElement,
  appListen,
  connectServices,
  errorMessage,
  finishField,
  isPageCovered,
  keyName,
  logDetails,
  routeWindowErrorsToLog,
  runCommand,
  showView,
} from "./platform";
import { createCodeEditor, handleSourceChange, installStaticHandlers } from "./shell";

/** Never fails: whatever goes wrong is told in the activity log, and the rest of the page works. */
export async function startEditorPage(): Promise<void> {
  connectServices(allServices);
  routeWindowErrorsToLog();
  showVersion();
  try {
    buildPage();
    await openLibrary();
    if (!skipRestore()) await loadLastTune();
    // What was drawn while the library opened, stays.
    showView({ anew: false });
    updateTuneInfo();
    recordProjectHistory();
    logDetails("Ready — validation without rewriting; network-free audio.", "ok");
  } catch (error) {
    musicalError(`Startup: ${errorMessage(error)}`);
  }
  startUpEnded();
  for (const install of afterStart) await attempt(install);
}

/** The page is shown in any case: what doesn't work is told in its log. */
function buildPage(): void {
  try {
    openCodePane();
    installStaticHandlers();
    window.addEventListener("beforeunload", guardLeaving);
    for (const install of [...base, ...whileLibraryOpens]) void attempt(install);
  } finally {
    document.body.classList.remove("starting");
  }
}

function showVersion(): void {
  document.title = `Velmora · ${VERSION.display}`;
  const badge = document.querySelector(".brand-version");
  if (badge) badge.textContent = VERSION.display;
}

/** The first tune stands in the text area before the pane is made, so that it can't be undone. */
function openCodePane(): void {
  const textArea = appElement("editor-raw", "textarea");
  if (!textArea) throw new Error("The page has no text area for the ABC text");
  textArea.value = TEMPLATES.trio.abc;
  const editor = createCodeEditor(textArea, (error) => logDetails(errorMessage(error), "err"));
  appListen("keydown", saveByKey);
  editor.onChange(handleSourceChange);
  documentState.editor = editor;
  transport.playbackSource = "abc";
  syncTempoFromABC();
}

/** From everywhere on the page: the browser would save the page itself, and nothing of the music. */
function saveByKey(event: KeyboardEvent): void {
  if (keyName(event) !== "Ctrl+S") return;
  event.preventDefault();
  if (!event.repeat && !isPageCovered()) runCommand("saveTune");
}

/** An installer that doesn't wait for anything has run when this returns. */
async function attempt(install: () => unknown): Promise<void> {
  try {
    await install();
  } catch (error) {
    logDetails(`Startup: ${errorMessage(error)}`, "err");
  }
}

async function openLibrary(): Promise<void> {
  try {
    await buildLibraryDB();
    Velmora.dbAvailable = documentState.libDB !== undefined;
  } catch {
    logDetails("Local library unavailable in this context. Export project remains available.", "warn");
  }
}

/** Unsaved work gets a last recovery copy, and the browser asks before it leaves the page. */
function guardLeaving(event: BeforeUnloadEvent): void {
  finishField();
  if (!Velmora.dirty) return;
  saveRecovery();
  event.preventDefault();
  event.returnValue = "";
}
