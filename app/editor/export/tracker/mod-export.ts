/** The export as a ProTracker module: its modes, and the way from the selected music to the file. */
import { VERSION } from "../../../version";
import { selectedTitle } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { safeFilename } from "../../model/text";
import { type ExportJob, errorMessage, Refusal, services } from "../../platform";
import { ABCLoop } from "../../sound";
import { LOOP_TEXTS } from "../../sound/texts";
import { type LoopRange, transport } from "../../state/transport";
import { downloadBlob, exportJob } from "../maintenance";
import { ConversionError, isCancellation } from "./failure";
import { fail, validate } from "./mod-format";
import { modNative } from "./mod-native";
import { modMix } from "./mod-rendered";
import { type ModReport, modReview } from "./mod-review";
import { musicOptions, musicToExport, pageSound } from "./page-music";
import { modTechniques, type TechniqueOptions } from "./techniques";
import { modText } from "./texts/mod";
import type { MusicOptions } from "./types";

/**
 * What each way of converting is given; each takes the parts it needs. The range is set just for
 * an A/B passage.
 */
interface Conversion {
  readonly model: MusicModel;
  readonly music: MusicOptions;
  readonly range: LoopRange | undefined;
  readonly techniques: TechniqueOptions;
  readonly job: ExportJob;
}

/** In the order of the dialog. */
const MODES = {
  auto: { convert: whateverFits, takesLoops: true, suffix: "" },
  simplified: { convert: simplified, takesLoops: false, suffix: "-simplified" },
  reduced: { convert: reduced, takesLoops: false, suffix: "-reduced" },
  native: { convert: editable, takesLoops: false, suffix: "" },
  rendered: { convert: mixed, takesLoops: true, suffix: "-rendered" },
  techniques: { convert: arranged, takesLoops: false, suffix: "-tracker" },
} as const;

export type ModMode = keyof typeof MODES;

/**
 * Looks at own keys, so that an inherited name such as "toString" doesn't pass as a mode.
 */
const isMode = (mode: string): mode is ModMode => Object.hasOwn(MODES, mode);
/**
 * The filter drops nothing; it turns the plain strings of Object.keys into modes for the type
 * checker.
 */
export const MOD_MODES: readonly ModMode[] = Object.keys(MODES).filter(isMode);
export const takesLoops = (mode: ModMode): boolean => MODES[mode].takesLoops;

/** Failures that say only that the music is too rich for four channels and 31 samples. */
const TOO_MUCH: ReadonlySet<string> = new Set([
  "modPolyphony",
  "modSampleCount",
  "modSampleLimit",
  "modPatternLimit",
  "modPitchRange",
  "modPitchBend",
  "modTinyLoop",
  "modTimingConflict",
]);

function editable({ model, music, job }: Conversion) {
  return modNative(model, music, pageSound, job);
}
function simplified({ model, music, job }: Conversion) {
  return modNative(model, { ...music, simplified: true }, pageSound, job);
}
function reduced({ model, music, job }: Conversion) {
  return modNative(model, { ...music, simplified: true, reducePolyphony: true }, pageSound, job);
}
/**
 * The music's options are spread last, so they win over a technique option of the same name.
 */
function arranged({ model, music, techniques, job }: Conversion) {
  return modTechniques(model, { ...techniques, ...music }, pageSound, job);
}
function mixed({ model, music, range, job }: Conversion) {
  return modMix(model, music, pageSound, range, job);
}

/**
 * A passage goes straight to the mix, because the editable way has no range to pass on. Otherwise
 * editable notes are tried first, and the mix follows just for failures listed as too rich.
 * Anything else, a cancellation included, is thrown on.
 */
async function whateverFits(conversion: Conversion) {
  if (conversion.range) return mixed(conversion);
  try {
    return await editable(conversion);
  } catch (error) {
    if (!(error instanceof ConversionError) || !TOO_MUCH.has(error.code ?? "")) throw error;
    const { code = "", detail } = error;
    conversion.job.report("modFallback");
    await conversion.job.yield();
    // The result is that of the mix, with the failure that led to it. Five held notes, for
    // instance, leave the code "modPolyphony" and the time as detail.
    return { ...(await mixed(conversion)), fallbackReason: { code, detail } };
  }
}

/** What remains of an export that failed. */
interface FailedReport {
  readonly version: string;
  readonly mode: string;
  readonly errorCode: string;
  readonly detail: string;
}

interface ModExportState {
  /** As last chosen in the dialog. */
  mode: ModMode;
  /**
   * Set anew at each opening of the dialog, and the default for a call without arguments.
   */
  loop: boolean;
  /** None while an export runs, and after one that was given up before its module was ready. */
  lastReport: ModReport | FailedReport | null;
}

export const modExport: ModExportState = { mode: "auto", loop: false, lastReport: null };

/** False when the export failed or was cancelled. */
export async function exportMOD(
  mode: string = modExport.mode,
  loop = modExport.loop,
  techniques: TechniqueOptions = {},
): Promise<ModReport | false> {
  return services.files.run(() =>
    exportJob("audio.mod", async (job) => {
      // Cleared before any work, so that the report of an earlier export can't be taken for this
      // one.
      modExport.lastReport = null;
      try {
        return await produceMod(mode, loop, job, techniques);
      } catch (error) {
        // Thrown on before a failure is recorded: a cancelled export isn't a failed one.
        if (isCancellation(error)) throw error;
        // A conversion failure is known by its code; any other error goes by its name, with its
        // message as detail.
        const code = error instanceof ConversionError ? error.code : undefined;
        const errorCode = code ?? (error instanceof Error ? error.name : "Error");
        const detail = error instanceof ConversionError && code ? error.detail : errorMessage(error);
        modExport.lastReport = { version: VERSION.display, mode, errorCode, detail };
        // Music without notes is refused with its own message, after the failure has been recorded
        // like the others.
        if (code === "modNoNotes") throw new Refusal("No notes to render");
        throw new Error(`${modText("error")} [${errorCode}] ${detail}`.trim());
      }
    }),
  );
}

/**
 * Gets the music, converts it, checks the bytes, and then reports and downloads. Empty music is
 * refused first, then a passage without valid bounds, then an unknown mode, so the first of
 * several problems is the one that is told.
 */
export async function produceMod(
  mode: string,
  loop: boolean,
  job: ExportJob,
  techniques: TechniqueOptions = {},
): Promise<ModReport> {
  const model = await musicToExport(job, "analysis");
  if (model.notes.length === 0) fail("modNoNotes");
  const range = loop ? ABCLoop.bounds(model, true) : undefined;
  if (loop && !range) throw new Refusal(LOOP_TEXTS.invalidLoop);
  if (!isMode(mode)) return fail("modInvalidMode");
  // The dialog offers no such pair, but a direct call can ask for it.
  if (loop && !takesLoops(mode)) fail("modLoopNeedsRendered");

  const music = musicOptions(model, { tempo: transport.currentTempo });
  const module = await MODES[mode].convert({ model, music, range, techniques, job });
  job.report("modValidate", 0, 1);
  job.check();
  // Throws before a report is stored or a download begins, whichever way the bytes were made.
  validate(module.bytes);
  // The converter's report is spread first, so the fields below replace any of the same name. Its
  // mode tells what was made, the requested mode what was asked for; they differ after a fallback.
  const report: ModReport = {
    ...module.report,
    requestedMode: mode,
    fallbackReason: "fallbackReason" in module ? module.fallbackReason : null,
    version: "1.06 Final",
    runtimeValidation:
      "The module was read back and checked by the editor's own validator; no outside module player takes part in the export.",
  };
  // Stored before the review is asked for, so it remains even if the export ends there.
  modExport.lastReport = report;
  job.report("modValidate", 1, 1);
  job.requireReview(modReview(report), modText("ack"));

  // The suffix follows what was made. Automatic mode gives no suffix for editable notes but
  // "-rendered" after a fallback, and a mixed passage ends in "-loop-rendered.mod".
  const { suffix } = MODES[report.mode === "rendered" ? "rendered" : mode];
  const name = safeFilename(selectedTitle(), `${loop ? "-loop" : ""}${suffix}.mod`);
  // Not awaited: the report is returned while the download may still be under way.
  void downloadBlob(new Blob([module.bytes], { type: "audio/mod" }), name, job);
  return report;
}
