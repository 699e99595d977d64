/** Writes a stretch of a voice afresh from the notes that it shall play. */

import { Refusal } from "../../languages/refusal";
import { meterAt, metersOf } from "../meters";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import type { TuneSource } from "../tune-source";
import { literalUnitAt } from "../unit-length";
import { canHaveBeam, shareBeat } from "../writer/beat-pieces";
import { durationToABC } from "../writer/values";
import { type Piece, piecesOf, spansBetween } from "./pieces";
import { editedWrittenPitch, SignsInForce } from "./signs";
import { EDIT_EPSILON, isSame, itemAt, noteFinder, slotAt } from "./timeline";
import { usualVolume, volumeField } from "./volume";
import type { NoteMarks } from "./written-music";

type Stretch = Omit<Slot, "rest" | "program">;

/** What stood in front of a note or rest. */
export interface MarksAt extends NoteMarks {
  beat: number;
  /** Did a blank part it from the note in front? Unknown where no beam could join them. */
  isApart?: boolean | undefined;
}

interface Surroundings {
  /** Bar lines that the stretch gets, in order. */
  bars?: readonly number[] | undefined;
  signs?: SignsInForce;
  /** Written where they hold from: notes are cut there. */
  fields?: readonly { beat: number; text: string }[];
  /** In order. A beam joins what shares a beat, unless they tell otherwise; without a list all notes stay apart. */
  marks?: readonly MarksAt[];
}

/**
 * Rests, notes and chords as long as they sound; what fills a beat in thirds is a triplet. Notes that aren't as loud as
 * their place have a volume of their own.
 */
export function renderEditedInterval(
  source: TuneSource,
  slot: Stretch,
  notes: readonly ModelNote[],
  baseline: MusicModel,
  {
    bars = restBars(slot, baseline),
    signs = new SignsInForce(source),
    fields = [],
    marks,
  }: Surroundings = {},
): string {
  const voiceId = baseline.tracks[slot.track]?.voiceId;
  const unit = literalUnitAt(source, slot.start ?? 0, voiceId);
  const soundingIn = noteFinder(notes.filter((note) => note.track === slot.track));
  signs.enter(slot);
  let text = "";
  const isPlayed =
    slotAt(baseline.tracks[slot.track]?.slots ?? [], slot.beat)?.element?.heldDuration !== undefined;
  const definition = isPlayed && source.fields.find(({ tag, voice }) => tag === "V" && voice === voiceId);
  const isFree = definition && /\srhythm=free\b/.test(definition.value);
  const playing = isPlayed ? (isFree ? "free" : "exact") : undefined;
  let bar = slot.beat - (slot.inBar ?? 0);
  const inside = bars.filter((beat) => beat > slot.beat + EDIT_EPSILON && beat < slot.endBeat - EDIT_EPSILON);
  for (const span of spansBetween([slot.beat, ...inside, slot.endBeat])) {
    if (text) {
      text += " | ";
      signs.endBar();
      bar = span.beat;
    }
    const cuts = [...soundingIn(span), ...fields, ...(marks ?? []).filter(({ text: mark }) => mark)].flatMap(
      placesOf,
    );
    const meter = meterAt(metersOf(baseline), span.beat);
    let before: Piece | undefined;
    for (const piece of piecesOf(span, cuts, { beat: bar, meter, playing, soundingIn })) {
      const { beat, length, isAttached } = piece;
      const sounding = soundingIn(piece).sort((one, other) => one.midi - other.midi);
      const own = marks && itemAt(marks, beat);
      const isJoined =
        own?.isApart === undefined
          ? marks && before && shareBeat(before, piece, bar, meter)
          : !own.isApart && before && canHaveBeam(before) && canHaveBeam(piece);
      const isBeamed = isJoined && sounding.length > 0;
      if (beat > span.beat && !isAttached && !isBeamed) text += " ";
      before = sounding.length > 0 ? piece : undefined;
      for (const field of fields) if (isSame(field.beat, beat)) text += field.text;
      const written = { ...piece, ...own, length: length.div(unit) };
      text += renderPiece(slot, sounding, written, signs, usualVolume(baseline, slot.track, beat, bar));
    }
  }
  return text;
}

const placesOf = ({ beat, endBeat = beat }: { beat: number; endBeat?: number }) => [beat, endBeat];

function renderPiece(
  slot: Stretch,
  sounding: readonly ModelNote[],
  {
    beat: at,
    endBeat: off,
    tuplet,
    text: marks = "",
    staccato = ".",
    length,
    isBreath,
  }: Piece & Partial<NoteMarks>,
  signs: SignsInForce,
  usual: number | undefined,
): string {
  if (sounding.length === 0) return `${tuplet}${marks}${isBreath ? "x" : "z"}${durationToABC(length)}`;
  for (const [index, { midi }] of sounding.entries()) {
    if (index > 0 && isSame(midi, sounding[index - 1]?.midi ?? 0)) {
      throw new Refusal(
        "Overlapping notes of the same pitch require separate voices; no note was overwritten.",
      );
    }
  }
  const onsets = sounding.filter(({ beat }) => isSame(beat, at));
  if (new Set(onsets.map(({ velocity }) => Math.round(velocity * 127))).size > 1) {
    throw new Refusal(
      "Simultaneous notes with different velocities require separate ABC voices. No note was overwritten.",
    );
  }
  if (new Set(sounding.map(({ program }) => program)).size > 1) {
    throw new Refusal("Simultaneous instruments require separate ABC voices. No note was overwritten.");
  }
  // What is held sounds on as it began.
  const [first] = onsets;
  const volume = first ? volumeField(first.velocity, slot, isSame(at, slot.beat), usual) : "";
  const dot = (first?.gate ?? 1) < 1 ? staccato : "";
  const pitches = sounding.map((note) => editedWrittenPitch(note, slot, signs, !onsets.includes(note)));
  const ties = sounding.map(({ endBeat }) => (endBeat > off + EDIT_EPSILON ? "-" : ""));
  const opening = volume + tuplet + marks + dot;
  if (sounding.length === 1) return `${opening}${pitches[0]}${durationToABC(length)}${ties[0]}`;
  return `${opening}[${pitches.map((pitch, index) => pitch + ties[index]).join("")}]${durationToABC(length)}`;
}

/** A rest of many bars is written bar by bar. */
function restBars(slot: Stretch, { measures }: MusicModel): number[] {
  if (!slot.element?.rest?.type.includes("multimeasure")) return [];
  return measures.map(({ endBeat }) => endBeat);
}
