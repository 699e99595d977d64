/** Turns the note and rest tokens of a music line into the records of a tune. */

import { drumPlace } from "../drum-places";
import type { GraceRecord, PitchRecord, RestRecord, RestType } from "../elements";
import { stepOf } from "../keys/note-name-table";
import { parseConstants } from "../lexicon";
import { meterLength } from "../meter";
import type { NoteSpan } from "../music-text";
import { getFraction } from "../scanner";
import { soundingPitch } from "../sounding-pitch";
import { accidentalAt } from "../tokens";
import { moveWrittenPitch, type SpelledPitch } from "./display-transpose";
import type { ParserState } from "./parser-state";
import { isTied } from "./ties";

/** The factor of the unit length that is written behind a note; 1 where nothing is written. */
export function writtenFactor(text: string, start: number, end: number): number {
  return start === end ? 1 : getFraction(text, start).value;
}

/** The drum that the voice's `%%MIDI drummap` gives to a note. A map in the header is meant for the drum staves. */
function drumPitch(state: ParserState, name: string): number | undefined {
  const forAll = state.drummap === state.tuneRules?.drummap;
  if (forAll && state.clef.type !== "perc" && state.voices.size > 1) return undefined;
  return state.drummap.get(name);
}

/** The pitch of a note token, at its place under the clef and transposition in force. */
export function readPitch(state: ParserState, text: string, span: NoteSpan): PitchRecord {
  const name = text.slice(span.start, span.pitchEnd);
  const accidental = accidentalAt(name.charAt(0), name.charAt(1))?.acc;
  const written: SpelledPitch = { pitch: stepOf(name) + 7 * state.octave, name };
  if (accidental) written.accidental = accidental;
  const shown = moveWrittenPitch(state, written);
  const pitch: PitchRecord = {
    pitch: shown.pitch,
    name: shown.name,
    verticalPos: shown.pitch + state.clef.verticalPos,
  };
  if (shown.accidental) pitch.accidental = shown.accidental;
  const drum = drumPitch(state, name);
  if (drum !== undefined) pitch.midipitch = drum;
  if (state.clef.type === "perc" && state.clef.hasDrumPlaces) placeDrum(state, pitch);
  return pitch;
}

function placeDrum(state: ParserState, pitch: PitchRecord): void {
  const held = pitch.accidental || !isTied(state, pitch.pitch) ? undefined : state.drums.get(pitch.pitch);
  const drum = held ?? soundingPitch(pitch, state.barAccidentals.drums, state.accidentalReach, 0);
  state.drums.set(pitch.pitch, drum);
  const { verticalPos = pitch.verticalPos, head = "note" } = drumPlace(drum) ?? {};
  pitch.verticalPos = verticalPos;
  pitch.drumHead = head;
}

export function readGraceNote(state: ParserState, text: string, span: NoteSpan): GraceRecord {
  const duration = state.default_length * writtenFactor(text, span.pitchEnd, span.end);
  return { ...readPitch(state, text, span), duration };
}

/** The middle, lowest and highest place of the heads. */
export function headRange(pitches: readonly PitchRecord[]) {
  let [minpitch, maxpitch, total] = [Infinity, -Infinity, 0];
  for (const { verticalPos } of pitches) {
    minpitch = Math.min(minpitch, verticalPos);
    maxpitch = Math.max(maxpitch, verticalPos);
    total += verticalPos;
  }
  return { averagepitch: total / pitches.length, minpitch, maxpitch };
}

const measureRests: ReadonlySet<RestType> = new Set<RestType>(["multimeasure", "invisible-multimeasure"]);

/** A rest and its length; the multi-measure kinds count bars of the meter in force. */
export function readRest(
  state: ParserState,
  text: string,
  span: NoteSpan,
): { rest: RestRecord; duration: number } {
  const type = parseConstants.rests[span.letter] ?? "rest";
  const factor = writtenFactor(text, span.pitchEnd, span.end);
  if (type === "spacer") return { rest: { type }, duration: 0 };
  if (!measureRests.has(type)) return { rest: { type }, duration: factor * state.default_length };
  const bars = Math.max(1, Math.round(factor));
  return { rest: { type, text: bars }, duration: bars * meterLength(state.meter) };
}
