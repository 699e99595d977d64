/**
 * How code reaches subsystems that are loaded after it. Each owner hands its operations in; until then the
 * harmless ones below answer, so the page runs whatever is still missing. Call them through `services` at
 * the moment of use: an operation taken out early stays the harmless one.
 */
import { safeFilename } from "../model/text";
import { documentState, type ProjectDocument } from "../state/document";
import { Velmora } from "../state/velmora";
import { errorMessage } from "./errors";
import { log } from "./log/entries";
import type { ExportJob, LoadOptions, Services } from "./service-types";

const nothing = () => {};
const no = () => false;
const none = () => undefined;
const later = async () => {};
const notDone = async () => false;
const missing = () => {
  throw new Error("Not available yet");
};

export const services: Services = {
  model: {
    musicalError(message) {
      Velmora.lastError = message;
      log(message, "err");
      return false;
    },
    invalidateMusic: nothing,
    renderCurrentView: nothing,
    stopTrackerAudition: nothing,
  },
  shell: {
    runAnalysis: nothing,
    localizeTrackerSummary: nothing,
    localizeTrackerNoteTooltips: nothing,
  },
  score: {
    setViewMode: nothing,
    updateTuneSelector: nothing,
    refreshFollowDocument: no,
    updateFollowControls: nothing,
    invalidateFollowModel: nothing,
    startPlaybackSync: nothing,
    createPlaybackCursor: none,
    readABCFollowFrame: none,
    audioReadyForPaint: () => true,
    getMidiPlaybackModel: none,
    holdScoreRefresh: nothing,
    queuePaneScoreRefresh: nothing,
    installScorePitchInput: nothing,
    selectScorePitch: nothing,
    cancelScorePitchDrag: nothing,
    toggleAnnotate: nothing,
    renderAnnos: nothing,
    selectAnno: nothing,
    duplicateSelectedAnno: nothing,
    replaceAnnotations: nothing,
    bindAnnotationAnchors: nothing,
    remapAnnotationAnchors: nothing,
  },
  transport: {
    play: later,
    playFromCursor: nothing,
    stopAudio: nothing,
    setPlaybackSource: nothing,
    updateSrcBadge: nothing,
    clearLoop: nothing,
    renderLoopGrid: nothing,
    renderVoicePanel: nothing,
    soundBankReady: later,
    createSynth: none,
    playNoteWithABC: notDone,
    beginGraphicalAuditionGesture: nothing,
    auditionGraphicalDestination: nothing,
    cancelGraphicalAudition: nothing,
  },
  library: {
    buildLibraryDB: later,
    loadLastTune: later,
    startUpEnded: nothing,
    loadDocument: replaceText,
    projectSnapshot: () => ({ abc: documentState.editor?.getValue() ?? "" }),
    updateTuneInfo: nothing,
    saveRecovery: nothing,
    recordProjectHistory: nothing,
    navigateProjectHistory: no,
    openTuneFromLib: later,
    deleteTuneFromLib: later,
    renderLibrary: later,
    dbRequest: () => Promise.reject(new Error("Local library is unavailable; use Export project")),
  },
  grids: {
    captureGridContext: none,
    restoreGridContext: nothing,
    renderPianoRoll: nothing,
    prSelectTrack: nothing,
    startPianoRollPlayhead: nothing,
    buildTrackerData: none,
    renderTracker: nothing,
    renderTrackerRows: nothing,
    refreshTrackerViewport: nothing,
    paintTrackerPlayhead: nothing,
    startTrackerPlayhead: nothing,
    startTrackerVuLoop: nothing,
    stopTrackerVuLoop: nothing,
    syncTrackerChrome: no,
    installTrackerLayout: nothing,
    updateTrackerInputStatus: nothing,
    playTrackerRow: notDone,
    enterTrackerNote: notDone,
    efficiencyDeferLog: no,
  },
  imports: {
    cleanupImportedABC: (abc) => ({ abc, removed: [], retained: [] }),
    reportImportCleanup: nothing,
    cancelMidiImport: no,
    isImporting: no,
    commitMidiEdit: notDone,
    encodeModelMidi() {
      throw new Error("This page can't write MIDI files");
    },
    openAudio: nothing,
    analyzeAudio: notDone,
    applyAudioDraft: notDone,
    cancelAudio: nothing,
    closeAudio: nothing,
    getAnalysis: none,
    audioState: () => ({ decoding: false, audioActive: false, draftReady: false }),
  },
  files: {
    run: async (action) => action(),
    exitAll: async () => true,
    async exportJob(_name, producer) {
      try {
        return await producer(plainJob());
      } catch (error) {
        services.model.musicalError(errorMessage(error));
        return false;
      }
    },
    downloadBlob: async (file, name) => saveFile(file, name),
  },
  launch: {
    skipRestore: no,
    run: notDone,
    cancel: nothing,
    open: nothing,
    inspect: () => ({ phase: "idle" }),
    specs: [],
  },
  performance: { start: missing, stop: missing, reset: missing, snapshot: () => null, exportReport: missing },
  lesson: { start: missing },
};

const provided = new Set<string>();

/** Hands in operations of a subsystem, each of them once. */
export function provide<Name extends keyof Services>(name: Name, operations: Partial<Services[Name]>): void {
  const keys = Object.keys(operations).map((operation) => `${name}.${operation}`);
  const twice = keys.find((key) => provided.has(key));
  if (twice) throw new Error(`Provided twice: ${twice}`);
  for (const key of keys) provided.add(key);
  Object.assign(services[name], operations);
}

/** The text alone, so that new tunes, templates and ABC files open without a library. */
function replaceText(project: ProjectDocument, _id?: number, options: LoadOptions = {}): boolean {
  const { editor } = documentState;
  if (!editor) return false;
  services.transport.stopAudio();
  Velmora.session += 1;
  Velmora.loading = true;
  try {
    editor.setValue(project.abc, "+load");
  } finally {
    Velmora.loading = false;
  }
  Velmora.tuneIndex = project.tuneIndex ?? 0;
  Velmora.tempoOverride = undefined;
  Velmora.dirty = options.clean === false;
  services.model.invalidateMusic();
  services.model.renderCurrentView();
  return true;
}

function plainJob(): ExportJob {
  return {
    signal: new AbortController().signal,
    check: nothing,
    report: nothing,
    yield: () => new Promise((resolve) => setTimeout(resolve, 0)),
    requireReview: nothing,
    ready: false,
  };
}

/** Gives the file to the browser, which saves it or asks where to. */
export function saveFile(file: Blob, name: string): boolean {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(file);
  link.download = safeFilename(name);
  link.click();
  // The browser reads the file after the click has returned.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
  return true;
}
