/** What editor and lessons say about instruments and lessons, in every language. Lessons carry these tables. */
import { inEveryLanguage, type LanguageCode } from "../languages";
import { texts as en } from "./en";
import type { HelpTexts } from "./types";

export type { HelpTexts };

const languages: Readonly<Record<LanguageCode, HelpTexts>> = inEveryLanguage(() => en);

export const InstrumentI18n = inEveryLanguage((code) => languages[code].instrument);
export const TunerI18n = inEveryLanguage((code) => languages[code].tuner);
export const InstrumentLaunchHelp = inEveryLanguage((code) => languages[code].launch);
export const LessonErgonomicsHelp = inEveryLanguage((code) => languages[code].ergonomics);
export const LessonAudioHelp = inEveryLanguage((code) => languages[code].audio);
export const LessonReadingI18n = inEveryLanguage((code) => languages[code].reading);

/** The paragraph about instruments in pieces. Lessons tell how ornaments are played, too. */
export function instrumentHelp(code: LanguageCode, ornamentHelp?: string): string[] {
  const { instrumentHelp, launch, ergonomics, audio, reading } = languages[code];
  const [, , , , resetLayout, notation] = launch;
  const ornaments = ornamentHelp === undefined ? [] : [ornamentHelp];
  return [instrumentHelp, ...ornaments, notation, resetLayout, ergonomics, audio, reading.help];
}

export const InstrumentHelp = inEveryLanguage((code) => instrumentHelp(code).join(" "));
