/** Puts the notes of a voice in a row: chords and rests, one after the other. */
import type { NotatedNote, NotatedTrack, WrittenNote } from "../../model-types";
import { firstIndex } from "../../planner/timeline";
import { type Beats, SAME_BEAT } from "../../units";
import { LONGEST_OVERLAP, MOMENT, SHORTEST_SEEN } from "../moments";

/** One note of a chord. */
export interface Member {
  note: NotatedNote;
  /** It began in front of the chord. */
  isHeld: boolean;
  /** It goes on behind the chord. */
  isTied: boolean;
  isSigned: boolean;
}

/** A chord, a single note, or silence where there are no members. */
export interface Chord {
  beat: Beats;
  /** When the first pieces of its notes were heard, where nobody sees these. */
  begun: Beats;
  endBeat: Beats;
  members: Member[];
  /** A beam leads on to the next one. Absent when the music has no beams of its own. */
  isBeamed: boolean | undefined;
  /** For silence: a rest that readers see. */
  isShown: boolean;
  /** Silence at its end, which readers don't see. */
  breath: Beats;
  /** Too short for a reader: what sounds belongs to the chord in front or behind. */
  isUnseen: boolean;
  /** All of it began in front or goes on behind. */
  isPart: boolean;
  /** Only a tempo mark parts it from the one in front. */
  isCut?: true;
}

interface Sounding extends WrittenNote {
  note: NotatedNote;
}

/** Cuts the voice wherever a note begins or ends, and at `places`: what sounds on is tied. */
export function chordsOf(
  notes: readonly NotatedNote[],
  rests: NotatedTrack["rests"],
  places: readonly Beats[],
): Chord[] {
  const pieces = notes
    .flatMap((note) => (note.written ?? [note]).map((piece): Sounding => ({ ...piece, note })))
    .sort((one, other) => one.beat - other.beat || one.note.midi - other.note.midi);
  const cuts = cutsAt(places, pieces, rests ?? []);
  const shown = rests?.filter(({ isHidden }) => !isHidden);
  const chords: Chord[] = [];
  let next = 0;
  let nextRest = 0;
  let sounding: Sounding[] = [];
  let begun: Beats | undefined;
  for (const [index, endBeat] of cuts.slice(1).entries()) {
    const beat = cuts[index] ?? 0;
    sounding = sounding.filter((piece) => piece.endBeat > beat + SAME_BEAT);
    for (let piece = pieces[next]; piece && piece.beat <= beat + SAME_BEAT; piece = pieces[next]) {
      sounding.push(piece);
      next++;
    }
    while (shown && (shown[nextRest]?.endBeat ?? Number.POSITIVE_INFINITY) <= beat + MOMENT) nextRest++;
    const members = sounding.map((piece) => ({
      note: piece.note,
      isHeld: piece.note.beat < beat - SAME_BEAT,
      isTied: piece.note.endBeat > endBeat + SAME_BEAT,
      isSigned: piece.signed === true && piece.beat >= beat - SAME_BEAT,
    }));
    const isShown = !shown || (shown[nextRest]?.beat ?? Number.POSITIVE_INFINITY) <= beat + MOMENT;
    const breath = breathOf(sounding, endBeat);
    const isPart = members.every(({ isHeld, isTied }) => isHeld || isTied);
    const isShort = endBeat - breath - beat < SHORTEST_SEEN;
    const isOverlap = members.some(({ isTied }) => !isTied) && members.some(({ isHeld }) => !isHeld);
    const isUnseen =
      members.length > 0
        ? (isPart && (isShort || (isOverlap && endBeat - beat < LONGEST_OVERLAP))) ||
          sounding.every(({ isGrace }) => isGrace)
        : isShort && !isShown;
    const begins =
      begun !== undefined && members.some(({ note }) => note.beat >= (begun ?? beat) && note.beat < beat);
    chords.push({
      beat,
      begun: begins ? (begun ?? beat) : beat,
      endBeat,
      members,
      isBeamed: sounding[0]?.beamed,
      isShown,
      breath,
      isPart,
      isUnseen,
    });
    if (!isUnseen) begun = undefined;
    else if (members.some(({ isHeld, isTied }) => isTied && !isHeld)) begun ??= beat;
  }
  return chords;
}

function breathOf(sounding: readonly Sounding[], endBeat: Beats): Beats {
  const silence = endBeat - Math.max(...sounding.map(({ note }) => note.endBeat));
  return Number.isFinite(silence) && silence > SAME_BEAT ? silence : 0;
}

/** All places, and where something begins or ends, each once. Rests keep to the notes beside them. */
function cutsAt(
  places: readonly Beats[],
  pieces: readonly WrittenNote[],
  rests: readonly WrittenNote[],
): Beats[] {
  const cuts = inOrder([...places, ...endsOf(pieces)]);
  const isFree = (beat: Beats) => {
    const next = firstIndex(cuts.length, (index) => (cuts[index] ?? 0) > beat);
    return [cuts[next - 1], cuts[next]].every((cut = -1) => Math.abs(cut - beat) > MOMENT);
  };
  return inOrder([...cuts, ...endsOf(rests).filter(isFree)]);
}

const endsOf = (spans: readonly WrittenNote[]) => spans.flatMap(({ beat, endBeat }) => [beat, endBeat]);

function inOrder(beats: readonly Beats[]): Beats[] {
  const sorted = Float64Array.from(beats).sort();
  return Array.from(
    sorted.filter((beat, index) => index === 0 || beat - (sorted[index - 1] ?? 0) > SAME_BEAT),
  );
}

/** Ties the two halves of what sounds at the place. In a breath nothing does. Where `isUnseen`, readers see one note. */
export function cutAt(chords: Chord[], beat: Beats, isUnseen: boolean): void {
  const place = firstIndex(chords.length, (index) => (chords[index]?.endBeat ?? 0) > beat);
  const chord = chords[place];
  if (!chord) return;
  const { members, endBeat, breath } = chord;
  const silence = breath - (endBeat - beat);
  if (silence > -SAME_BEAT && members.length > 0) {
    const before = { ...chord, endBeat: beat, breath: Math.max(0, silence) };
    chords.splice(place, 1, before, { ...chord, beat, members: [], breath: 0, isUnseen, isCut: true });
    return;
  }
  const tied = members.map((member) => ({ ...member, isTied: true }));
  const held = members.map((member) => ({ ...member, isHeld: true }));
  const before = { ...chord, endBeat: beat, members: tied, breath: 0 };
  chords.splice(place, 1, before, { ...chord, beat, members: held, isUnseen, isCut: true });
}
