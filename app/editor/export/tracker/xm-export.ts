/** The export as an XM module: its modes, and the way from the selected music to the file. */
import { selectedTitle } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { safeFilename } from "../../model/text";
import { type ExportJob, services } from "../../platform";
import { transport } from "../../state/transport";
import { downloadBlob, exportJob } from "../maintenance";
import { ConversionError } from "./failure";
import { musicOptions, musicToExport, pageSound } from "./page-music";
import { type TechniqueOptions, xmTechniques } from "./techniques";
import { xmText } from "./texts/xm";
import type { MusicOptions } from "./types";
import { fail } from "./xm-format";
import { xmNative } from "./xm-native";
import { xmMix } from "./xm-rendered";
import { type XmReport, xmReview } from "./xm-review";

/**
 * One bundle for all modes, so that the functions in MODES can be called alike and whateverFits
 * can hand the same input to a second conversion.
 */
interface Conversion {
  readonly model: MusicModel;
  readonly music: MusicOptions;
  readonly techniques: TechniqueOptions;
  readonly job: ExportJob | undefined;
}

/** In the order of the dialog. */
const MODES = {
  simplified,
  auto: whateverFits,
  native: editable,
  rendered: mixed,
  techniques: arranged,
} as const;

export type XmMode = keyof typeof MODES;

/**
 * Object.hasOwn leaves out inherited names, so a text such as "toString" doesn't pass as a mode.
 */
const isMode = (mode: string): mode is XmMode => Object.hasOwn(MODES, mode);
export const XM_MODES: readonly XmMode[] = Object.keys(MODES).filter(isMode);

/** Behind the title, by what the report says of the module. */
const SUFFIXES = {
  simplified: "-simplified",
  native: "",
  rendered: "-rendered",
  techniques: "-tracker",
} as const;

/** Failures that say only that the music is too rich for the format. */
const TOO_MUCH: ReadonlySet<string> = new Set(["xmPolyphony", "xmInstruments", "xmPitchBend", "xmTuning"]);

function editable({ model, music, job }: Conversion) {
  return xmNative(model, music, pageSound, job);
}
function simplified({ model, music, job }: Conversion) {
  return xmNative(model, { ...music, simplified: true }, pageSound, job);
}
/**
 * The techniques given here are the caller's whole options, which may also hold a tempo or a mix.
 * The music is spread last, so its settled values win.
 */
function arranged({ model, music, techniques, job }: Conversion) {
  return xmTechniques(model, { ...techniques, ...music }, pageSound, job);
}
function mixed({ model, music, job }: Conversion) {
  return xmMix(model, music, pageSound, job);
}

/**
 * Tries the editable module first and mixes the music down only when that fails with one of the
 * TOO_MUCH codes. Any other error goes on to the caller.
 */
async function whateverFits(conversion: Conversion) {
  try {
    // Without this await a rejected conversion would leave the function past the catch, and there
    // would be no fallback.
    return await editable(conversion);
  } catch (error) {
    if (!(error instanceof ConversionError) || !TOO_MUCH.has(error.code ?? "")) throw error;
    const { code = "", message } = error;
    conversion.job?.report("xmFallback");
    await conversion.job?.yield();
    // The reason stands beside the report, from where convertToXm moves it into the report.
    return { ...(await mixed(conversion)), fallbackReason: { code, message } };
  }
}

export type XmExportOptions = Partial<MusicOptions> & TechniqueOptions & { readonly mode?: string };

/**
 * Works without a job too, in which case nothing is reported or checked. An unknown mode fails
 * before any conversion starts.
 */
export async function convertToXm(
  model: MusicModel,
  options: XmExportOptions = {},
  job?: ExportJob,
): Promise<{ bytes: Uint8Array<ArrayBuffer>; report: XmReport }> {
  const { mode = "auto" } = options;
  if (!isMode(mode)) return fail("Invalid export mode.");
  const module = await MODES[mode]({ model, music: musicOptions(model, options), techniques: options, job });
  job?.check();
  // The result of whateverFits has this field only after a fallback; the report says null in all
  // other cases.
  const fallbackReason = "fallbackReason" in module ? module.fallbackReason : null;
  return { bytes: module.bytes, report: { ...module.report, requestedMode: mode, fallbackReason } };
}

interface XmExportState {
  /** As last chosen in the dialog. */
  mode: XmMode;
  /** None while an export runs, and after one that ended before its module was ready. */
  lastReport: XmReport | null;
}

/**
 * The dialog starts at "simplified", whereas exportXM and convertToXm called without a mode take
 * "auto".
 */
export const xmExport: XmExportState = { mode: "simplified", lastReport: null };

/** False when the export failed or was cancelled. */
export async function exportXM(mode = "auto", options: XmExportOptions = {}): Promise<XmReport | false> {
  return services.files.run(() =>
    exportJob("audio.xm", (job) => {
      // Cleared before the music is read, so a failed run can't leave the report of an earlier
      // module behind.
      xmExport.lastReport = null;
      return produceXm(job, mode, options);
    }),
  );
}

export async function produceXm(
  job: ExportJob,
  mode = "auto",
  options: XmExportOptions = {},
): Promise<XmReport> {
  const model = await musicToExport(job, "xmAnalysis");
  // The current tempo and the mode argument come after the options and replace what these say of
  // either.
  const { bytes, report } = await convertToXm(
    model,
    { ...options, tempo: transport.currentTempo, mode },
    job,
  );
  job.check();
  xmExport.lastReport = report;
  job.requireReview(xmReview(report), xmText("ack"));
  // The suffix follows the mode in the report, so an "auto" export is named after the kind of
  // module that came out.
  const name = safeFilename(selectedTitle() || "Velmora", `${SUFFIXES[report.mode]}.xm`);
  void downloadBlob(new Blob([bytes], { type: "audio/x-xm" }), name, job);
  return report;
}
