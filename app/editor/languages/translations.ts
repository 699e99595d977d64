/**
 * What the editor says: a file for each language but English, by the English texts. The compiler finds an English text
 * that isn't there, and a language that lacks one.
 */
import ar from "./ar.json";
import da from "./da.json";
import de from "./de.json";
import el from "./el.json";
import es from "./es.json";
import fi from "./fi.json";
import fr from "./fr.json";
import he from "./he.json";
import is from "./is.json";
import it from "./it.json";
import ja from "./ja.json";
import ko from "./ko.json";
import type { LanguageCode } from "./languages";
import nb from "./nb.json";
import nl from "./nl.json";
import pt from "./pt.json";
import ru from "./ru.json";
import sv from "./sv.json";
import tr from "./tr.json";
import zh from "./zh.json";

/** "Open|hole": the last word tells one meaning of "Open" from another, and isn't shown. */
export type EnglishText = keyof typeof fr;

type Texts = Readonly<Record<EnglishText, string>>;

/** A text that is still to be translated is empty. */
export const translations: Readonly<Record<LanguageCode, Texts>> = {
  // It has the texts of the others.
  en: Object.fromEntries(Object.keys(fr).map((text) => [text, text])) as Texts,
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
