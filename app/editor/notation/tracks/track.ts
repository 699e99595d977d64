/** Timed tracks of notes: what a tune sounds like. Times are whole notes at the reference tempo. */

export interface ProgramEvent {
  cmd: "program";
  channel: number;
  /** General MIDI program, or 128 for the drum kit. */
  instrument: number;
}

export interface NameEvent {
  cmd: "text";
  type: "name";
  text: string;
}

export interface TrackNote {
  cmd: "note";
  pitch: number;
  /** 0 to 127; an accent may leave a fraction. */
  volume: number;
  start: number;
  duration: number;
  /** How much earlier than the duration says the sound ends; below 0 it lasts longer. */
  gap: number;
  instrument: number;
  cents?: number;
  /** The written element; absent on what nobody wrote. */
  startChar?: number;
  endChar?: number;
  endType?: "tenuto" | "staccato";
  style?: "decoration" | "grace";
}

export type TrackEvent = ProgramEvent | NameEvent | TrackNote;
export type NoteTrack = TrackEvent[];

export interface FlattenedSequence {
  /** The reference tempo: beats per minute, a beat being the tune's beat length. */
  tempo: number;
  /** The first program of any voice. */
  instrument?: number | undefined;
  /** The voices, then the chord accompaniment, then the drums; the last two only when they sound. */
  tracks: NoteTrack[];
  /** The end of the last voice. */
  totalDuration: number;
}

/** What a grace note leaves on its element. */
export interface SoundingGrace {
  pitch: number;
  /** Whole notes. */
  durationInMeasures: number;
  volume: number;
  instrument: number;
}

/** Lengths that a tempo bends are rounded, so that like notes stay alike. */
export const toMillionths = (length: number) => Math.round(length * 1e6) / 1e6;
