/** Everything in the guides that isn't prose of their pages. The build puts it in its places. */
import { inEveryLanguage, UI_LANGUAGES } from "../../../languages/languages";
import { rows } from "../../../remote/help-texts";
import { desktopTexts } from "../../desktop-texts";
import controls from "./controls.json";
import { dictionaryOf, isControl } from "./dictionary";
import { guidePalettes } from "./guide-palettes";
import { hero, lessonChapters } from "./headings";
import {
  desktopArticles,
  lessonArticles,
  lessonOptionArticles,
  ornamentArticles,
  yue2Articles,
} from "./lesson-articles";
import { element } from "./markup";
import { lessonOptionTable, limitTable, operationList, startupOptionTable } from "./reference";
import type { KeyedTexts } from "./types";

/** Markup by the name of its place in the pages. */
const parts: Readonly<Record<string, string>> = {
  "language-options": UI_LANGUAGES.map(({ code, name }) => `<option value="${code}">${name}</option>`).join(
    "",
  ),
  palettes: guidePalettes
    .map(({ id, name, colours, screen }) => {
      // The custom property names aren't valid identifiers, so each is renamed as it is taken out.
      // The fifth colour, --accentink, is left behind because the strip has no swatch for it, and
      // screen comes from the palette itself since it isn't one of the page's colours.
      const { "--bg": bg, "--surface": surface, "--ink": ink, "--accent": accent } = colours;
      // The order of this array is the order of the swatches from first to last. For the vintage
      // palette it gives #d8cfb0, #e9e0c7, #33291a, #33291a and #1b1e1b, so ink and accent appear
      // as two equal swatches. A palette without one of the properties yields an empty string
      // here, and the browser then ignores that background; the swatch is still written, so the
      // strip keeps five places.
      const strip = [bg, surface, ink, accent, screen].map(
        (colour) => `<i style="background:${colour}"></i>`,
      );
      // The swatches are joined explicitly because an array placed straight into a template string
      // would put commas between them. data-theme carries the palette's id, which ties the button
      // to its palette independently of the visible name. Each button starts with
      // aria-pressed="false", so this markup marks no palette as the chosen one. type="button"
      // keeps a click from submitting a form.
      return `<button type="button" class="palette" data-theme="${id}" aria-pressed="false"><span>${strip.join("")}</span>${name}</button>`;
    })
    .join("\n"),
  controls: controls.en.map((name) => element("li", name)).join("\n"),
  "lesson-articles": lessonArticles,
  "lesson-option-articles": lessonOptionArticles,
  "ornament-articles": ornamentArticles,
  "yue2-articles": yue2Articles,
  "desktop-articles": desktopArticles,
  "startup-options": startupOptionTable,
  "lesson-options": lessonOptionTable,
  operations: operationList,
  limits: limitTable,
};

/** The help on remote control by its places there; what it says of lessons stands apart. */
const keyedTexts = inEveryLanguage((code): KeyedTexts => {
  // Rows are picked by position: the empty places skip rows 0, 1 and 2, then start is row 3,
  // safety row 7, title row 8 and options row 10. Inserting a row before the last of these in the
  // help texts shifts every later name to the wrong text without a type error if all rows are
  // strings, so both places must change together.
  const [, , , start, read, control, exports, safety, title, use, options] = rows[code];
  // The numeric keys repeat the row numbers of the source, so the gap between 0 and 3 is intended:
  // rows 1 and 2 are not passed on. Renumbering the keys to close the gap would point the places
  // in the pages at other texts. Rows 8 to 10 get names under meta instead of numbers.
  return {
    0: rows[code][0],
    3: start,
    4: read,
    5: control,
    6: exports,
    7: safety,
    meta: { title, use, options },
  };
});

/**
 * Derived from the value, so a new member of guideContent reaches the type without a second edit.
 * Naming the constant before its declaration is allowed because typeof in a type is never
 * evaluated at run time.
 */
export type GuideContent = typeof guideContent;

/**
 * Gathers the parts built above and the imported texts in one object. The colours come from the
 * palette with the id ivory; if that id is renamed, the lookup falls back to an empty object
 * without an error. The languages member runs dictionaryOf for the languages, where control names
 * are entered after the guide texts and so win when both have the same English key; a control
 * without a translation keeps its English name. Since isControl is a function, JSON.stringify
 * would drop it, so the object can't be passed on whole as JSON.
 */
export const guideContent = {
  parts,
  keyedTexts,
  desktopTexts,
  colours: guidePalettes.find(({ id }) => id === "ivory")?.colours ?? {},
  languages: inEveryLanguage(dictionaryOf),
  isControl,
  hero,
  lessonChapters,
};
