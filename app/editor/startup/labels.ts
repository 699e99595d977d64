/** Words of the page that follow its language. An element is marked with its text once, and filled at each change. */
import { appQueryAll } from "../platform";
import { ABCStartupText, type StartupText } from "./texts";

/** Attributes for an element that shows the text, … */
export const shows = (text: StartupText) => ({ "data-startup-text": text });
/** … that has it as its tooltip, … */
export const hints = (text: StartupText) => ({ "data-startup-title": text });
/** … or that is called so by readers of the screen. */
export const isNamed = (text: StartupText) => ({ "data-startup-label": text });

export function refreshText(): void {
  const marked = "[data-startup-text], [data-startup-title], [data-startup-label]";
  for (const element of appQueryAll(marked)) {
    const { startupText, startupTitle, startupLabel } = element.dataset;
    if (startupText !== undefined) element.textContent = ABCStartupText(startupText);
    if (startupTitle !== undefined) element.title = ABCStartupText(startupTitle);
    if (startupLabel !== undefined) element.setAttribute("aria-label", ABCStartupText(startupLabel));
  }
}
