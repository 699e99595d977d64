/** Moves notes in the score: a head is dragged, or the selected one follows wheel and keys. */
import { getABCModel } from "../../editing";
import type { ModelNote } from "../../model/model-types";
import { flatsAfter, sameLetter, spellNotes } from "../../model/planner/spelling";
import { drumPlace } from "../../notation/drum-places";
import { STEP } from "../../notation/engrave/constants";
import { appElement, eventElement, services, uiClientY } from "../../platform";
import { annotations } from "../../state/annotations";
import { panels } from "../../state/panels";
import { type ScoreHead, scoreInputState } from "../../state/score-input";
import { scoreLayoutState } from "../../state/score-layout";
import { editSelectedScorePitch, HEAD, HIGHEST_PITCH, selectScorePitch } from "./selected-note";

/** Nothing is written. */
export function cancelScorePitchDrag(): void {
  // Without a drag this does nothing, so it can answer Escape, a cancelled pointer and a lost
  // capture alike. Sound that an edit has started goes on.
  if (!scoreInputState.drag) return;
  services.transport.cancelGraphicalAudition(true);
  letGo();
}

/** A note that was only clicked sounds on. */
function letGo(): void {
  const { drag } = scoreInputState;
  if (!drag) return;
  // Cleared before the capture is released: the release brings a lostpointercapture event, and
  // cancelScorePitchDrag must then find no drag, or it would cut the audition short.
  scoreInputState.drag = undefined;
  drag.node.style.translate = "";
  const paper = appElement("paper");
  if (paper?.hasPointerCapture(drag.id)) paper.releasePointerCapture(drag.id);
}

/**
 * Only the main button on a bound head starts a drag, in the score view and outside annotation
 * mode. Selection and focus come first, then the drag's state, then the capture that sends later
 * moves to the paper.
 */
function startDrag(event: PointerEvent): void {
  const pressed = eventElement(event)?.closest(HEAD);
  const isInput = !annotations.annotateMode && panels.viewMode === "score" && event.button === 0;
  if (!pressed || !isInput || !headOf(pressed)) return;
  services.transport.stopAudio();
  // Stopping may have engraved the score again; the heads keep their numbers.
  const head = headOf(pressed);
  const paper = appElement("paper");
  if (!head || !paper) return;
  event.preventDefault();
  selectScorePitch(head, true);
  paper.focus({ preventScroll: true });
  // The note is copied so that delta counts from the pitch at the press. At scale 1 a semitone
  // takes 5 pixels; at 0.5 the lower limit of 3 applies instead of 2.5.
  scoreInputState.drag = {
    id: event.pointerId,
    y: uiClientY(event),
    node: head.node,
    note: { ...head.note },
    delta: 0,
    unit: Math.max(3, 5 * scoreLayoutState.renderOptions.scale),
  };
  services.transport.beginGraphicalAuditionGesture("score");
  paper.setPointerCapture(event.pointerId);
}

function headOf(element: Element): ScoreHead | undefined {
  // The number is an index into the records of the latest engraving, so an element of an earlier
  // one finds whatever head has its number now.
  return scoreInputState.records[Number(element.getAttribute("data-score-pitch"))];
}

function moveDrag(event: PointerEvent): void {
  const { drag } = scoreInputState;
  if (drag?.id !== event.pointerId) return;
  const { midi } = drag.note;
  // Upward is a smaller y, so the difference is positive there: 20 pixels at 5 for each semitone
  // give 4.
  const wanted = Math.round((drag.y - uiClientY(event)) / drag.unit);
  // Keeps the pitch between 0 and HIGHEST_PITCH. Rounding the limits inward keeps delta whole for
  // a fractional pitch: from 60.5 it goes down by 60 at most.
  const delta = Math.min(Math.floor(HIGHEST_PITCH - midi), Math.max(Math.ceil(-midi), wanted));
  // Without this, every small movement within one semitone would sound the note again.
  if (delta === drag.delta) return;
  drag.delta = delta;
  const moved = { ...drag.note, midi: midi + delta };
  services.transport.auditionGraphicalDestination("score", [moved]);
  drag.node.style.translate = `0 ${-stepsMoved(drag.note, moved) * STEP}px`;
}

/** Steps of the staff between the note and where the edit will write it. */
function stepsMoved(note: ModelNote, moved: ModelNote): number {
  const { notes, tracks } = getABCModel();
  const drum = note.segments?.[0]?.element?.pitches?.find(({ pitch }) => pitch === note.diatonic);
  // A drum's place comes from a table by its pitch, not from spelling. A pitch without an entry
  // leaves the head where it is.
  if (drum?.drumHead) return (drumPlace(moved.midi) ?? drum).verticalPos - drum.verticalPos;
  const track = tracks.find(({ index }) => index === note.track);
  if (!track || moved.midi === note.midi) return 0;
  // Notes of the same track that overlap this one in time; one that begins just as it ends doesn't
  // count. The spelling takes them into account.
  const beside = notes.filter(
    (other) =>
      other.track === note.track &&
      other.sourceId !== note.sourceId &&
      other.beat < note.endBeat &&
      other.endBeat > note.beat,
  );
  // A copy is spelled, so the model's own note stays as written. G raised by 4 semitones becomes
  // B, 2 steps up.
  const spelled: ModelNote = { ...moved, diatonic: sameLetter(note, moved.midi) };
  spellNotes(track, [...beside, spelled], [spelled], () => false, flatsAfter(moved.midi - note.midi));
  return (spelled.diatonic ?? 0) - (note.diatonic ?? 0);
}

function endDrag(event: PointerEvent): void {
  const { drag } = scoreInputState;
  if (drag?.id !== event.pointerId) return;
  // The drag ends before the edit, whose engraving may replace the head; the local drag still
  // holds delta.
  letGo();
  editSelectedScorePitch(drag.delta);
}

export function installScorePitchInput(): void {
  const paper = appElement("paper");
  // The flag keeps a second call from adding the listeners twice, which would double each step of
  // keys and wheel.
  if (!paper || scoreInputState.installed) return;
  scoreInputState.installed = true;
  paper.tabIndex = 0;
  paper.addEventListener("focusin", selectFocused);
  paper.addEventListener("pointerdown", startDrag);
  paper.addEventListener("pointermove", moveDrag);
  paper.addEventListener("pointerup", endDrag);
  paper.addEventListener("pointercancel", cancelScorePitchDrag);
  paper.addEventListener("lostpointercapture", cancelScorePitchDrag);
  paper.addEventListener("keydown", editByKey);
  // Not passive, because editByWheel has to prevent scrolling, and a passive listener can't.
  paper.addEventListener("wheel", editByWheel, { passive: false });
  for (const [id, direction] of [
    ["score-pitch-down", -1],
    ["score-pitch-up", 1],
  ] as const) {
    const button = appElement(id, "button");
    button?.addEventListener("click", (event) => editSelectedScorePitch(direction * interval(event)));
  }
}

/** A semitone, or an octave with Shift. */
const interval = ({ shiftKey }: MouseEvent | KeyboardEvent) => (shiftKey ? 12 : 1);

/**
 * Reaching a head with the Tab key selects it too. This listens to focusin because focus doesn't
 * bubble up to the paper.
 */
function selectFocused(event: FocusEvent): void {
  const focused = eventElement(event)?.closest(HEAD);
  const head = focused && headOf(focused);
  if (head && !annotations.annotateMode) selectScorePitch(head);
}

function editByKey(event: KeyboardEvent): void {
  // Stands before the checks, so Escape ends a drag without Alt and in annotation mode too.
  if (event.key === "Escape") cancelScorePitchDrag();
  const direction = event.key === "ArrowUp" ? 1 : event.key === "ArrowDown" ? -1 : 0;
  if (annotations.annotateMode || !event.altKey || direction === 0) return;
  event.preventDefault();
  editSelectedScorePitch(direction * interval(event));
}

function editByWheel(event: WheelEvent): void {
  // With Shift some systems turn the wheel's movement sideways.
  const travel = event.deltaY || (event.shiftKey ? event.deltaX : 0);
  if (annotations.annotateMode || !event.altKey || !scoreInputState.selected || travel === 0) return;
  event.preventDefault();
  // The distance doesn't count: each event is one step, and a travel of 40 lowers the note by one
  // semitone, or an octave with Shift.
  editSelectedScorePitch((travel < 0 ? 1 : -1) * interval(event));
}
