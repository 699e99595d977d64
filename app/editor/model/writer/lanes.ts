/** Spreads the notes of a model over written voices, so that nothing overlaps within one. */
import { Refusal } from "../../languages/refusal";
import { checkedNumber } from "../checks";
import type { NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { type Beats, SAME_BEAT } from "../units";

const MOST_LANES = 256;
const MIDDLE_C = 60;
/** Voices that lie below it on average stand in the bass clef. */
const BASS_LIMIT = 58;

/** One voice. */
export interface Lane {
  /** In order; those that begin together are a chord, and no other overlaps the next. */
  notes: NotatedNote[];
  end: Beats;
}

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
  handsSplit?: string;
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
    const split = track.isDrums ? undefined : splitPitch(configs[track.index]);
    if (split === undefined) return staffOf(track, track.name, played);
    const isLeft = ({ midi }: NotatedNote) => midi < split;
    const hands = [
      staffOf(
        track,
        `${track.name} (RH)`,
        played.filter((note) => !isLeft(note)),
      ),
      staffOf(track, `${track.name} (LH)`, played.filter(isLeft)),
    ];
    const part = {};
    return hands
      .filter(({ lanes }) => lanes.some((lane) => lane.notes.length > 0))
      .map((hand) => ({ ...hand, part }));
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

function splitPitch({ handsSplit = "off" }: TrackConfig = {}): number | undefined {
  if (handsSplit === "off") return undefined;
  return handsSplit === "auto" ? MIDDLE_C : Number(handsSplit);
}

/** Each chord goes to the first voice that is silent when it begins. */
function staffOf(track: NotatedTrack, name: string, notes: readonly NotatedNote[]): LaneStaff {
  const pitches = notes.reduce((total, { midi }) => total + midi, 0);
  const clef = track.clef ?? (pitches / notes.length < BASS_LIMIT ? "bass" : "treble");
  const lanes: Lane[] = [];
  for (const chord of chordsIn(notes, track)) {
    const { beat, endBeat } = chord[0];
    let lane = lanes.find(({ end }) => end <= beat + SAME_BEAT);
    if (!lane) {
      lane = { notes: [], end: 0 };
      lanes.push(lane);
      checkVoices(lanes.length);
    }
    lane.notes.push(...chord);
    lane.end = endBeat;
  }
  return { name, track, part: {}, clef, lanes: lanes.length > 0 ? lanes : [{ notes: [], end: 0 }] };
}

type LaneChord = [NotatedNote, ...NotatedNote[]];

/** Notes that begin and end together become chords. */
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
  return chords;
}

function canJoin(chord: LaneChord, note: NotatedNote, { program }: NotatedTrack): boolean {
  const [first] = chord;
  return (
    Math.abs(first.beat - note.beat) <= SAME_BEAT &&
    Math.abs(first.endBeat - note.endBeat) <= SAME_BEAT &&
    volumeOf(first) === volumeOf(note) &&
    (first.program ?? program) === (note.program ?? program) &&
    // Ties go by letter: C and C sharp in one chord would take each other's.
    !chord.some(({ diatonic }) => diatonic === note.diatonic)
  );
}

/** From 0 to 127. */
export const volumeOf = ({ velocity }: Pick<NotatedNote, "velocity">) => Math.round(velocity * 127);
