/** Both selections, and where the user is in the grids. Every edit makes new notes: what must outlast it is described. */
import { musiciansAt, trackOf } from "../editing";
import type { ModelNote } from "../model/model-types";
import { appElement, drawView, type GridContext, type NoteDescriptor } from "../platform";
import { pianoRoll } from "../state/piano-roll";
import { tracker } from "../state/tracker";
import { openPianoRollData, returnToRollPlace, rollPlace } from "./piano-roll/piano-roll";
import { reachCursor } from "./tracker/data";

/** Seconds by which a note may differ from its description. */
const SAME_NOTE = 1e-6;

export function noteDescriptor({ track, midi, time, duration }: NoteDescriptor): NoteDescriptor {
  return { track, midi, time, duration };
}

/** The notes that are described, in their own order. */
export function matchingNotes(
  notes: readonly ModelNote[],
  descriptors: readonly NoteDescriptor[],
): ModelNote[] {
  // Filed by whole seconds, so that each note is compared with few.
  const place = ({ track, midi }: NoteDescriptor, time: number) => `${track}:${midi}:${Math.floor(time)}`;
  const filed = new Map<string, NoteDescriptor[]>();
  for (const descriptor of descriptors) {
    const key = place(descriptor, descriptor.time);
    const others = filed.get(key);
    if (others) others.push(descriptor);
    else filed.set(key, [descriptor]);
  }
  const isDescribedAt = (note: ModelNote, time: number) =>
    filed.get(place(note, time))?.some((descriptor) => isSameNote(note, descriptor)) === true;
  return notes.filter(
    (note) => isDescribedAt(note, note.time - SAME_NOTE) || isDescribedAt(note, note.time + SAME_NOTE),
  );
}

function isSameNote(note: NoteDescriptor, { time, duration }: NoteDescriptor): boolean {
  return Math.abs(time - note.time) < SAME_NOTE && Math.abs(duration - note.duration) < SAME_NOTE;
}

/** The same place, with other notes selected in both views. */
export function withSelection(
  context: GridContext | undefined,
  selected: NoteDescriptor[],
): GridContext | undefined {
  return context && { ...context, selected, prSelected: selected };
}

function selectIn(selection: Set<ModelNote>, descriptors: readonly NoteDescriptor[]): void {
  selection.clear();
  if (descriptors.length === 0) return;
  for (const note of matchingNotes(pianoRoll.prData?.notes ?? [], descriptors)) selection.add(note);
}

export function captureGridContext(): GridContext {
  const scroller = appElement("tk-scroll");
  return {
    row: tracker.tkCursorRow,
    track: musiciansAt(tracker.tkCursorTrack),
    selected: Array.from(tracker.tkSelectedNotes, noteDescriptor),
    prSelected: Array.from(pianoRoll.prSelectedNotes, noteDescriptor),
    prTrack: musiciansAt(pianoRoll.prSelectedTrack),
    prPlace: rollPlace(),
    trackerScroll: { top: scroller?.scrollTop ?? 0, left: scroller?.scrollLeft ?? 0 },
  };
}

/** What no longer exists is replaced by what is nearest to it. Without music there is no place to return to. */
export function restoreGridContext(context: GridContext | undefined): void {
  if (!context || !openPianoRollData()) return;
  tracker.tkCursorRow = Math.max(0, context.row);
  if (tracker.tkData) reachCursor(tracker.tkData);
  tracker.tkCursorTrack = trackOf(context.track);
  pianoRoll.prSelectedTrack = trackOf(context.prTrack);
  selectIn(tracker.tkSelectedNotes, context.selected);
  selectIn(pianoRoll.prSelectedNotes, context.prSelected);
  returnToRollPlace(context.prPlace);
  drawView("tracker");
  drawView("pianoroll");
  const { top, left } = context.trackerScroll;
  appElement("tk-scroll")?.scrollTo({ top, left, behavior: "instant" });
}
