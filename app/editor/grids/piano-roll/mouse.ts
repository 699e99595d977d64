/** What the mouse does in the piano roll: hear, select, move, stretch, add and delete notes, pan and zoom. */
import { setPlaybackCursorSec } from "../../editing";
import type { EditableModel, ModelNote } from "../../model/model-types";
import { timeToBeat } from "../../model/tempo-map";
import { clamp } from "../../model/units";
import {
  appElement,
  appListen,
  drawView,
  efficiencyStyle,
  uiClientX,
  uiClientY,
  uiRect,
} from "../../platform";
import {
  auditionGraphicalDestination,
  beginGraphicalAuditionGesture,
  cancelGraphicalAudition,
  graphicalAuditionNotes,
  stopAudio,
} from "../../sound";
import { panels } from "../../state/panels";
import { PR_KEYBOARD_WIDTH, PR_PITCH_MAX, PR_PITCH_MIN, pianoRoll } from "../../state/piano-roll";
import { tracker } from "../../state/tracker";
import { transport } from "../../state/transport";
import { commitNotes, graphicDefaultVelocity, moveNotes } from "../commit-notes";
import { newNote } from "../notes";
import {
  pitchAt,
  pitchToY,
  type RollView,
  snapSourceTime,
  timeToX,
  withinRows,
  xToTime,
  yToPitch,
  zoomAround,
} from "./coordinates";
import { hitTestNote, isAtEnd, movedNotes, notesInRect, resizedNote } from "./drag";
import { requestPianoRoll } from "./piano-roll";
import { prPreviewNote, prPreviewNotes } from "./preview";

/** Pixels that the pointer may move before a press becomes a drag. */
const STILL = 2;
/**
 * Wheel events away from the user use the reciprocal, so one event in and one out multiply to 1.
 */
const WHEEL_ZOOM = 1.15;
/** Length of a new note in quarter notes. */
const EIGHTH = 0.5;
/** Selected notes that are heard with the grabbed one. */
const HEARD = 15;

/** Once. Movements and releases are heard everywhere, so that a drag may leave the view. */
export function setupPianoRollEvents(): void {
  // Without the canvas nothing is registered, the listeners outside it included.
  const surface = appElement("piano-roll-bg", "canvas");
  if (!surface) return;
  surface.addEventListener("mousedown", press);
  surface.addEventListener("dblclick", addNote);
  surface.addEventListener("contextmenu", deleteNote);
  // `turnWheel` calls `preventDefault`, which a passive listener may not do. The page would then
  // scroll or zoom along with the roll.
  surface.addEventListener("wheel", turnWheel, { passive: false });
  appListen("mousemove", move);
  appListen("mouseup", release);
  window.addEventListener("resize", () => {
    drawView("pianoroll");
    if (tracker.tkData) drawView("tracker");
  });
}

/**
 * Movements and releases are heard everywhere, so the handlers ask this first and leave the mouse
 * alone in other view modes.
 */
const isInUse = () => panels.viewMode === "pianoroll";

/** From the top left corner of the view. */
function pointer(event: MouseEvent): { x: number; y: number } {
  const surface = appElement("piano-roll-bg");
  const { left, top } = surface ? uiRect(surface) : { left: 0, top: 0 };
  return { x: uiClientX(event) - left, y: uiClientY(event) - top };
}

function showPointer(shape: "pointer" | "grab" | "grabbing" | "move" | "ew-resize"): void {
  efficiencyStyle(appElement("piano-roll-bg"), "cursor", shape);
}

/**
 * Both limits are pitches themselves. Clicks on rows beyond them neither sound a key nor add a
 * note.
 */
function isPitch(pitch: number): boolean {
  return pitch >= PR_PITCH_MIN && pitch <= PR_PITCH_MAX;
}

// ---------------------------------------------------------------- press

function press(event: MouseEvent): void {
  // The primary button only. A drag keeps the model it began with, so there must be one.
  if (event.button !== 0 || !isInUse() || !pianoRoll.prData) return;
  // This also stops the browser from moving the focus, hence the explicit call below.
  // `preventScroll` keeps the page from shifting under the pointer.
  event.preventDefault();
  appElement("piano-roll-wrap")?.focus({ preventScroll: true });
  const { x, y } = pointer(event);
  // The keys are painted over the notes, so a note that has scrolled beneath them can't be hit.
  const note = x < PR_KEYBOARD_WIDTH ? undefined : hitTestNote(pianoRoll, x, y);
  if (x < PR_KEYBOARD_WIDTH) pressKey(pitchAt(y, pianoRoll));
  else if (event.shiftKey && note) toggleNote(note);
  else if (event.shiftKey) startRubberBand(x, y);
  else if (note) grabNote(event, note, pianoRoll.prData);
  else startPan(event, x);
  requestPianoRoll();
}

function pressKey(pitch: number): void {
  if (isPitch(pitch)) void prPreviewNote(pitch);
}

function toggleNote(note: ModelNote): void {
  const { prSelectedNotes } = pianoRoll;
  // `delete` answers whether the note was selected. Taking one out is silent and leaves cursor and
  // track as they were.
  if (prSelectedNotes.delete(note)) return;
  prSelectedNotes.add(note);
  pianoRoll.prSelectedTrack = note.track;
  setPlaybackCursorSec(note.time);
  void prPreviewNotes([note]);
}

function startRubberBand(x: number, y: number): void {
  // The band begins without size at the press, and `stretchRubberBand` fills the selection as it
  // grows.
  pianoRoll.prSelectedNotes.clear();
  pianoRoll.prSelectionRect = { startX: x, startY: y, endX: x, endY: y };
}

/** A press on a selected note keeps the selection, so that a drag moves all of it. */
function grabNote(event: MouseEvent, note: ModelNote, data: EditableModel): void {
  const { prEditState, prSelectedNotes } = pianoRoll;
  // Decided once at the press: the mode stays for the whole drag, wherever the pointer goes.
  const isResize = isAtEnd(pointer(event).x, endX(note));
  if (!prSelectedNotes.has(note)) {
    prSelectedNotes.clear();
    prSelectedNotes.add(note);
  }
  pianoRoll.prSelectedTrack = note.track;
  setPlaybackCursorSec(note.time);
  beginGraphicalAuditionGesture("pianoroll");
  void prPreviewNotes([note]);
  // The drag writes into the notes themselves, so their first values are kept here. Both the
  // movement and the way back in `dropNotes` start from them.
  const original = (one: ModelNote) => ({
    ...{ note: one, origTime: one.time, origDuration: one.duration, origMidi: one.midi },
  });
  // The grabbed note's own values lie at the top level, and those of the selection in
  // `selectedOriginals`. `data` lets `isDragging` notice that the model has been replaced. The
  // start is in client pixels, not relative to the canvas, so a canvas that shifts during the
  // press doesn't count as movement.
  Object.assign(prEditState, {
    ...original(note),
    mode: isResize ? "resize" : "move",
    data,
    startMouseX: uiClientX(event),
    startMouseY: uiClientY(event),
    hasMoved: false,
    selectedOriginals: Array.from(prSelectedNotes, original),
  });
  showPointer(isResize ? "ew-resize" : "move");
}

function startPan(event: MouseEvent, x: number): void {
  // A press on empty grid does three things at once: it clears the selection, sets the cursor to
  // the time under the pointer, and takes hold of the view.
  pianoRoll.prSelectedNotes.clear();
  setPlaybackCursorSec(xToTime(x, pianoRoll));
  pianoRoll.prDragging = panFrom(event);
  showPointer("grabbing");
}

/**
 * Pairs the pointer with the scroll position of the same moment. `takeGestureAlong` calls it again
 * after the wheel has changed the view.
 */
function panFrom(event: MouseEvent): NonNullable<typeof pianoRoll.prDragging> {
  const { x, y } = pianoRoll.prScroll;
  return { startX: uiClientX(event), startY: uiClientY(event), origX: x, origY: y };
}

// ---------------------------------------------------------------- movement

function move(event: MouseEvent): void {
  if (!isInUse()) return;
  // One gesture at a time, in this order. `isDragging` is asked last because it may itself end a
  // drag.
  const { prDragging, prSelectionRect } = pianoRoll;
  const gesture = prSelectionRect
    ? stretchRubberBand
    : prDragging
      ? pan
      : isDragging()
        ? dragNotes
        : undefined;
  gesture?.(event);
  if (gesture) requestPianoRoll();
  else hover(event);
}

/** The pointer's shape tells what a press would do. */
function hover(event: MouseEvent): void {
  // Movements come from the whole app, and over other elements the shape is not this view's
  // concern.
  if (event.target !== appElement("piano-roll-bg")) return;
  const { x, y } = pointer(event);
  const note = hitTestNote(pianoRoll, x, y);
  if (x < PR_KEYBOARD_WIDTH) showPointer("pointer");
  else if (!note) showPointer("grab");
  else showPointer(isAtEnd(x, endX(note)) ? "ew-resize" : "move");
}

/**
 * In view pixels. Hovering and pressing both measure against it, so the shape shown agrees with
 * the mode that `grabNote` picks.
 */
const endX = ({ time, duration }: ModelNote) => timeToX(time + duration, pianoRoll);

function stretchRubberBand(event: MouseEvent): void {
  const { prSelectedNotes, prSelectionRect } = pianoRoll;
  const surface = appElement("piano-roll-bg");
  if (!surface || !prSelectionRect) return;
  const { x, y } = pointer(event);
  // The pointer may be outside the canvas, but the band ends at its edge. The selection is rebuilt
  // on each movement, so a shrinking band lets notes go again.
  prSelectionRect.endX = clamp(x, 0, surface.clientWidth);
  prSelectionRect.endY = clamp(y, 0, surface.clientHeight);
  prSelectedNotes.clear();
  for (const note of notesInRect(pianoRoll, prSelectionRect)) prSelectedNotes.add(note);
}

function pan(event: MouseEvent): void {
  const { prDragging: from } = pianoRoll;
  if (!from) return;
  // The music follows the hand: with `origX` 300, a press at 500 and the pointer at 460, the
  // scroll position becomes 340.
  scrollTo(from.origX - uiClientX(event) + from.startX, from.origY - uiClientY(event) + from.startY);
}

function scrollTo(x: number, y: number): void {
  const height = appElement("piano-roll-wrap")?.clientHeight ?? 0;
  // Time has a lower limit only. A new object is assigned because `turnWheel` still holds the old
  // one as the view before the change.
  pianoRoll.prScroll = { x: Math.max(0, x), y: withinRows(y, pianoRoll.prZoom.y, height) };
}

/** A drag is void once its notes have been replaced: by another tune, or by an edit from elsewhere. */
function isDragging(): boolean {
  const { prData, prEditState } = pianoRoll;
  if (prEditState.mode && prEditState.data !== prData) endDrag();
  return prEditState.mode !== undefined;
}

function endDrag(): void {
  // The state object stays and its fields are reset. The selection is not touched.
  const ended = { mode: undefined, data: undefined, note: undefined, hasMoved: false, selectedOriginals: [] };
  Object.assign(pianoRoll.prEditState, ended);
  showPointer("grab");
}

function dragNotes(event: MouseEvent): void {
  const { prData, prEditState: edit, prZoom } = pianoRoll;
  if (!prData || !edit.note) return;
  // Measured from the press, not from the last event, so steps don't add up and rounding can't
  // creep in.
  const [dx, dy] = [uiClientX(event) - edit.startMouseX, uiClientY(event) - edit.startMouseY];
  const movement = { dx, dy, isFree: event.altKey };
  if (!edit.hasMoved) {
    // With 2 pixels both ways the press is still a click, 3 in either direction begin a drag.
    // After that `hasMoved` stays true, even when the pointer returns to its start.
    if (Math.abs(dx) <= STILL && Math.abs(dy) <= STILL) return;
    if (transport.isPlaying || transport.transportPreparing) stopAudio();
    edit.hasMoved = true;
  }
  if (edit.mode === "resize") {
    edit.note.duration = resizedNote(edit, movement, prZoom, prData.tempoMap);
  } else {
    const places = movedNotes(edit, movement, prZoom, prData.tempoMap);
    // `places` has the order of `selectedOriginals`, so the index pairs them.
    for (const [index, { note }] of edit.selectedOriginals.entries()) Object.assign(note, places[index]);
  }
  auditionGraphicalDestination("pianoroll", heardNotes(edit.note), prData);
}

/**
 * The grabbed note comes first, so the limit can't cut it off. With 20 selected notes the list has
 * 16 entries.
 */
const heardNotes = (grabbed: ModelNote) => [grabbed, ...[...pianoRoll.prSelectedNotes].slice(0, HEARD)];

// ---------------------------------------------------------------- release

function release(): void {
  if (!isInUse()) return;
  if (pianoRoll.prSelectionRect) {
    pianoRoll.prSelectionRect = undefined;
    void prPreviewNotes([...pianoRoll.prSelectedNotes]);
    requestPianoRoll();
  }
  if (pianoRoll.prDragging) {
    pianoRoll.prDragging = undefined;
    showPointer("grab");
  }
  // Asking also discards a drag whose model has gone, so that it isn't committed.
  if (isDragging()) dropNotes();
}

/** Until here the drag was only shown: now the notes go back, and the edit moves them. */
function dropNotes(): void {
  const { data: dragged, hasMoved, note: grabbed, selectedOriginals } = pianoRoll.prEditState;
  // The destination is read before the original values overwrite it. A note dragged from time 0.5
  // to 1 is at 0.5 again afterwards, with 1 in `to`.
  const moves = selectedOriginals.map(({ note, origTime, origDuration, origMidi }) => {
    const { time, duration, midi } = note;
    Object.assign(note, { time: origTime, duration: origDuration, midi: origMidi });
    return { note, to: { time, duration, midi } };
  });
  endDrag();
  requestPianoRoll();
  // A mere click ends here and makes no edit.
  if (!hasMoved || !grabbed) return;
  cancelGraphicalAudition();
  void commitNotes((data) => {
    // The moves belong to the notes of the dragged model. For another one the callback returns no
    // result.
    if (data !== dragged) return undefined;
    const arrived = moveNotes(data, moves);
    const sound = graphicalAuditionNotes(heardNotes(grabbed), data);
    return { arrived, sound, written: () => setPlaybackCursorSec(grabbed.time) };
  });
}

// ---------------------------------------------------------------- double click, right click, wheel

/** An eighth note in the editing voice, on the nearest sixteenth. */
function addNote(event: MouseEvent): void {
  if (!isInUse() || !pianoRoll.prData) return;
  const { x, y } = pointer(event);
  const midi = pitchAt(y, pianoRoll);
  // No note is added on the keys, outside the pitches, or on top of one that is hit.
  if (x < PR_KEYBOARD_WIDTH || !isPitch(midi) || hitTestNote(pianoRoll, x, y)) return;
  event.preventDefault();
  const time = snapSourceTime(xToTime(x, pianoRoll));
  void commitNotes((data) => {
    const { prSelectedTrack: track } = pianoRoll;
    // Time becomes a beat through the tempo map of the model being edited. Beat 3 gives a note
    // that ends at 3.5.
    const beat = timeToBeat(time, data.tempoMap);
    const velocity = graphicDefaultVelocity(data, beat, track);
    const note = newNote(data, { beat, endBeat: beat + EIGHTH, track, midi, velocity });
    data.notes.push(note);
    data.duration = Math.max(data.duration, time + note.duration);
    return { arrived: [note], sound: graphicalAuditionNotes([note], data) };
  });
}

function deleteNote(event: MouseEvent): void {
  const { x, y } = pointer(event);
  // Over the keys the browser's own menu still opens. Over empty grid it is suppressed, though
  // nothing is deleted.
  if (!isInUse() || !pianoRoll.prData || x < PR_KEYBOARD_WIDTH) return;
  event.preventDefault();
  const note = hitTestNote(pianoRoll, x, y);
  if (!note) return;
  void commitNotes((data) => {
    // The selection would otherwise keep a note that the model no longer has. The filter compares
    // identity, so an equal note at the same place stays.
    pianoRoll.prSelectedNotes.delete(note);
    data.notes = data.notes.filter((other) => other !== note);
    return {};
  });
}

function turnWheel(event: WheelEvent): void {
  if (!isInUse()) return;
  event.preventDefault();
  const { deltaX, deltaY } = event;
  const { prScroll, prZoom } = pianoRoll;
  if (event.ctrlKey) zoomAtPointer(event, deltaY < 0 ? WHEEL_ZOOM : 1 / WHEEL_ZOOM);
  // Some browsers turn the wheel sideways themselves while Shift is held.
  else if (event.shiftKey) scrollTo(prScroll.x + (deltaY || deltaX), prScroll.y);
  else scrollTo(prScroll.x + deltaX, prScroll.y + deltaY);
  takeGestureAlong(event, { prScroll, prZoom });
  requestPianoRoll();
}

/** Notes that the mouse holds go along when the view scrolls, and keep their place when it zooms. */
function takeGestureAlong(event: MouseEvent, before: RollView): void {
  const { prDragging, prEditState: edit, prScroll, prSelectionRect: band, prZoom } = pianoRoll;
  // A pan begins afresh from the new view. With the old start, the next movement would jump back.
  if (prDragging) pianoRoll.prDragging = panFrom(event);
  if (band) {
    // The fixed corner goes through time and pitch, so it stays on the same music.
    band.startX = timeToX(xToTime(band.startX, before), pianoRoll);
    band.startY = pitchToY(yToPitch(band.startY, before), pianoRoll);
  }
  if (edit.hasMoved && event.ctrlKey) {
    const [x, y] = [uiClientX(event), uiClientY(event)];
    // The distance grows with the zoom: pointer at 500, start at 400 and zoom from 100 to 115 put
    // the start at 385. 100 pixels become 115, which is the same time as before.
    edit.startMouseX = x - ((x - edit.startMouseX) * prZoom.x) / before.prZoom.x;
    edit.startMouseY = y - ((y - edit.startMouseY) * prZoom.y) / before.prZoom.y;
  } else if (edit.hasMoved) {
    // Scrolling from 200 to 260 moves the start 60 pixels back, so the held note travels 60
    // further while the hand rests.
    edit.startMouseX += before.prScroll.x - prScroll.x;
    edit.startMouseY += before.prScroll.y - prScroll.y;
  }
  // The wheel sends no mouse movement, so the gesture, or the pointer's shape, is brought up to
  // date here.
  move(event);
}

function zoomAtPointer(event: MouseEvent, factor: number): void {
  const { x, y } = pointer(event);
  const height = appElement("piano-roll-wrap")?.clientHeight ?? 0;
  Object.assign(pianoRoll, zoomAround(pianoRoll, factor, x, y, height));
}
