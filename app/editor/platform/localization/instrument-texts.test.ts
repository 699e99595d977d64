/*
 * Holds the instrument texts of every tested translation against the English ones, and checks how
 * the help paragraph is put together. One helper gathers all tables of a language into a single
 * object, so that two languages can be compared in one call. The second test needs only English,
 * since the order of the pieces doesn't depend on the language.
 */
import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../test/translations";
import type { LanguageCode } from "../../languages/languages";
import { InstrumentHelp, instrumentHelp } from "./instrument-help";
import { InstrumentI18n, InstrumentLaunchHelp, LessonReadingI18n, TunerI18n } from "./instrument-texts";

/**
 * Includes the assembled help besides the tables, which also brings in the paragraphs, ergonomics
 * and audio texts that have no entry of their own here. A new table is compared only once it is
 * added here or becomes part of the help.
 */
const everything = (code: LanguageCode) => ({
  instrument: InstrumentI18n[code],
  tuner: TunerI18n[code],
  launch: InstrumentLaunchHelp[code],
  reading: LessonReadingI18n[code],
  help: instrumentHelp(code),
});

test.each(TRANSLATIONS)("$name says about instruments what English says", ({ code, dir }) => {
  expect(translationFaults(code, everything("en"), everything(code))).toEqual([]);
  // The arrow leads from the low to the high strings, so it has to point left where the text runs
  // from right to left.
  expect(InstrumentI18n[code].tuning).toContain(dir === "rtl" ? "←" : "→");
});

test("a lesson tells about ornaments behind its instruments, the editor doesn't", () => {
  const lesson = instrumentHelp("en", "Ornaments.");
  // Taking the ornament piece out of the lesson's help must give the editor's help exactly, so
  // nothing else may depend on that argument.
  expect(InstrumentHelp.en).toBe(lesson.filter((text) => text !== "Ornaments.").join(" "));
  // There are six instrument paragraphs, so the slice from index 5 starts at the last of them, the
  // one about startup. The first two words are enough to recognise most pieces; the last three all
  // begin with "The lesson", so their order among themselves isn't checked.
  expect(lesson.slice(5).map((text) => text.split(" ", 2).join(" "))).toEqual([
    "Startup: voices=1,2;",
    "Ornaments.",
    "Automatic notation",
    "Restore Classic",
    "The lesson",
    "The lesson",
    "The lesson",
  ]);
});
