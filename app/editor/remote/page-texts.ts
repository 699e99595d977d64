/** The texts of remote control in the language of the page. */
import { pageLanguage } from "../platform/localization/page-language";
import { rows } from "./help-texts";

export const helpTexts = () => rows[pageLanguage().code];
