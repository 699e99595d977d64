/*
 * Compares the sound texts of each interface language with the English ones, so that no
 * translation drops a placeholder, sign or setting.
 */
import { expect, test } from "vitest";
import { UI_LANGUAGES } from "../languages/languages";
import { translated } from "../languages/translate";
import { LOOP_TEXTS, OrnamentLocales } from "./texts";
import { AUDITION_HELP } from "./texts/audition";
import { SOUND_TEXTS } from "./texts/sound-settings";

/** Placeholders, names, signs and settings, which every language writes alike. */
const fixedParts = (text: string) =>
  new Set(text.match(/\{\d\}|~|![a-z]+!|ornaments[.=]\S+|\b(?:ABC|MIDI|HTML|MCP)\b/g));

test.each(UI_LANGUAGES.map(({ code }) => code))("nothing is lost in %s", (code) => {
  const { title, label, help } = OrnamentLocales[code];
  expect([title, label, help]).not.toContain("");
  // Sets ignore order and repetition: a translation may move a sign or write it once instead of
  // twice, but not lose it.
  expect(fixedParts(help)).toEqual(fixedParts(OrnamentLocales.en.help));
  for (const english of [LOOP_TEXTS, AUDITION_HELP, SOUND_TEXTS].flatMap((table) => Object.values(table))) {
    expect(fixedParts(translated(english, code)), english).toEqual(fixedParts(english));
  }
});
