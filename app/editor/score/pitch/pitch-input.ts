/** Changes pitches in the score: a head is selected, heard and moved by pointer, keys, wheel or buttons. */
import {
  buildPianoRollData,
  commitSourceTransaction,
  documentText,
  graphicalABCChanges,
  musicalError,
} from "../../model";
import type { ModelNote } from "../../model/model-types";
import { annotations } from "../../model/page/state/annotations";
import { panels } from "../../model/page/state/panels";
import { type ScoreHead, scoreInputState } from "../../model/page/state/score-input";
import { scoreLayoutState } from "../../model/page/state/score-layout";
import { pitchName } from "../../model/writer/values";
import { STEP } from "../../notation/engrave/constants";
import {
  appActiveElement,
  appElement,
  efficiencyClass,
  efficiencyText,
  eventElement,
  events,
  services,
  tr,
  uiClientY,
} from "../../shell/core";
import { keepNoteInView } from "../score-pages";

const HEAD = "[data-score-pitch]";
const HIGHEST_PITCH = 127;
/** Quarter notes. */
const SAME_BEAT = 1e-7;

// ---------------------------------------------------------------- the selected note

/** All heads of a written note are selected together, so the continuations of a tie light up too. */
export function selectScorePitch(head: ScoreHead | undefined, audition = false): void {
  const note = head?.note;
  scoreInputState.selected = note && {
    sourceId: note.sourceId,
    beat: note.beat,
    track: note.track,
    midi: note.midi,
    abc: documentText(),
  };
  for (const record of scoreInputState.records) {
    const isSelected = note !== undefined && record.note.sourceId === note.sourceId;
    efficiencyClass(record.node, "score-pitch-selected", isSelected);
  }
  const name = note ? pitchName(note.midi) : "—";
  efficiencyText(appElement("score-pitch-status"), `${tr("Selected note")}: ${name}`);
  for (const id of ["score-pitch-down", "score-pitch-up"]) {
    const button = appElement(id, "button");
    if (button) button.disabled = !note;
  }
  if (note && audition) void services.transport.playNoteWithABC(note.midi, note.program, note);
  events.pitchSelected.fire();
}

/** In whole semitones. True when the text was changed. */
export function editSelectedScorePitch(semitones: number): boolean {
  const { selected } = scoreInputState;
  if (!selected || semitones === 0 || !Number.isInteger(semitones)) return false;
  if (selected.abc !== documentText()) {
    selectScorePitch(undefined);
    return musicalError("The source changed; select the note again.");
  }
  const hadFocus = appActiveElement()?.matches(HEAD) ?? false;
  const isSelected = (note: ModelNote) => isAt(note, selected) && note.sourceId === selected.sourceId;
  try {
    const data = buildPianoRollData(true);
    const note = data.notes.find(isSelected);
    if (!note || note.grace) {
      return musicalError("Select an ordinary note head before editing its pitch.");
    }
    const midi = note.midi + semitones;
    if (midi < 0 || midi > HIGHEST_PITCH) return musicalError("Note pitch is outside the MIDI range.");
    note.midi = midi;
    const { candidate, check, before, after } = graphicalABCChanges(data);
    const isEdited = (other: ModelNote) => isAt(other, selected) && other.midi === midi;
    keepNoteInView(after.notes.find(isEdited)?.sourceStart ?? 0, () =>
      commitSourceTransaction(candidate, "Score pitch edit", check, {}, { before, after }),
    );
    const head = scoreInputState.records.find(({ note }) => isEdited(note));
    // The next key press moves the note on.
    if (hadFocus) head?.node.focus({ preventScroll: true });
    selectScorePitch(head, true);
    return true;
  } catch (error) {
    return musicalError(error);
  }
}

const isAt = (note: ModelNote, { track, beat }: Pick<ModelNote, "track" | "beat">) =>
  note.track === track && Math.abs(note.beat - beat) < SAME_BEAT;

// ---------------------------------------------------------------- the drag

/** Nothing is written. */
export function cancelScorePitchDrag(): void {
  if (!scoreInputState.drag) return;
  services.transport.cancelGraphicalAudition(true);
  letGo();
}

/** A note that was only clicked sounds on. */
function letGo(): void {
  const { drag } = scoreInputState;
  if (!drag) return;
  scoreInputState.drag = undefined;
  drag.node.style.translate = "";
  const paper = appElement("paper");
  if (paper?.hasPointerCapture(drag.id)) paper.releasePointerCapture(drag.id);
}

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
  return scoreInputState.records[Number(element.getAttribute("data-score-pitch"))];
}

function moveDrag(event: PointerEvent): void {
  const { drag } = scoreInputState;
  if (drag?.id !== event.pointerId) return;
  const { midi } = drag.note;
  const wanted = Math.round((drag.y - uiClientY(event)) / drag.unit);
  const delta = Math.min(Math.floor(HIGHEST_PITCH - midi), Math.max(Math.ceil(-midi), wanted));
  if (delta === drag.delta) return;
  drag.delta = delta;
  services.transport.auditionGraphicalDestination("score", [{ ...drag.note, midi: midi + delta }]);
  drag.node.style.translate = `0 ${-delta * STEP}px`;
}

function endDrag(event: PointerEvent): void {
  const { drag } = scoreInputState;
  if (drag?.id !== event.pointerId) return;
  letGo();
  editSelectedScorePitch(drag.delta);
}

// ---------------------------------------------------------------- keys, wheel and buttons

export function installScorePitchInput(): void {
  const paper = appElement("paper");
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

function selectFocused(event: FocusEvent): void {
  const focused = eventElement(event)?.closest(HEAD);
  const head = focused && headOf(focused);
  if (head && !annotations.annotateMode) selectScorePitch(head);
}

function editByKey(event: KeyboardEvent): void {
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
  editSelectedScorePitch((travel < 0 ? 1 : -1) * interval(event));
}
