/** What every translation owes to its English text, whatever the text is about. */
import { type LanguageCode, UI_LANGUAGES } from "../app/editor/languages/languages";

/** A text, or a list or record of them. */
type Texts = string | { readonly [key: string]: Texts } | readonly Texts[];

/** For `test.each`. */
export const TRANSLATIONS = UI_LANGUAGES.filter(({ code }) => code !== "en");

const SCRIPTS: Partial<Record<LanguageCode, RegExp>> = {
  el: /\p{Script=Greek}/gu,
  ru: /\p{Script=Cyrillic}/gu,
  ar: /\p{Script=Arabic}/gu,
  he: /\p{Script=Hebrew}/gu,
  zh: /\p{Script=Han}/gu,
  ja: /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/gu,
  ko: /\p{Script=Hangul}/gu,
};

/** What reads alike in every language. */
const FIXED = new RegExp(
  [
    /\??\b[a-z][a-z-]*=[\w,/|]*\w/, // parameters
    /--[a-z-]+/, // options of commands
    /\{\d+\}/, // placeholders
    /\b[a-z-]+\.[a-z]+\b/, // file names
    /\b[A-Z]\w+ → [A-Z]\w+/, // menu paths
    /\b[A-Z][a-z]+-[A-Z][a-z]+\b/, // folders
    /\b[A-Z][a-z]+[A-Z]\w+/, // names of programs
    /\b[A-Z][A-Z\d]+\b/, // formats and keys
    /\b[A-G][♯♭]?\d/, // notes
    /☰|\d+/,
  ]
    .map(({ source }) => source)
    .join("|"),
  "g",
);

/** French musicians don't call notes by letters. */
const FRENCH_NOTES: Readonly<Record<string, string>> = {
  do: "C",
  ré: "D",
  mi: "E",
  fa: "F",
  sol: "G",
  la: "A",
  si: "B",
};

/** One line for each thing that a text lost, or that it should not hold. */
export function translationFaults(code: LanguageCode, english: Texts, translated: Texts): string[] {
  if (typeof english !== "string") {
    const own = new Map(Object.entries(translated));
    return Object.entries(english).flatMap(([key, text]) =>
      translationFaults(code, text, own.get(key) ?? "").map((fault) => `${key}: ${fault}`),
    );
  }
  if (typeof translated !== "string" || !translated.trim()) return ["is empty"];
  const faults: string[] = [];
  if (/[<|\n]/.test(translated)) faults.push("holds markup, a line break or |");
  if (english.length > 40 && translated === english) faults.push("is English");
  const kept = fixedParts(translated);
  faults.push(...[...fixedParts(english)].filter((part) => !kept.has(part)).map((part) => `lost ${part}`));
  const prose = translated.replace(FIXED, "");
  const letters = prose.match(/\p{L}/gu)?.length ?? 0;
  const script = SCRIPTS[code];
  if (script && english.length > 40 && (prose.match(script)?.length ?? 0) < letters / 2) {
    faults.push("is written in another script");
  }
  return faults;
}

function fixedParts(text: string): Set<string> {
  const notes = text.replace(
    /(?<!\p{L})(do|ré|mi|fa|sol|la|si)(?=♯?\d)/gu,
    (note) => FRENCH_NOTES[note] ?? note,
  );
  return new Set(notes.match(FIXED));
}
