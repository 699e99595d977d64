/**
 * Stands in for `translations` in the editor's page. It carries each language as a list in the order of the English
 * texts, which is read when first asked for.
 */
import { inEveryLanguage, type LanguageCode } from "./languages";

const carried = (code: LanguageCode): string[] =>
  JSON.parse(document.getElementById(`language-${code}`)?.textContent ?? "[]");

export const translations = inEveryLanguage((code) => {
  const texts = carried(code);
  return Object.fromEntries(carried("en").map((english, place) => [english, texts[place]]));
});
