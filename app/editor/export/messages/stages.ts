/** What an export is doing. The texts share their table with those of the A/B passage. */

import type { EnglishText } from "../../languages/translations";
import { defineTexts } from "../../platform/localization/messages";

/** For stages that few exports have. */
export const addStageTexts = (texts: Readonly<Record<string, EnglishText>>): void =>
  defineTexts("R7_MESSAGES", texts);

export const STAGES = {
  preparing: "Preparing export…",
  analysis: "Analyzing source…",
  bank: "Loading sound bank…",
  events: "Preparing note events",
  samples: "Preparing samples",
  scheduling: "Scheduling audio nodes",
  rendering: "Rendering audio frames",
  encoding: "Encoding PCM frames",
  scoreBuild: "Engraving score…",
  pdfPages: "Writing PDF pages",
  pdfFinish: "Finalizing PDF…",
  midiWrite: "Writing MIDI…",
  abcWrite: "Writing ABC…",
  projectWrite: "Writing project…",
  archiveWrite: "Reading library…",
  originalWrite: "Preparing original file…",
} as const;

defineTexts("R7_MESSAGES", STAGES);
