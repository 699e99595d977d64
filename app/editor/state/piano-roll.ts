/** The piano roll: its data, what it shows and the gesture under way. Pixels are interface pixels. */
import type { EditableModel, ModelNote } from "../model/model-types";

/** Width of the keyboard strip in pixels. */
export const PR_KEYBOARD_WIDTH = 55;
/** A0, the lowest row. */
export const PR_PITCH_MIN = 21;
/** C8, the top row. */
export const PR_PITCH_MAX = 108;
export const PR_TOTAL_SEMITONES = PR_PITCH_MAX - PR_PITCH_MIN + 1;

export interface PianoRollEdit {
  mode: "move" | "resize" | undefined;
  /** The copy on which the drag began. Once the views show another one, the drag is void. */
  data: EditableModel | undefined;
  /** The grabbed note; times in seconds, as they were at the press. */
  note: ModelNote | undefined;
  origTime: number;
  origDuration: number;
  origMidi: number;
  /** The press, on the page: the view itself may move meanwhile. */
  startMouseX: number;
  startMouseY: number;
  hasMoved: boolean;
  selectedOriginals: { note: ModelNote; origTime: number; origDuration: number; origMidi: number }[];
}

export interface PianoRollState {
  prData: EditableModel | undefined;
  prScroll: { x: number; y: number };
  /** Pixels for a second, and for a semitone. */
  prZoom: { x: number; y: number };
  prAutoScroll: boolean;
  /** Frame token of the playhead. */
  prPlayheadRAF: number | undefined;
  /** A pan under way: pointer and scroll position at the press. */
  prDragging: { startX: number; startY: number; origX: number; origY: number } | undefined;
  /** Track that gets new notes and voice commands. */
  prSelectedTrack: number;
  prHighlightedKey: number | undefined;
  prEditState: PianoRollEdit;
  prSelectedNotes: Set<ModelNote>;
  prSelectionRect: { startX: number; startY: number; endX: number; endY: number } | undefined;
  prLegendVisible: boolean;
  prHelpVisible: boolean;
}

export const pianoRoll: PianoRollState = {
  prData: undefined,
  prScroll: { x: 0, y: 0 },
  prZoom: { x: 80, y: 12 },
  prAutoScroll: true,
  prPlayheadRAF: undefined,
  prDragging: undefined,
  prSelectedTrack: 0,
  prHighlightedKey: undefined,
  prEditState: {
    mode: undefined,
    data: undefined,
    note: undefined,
    origTime: 0,
    origDuration: 0,
    origMidi: 0,
    startMouseX: 0,
    startMouseY: 0,
    hasMoved: false,
    selectedOriginals: [],
  },
  prSelectedNotes: new Set(),
  prSelectionRect: undefined,
  prLegendVisible: true,
  prHelpVisible: true,
};
