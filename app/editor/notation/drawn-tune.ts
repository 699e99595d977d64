/** What drawing leaves on a tune: its systems with their elements, and the moments at which these sound. */
import type { VoiceElement } from "./elements";
import type { SoundingGrace, TrackNote } from "./tracks/track";

/** One moment of a drawn tune at which something begins to sound. Pixels and milliseconds. */
export interface TimedEvent {
  type: "event";
  milliseconds: number;
  /** Place of the music line in the tune. */
  line: number;
  measureNumber: number;
  top: number;
  height: number;
  /** Absent where a measure begins inside a tied note. */
  left?: number | undefined;
  width: number;
  /** The drawn pieces of each element. */
  elements: unknown[][];
  startChar?: number | undefined;
  endChar?: number | undefined;
  startCharArray: number[];
  endCharArray: number[];
  midiPitches: TrackNote[];
  midiGraceNotePitches?: SoundingGrace[];
  measureStart?: true;
  /** Where the cursor of this event ends. */
  endX?: number;
  millisecondsPerMeasure?: number;
}

export interface TimingEnd {
  type: "end";
  milliseconds: number;
  millisecondsPerMeasure?: number;
}

export type TimingRecord = TimedEvent | TimingEnd;

/** What the tune's queries read of a drawn element. */
export interface DrawnElement {
  type: string;
  abcelem: VoiceElement | { el_type: "tab" | "tabNumber" };
  elemset?: unknown[];
  x: number;
  w: number;
  /** Whole notes, tuplets applied. */
  duration: number;
  durationClass?: number;
  hint?: boolean;
  startTie?: boolean;
}

/** Pixels of the outer lines, known once drawn. */
export interface DrawnStaffLines {
  isTabStaff?: boolean;
  topLine?: number;
  bottomLine?: number;
}

export interface DrawnSystem {
  /** Staff heights in steps, y in pixels. */
  staffs: readonly { absoluteY?: number; top: number; bottom: number }[];
  voices: readonly { children: readonly DrawnElement[]; staff?: DrawnStaffLines }[];
  /** Place of the music line in the tune. */
  line?: number;
  w: number;
  /** Factor by which the words are smaller than their font. */
  wordSize?: number;
}

/** A drawn element with its system's place on the page. */
export interface DrawnRecord {
  top: number;
  height: number;
  line: number;
  measureNumber: number;
  elem: DrawnElement;
}

/** What the engraver leaves on a drawn tune for the tune's own queries. */
export interface TuneEngraver {
  staffgroups?: readonly DrawnSystem[];
  selectables?: unknown[];
  findSelectableElement?(target: unknown): unknown;
  rangeHighlight?(start: number, end: number): void;
}
