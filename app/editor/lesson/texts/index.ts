/** What a lesson says, in every language of the editor. */
import type { LanguageCode } from "../../platform/localization/languages";
import { texts as ar } from "./ar";
import { texts as da } from "./da";
import { texts as de } from "./de";
import { texts as el } from "./el";
import { texts as en } from "./en";
import { texts as es } from "./es";
import { texts as fi } from "./fi";
import { texts as fr } from "./fr";
import { texts as he } from "./he";
import { texts as is } from "./is";
import { texts as it } from "./it";
import { texts as ja } from "./ja";
import { texts as ko } from "./ko";
import { texts as nb } from "./nb";
import { texts as nl } from "./nl";
import { texts as pt } from "./pt";
import { texts as ru } from "./ru";
import { texts as sv } from "./sv";
import { texts as tr } from "./tr";
import { texts as zh } from "./zh";

/**
 * English sets the keys, and each value is widened to string. A translation may word a text as it
 * likes, but one that lacks a key of English fails to compile in the table below.
 */
export type LessonTexts = { readonly [Key in keyof typeof en]: string };

/**
 * The record type asks for an entry for each LanguageCode, so a code added there without its texts
 * here is a type error, as is an entry for a code that isn't known.
 */
export const LessonI18n: Readonly<Record<LanguageCode, LessonTexts>> = {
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
