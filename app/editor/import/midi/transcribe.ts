/** From the bytes of a MIDI file to everything that the editor opens: its text, and the models of text and file. */
import type { EnglishText } from "../../languages/translations";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { midiNotesToModel } from "../../model/midi-model";
import type { MusicModel } from "../../model/model-types";
import { MIDI_SOURCE_LABEL, writeModel } from "../../model/writer/serialize";
import type { CleanupInfo } from "../../state/imports";
import { cleanupImportedMidi, type TrackConfigs } from "./prune-tracks";
import { readMidi } from "./read";

export interface TranscriptionRequest {
  bytes: Uint8Array;
  configs: TrackConfigs;
  title: string;
}

export interface Transcription {
  abc: string;
  /** Without the operations of its tunes, which no message carries. */
  abcModel: MusicModel;
  /** The file without empty tracks, in its stored form. */
  midiJSON: object;
  midiModel: MusicModel;
  /** For each voice of the text the number of its track. */
  voiceTracks: readonly number[];
  cleanupInfo: CleanupInfo;
  metrics: TranscriptionMetrics;
}

export interface TranscriptionMetrics {
  workerMs: number;
  notes: number;
  voices: number;
  characters: number;
}

export type ReportProgress = (stage: EnglishText, percent: number) => void;

/** Percent at which the text begins to be written, and at which it is complete. */
const WRITING = { from: 20, to: 70 };

/** Throws a sentence for the user. */
export function transcribeMidi(
  { bytes, configs, title }: TranscriptionRequest,
  onProgress: ReportProgress = () => {},
): Transcription {
  const began = performance.now();
  onProgress("Preparing tracks", 10);
  const { midi, configs: trackConfigs, removed } = cleanupImportedMidi(readMidi(bytes), configs);
  for (const [index, track] of midi.tracks.entries()) track.handsSplit = trackConfigs[index]?.handsSplit;
  const midiModel = midiNotesToModel(midi);

  let told = 0;
  const { abc, voiceTracks } = writeModel(midiModel, {
    title: title || midiModel.title,
    trackConfigs,
    preserveVelocity: true,
    sourceLabel: MIDI_SOURCE_LABEL,
    onProgress(voice, total) {
      const percent = WRITING.from + Math.floor((voice / total) * (WRITING.to - WRITING.from));
      if (percent > told) onProgress("Transcribing MIDI", percent);
      told = percent;
    },
  });

  onProgress("Checking ABC", 75);
  const abcModel = detachParserMethods(buildABCModel(abc, 0));
  const metrics = {
    workerMs: performance.now() - began,
    notes: midiModel.notes.length,
    voices: voiceTracks.length,
    characters: abc.length,
  };
  return {
    abc,
    abcModel,
    midiJSON: midi.toJSON(),
    midiModel,
    voiceTracks,
    cleanupInfo: { removed },
    metrics,
  };
}

/** The same model, whose tunes have lost their operations. */
export function detachParserMethods(model: MusicModel): MusicModel {
  for (const tune of model.tunes ?? []) {
    for (const [name, value] of Object.entries(tune)) {
      if (typeof value === "function") Reflect.deleteProperty(tune, name);
    }
  }
  return model;
}
