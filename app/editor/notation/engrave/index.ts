/** The engraver as the notation package uses it. */
export { STEP } from "./constants";
export { type MeasureSection, ScoreController } from "./controller";
export { GlyphTable } from "./glyphs/table";
export { tablatureRegistry } from "./tablature/registry";
export type { StringNumber, StringNumbers, WrittenNote } from "./tablature/string-layout";
export type { StringTab } from "./tablature/string-tab";
export type { TabDescriptor, TabParams, TabPlugin, TabType } from "./tablature/tab-types";
