/**
 * The open text and its music: the one way to write the text, and the models that are built from it and from the working
 * MIDI. A model is found by what it was built from, so nobody has to clear one or to rescue it.
 */
import { measured } from "../measured";
import { cloneModelForEdit } from "../model/editable-copy";
import { withFirstBar } from "../model/first-bar";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { withControllers } from "../model/midi-controllers";
import { type MidiSource, midiNotesToModel } from "../model/midi-model";
import type { EditableModel, MusicModel } from "../model/model-types";
import { openingTitle } from "../model/opening";
import { events } from "../platform";
import type { TextChange, Writer } from "../state/code-editor";
import { documentState } from "../state/document";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import type { WorkingMidi } from "../state/working-midi";
import { numberTracks } from "./cursors";

// ---------------------------------------------------------------- The text

/** The text of the open document; empty before the page has started. */
export function documentText(): string {
  return documentState.editor?.getValue() ?? "";
}

/** "edit" for a change of the open document, "load" for another document or state. */
export function replaceText(text: string, writer: Exclude<Writer, "user">): void {
  documentState.editor?.setValue(text, writer);
}

/** Tells of a change that the code pane reports. */
export function textChanged(changes: readonly TextChange[], writer: Writer): void {
  Velmora.revision += 1;
  events.sourceChanged.fire({ changes, writer });
}

// ---------------------------------------------------------------- The music of the text

/** The last two, the newer one first: an undo finds the music from before the last change. */
let abcModels: readonly MusicModel[] = [];

export const isModelOf = (
  model: MusicModel | undefined,
  abc: string,
  tuneIndex: number,
): model is MusicModel => model?.abc === abc && model.index === tuneIndex;

/** The current tune's model, if there is one already. */
export function knownABCModel(): MusicModel | undefined {
  const abc = documentText();
  return abcModels.find((model) => isModelOf(model, abc, Velmora.tuneIndex));
}

/** The last text that gave no music, and why: each view asks, and shouldn't have to wait for the same answer. */
let failure: { readonly abc: string; readonly tuneIndex: number; readonly error: unknown } | undefined;

/** The current tune's model. Fails where the text can't be modelled. */
export const getABCModel = measured("model", "getABCModel", (): MusicModel => {
  const model = knownABCModel() ?? buildCurrentModel();
  keepModel(model);
  return model;
});

function buildCurrentModel(): MusicModel {
  const abc = documentText();
  const { tuneIndex } = Velmora;
  if (failure?.abc === abc && failure.tuneIndex === tuneIndex) throw failure.error;
  try {
    return buildABCModel(abc, tuneIndex);
  } catch (error) {
    failure = { abc, tuneIndex, error };
    throw error;
  }
}

/** For whoever has built one already. */
export function keepModel(model: MusicModel): void {
  abcModels = withNewest(abcModels, model);
}

// ---------------------------------------------------------------- The music of the working MIDI

interface MidiMusic {
  readonly midi: WorkingMidi;
  readonly model: MusicModel;
}

/** As with those of the text. */
let midiModels: readonly MidiMusic[] = [];

export const midiToModel = measured(
  "model",
  "midiToModel",
  (midi: MidiSource): MusicModel => withControllers(midiNotesToModel(midi), midi),
);

const knownMidiMusic = () => midiModels.find(({ midi }) => midi === transport.midiSource);

/** The working MIDI as the player and the grids use it. */
export const getMidiPlaybackModel = measured("model", "getMidiPlaybackModel", (): MusicModel | undefined => {
  const { midiSource } = transport;
  if (!midiSource) return undefined;
  const music = knownMidiMusic() ?? { midi: midiSource, model: midiToModel(midiSource) };
  midiModels = withNewest(midiModels, music);
  return music.model;
});

/** For whoever has built one already. What an import has prepared lacks the controllers. */
export function keepMidiModel(midi: WorkingMidi, model: MusicModel): void {
  const music = { midi, model: model.gmControls ? model : withControllers(model, midi) };
  midiModels = withNewest(midiModels, music);
}

function withNewest<Music>(known: readonly Music[], newest: Music): readonly Music[] {
  return known[0] === newest ? known : [newest, ...known.filter((other) => other !== newest)].slice(0, 2);
}

// ---------------------------------------------------------------- What plays and what the grids show

/** Playback and the grids use the working MIDI instead of the ABC text. */
export function isMidiSelected(): boolean {
  return transport.playbackSource === "midi" && transport.midiSource !== undefined;
}

/** The music that plays and that the grids show. */
export function selectedModel(): MusicModel {
  const midi = isMidiSelected() ? getMidiPlaybackModel() : undefined;
  return midi ?? getABCModel();
}

/** The same as far as it is built. */
export function knownSelection(): MusicModel | undefined {
  return isMidiSelected() ? knownMidiMusic()?.model : knownABCModel();
}

/** The model that plays, else the selected one as far as it is built: this never builds any. */
export function knownModel(): MusicModel | undefined {
  const { isPlaying, midiSynth } = transport;
  return (isPlaying && midiSynth?.model) || knownSelection();
}

/** A new copy for the grids to change. With `forceAbc` it is one of the text, whatever they show. */
export const buildPianoRollData = measured(
  "model",
  "buildPianoRollData",
  (forceAbc?: boolean): EditableModel => {
    if (forceAbc) return cloneModelForEdit(withFirstBar(getABCModel()));
    const model = selectedModel();
    numberTracks(model);
    return cloneModelForEdit(model.source === "abc" ? withFirstBar(model) : model);
  },
);

/** The copy that piano roll and tracker show and change. */
export function editedCopy(): EditableModel {
  pianoRoll.prData ??= buildPianoRollData();
  return pianoRoll.prData;
}

/** After each change of text, tune or source, and after refused edits. Callers redraw. */
export function invalidateMusic(): void {
  pianoRoll.prData = undefined;
  tracker.tkData = undefined;
  tracker.tkSelectedNotes.clear();
  pianoRoll.prSelectedNotes.clear();
  events.musicChanged.fire();
}

/** Of the shown tune, as the score shows it; empty without one. */
export const shownTitle = (): string => openingTitle(documentText(), Velmora.tuneIndex);

/**
 * What files with the selected music are called; empty for a tune without a title. A MIDI file may only name its first
 * instrument, so its text counts.
 */
export function selectedTitle(): string {
  return isMidiSelected() ? openingTitle(documentText()) || selectedModel().title : shownTitle();
}
