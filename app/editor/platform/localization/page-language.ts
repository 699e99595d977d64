import { languageOf, type UiLanguage } from "../../languages/languages";

/** The language that the page says it is in, which lessons set without more ado. */
export const pageLanguage = (): UiLanguage => languageOf(document.documentElement.lang.replace(/-.*/, ""));
