/**
 * The English messages that the page translates wherever they stand, and texts with short keys. Features add theirs
 * when their modules are loaded.
 */
import { inEveryLanguage, interfaceLanguage } from "../../languages/languages";
import { translated } from "../../languages/translate";
import type { EnglishText } from "../../languages/translations";

/** Message → what English shows. */
const messages = new Map<string, EnglishText>();

/** Message → text. Placeholders are "{0}", "{1}" … Filled when a language is first asked for. */
export const UI_DICTIONARIES = inEveryLanguage(
  (code) => new Map([...messages].map(([message, english]) => [message, translated(english, code)])),
);

/** A message that has a wording of its own keeps it. */
export function defineMessages(texts: readonly EnglishText[]): void {
  for (const text of texts) if (!messages.has(text)) messages.set(text, text);
}

/** For messages that show another wording even in English. */
export function defineWordings(wordings: Readonly<Record<string, EnglishText>>): void {
  for (const [message, english] of Object.entries(wordings)) messages.set(message, english);
}

const textTables = new Map<string, Map<string, EnglishText>>();

/**
 * Adds texts with short keys to a table. Those of `logged` are messages too, since the activity log takes English and
 * translates it.
 */
export function defineTexts<Key extends string>(
  table: string,
  texts: Readonly<Record<Key, EnglishText>>,
  logged: readonly NoInfer<Key>[] = [],
): void {
  const known = textTables.get(table) ?? new Map<string, EnglishText>();
  textTables.set(table, known);
  for (const [key, text] of Object.entries<EnglishText>(texts)) known.set(key, text);
  defineMessages(logged.map((key) => texts[key]));
}

/** The text in the interface language, else the key. */
export function textOf(table: string, key: string): string {
  const text = textTables.get(table)?.get(key);
  return text === undefined ? key : translated(text, interfaceLanguage.code);
}
