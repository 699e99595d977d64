/** Puts the notes of a voice in a row: chords and rests, one after the other. */
import type { NotatedNote, NotatedTrack, WrittenNote } from "../../model-types";
import { firstIndex } from "../../planner/timeline";
import { type Beats, SAME_BEAT } from "../../units";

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
  endBeat: Beats;
  members: Member[];
  /** A beam leads on to the next one. Absent when the music has no beams of its own. */
  isBeamed: boolean | undefined;
  /** For silence: a rest that readers see. */
  isShown: boolean;
  /** Silence at its end, which readers don't see. */
  breath: Beats;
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
  const cuts = inOrder(places, pieces, rests ?? []);
  const chords: Chord[] = [];
  let next = 0;
  let nextRest = 0;
  let sounding: Sounding[] = [];
  for (const [index, endBeat] of cuts.slice(1).entries()) {
    const beat = cuts[index] ?? 0;
    sounding = sounding.filter((piece) => piece.endBeat > beat + SAME_BEAT);
    for (let piece = pieces[next]; piece && piece.beat <= beat + SAME_BEAT; piece = pieces[next]) {
      sounding.push(piece);
      next++;
    }
    while (rests && (rests[nextRest]?.endBeat ?? Number.POSITIVE_INFINITY) <= beat + SAME_BEAT) nextRest++;
    chords.push({
      beat,
      endBeat,
      members: sounding.map((piece) => ({
        note: piece.note,
        isHeld: piece.note.beat < beat - SAME_BEAT,
        isTied: piece.note.endBeat > endBeat + SAME_BEAT,
        isSigned: piece.signed === true && piece.beat >= beat - SAME_BEAT,
      })),
      isBeamed: sounding[0]?.beamed,
      isShown: !rests || (rests[nextRest]?.beat ?? Number.POSITIVE_INFINITY) <= beat + SAME_BEAT,
      breath: breathOf(sounding, endBeat),
    });
  }
  return chords;
}

function breathOf(sounding: readonly Sounding[], endBeat: Beats): Beats {
  const silence = endBeat - Math.max(...sounding.map(({ note }) => note.endBeat));
  return Number.isFinite(silence) && silence > SAME_BEAT ? silence : 0;
}

/** All places, and where something begins or ends, each once. */
function inOrder(places: readonly Beats[], ...spans: (readonly WrittenNote[])[]): Beats[] {
  const all = [...places];
  for (const { beat, endBeat } of spans.flat()) all.push(beat, endBeat);
  const sorted = Float64Array.from(all).sort();
  return Array.from(
    sorted.filter((beat, index) => index === 0 || beat - (sorted[index - 1] ?? 0) > SAME_BEAT),
  );
}

/** Ties the two halves of what sounds at the place. In a breath nothing does. */
export function cutAt(chords: Chord[], beat: Beats): void {
  const place = firstIndex(chords.length, (index) => (chords[index]?.endBeat ?? 0) > beat);
  const chord = chords[place];
  if (!chord) return;
  const { members, endBeat, breath } = chord;
  const silence = breath - (endBeat - beat);
  if (silence > -SAME_BEAT && members.length > 0) {
    const before = { ...chord, endBeat: beat, breath: Math.max(0, silence) };
    chords.splice(place, 1, before, { ...chord, beat, members: [], breath: 0, isCut: true });
    return;
  }
  const tied = members.map((member) => ({ ...member, isTied: true }));
  const held = members.map((member) => ({ ...member, isHeld: true }));
  const before = { ...chord, endBeat: beat, members: tied, breath: 0 };
  chords.splice(place, 1, before, { ...chord, beat, members: held, isCut: true });
}
