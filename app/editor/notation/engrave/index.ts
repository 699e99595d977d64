/** The engraver as the notation package uses it. */
export { STEP } from "./constants";
export { type MeasureSection, ScoreController } from "./controller";
export { GlyphTable } from "./glyphs/table";
export { tablatureRegistry } from "./tablature/registry";
