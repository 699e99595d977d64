/** Says English texts in the languages of the interface. */
import { inEveryLanguage, interfaceLanguage, type LanguageCode } from "./languages";
import { type EnglishText, translations } from "./translations";

export const isEnglishText = (text: string): text is EnglishText => Object.hasOwn(translations.en, text);

/** A text without a translation stays English. */
export function translated(text: EnglishText, code: LanguageCode): string {
  return (translations[code][text] || text).replace(/\|\w+$/, "");
}

/** A text in the interface language, with its placeholders filled. */
export function tr(text: EnglishText, ...values: readonly unknown[]): string {
  return translated(text, interfaceLanguage.code).replace(/\{(\d+)\}/g, (placeholder, index) =>
    Number(index) < values.length ? String(values[Number(index)]) : placeholder,
  );
}

/** Texts by keys. */
export type TextTable = Readonly<Record<string, EnglishText>>;

/** A text of a table in the interface language; a key that the table lacks is shown itself. */
export const textOf = (table: TextTable, key: string): string => {
  const text = Object.hasOwn(table, key) ? table[key] : undefined;
  return text === undefined ? key : tr(text);
};

/** A table, or a list, that is read by language first. */
export const inAllLanguages = <const Table extends TextTable | readonly EnglishText[]>(english: Table) =>
  inEveryLanguage((code) => {
    const texts = Array.isArray(english)
      ? english.map((text) => translated(text, code))
      : Object.fromEntries(Object.entries(english).map(([key, text]) => [key, translated(text, code)]));
    // It has the keys of the English table.
    return texts as { readonly [Key in keyof Table]: string };
  });
