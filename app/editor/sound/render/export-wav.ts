/** Saves the selected music, or a passage of it, as a WAV file. */
import { selectedModel, selectedTitle } from "../../editing";
import { safeFilename } from "../../model/text";
import { type ExportJob, Refusal, reportModelDiagnostics, services } from "../../platform";
import { settleSource } from "../../shell";
import { type LoopRange, transport } from "../../state/transport";
import { audioBufferToWavAsync } from "../wav";
import { renderModelAudio } from "./offline";

export interface WrittenWav {
  /** Size of the file. */
  bytes: number;
  frames: number;
  sampleRate: number;
}

/** Without a job it opens one, and answers false when that fails or is cancelled. */
export async function exportWAV(): Promise<WrittenWav | false>;
export async function exportWAV(job: ExportJob, range?: LoopRange): Promise<WrittenWav>;
export async function exportWAV(job?: ExportJob, range?: LoopRange): Promise<WrittenWav | false> {
  const { exports, files } = services;
  if (!job) return files.run(() => exports.exportJob("audio.wav", (opened) => exportWAV(opened, range)));

  services.transport.stopAudio();
  settleSource();
  job.report("analysis");
  await job.yield();
  const model = selectedModel();
  reportModelDiagnostics(model);
  if (model.notes.length === 0) throw new Refusal("No notes to render");
  const sound = await renderModelAudio(model, { tempo: transport.currentTempo, job, range });
  const file = await audioBufferToWavAsync(sound, job);
  job.check();
  void exports.downloadBlob(file, safeFilename(selectedTitle(), range ? "-loop.wav" : ".wav"), job);
  const { first, last } = sound.r7ExportRange ?? { first: 0, last: sound.length };
  return { bytes: file.size, frames: last - first, sampleRate: sound.sampleRate };
}
