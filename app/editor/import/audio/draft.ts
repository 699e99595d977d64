/** What the engines are given to work with, and what they make of a recording. */
import { Refusal } from "../../languages/refusal";
import { isRecord } from "../../model/checks";
import type { MusicModel } from "../../model/model-types";
import { validateABCText } from "../../model/tune-source";
import { hydrateImportedModel } from "../midi/job";
import { runWorker } from "../worker/run-worker";
import { musicWorkerSource } from "../worker/source";
import type { AudioAnalysis } from "./analysis";

/** Each is also the key of the text that tells of it. */
export type AudioStage = "decoding" | "analyzing" | "checking";

export interface AudioJob {
  readonly id: number;
  /** Fires when the analysis was given up. */
  readonly signal: AbortSignal;
  /** To be called after every wait: throws when the analysis was given up, or when the project has changed. */
  check(): void;
  report(stage: AudioStage, percent: number): void;
}

export interface AudioDraft {
  abc: string;
  /** The working MIDI in its stored form. */
  midi?: object;
  abcModel: MusicModel;
  /** The project keeps it. */
  analysis: AudioAnalysis;
  /** How many were heard. */
  notes: number;
}

const DEADLINE_MS = 60_000;

export interface Work {
  /** Text of the worker's script. */
  script: string;
  message: unknown;
  /** Buffers of the message that move to the worker. */
  transfer?: Transferable[];
  onProgress?(percent: number): void;
}

type WorkerMessage<Result> =
  { type: "progress"; percent: number } | { type: "error"; message: string } | ({ type: "result" } & Result);

const isMessage = <Result>(message: unknown): message is WorkerMessage<Result> => isRecord(message);

export function runForJob<Result extends object>(
  job: AudioJob,
  { script, message, transfer = [], onProgress }: Work,
): Promise<Result> {
  return runWorker<Result>({
    script,
    message,
    transfer,
    deadline: DEADLINE_MS,
    signal: job.signal,
    failures: {
      failed: "Worker failure",
      unreadable: "Worker failure",
      late: "Analysis deadline exceeded",
    },
    read(answer) {
      if (!isMessage<Result>(answer)) return undefined;
      if (answer.type === "error") throw new Error(answer.message);
      if (answer.type === "result") return answer;
      onProgress?.(answer.percent);
      return undefined;
    },
  });
}

/** The model of a draft's first tune. Throws a sentence for the user. */
export async function validateAudioABC(abc: string, job: AudioJob): Promise<MusicModel> {
  validateABCText(abc);
  const { model } = await runForJob<{ model: MusicModel }>(job, {
    script: musicWorkerSource(),
    message: { id: job.id, abc },
  });
  if (model.notes.length === 0) throw new Refusal("No notes in the draft");
  return hydrateImportedModel(model);
}
