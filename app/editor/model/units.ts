/** Names for the plain numbers that hold times and pitches. */

/** Quarter notes: a place in the piece or a length. */
export type Beats = number;

/** Seconds at the written tempo. */
export type SourceSeconds = number;

/** Seconds at the tempo that the music is played at. */
export type PlaybackSeconds = number;

/** A moment on the clock of an audio context, in seconds. */
export type AudioTime = number;

/** Middle C is 60; fractional for quarter tones. */
export type MidiPitch = number;

/** Places closer than this are one; the difference comes from rounding. */
export const SAME_BEAT: Beats = 1e-7;

/** The nearest value from `low` to `high`; `low` where there is none between them. */
export const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value));
