/** Rewrites those written notes of a voice whose timing an edit touches; the rest of its text stays as it is. */
import { Refusal } from "../../languages/refusal";
import { isUnseen } from "../../notation/played-lengths";
import { meterAt, metersOf } from "../meters";
import type { ModelNote, MusicModel, Slot, Track } from "../model-types";
import type { TextPatch } from "../text-patches";
import type { TuneSource } from "../tune-source";
import { canHaveBeam, shareBeat } from "../writer/beat-pieces";
import { isInTuplet } from "../writer/score/lengths";
import { type MarksAt, renderEditedInterval } from "./interval";
import { barOf, SignsInForce, stayingPitches } from "./signs";
import { EDIT_EPSILON, firstIndex, isSame, noteFinder } from "./timeline";
import { volumeStart } from "./volume";
import { blankBefore, type Continuation, continuationOf, writtenOn } from "./writing-on";
import { editableSlotParts, marksIn, type SlotParts, staccatosOf } from "./written-music";

export const ORDERED_PARTS = "Timing changes with P: part ordering require editing the written ABC passage.";

export interface VoiceEdit {
  source: TuneSource;
  baseline: MusicModel;
  track: Track;
  /** The notes that change, as they were and as they shall be. */
  changed: readonly ModelNote[];
  /** Those of them that are new or get other times. */
  placed: readonly ModelNote[];
  /** All notes that the voice shall play. */
  desired: readonly ModelNote[];
}

export function retimeVoice(edit: VoiceEdit): TextPatch[] {
  const { baseline, track, source, desired, placed } = edit;
  const slots = placedSlots(track.slots ?? []);
  if (baseline.partOrder && placed.length > 0) {
    throw new Refusal(ORDERED_PARTS);
  }
  const notesIn = noteFinder(desired);
  const addedIn = noteFinder(desired.filter(isAdded));
  const signs = new SignsInForce(source);
  const written = writtenSlots(slots);
  const rewritten = runsOf(edit, slots, written);
  const bars = new Set(rewritten.map(({ first }) => barOf(first)));
  const patchesAt = stayingPitches(source, baseline, bars, signs);
  const runs = new Map(rewritten.map((run) => [run.first, run]));
  const continuation = continuationOf(edit);
  const extended = continuation && rewritten.find((run) => isExtended(run, continuation, desired));
  const patches: TextPatch[] = [];
  /** Places in the text where what follows stands close, mostly under a beam. */
  const joined = new Set<number>();
  /** Taken away there. */
  const blanks: TextPatch[] = [];
  /** Signs of notes that stay. */
  const signPatches: TextPatch[] = [];
  let run: Run | undefined;
  let before: Slot | undefined;
  for (const [index, [slot]] of written.entries()) {
    if (!run && before && isNewBeam(before, slot, addedIn, baseline)) {
      const gap = { start: before.end ?? 0, end: volumeStart(source.abc, slot.start ?? 0), text: "" };
      if (/^ *$/.test(source.abc.slice(gap.start, gap.end))) {
        joined.add(gap.start);
        if (gap.start < gap.end) blanks.push(gap);
      }
    }
    before = slot;
    run ??= runs.get(slot);
    if (!run) signPatches.push(...patchesAt(slot));
    if (run?.last !== slot) continue;
    const { first, last, tail, marks } = run;
    const further = run === extended ? continuation : undefined;
    const stretch = { ...first, endBeat: (further ?? last).endBeat };
    const notes = notesIn(stretch);
    const music = renderEditedInterval(source, stretch, notes, baseline, {
      signs,
      marks,
      bars: further?.bars,
    });
    const text = music + marksIn(tail.suffix).text;
    const end = last.end ?? 0;
    patches.push({ start: volumeStart(source.abc, first.start ?? 0), end, text });
    const next = written[index + 1]?.[0].start;
    const isAttached = next !== undefined && volumeStart(source.abc, next) === end;
    if (isAttached && keepsBeam(last, notes)) joined.add(end);
    run = undefined;
  }
  const writing = continuation && !extended ? writtenOn(edit, continuation, signs) : undefined;
  if (writing) joined.add(writing.start);
  for (const patch of patches) {
    if (!joined.has(patch.end)) patch.text += blankBefore(source.abc, patch.end);
  }
  return [...patches, ...blanks, ...signPatches, ...(writing ? [writing] : [])];
}

const isAdded = ({ sourceId }: ModelNote) => sourceId === undefined;

/** Does a last note get longer or move on in its bar? Then it is written as one with what is new. */
const isExtended = ({ last }: Run, continuation: Continuation, desired: readonly ModelNote[]): boolean =>
  last === continuation.last &&
  continuation.opening === " " &&
  desired.some((note) => !isAdded(note) && note.endBeat > continuation.beat + EDIT_EPSILON);

const mayBeam = (slot: Slot) => !slot.rest && canHaveBeam(slot);

/** Does a stretch whose last slot this was still end with a note as short? Then a beam still joins what follows. */
const keepsBeam = (slot: Slot, notes: readonly ModelNote[]): boolean =>
  mayBeam(slot) &&
  notes.some(({ beat, endBeat }) => isSame(beat, slot.beat) && endBeat > slot.endBeat - EDIT_EPSILON);

/** Does a beam join a new note to its neighbour where there was a rest? */
function isNewBeam(
  before: Slot,
  slot: Slot,
  addedIn: (rest: Slot) => ModelNote[],
  model: MusicModel,
): boolean {
  if (!before.rest && !slot.rest) return false;
  const one = before.rest ? addedIn(before).find(({ endBeat }) => isSame(endBeat, slot.beat)) : before;
  const next = slot.rest ? addedIn(slot).find(({ beat }) => isSame(beat, slot.beat)) : slot;
  if (!one || !next) return false;
  return shareBeat(one, next, slot.beat - (slot.inBar ?? 0), meterAt(metersOf(model), slot.beat));
}

// ---------------------------------------------------------------- affected slots

/** Slots that are written as one stretch. */
interface Run {
  first: Slot;
  last: Slot;
  /** Music of the last slot. */
  tail: SlotParts;
  /** What stands in front of its notes. */
  marks: MarksAt[];
}

/** Silence that fills up the bar of an overlay has no text of its own: it goes on behind the last note there. */
function placedSlots(slots: readonly Slot[]): Slot[] {
  let last: Slot | undefined;
  return slots.map((slot) => {
    if (slot.start === undefined && last?.end !== undefined && last.bar === slot.bar) {
      return { ...slot, start: last.end, end: last.end };
    }
    last = slot;
    return slot;
  });
}

/** Each time that one written slot plays. */
type Playings = [first: Slot, ...again: Slot[]];

/** In the order of the text. */
function writtenSlots(slots: readonly Slot[]): Playings[] {
  const written = new Map<number | Slot, Playings>();
  for (const slot of slots) {
    // A bar without an overlay has no place for one.
    const place = slot.start ?? slot;
    const playings = written.get(place);
    if (playings) playings.push(slot);
    else written.set(place, [slot]);
  }
  return [...written.values()].sort(([one], [other]) => (one.start ?? 0) - (other.start ?? 0));
}

function runsOf(edit: VoiceEdit, slots: readonly Slot[], written: readonly Playings[]): Run[] {
  const { abc } = edit.source;
  const staccatos = staccatosOf(edit.source);
  const affected = affectedSlots(edit, slots);
  const placedIn = noteFinder(edit.placed);
  const runs: Run[] = [];
  let run: Run | undefined;
  for (const playings of written) {
    const [slot] = playings;
    if (!playings.some((playing) => affected.has(playing))) {
      run = undefined;
      continue;
    }
    // What plays again can lose notes, but only each time.
    const isOnlyLoss = playings.every((playing) => affected.has(playing) && placedIn(playing).length === 0);
    if (playings.length > 1 && !isOnlyLoss) {
      throw new Refusal("Timing changes inside repeated passages require editing the written ABC passage.");
    }
    if (slot.element?.gracenotes) {
      throw new Refusal("Timing changes through grace groups require explicit ABC editing.");
    }
    const parts = editableSlotParts(abc, slot);
    const before =
      run && canJoin(run, slot) ? marksIn(abc.slice(run.tail.end, parts.start), staccatos) : undefined;
    if (run && before && mayStay(before.text, slot)) {
      const isBeamable = mayBeam(run.last) && mayBeam(slot);
      const isApart = isBeamable ? /\s/.test(abc.slice(run.tail.end, parts.start)) : undefined;
      run.marks.push({ ...before, beat: slot.beat, isApart });
      run.last = slot;
      run.tail = parts;
    } else {
      const marks = [{ ...marksIn(parts.prefix, staccatos), beat: slot.beat }];
      run = { first: slot, last: slot, tail: parts, marks };
      runs.push(run);
    }
  }
  return runs;
}

/** Rests of many bars stand alone. */
function canJoin({ last }: Run, slot: Slot): boolean {
  const isLong = [last, slot].some(({ element }) => element?.rest?.type.includes("multimeasure"));
  return !isLong && last.bar === slot.bar && isSame(last.endBeat, slot.beat);
}

/** Marks part what is written in one stretch, but not inside a tuplet. */
const mayStay = (marks: string, { inBar = 0 }: Slot) =>
  marks === "" || (isInTuplet(inBar) && !/[\r\n%&|]|\[[A-Za-z]:/.test(marks));

/** The slots that the changed notes touch, with all that can't be cut apart from them. */
function affectedSlots(
  { source, baseline, track, changed }: VoiceEdit,
  slots: readonly Slot[],
): ReadonlySet<Slot> {
  const tuplets = tupletsOf(slots);
  const ties = tiesOf(baseline, track, slots);
  /** To the slot in front. */
  const isLinked = (index: number) => {
    const before = slots[index - 1];
    if (before?.start === undefined) return false;
    const { element } = slots[index] ?? {};
    const isBreath = element?.rest !== undefined && isUnseen(element);
    return (
      isBreath ||
      isInTuplet(slots[index]?.inBar ?? 0) ||
      /[<>]/.test(editableSlotParts(source.abc, before).suffix)
    );
  };
  const affected = new Set<number>();
  const open = changed.flatMap((note) => slotsUnder(slots, note));
  for (let index = open.pop(); index !== undefined; index = open.pop()) {
    if (affected.has(index)) continue;
    affected.add(index);
    for (const linked of [tuplets.get(index), ties.get(index)]) {
      for (const other of linked ?? []) if (!affected.has(other)) open.push(other);
    }
    if (index + 1 < slots.length && isLinked(index + 1)) open.push(index + 1);
    if (isLinked(index)) open.push(index - 1);
  }
  return new Set(slots.filter((_, index) => affected.has(index)));
}

function slotsUnder(slots: readonly Slot[], note: ModelNote): number[] {
  const found: number[] = [];
  let index = firstIndex(slots.length, (place) => (slots[place]?.endBeat ?? 0) > note.beat + EDIT_EPSILON);
  for (let slot = slots[index]; slot && slot.beat < note.endBeat - EDIT_EPSILON; slot = slots[++index]) {
    found.push(index);
  }
  return found;
}

type Links = Map<number, readonly number[]>;

/** Each slot of a tuplet with all slots of that tuplet. */
function tupletsOf(slots: readonly Slot[]): Links {
  const tuplets: Links = new Map();
  let open: number[] | undefined;
  for (const [index, { element }] of slots.entries()) {
    if (element?.startTriplet !== undefined) open = [];
    if (!open) continue;
    open.push(index);
    tuplets.set(index, open);
    if (element?.endTriplet) open = undefined;
  }
  return tuplets;
}

/** Each slot with those that a tied note joins to it. */
function tiesOf({ notes }: MusicModel, track: Track, slots: readonly Slot[]): Links {
  const places = new Map(slots.map((slot, index) => [slot, index]));
  const ties: Links = new Map();
  for (const note of notes) {
    if (note.track !== track.index || (note.segments?.length ?? 0) < 2) continue;
    const chain = (note.segments ?? []).flatMap((slot) => places.get(slot) ?? []);
    for (const index of chain) {
      const earlier = ties.get(index);
      ties.set(index, earlier ? [...earlier, ...chain] : chain);
    }
  }
  return ties;
}
