/**
 * The texts of the interface in all its languages. The English text is the key; English has an entry of its
 * own only where it shows another wording.
 */
import { inEveryLanguage, interfaceLanguage, type LanguageCode, UI_LANGUAGES } from "./languages";

/** English key → text. Placeholders are "{0}", "{1}" … */
export type Dictionary = Readonly<Partial<Record<string, string>>>;

type TranslatedCode = Exclude<LanguageCode, "en" | "nb">;

/** A text for every key in every language; Norwegian may be called "no" as well. */
export type MessageRows<Key extends string> = Record<TranslatedCode, Readonly<Record<Key, string>>> &
  ({ nb: Readonly<Record<Key, string>> } | { no: Readonly<Record<Key, string>> }) & {
    en?: Readonly<Partial<Record<Key, string>>>;
  };

export const UI_DICTIONARIES: Readonly<Record<LanguageCode, Map<string, string>>> = emptyTables();

/** Adds the texts of a feature, called when its module is loaded. A later text replaces an earlier one. */
export function defineMessages<Key extends string>(rows: MessageRows<Key>): void {
  for (const [code, row] of Object.entries<Dictionary>(rows)) addDictionary(code, row);
}

/** Adds the texts of one language. */
export function addDictionary(code: string, dictionary: Dictionary): void {
  const table = tableOf(UI_DICTIONARIES, code);
  for (const [key, text] of Object.entries(dictionary)) {
    if (text === undefined) continue;
    table.set(key, text);
    if (!UI_DICTIONARIES.en.has(key)) UI_DICTIONARIES.en.set(key, key);
  }
}

const textTables = new Map<string, Record<LanguageCode, Map<string, string>>>();

/**
 * Adds to a table with short keys, which stay out of the dictionaries and need their English text. Those of
 * `logged` join the dictionaries too, since the activity log takes English and translates it.
 */
export function defineTexts<Key extends string>(
  table: string,
  rows: MessageRows<Key> & { en: Readonly<Record<Key, string>> },
  logged: readonly NoInfer<Key>[] = [],
): void {
  addTexts(table, rows);
  for (const [code, row] of Object.entries<Dictionary>(rows)) {
    addDictionary(code, Object.fromEntries(logged.map((key) => [rows.en[key], row[key]])));
  }
}

/** Texts in English and perhaps in a few other languages. The rest of them show English. */
export type FewRows<Key extends string> = { en: Readonly<Record<Key, string>> } & {
  [Code in TranslatedCode | "nb" | "no"]?: Readonly<Record<NoInfer<Key>, string>>;
};

/** Adds to a table with short keys what isn't there in every language. */
export function addTexts<Key extends string>(table: string, rows: FewRows<Key>): void {
  const tables = textTables.get(table) ?? emptyTables();
  textTables.set(table, tables);
  for (const [code, row] of Object.entries<Dictionary>(rows)) {
    const texts = tableOf(tables, code);
    for (const [key, text] of Object.entries(row)) if (text !== undefined) texts.set(key, text);
  }
}

/** The text in the interface language, else in English, else the key. */
export function textOf(table: string, key: string): string {
  const tables = textTables.get(table);
  return tables?.[interfaceLanguage.code].get(key) ?? tables?.en.get(key) ?? key;
}

function emptyTables(): Record<LanguageCode, Map<string, string>> {
  return inEveryLanguage(() => new Map());
}

function tableOf(tables: Record<LanguageCode, Map<string, string>>, code: string): Map<string, string> {
  const wanted = code === "no" ? "nb" : code;
  const language = UI_LANGUAGES.find((language) => language.code === wanted);
  if (!language) throw new Error(`Unknown language: ${code}`);
  return tables[language.code];
}
