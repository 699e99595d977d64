/** Options that only the document can allow. They are checked while the open one is still in place. */

import { documentText, getABCModel, getMidiPlaybackModel, midiToModel } from "../editing";
import { midiOfStored } from "../import";
import { Refusal } from "../languages/refusal";
import { buildABCModel } from "../model/from-abc/build-abc-model";
import type { MusicModel, Track } from "../model/model-types";
import { tuneSource } from "../model/tune-source";
import { ABCTablature, followVoiceKey, isGuitar, isTuning } from "../score";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import type { Prepared } from "./controller";
import { numberOption, type StartupOptions, textOption } from "./parse";

/** The music that the options will meet. */
interface Music {
  readonly abc: string;
  /**
   * Counts from zero, while the `tune` option counts from one; `checkedTune` converts between
   * them.
   */
  readonly tuneIndex: number;
  readonly source: "abc" | "midi" | undefined;
  readonly hasMidi: boolean;
  /** Models are built here, so only when an option depends on them. */
  written(tuneIndex: number): MusicModel;
  /**
   * Undefined when there is no MIDI to make a model from; `checkStart` then takes the duration as
   * 0.
   */
  played(): MusicModel | undefined;
}

/** Throws for the first option that can't be. A document comes back with its tune, its source and what was built. */
export function validateDocumentOptions(options: StartupOptions, prepared?: Prepared): Prepared | undefined {
  // Needs nothing of the document's music, so it comes before any model is built.
  checkTuning(options);
  const music = prepared ? preparedMusic(prepared) : openMusic();
  const tuneIndex = checkedTune(options, music);
  const source = checkedSource(options, music);
  const voice = textOption(options, "voice");
  const start = numberOption(options, "start") ?? 0;
  // A start of 0 needs no duration, so no model is built for it. When the source is "midi" but the
  // document has no MIDI, the start is measured against the text instead.
  const isTimedByMidi = start > 0 && source === "midi" && music.hasMidi;
  const isTimedByText = start > 0 && !isTimedByMidi;
  // A voice is looked up in the text's model even when MIDI plays, and in the tune just chosen:
  // `tune` 2 with a voice searches the tune at index 1. When neither a voice nor a start needs the
  // text, whatever was prepared is passed on and nothing is built.
  const preparedABC = voice || isTimedByText ? music.written(tuneIndex) : prepared?.preparedABC;
  const preparedMidi = isTimedByMidi ? music.played() : prepared?.preparedMidi;
  if (voice && !preparedABC?.tracks.some((track) => isVoiceNamed(track, voice))) {
    throw new Refusal("Unknown follow voice", voice);
  }
  checkStart(start, isTimedByMidi ? preparedMidi : preparedABC);
  // For the open document this is a check alone, so there is nothing to hand back.
  if (!prepared) return undefined;
  // A copy, so the caller's prepared project keeps its own tune and source.
  const project = { ...prepared.project, tuneIndex, playbackSource: source };
  return { ...prepared, project, preparedABC, preparedMidi };
}

function preparedMusic({ project, preparedABC, preparedMidi }: Prepared): Music {
  const { abc, tuneIndex = 0, playbackSource: source, midi } = project;
  return {
    abc,
    tuneIndex,
    source,
    hasMidi: Boolean(midi),
    // A prepared model serves only for its own tune; any other index is built from the text.
    written: (index) => (preparedABC?.index === index ? preparedABC : buildABCModel(abc, index)),
    played() {
      const stored = midiOfStored(midi);
      return preparedMidi ?? (stored && midiToModel(stored));
    },
  };
}

function openMusic(): Music {
  const abc = documentText();
  const { tuneIndex } = Velmora;
  return {
    abc,
    tuneIndex,
    source: transport.playbackSource,
    hasMidi: transport.midiSource !== undefined,
    // Another tune is built beside the open one, so checking it doesn't select it.
    written: (index) => (index === tuneIndex ? getABCModel() : buildABCModel(abc, index)),
    played: getMidiPlaybackModel,
  };
}

function checkTuning(options: StartupOptions): void {
  const tuning = textOption(options, "tab-tuning");
  // The tuning must fit the instrument it will be used with: the one in the same options, or else
  // the one now set.
  const instrument = textOption(options, "tab-instrument") ?? ABCTablature.inspect().instrument;
  if (tuning && !(isGuitar(instrument) && isTuning(tuning, instrument))) {
    throw new Refusal("Invalid tab-tuning");
  }
}

function checkedTune(options: StartupOptions, { abc, tuneIndex }: Music): number {
  const tune = numberOption(options, "tune");
  if (tune === undefined) return tuneIndex;
  const { length } = tuneSource(abc).book.tunes;
  // A text without tunes still accepts tune 1, since the limit is at least 1. With three tunes, 3
  // gives index 2 and 4 is refused.
  if (tune > Math.max(1, length)) throw new Refusal("Requested tune does not exist", tune);
  return tune - 1;
}

function checkedSource(options: StartupOptions, { source, hasMidi }: Music): "abc" | "midi" | undefined {
  const wanted = textOption(options, "source");
  // Only an explicit wish for MIDI is refused here; a source that the document brought along is
  // returned unchecked.
  if (wanted === "midi" && !hasMidi) {
    throw new Refusal("MIDI source requested, but this document has no working MIDI.");
  }
  return wanted === "abc" || wanted === "midi" ? wanted : source;
}

/** By what stands behind "V:", or by the name that projects keep. */
export function isVoiceNamed(track: Track, name: string): boolean {
  // Both comparisons are exact, so upper and lower case matter.
  return name === track.voiceId || name === followVoiceKey(track);
}

/** Source seconds. The start of an empty piece is none beyond its end. */
export function checkStart(start: number, model: Pick<MusicModel, "duration"> | undefined): void {
  // The end itself is already too late: with a duration of 8 seconds, 7.9 passes and 8 is refused.
  if (start > 0 && start >= (model?.duration ?? 0)) {
    throw new Refusal("Start position is beyond the document duration.");
  }
}
