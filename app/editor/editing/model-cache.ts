/** The models that the page works with: of the ABC text, kept until it changes, and of the working MIDI. */

import { measured } from "../measured";
import { cloneModelForEdit } from "../model/editable-copy";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { withControllers } from "../model/midi-controllers";
import { type MidiSource, midiNotesToModel } from "../model/midi-model";
import type { EditableModel, MusicModel } from "../model/model-types";
import { openingTempo } from "../model/opening-tempo";
import { tuneSource } from "../model/tune-source";
import { appElement, efficiencyText, events, log, services, showDiagnostics } from "../platform";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { musicalError } from "./musical-error";

/** The text of the open document; empty before the page has started. */
export function documentText(): string {
  return documentState.editor?.getValue() ?? "";
}

/** The current tune's model. Fails where the text can't be modelled. */
export const getABCModel = measured("model", "getABCModel", (): MusicModel => modelOfText(documentText()));

/** The same for a text that is known already. */
export function modelOfText(abc: string): MusicModel {
  const { cache } = Velmora;
  if (isCurrentModel(cache, abc)) return cache;
  const model = buildABCModel(abc, Velmora.tuneIndex);
  Velmora.cache = model;
  return model;
}

/** Was it built from this text and for the current tune? Beyond the book's end that is the last tune. */
export function isCurrentModel(model: MusicModel | undefined, abc: string): model is MusicModel {
  if (model?.abc !== abc) return false;
  const { tuneIndex } = Velmora;
  return model.index === tuneIndex || model.index === tuneSource(abc, tuneIndex).index;
}

export const midiToModel = measured(
  "model",
  "midiToModel",
  (midi: MidiSource): MusicModel => withControllers(midiNotesToModel(midi), midi),
);

/** Playback and the grids use the working MIDI instead of the ABC text. */
export function isMidiSelected(): boolean {
  return transport.playbackSource === "midi" && transport.midiSource !== undefined;
}

/** The music that plays and that the grids show. */
export function selectedModel(): MusicModel {
  const midi = isMidiSelected() ? services.score.getMidiPlaybackModel() : undefined;
  return midi ?? getABCModel();
}

/** A copy for the grids to change; also gives each track its visibility and selects one. */
export const buildPianoRollData = measured(
  "model",
  "buildPianoRollData",
  (forceAbc?: boolean): EditableModel => {
    const model = forceAbc ? getABCModel() : selectedModel();
    const { tracks } = model;
    for (const { index } of tracks) pianoRoll.prTrackVisibility[index] ??= true;
    if (!tracks.some(({ index }) => index === pianoRoll.prSelectedTrack)) {
      pianoRoll.prSelectedTrack = tracks[0]?.index;
    }
    return cloneModelForEdit(model);
  },
);

/** The written tempo when it was last read. */
let knownTempo: number | undefined;

/**
 * Takes over and shows the tempo. One chosen for practice lasts until an edit gives the music another one. Runs
 * at every key press, so it never builds a model of the text.
 */
export function syncTempoFromABC({ edited = false } = {}): void {
  try {
    const tempo = writtenTempo();
    if (edited && tempo !== (knownTempo ?? tempo)) Velmora.tempoOverride = undefined;
    knownTempo = tempo;
    transport.currentTempo = Velmora.tempoOverride ?? tempo;
  } catch {
    // Unfinished text has no tempo yet: the last one stays.
    return;
  }
  efficiencyText(appElement("bpm-display"), String(Math.round(transport.currentTempo * 100) / 100));
  events.tempo.fire();
}

function writtenTempo(): number {
  if (isMidiSelected()) return selectedModel().tempo;
  return Velmora.cache?.tempo ?? openingTempo(documentText(), Velmora.tuneIndex);
}

/** Shows what the current tune's model has to say about the text. */
export function sanitizeCurrentABC(): void {
  try {
    const { diagnostics } = getABCModel();
    showDiagnostics(diagnostics);
    log(
      `Validation only: no source text was changed. ${diagnostics.length} diagnostic(s).`,
      diagnostics.length > 0 ? "warn" : "ok",
    );
  } catch (error) {
    musicalError(error);
  }
}
