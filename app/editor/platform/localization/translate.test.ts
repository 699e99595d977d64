/*
 * Checks how a text from the page is taken apart, translated and put together again with its
 * blanks, icons, numbers and arrows. The language is state shared by all tests here: French is set
 * before them and English afterwards. A test that needs another language has to put French back.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { interfaceLanguage } from "../../languages/languages";
import { missingTexts, translateUIMessage } from "./translate";

beforeAll(() => {
  interfaceLanguage.code = "fr";
});
afterAll(() => {
  interfaceLanguage.code = "en";
});

// In the name with a dash, the first capture stops at the first " — ": "A" is the voice, "B — C"
// the rest.
test.each([
  ["a key between blanks", "\n  Previous ", "\n  Précédent "],
  ["an icon in front", "  ← Previous ", "  ← Précédent "],
  ["an arrow behind", "Import ▾", "Importer ▾"],
  ["a number in front", "12 — Flute", "12 — Flûte"],
  ["a number inside", "Diagnostics (7)", "Diagnostics (7)"],
  ["icon and number", "⚠ Diagnostics (7)", "⚠ Diagnostics (7)"],
  ["two patterns that could fit", "Measure 2 / 9", "Mesure 2 / 9"],
  ["an instrument among the values", "8 notes · channel 1 · Flute", "Notes : 8 · canal 1 · Flûte"],
  ["a name unknown to the tables", "8 notes · channel 1 · Kazoo", "Notes : 8 · canal 1 · Kazoo"],
  [
    "a name with a dash",
    "Follow V:A — B — C. View only: audio mix is unchanged.",
    "Suivre V:A — B — C. Affichage seulement : le mixage ne change pas.",
  ],
  ["the source of the timing", "Ready · MIDI → ABC", "Prêt · MIDI → ABC"],
  [
    "the note about storage",
    "● Unsaved changes · storage unavailable: export a project",
    "● Modifications non enregistrées · stockage indisponible : exportez un projet",
  ],
  ["no translation", " Quaver 3 ", " Quaver 3 "],
])("on the page, %s", (_, text, expected) => {
  expect(translateUIMessage(text)).toBe(expected);
});

test("arrows point along the reading direction, the one between two formats doesn't turn", () => {
  interfaceLanguage.code = "he";
  expect(["← Previous", "Next →", "Ready · MIDI → ABC"].map(translateUIMessage)).toEqual([
    "→ הקודם",
    "הבא ←",
    "מוכן · MIDI → ABC",
  ]);
  interfaceLanguage.code = "fr";
});

test("texts without a translation are remembered, numbers and signs aren't", () => {
  // Earlier cases leave entries too, such as "Quaver 3".
  missingTexts.clear();
  // Only texts with two Latin letters in a row are counted, so "12 · 4" and "x" leave no entry.
  for (const text of ["Quaver", "Quaver", "12 · 4", "x"]) translateUIMessage(text);
  expect([...missingTexts]).toEqual([["Quaver", 2]]);
});
