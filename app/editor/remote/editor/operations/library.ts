/** Operations on the library, the recovery copy, waiting imports, and what else the editor offers. */
import { openHelp } from "../../../editing";
import { ABCMaintenance, ABCYuE2 } from "../../../export";
import {
  analyzeAudio,
  applyAudioDraft,
  cancelAudio,
  cancelMidiImport,
  closeAudio,
  confirmMIDI,
  confirmXML,
  getAnalysis,
  midiImportState,
  readTrackConfigFromUI,
} from "../../../import";
import {
  clearRecovery,
  dbAll,
  dbGet,
  deleteRecord,
  duplicateRecord,
  loadLastTune,
  openTuneFromLib,
  renameProject,
  renderLibrary,
  saveRecovery,
  saveTune,
} from "../../../library";
import { appElement, services } from "../../../platform";
import { imports } from "../../../state/imports";
import { Velmora } from "../../../state/velmora";
import { fault } from "../../fault";
import { type NothingDone, nothingDone, operation } from "../../host";
import { bounded, integer, object, shape, text } from "../../schema";

/**
 * Only what a client needs to choose an entry, not the whole record.
 */
const listLibrary = async () =>
  (await dbAll()).map(({ id, title, key, storageRevision, updatedAt }) => ({
    id,
    title,
    key,
    revision: storageRevision,
    updatedAt,
  }));

/**
 * Makes the error and leaves the throwing to the caller, so TypeScript sees at each place that the
 * code ends there.
 */
const missing = () => fault("not_found", "Library entry missing");

/** In one line, as the text takes it. */
function checkedTitle(title: string): string {
  if (!title.trim()) throw fault("invalid_argument", "Title required");
  // Each run of white space, line breaks included, becomes one space: "  My\n tune " gives "My
  // tune". A line break left in would end the title's line in the text.
  return title.trim().replace(/\s+/g, " ");
}

async function rename({ id, title }: { id: number; title: string }): Promise<void> {
  // The title is checked before the library is touched, so a blank one is refused whether or not
  // the entry exists.
  if (!(await renameProject(id, checkedTitle(title)))) throw missing();
}

async function duplicate({ id, title }: { id: number; title?: string }): Promise<{ id: number }> {
  // A title left out is passed on as undefined, while a blank one is refused like any other blank
  // title.
  const copy = await duplicateRecord(id, title === undefined ? undefined : checkedTitle(title));
  if (copy === undefined) throw missing();
  await renderLibrary(copy);
  return { id: copy };
}

async function remove(id: number): Promise<void> {
  // Looked up first, so that an unknown identifier is reported instead of passing for a deletion.
  if (!(await dbGet(id))) throw missing();
  await deleteRecord(id);
  await renderLibrary(id);
}

function saveCopy(): NothingDone | undefined {
  saveRecovery();
  // The copy is asked for in either case; whether there was anything unsaved decides only the
  // answer.
  return Velmora.dirty ? undefined : nothingDone("There are no unsaved changes");
}

async function restoreCopy(): Promise<NothingDone | undefined> {
  // Kept before the wait. If the session is still the same afterwards, nothing was opened in its
  // place.
  const { session } = Velmora;
  await loadLastTune({ offersAll: true });
  return session === Velmora.session ? nothingDone("There is nothing to restore") : undefined;
}

async function runStartup(options: Readonly<Record<string, unknown>>): Promise<true | NothingDone> {
  if (await services.launch.run(options)) return true;
  // Asked only after a start that didn't succeed. The last line of the console then gives the
  // reason, such as a tune that doesn't exist, and without any line the start counts as cancelled.
  const { phase, lines } = services.launch.inspect();
  const reason = phase === "awaiting-file" ? "The user has to choose the file on the page" : lines.at(-1);
  return nothingDone(reason ?? "The start was cancelled");
}

async function analyze(): Promise<true | NothingDone> {
  if (await analyzeAudio()) return true;
  // A missing element and an empty status come to the same: there is no message from the dialog to
  // pass on, so the advice is to bring a recording.
  const status = appElement("m15-audio-status")?.textContent;
  return nothingDone(
    status ? `No draft was made. The dialog says: ${status}` : "Bring a recording with abc_import first",
  );
}

/**
 * The running and the waiting import are given as yes or no, not as the objects themselves. The
 * last one is null when there is none, because JSON would drop an undefined field.
 */
const importState = () => ({
  active: midiImportState.active !== undefined,
  pending: imports.pendingMidi !== undefined,
  trackConfigs: readTrackConfigFromUI(),
  last: midiImportState.last ?? null,
});

const NO_FILE = "No such file waits; bring one with abc_import";
/**
 * After a confirmation that did nothing, a file that still waits means this reason, and no waiting
 * file means NO_FILE. The choice is made once the confirmation has ended.
 */
const OVERTAKEN = "The import was cancelled, or the document changed meanwhile";

const record = shape({ id: integer }, ["id"]);
const readOnly = { readOnly: true };

/**
 * Where a function reports by a falsy value that it did nothing, the || puts a reason in its
 * place, so the client learns why.
 */
export const libraryOperations = [
  operation("library.list", shape({}), listLibrary, readOnly),
  operation("library.open", record, ({ id }) => openTuneFromLib(id)),
  operation("library.save", shape({}), saveTune),
  operation("library.rename", shape({ id: integer, title: text }, ["id", "title"]), rename),
  operation("library.duplicate", shape({ id: integer, title: text }, ["id"]), duplicate),
  operation("library.delete", record, ({ id }) => remove(id)),
  operation("recovery.save", shape({}), saveCopy),
  operation("recovery.clear", shape({}), clearRecovery),
  operation("recovery.restore", shape({}), restoreCopy),

  operation(
    "midi.confirmImport",
    shape({}),
    async () => (await confirmMIDI()) || nothingDone(imports.pendingMidi ? OVERTAKEN : NO_FILE),
  ),
  operation("midi.cancelImport", shape({}), () => cancelMidiImport() || nothingDone("No import is running")),
  operation("midi.importState", shape({}), importState, readOnly),
  operation(
    "xml.confirmImport",
    shape({}),
    async () => (await confirmXML()) || nothingDone(imports.pendingXML ? OVERTAKEN : NO_FILE),
  ),
  operation("audio.analyze", shape({}), analyze),
  operation(
    "audio.apply",
    shape({}),
    async () => (await applyAudioDraft()) || nothingDone("No draft fits this document; run audio.analyze"),
  ),
  operation("audio.cancel", shape({}), cancelAudio),
  operation(
    "audio.analysis",
    shape({}),
    () => ({ state: ABCMaintenance.getState(), analysis: getAnalysis() ?? null }),
    readOnly,
  ),
  operation("audio.close", shape({}), closeAudio),

  operation("startup.run", shape({ options: object }, ["options"]), ({ options }) => runStartup(options)),
  operation("startup.cancel", shape({}), () => services.launch.cancel()),
  operation("startup.console", shape({}), () => {
    // In braces, so that whatever open returns doesn't become the operation's result.
    services.launch.open(false);
  }),
  operation(
    "performance.start",
    shape({ duration: bounded("number", 1, 300) }, ["duration"]),
    ({ duration }) => services.performance.start(duration) || nothingDone("A recording is running already"),
  ),
  operation(
    "performance.stop",
    shape({}),
    () => services.performance.stop() || nothingDone("No recording is running"),
  ),
  operation(
    "performance.reset",
    shape({}),
    () => services.performance.reset() || nothingDone("Stop the recording first: performance.stop"),
  ),
  operation(
    "yue2.prepare",
    shape({ options: object }),
    ({ options = {} }) => ABCYuE2.preview(options),
    readOnly,
  ),
  operation("help.open", shape({}), openHelp),
];
