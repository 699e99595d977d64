/** Spreads the notes of a model over written voices, so that nothing overlaps within one. */
import { checkedNumber } from "../checks";
import type { NotatedModel, NotatedNote, NotatedTrack } from "../model-types";
import { pitchToABC } from "./values";

/** Beats closer than this are one place; the difference comes from rounding. */
export const SAME_PLACE = 1e-7;
const MOST_LANES = 256;
const MIDDLE_C = 60;
/** Voices that lie below it on average stand in the bass clef. */
const BASS_LIMIT = 58;

/** A note or chord to be written. */
export interface WrittenEvent {
  beat: number;
  endBeat: number;
  /** Written MIDI pitches. */
  pitches: number[];
  /** From 0 to 127. */
  velocity: number;
  program: number;
}

export interface Lane {
  name: string;
  track: NotatedTrack;
  clef: string;
  /** In order; none overlaps the next. */
  events: WrittenEvent[];
  end: number;
}

/** What the user chose for a track of an imported file. */
export interface TrackConfig {
  /** False leaves the track out. */
  include?: boolean;
  /** "off", "auto" for middle C, or the lowest MIDI pitch of the right hand. */
  handsSplit?: string;
}

export function lanesOf(model: NotatedModel, configs: readonly (TrackConfig | undefined)[] = []): Lane[] {
  const tracks = model.tracks.filter((track) => configs[track.index]?.include !== false);
  const notes = new Map<number, NotatedNote[]>(tracks.map((track) => [track.index, []]));
  for (const note of model.notes) notes.get(note.track)?.push(note);
  const lanes: Lane[] = [];
  for (const track of tracks) {
    const played = notes.get(track.index) ?? [];
    const split = track.isDrums ? undefined : splitPitch(configs[track.index]);
    if (split === undefined) {
      addLanes(lanes, track, track.name, played);
      if (played.length === 0) openLane(lanes, track, track.name, track.clef ?? "treble");
    } else {
      const isLeft = ({ midi }: NotatedNote) => midi < split;
      addLanes(lanes, track, `${track.name} (LH)`, played.filter(isLeft));
      addLanes(
        lanes,
        track,
        `${track.name} (RH)`,
        played.filter((note) => !isLeft(note)),
      );
    }
  }
  checkVoices(lanes.length);
  return lanes;
}

export function checkVoices(count: number): void {
  if (count === 0) throw new Error("No selected tracks");
  if (count > MOST_LANES) {
    throw new Error("More than 256 independent voices required; transcription cancelled, MIDI retained.");
  }
}

function splitPitch({ handsSplit = "off" }: TrackConfig = {}): number | undefined {
  if (handsSplit === "off") return undefined;
  return handsSplit === "auto" ? MIDDLE_C : Number(handsSplit);
}

/** Each event goes to the first voice that is silent when it begins. */
function addLanes(lanes: Lane[], track: NotatedTrack, name: string, notes: readonly NotatedNote[]): void {
  const pitches = notes.reduce((total, { midi }) => total + midi, 0);
  const clef = track.clef ?? (pitches / notes.length < BASS_LIMIT ? "bass" : "treble");
  const own: Lane[] = [];
  for (const event of eventsOf(notes, track)) {
    let lane = own.find(({ end }) => end <= event.beat + SAME_PLACE);
    if (!lane) {
      lane = openLane(lanes, track, name, clef);
      own.push(lane);
    }
    lane.events.push(event);
    lane.end = event.endBeat;
  }
}

function openLane(lanes: Lane[], track: NotatedTrack, name: string, clef: string): Lane {
  const lane: Lane = { name, track, clef, events: [], end: 0 };
  lanes.push(lane);
  checkVoices(lanes.length);
  return lane;
}

/** Notes that begin and end together become chords. */
function eventsOf(notes: readonly NotatedNote[], track: NotatedTrack): WrittenEvent[] {
  const events: WrittenEvent[] = [];
  const sorted = notes.toSorted(
    (one, other) => one.beat - other.beat || one.endBeat - other.endBeat || one.midi - other.midi,
  );
  for (const note of sorted) {
    const event = eventOf(note, track);
    const chord = events.at(-1);
    if (chord && canJoin(chord, event)) chord.pitches.push(...event.pitches);
    else events.push(event);
  }
  return events;
}

function eventOf(note: NotatedNote, track: NotatedTrack): WrittenEvent {
  const { beat, endBeat, midi, velocity } = note;
  checkedNumber(midi, 0, 127, "Pitch");
  if (!(endBeat > beat)) throw new Error("Zero or negative MIDI note duration");
  return {
    beat,
    endBeat,
    pitches: [note.writtenMidi ?? midi],
    velocity: Math.round(velocity * 127),
    program: note.program ?? track.program,
  };
}

function canJoin(chord: WrittenEvent, event: WrittenEvent): boolean {
  const steps = chord.pitches.map(stepOf);
  return (
    Math.abs(chord.beat - event.beat) <= SAME_PLACE &&
    Math.abs(chord.endBeat - event.endBeat) <= SAME_PLACE &&
    chord.velocity === event.velocity &&
    chord.program === event.program &&
    // Ties go by letter: C and C sharp in one chord would take each other's.
    !event.pitches.some((pitch) => steps.includes(stepOf(pitch)))
  );
}

/** Letter and octave of a pitch. */
const stepOf = (pitch: number) => pitchToABC(pitch).replace(/^[\^_/]+/, "");
