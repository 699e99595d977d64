/*
 * Runs once for each listed translation and compares its performance messages with the English
 * ones, expecting no faults.
 */
import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../test/translations";
import { PERFORMANCE_MESSAGES } from "./texts";

test.each(TRANSLATIONS)("$name says about the performance profile what English says", ({ code }) => {
  expect(translationFaults(code, PERFORMANCE_MESSAGES.en, PERFORMANCE_MESSAGES[code])).toEqual([]);
});
