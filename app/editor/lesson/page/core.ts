/** The first script of a lesson's page: what reads, draws and sounds the lesson, shared by the scripts behind it. */

import { inEveryLanguage } from "../../languages/languages";
import { normalizeWrittenChordTies } from "../../model/from-abc/chord-ties";
import { instrumentHelp } from "../../platform/localization/instrument-help";
import { InstrumentI18n, LessonReadingI18n, TunerI18n } from "../../platform/localization/instrument-texts";
import {
  addSvg,
  collectDrawnScoreNoteHeads,
  collectDrawnScoreStaffs,
  copyScorePage,
  drawMark,
  findDrawnScoreStaff,
  headGlyphs,
  LessonInstruments,
  LessonTab,
  makeSvg,
  measureWordSize,
  noteName,
  SCORE_SINGLE_STAFF_LIMIT,
  scoreStaffCost,
  usualSheet,
} from "../../score/portable/index";
import { OrnamentLocales } from "../../sound/portable/index";
import { command, languages, parse, specs } from "../core/parameters";
import { groups, keys, pitch, required } from "../core/rows";
import { LessonSound } from "../core/sound";
import { readLesson } from "../payload";

/**
 * The keys become the global names under which the other scripts find these parts, so renaming one
 * means renaming it in globals.ts. The lesson is read only when read is called; a page without the
 * data element gives an empty text, which readLesson refuses.
 */
const objects = {
  LessonPayload: { read: () => readLesson(document.getElementById("lesson-data")?.textContent ?? "") },
  LessonScoreSupport: {
    normalizeWrittenChordTies,
    copyScorePage,
    measureWordSize,
    collectDrawnScoreStaffs,
    findDrawnScoreStaff,
    collectDrawnScoreNoteHeads,
    drawMark,
    headGlyphs,
    scoreStaffCost,
    SCORE_SINGLE_STAFF_LIMIT,
    addSvg,
    makeSvg,
    noteName,
    usualSheet,
  },
  LessonCore: { languages, specs, parse, groups, required, keys, pitch, command },
  LessonSound,
  LessonInstruments,
  LessonTab,
  OrnamentLocales,
  InstrumentI18n,
  TunerI18n,
  LessonReadingI18n,
  InstrumentHelp: inEveryLanguage((code) => instrumentHelp(code, OrnamentLocales[code].help).join(" ")),
};

/**
 * Taken from the object itself, so a name that is removed here fails to compile where globals.ts
 * takes it out.
 */
export type CoreObjects = typeof objects;

// Has to run before the player's script: globals.ts copies the names once, when it loads, and one
// published later would stay undefined there.
Object.assign(globalThis, objects);
