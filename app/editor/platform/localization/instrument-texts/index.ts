/** What editor and lessons say about instruments and lessons, in every language. Lessons carry these tables. */
import { inEveryLanguage, type LanguageCode } from "../languages";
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
import type { HelpTexts } from "./types";
import { texts as zh } from "./zh";

/**
 * Passed on so that users of these tables can name their shape without importing from `./types`.
 */
export type { HelpTexts };

/**
 * The record type demands an entry for each language code, so a language without texts fails the
 * type check instead of showing up as `undefined` on a page. `tr` is the Turkish table here, not
 * the translating function of that name elsewhere.
 */
const languages: Readonly<Record<LanguageCode, HelpTexts>> = {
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

/**
 * From here the tables are turned round: the files group texts by language and then subject, while
 * callers choose the subject first and then the language, as in `InstrumentI18n[code].tuning`.
 */
export const InstrumentI18n = inEveryLanguage((code) => languages[code].instrument);
export const TunerI18n = inEveryLanguage((code) => languages[code].tuner);
export const InstrumentLaunchHelp = inEveryLanguage((code) => languages[code].launch);
export const LessonErgonomicsHelp = inEveryLanguage((code) => languages[code].ergonomics);
export const LessonAudioHelp = inEveryLanguage((code) => languages[code].audio);
/**
 * Its `help` also closes the assembled paragraph, so a change to that text shows in both places.
 */
export const LessonReadingI18n = inEveryLanguage((code) => languages[code].reading);

/** The paragraph about instruments in pieces. Lessons tell how ornaments are played, too. */
export function instrumentHelp(code: LanguageCode, ornamentHelp?: string): string[] {
  // Inside this function `instrumentHelp` is the language's list of paragraphs and hides the
  // function's own name.
  const { instrumentHelp, launch, ergonomics, audio, reading } = languages[code];
  // Only the fifth and sixth entries belong in the paragraph. They are found by position, so each
  // language must keep the same order in `launch`.
  const [, , , , resetLayout, notation] = launch;
  const ornaments = ornamentHelp === undefined ? [] : [ornamentHelp];
  // Without ornament help the spread list is empty and leaves no gap. The list from `languages` is
  // copied into a new array, so callers can change the result without touching the table.
  return [...instrumentHelp, ...ornaments, notation, resetLayout, ergonomics, audio, reading.help];
}

/**
 * Out here the name means the function again. Called without ornaments, it gives the pieces that
 * are joined by single spaces into one paragraph.
 */
export const InstrumentHelp = inEveryLanguage((code) => instrumentHelp(code).join(" "));
