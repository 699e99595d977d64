/** Building elements from plain values, and writing only what differs: an unchanged value wakes no observer. */
import { efficiencyState } from "../state/efficiency";

/** Values and text are taken as they are, never as markup. `class` is the class list, `style` the style text. */
export function el<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  attributes: Readonly<Record<string, unknown>> = {},
  text?: unknown,
): HTMLElementTagNameMap[Tag] {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
  if (text !== undefined) element.textContent = String(text);
  return element;
}

export function efficiencyText(element: Element | null | undefined, text: string): void {
  if (element && element.textContent !== text) element.textContent = text;
}

export function efficiencyClass(element: Element | null | undefined, name: string, on: boolean): void {
  if (element && element.classList.contains(name) !== on) element.classList.toggle(name, on);
}

export function efficiencyAttribute(element: Element | null | undefined, name: string, value: string): void {
  if (element && element.getAttribute(name) !== value) element.setAttribute(name, value);
}

/** `property` is written as in a style sheet, custom properties included. True when it was written. */
export function efficiencyStyle(
  element: ElementCSSInlineStyle | null | undefined,
  property: string,
  value: string,
): boolean {
  if (!element || element.style.getPropertyValue(property) === value) return false;
  element.style.setProperty(property, value);
  efficiencyState.counts.styleWrites += 1;
  return true;
}
