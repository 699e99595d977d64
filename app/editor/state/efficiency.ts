/** The tracker's rows that exist now, the economy mode and counts of presentation work. */
import type { ModelNote } from "../model/model-types";
import type { TrackerData } from "./tracker";

export interface TrackerRow {
  node: HTMLElement;
  /** What the row was filled with; empty for a new one. */
  key: string;
  notes: { node: HTMLElement; note: ModelNote }[];
}

export interface EfficiencyState {
  /** By row number. */
  rows: Map<number, TrackerRow>;
  /** Container and data that the rows belong to. */
  inner: HTMLElement | undefined;
  data: TrackerData | undefined;
  header: HTMLElement | undefined;
  headerKey: string;
  /** Cell and row that carry the marks of the input cursor. */
  inputNode: HTMLElement | undefined;
  inputRow: HTMLElement | undefined;
  chromeFrame: number | undefined;
  economy: boolean;
  installed: boolean;
  observers: ResizeObserver[];
  counts: {
    rowsCreated: number;
    rowsRemoved: number;
    rowsReused: number;
    rowContents: number;
    headerBuilds: number;
    headerSkips: number;
    trackerReads: number;
    scoreReads: number;
    abcReads: number;
    followNoops: number;
    logDeferrals: number;
    logScrolls: number;
    styleWrites: number;
  };
  legend?: HTMLElement | undefined;
  legendKey?: string;
  /** The text marked in the ABC pane; empty while nothing sounds. */
  markerKey?: string;
  /** Pending scroll to the end of the activity log. */
  logScrollFrame?: number | undefined;
}

export const efficiencyState: EfficiencyState = {
  rows: new Map(),
  inner: undefined,
  data: undefined,
  header: undefined,
  headerKey: "",
  inputNode: undefined,
  inputRow: undefined,
  chromeFrame: undefined,
  economy: false,
  installed: false,
  observers: [],
  counts: {
    rowsCreated: 0,
    rowsRemoved: 0,
    rowsReused: 0,
    rowContents: 0,
    headerBuilds: 0,
    headerSkips: 0,
    trackerReads: 0,
    scoreReads: 0,
    abcReads: 0,
    followNoops: 0,
    logDeferrals: 0,
    logScrolls: 0,
    styleWrites: 0,
  },
};
