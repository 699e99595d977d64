/** What conversions take from the page: how its music is to sound, and its sound engine. */
import { selectedModel, voiceStates } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { type ExportJob, reportModelDiagnostics } from "../../platform";
import { settleSource } from "../../shell";
import { ABCGM, drumsAreOn, mixFor, renderModelAudio, stopAudio } from "../../sound";
import { scoreLayoutState } from "../../state/score-layout";
import { transport } from "../../state/transport";
import type { MusicOptions, SoundEngine } from "./types";

export const pageSound: SoundEngine = {
  settings: ABCGM.settings,
  ready: ABCGM.ready,
  soundModel: ABCGM.soundModel,
  tailFor: ABCGM.tailFor,
  render: renderModelAudio,
};

/** The selected music, with nothing playing. `stage` is shown while it is read. */
export async function musicToExport(job: ExportJob, stage: string): Promise<MusicModel> {
  stopAudio();
  settleSource();
  job.report(stage);
  await job.yield();
  const model = selectedModel();
  reportModelDiagnostics(model);
  return model;
}

/** What the caller left out, as the page has it now. The page may change while a conversion runs. */
export function musicOptions(model: MusicModel, given: Partial<MusicOptions> = {}): MusicOptions {
  return {
    tempo: given.tempo ?? transport.currentTempo,
    mix: given.mix ?? structuredClone(mixFor(model, voiceStates())),
    includeDrums: given.includeDrums ?? drumsAreOn(),
    swing: given.swing ?? scoreLayoutState.renderOptions.swing,
  };
}
