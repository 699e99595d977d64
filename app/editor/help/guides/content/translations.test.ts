import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../../test/translations";
import { translations } from "./languages";

test.each(TRANSLATIONS)("$name says in the guides what English says", ({ code }) => {
  const { hero, lesson, texts } = translations[code];
  const english = Object.fromEntries(Object.keys(texts).map((text) => [text, text]));
  expect([
    ...translationFaults(code, translations.en.hero, hero),
    ...translationFaults(code, { ...translations.en.lesson }, { ...lesson }),
    ...translationFaults(code, english, texts),
  ]).toEqual([]);
});
