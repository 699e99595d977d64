/** What the mouse does to notes: which ones it meets, and where a drag takes them. Beats are quarter notes. */
import { prTrackVisibility } from "../../editing";
import type { ModelNote, TempoMap } from "../../model/model-types";
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import { SHORTEST } from "../../notation/played-lengths";
import { type PianoRollEdit, type PianoRollState, PR_PITCH_MAX, PR_PITCH_MIN } from "../../state/piano-roll";
import { barHeight, pitchToY, SIXTEENTH, xToTime, yToPitch } from "./coordinates";

type Roll = Readonly<Pick<PianoRollState, "prData" | "prScroll" | "prZoom">>;

/** Pixels of sideways movement that leave the time alone, so that a pitch can be changed by itself. */
const UPRIGHT = 3;
/** Pixels around a note's end where it is taken by its end. */
const HANDLE = 6;
/** Seconds beside a note that still count as the note. */
const NEAR = 0.02;
/** Beats of the shortest note that readers see. */
const SHORTEST_BEATS = 4 * SHORTEST;

/** The visible note under the pointer, or else beside it. Where notes lie over each other, the last one in the list. */
export function hitTestNote(roll: Roll, x: number, y: number): ModelNote | undefined {
  const time = xToTime(x, roll);
  const height = barHeight(roll);
  const isWithin = (note: ModelNote, tolerance: number) =>
    note.time - tolerance <= time && time <= note.time + note.duration + tolerance;
  const near = shownNotes(roll).filter((note) => {
    const top = pitchToY(note.midi, roll);
    return top <= y && y <= top + height && isWithin(note, NEAR);
  });
  return near.findLast((note) => isWithin(note, 0)) ?? near.at(-1);
}

/** The visible notes that a rectangle touches, wherever it was begun. */
export function notesInRect(
  roll: Roll,
  { startX, startY, endX, endY }: NonNullable<PianoRollState["prSelectionRect"]>,
): ModelNote[] {
  const [from, to] = [Math.min(startX, endX), Math.max(startX, endX)].map((x) => xToTime(x, roll));
  const [high, low] = [Math.min(startY, endY), Math.max(startY, endY)].map((y) => yToPitch(y, roll));
  if (from === undefined || to === undefined || high === undefined || low === undefined) return [];
  const isInside = ({ time, duration, midi }: ModelNote) =>
    time + duration >= from && time <= to && low <= midi && midi <= high;
  return shownNotes(roll).filter(isInside);
}

function shownNotes({ prData }: Roll): ModelNote[] {
  const visibility = prTrackVisibility();
  return (prData?.notes ?? []).filter(({ track }) => visibility[track] !== false);
}

/** A press here takes the note by its end. */
export function isAtEnd(x: number, endX: number): boolean {
  return Math.abs(x - endX) < HANDLE;
}

/** Beats by which a place moves. Not the place is snapped but the way, so notes off the grid keep their distance. */
function beatShift(time: number, dx: number, zoomX: number, tempoMap: TempoMap, isFree: boolean): number {
  if (Math.abs(dx) <= UPRIGHT) return 0;
  const way = timeToBeat(Math.max(0, time + dx / zoomX), tempoMap) - timeToBeat(time, tempoMap);
  return isFree ? way : Math.round(way / SIXTEENTH) * SIXTEENTH;
}

export interface DragMovement {
  /** Pixels from the press. */
  readonly dx: number;
  readonly dy: number;
  /** Off the grid. */
  readonly isFree: boolean;
}

/**
 * Where the selected notes are now, in their order. They move as a block, which the start of the tune stops, and keep
 * their lengths in beats. Back where they came from they are exactly what they were.
 */
export function movedNotes(
  edit: Readonly<PianoRollEdit>,
  { dx, dy, isFree }: DragMovement,
  zoom: PianoRollState["prZoom"],
  tempoMap: TempoMap,
): Pick<ModelNote, "time" | "duration" | "midi">[] {
  const { origTime, origMidi, selectedOriginals } = edit;
  const beat = (time: number) => timeToBeat(time, tempoMap);
  const steps = Math.round(-dy / zoom.y);
  const interval = steps === 0 ? 0 : clamp(origMidi + steps, PR_PITCH_MIN, PR_PITCH_MAX) - origMidi;
  const earliest = selectedOriginals.reduce((least, note) => Math.min(least, beat(note.origTime)), Infinity);
  const shift = Math.max(-earliest, beatShift(origTime, dx, zoom.x, tempoMap, isFree));
  return selectedOriginals.map(({ origTime: from, origDuration, origMidi: pitch }) => {
    const midi = interval === 0 ? pitch : clamp(pitch + interval, PR_PITCH_MIN, PR_PITCH_MAX);
    if (shift === 0) return { time: from, duration: origDuration, midi };
    const time = beatToTime(beat(from) + shift, tempoMap);
    return { time, duration: beatToTime(beat(from + origDuration) + shift, tempoMap) - time, midi };
  });
}

/** The new length of the grabbed note in seconds. It stops at the last step that leaves a note to be read. */
export function resizedNote(
  { origTime, origDuration }: Readonly<PianoRollEdit>,
  { dx, isFree }: DragMovement,
  zoom: PianoRollState["prZoom"],
  tempoMap: TempoMap,
): number {
  const end = origTime + origDuration;
  const endBeat = timeToBeat(end, tempoMap);
  const room = Math.max(0, endBeat - timeToBeat(origTime, tempoMap) - SHORTEST_BEATS);
  const most = isFree ? room : Math.floor(room / SIXTEENTH) * SIXTEENTH;
  const shift = Math.max(-most, beatShift(end, dx, zoom.x, tempoMap, isFree));
  return shift === 0 ? origDuration : beatToTime(endBeat + shift, tempoMap) - origTime;
}
