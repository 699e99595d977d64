/** The switches of an arrangement for few channels, and what the user reads about it afterwards. */
import { midiName } from "../../model/vocabulary";
import { appElement, el } from "../../platform";
import type { CompositeReport } from "./composites";
import { says } from "./live-text";
import type { TechniqueOptions } from "./techniques";
import { reasonText, type TechniqueText, techniqueText } from "./texts/techniques";

/**
 * Each key ends the ID of a checkbox and also picks its text, so settingsNode and panelOptions
 * must agree on the names.
 */
const SWITCHES = ["composites", "arpeggio", "continuations", "delay"] as const;
/**
 * The first entry is also what panelOptions takes when there is no select.
 */
const CHANNELS = [4, 8, 16, 32];
const NOTE_NAMES = ["C", "C♯", "D", "D♯", "E", "F", "F♯", "G", "G♯", "A", "A♯", "B"];

/** Hidden at first. */
export function settingsNode(prefix: string, hasChannels: boolean): HTMLElement {
  const panel = el("fieldset", { id: `${prefix}-tech`, class: "form", hidden: "" });
  panel.append(says("legend", () => techniqueText("title")));
  for (const key of SWITCHES) {
    const box = el("input", { type: "checkbox", id: `${prefix}-${key}` });
    box.checked = true;
    const label = el("label", { for: box.id });
    label.append(
      box,
      " ",
      says("span", () => techniqueText(key)),
    );
    panel.append(label);
  }
  // Without the select, panelOptions reports 4 channels.
  if (hasChannels) {
    const choice = el("select", { id: `${prefix}-channels` });
    choice.append(...CHANNELS.map((count) => el("option", { value: count }, count)));
    const label = el("label", { for: choice.id });
    label.append(
      says("span", () => techniqueText("channels")),
      choice,
    );
    panel.append(label);
  }
  return panel;
}

/** As the panel has them. A switch that isn't there is on. */
export function panelOptions(
  prefix: string,
): Required<Pick<TechniqueOptions, "techniques" | "techChannels">> {
  // A missing checkbox yields undefined, which differs from false and so counts as on.
  const isOn = (key: string) => appElement(`${prefix}-${key}`, "input")?.checked !== false;
  return {
    techniques: {
      composites: isOn("composites"),
      arpeggio: isOn("arpeggio"),
      continuations: isOn("continuations"),
      delay: isOn("delay"),
    },
    techChannels: Number(appElement(`${prefix}-channels`, "select")?.value ?? CHANNELS[0]),
  };
}

// ---------------------------------------------------------------- report

interface TechniquesReport {
  readonly representedSourceNotes: number;
  /**
   * When absent, summary shows 0 composites and compositeReview stops after its heading.
   */
  readonly composites?: CompositeReport;
  readonly arpeggioGroups: number;
  readonly continuations: number;
  readonly delayedNotes: number;
  readonly truncatedNoteCount: number;
  readonly maxTimingErrorMs: number;
  readonly protectedMaxTimingErrorMs?: number;
}

/**
 * The values fill the text by position, so their order here has to match what the "summary" text
 * expects. The timing error is given to one decimal: 23.46 is shown as 23.5.
 */
export function summary(report: TechniquesReport): string {
  return techniqueText(
    "summary",
    report.representedSourceNotes,
    report.composites?.selectedComposites ?? 0,
    report.arpeggioGroups,
    report.continuations,
    report.delayedNotes,
    report.truncatedNoteCount,
    report.maxTimingErrorMs.toFixed(1),
  );
}

/**
 * Builds the section from the top: heading, counts, rules, the timing error of protected notes if
 * known, and a folded list of candidates whose items are made on first opening.
 */
export function compositeReview({ composites, protectedMaxTimingErrorMs }: TechniquesReport): HTMLElement {
  const section = el("section");
  // Looks the text up inside the callback given to says, not once beforehand.
  const line = (key: TechniqueText, ...values: unknown[]) => says("p", () => techniqueText(key, ...values));
  section.append(says("h3", () => techniqueText("reviewTitle")));
  if (!composites) return section;
  const { selectedComposites, compositeTriggers, savedVoiceAttacks, candidates, enabled } = composites;
  section.append(
    line("reviewCounts", selectedComposites, compositeTriggers, savedVoiceAttacks),
    line("reviewRules"),
  );
  // An absent or infinite error gets no line.
  if (protectedMaxTimingErrorMs !== undefined && Number.isFinite(protectedMaxTimingErrorMs)) {
    section.append(line("protectedError", protectedMaxTimingErrorMs.toFixed(1)));
  }
  const more = el("details");
  more.append(says("summary", () => techniqueText("candidates", candidates.length)));
  // An empty list has two possible causes: nothing was found, or the search was switched off.
  if (candidates.length === 0) more.append(line(enabled ? "noCandidates" : "disabled"));
  const list = el("ol", { dir: "auto" });
  // There may be thousands.
  more.addEventListener("toggle", () => {
    // The event comes at closing and reopening too; without this test the items would be added
    // again each time.
    if (list.childElementCount > 0) return;
    list.append(...candidates.map((candidate) => says("li", () => candidateText(candidate, composites))));
  });
  more.append(list);
  section.append(more);
  return section;
}

type Candidate = CompositeReport["candidates"][number];

/**
 * Makes one line of the list: the sounds joined by " + ", both counts, the reason, and the
 * attenuation if there is one.
 */
function candidateText(
  { id, names, constituents, count, used, reason }: Candidate,
  { composites }: CompositeReport,
): string {
  // Only a whole midi number gets a note name behind it; otherwise the name stands alone.
  const labels = constituents.map(({ name, midi }) =>
    Number.isInteger(midi) ? `${name} ${midiName(midi, NOTE_NAMES)}` : name,
  );
  // Without constituents, the candidate's plain names serve instead.
  const label = (labels.length > 0 ? labels : names).join(" + ");
  // A candidate that no composite refers to has gain 1 and thus no attenuation text.
  const gain = composites.find(({ candidateId }) => candidateId === id)?.gain ?? 1;
  // Gain as decibels: 0.5 gives 20 * log10(0.5), shown as -6.0.
  const attenuation = gain < 1 ? techniqueText("attenuation", (20 * Math.log10(gain)).toFixed(1)) : "";
  return techniqueText("candidate", label, count, used, reasonText(reason)) + attenuation;
}
