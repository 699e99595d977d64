/** Writes a stretch of a voice afresh from the notes that it shall play. */

import { Refusal } from "../../languages/refusal";
import { Fraction } from "../fraction";
import { meterAt, metersOf } from "../meters";
import type { ModelNote, MusicModel, Slot } from "../model-types";
import type { TuneSource } from "../tune-source";
import { literalUnitAt } from "../unit-length";
import { piecesInBar } from "../writer/beat-pieces";
import { isNoteShape, lengthOf } from "../writer/score/lengths";
import { durationToABC } from "../writer/values";
import { editedWrittenPitch, SignsInForce } from "./signs";
import { EDIT_EPSILON, firstIndex, isSame, noteFinder, type Span } from "./timeline";
import { usualVolume, volumeField } from "./volume";

type Stretch = Omit<Slot, "rest" | "program">;

interface Surroundings {
  /** Bar lines that the stretch gets, in order. */
  bars?: readonly number[];
  signs?: SignsInForce;
  /** Written where they hold from: notes are cut there. */
  fields?: readonly { beat: number; text: string }[];
}

/** Rests, notes and chords with exact lengths. Notes that aren't as loud as their place have a volume of their own. */
export function renderEditedInterval(
  source: TuneSource,
  slot: Stretch,
  notes: readonly ModelNote[],
  baseline: MusicModel,
  { bars = restBars(slot, baseline), signs = new SignsInForce(source), fields = [] }: Surroundings = {},
): string {
  const voiceId = baseline.tracks[slot.track]?.voiceId;
  const unit = literalUnitAt(source, slot.start ?? 0, voiceId);
  const soundingIn = noteFinder(notes.filter((note) => note.track === slot.track));
  const parts: string[] = [];
  signs.enter(slot);
  let nextBar = 0;
  let barStart = slot.beat - (slot.inBar ?? 0);
  const cuts = [...bars, ...fields.map(({ beat }) => beat)];
  for (const piece of piecesOf(slot, soundingIn(slot), cuts).flatMap((span) => printable(span, baseline))) {
    const { beat, endBeat } = piece;
    for (const field of fields) if (isSame(field.beat, beat)) parts.push(field.text);
    const sounding = soundingIn(piece).sort((one, other) => one.midi - other.midi);
    const length = durationToABC(Fraction.of(endBeat).sub(Fraction.of(beat)).div(unit));
    const usual = usualVolume(baseline, slot.track, beat, barStart);
    parts.push(
      sounding.length === 0 ? `z${length}` : renderPiece(slot, sounding, piece, length, signs, usual),
    );
    while ((bars[nextBar] ?? endBeat) < endBeat - EDIT_EPSILON) nextBar++;
    if (!isSame(bars[nextBar] ?? 0, endBeat)) continue;
    parts.push("|");
    signs.endBar();
    barStart = endBeat;
  }
  return parts.join(" ");
}

/** The stretch, cut wherever a note begins or ends, and at further beats. */
function piecesOf(slot: Stretch, notes: readonly ModelNote[], further: readonly number[]): Span[] {
  const inside = [...notes.flatMap(({ beat, endBeat }) => [beat, endBeat]), ...further].filter(
    (beat) => beat > slot.beat + EDIT_EPSILON && beat < slot.endBeat - EDIT_EPSILON,
  );
  const cuts = [slot.beat, ...inside.sort((one, other) => one - other), slot.endBeat];
  const places = cuts.filter((beat, index) => index === 0 || !isSame(beat, cuts[index - 1] ?? 0));
  return places.slice(1).map((endBeat, index) => ({ beat: places[index] ?? 0, endBeat }));
}

/** Cut at a beat where no single note or rest lasts as long: it would be printed with a wrong length. */
function printable(span: Span, model: MusicModel): Span[] {
  if (isNoteShape(lengthOf(span))) return [span];
  const { measures } = model;
  const next = firstIndex(
    measures.length,
    (index) => (measures[index]?.beat ?? 0) > span.beat + EDIT_EPSILON,
  );
  return piecesInBar(span, measures[next - 1]?.beat ?? 0, meterAt(metersOf(model), span.beat));
}

function renderPiece(
  slot: Stretch,
  sounding: readonly ModelNote[],
  { beat: at, endBeat: off }: Span,
  length: string,
  signs: SignsInForce,
  usual: number | undefined,
): string {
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
  const dot = (first?.gate ?? 1) < 1 ? "." : "";
  const pitches = sounding.map((note) => editedWrittenPitch(note, slot, signs, !onsets.includes(note)));
  const ties = sounding.map(({ endBeat }) => (endBeat > off + EDIT_EPSILON ? "-" : ""));
  if (sounding.length === 1) return `${dot}${volume}${pitches[0]}${length}${ties[0]}`;
  return `${dot}${volume}[${pitches.map((pitch, index) => pitch + ties[index]).join("")}]${length}`;
}

/** A rest of many bars is written bar by bar. */
function restBars(slot: Stretch, { measures }: MusicModel): number[] {
  if (!slot.element?.rest?.type.includes("multimeasure")) return [];
  const ends = measures.map(({ endBeat }) => endBeat);
  return ends.filter((beat) => beat > slot.beat + EDIT_EPSILON && beat < slot.endBeat - EDIT_EPSILON);
}
