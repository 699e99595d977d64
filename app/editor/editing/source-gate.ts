/**
 * The one gate for musical edits. A new text is modelled and compared with the music before it; only then does it
 * reach the editor, together with the settings that belong to the edit. A refused edit changes nothing.
 */

import { measured } from "../measured";
import { withFirstBar } from "../model/first-bar";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import type { EditableModel, MusicModel } from "../model/model-types";
import { type EditPlan, planGraphicalEdit } from "../model/planner/plan";
import { validateABCText } from "../model/tune-source";
import { type EnglishText, services } from "../platform";
import type { Annotation } from "../state/annotations";
import type { ImportedFile } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { numberTracks } from "./cursors";
import { markProjectDirty, renderCurrentView } from "./document-commands";
import { musicalError } from "./musical-error";
import { formerPlaces } from "./musicians";
import { documentText, getABCModel, invalidateMusic, isModelOf, keepModel, replaceText } from "./open-music";
import { chooseTempo, syncTempoFromABC } from "./tempo";

const UNFAITHFUL: EnglishText = "musical postcondition failed. No source data was changed.";

/** What an edit changes beside the text. A key counts when it is there, whatever its value. */
export interface TransactionMetadata {
  originalAsset?: ImportedFile | undefined;
  cleanupInfo?: unknown;
  /** Without it the annotations follow their notes. */
  annos?: readonly Annotation[];
  /** Written like what somebody types, so the annotations follow the letters of their notes instead of the beats. */
  isFreeText?: boolean;
  /** Voices get other names, but keep their places. */
  keepsPlaces?: boolean;
  prSelectedTrack?: number;
  tkCursorTrack?: number;
  /** Without it a tempo chosen for practice lasts while the written one is the same. */
  tempoOverride?: number | undefined;
}

type Compared<Result> = (before: MusicModel, after: MusicModel) => Result;

/**
 * `candidate` is the whole new text. Fails with a sentence for the user when it isn't valid, has no model, or `verify`
 * says no; `label` names the edit there. `prepared` is its model, if the caller has built it already.
 */
export function commitSourceTransaction(
  candidate: string,
  label: string,
  verify?: Compared<boolean>,
  metadata: TransactionMetadata | Compared<TransactionMetadata> = {},
  prepared?: MusicModel,
): true {
  const { library, score } = services;
  Velmora.lastError = undefined;
  const old = documentText();
  // The editor keeps plain line feeds, and the model's places must be those of the editor's text.
  const text = candidate.replace(/\r\n?/g, "\n");
  if (text === old) return true;

  validateABCText(text);
  const isCompared = verify !== undefined || typeof metadata === "function";
  const before = modelBefore(isCompared);
  const tuneIndex = score.shownTuneIn(text);
  const after = isModelOf(prepared, text, tuneIndex) ? prepared : buildABCModel(text, tuneIndex);
  if (before && verify?.(before, after) === false) {
    throw new Error(`${label}: ${UNFAITHFUL}`);
  }
  const settings = typeof metadata !== "function" ? metadata : before ? metadata(before, after) : {};

  services.transport.stopAudio();
  library.recordProjectHistory();
  // Where the old text had no music, the annotations keep to their characters.
  const musicBefore = before ?? { ...after, abc: old, notes: [], tracks: [] };
  const formerTracks = formerPlaces(musicBefore, after, settings.keepsPlaces);
  if (!("annos" in settings || settings.isFreeText))
    score.remapAnnotationAnchors(musicBefore, after, formerTracks);
  keepModel(after);
  replaceText(text, settings.isFreeText ? "program" : "edit");
  selectABC();
  numberTracks(after);
  applySettings(settings);
  invalidateMusic();
  if ("tempoOverride" in settings) chooseTempo(settings.tempoOverride);
  else syncTempoFromABC({ edited: true });
  markProjectDirty();
  library.recordProjectHistory();
  renderCurrentView();
  return true;
}

/** A text without a model can still be replaced, as long as nobody has to compare. */
function modelBefore(isCompared: boolean): MusicModel | undefined {
  try {
    return getABCModel();
  } catch (error) {
    if (isCompared) throw error;
    return undefined;
  }
}

function applySettings(settings: TransactionMetadata): void {
  if ("originalAsset" in settings) Velmora.originalAsset = settings.originalAsset;
  if ("cleanupInfo" in settings) Velmora.cleanupInfo = settings.cleanupInfo;
  if (settings.annos) services.score.replaceAnnotations(settings.annos);
  if (settings.prSelectedTrack !== undefined) pianoRoll.prSelectedTrack = settings.prSelectedTrack;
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
  const model = withFirstBar(getABCModel());
  return planGraphicalEdit(data, { abc: model.abc ?? "", tuneIndex: Velmora.tuneIndex, model });
}

/**
 * Writes what the piano roll or the tracker has changed in its copy. An edit of ABC is done when this returns; the
 * promise waits for the question that an edit of a working MIDI may ask.
 */
export const commitPREdit = measured("editing", "commitPREdit", async (): Promise<boolean> => {
  const { prData } = pianoRoll;
  if (!prData) return false;
  try {
    if (prData.source === "midi") return await services.imports.commitMidiEdit(prData);
    const { candidate, check, after } = graphicalABCChanges(prData);
    return commitSourceTransaction(candidate, "Graphical edit", check, {}, after);
  } catch (error) {
    // The views let go of the edited copy and show the music as it is.
    invalidateMusic();
    renderCurrentView();
    return musicalError(error);
  }
});
