/**
 * Stands in for `translations` in the editor's page. It carries each language as a list in the order of the English
 * texts, which is read when first asked for.
 */
import { inEveryLanguage, type LanguageCode } from "./languages";

const carried = (code: LanguageCode): string[] =>
  JSON.parse(document.getElementById(`language-${code}`)?.textContent ?? "[]");

let english: readonly string[] | undefined;

export const translations = inEveryLanguage((code) => {
  english ??= carried("en");
  const texts = code === "en" ? english : carried(code);
  return Object.fromEntries(english.map((text, place) => [text, texts[place]]));
});
