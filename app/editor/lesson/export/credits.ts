/** Who made what a lesson consists of. It stands in every lesson, which travels without the editor. */
import { appElement } from "../../platform";
import { bankLicence } from "../../sound";

export function lessonCredits(bankName: string): string {
  return [
    "Velmora",
    `Lesson sound: shared instrument samples and native Web Audio SF2 player from ${bankName}; original sample rates, envelopes, velocity and effects.`,
    editorCredits(),
    bankLicence() ?? "",
    "Lesson compression: fflate, MIT License",
    carriedText("lesson-compression-license"),
  ].join("\n");
}

/** Each paragraph in a line of its own. */
function editorCredits(): string {
  const paragraphs = appElement("h-credits")?.querySelectorAll("p") ?? [];
  const lines = Array.from(paragraphs, ({ textContent }) => textContent.trim()).filter(Boolean);
  return lines.join("\n") || "Score: RAVIX notation package and its authors";
}

/** What the page carries as text, by the element that holds it. */
export const carriedText = (id: string): string => document.getElementById(id)?.textContent ?? "";
