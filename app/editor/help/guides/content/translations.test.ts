import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../../test/translations";
import { listInAllLanguages } from "../../../platform/localization/texts-by-language";
import { ABCStartupDescriptions } from "../../../startup/texts";
import { hero, lessonChapters } from "./headings";
import { texts } from "./texts";

/** What startup options do is said more freely. */
const options = Object.values(ABCStartupDescriptions.en);
const prose = texts.filter((text) => !options.includes(text));

test.each(TRANSLATIONS)("$name says in the guides what English says", ({ code }) => {
  expect([
    ...translationFaults(code, hero.en, hero[code]),
    ...translationFaults(code, lessonChapters.en, lessonChapters[code]),
    ...translationFaults(code, prose, listInAllLanguages(prose)[code]),
  ]).toEqual([]);
});
