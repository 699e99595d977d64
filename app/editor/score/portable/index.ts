/** What draws and measures music in any page, the editor's or not. */
export { drawMark } from "../annotations/draw-mark";
export { headGlyphs } from "../annotations/note-glyphs";
export { usualSheet } from "../annotations/usual-sheet";
export {
  collectDrawnScoreNoteHeads,
  collectDrawnScoreStaffs,
  findDrawnScoreStaff,
} from "../follow/geometry";
export { copyScorePage, measureWordSize, SCORE_SINGLE_STAFF_LIMIT, scoreStaffCost } from "../score-pages";
export { type Attributes, addSvg, makeSvg } from "../svg";
export { LessonInstruments } from "../tablature/instruments";
export { noteName } from "../tablature/tab-grid";
export { LessonTab } from "../tablature/tab-view";
