/*
 * Holds the language tables against one another and against the texts of the page's markup.
 * English is the measure: its keys are those of the French file, in the same order.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import { markupTexts, unsaidTexts } from "../../../tools/texts.mjs";
import { isEnglishText } from "./translate";
import { translations } from "./translations";

/** These exports and their stages speak English and French alone in places. */
const PARTLY_TRANSLATED = [
  "messages/stages",
  "tracker/texts/mod",
  "tracker/texts/techniques",
  "tracker/texts/xm",
]
  .map((file) => readFileSync(join(import.meta.dirname, `../export/${file}.ts`), "utf8"))
  .join();

const { en, ...others } = translations;
const english = Object.keys(en);
/**
 * Sorted and without repeats, so a translation may move or repeat a value: "{1} {0} {1}" gives
 * "{0},{1}".
 */
const placeholders = (text: string) => [...new Set(text.match(/\{\d+\}/g))].sort().join();

test.each(Object.entries(others))(
  "%s has the texts of the others, with their values and without markup",
  (code, texts) => {
    // The order counts too, since the page pairs its lists with the English texts by place.
    expect(Object.keys(texts)).toEqual(english);
    const rows = Object.entries<string>(texts);
    // The text must stand in those sources in double quotes to be found.
    const isOptional = (text: string) => code !== "fr" && PARTLY_TRANSLATED.includes(JSON.stringify(text));
    expect(rows.filter(([text, translated]) => !translated && !isOptional(text))).toEqual([]);
    const faulty = rows.filter(
      ([text, translated]) =>
        translated && (placeholders(text) !== placeholders(translated) || /<\S/.test(translated)),
    );
    expect(faulty).toEqual([]);
  },
);

test("the languages have what the page says, and nothing else", () => {
  expect(markupTexts().filter((text) => !isEnglishText(text))).toEqual([]);
  expect(unsaidTexts(english)).toEqual([]);
});
