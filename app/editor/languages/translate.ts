/** English texts in all languages of the interface. */
import { inEveryLanguage, type LanguageCode } from "./languages";
import { type EnglishText, translations } from "./translations";

export function translated(text: EnglishText, code: LanguageCode): string {
  return (code !== "en" && translations[code][text]) || text.replace(/^([^|]+)\|\w+$/, "$1");
}

/** For tables that are read by language and key. */
export const inAllLanguages = <Key extends string>(english: Readonly<Record<Key, EnglishText>>) =>
  inEveryLanguage((code) => {
    const texts = Object.entries<EnglishText>(english).map(([key, text]) => [key, translated(text, code)]);
    // It has the keys of the English texts.
    return Object.fromEntries(texts) as Readonly<Record<Key, string>>;
  });

/** For texts that are read by their places. */
export const listInAllLanguages = <const List extends readonly EnglishText[]>(english: List) =>
  inEveryLanguage((code) => {
    const texts = english.map((text) => translated(text, code));
    // It is as long as the English list.
    return texts as { readonly [Place in keyof List]: string };
  });
