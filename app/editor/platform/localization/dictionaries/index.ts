/**
 * Puts the main tables, one file for each language, in place. They hold what the page's markup and several
 * subsystems say. Texts of one feature stand beside it, in files or a folder named `texts`: those found by
 * their English wording are added with `defineMessages`, those with keys of their own with `defineTexts`.
 * What the editor shares with its lessons stands in `instrument-texts`.
 */
import type { LanguageCode } from "../languages";
import { addDictionary, type Dictionary } from "../messages";
import ar from "./ar";
import da from "./da";
import de from "./de";
import el from "./el";
import en from "./en";
import es from "./es";
import fi from "./fi";
import fr from "./fr";
import he from "./he";
import is from "./is";
import it from "./it";
import ja from "./ja";
import ko from "./ko";
import nb from "./nb";
import nl from "./nl";
import pt from "./pt";
import ru from "./ru";
import sv from "./sv";
import tr from "./tr";
import zh from "./zh";

export const dictionaries: Readonly<Record<LanguageCode, Dictionary>> = {
  en,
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

for (const [code, dictionary] of Object.entries(dictionaries)) addDictionary(code, dictionary);
