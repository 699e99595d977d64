/** The small picture of the workspace in the interface settings: one field for each pane. */
import {
  appQuery,
  dockedViewMode,
  type EnglishText,
  el,
  interfaceLanguage,
  isStudioWorkspace,
  tr,
  VIEW_NAMES,
} from "../../platform";

export function refreshDiagram(): void {
  const diagram = appQuery(".workspace-layout-diagram");
  if (!diagram) return;
  const isStudio = isStudioWorkspace();
  const titles: EnglishText[] = isStudio
    ? ["Score", "ABC", "Tracker", "Piano roll"]
    : ["ABC", VIEW_NAMES[dockedViewMode()]];
  // The language code belongs to the signature because the titles are compared in English: after a
  // change of language they are equal, yet the fields need new texts.
  const signature = [...titles, interfaceLanguage.code].join("|");
  if (diagram.dataset.m16Signature === signature) return;
  diagram.dataset.m16Signature = signature;
  diagram.dataset.layout = isStudio ? "studio" : "classic";
  // The texts are already translated here, so the fields are marked against a second translation.
  diagram.replaceChildren(...titles.map((title) => el("span", { translate: "no" }, tr(title))));
}
