/** The tracker grid: its data, cursor, selection and the gesture under way. */
import type { EditableModel, ModelNote, Track } from "../model/model-types";

/** The music filed by row and voice. Keys are "row_voice". */
export interface TrackerData {
  tempo: number;
  tsB: number;
  tsT: number;
  /** Length of a row in quarter notes. */
  stepBeats: number;
  /** The same in seconds at the opening tempo. */
  stepSec: number;
  rows: number;
  rowsPerMeasure: number;
  notesByRow: Map<string, ModelNote[]>;
  /** How many notes end there. */
  noteOffsByRow: Map<string, number>;
  /** In column order. */
  tracks: Track[];
  /** The piano-roll data it was built from, not a copy. */
  base: EditableModel;
  measureRows: Set<number>;
  /** Columns that the rows on the page show, the end excluded. */
  _columnStart?: number;
  _columnEnd?: number;
}

export interface TrackerNoteDrag {
  anchor: ModelNote;
  startX: number;
  startY: number;
  /** Where the grid stood when the notes began to move: it may follow the playback until then. */
  scrollTop: number;
  scrollLeft: number;
  /** Of every selected note. */
  origData: {
    note: ModelNote;
    origTime: number;
    origDuration: number;
    origTrack: number;
    origBeat: number;
    origEndBeat: number;
  }[];
  /** The copy that holds the notes: with another one the drag is void. */
  data: EditableModel;
  /** Rows and columns from the press. */
  way: { rows: number; columns: number };
  hasMoved: boolean;
}

export interface TrackerRubberBand {
  startRow: number;
  startTrackPos: number;
  endRow: number;
  endTrackPos: number;
  startX: number;
  startY: number;
  active: boolean;
  additive: boolean;
}

export interface TrackerState {
  tkData: TrackerData | undefined;
  /** Rows in a whole note; 12 is the triplet grid. */
  tkStep: number;
  /** Sizes in pixels. */
  tkRowHeight: number;
  tkTrackWidth: number;
  tkPosWidth: number;
  tkVelWidth: number;
  tkHeaderH: number;
  /** Rows drawn beyond each edge of the view. */
  tkBuffer: number;
  /** -1: nothing drawn. */
  tkRenderedRange: { start: number; end: number };
  /** Frame token of the playhead. */
  tkPlayheadRAF: number | undefined;
  tkAutoScroll: boolean;
  /** Keep the playhead's row in the middle. */
  tkFollowLock: boolean;
  /** Row of the playhead; -1 for none. */
  tkCurrentRow: number;
  /** Track index → pitch of a new note. */
  tkDefaultPitchByTrack: Map<number, number>;
  tkSelectedNotes: Set<ModelNote>;
  /** The input cursor. */
  tkCursorRow: number;
  tkCursorTrack: number;
  tkDragNote: TrackerNoteDrag | undefined;
  tkDragRect: TrackerRubberBand | undefined;
  tkHelpVisible: boolean;
  /** Track index → level of its meter, 0 to 100. */
  tkVuState: Map<number, number>;
  tkVuRAF: number | undefined;
  /** For telling a double click; `time` in milliseconds. */
  tkLastClickInfo: { time: number; row: number; track: number; button: number } | undefined;
}

export const tracker: TrackerState = {
  tkData: undefined,
  tkStep: 16,
  tkRowHeight: 18,
  tkTrackWidth: 180,
  tkPosWidth: 64,
  tkVelWidth: 55,
  tkHeaderH: 0,
  tkBuffer: 20,
  tkRenderedRange: { start: -1, end: -1 },
  tkPlayheadRAF: undefined,
  tkAutoScroll: true,
  tkFollowLock: true,
  tkCurrentRow: -1,
  tkDefaultPitchByTrack: new Map(),
  tkSelectedNotes: new Set(),
  tkCursorRow: 0,
  tkCursorTrack: 0,
  tkDragNote: undefined,
  tkDragRect: undefined,
  tkHelpVisible: true,
  tkVuState: new Map(),
  tkVuRAF: undefined,
  tkLastClickInfo: undefined,
};

/** Pixels that the tracker's columns take. */
export function trackerContentWidth(voices: number): number {
  return tracker.tkPosWidth + voices * (tracker.tkTrackWidth + tracker.tkVelWidth);
}
