/** Looks up the phrases, and marks the elements that show them. */
import { textOf } from "../../platform";
import { PHRASES, type PhraseKey } from "./phrase-texts";

/** The phrase in the interface language. */
export const text = (key: string): string => textOf(PHRASES, key);

/** Gives an element a phrase as its text or tooltip, which then follows the interface language. */
export function ownText<Owner extends HTMLElement>(
  element: Owner,
  key: PhraseKey,
  attribute?: "title",
): Owner {
  element.setAttribute("translate", "no");
  if (attribute) {
    element.dataset.m16Title = key;
    element.setAttribute(attribute, text(key));
  } else {
    element.dataset.m16Text = key;
    element.textContent = text(key);
  }
  return element;
}
