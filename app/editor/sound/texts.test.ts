import { expect, test } from "vitest";
import { UI_LANGUAGES } from "../languages/languages";
import { OrnamentLocales } from "./texts";

/** Placeholders, names, signs and settings, which every language writes alike. */
const fixedParts = (text: string) =>
  new Set(text.match(/\{\d\}|~|![a-z]+!|ornaments[.=]\S+|\b(?:ABC|MIDI|HTML|MCP)\b/g));

test.each(UI_LANGUAGES.map(({ code }) => code))("nothing is lost in %s", (code) => {
  const { title, label, help } = OrnamentLocales[code];
  expect([title, label, help]).not.toContain("");
  expect(fixedParts(help)).toEqual(fixedParts(OrnamentLocales.en.help));
});
