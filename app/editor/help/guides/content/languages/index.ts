/** The guides' translations. Texts that a language has not yet are shown in English. */
import type { LanguageCode } from "../../../../platform/localization/languages";
import type { GuideTranslation } from "../types";
import { ar } from "./ar";
import { da } from "./da";
import { de } from "./de";
import { el } from "./el";
import { en } from "./en";
import { es } from "./es";
import { fi } from "./fi";
import { fr } from "./fr";
import { he } from "./he";
import { is } from "./is";
import { it } from "./it";
import { ja } from "./ja";
import { ko } from "./ko";
import { nb } from "./nb";
import { nl } from "./nl";
import { pt } from "./pt";
import { ru } from "./ru";
import { sv } from "./sv";
import { tr } from "./tr";
import { zh } from "./zh";

/**
 * The Record type demands an entry for each LanguageCode, so a newly added code fails to compile
 * until its translation is imported and listed here. The shorthand entries make each import's name
 * its key, so a renamed import changes the key as well. There are twenty entries, and the guide
 * text itself says that the language menu offers twenty languages ("tuttugu tungumál" in the
 * Icelandic file), so a change in their number affects that sentence too.
 */
export const translations: Readonly<Record<LanguageCode, GuideTranslation>> = {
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
