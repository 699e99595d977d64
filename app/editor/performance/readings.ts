/** What the recorder reads of the rest of the page: settings and counts, never music, names or addresses. */
import { knownABCModel } from "../editing";
import { ABCEfficiency, efficiencyProfileDelta } from "../grids";
import { midiImportState } from "../import";
import { appFrameWindow, interfaceZoomState, localizationState, viewWindows } from "../platform";
import { SampledGMSynth } from "../sound";
import { documentState } from "../state/document";
import { panels, workspaceState } from "../state/panels";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import type { ElementCounts, PageContext } from "./capture";
import type { PageReadings } from "./recorder";

/**
 * Each reading is a function, so the recorder gets the state of the moment it asks.
 * `openDocuments` is a constant declared further down, so nothing here may call it while the
 * module is still loading.
 */
export const pageReadings: PageReadings = {
  browser: () => navigator.userAgent,
  isVisible: () => openDocuments().some(({ hidden }) => !hidden),
  frameOwner: appFrameWindow,
  context,
  countElements,
  // The closure keeps the counts from the start of the capture. The recorder may call it
  // repeatedly for snapshots, and each result is measured from that same start.
  countPresentation() {
    const before = ABCEfficiency.inspect();
    return () => efficiencyProfileDelta(before, ABCEfficiency.inspect());
  },
  // The recorder compares this record and the next by identity: another object means a new
  // operation, while a changed field in the same object goes unnoticed.
  lastImport: () => midiImportState.last,
  lastPlayback: () => Velmora.playbackStats,
  scheduler(synth) {
    if (!(synth instanceof SampledGMSynth)) return undefined;
    const { stats, playing, ctx, lookahead, _lastSchedulerAt: last } = synth;
    const { scheduledNotes, discardedLateNotes } = stats;
    // The audio clock runs in seconds: a last pass at 12.05 and a current time of 12.08 give a gap
    // of 30 ms. Without playback or an earlier pass there is no gap to tell, hence 0. The test is
    // against null because 0 is a valid time.
    const gapMs = playing && last !== null ? 1000 * (ctx.currentTime - last) : 0;
    return { scheduledNotes, discardedLateNotes, gapMs, lookaheadMs: 1000 * lookahead };
  },
};

/** A view window that was closed is registered a little longer. */
const openDocuments = () =>
  [...viewWindows.documents].filter(({ defaultView }) => defaultView?.closed === false);

/**
 * The recorder compares contexts as JSON text and stores each change in a bounded list, so a field
 * that altered constantly would add an entry at every look.
 */
function context(): PageContext {
  // Without a known model, notes and voices are reported as 0, just as for empty music.
  const music = knownABCModel();
  return {
    layout: workspaceState.layout,
    view: panels.viewMode,
    source: transport.playbackSource,
    theme: document.body.dataset.m16Theme ?? "vintage",
    language: localizationState.language,
    zoom: interfaceZoomState.percent,
    width: innerWidth,
    height: innerHeight,
    windows: viewWindows.entries.size,
    notes: music?.notes.length ?? 0,
    economy: ABCEfficiency.isEconomy(),
    voices: music?.tracks.length ?? 0,
    abcLines: documentState.editor?.lineCount() ?? 0,
    playing: transport.isPlaying,
    preparing: transport.transportPreparing,
  };
}

function countElements(): ElementCounts {
  const documents = openDocuments();
  // Adds up one count over the list of documents taken above, so that the figures cover the same
  // windows.
  const sum = (count: (document: Document) => number) =>
    documents.reduce((total, document) => total + count(document), 0);
  return {
    elements: sum(({ body }) => body.getElementsByTagName("*").length),
    scoreElements: sum((page) => page.getElementById("score-surface")?.getElementsByTagName("*").length ?? 0),
    trackerRows: sum((page) => page.getElementById("tk-inner")?.childElementCount ?? 0),
    editorLines: documentState.editor?.drawnLineCount() ?? 0,
  };
}
