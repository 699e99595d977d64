import { expect, test } from "vitest";
import { unsaidTexts } from "../../../tools/texts.mjs";
import { translations } from "./translations";

/** The exports of tracker modules and lessons speak English and French alone in places. That may shrink, not grow. */
const UNTRANSLATED = 73;

const english = Object.keys(translations.fr);
const placeholders = (text: string) => [...new Set(text.match(/\{\d+\}/g))].sort().join();

test.each(Object.entries(translations))(
  "%s has the texts of the others, with their values and without markup",
  (code, texts) => {
    expect(Object.keys(texts)).toEqual(english);
    const untranslated = Object.values(texts).filter((text) => !text).length;
    expect(untranslated).toBeLessThanOrEqual(code === "fr" ? 0 : UNTRANSLATED);
    const faulty = Object.entries<string>(texts).filter(
      ([text, translated]) =>
        translated && (placeholders(text) !== placeholders(translated) || /<\S/.test(translated)),
    );
    expect(faulty).toEqual([]);
  },
);

test("nothing is translated that nobody says", () => {
  expect(unsaidTexts(english)).toEqual([]);
});
