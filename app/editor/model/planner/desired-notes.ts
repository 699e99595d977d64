/** Which notes an edited copy wants to play, and what that changes in each voice. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../checks";
import type { ModelNote, MusicModel, Track } from "../model-types";
import { timeToBeat } from "../tempo-map";
import { sameLetter, spellNotes } from "./spelling";
import { EDIT_EPSILON, isSame, noteFinder } from "./timeline";
import { SAME_VELOCITY } from "./volume";

/**
 * With both sides present the note was edited. `desired` is then the very object that also stands
 * in `DesiredEdit.desired`, so later steps can tell notes apart by identity.
 */
interface NoteChange {
  /** Absent on an added note. */
  old?: ModelNote;
  /** Absent on a deleted one. */
  desired?: ModelNote;
}

/**
 * `desired`, `changes` and `placed` share their note objects: a gate that `joinChords` sets on a
 * placed note shows in all three lists.
 */
export interface DesiredEdit {
  desired: ModelNote[];
  changes: NoteChange[];
  /** Notes that are new or get other times. */
  placed: ModelNote[];
  /** Voices whose timing changes, in the order in which they came up. */
  retimed: Set<number>;
}

/** Compares exactly what the user can change in a graphical view; times aren't rounded to a grid. */
export function graphicNoteChanged(one: ModelNote, other: ModelNote): boolean {
  return (
    one.midi !== other.midi ||
    one.track !== other.track ||
    !sameTime(one, other) ||
    Math.abs(one.velocity - other.velocity) > SAME_VELOCITY
  );
}

const sameTime = (one: ModelNote, other: ModelNote) =>
  isSame(one.time, other.time) && isSame(one.duration, other.duration);

/** One written note may sound several times: all its soundings share an identity. */
export function desiredNotes(before: MusicModel, edited: readonly ModelNote[], flats?: number): DesiredEdit {
  // Grouping by identity comes first, because whether a note was kept, added or deleted can only
  // be told from how many soundings it had and has.
  const soundings = new Map<string, { old: ModelNote[]; current: ModelNote[] }>();
  for (const note of before.notes) {
    const sounding = soundings.get(note.sourceId ?? "") ?? { old: [], current: [] };
    sounding.old.push(note);
    soundings.set(note.sourceId ?? "", sounding);
  }
  const added: ModelNote[] = [];
  // An identity that the old model doesn't know makes a note an added one.
  for (const note of edited) (soundings.get(note.sourceId ?? "")?.current ?? added).push(note);

  const edit: DesiredEdit = { desired: [], changes: [], placed: [], retimed: new Set() };
  for (const { old, current } of soundings.values()) {
    if (current.length > old.length)
      throw new Refusal("Duplicate notes must have independent edit identities.");
    // With equal counts the soundings are paired in order. If even one is missing, the written
    // note goes with all of them: of a note that sounds twice, deleting one sounding records two
    // deletions, and the sounding that is left isn't wanted either.
    if (current.length === old.length) keepNotes(before, edit, old, current);
    else for (const note of old) change(edit, { old: note });
  }
  for (const note of added) addNote(before, edit, note);
  // Chords are joined only now, since a neighbour may come later in the edit than the note that
  // joins it.
  joinChords(edit);
  for (const track of before.tracks) spellVoice(track, edit, flats);
  return edit;
}

/**
 * The one place that fills all four collections. An unchanged note still enters `desired`, but
 * leaves no other trace.
 */
function change({ desired, changes, placed, retimed }: DesiredEdit, noteChange: NoteChange): void {
  const { old, desired: wanted } = noteChange;
  if (wanted) desired.push(wanted);
  if (old && wanted && !graphicNoteChanged(wanted, old)) return;
  changes.push(noteChange);
  // A new pitch or velocity alone stays in place, so the voice keeps its timing. An added or
  // deleted note lacks a track on one side and is therefore never in place. A note that goes from
  // voice 0 to voice 1 retimes both.
  const isInPlace =
    old?.track === wanted?.track &&
    isSame(old?.beat ?? 0, wanted?.beat ?? 0) &&
    isSame(old?.endBeat ?? 0, wanted?.endBeat ?? 0);
  if (isInPlace) return;
  if (old) retimed.add(old.track);
  if (!wanted) return;
  placed.push(wanted);
  retimed.add(wanted.track);
}

function keepNotes(
  before: MusicModel,
  edit: DesiredEdit,
  old: readonly ModelNote[],
  current: readonly ModelNote[],
): void {
  const pairs = old.flatMap((was, index): [ModelNote, ModelNote][] => {
    const wanted = current[index];
    return wanted ? [[was, wanted]] : [];
  });
  const changed = pairs.filter(([was, wanted]) => graphicNoteChanged(wanted, was));
  // One changed sounding is enough to refuse if any of the old ones is a grace note; untouched
  // grace notes pass.
  if (changed.length > 0 && old.some(({ grace }) => grace)) {
    throw new Refusal("Edit grace-note groups explicitly in the ABC source.");
  }
  // Soundings of a repeated note are one piece of text, so an edit to one goes to all: if a note
  // sounds twice at 60 and one sounding is raised to 62, the step is 2 and both become 62. Each
  // starts from its own old note and so keeps its times.
  const shared = old.length > 1 ? sharedChange(changed) : undefined;
  for (const [was, wanted] of pairs) {
    const note = shared
      ? { ...was, midi: was.midi + shared.step, velocity: shared.velocity ?? was.velocity }
      : wanted;
    change(edit, { old: was, desired: placedNote(before, was, note) });
  }
}

/** What every sounding of a repeated note takes over from those that were changed. */
function sharedChange(
  changed: readonly (readonly [ModelNote, ModelNote])[],
): { step: number; velocity: number | undefined } | undefined {
  // Undefined means that the loudness stays, and each sounding then keeps its own.
  const newVelocity = ([was, wanted]: readonly [ModelNote, ModelNote]) =>
    Math.abs(wanted.velocity - was.velocity) > SAME_VELOCITY ? wanted.velocity : undefined;
  const [reference] = changed;
  if (!reference) return undefined;
  const step = reference[1].midi - reference[0].midi;
  const velocity = newVelocity(reference);
  // The reference is in this loop too, because its track and times must be checked like the
  // others. Soundings that weren't changed aren't compared; they simply follow.
  for (const pair of changed) {
    const [was, wanted] = pair;
    if (was.track !== wanted.track || !sameTime(was, wanted)) {
      throw new Refusal(
        "Timing changes inside repeated passages require editing the written ABC passage. Pitch and velocity remain editable.",
      );
    }
    if (wanted.midi - was.midi !== step || newVelocity(pair) !== velocity) {
      throw new Refusal("Conflicting edits to a repeated source note.");
    }
  }
  return { step, velocity };
}

/** Puts an edited note on its beats. Where its time didn't change it keeps the exact ones. */
function placedNote({ tempoMap, tracks }: MusicModel, old: ModelNote, note: ModelNote): ModelNote {
  // Stands before the early return and also sees pitches that came from a shared step, not from
  // the user's hand.
  checkedNumber(note.midi, 0, 127, "Pitch");
  if (!graphicNoteChanged(note, old)) return { ...old };
  const end = note.time + note.duration;
  // Converting seconds back to beats could bring in rounding, so each end is converted only if it
  // moved. If a note from 1 s to 2 s now starts at 1.5 s, `endBeat` stays exactly as it was.
  const beat = isSame(note.time, old.time) ? old.beat : timeToBeat(note.time, tempoMap);
  const endBeat = isSame(end, old.time + old.duration) ? old.endBeat : timeToBeat(end, tempoMap);
  const velocity =
    Math.abs(note.velocity - old.velocity) <= SAME_VELOCITY ? old.velocity : midiVelocity(note.velocity);
  const track = tracks.find(({ index }) => index === note.track);
  // Written as a negation so that NaN is refused as well. A start below zero by no more than the
  // tolerance passes.
  if (!track || !(endBeat > beat) || beat < -EDIT_EPSILON) {
    throw new Refusal("Invalid note position or destination voice.");
  }
  // In another voice the note takes that voice's instrument, and its old letter no longer counts.
  const { program, isDrums } = note.track === old.track ? note : track;
  const diatonic = note.track === old.track ? sameLetter(old, note.midi) : undefined;
  return { ...old, ...note, beat, endBeat, velocity, program, isDrums: isDrums ?? false, diatonic };
}

function addNote({ tempoMap, tracks }: MusicModel, edit: DesiredEdit, note: ModelNote): void {
  const track = tracks.find(({ index }) => index === note.track);
  if (!track) throw new Refusal("Select an existing destination voice.");
  const beat = timeToBeat(note.time, tempoMap);
  const endBeat = timeToBeat(note.time + note.duration, tempoMap);
  const velocity = midiVelocity(note.velocity);
  checkedNumber(note.midi, 0, 127, "Pitch");
  // The check for a finite end is needed besides the comparison, as an infinite end would be
  // greater than any beat.
  if (!(endBeat > beat) || beat < -EDIT_EPSILON || !Number.isFinite(endBeat)) {
    throw new Refusal("Invalid new note duration or position.");
  }
  const { isDrums } = track;
  const program = note.program ?? track.program;
  change(edit, { desired: { ...note, beat, endBeat, velocity, program, isDrums, diatonic: undefined } });
}

/** A dot shortens the whole chord, so a note that comes to one sounds as long as its neighbours. */
function joinChords({ desired, placed }: DesiredEdit): void {
  if (placed.length === 0) return;
  const newcomers = new Set(placed);
  // Newcomers are left out, so that none finds itself or takes its gate from another newcomer.
  const notesIn = noteFinder(desired.filter((note) => !newcomers.has(note)));
  for (const note of placed) {
    const neighbour = notesIn(note).find(
      ({ track, beat }) => track === note.track && isSame(beat, note.beat),
    );
    // A neighbour without a gate sounds in full, which also ends a shortening that the newcomer
    // brought along. Without a neighbour the note keeps its own gate.
    if (neighbour) note.gate = neighbour.gate ?? 1;
  }
}

function spellVoice(track: Track, { desired, changes, retimed }: DesiredEdit, flats?: number): void {
  const isOwn = (note: ModelNote) => note.track === track.index;
  // Deletions have no desired note and drop out here, so a voice that only lost notes isn't
  // spelled again.
  const changed = changes.flatMap((entry) => entry.desired ?? []).filter(isOwn);
  if (changed.length === 0) return;
  // In a retimed voice all notes count as rewritten, elsewhere just the changed ones.
  const isRewritten = (note: ModelNote) => retimed.has(note.track) || changed.includes(note);
  spellNotes(track, desired.filter(isOwn), changed, isRewritten, flats);
}

/** The nearest velocity that MIDI knows. */
function midiVelocity(velocity: number): number {
  // For example, 0.5 gives 63.5, which rounds to 64 and comes back as 64/127.
  return Math.round(checkedNumber(velocity, 0, 1, "Velocity") * 127) / 127;
}
