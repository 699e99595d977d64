/** The help's paragraph about instruments. */

import { inEveryLanguage, type LanguageCode } from "../../languages/languages";
import {
  InstrumentLaunchHelp,
  instrumentParagraphs,
  LessonAudioHelp,
  LessonErgonomicsHelp,
  LessonReadingI18n,
} from "./instrument-texts";

/** In pieces. Lessons tell how ornaments are played, too. */
export function instrumentHelp(code: LanguageCode, ornamentHelp?: string): string[] {
  // Taken by position: the first four entries, the reset button's label and three startup options,
  // are skipped. A text inserted before the fifth would shift both names without a type error if
  // all entries are plain strings.
  const [, , , , resetLayout, notation] = InstrumentLaunchHelp[code];
  const ornaments = ornamentHelp === undefined ? [] : [ornamentHelp];
  // The order is the reading order. Ornaments follow directly behind the instrument paragraphs,
  // and notation comes before the layout reset although the table has them the other way round.
  return [
    ...instrumentParagraphs[code],
    ...ornaments,
    notation,
    resetLayout,
    LessonErgonomicsHelp[code],
    LessonAudioHelp[code],
    LessonReadingI18n[code].help,
  ];
}

/**
 * The editor's form: one string for each language, without a piece about ornaments.
 */
export const InstrumentHelp = inEveryLanguage((code) => instrumentHelp(code).join(" "));
