/** Looks up the phrases, and marks the elements that show them. */
import { interfaceLanguage, tr } from "../../platform";
import type { Dictionary } from "../../platform/localization/messages";
import { type PhraseKey, phrases } from "./phrase-texts";
import "./command-texts";

export { phrases } from "./phrase-texts";

/** The two hints that the dictionaries have in two sentences. */
const PITCH_ACTIONS: Dictionary = { pitchDown: "Lower selected note", pitchUp: "Raise selected note" };

/** A phrase in the interface language; one that the language has none for comes from the dictionaries. */
export function text(key: string): string {
  const own: Dictionary = phrases[interfaceLanguage.code];
  const english: Dictionary = phrases.en;
  return own[key] ?? pitchHint(key) ?? tr(english[key] ?? key);
}

function pitchHint(key: string): string | undefined {
  const action = PITCH_ACTIONS[key];
  return action && `${tr(action)}. ${tr("Drag vertically; Alt+arrows or Alt+wheel. Shift: octave.")}`;
}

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
