/*
 * Compares the translated texts of the guides with English, then checks the example words in the
 * control finder's hint. Faults from the hero, the lesson chapters and the prose land in one list,
 * so that a failing language shows them together.
 */
import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../../test/translations";
import { UI_LANGUAGES } from "../../../languages/languages";
import { inAllLanguages } from "../../../languages/translate";
import { ABCStartupDescriptions } from "../../../startup/texts";
import controls from "./controls.json";
import { dictionaryOf } from "./dictionary";
import { hero, lessonChapters } from "./headings";
import { texts } from "./texts";

/** What startup options do is said more freely. */
const options = Object.values(ABCStartupDescriptions.en);
const prose = texts.filter((text) => !options.includes(text));

test.each(TRANSLATIONS)("$name says in the guides what English says", ({ code }) => {
  expect([
    ...translationFaults(code, hero.en, hero[code]),
    ...translationFaults(code, lessonChapters.en, lessonChapters[code]),
    ...translationFaults(code, prose, inAllLanguages(prose)[code]),
  ]).toEqual([]);
});

test.each(UI_LANGUAGES)("in $name the control finder suggests words that it finds", ({ code }) => {
  const names = controls[code].map((name) => name.toLowerCase());
  // A language without this entry gets an empty hint, which ends with no control's name, so the
  // next check fails.
  const hint = dictionaryOf(code)["Try velocity, annotate, loop, export…"] ?? "";
  // The first word follows one such as "Try".
  const [first = "", ...others] = hint.toLowerCase().split(/[,،、…]/, 4);
  expect(names.some((name) => first.endsWith(name))).toBe(true);
  // "Try velocity, annotate, loop, export…" leaves annotate, loop and export here. These need only
  // be part of a name, while the first word must end with a whole one.
  expect(others.filter((word) => !names.some((name) => name.includes(word.trim())))).toEqual([]);
});
