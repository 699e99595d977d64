/** Texts of the A/B passage, on the page and in messages. */
import { appQueryAll, isText, textOf, tr } from "../../platform";
import { LOOP_TEXTS, type LoopTextKey } from "../texts/loop";
import { clock, updateClock } from "../transport/display";

export const loopText = (key: LoopTextKey): string => tr(LOOP_TEXTS[key]);

/** Marks an element as showing a text, a button as being named by it. */
export const showsText = (key: LoopTextKey) => ({ "data-r7-text": key });
export const namedBy = (key: LoopTextKey) => ({ "data-r7-title": key });

/** Writes all marked texts in the interface language. */
export function translateLoopLabels(): void {
  for (const element of appQueryAll("[data-r7-text]")) {
    replaceText(element, textOf(LOOP_TEXTS, element.dataset.r7Text ?? ""));
  }
  for (const element of appQueryAll("[data-r7-title]")) {
    const text = textOf(LOOP_TEXTS, element.dataset.r7Title ?? "");
    element.title = text;
    element.setAttribute("aria-label", text);
  }
}

/** A label keeps the field that it holds. */
function replaceText(element: HTMLElement, text: string): void {
  if (!element.querySelector("input")) {
    element.textContent = text;
    return;
  }
  const words = [...element.childNodes].find(isText);
  if (words) words.data = text;
  else element.prepend(text);
}

/** The transport's texts and clock for the rest of the page. */
export const ABCR7 = Object.freeze({
  text: (key: string) => textOf(LOOP_TEXTS, key),
  clock,
  updateClock,
  translate() {
    translateLoopLabels();
    updateClock();
  },
});
