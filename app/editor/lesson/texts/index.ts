/** What a lesson says, in every language of the editor. */
import { inEveryLanguage, type LanguageCode } from "../../platform/localization/languages";
import { texts as en } from "./en";

export type LessonTexts = { readonly [Key in keyof typeof en]: string };

/** English stands in for the others. */
const translations: Readonly<Partial<Record<LanguageCode, LessonTexts>>> = { en };

export const LessonI18n = inEveryLanguage((code): LessonTexts => translations[code] ?? en);
