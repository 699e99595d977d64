/** What the user reads about a finished ProTracker module before it may be saved. */
import { el } from "../../platform";
import { details } from "./conversion-details";
import { OWN_TEXTS, says } from "./live-text";
import type { modNative } from "./mod-native";
import type { modMix } from "./mod-rendered";
import { compositeReview, summary } from "./technique-panel";
import type { modTechniques } from "./techniques";
import { type ModText, modText } from "./texts/mod";
import { techniqueText } from "./texts/techniques";
import type { ReportOf } from "./types";

/**
 * The mode tells the three kinds of report apart, and checking it is what gives the code below
 * access to the fields of one kind.
 */
export type ModReport = (
  | ReportOf<typeof modNative>
  | ReportOf<typeof modMix>
  | ReportOf<typeof modTechniques>
) & {
  readonly requestedMode: string;
  /** What led from the automatic mode to the mix. */
  readonly fallbackReason: { readonly code: string; readonly detail: string } | null;
  readonly version: string;
  readonly runtimeValidation: string;
};

/**
 * Without a look the paragraph gets no class attribute at all.
 */
const paragraph = (key: ModText, look?: string) =>
  says("p", () => modText(key), look === undefined ? {} : { class: look });
/** Numbers and signs, which read the same in every language. */
const figures = (text: string) => el("p", { dir: "ltr", class: "figures" }, text);

/**
 * Builds the report from top to bottom: the facts that every mode has, then the extra counts of
 * the techniques or the simplified mode, then the fallback notice and the whole report as details.
 */
export function modReview(report: ModReport): HTMLElement {
  const { channels, samples, patterns, bytes } = report;
  const section = el("section", { class: "r8-mod-report", ...OWN_TEXTS });
  section.append(
    says("h3", () => modText("report")),
    paragraph("spec"),
    figures(`${channels} ch · ${samples}/31 PCM · ${patterns} pat · ${bytes.toLocaleString()} B`),
    paragraph(helpOf(report)),
    figures(parametersOf(report)),
  );
  if (report.mode === "techniques") {
    const { baseSamples, volumeVariants, maxInitialVolumeError, skippedQuietContinuations } = report;
    // The text takes these by position, so their order has to match its placeholders.
    const counts = [baseSamples, volumeVariants, maxInitialVolumeError, skippedQuietContinuations];
    section.append(
      says("p", () => summary(report), { class: "r105-tech-report" }),
      compositeReview(report),
      says("p", () => techniqueText("variants", ...counts)),
    );
  }
  if (report.mode === "native" && report.simplified) {
    const { noteTriggers, discardedLayerCount, truncatedNoteCount, staggeredNoteCount, maxOnsetShiftMs } =
      report;
    // Also by position, with the largest shift of a start added last, in milliseconds to one
    // decimal.
    const counts = [noteTriggers, discardedLayerCount, truncatedNoteCount, staggeredNoteCount];
    section.append(
      says("p", () => modText("simpleCounts", ...counts, (maxOnsetShiftMs ?? 0).toFixed(1)), {
        class: "r104-mod-simplified",
      }),
    );
    // Nested here because reducing the polyphony is part of the simplified mode.
    if (report.reducePolyphony) section.append(paragraph("reducedHelp"));
  }
  if (report.fallbackReason) section.append(paragraph("fallback", "r102-mod-fallback"));
  section.append(details(() => modText("report"), report));
  return section;
}

/**
 * The last line is reached by native reports alone, the one kind with a simplified flag to look
 * at.
 */
function helpOf(report: ModReport): ModText {
  if (report.mode === "techniques") return "techniquesHelp";
  if (report.mode === "rendered") return "renderedHelp";
  return report.simplified ? "simpleReport" : "nativeHelp";
}

function parametersOf(report: ModReport): string {
  // A mix has no notes to report on, so it shows its sample rate, gain and length in place of grid
  // and period errors.
  if (report.mode === "rendered") {
    const { bank, renderSampleRate, pcmGain, sourceDuration } = report;
    return `${bank} · ${renderSampleRate.toFixed(2)} Hz · PCM ×${pcmGain.toFixed(4)} · ${sourceDuration.toFixed(3)} s`;
  }
  // Shared by native and techniques reports. The pre-roll is turned into whole milliseconds, so
  // 0.02 s reads as +20 ms; the two error figures are upper bounds over the notes.
  const { bank, preRollSeconds, maxTimingErrorMs, maxPitchErrorCents, releaseCuts } = report;
  return [
    bank,
    `t₀ +${(1000 * preRollSeconds).toFixed(0)} ms`,
    `Δgrid ≤ ${maxTimingErrorMs.toFixed(3)} ms`,
    `Δperiod ≤ ${maxPitchErrorCents.toFixed(3)} cent`,
    `releaseCuts = ${releaseCuts}`,
  ].join(" · ");
}
