/** The MIDI file that a document from MIDI plays and edits: what the editor reads of it, and changes in a copy. */
import type { MidiPitch, SourceSeconds } from "../model/units";

export interface WorkingMidiNote {
  midi: MidiPitch;
  ticks: number;
  durationTicks: number;
  time: SourceSeconds;
  duration: SourceSeconds;
  /** 0 to 1. */
  velocity: number;
}

/** `value` runs from 0 to 1. */
export interface WorkingMidiControl {
  number: number;
  ticks: number;
  time: SourceSeconds;
  value: number;
}

/** `value` runs from -1 to 1. */
export interface WorkingMidiBend {
  ticks: number;
  time: SourceSeconds;
  value: number;
}

export interface WorkingMidiTrack {
  name: string;
  /** From 0; 9 for percussion. */
  channel: number;
  instrument: { number: number; name?: string };
  notes: WorkingMidiNote[];
  /** By controller number. */
  controlChanges: Record<string, WorkingMidiControl[]>;
  pitchBends: WorkingMidiBend[];
  endOfTrackTicks?: number | undefined;
  /** How its transcription is spread over two staves: what the import's dialog was told. */
  handsSplit?: string | undefined;
}

/** One that is in use never changes: every edit puts a copy in its place. */
export interface WorkingMidi {
  readonly name: string;
  header: {
    /** Ticks per quarter note. */
    ppq: number;
    tempos: { ticks: number; bpm: number }[];
    timeSignatures: { ticks: number; timeSignature: number[] }[];
  };
  tracks: WorkingMidiTrack[];
  copy(): WorkingMidi;
  /** An empty one behind the others. */
  addTrack(): WorkingMidiTrack;
  toJSON(): object;
}
