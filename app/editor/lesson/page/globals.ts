/** What the page's other scripts have published. They run before the player, in the order of the file. */
import type { ABCMCPHelp as RemoteHelp } from "../../remote/help-section";
import type { CoreObjects } from "./core";
import type { TextObjects } from "./i18n";
import type { ThemeObjects } from "./themes";

/** The script of remote control stands apart from the others. */
interface RemoteObjects {
  readonly ABCMCPHelp?: typeof RemoteHelp;
}

export const {
  ABCMCPHelp,
  InstrumentHelp,
  InstrumentI18n,
  LessonI18n,
  LessonInstruments,
  LessonPayload,
  LessonReadingI18n,
  LessonScoreSupport,
  LessonSound,
  LessonTab,
  LessonThemes,
  OrnamentLocales,
  TunerI18n,
} = globalThis as unknown as CoreObjects & TextObjects & ThemeObjects & RemoteObjects;
