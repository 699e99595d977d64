/** Writes music that didn't come as ABC: every pitch, onset and length exactly, in the notation that it brings or gets. */
import { Refusal } from "../../languages/refusal";
import { measured } from "../../measured";
import { LIMITS } from "../limits";
import { type MidiSource, midiNotesToModel } from "../midi-model";
import type { NotatedModel } from "../model-types";
import type { WriterOptions } from "./header";
import { notatePerformance } from "./performance";
import { writeScore } from "./score/score";

/** Fails with a sentence for the user where the music can't be written whole. */
export const serializeModelToABC = measured(
  "model",
  "serializeModelToABC",
  (model: NotatedModel, options: WriterOptions = {}): string => {
    if (model.notes.length > LIMITS.maxNotes) throw new Refusal("Too many notes for transcription");
    const score = model.notationMeasures ? model : notatePerformance(model, options);
    return `${writeScore(score, options).join("\n")}\n`;
  },
);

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
