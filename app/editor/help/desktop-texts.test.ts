/*
 * Checks each translation of the desktop help against the English text; an empty list of faults
 * passes.
 */
import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../test/translations";
import { desktopTexts } from "./desktop-texts";

test.each(TRANSLATIONS)("$name says about the desktop edition what English says", ({ code }) => {
  expect(translationFaults(code, desktopTexts.en, desktopTexts[code])).toEqual([]);
});
