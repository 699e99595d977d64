/** What arrangements for few channels say: their switches, and the report on what was done. */
import { type TextTable, textOf, tr } from "../../../platform";

/**
 * The keys with underscores, and "selected", are reasons that reasonText looks up by a plain
 * string. The compiler doesn't notice when one is renamed; the dialog would then show the bare
 * name. The attenuation starts with a space and a semicolon because it continues another text.
 */
const TEXTS = {
  title: "Tracker techniques",
  composites: "Mix recurrent simultaneous sounds",
  arpeggio: "Chord arpeggios (0xy)",
  continuations: "Quieter restarts in free channels",
  delay: "ED5 for pads and slow attacks",
  channels: "XM channel budget",
  summary:
    "{0} source notes represented · {1} composite samples · {2} 0xy chords · {3} quieter restarts · {4} ED5 delays · {5} interrupted notes · maximum timing error {6} ms",
  variants:
    "{0} base samples → {1} volume variants · maximum error {2}/64 · {3} quieter restarts omitted without a lower level.",
  reviewTitle: "Composite samples and attacks",
  reviewCounts: "{0} samples created · {1} composite triggers · {2} channel attacks saved.",
  reviewRules:
    "Drums and bass have priority and never use ED5. Mixes combine two or three sounds played together at least three times with the same pitches, volumes and durations at each occurrence. Constituent notes are no longer separately editable in the pattern. Attacks remain subject to the grid and channel capacity.",
  protectedError: "Maximum protected attack timing error: {0} ms.",
  candidates: "Mix candidates ({0})",
  disabled: "Sample mixing disabled.",
  noCandidates: "No eligible recurrent combination; sounds stay separate.",
  candidate: "{0} — {1} occurrences, {2} combined ({3})",
  attenuation: " ; attenuation {0} dB",
  not_repeated_enough: "fewer than three occurrences",
  composite_limit: "composite limit reached",
  overlapping_candidates: "covered by another candidate",
  sample_budget: "sample slot limit",
  selected: "selected",
} as const satisfies TextTable;

/**
 * Covers the reasons too, though reasonText takes any string so that unknown ones can pass.
 */
export type TechniqueText = keyof typeof TEXTS;

/**
 * Values fill the placeholders by position: the summary takes seven, from the source notes at {0}
 * to the timing error in milliseconds at {6}.
 */
export const techniqueText = (key: TechniqueText, ...values: readonly unknown[]): string =>
  tr(TEXTS[key], ...values);

/** A reason without words of its own is shown by its name. */
export const reasonText = (reason: string): string => textOf(TEXTS, reason);
