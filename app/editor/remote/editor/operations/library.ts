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
import { services } from "../../../platform";
import { imports } from "../../../state/imports";
import { fault } from "../../fault";
import { operation } from "../../host";
import { bounded, integer, object, shape, text } from "../../schema";

const listLibrary = async () =>
  (await dbAll()).map(({ id, title, key, storageRevision, updatedAt }) => ({
    id,
    title,
    key,
    revision: storageRevision,
    updatedAt,
  }));

const missing = () => fault("not_found", "Library entry missing");

function checkedTitle(title: string): string {
  if (!title.trim()) throw fault("invalid_argument", "Title required");
  return title.trim();
}

async function rename({ id, title }: { id: number; title: string }): Promise<void> {
  if (!(await renameProject(id, checkedTitle(title)))) throw missing();
}

async function duplicate({ id, title }: { id: number; title?: string }): Promise<{ id: number }> {
  const copy = await duplicateRecord(id, title === undefined ? undefined : checkedTitle(title));
  if (copy === undefined) throw missing();
  await renderLibrary();
  return { id: copy };
}

async function remove(id: number): Promise<void> {
  if (!(await dbGet(id))) throw missing();
  await deleteRecord(id);
  await renderLibrary();
}

const importState = () => ({
  active: midiImportState.active !== undefined,
  pending: imports.pendingMidi !== undefined,
  trackConfigs: readTrackConfigFromUI(),
  last: midiImportState.last ?? null,
});

const record = shape({ id: integer }, ["id"]);
const readOnly = { readOnly: true };

export const libraryOperations = [
  operation("library.list", shape({}), listLibrary, readOnly),
  operation("library.open", record, ({ id }) => openTuneFromLib(id)),
  operation("library.save", shape({}), saveTune),
  operation("library.rename", shape({ id: integer, title: text }, ["id", "title"]), rename),
  operation("library.duplicate", shape({ id: integer, title: text }, ["id"]), duplicate),
  operation("library.delete", record, ({ id }) => remove(id)),
  operation("recovery.save", shape({}), saveRecovery),
  operation("recovery.clear", shape({}), clearRecovery),
  operation("recovery.restore", shape({}), () => loadLastTune({ offersAll: true })),

  operation("midi.confirmImport", shape({}), confirmMIDI),
  operation("midi.cancelImport", shape({}), () => cancelMidiImport()),
  operation("midi.importState", shape({}), importState, readOnly),
  operation("xml.confirmImport", shape({}), confirmXML),
  operation("audio.analyze", shape({}), analyzeAudio),
  operation("audio.apply", shape({}), applyAudioDraft),
  operation("audio.cancel", shape({}), cancelAudio),
  operation(
    "audio.analysis",
    shape({}),
    () => ({ state: ABCMaintenance.getState(), analysis: getAnalysis() ?? null }),
    readOnly,
  ),
  operation("audio.close", shape({}), closeAudio),

  operation("startup.run", shape({ options: object }, ["options"]), ({ options }) =>
    services.launch.run(options),
  ),
  operation("startup.cancel", shape({}), () => services.launch.cancel()),
  operation("startup.console", shape({}), () => {
    services.launch.open(false);
  }),
  operation(
    "performance.start",
    shape({ duration: bounded("number", 1, 300) }, ["duration"]),
    ({ duration }) => services.performance.start(duration),
  ),
  operation("performance.stop", shape({}), () => services.performance.stop()),
  operation("performance.reset", shape({}), () => services.performance.reset()),
  operation(
    "yue2.prepare",
    shape({ options: object }),
    ({ options = {} }) => ABCYuE2.preview(options),
    readOnly,
  ),
  operation("help.open", shape({}), openHelp),
];
