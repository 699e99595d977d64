/** Elements whose text follows the interface language, also while they are on the screen. */
import { appQueryAll, el } from "../../platform";

const writers = new WeakMap<Element, () => string>();

/** An element with a text that is written again in each language. */
export function says<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  write: () => string,
  attributes: Readonly<Record<string, unknown>> = {},
): HTMLElementTagNameMap[Tag] {
  // Where a language lacks a text, English stands among lines that run the other way.
  const direction = tag === "p" ? { dir: "auto" } : {};
  const element = el(tag, { ...direction, ...attributes, "data-tracker-text": "" }, write());
  writers.set(element, write);
  return element;
}

/** Writes the text of one element again, after something that it tells of has changed. */
export function rewrite(element: Element): void {
  const write = writers.get(element);
  if (write) element.textContent = write();
}

export function translateTrackerTexts(): void {
  for (const element of appQueryAll("[data-tracker-text]")) rewrite(element);
}

/** The page's own translation passes them over. */
export const OWN_TEXTS = { translate: "no", "data-no-translate": "true" };
