/** What callers may say about playback. One record goes through all stages, and each reads its own part. */
import type { Numeric, SequenceOptions } from "../sequence/stream";

/** Read when voices become tracks. */
export interface FlattenOptions {
  /** Beats per minute that all times refer to. */
  qpm?: Numeric | undefined;
  chordsOff?: boolean;
  /** All voices, or those with these numbers, counted from 0. */
  voicesOff?: boolean | readonly Numeric[];
  /** Cents by which the upper note of an octave is moved. */
  detuneOctave?: Numeric;
  /** Stand in for the tune's own `%%MIDI` settings of the chord accompaniment. */
  bassprog?: Numeric;
  bassvol?: Numeric;
  chordprog?: Numeric;
  chordvol?: Numeric;
  gchord?: string;
}

/** Read by whoever makes sound or a file of the tracks. */
export interface PanOptions {
  /** From -1 on the left to 1: a place for each track, or one number, how far apart the tracks stand. */
  pan?: Numeric | readonly Numeric[];
}

export interface AudioOptions extends SequenceOptions, FlattenOptions, PanOptions {}
