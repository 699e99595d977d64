/**
 * The one gate for musical edits. A new text is modelled and compared with the music before it; only then does it
 * reach the editor, together with the settings that belong to the edit. A refused edit changes nothing.
 */

import { measured } from "../measured";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import type { EditableModel, MusicModel } from "../model/model-types";
import { type EditPlan, planGraphicalEdit } from "../model/planner/plan";
import { validateABCText } from "../model/tune-source";
import { services } from "../platform";
import type { Annotation } from "../state/annotations";
import { documentState, type ImportedFile } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { transport, type VoiceState } from "../state/transport";
import { Velmora } from "../state/velmora";
import { invalidateMusic, markProjectDirty, renderCurrentView } from "./document-commands";
import { isCurrentModel, modelOfText, syncTempoFromABC } from "./model-cache";
import { musicalError } from "./musical-error";

/** What the gate asks of the page. */
export interface GatePage {
  text(): string;
  /** One change that the user can undo. */
  replaceText(text: string): void;
  stopAudio(): void;
  recordProjectHistory(): void;
  remapAnnotationAnchors(before: MusicModel, after: MusicModel): void;
  replaceAnnotations(annotations: readonly Annotation[]): void;
  renderCurrentView(): void;
  commitMidiEdit(data: EditableModel): Promise<boolean>;
}

/** What an edit changes beside the text. A key counts when it is there, whatever its value. */
export interface TransactionMetadata {
  originalAsset?: ImportedFile | undefined;
  cleanupInfo?: unknown;
  /** Without it the annotations follow their notes. */
  annos?: readonly Annotation[];
  voiceStates?: Record<string, VoiceState>;
  prTrackVisibility?: Record<string, boolean>;
  prSelectedTrack?: number | undefined;
  tkCursorTrack?: number;
  /** Without it a tempo chosen for practice lasts while the written one is the same. */
  tempoOverride?: number | undefined;
}

type Compared<Result> = (before: MusicModel, after: MusicModel) => Result;

let page: GatePage | undefined;

/** Called once, when the page has its code pane. */
export function openSourceGate(gatePage: GatePage): void {
  page = gatePage;
}

/** The gate's view of the running page. */
export function livePage(): GatePage {
  const { score, library, imports } = services;
  return {
    text: () => documentState.editor?.getValue() ?? "",
    replaceText: (text) => documentState.editor?.setValue(text, "+musical-edit"),
    stopAudio: () => services.transport.stopAudio(),
    recordProjectHistory: () => library.recordProjectHistory(),
    remapAnnotationAnchors: (before, after) => score.remapAnnotationAnchors(before, after),
    replaceAnnotations: (list) => score.replaceAnnotations(list),
    renderCurrentView,
    commitMidiEdit: (data) => imports.commitMidiEdit(data),
  };
}

function openPage(): GatePage {
  if (!page) throw new Error("The page hasn't started yet");
  return page;
}

/**
 * `candidate` is the whole new text. Fails with a sentence for the user when it isn't valid, has no model, or `verify`
 * says no; `label` names the edit there. `prepared` are models that the caller has built already.
 */
export function commitSourceTransaction(
  candidate: string,
  label: string,
  verify?: Compared<boolean>,
  metadata: TransactionMetadata | Compared<TransactionMetadata> = {},
  prepared: { before?: MusicModel; after?: MusicModel } = {},
): true {
  const gate = openPage();
  Velmora.lastError = undefined;
  const old = gate.text();
  // The editor keeps plain line feeds, and the model's places must be those of the editor's text.
  const text = candidate.replace(/\r\n?/g, "\n");
  if (text === old) return true;

  validateABCText(text);
  const isCompared = verify !== undefined || typeof metadata === "function";
  const before = isCurrentModel(prepared.before, old) ? prepared.before : modelBefore(old, isCompared);
  const after = isCurrentModel(prepared.after, text)
    ? prepared.after
    : buildABCModel(text, Velmora.tuneIndex);
  if (before && verify?.(before, after) === false) {
    throw new Error(`${label}: musical postcondition failed. No source data was changed.`);
  }
  const settings = typeof metadata !== "function" ? metadata : before ? metadata(before, after) : {};

  gate.stopAudio();
  gate.recordProjectHistory();
  // Where the old text had no music, the annotations keep to their characters.
  const musicBefore = before ?? { ...after, abc: old, notes: [], tracks: [] };
  if (!("annos" in settings)) gate.remapAnnotationAnchors(musicBefore, after);
  Velmora.loading = true;
  try {
    gate.replaceText(text);
  } finally {
    Velmora.loading = false;
  }
  applySettings(gate, settings);
  Velmora.revision += 1;
  selectABC();
  invalidateMusic();
  Velmora.cache = after;
  syncTempoFromABC({ edited: !("tempoOverride" in settings) });
  markProjectDirty();
  gate.recordProjectHistory();
  gate.renderCurrentView();
  return true;
}

/** A text without a model can still be replaced, as long as nobody has to compare. */
function modelBefore(abc: string, isCompared: boolean): MusicModel | undefined {
  try {
    return modelOfText(abc);
  } catch (error) {
    if (isCompared) throw error;
    return undefined;
  }
}

function applySettings(gate: GatePage, settings: TransactionMetadata): void {
  if ("originalAsset" in settings) Velmora.originalAsset = settings.originalAsset;
  if ("cleanupInfo" in settings) Velmora.cleanupInfo = settings.cleanupInfo;
  if (settings.annos) gate.replaceAnnotations(settings.annos);
  if (settings.voiceStates) transport.voiceStates = settings.voiceStates;
  if (settings.prTrackVisibility) pianoRoll.prTrackVisibility = settings.prTrackVisibility;
  if ("prSelectedTrack" in settings) pianoRoll.prSelectedTrack = settings.prSelectedTrack;
  if ("tempoOverride" in settings) Velmora.tempoOverride = settings.tempoOverride;
  if (settings.tkCursorTrack !== undefined) tracker.tkCursorTrack = settings.tkCursorTrack;
}

/** The text plays from now on. It no longer is the transcription of a working MIDI. */
function selectABC(): void {
  if (transport.midiSource) Velmora.abcDetached = true;
  if (transport.playbackSource === "abc") return;
  transport.playbackSource = "abc";
  services.transport.updateSrcBadge("abc");
}

/** Plans what an edited copy of the music changes in the text. Fails, and changes nothing, when it can't be written. */
export function graphicalABCChanges(data: EditableModel): EditPlan {
  const abc = openPage().text();
  return planGraphicalEdit(data, { abc, tuneIndex: Velmora.tuneIndex, model: modelOfText(abc) });
}

/**
 * Writes what the piano roll or the tracker has changed in its copy. An edit of ABC is done when this returns; the
 * promise waits for the question that an edit of a working MIDI may ask.
 */
export const commitPREdit = measured("editing", "commitPREdit", async (): Promise<boolean> => {
  const { prData } = pianoRoll;
  if (!prData) return false;
  try {
    if (prData.source === "midi") return await openPage().commitMidiEdit(prData);
    const { candidate, check, before, after } = graphicalABCChanges(prData);
    return commitSourceTransaction(candidate, "Graphical edit", check, {}, { before, after });
  } catch (error) {
    // The views let go of the edited copy and show the music as it is.
    invalidateMusic();
    openPage().renderCurrentView();
    return musicalError(error);
  }
});
