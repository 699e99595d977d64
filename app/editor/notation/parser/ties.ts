/** Ties and slurs wait in the parser state for the note that ends them, over bars and line ends. */
import type { GraceRecord, PitchRecord, SlurStart, TieStart } from "../elements";
import type { ParserState } from "./parser-state";

/** "-" behind a note or a chord: all its pitches are held. `part` is 0 for the voice itself, else its overlay's number. */
export function startTies(
  state: ParserState,
  part: number,
  pitches: readonly PitchRecord[],
  tie: TieStart,
): void {
  for (const pitch of pitches) pitch.startTie = { ...tie };
  state.inTieChord[part] = pitches.map((pitch) => pitch.pitch);
}

/** Is a note of this step held for the next one? */
export function isTied(state: ParserState, step: number): boolean {
  return [...state.inTie, ...Object.values(state.inTieChord)].some((steps) => steps?.includes(step));
}

/** The next note ends the ties of its steps, and begins those written inside its chord. Other ties end open. */
export function passTies(state: ParserState, part: number, pitches: readonly PitchRecord[]): void {
  const single = state.inTie[part];
  const chord = state.inTieChord[part];
  if (!single?.length && !chord && !pitches.some((pitch) => pitch.startTie)) return;
  const open = new Set([...(single ?? []), ...(chord ?? [])]);
  const begun: number[] = [];
  for (const pitch of pitches) {
    if (open.has(pitch.pitch)) pitch.endTie = true;
    if (pitch.startTie) begun.push(pitch.pitch);
  }
  state.inTie[part] = begun;
  delete state.inTieChord[part];
}

export function startSlurs(
  state: ParserState,
  pitch: PitchRecord | GraceRecord,
  slurs: readonly SlurStart[],
): void {
  if (slurs.length === 0) return;
  pitch.startSlur ??= [];
  for (const slur of slurs) {
    pitch.startSlur.push(slur);
    state.openSlurs.push(slur.label);
  }
}

/** Ends the slur opened last; false when none is open. */
export function endSlur(state: ParserState, pitch: PitchRecord | GraceRecord): boolean {
  const label = state.openSlurs.pop();
  if (label === undefined) return false;
  pitch.endSlur ??= [];
  pitch.endSlur.push(label);
  return true;
}
