/** The languages of the interface, and the one in use. */

export const UI_LANGUAGES = [
  { code: "en", name: "English", dir: "ltr" },
  { code: "fr", name: "Français", dir: "ltr" },
  { code: "it", name: "Italiano", dir: "ltr" },
  { code: "de", name: "Deutsch", dir: "ltr" },
  { code: "es", name: "Español", dir: "ltr" },
  { code: "pt", name: "Português", dir: "ltr" },
  { code: "nl", name: "Nederlands", dir: "ltr" },
  { code: "da", name: "Dansk", dir: "ltr" },
  { code: "fi", name: "Suomi", dir: "ltr" },
  { code: "sv", name: "Svenska", dir: "ltr" },
  { code: "nb", name: "Norsk bokmål", dir: "ltr" },
  { code: "is", name: "Íslenska", dir: "ltr" },
  { code: "el", name: "Ελληνικά", dir: "ltr" },
  { code: "tr", name: "Türkçe", dir: "ltr" },
  { code: "ru", name: "Русский", dir: "ltr" },
  { code: "zh", name: "简体中文", dir: "ltr" },
  { code: "ja", name: "日本語", dir: "ltr" },
  { code: "ko", name: "한국어", dir: "ltr" },
  { code: "ar", name: "العربية", dir: "rtl" },
  { code: "he", name: "עברית", dir: "rtl" },
] as const;

export type UiLanguage = (typeof UI_LANGUAGES)[number];
export type LanguageCode = UiLanguage["code"];

/** Changed by the page's language switch alone, or by a page without one. */
export const interfaceLanguage: { code: LanguageCode } = { code: "en" };

/** English for an unknown code. */
export function languageOf(code: string): UiLanguage {
  return UI_LANGUAGES.find((language) => language.code === code) ?? UI_LANGUAGES[0];
}

/** Each language's value is worked out when it is first asked for. */
export function inEveryLanguage<Value>(valueIn: (code: LanguageCode) => Value): Record<LanguageCode, Value> {
  const values = {};
  for (const { code } of UI_LANGUAGES) {
    const keep = (value: Value) =>
      Object.defineProperty(values, code, { value, enumerable: true, writable: true });
    const get = () => {
      const value = valueIn(code);
      keep(value);
      return value;
    };
    Object.defineProperty(values, code, { get, set: keep, enumerable: true, configurable: true });
  }
  // The list has every code.
  return values as Record<LanguageCode, Value>;
}
