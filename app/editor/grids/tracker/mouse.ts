/** What the mouse does in the tracker: move the cursor, hear, select, move, add and delete notes, set velocities. */
import type { EditableModel, ModelNote } from "../../model/model-types";
import { clamp } from "../../model/units";
import { VEL_CATEGORIES } from "../../model/vocabulary";
import { appElement, appListen, eventElement, uiClientX, uiClientY, uiRect } from "../../platform";
import {
  auditionGraphicalDestination,
  beginGraphicalAuditionGesture,
  cancelGraphicalAudition,
  graphicalAuditionNotes,
  stopAudio,
} from "../../sound";
import { panels } from "../../state/panels";
import { type TrackerData, type TrackerNoteDrag, tracker } from "../../state/tracker";
import { trackerInput } from "../../state/tracker-input";
import { transport } from "../../state/transport";
import { commitNotes, moveNotes } from "../commit-notes";
import { placeInputCursor } from "./cursor";
import { cellKey, fileNotes, nearestVelCategoryIndex } from "./data";
import { draggedPlaces } from "./drag";
import { deleteNote, hearNote, tkAddNoteAtCell, tkEditVelocity, tkFindNoteAt } from "./edits";
import { ROW_HEIGHT, VOICE_WIDTH } from "./geometry";
import { moveTrackerInput } from "./note-input";
import { refreshTrackerMarks } from "./viewport";

/** Pixels that the pointer may move before a press on a note, or beside one, becomes a drag. */
const STILL_NOTE = 3;
const STILL_GRID = 4;
/**
 * Counted from press to press, because `isDoubleClick` is asked on mousedown and not on click.
 */
const DOUBLE_CLICK_MS = 450;
/** Dragged notes that are heard with the grabbed one. */
const HEARD = 15;

/** A place in the grid; `row` may lie one behind the last. */
interface Cell {
  row: number;
  /**
   * The voice's own `index`, not its place among the columns; `columnOf` turns one into the other.
   */
  trackIdx: number;
}

/** Once. Movements and releases are heard everywhere, so that a drag may leave the grid. */
export function setupTrackerEvents(): void {
  const grid = appElement("tk-scroll");
  if (!grid) return;
  grid.addEventListener("mousedown", press);
  grid.addEventListener("click", clickVelocity);
  grid.addEventListener("contextmenu", deletePressed);
  // Not passive, because `turnWheel` must be able to keep the grid from scrolling.
  grid.addEventListener("wheel", turnWheel, { passive: false });
  // Scrolling brings other cells under a mouse that stands still, and no mousemove tells of it.
  // The last event is used again, so that a drag or a rubber band follows.
  grid.addEventListener("scroll", () => pointer && move(pointer), { passive: true });
  appListen("mousemove", move);
  appListen("mouseup", release);
}

/**
 * The listeners on the whole document also fire while another view is shown.
 */
const isInUse = () => panels.viewMode === "tracker";
const extendsSelection = (event: MouseEvent) => event.shiftKey || event.ctrlKey || event.metaKey;

// ---------------------------------------------------------------- places

/** Note and velocity column belong to one voice; beside the voices it is that of the cursor. */
export function tkCellFromEvent(event: MouseEvent): Cell | undefined {
  const { tkData: data, tkHeaderH, tkPosWidth, tkCursorTrack } = tracker;
  const [grid, rows] = [appElement("tk-scroll"), appElement("tk-inner")];
  const first = data?.tracks[0];
  if (!data || !grid || !rows || !first) return undefined;
  // Counted from the top of the first row: what is scrolled away is added, the header taken off.
  const y = uiClientY(event) - uiRect(grid).top + grid.scrollTop - tkHeaderH;
  if (y < 0) return undefined;
  // Below the music this stops at `data.rows`, one behind the last row, so that a press there
  // still gives a cell.
  const row = Math.min(Math.floor(y / ROW_HEIGHT), data.rows);
  // Measured from the rows and not from the grid, so no `scrollLeft` is added here, unlike in
  // `stretchRubberBand`.
  const x = uiClientX(event) - uiRect(rows).left - tkPosWidth;
  const isBeside = x < 0 || eventElement(event)?.closest(".tk-pos");
  const voice = isBeside
    ? data.tracks.find(({ index }) => index === tkCursorTrack)
    : data.tracks[Math.min(Math.floor(x / VOICE_WIDTH), data.tracks.length - 1)];
  // The first voice stands in when the cursor's voice isn't among the tracks.
  return { row, trackIdx: (voice ?? first).index };
}

/** The cell that an element of a row belongs to. */
function cellOf(element: HTMLElement): Cell {
  return { row: Number(element.dataset.row), trackIdx: Number(element.dataset.track) };
}

const elementIn = (event: Event, selector: string) =>
  eventElement(event)?.closest<HTMLElement>(selector) ?? undefined;

function columnOf(track: number): number {
  // An unknown voice gives -1 from `findIndex`, and so column 0.
  return Math.max(0, tracker.tkData?.tracks.findIndex(({ index }) => index === track) ?? 0);
}

// ---------------------------------------------------------------- press

function press(event: MouseEvent): void {
  const { tkData: data } = tracker;
  if (!data || elementIn(event, "button, select, input, textarea")) return;
  const velocity = elementIn(event, ".tk-vel");
  if (velocity) {
    event.preventDefault();
    // The press ends here: neither the cursor nor the selection changes, and no drag begins.
    stepVelocity(velocity);
    return;
  }
  const noteName = elementIn(event, ".tk-note");
  const element = elementIn(event, ".tk-cell");
  // Where no cell element lies under the mouse, as behind the last row, the place is worked out
  // from the coordinates.
  const cell = element ? cellOf(element) : tkCellFromEvent(event);
  if (!cell) return;
  event.preventDefault();
  const { row, trackIdx } = cell;
  // With step playback a left press only moves the cursor and plays the row it reaches; nothing is
  // selected or dragged.
  if (trackerInput.step && event.button === 0) {
    moveTrackerInput(row, trackIdx, true);
    return;
  }
  placeInputCursor(row, trackIdx);
  // `isDoubleClick` has to come first in the condition: it also records the press, which must
  // happen on note names too.
  if (isDoubleClick(event, cell) && !noteName) {
    endGestures();
    // Forgotten, so that a quick third press counts as a first one and doesn't add another note.
    tracker.tkLastClickInfo = undefined;
    void tkAddNoteAtCell(row, trackIdx);
    return;
  }
  // A cell may hold several notes, so the pitch on the name tells which one is meant. If none is
  // found, neither a drag nor a rubber band starts.
  const note = noteName && tkFindNoteAt(row, trackIdx, Number(noteName.dataset.midi));
  if (note) grabNote(event, note, data.base);
  else if (!noteName) startRubberBand(event, cell);
  refreshTrackerMarks();
}

function endGestures(): void {
  tracker.tkDragNote = undefined;
  tracker.tkDragRect = undefined;
}

/** Also remembers this press for the next one. */
function isDoubleClick({ button }: MouseEvent, { row, trackIdx: track }: Cell): boolean {
  const { tkLastClickInfo: last } = tracker;
  const time = performance.now();
  // Overwrites the press that `last` still holds, so that one must be read before.
  tracker.tkLastClickInfo = { time, row, track, button };
  const isSamePlace = last?.row === row && last.track === track;
  // Two left presses in one cell at 1000 and 1449 ms are a double click; at 1000 and 1450 ms they
  // aren't.
  return isSamePlace && last.button === 0 && button === 0 && time - last.time < DOUBLE_CLICK_MS;
}

/** A press on a selected note keeps the selection, so that a drag moves all of it. */
function grabNote(event: MouseEvent, note: ModelNote, data: EditableModel): void {
  const { tkSelectedNotes: selected } = tracker;
  if (extendsSelection(event)) {
    // `delete` is false when the note wasn't selected, so this switches the note on or off.
    if (!selected.delete(note)) selected.add(note);
  } else if (!selected.has(note)) {
    selected.clear();
    selected.add(note);
  }
  beginGraphicalAuditionGesture("tracker");
  // Keeps where each selected note was, for `dropNotes` to restore. The scroll offsets are filled
  // in by `dragNotes` once the drag really moves.
  tracker.tkDragNote = {
    anchor: note,
    data,
    startX: uiClientX(event),
    startY: uiClientY(event),
    scrollTop: 0,
    scrollLeft: 0,
    way: { rows: 0, columns: 0 },
    hasMoved: false,
    origData: Array.from(selected, (one) => ({
      note: one,
      origTime: one.time,
      origDuration: one.duration,
      origTrack: one.track,
      origBeat: one.beat,
      origEndBeat: one.endBeat,
    })),
  };
  hearNote(note, data);
}

function startRubberBand(event: MouseEvent, { row, trackIdx }: Cell): void {
  const additive = extendsSelection(event);
  const column = columnOf(trackIdx);
  if (!additive) tracker.tkSelectedNotes.clear();
  // Holds columns instead of voice indexes, so that `notesInBand` can cut them out of
  // `data.tracks`. A press alone selects nothing: notes are gathered once the band reaches another
  // cell.
  tracker.tkDragRect = {
    startRow: row,
    startTrackPos: column,
    endRow: row,
    endTrackPos: column,
    startX: uiClientX(event),
    startY: uiClientY(event),
    active: false,
    additive,
  };
}

// ---------------------------------------------------------------- movement

/** The latest place of the mouse: under it the grid may scroll. */
let pointer: MouseEvent | undefined;

function move(event: MouseEvent): void {
  // Kept before the check of the view, so that the scroll listener has the latest place.
  pointer = event;
  if (!isInUse()) return;
  const drag = openDrag();
  if (drag) dragNotes(event, drag);
  else if (tracker.tkDragRect) stretchRubberBand(event, tracker.tkDragRect);
}

/** A drag is void once its notes have been replaced: by another tune, or by an edit from elsewhere. */
function openDrag(): TrackerNoteDrag | undefined {
  // Compares the model object itself: a drag belongs to the very model whose notes it holds.
  if (tracker.tkDragNote?.data !== tracker.tkData?.base) tracker.tkDragNote = undefined;
  return tracker.tkDragNote;
}

function dragNotes(event: MouseEvent, drag: TrackerNoteDrag): void {
  const { tkData: data } = tracker;
  if (!data) return;
  const [dx, dy] = [uiClientX(event) - drag.startX, uiClientY(event) - drag.startY];
  const { scrollTop = 0, scrollLeft = 0 } = appElement("tk-scroll") ?? {};
  if (!drag.hasMoved) {
    // Up to 3 pixels either way is still a click, and `release` then leaves the notes where they
    // are.
    if (Math.abs(dx) <= STILL_NOTE && Math.abs(dy) <= STILL_NOTE) return;
    if (transport.isPlaying || transport.transportPreparing) stopAudio();
    // From here on scrolling counts as movement, so the offsets of this moment are what later ones
    // are compared with.
    Object.assign(drag, { hasMoved: true, scrollTop, scrollLeft });
  }
  const way = {
    rows: Math.round((dy + scrollTop - drag.scrollTop) / ROW_HEIGHT),
    columns: Math.round((dx + scrollLeft - drag.scrollLeft) / VOICE_WIDTH),
  };
  // The way is rounded to whole cells: 0.4 of a row is still 0, 0.6 is 1. Moves within the same
  // cell end here, without filing or sounding the notes again.
  if (way.rows === drag.way.rows && way.columns === drag.way.columns) return;
  drag.way = way;
  // Gets the whole way since the press, not the step since the last move. The places must come in
  // the order of `origData`, as the next line pairs them by index.
  const places = draggedPlaces(drag, way.rows, way.columns, data);
  for (const [index, { note }] of drag.origData.entries()) Object.assign(note, places[index]);
  // The notes now lie in other cells, so they are filed anew before the marks are refreshed.
  Object.assign(data, fileNotes(data.base.notes, data.stepBeats));
  auditionGraphicalDestination("tracker", heardNotes(drag), data.base, { destinationTrack: true });
  refreshTrackerMarks();
}

/**
 * The grabbed note is put first because it may lie beyond the first 15: as the 18th of 20 selected
 * notes it would otherwise stay silent. It may be listed twice.
 */
const heardNotes = ({ anchor, origData }: TrackerNoteDrag) => [
  anchor,
  ...origData.slice(0, HEARD).map(({ note }) => note),
];

function stretchRubberBand(event: MouseEvent, band: NonNullable<typeof tracker.tkDragRect>): void {
  const { tkData: data, tkSelectedNotes: selected, tkHeaderH, tkPosWidth } = tracker;
  const grid = appElement("tk-scroll");
  if (!data || !grid) return;
  const [pointerX, pointerY] = [uiClientX(event), uiClientY(event)];
  // Once active, the band stays so, even when the pointer comes back to where it started.
  band.active ||=
    Math.abs(pointerX - band.startX) > STILL_GRID || Math.abs(pointerY - band.startY) > STILL_GRID;
  if (!band.active) return;
  const { left, top } = uiRect(grid);
  const x = pointerX - left + grid.scrollLeft - tkPosWidth;
  const y = pointerY - top + grid.scrollTop - tkHeaderH;
  // Stays within the real rows and voices, though the pointer may be outside the grid and the
  // press may have been one row behind the last.
  const endRow = clamp(Math.floor(y / ROW_HEIGHT), 0, data.rows - 1);
  const endTrackPos = clamp(Math.floor(x / VOICE_WIDTH), 0, data.tracks.length - 1);
  if (endRow === band.endRow && endTrackPos === band.endTrackPos) return;
  Object.assign(band, { endRow, endTrackPos });
  // A plain band is gathered anew each time, so it can shrink again. An additive one keeps the
  // earlier selection and adds to it.
  if (!band.additive) selected.clear();
  for (const note of notesInBand(band, data)) selected.add(note);
  refreshTrackerMarks();
}

function notesInBand(band: NonNullable<typeof tracker.tkDragRect>, data: TrackerData): ModelNote[] {
  // The band may be drawn upwards or to the left: from row 7 to row 3 it covers 3 to 7.
  const [first, last] = [band.startRow, band.endRow].sort((one, other) => one - other);
  const [left, right] = [band.startTrackPos, band.endTrackPos].sort((one, other) => one - other);
  const notes: ModelNote[] = [];
  // `slice` leaves out its end, hence the 1 that is added to take in the right column.
  for (const { index } of data.tracks.slice(left, (right ?? 0) + 1)) {
    for (let row = first ?? 0; row <= (last ?? 0); row++) {
      notes.push(...(data.notesByRow.get(cellKey(row, index)) ?? []));
    }
  }
  return notes;
}

// ---------------------------------------------------------------- release

function release(): void {
  if (!isInUse()) return;
  tracker.tkDragRect = undefined;
  // Asked before the drag is cleared, and gives nothing if the notes were replaced meanwhile.
  const drag = openDrag();
  tracker.tkDragNote = undefined;
  if (drag?.hasMoved) dropNotes(drag);
  else if (drag) refreshTrackerMarks();
}

/** Until here the drag was only shown: now the notes go back, and the edit moves them. */
function dropNotes(drag: TrackerNoteDrag): void {
  const { data: dragged, origData } = drag;
  const moves = origData.map(({ note, origTime, origDuration, origTrack, origBeat, origEndBeat }) => {
    // The places reached are read before the old ones are written back, or the move would be lost.
    const { time, duration, track, beat, endBeat } = note;
    Object.assign(note, {
      ...{ time: origTime, duration: origDuration, track: origTrack },
      ...{ beat: origBeat, endBeat: origEndBeat },
    });
    return { note, to: { time, duration, track, beat, endBeat } };
  });
  cancelGraphicalAudition();
  void commitNotes((data) => {
    // The edit may get another model than the one dragged in. These moves name notes of the old
    // one, so nothing is moved then.
    if (data !== dragged) return undefined;
    const arrived = moveNotes(data, moves);
    // Comes after `moveNotes`, so that the notes are taken at their new places.
    const sound = graphicalAuditionNotes(heardNotes(drag), data, { destinationTrack: true });
    return { arrived, sound };
  });
}

// ---------------------------------------------------------------- velocities, right click, wheel

/** From pp to ff and round again; an empty cell asks for pp. */
function stepVelocity(element: HTMLElement): void {
  const loudness = Number(element.dataset.vel);
  // The cell holds 0 to 127, the categories go by a fraction: 64 is looked up as about 0.5.
  const nearest = nearestVelCategoryIndex(loudness / 127);
  // A cell with a loudness goes on to the next category, and the remainder leads from the last
  // back to 0. One with 0 takes the nearest itself instead of skipping it.
  setVelocity(element, loudness > 0 ? (nearest + 1) % VEL_CATEGORIES.length : nearest);
}

function setVelocity(element: HTMLElement, category: number): void {
  const { row, trackIdx } = cellOf(element);
  void tkEditVelocity(row, trackIdx, VEL_CATEGORIES[category]?.val ?? 0);
}

/** Of a click by assistive technology, which comes without a press. */
function clickVelocity(event: MouseEvent): void {
  // A click of the mouse has a `detail` of 1 or more and was already handled by `press`; without
  // this check it would step twice.
  const velocity = event.detail === 0 ? elementIn(event, ".tk-vel") : undefined;
  if (velocity) stepVelocity(velocity);
}

function deletePressed(event: MouseEvent): void {
  const name = elementIn(event, ".tk-note");
  if (!name) return;
  // Only over a note name; elsewhere the browser's own menu still opens.
  event.preventDefault();
  const { row, trackIdx } = cellOf(name);
  void deleteNote(row, trackIdx, Number(name.dataset.midi));
}

/** Over a note with Alt its pitch changes, over a velocity its loudness; else, and over empty cells, the grid scrolls. */
function turnWheel(event: WheelEvent): void {
  // A wheel that turns only sideways changes nothing and is left to the grid.
  if (event.deltaY === 0) return;
  const step = event.deltaY < 0 ? 1 : -1;
  const name = event.altKey ? elementIn(event, ".tk-note") : undefined;
  const isPlain = !event.altKey && !event.shiftKey && !event.ctrlKey;
  const velocity = isPlain ? elementIn(event, ".tk-vel.has-notes") : undefined;
  if (name) {
    const { row, trackIdx } = cellOf(name);
    void changePitch(row, trackIdx, Number(name.dataset.midi), step);
  } else if (velocity) {
    const category = nearestVelCategoryIndex(Number(velocity.dataset.vel) / 127) + step;
    // Stops at the softest and the loudest, where a press would go round.
    setVelocity(velocity, clamp(category, 0, VEL_CATEGORIES.length - 1));
  } else return;
  // Reached only when a pitch or a velocity was under the mouse; otherwise the return above lets
  // the grid scroll.
  event.preventDefault();
}

function changePitch(row: number, track: number, midi: number, step: number): Promise<boolean> {
  return commitNotes((data) => {
    // Looked up inside the edit, by place and pitch, so that no note object from before it is
    // used.
    const note = tkFindNoteAt(row, track, midi);
    if (!note) return undefined;
    // At 127 a turn upwards leaves the pitch as it is, and so does a turn downwards at 0.
    note.midi = clamp(midi + step, 0, 127);
    return { sound: graphicalAuditionNotes([note], data) };
  });
}
