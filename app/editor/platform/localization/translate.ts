/** Translates the texts found on the page, with their icons and numbers. */
import { interfaceLanguage, languageOf } from "../../languages/languages";
import { isEnglishText, tr } from "../../languages/translate";
import { matchDynamicPattern } from "./patterns";

const MOST_MISSING = 1000;
const STORAGE_NOTE = "storage unavailable: export a project";
const CHANNEL_KEY = "{0} notes · channel {1} · {2}";

/** Interface text found without a translation → how often. */
export const missingTexts = new Map<string, number>();

/** A text of the page: blanks, icons and numbers around the words, and arrows behind them, stay. */
export function translateUIMessage(value: string): string {
  const core = value.trim().replace(/\s+/g, " ");
  if (!core) return value;
  const around = (text: string) =>
    value.slice(0, value.length - value.trimStart().length) + text + value.slice(value.trimEnd().length);
  if (core.includes(` · ${STORAGE_NOTE}`)) {
    const rest = translateUIMessage(core.replace(` · ${STORAGE_NOTE}`, ""));
    return around(`${rest} · ${tr(STORAGE_NOTE)}`);
  }
  const translated = translateCore(core);
  if (translated !== undefined) return around(turnArrows(translated));
  countMissing(core);
  return value;
}

function translateCore(core: string): string | undefined {
  return (
    translateKnown(core) ??
    translatePart(core, /^(\d+ ?[:—] ?)(.+)()$/) ??
    translatePattern(core) ??
    translatePart(core, /^()(.+)( · MIDI → ABC)$/) ??
    translateBehindIcon(core) ??
    translatePart(core, /^()(.+?)( +[▾→])$/)
  );
}

/** "← Previous" and "Next →": back and on are the other way round where one reads to the left. */
function turnArrows(text: string): string {
  if (languageOf(interfaceLanguage.code).dir === "ltr") return text;
  return text.replace(/^← /, "→ ").replace(/ →$/, " ←");
}

function translateKnown(key: string): string | undefined {
  return isEnglishText(key) ? tr(key) : undefined;
}

/** Translates the second of three captures. */
function translatePart(core: string, parts: RegExp): string | undefined {
  const [, before = "", key = "", after = ""] = parts.exec(core) ?? [];
  return isEnglishText(key) ? before + tr(key) + after : undefined;
}

function translatePattern(text: string): string | undefined {
  const match = matchDynamicPattern(text);
  if (!match) return undefined;
  // The last value of a track's line is the name of an instrument.
  const values = match.values.map((value, index) =>
    match.key === CHANNEL_KEY && index === 2 ? (translateKnown(value) ?? value) : value,
  );
  return tr(match.key, ...values);
}

function translateBehindIcon(core: string): string | undefined {
  const [, icon = "", text = "", ending = ""] = /^([^A-Za-z0-9]+)([A-Za-z].*?)( *[▾→]?)$/.exec(core) ?? [];
  const translated = text ? (translateKnown(text) ?? translatePattern(text)) : undefined;
  return translated === undefined ? undefined : icon + translated + ending;
}

function countMissing(text: string): void {
  const times = missingTexts.get(text);
  const isProse = /[A-Za-z]{2}/.test(text);
  if (isProse && (times !== undefined || missingTexts.size < MOST_MISSING)) {
    missingTexts.set(text, (times ?? 0) + 1);
  }
}
