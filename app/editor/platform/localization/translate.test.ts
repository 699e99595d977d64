import { afterAll, beforeAll, expect, test } from "vitest";
import { teach } from "../../../../test/translations";
import { interfaceLanguage } from "../../languages/languages";
import { defineTexts, textOf } from "./messages";
import { missingTexts, tr, translateUIMessage } from "./translate";

const texts = {
  Previous: "Précédent",
  Import: "Importer",
  Flute: "Flûte",
  Ready: "Prêt",
  "Page {0}/{1}": "Page {0} sur {1}",
  "Diagnostics ({0})": "Diagnostics : {0}",
  "{0} · {1} annotations": "{0} · {1} annotations ",
  "{0} notes · channel {1} · {2}": "{0} notes · canal {1} · {2}",
  "{0} notes": "{0} sons",
  "Measure {0} / {1}": "Mesure {0} / {1}",
  "Measure {0}": "Mesure {0}",
  "Follow V:{0} — {1}. View only: audio mix is unchanged.": "Suivre {0} ({1})",
  "● Unsaved changes": "● Modifié",
  "storage unavailable: export a project": "stockage indisponible",
};

beforeAll(() => {
  teach("fr", texts);
  interfaceLanguage.code = "fr";
});
afterAll(() => {
  interfaceLanguage.code = "en";
});

test.each([
  ["Page {0}/{1}", [3], "Page 3 sur {1}"],
  ["Page {0}/{1}", ["{1}", "$&"], "Page {1} sur $&"],
  ["No key: {0}", [0], "No key: 0"],
  ["constructor", [], "constructor"],
])("the message %s with %j reads %s", (message, values, expected) => {
  expect(tr(message, ...values)).toBe(expected);
});

test.each([
  ["a key between blanks", "\n  Previous ", "\n  Précédent "],
  ["an icon in front", "  ← Previous ", "  ← Précédent "],
  ["an arrow behind", "Import ▾", "Importer ▾"],
  ["a number in front", "12 — Flute", "12 — Flûte"],
  ["a number inside", "Diagnostics (7)", "Diagnostics : 7"],
  ["icon and number", "⚠ Diagnostics (7)", "⚠ Diagnostics : 7"],
  ["two patterns that could fit", "Measure 2 / 9", "Mesure 2 / 9"],
  ["an instrument among the values", "8 notes · channel 1 · Flute", "8 notes · canal 1 · Flûte"],
  ["a name unknown to the tables", "8 notes · channel 1 · Kazoo", "8 notes · canal 1 · Kazoo"],
  ["a name with a dash", "Follow V:A — B — C. View only: audio mix is unchanged.", "Suivre A (B — C)"],
  ["the source of the timing", "Ready · MIDI → ABC", "Prêt · MIDI → ABC"],
  [
    "the note about storage",
    "● Unsaved changes · storage unavailable: export a project",
    "● Modifié · stockage indisponible",
  ],
  ["no translation", " Quaver 3 ", " Quaver 3 "],
])("on the page, %s", (_, text, expected) => {
  expect(translateUIMessage(text)).toBe(expected);
});

test("arrows point along the reading direction, the one between two formats doesn't turn", () => {
  teach("he", { Previous: "הקודם", Next: "הבא", Ready: "מוכן" });
  interfaceLanguage.code = "he";
  expect(["← Previous", "Next →", "Ready · MIDI → ABC"].map(translateUIMessage)).toEqual([
    "→ הקודם",
    "הבא ←",
    "מוכן · MIDI → ABC",
  ]);
  interfaceLanguage.code = "fr";
});

test("texts without a translation are remembered, numbers and signs aren't", () => {
  missingTexts.clear();
  for (const text of ["Quaver", "Quaver", "12 · 4", "x"]) translateUIMessage(text);
  expect([...missingTexts]).toEqual([["Quaver", 2]]);
});

test("a short key is looked up in the interface language, and falls back to itself", () => {
  defineTexts("LOOP", { follow: "Follow" });
  expect([textOf("LOOP", "follow"), textOf("LOOP", "end")]).toEqual(["Suivre", "end"]);
});
