/**
 * What the interface says in other languages than English: a file for each, by the English texts. The compiler finds an
 * English text that isn't there, and a language that lacks one. A text that is still empty shows in English.
 */
import ar from "../../languages/ar.json";
import da from "../../languages/da.json";
import de from "../../languages/de.json";
import el from "../../languages/el.json";
import es from "../../languages/es.json";
import fi from "../../languages/fi.json";
import fr from "../../languages/fr.json";
import he from "../../languages/he.json";
import is from "../../languages/is.json";
import it from "../../languages/it.json";
import ja from "../../languages/ja.json";
import ko from "../../languages/ko.json";
import nb from "../../languages/nb.json";
import nl from "../../languages/nl.json";
import pt from "../../languages/pt.json";
import ru from "../../languages/ru.json";
import sv from "../../languages/sv.json";
import tr from "../../languages/tr.json";
import zh from "../../languages/zh.json";
import type { LanguageCode } from "./languages";

/** "Open|hole": the last word tells one meaning of "Open" from another, and isn't shown. */
export type EnglishText = keyof typeof fr;

export const translations: Readonly<
  Record<Exclude<LanguageCode, "en">, Readonly<Record<EnglishText, string>>>
> = {
  fr,
  it,
  de,
  es,
  pt,
  nl,
  da,
  fi,
  sv,
  nb,
  is,
  el,
  tr,
  ru,
  zh,
  ja,
  ko,
  ar,
  he,
};
