/** The instruments of a lesson: the editor's sampled voices with the samples that the lesson carries. */
import { type BankNote, prewarm, SynthGraph, withSampleVoices } from "../../sound/portable/index";
import { loadLessonBank } from "../bank-subset";
import type { BankSubset, LessonData } from "../types";

const LessonSynth = withSampleVoices(SynthGraph);
export type LessonSynth = InstanceType<typeof LessonSynth>;

/** Throws when the samples are damaged. */
function create(
  context: AudioContext,
  subset: BankSubset,
  output: AudioNode,
  { reverb, chorus }: LessonData["soundSettings"] = {},
): LessonSynth {
  const bank = loadLessonBank(subset);
  const synth = new LessonSynth(context, { output });
  synth.bank = bank;
  synth.setSound({ volume: 1, reverb: reverb ?? 0.18, chorus: chorus ?? 0.12 }, false);
  return synth;
}

export const LessonSound = Object.freeze({
  create,
  /** Makes the samples of the notes, so that none is late. */
  prewarm: async ({ bank, ctx }: LessonSynth, notes: readonly BankNote[]): Promise<boolean> =>
    bank !== undefined && prewarm(bank, ctx, notes),
});
