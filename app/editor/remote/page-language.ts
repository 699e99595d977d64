/** The texts of remote control in the language of the page. */
import { languageOf } from "../platform/localization/languages";
import { rows } from "./help-texts";

/** Where the page says its own language, which lessons set without more ado. */
export const pageLanguage = (): string => document.documentElement.lang.replace(/-.*/, "") || "en";

export const helpTexts = () => rows[languageOf(pageLanguage()).code];
