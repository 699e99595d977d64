/** Spreads the notes of a model over written voices, so that nothing overlaps within one. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../checks";
import type { NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { firstIndex } from "../planner/timeline";
import { type Beats, SAME_BEAT } from "../units";
import { clefFor } from "./clefs";
import { LONGEST_OVERLAP, MOMENT, SHORTEST_SEEN } from "./moments";

const MOST_LANES = 256;
const MIDDLE_C = 60;

/** One voice. */
export interface Lane {
  /** In order. None lasts into the next by more than `LONGEST_OVERLAP`. */
  chords: LaneChord[];
  end: Beats;
}

/** Notes that begin together and end together, give or take a moment; the first one first. */
export type LaneChord = [NotatedNote, ...NotatedNote[]];

/** What stands on one staff: a track, or a hand of it. */
export interface LaneStaff {
  name: string;
  track: NotatedTrack;
  /** Both hands share one. */
  part: object;
  clef: string;
  /** The first one has taken all notes that it could. */
  lanes: Lane[];
}

/** What the user chose for a track of an imported file. */
export interface TrackConfig {
  /** False leaves the track out. */
  include?: boolean;
  /** "off", "auto" for middle C, or the lowest MIDI pitch of the right hand. */
  handsSplit?: string | undefined;
}

/** The notes have their written steps. */
export function lanesOf(
  model: NotatedModel,
  configs: readonly (TrackConfig | undefined)[] = [],
): LaneStaff[] {
  const tracks = model.tracks.filter((track) => configs[track.index]?.include !== false);
  const notes = new Map<number, NotatedNote[]>(tracks.map((track) => [track.index, []]));
  for (const note of model.notes) notes.get(note.track)?.push(note);
  const staves = tracks.flatMap((track) => {
    const played = notes.get(track.index) ?? [];
    const hasHands = !track.isDrums && played.length > 0;
    const split = hasHands ? splitPitch(configs[track.index]) : undefined;
    if (split === undefined) return staffOf(track, track.name, played);
    const isLeft = ({ midi }: NotatedNote) => midi < split;
    const hands = [
      staffOf(
        track,
        handName(track.name, "RH"),
        played.filter((note) => !isLeft(note)),
      ),
      staffOf(track, handName(track.name, "LH"), played.filter(isLeft)),
    ];
    const part = {};
    return (
      hands
        .filter(({ lanes }) => lanes.some(({ chords }) => chords.length > 0))
        // Pianists read no octave clefs.
        .map((hand) => ({ ...hand, part, clef: hand.clef.replace("-8", "") }))
    );
  });
  checkVoices(staves.reduce((count, { lanes }) => count + lanes.length, 0));
  return staves;
}

export function checkVoices(count: number): void {
  if (count === 0) throw new Refusal("No selected tracks");
  if (count > MOST_LANES) {
    throw new Refusal("More than 256 independent voices required; transcription cancelled, MIDI retained.");
  }
}

const HAND = /\b[RL]H\b/;
/** "Piano" has "Piano (RH)" and "Piano (LH)", "Piano RH" has itself and "Piano LH". */
const handName = (name: string, hand: "RH" | "LH") =>
  HAND.test(name) ? name.replace(HAND, hand) : `${name} (${hand})`;

function splitPitch({ handsSplit = "off" }: TrackConfig = {}): number | undefined {
  if (handsSplit === "off") return undefined;
  return handsSplit === "auto" ? MIDDLE_C : Number(handsSplit);
}

/** Each chord goes to the first voice that is silent when it begins. */
function staffOf(track: NotatedTrack, name: string, notes: readonly NotatedNote[]): LaneStaff {
  const lanes: Lane[] = [];
  for (const chord of chordsIn(notes, track)) {
    let lane = lanes.find((each) => canFollow(each, chord));
    if (!lane) {
      lane = { chords: [], end: 0 };
      lanes.push(lane);
      checkVoices(lanes.length);
    }
    lane.chords.push(chord);
    lane.end = Math.max(...chord.map(({ endBeat }) => endBeat));
  }
  return {
    name,
    track,
    part: {},
    clef: track.clef ?? clefFor(track.program, notes),
    lanes: lanes.length > 0 ? inScoreOrder(lanes) : [{ chords: [], end: 0 }],
  };
}

/** Of two voices the one that is higher where both sound comes first, as its stems go up. */
function inScoreOrder(lanes: Lane[]): Lane[] {
  const [first, second] = lanes;
  if (!first || !second || lanes.length > 2) return lanes;
  const together = first.chords.filter((chord) => soundsBeside(chord, second));
  return meanPitch(together) < meanPitch(second.chords) ? [second, first] : lanes;
}

function soundsBeside([{ beat, endBeat }]: LaneChord, { chords }: Lane): boolean {
  const next = firstIndex(chords.length, (index) => (chords[index]?.[0].endBeat ?? 0) > beat + MOMENT);
  return (chords[next]?.[0].beat ?? Number.POSITIVE_INFINITY) < endBeat - MOMENT;
}

function meanPitch(chords: readonly LaneChord[]): number {
  const notes = chords.flat();
  return notes.reduce((total, { midi }) => total + midi, 0) / notes.length;
}

/** Players often hold a note until the next one has begun. */
function canFollow({ chords, end }: Lane, chord: LaneChord): boolean {
  const [{ beat, endBeat }] = chord;
  if (end <= beat + SAME_BEAT) return true;
  const before = chords.at(-1) ?? [];
  return (
    end < beat + LONGEST_OVERLAP &&
    // Something of the next one must be seen.
    end < endBeat - SHORTEST_SEEN &&
    before.every((note) => note.beat < beat - MOMENT && !haveOneLetter(chord, note))
  );
}

/** Ties go by letter: C and C sharp in one chord would take each other's. */
const haveOneLetter = (chord: readonly NotatedNote[], note: NotatedNote) =>
  chord.some(({ diatonic }) => diatonic === note.diatonic);

function chordsIn(notes: readonly NotatedNote[], track: NotatedTrack): LaneChord[] {
  const chords: LaneChord[] = [];
  const sorted = notes.toSorted(
    (one, other) => one.beat - other.beat || one.endBeat - other.endBeat || one.midi - other.midi,
  );
  for (const note of sorted) {
    checkedNumber(note.midi, 0, 127, "Pitch");
    if (!(note.endBeat > note.beat)) throw new Error("Zero or negative MIDI note duration");
    const chord = chords.at(-1);
    if (chord && canJoin(chord, note, track)) chord.push(note);
    else chords.push([note]);
  }
  return highestFirst(chords);
}

/** Of chords that begin together, give or take a moment, the highest comes first, and so into the first voice. */
function highestFirst(chords: readonly LaneChord[]): LaneChord[] {
  const groups: { beat: Beats; end: Beats; chords: LaneChord[] }[] = [];
  for (const chord of chords) {
    const [{ beat, endBeat }] = chord;
    const group = groups.at(-1);
    if (group && beat <= group.beat + MOMENT && beat < group.end) {
      group.chords.push(chord);
      group.end = Math.min(group.end, endBeat);
    } else groups.push({ beat, end: endBeat, chords: [chord] });
  }
  return groups.flatMap((group) => group.chords.sort(([one], [other]) => other.midi - one.midi));
}

function canJoin(chord: LaneChord, note: NotatedNote, { program }: NotatedTrack): boolean {
  const [first] = chord;
  return (
    note.beat - first.beat <= MOMENT &&
    note.endBeat - note.beat > 2 * MOMENT &&
    chord.every(
      ({ beat, endBeat, velocity }) =>
        Math.abs(endBeat - note.endBeat) <= MOMENT &&
        // A volume holds for all that begins with it.
        (note.beat - beat > SAME_BEAT || volumeOf({ velocity }) === volumeOf(note)),
    ) &&
    (first.program ?? program) === (note.program ?? program) &&
    !haveOneLetter(chord, note)
  );
}

/** From 0 to 127. */
export const volumeOf = ({ velocity }: Pick<NotatedNote, "velocity">) => Math.round(velocity * 127);
