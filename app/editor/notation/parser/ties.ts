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

/**
 * Opens the slurs in front of a note or rest. Those of a rest are drawn from the next pitch, which finds the first
 * `opened` of them open already.
 */
export function startSlurs(
  { newSlurs }: ParserState,
  pitch: PitchRecord | GraceRecord | undefined,
  slurs: readonly SlurStart[],
  opened = 0,
): void {
  if (slurs.length === 0) return;
  for (const { label } of slurs.slice(opened)) newSlurs.push(label);
  if (!pitch) return;
  pitch.startSlur ??= [];
  for (const slur of slurs) pitch.startSlur.push(slur);
}

/** To be called in front of each note and rest: the slurs begun so far belong to an earlier one. */
export function passSlurs({ openSlurs, newSlurs }: ParserState): void {
  for (const label of newSlurs) openSlurs.push(label);
  newSlurs.length = 0;
}

/**
 * Ends the youngest slur that began at an earlier note: in "(c (d) e)" the first slur ends where the second begins.
 * Only when there is none, one that began at the note itself. False when no slur is open.
 */
export function endSlur({ openSlurs, newSlurs }: ParserState, pitch: PitchRecord | GraceRecord): boolean {
  const label = openSlurs.pop() ?? newSlurs.pop();
  if (label === undefined) return false;
  pitch.endSlur ??= [];
  pitch.endSlur.push(label);
  return true;
}
