/** What the user reads about a finished XM module before it may be saved. */
import { el } from "../../platform";
import { details } from "./conversion-details";
import { OWN_TEXTS, says } from "./live-text";
import { compositeReview, summary } from "./technique-panel";
import type { xmTechniques } from "./techniques";
import { type XmText, xmText } from "./texts/xm";
import type { ReportOf } from "./types";
import type { xmNative } from "./xm-native";
import type { xmMix } from "./xm-rendered";

/**
 * The mode field tells the three kinds of report apart, so the functions below test it before they
 * read fields that only some kinds have.
 */
export type XmReport = (
  | ReportOf<typeof xmNative>
  | ReportOf<typeof xmMix>
  | ReportOf<typeof xmTechniques>
) & {
  readonly requestedMode: string;
  /** What led from the automatic mode to the mix. */
  readonly fallbackReason: { readonly code: string; readonly message: string } | null;
};

export function xmReview(report: XmReport): HTMLElement {
  const section = el("section", OWN_TEXTS);
  // Texts are handed over as functions, not as fixed strings. The figures are set left to right,
  // which keeps numbers and units in order on a right-to-left page.
  section.append(
    says("h3", () => xmText("report")),
    says("p", () => xmText(representation(report))),
    says("p", () => figures(report), { class: "figures", dir: "ltr" }),
    ...(report.mode === "techniques" ? [compositeReview(report)] : []),
    details(() => xmText("details"), report),
  );
  return section;
}

function representation(report: XmReport): XmText {
  // Both cases end in a mix, and only requestedMode tells whether it was asked for or was a
  // fallback.
  if (report.mode === "rendered")
    return report.requestedMode === "rendered" ? "renderedReport" : "fallbackReport";
  if (report.mode === "techniques") return "techniquesReport";
  if (report.mode === "simplified") return "simplifiedReport";
  // Flat envelopes share the text for instrument envelopes here; figures() still names them
  // separately.
  return report.envelopeMode === "pattern-volume" ? "patternReport" : "instrumentReport";
}

function figures(report: XmReport): string {
  if (report.mode === "techniques") return summary(report);
  const { channels, instruments, patterns, notes } = report;
  if (report.mode === "rendered") {
    const { renderSampleRate, sourceDuration } = report;
    return `${channels} ch · PCM16 · ${renderSampleRate} Hz · ${sourceDuration.toFixed(2)} s`;
  }
  const { maxTimingErrorMs, maxPitchErrorCents, maxEnvelopeError, envelopeMode, discardedLayerCount } =
    report;
  // All three texts are built although one is used, so a missing maxEnvelopeError has to count as
  // 0 in the other modes too. The error is a fraction: 0.0125 becomes "Δenv ≤ 1.25%".
  const envelopes = {
    flat: xmText("flatEnvelopes"),
    "pattern-volume": xmText("patternEnvelopes"),
    instrument: `Δenv ≤ ${(100 * (maxEnvelopeError ?? 0)).toFixed(2)}%`,
  };
  const errors = [maxTimingErrorMs.toFixed(2), maxPitchErrorCents.toFixed(2)];
  const line = xmText("figures", channels, instruments, patterns, ...errors, envelopes[envelopeMode]);
  if (report.mode !== "simplified") return line;
  return `${line} · ${xmText("simplifiedFigures", notes, discardedLayerCount)}`;
}
