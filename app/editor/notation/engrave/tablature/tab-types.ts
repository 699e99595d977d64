/** What callers ask of tablature, and what a tune keeps of it: one descriptor for each staff. */
import type { MusicLine } from "../../elements";
import type { ParsedTune } from "../../tune-record";
import type { PaperRenderer } from "../renderer";
import type { StringTab } from "./string-tab";

/** The caller's own record; the layout writes `suppress` into it. */
export interface TabParams {
  /** A key of the instrument table; empty for a staff without tablature. */
  instrument?: string;
  /** Open strings in ABC spelling, lowest first. */
  tuning?: string[];
  capo?: number | string;
  /** Shown under the staff; "%T" stands for the tuning. */
  label?: string;
  highestNote?: string;
  hideTabSymbol?: boolean;
  /** Show the label on the first line of music only. */
  firstStaffOnly?: boolean;
  suppress?: boolean;
}

export interface TabType {
  /** Of the plugin that draws it. */
  name: string;
  defaultTuning: string[];
  isTabBig: boolean;
  /** Steps that the sign at the start of the staff is moved. */
  tabSymbolOffset: number;
  /** Its notes and its tuning are written an octave higher. A clef's "-8" says so, and moves nothing. */
  soundsOctaveLower: boolean;
}

export interface TabPlugin {
  init(tune: ParsedTune, tuneNumber: number, params: TabParams, tabType: TabType): void;
  render(renderer: PaperRenderer, line: MusicLine, staffIndex: number): void;
}

export interface TabDescriptor {
  /** Callers may put a subclass in its place before the first line is laid out. */
  classz: new () => StringTab;
  tuneNumber: number;
  params: TabParams;
  /** Made when the first line needs it, and used for the whole tune. */
  instance: TabPlugin | null;
  tabType: TabType;
}
