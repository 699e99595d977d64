/** The texts of start-up, of its console and of the gate for file dialogs. English texts are the keys. */
import { defineTexts, type LanguageCode } from "../../platform";
import * as ar from "./ar";
import * as da from "./da";
import * as de from "./de";
import * as el from "./el";
import * as en from "./en";
import * as es from "./es";
import * as fi from "./fi";
import * as fr from "./fr";
import * as he from "./he";
import * as is from "./is";
import * as it from "./it";
import * as ja from "./ja";
import * as ko from "./ko";
import * as nb from "./nb";
import * as nl from "./nl";
import * as pt from "./pt";
import * as ru from "./ru";
import * as sv from "./sv";
import * as tr from "./tr";
import * as zh from "./zh";

export type StartupText = keyof typeof en.texts;
export type StartupTexts = Readonly<Record<StartupText, string>>;
export type StartupDescriptions = Readonly<Record<keyof typeof en.descriptions, string>>;

interface Language {
  readonly texts: StartupTexts;
  readonly descriptions: StartupDescriptions;
}

/** What every language has to say about one matter. */
const inAll = <Value>(said: (language: Language) => Value): Record<LanguageCode, Value> => ({
  en: said(en),
  fr: said(fr),
  it: said(it),
  de: said(de),
  es: said(es),
  pt: said(pt),
  nl: said(nl),
  da: said(da),
  fi: said(fi),
  sv: said(sv),
  nb: said(nb),
  is: said(is),
  el: said(el),
  tr: said(tr),
  ru: said(ru),
  zh: said(zh),
  ja: said(ja),
  ko: said(ko),
  ar: said(ar),
  he: said(he),
});

export const ABCStartupMessages = inAll(({ texts }) => texts);

/** Language → option → what it does. Other subsystems add to it. */
export const ABCStartupDescriptions: Readonly<Record<LanguageCode, Record<string, string>>> = inAll(
  ({ descriptions }) => ({
    ...descriptions,
  }),
);

defineTexts("ABCStartupMessages", ABCStartupMessages, [
  "Exit full screen before accessing a local file.",
  "Startup error",
  "Startup cancelled.",
]);

const pageLanguage = () => document.documentElement.lang.split("-")[0] ?? "";

/** The text in the page's language; a text that isn't in the table comes back unchanged. */
export function ABCStartupText(key: string): string {
  const texts = ownValue(ABCStartupMessages, pageLanguage()) ?? en.texts;
  return ownValue(texts, key) ?? key;
}

/** What an option does, in the page's language as far as anybody has said it there. */
export function describeOption({ name, en, fr }: { name: string; en: string; fr: string }): string {
  const language = pageLanguage();
  const described = ownValue(ABCStartupDescriptions, language) ?? {};
  return ownValue(described, name) || (language === "fr" ? fr : en);
}

function ownValue<Value>(table: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}
