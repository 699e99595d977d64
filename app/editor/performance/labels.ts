/** The panel's texts on the page, which change with the interface language. */
import { appQueryAll, efficiencyAttribute, efficiencyText, localizationState } from "../platform";
import { PERFORMANCE_MESSAGES, type PerformanceText } from "./texts";

export function text(key: PerformanceText): string {
  return PERFORMANCE_MESSAGES[localizationState.language][key];
}

/** Marks what shows a text, or bears it as its title and accessible name. */
export const shows = (key: PerformanceText) => ({ "data-perf-text": key });
export const titled = (key: PerformanceText) => ({ "data-perf-title": key });

const isKey = (key: string | undefined): key is PerformanceText =>
  key !== undefined && Object.hasOwn(PERFORMANCE_MESSAGES.en, key);

export function writeLabels(): void {
  for (const element of appQueryAll("[data-perf-text], [data-perf-title]")) {
    const { perfText, perfTitle } = element.dataset;
    if (isKey(perfText)) efficiencyText(element, text(perfText));
    if (!isKey(perfTitle)) continue;
    efficiencyAttribute(element, "title", text(perfTitle));
    efficiencyAttribute(element, "aria-label", text(perfTitle));
  }
}
