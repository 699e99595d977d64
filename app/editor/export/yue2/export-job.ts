/** Converts the current tune: for a preview, or as a file that leaves once its report was read. */
import { documentText, getABCModel, shownTitle } from "../../editing";
import { safeFilename } from "../../model/text";
import { type ExportJob, services } from "../../platform";
import { ABCLoop, stopAudio } from "../../sound";
import { Velmora } from "../../state/velmora";
import { downloadBlob, exportJob } from "../maintenance";
import { type Conversion, type ConversionJob, type ConversionReport, prepare } from "./convert";
import { ConversionFailure, fail } from "./dialect";
import { errorText, label, text } from "./labels";
import { reportNode } from "./report";

/** Those of the conversion, and whether only the A/B passage is wanted. */
export type ExportOptions = Readonly<Record<string, unknown>>;

let lastReport: ConversionReport | undefined;

/** Of the last job that came as far as its review. */
export const lastConversionReport = (): ConversionReport | undefined => lastReport;

/** The text that a conversion was made from. */
export interface Snapshot {
  readonly abc: string;
  readonly index: number;
}

export const currentSource = (): Snapshot => ({ abc: documentText(), index: Velmora.tuneIndex });

export function isCurrent({ abc, index }: Snapshot): boolean {
  return index === Velmora.tuneIndex && abc === documentText();
}

export async function preview(options: ExportOptions, job?: ConversionJob): Promise<Conversion> {
  try {
    return await convertTune(options, job);
  } catch (error) {
    throw withText(error);
  }
}

async function convertTune({ loop, ...options }: ExportOptions, job?: ConversionJob): Promise<Conversion> {
  const model = getABCModel();
  if (!loop) return prepare(model, options, job);
  const { startBeat, endBeat } = ABCLoop.bounds(model, true) ?? fail("range");
  return prepare(model, { ...options, range: { startBeat, endBeat } }, job);
}

/** Keeps the code, which programs read. */
function withText(error: unknown): unknown {
  if (error instanceof ConversionFailure) error.message = errorText(error);
  return error;
}

/** False when the job ends without a file. */
export function start(options: ExportOptions): Promise<ConversionReport | false> {
  lastReport = undefined;
  return services.files.run(() => exportJob("score-yue2.abc", (job) => write(options, job)));
}

async function write(options: ExportOptions, job: ExportJob): Promise<ConversionReport> {
  job.report("analysis");
  await job.yield();
  stopAudio();
  const source = currentSource();
  const { abc, report } = await preview(options, job);
  job.check();
  if (!isCurrent(source)) throw new Error(text("sourceChanged"));
  lastReport = report;
  job.requireReview(reportNode(report), label("span", "review"));
  const file = new Blob([abc], { type: "text/vnd.abc;charset=utf-8" });
  void downloadBlob(file, safeFilename(shownTitle(), "-yue2.abc"), job);
  return report;
}
