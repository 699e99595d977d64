/** Writes music that didn't come as ABC: every pitch, onset and length exactly, in the notation that it brings or gets. */
import { Refusal } from "../../languages/refusal";
import { measured } from "../../measured";
import { LIMITS } from "../limits";
import { type MidiSource, midiNotesToModel } from "../midi-model";
import type { NotatedModel } from "../model-types";
import type { WriterOptions } from "./header";
import { notatePerformance } from "./performance";
import { writeScore } from "./score/score";

export interface WrittenMusic {
  abc: string;
  /** For each voice, from `V:1` on, the index of its track in the model. */
  voiceTracks: number[];
}

/** Fails with a sentence for the user where the music can't be written whole. */
export const writeModel = measured(
  "model",
  "serializeModelToABC",
  (model: NotatedModel, options: WriterOptions = {}): WrittenMusic => {
    if (model.notes.length > LIMITS.maxNotes) throw new Refusal("Too many notes for transcription");
    const score = model.notationMeasures ? model : notatePerformance(model, options);
    const { lines, tracks } = writeScore(score, options);
    return {
      abc: `${lines.join("\n")}\n`,
      voiceTracks: tracks.map(({ index, origin = index }) => origin),
    };
  },
);

export const serializeModelToABC = (model: NotatedModel, options?: WriterOptions): string =>
  writeModel(model, options).abc;

/** Told in the text of what a MIDI file was written as. */
export const MIDI_SOURCE_LABEL =
  "MIDI transcription: original bytes retained in the project. Durations are not quantized.";

/** Writes a MIDI file as ABC. The second argument has no effect. */
export function generateVisualABCAdvanced(
  midi: MidiSource,
  _unused: unknown,
  trackConfigs?: WriterOptions["trackConfigs"],
): string {
  return serializeModelToABC(midiNotesToModel(midi), {
    ...(trackConfigs && { trackConfigs }),
    preserveVelocity: true,
    sourceLabel: MIDI_SOURCE_LABEL,
  });
}
