/** The chapters that stand on the page in every language. They are made of what the editor and its lessons say. */
import { yue2Texts } from "../../../export";
import { describeParameter, specs } from "../../../lesson/core/index";
import { LessonI18n } from "../../../lesson/texts";
import { instrumentHelp } from "../../../platform/localization/instrument-help";
import {
  InstrumentI18n,
  LessonReadingI18n,
  TunerI18n,
} from "../../../platform/localization/instrument-texts";
import { rows } from "../../../remote/help-texts";
import { LessonTab } from "../../../score";
import { OrnamentLocales } from "../../../sound";
import { desktopTexts } from "../../desktop-texts";
import { lessonChapters } from "./headings";
import { articles, code, element, escaped, paragraphs, table } from "./markup";

/**
 * Kept outside the language callback because the addresses are the same in every language. They
 * are written with a bare &, which element() turns into &amp; later; writing the entity here would
 * escape it twice.
 */
const EXAMPLES = [
  "lesson.html?mode=step&voice=1",
  "lesson.html?mode=keyboard&layout=azerty&octave=4",
  "lesson.html?instrument=recorder&score-zoom=150&lang=fr",
];

/**
 * The order here is the order of the paragraphs on the page. The const assertion keeps the literal
 * key names, so that texts[key] is checked against the desktop texts and a misspelt key does not
 * compile.
 */
const DESKTOP_PARAGRAPHS = ["install", "files", "mcp", "permissions", "limits"] as const;

/**
 * The callback runs once for each interface language while this module loads, so the export is a
 * finished string. A language without an entry in rows or lessonChapters would make the
 * destructuring throw at import, not when the page is shown.
 */
export const lessonArticles = articles("data-instrument-lang", (language) => {
  // The row is read by position: nine entries are skipped, then indexes 9 and 10 are taken.
  // Inserting or removing an entry before them in rows would silently put other sentences into the
  // chapter.
  const [, , , , , , , , , use, options] = rows[language];
  const { title } = lessonChapters[language];
  return element("h2", title) + paragraphs([use, options, ...instrumentHelp(language)]);
});

/**
 * Joins a heading, sample addresses, a table of the lesson parameters and closing instructions.
 * Names, values and defaults come from the same specs in every language; only the descriptions and
 * the surrounding sentences are translated.
 */
export const lessonOptionArticles = articles("data-lesson-lang", (language) => {
  const { startup } = lessonChapters[language];
  // Gathers the wording of several modules so that describeParameter can phrase any parameter from
  // one argument. Only the notation labels are read with optional chaining: a language without
  // them passes undefined, whereas a language missing from OrnamentLocales would throw on label.
  const words = {
    lesson: LessonI18n[language],
    instrument: InstrumentI18n[language],
    tuner: TunerI18n[language],
    reading: LessonReadingI18n[language],
    ornaments: OrnamentLocales[language].label,
    notation: LessonTab.labels[language]?.[0],
  };
  // Each spec becomes one row in the order of specs. The cells are turned into markup here because
  // table() inserts them as they are; the description is the only one shown as running text.
  // String() keeps defaults such as 0 or false visible: code() sees the non-empty text "0", while
  // the bare number would count as empty.
  const options = specs.map(({ name, values, default: standard }) => [
    code(name),
    escaped(describeParameter(name, words)),
    code(values),
    code(String(standard)),
  ]);
  // The line breaks survive because a pre element shows them; in a paragraph the three addresses
  // would run together.
  const examples = element("pre", EXAMPLES.join("\n"));
  const instructions = element("p", LessonI18n[language].instructionsText);
  // The empty heading list spares the table column titles that would need translating; the rows
  // are still complete without them.
  return element("h2", startup) + examples + table([], options) + instructions;
});

/**
 * Carries the same attribute as the lesson option articles, so a selector on data-lesson-lang
 * matches both sets, and the YuE2 articles too. The h3 ranks it below their h2.
 */
export const ornamentArticles = articles("data-lesson-lang", (language) => {
  const { title, help } = OrnamentLocales[language];
  return element("h3", title) + element("p", help);
});

export const yue2Articles = articles("data-lesson-lang", (language) => {
  const { title, help } = yue2Texts[language];
  return element("h3", title) + element("p", help);
});

/**
 * Here each paragraph also carries its key, so that a single one can be found in the page without
 * relying on its position or language.
 */
export const desktopArticles = articles("data-desktop-lang", (language) => {
  const texts = desktopTexts[language];
  // Built by hand because element() cannot add attributes, which is why escaped() has to be called
  // explicitly. The key goes in unescaped; it can only be one of the fixed words in
  // DESKTOP_PARAGRAPHS.
  const body = DESKTOP_PARAGRAPHS.map((key) => `<p data-desktop-key="${key}">${escaped(texts[key])}</p>`);
  return element("h2", texts.title) + body.join("");
});
