/*
 * Sets the shared interface language and then looks up a phrase, which must come in that language
 * even though earlier cases used another one. The keys include one with a space in it.
 */
import { afterAll, expect, test } from "vitest";
import { interfaceLanguage, type LanguageCode } from "../../platform";
import { text } from "./phrases";

// The language is module state that the last case leaves behind, so English is put back.
afterAll(() => {
  interfaceLanguage.code = "en";
});

test.each<[LanguageCode, string, string]>([
  ["en", "connect", "Connect"],
  ["fr", "openProject", "Ouvrir un projet"],
  ["de", "connect", "Verbinden"],
  ["nb", "connect", "Koble til"],
  ["de", "openProject", "Projekt öffnen"],
  [
    "fr",
    "pitchDown",
    "Abaisser la note sélectionnée d’un demi-ton. Alt+flèches ou Alt+molette ; Maj : octave.",
  ],
  [
    "de",
    "pitchDown",
    "Gewählte Note tiefer. Senkrecht ziehen; Alt+Pfeile oder Alt+Mausrad. Umschalt: Oktave.",
  ],
  ["de", "MIDI unavailable", "MIDI nicht verfügbar"],
])("in %s, %s reads %s", (code, key, expected) => {
  interfaceLanguage.code = code;
  expect(text(key)).toBe(expected);
});
