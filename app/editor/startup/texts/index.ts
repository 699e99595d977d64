/** The texts of start-up, of its console and of the gate for file dialogs. English texts are the keys. */
import { defineTexts, type LanguageCode } from "../../platform";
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

export type StartupText = keyof typeof en;
export type StartupTexts = Readonly<Record<StartupText, string>>;

export const ABCStartupMessages: Readonly<Record<LanguageCode, StartupTexts>> = {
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

/** The text in the page's language; a text that isn't in the table comes back unchanged. */
export function ABCStartupText(key: string): string {
  const language = document.documentElement.lang.split("-")[0] ?? "";
  const texts = new Map(Object.entries(ABCStartupMessages)).get(language) ?? en;
  return new Map(Object.entries(texts)).get(key) ?? key;
}

defineTexts("ABCStartupMessages", ABCStartupMessages, ["Exit full screen before accessing a local file."]);
