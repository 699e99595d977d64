/** From a written pitch to the one that sounds: key, accidentals of the bar, transposition. */
import type { GraceRecord, NoteElement, PitchRecord } from "./elements";
import {
  type AccidentalReach,
  alterationOf,
  letterOf,
  naturalSemitones,
  type Signature,
} from "./transpose/spelling";

const MIDDLE_C = 60;

/** What has been said about accidentals up to a note. */
export interface AccidentalState {
  key: Signature;
  /** Semitones by letter, or by step where accidentals reach one octave only. */
  bar: Map<number, number>;
  /** The same for the bar before. */
  lastBar: Map<number, number>;
}

export function startingAccidentals(): AccidentalState {
  return { key: [0, 0, 0, 0, 0, 0, 0], bar: new Map(), lastBar: new Map() };
}

export function endBar(accidentals: AccidentalState): void {
  accidentals.lastBar = accidentals.bar;
  accidentals.bar = new Map();
}

/** What holds for a grace note. Those in front of a bar line sound behind it, but belong to the bar that it ends. */
export function accidentalsOfGrace(
  accidentals: AccidentalState,
  { gracesBeforeBar = 0 }: Pick<NoteElement, "gracesBeforeBar">,
  ordinal: number,
): AccidentalState {
  return ordinal < gracesBeforeBar ? { ...accidentals, bar: accidentals.lastBar } : accidentals;
}

/** The MIDI pitch, with a half for quarter tones. An accidental of its own is remembered for the bar. */
export function soundingPitch(
  written: Pick<PitchRecord | GraceRecord, "pitch" | "accidental" | "midipitch">,
  accidentals: AccidentalState,
  reach: AccidentalReach,
  transpose: number,
): number {
  if (typeof written.midipitch === "number") return written.midipitch;
  return (
    MIDDLE_C + naturalSemitones(written.pitch) + soundingAlteration(written, accidentals, reach) + transpose
  );
}

/** Semitones that key, bar and its own accidental add to a note. The accidental is remembered for the bar. */
export function soundingAlteration(
  { pitch, accidental }: Pick<PitchRecord | GraceRecord, "pitch" | "accidental">,
  accidentals: AccidentalState,
  reach: AccidentalReach,
): number {
  const letter = letterOf(pitch);
  const place = reach === "octave" ? pitch : letter;
  if (!accidental)
    return (reach === "not" ? undefined : accidentals.bar.get(place)) ?? accidentals.key[letter] ?? 0;
  const alteration = alterationOf(accidental);
  if (alteration === undefined) throw new Error(`Unsupported accidental ${accidental}`);
  if (reach !== "not") accidentals.bar.set(place, alteration);
  return alteration;
}

/**
 * For players that know whole pitches only: a quarter tone as the unaltered pitch and its distance from that one.
 */
export function inCents(sounding: number, step: number, transpose: number): { pitch: number; cents: number } {
  const quarterTone = (sounding - MIDDLE_C - naturalSemitones(step) - transpose) % 1;
  return { pitch: sounding - quarterTone, cents: 100 * quarterTone };
}
