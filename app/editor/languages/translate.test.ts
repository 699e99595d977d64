/*
 * Checks how texts are looked up and filled in with French as the interface language. `tr` and
 * `textOf` read that one shared setting at each call, so it is set before the tests and put back
 * to English after them.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { interfaceLanguage } from "./languages";
import { inAllLanguages, textOf, tr } from "./translate";
import type { EnglishText } from "./translations";

beforeAll(() => {
  interfaceLanguage.code = "fr";
});
afterAll(() => {
  interfaceLanguage.code = "en";
});

// Values go in as they are: a `{1}` from a value isn't filled again, and `$&` isn't read as a
// replacement pattern.
test.each<[text: EnglishText, values: readonly unknown[], expected: string]>([
  ["Page {0}/{1}", [3], "Page 3/{1}"],
  ["Page {0}/{1}", ["{1}", "$&"], "Page {1}/$&"],
  ["Measure {0}", [0], "Mesure 0"],
])("the text %s with %j reads %s", (text, values, expected) => {
  expect(tr(text, ...values)).toBe(expected);
});

test("a table is read by key, and says itself what it lacks", () => {
  const table = { follow: "Follow" } as const;
  expect(["follow", "end", "constructor"].map((key) => textOf(table, key))).toEqual([
    "Suivre",
    "end",
    "constructor",
  ]);
});

test("tables and lists are read by language, without the word that tells a meaning from another", () => {
  expect(inAllLanguages({ hole: "Open|hole" }).en).toEqual({ hole: "Open" });
  expect(inAllLanguages(["Open", "Open|hole"]).fr).toEqual(["Ouvrir", "Ouvert"]);
});
