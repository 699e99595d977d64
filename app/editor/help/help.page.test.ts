/*
 * Checks in the browser that the help and the startup console say what the tables of texts say.
 * The first test reads the help as shown, switches languages in the running page and reads it
 * again. The second compares the startup descriptions with the launch help, language by language.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../test/page";
import { InstrumentHelp } from "../platform/localization/instrument-help";
import {
  InstrumentI18n,
  InstrumentLaunchHelp,
  LessonReadingI18n,
} from "../platform/localization/instrument-texts";
import { rows } from "../remote/help-texts";
import { desktopTexts } from "./desktop-texts";

test("the help follows the language, holds each entry once, and fits a small window", async () => {
  const page = await openEditor({
    width: 700,
    before: () => localStorage.setItem("velmora-ui-language", "fr"),
  });
  await page.getByRole("button", { name: "Aide", exact: true }).click();
  // Opening the help moves the focus to its first link, for readers with a keyboard.
  expect(await page.evaluate(() => document.activeElement?.getAttribute("href"))).toBe("#h-toolbar");
  // Reads the page afresh at each call. Selectors give lists, so an entry that was added twice
  // shows up as a second item.
  const shown = () =>
    page.evaluate(() => {
      const texts = (selector: string) =>
        [...document.querySelectorAll<HTMLElement>(`#m-help ${selector}`)].map(
          (element) => element.textContent,
        );
      // A missing body counts as cut off, so the test can't pass without one.
      const body = document.querySelector("#m-help .help-body");
      return {
        link: texts('[href="#h-instruments"]'),
        instruments: texts("#h-instruments > *"),
        reading: texts("#h-reading-status"),
        desktop: texts("#h-desktop > *"),
        remote: texts("#h-mcp > :not(pre)"),
        directions: [...document.querySelectorAll<HTMLElement>("#m-help section[dir]")].map(({ dir }) => dir),
        isCutOff: !body || body.scrollWidth > body.clientWidth,
      };
    });
  // Of the rows, the first and those at 3 to 7 are expected, six texts in all.
  const expected = (code: "fr" | "ar", dir: string) => ({
    link: [InstrumentI18n[code].help],
    instruments: [InstrumentI18n[code].help, InstrumentHelp[code]],
    reading: [LessonReadingI18n[code].help],
    desktop: Object.values(desktopTexts[code]),
    remote: [rows[code][0], ...rows[code].slice(3, 8)],
    directions: [dir, dir, dir, dir],
    isCutOff: false,
  });
  expect(await shown()).toEqual(expected("fr", "ltr"));
  // Five changes in a row must leave one entry each, in the last language, Arabic, with its
  // direction.
  await page.evaluate(() => {
    for (const code of ["en", "he", "de", "ja", "ar"]) window.modules.platform.setInterfaceLanguage(code);
  });
  expect(await shown()).toEqual(expected("ar", "rtl"));

  // As a browser does that translates the page.
  await page.evaluate(() => document.documentElement.setAttribute("lang", "fr-CA"));
  // "fr-CA" has to lead to the French texts. No language event is sent here, so this covers the
  // observer of the "lang" attribute.
  expect((await shown()).link).toEqual([InstrumentI18n.fr.help]);
});

test("the startup console describes the tablature and the reset in every language", async () => {
  const page = await openEditor();
  const described = await page.evaluate(() => Reflect.get(window, "ABCStartupDescriptions"));
  for (const [code, [, notation, , , reset]] of Object.entries(InstrumentLaunchHelp)) {
    expect(described[code]).toMatchObject({ notation, "reset-layout": reset });
  }
});
