/** The note that is selected in the score, and the one way to change its pitch there. */
import {
  buildPianoRollData,
  commitSourceTransaction,
  documentText,
  graphicalABCChanges,
  musicalError,
} from "../../editing";
import type { ModelNote } from "../../model/model-types";
import { flatsAfter } from "../../model/planner/spelling";
import { SAME_BEAT } from "../../model/units";
import { pitchName } from "../../model/writer/values";
import {
  appActiveElement,
  appElement,
  efficiencyClass,
  efficiencyText,
  events,
  Refusal,
  services,
  tr,
} from "../../platform";
import { type ScoreHead, scoreInputState } from "../../state/score-input";
import { drawnScore } from "../score-surface";

/** A head that can be selected. */
export const HEAD = "[data-score-pitch]";
export const HIGHEST_PITCH = 127;

/** All heads of a written note are selected together, so the continuations of a tie light up too. */
export function selectScorePitch(head: ScoreHead | undefined, audition = false): void {
  const note = head?.note;
  scoreInputState.selected = note && selectionOf(note);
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

const selectionOf = ({ sourceId, beat, track, midi }: ModelNote, abc = documentText()) => ({
  sourceId,
  beat,
  track,
  midi,
  abc,
});

/** In whole semitones. True when the text was changed. */
export function editSelectedScorePitch(semitones: number): boolean {
  const { selected } = scoreInputState;
  if (!selected || semitones === 0 || !Number.isInteger(semitones)) return false;
  if (selected.abc !== documentText()) {
    selectScorePitch(undefined);
    return musicalError(new Refusal("The source changed; select the note again."));
  }
  const hadFocus = appActiveElement()?.matches(HEAD) ?? false;
  const isSelected = (note: ModelNote) => isAt(note, selected) && note.sourceId === selected.sourceId;
  try {
    const data = buildPianoRollData(true);
    const note = data.notes.find(isSelected);
    if (!note || note.grace) {
      return musicalError(new Refusal("Select an ordinary note head before editing its pitch."));
    }
    const midi = note.midi + semitones;
    if (midi < 0 || midi > HIGHEST_PITCH)
      return musicalError(new Refusal("Note pitch is outside the MIDI range."));
    note.midi = midi;
    data.flats = flatsAfter(semitones);
    const { candidate, check, after } = graphicalABCChanges(data);
    const isEdited = (other: ModelNote) => isAt(other, selected) && other.midi === midi;
    // The redraw finds it selected already, so that the buttons keep the focus.
    const edited = after.notes.find(isEdited);
    if (edited) scoreInputState.selected = selectionOf(edited, after.abc);
    commitSourceTransaction(candidate, "Score pitch edit", check, {}, after);
    const head = scoreInputState.records.find(({ note }) => isEdited(note));
    // The next key press moves the note on.
    if (hadFocus) head?.node.focus({ preventScroll: true });
    selectScorePitch(head, true);
    return true;
  } catch (error) {
    scoreInputState.selected = selected;
    return musicalError(error);
  }
}

/** Ask before a drawing is replaced: the answer takes the keyboard back to its note, or to what stands there now. */
export function holdFocusedHead(): () => void {
  const place = scoreInputState.records.findIndex(({ node }) => node.matches(":focus"));
  const former = scoreInputState.records[place]?.note;
  return () => {
    const { records } = scoreInputState;
    if (!former) return;
    const there = records[place];
    const isSameBeat = there !== undefined && isAt(there.note, former);
    const head = isSameBeat ? there : (records.find(({ note }) => isAt(note, former)) ?? there);
    head?.node.focus({ preventScroll: true });
  };
}

/** Ask before an undo: afterwards the note that stands there is selected, whatever its pitch was. */
export function holdSelectedNote(): () => void {
  const { selected } = scoreInputState;
  return () => {
    if (!selected || drawnScore()?.text !== documentText()) return;
    const distance = ({ note }: ScoreHead) => Math.abs(note.midi - selected.midi);
    const there = scoreInputState.records.filter(({ note }) => isAt(note, selected));
    const [nearest] = there.sort((one, other) => distance(one) - distance(other));
    if (nearest) selectScorePitch(nearest);
  };
}

const isAt = (note: ModelNote, { track, beat }: Pick<ModelNote, "track" | "beat">) =>
  note.track === track && Math.abs(note.beat - beat) < SAME_BEAT;
