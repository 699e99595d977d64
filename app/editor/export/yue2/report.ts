/** What a conversion changed, for the user to read before the file leaves. */
import { el } from "../../platform";
import type { ConversionReport } from "./convert";
import { label } from "./labels";

/** Bytes from which the model may have no room left for lyrics and style. */
const LONG_TEXT = 18_000;

/**
 * Labels carry their key, so `translateLabels` can rewrite them while the report is open. The
 * values beside them stay as they are.
 */
export function reportNode(report: ConversionReport): HTMLElement {
  const facts = el("dl");
  // Each pair is the key of a text and its value. `as const` keeps the keys as literal types,
  // which `label` needs to accept them.
  for (const [key, value] of [
    ["notes", report.outputNotes],
    ["discarded", report.discardedNotes],
    ["shortened", report.shortenedNotes],
    ["quantized", report.quantizedNotes],
    ["minNoteLength", report.minimumDurationNotes],
    ["maxError", `${report.maxTimingErrorMs.toFixed(3)} ms`],
    ["adapted", report.adaptedBars],
    ["midiRemoved", report.removedMidiInstructions],
    ["expanded", report.expandedSlots],
    ["barsCount", report.bars],
    ["duration", `${report.outputSeconds.toFixed(3)} s`],
    ["grid", `L:1/${report.denominator}`],
    ["bpm", report.bpm],
    ["harmony", report.chords],
  ] as const) {
    facts.append(label("dt", key), el("dd", {}, value));
  }
  const omitted = el("p");
  const tracks = report.omittedTracks.map(({ name, notes }) => `${name} (${notes})`);
  // The colon and the list stand outside the labelled span, so a change of language leaves them in
  // place. Without omitted tracks the line shows 0.
  omitted.append(label("span", "omitted"), `: ${tracks.join(", ") || 0}`);

  const section = el("section", { class: "yue2-report" });
  section.append(label("h3", "report"), label("p", "scope"), facts, omitted);
  section.append(label("p", "neutralKey"), label("p", "metadata"), el("p", {}, `cot=${report.cot}`));
  // Only a warning: the report is still built in full. Exactly 18,000 bytes don't bring it up yet.
  if (report.bytes > LONG_TEXT) {
    const warning = label("p", "longScore");
    // Set afterwards, because `label` takes no attributes.
    warning.className = "yue2-warning";
    section.append(warning);
  }
  return section;
}
