/** Plays out the repeats of voices that were read in written order. */
import { type PlayedSign, type PlayedSpan, playedSpans } from "../played-order";
import type { NoteEvent, StreamEvent, VoiceStream } from "./stream";

/** Entries that hold until the next of their kind. */
export type StateEvent = Extract<StreamEvent, { el_type: "key" | "meter" | "transpose" | "instrument" }>;
export type State = Partial<Record<StateEvent["el_type"], StateEvent>>;

/** What holds where a voice has said nothing yet. */
const UNWRITTEN: State = {
  key: { el_type: "key", accidentals: [] },
  meter: { el_type: "meter", num: 4, den: 4 },
};

/** Notes of one tune, grace notes and each note of a chord counted. */
export const MOST_NOTES = 250_000;
/** Rests and changes take memory, too. */
const MOST_EVENTS = 1_000_000;

export interface WrittenTrack {
  header: StreamEvent[];
  /** Everything behind the header, in written order. */
  written: StreamEvent[];
  signs: PlayedSign[];
  /** State at the places that playing may jump to. */
  states: Map<number, State>;
}

export const isSame = (one: StateEvent | undefined, other: StateEvent) =>
  JSON.stringify(one) === JSON.stringify(other);

/** The tracks with their repeats. A few characters can ask for millions of notes: such a tune is refused. */
export function playedOut(tracks: readonly WrittenTrack[]): VoiceStream[] {
  const spans = tracks.map(({ signs, written }) => playedSpans(signs, written.length));
  let notes = 0;
  let events = 0;
  for (const [index, { written }] of tracks.entries()) {
    for (const { start, end } of spans[index] ?? []) {
      events += end - start;
      for (let place = start; place < end; place++) notes += notesIn(written[place]);
      if (notes > MOST_NOTES || events > MOST_EVENTS) {
        throw new Error("More than 250,000 note events; source was left untouched.");
      }
    }
  }
  return tracks.map((track, index) => playOut(track, spans[index] ?? []));
}

function notesIn(event: StreamEvent | undefined): number {
  return event?.el_type === "note" ? (event.pitches?.length ?? 0) + (event.gracenotes?.length ?? 0) : 0;
}

/** Where playing jumps, the state of the written place is given again. */
function playOut(track: WrittenTrack, spans: readonly PlayedSpan[]): VoiceStream {
  const { header, written, states } = track;
  const stream = [...header];
  const inForce: State = { ...states.get(0) };
  const give = (event: StateEvent) => {
    if (isSame(inForce[event.el_type], event)) return;
    inForce[event.el_type] = event;
    stream.push({ ...event });
  };
  let fresh = 0;
  let latest: NoteEvent | undefined;
  for (const [index, { start, end }] of spans.entries()) {
    const jumpedTo = index > 0 ? stateFrom(track, start, end) : {};
    for (const event of Object.values(jumpedTo)) {
      if (!isSame(inForce[event.el_type] ?? UNWRITTEN[event.el_type], event)) give(event);
    }
    let isFirst = index > 0;
    for (const [offset, event] of written.slice(start, end).entries()) {
      if (isState(event)) {
        give(event);
        continue;
      }
      const played = start + offset < fresh ? copyOf(event) : event;
      stream.push(played);
      if (played.el_type !== "note") continue;
      if (isFirst) dropEndsOfTies(played, latest);
      isFirst = false;
      latest = played;
    }
    fresh = Math.max(fresh, end);
  }
  return stream;
}

/** What holds for the first note at or behind a place. */
function stateFrom({ written, states }: WrittenTrack, start: number, end: number): State {
  const state: State = { ...UNWRITTEN, ...states.get(start) };
  for (let index = start; index < end; index++) {
    const event = written[index];
    if (!event || event.el_type === "note") break;
    if (isState(event)) state[event.el_type] = event;
  }
  return state;
}

/** A tie that led into the first note of a stretch in the text may come from nowhere where playing jumps to it. */
function dropEndsOfTies(note: NoteEvent, before: NoteEvent | undefined): void {
  const tied = new Set(before?.pitches?.flatMap(({ pitch, startTie }) => (startTie ? pitch : [])));
  for (const pitch of note.pitches ?? []) if (pitch.endTie && !tied.has(pitch.pitch)) delete pitch.endTie;
}

function isState(event: StreamEvent): event is StateEvent {
  return ["key", "meter", "transpose", "instrument"].includes(event.el_type);
}

function copyOf(event: StreamEvent): StreamEvent {
  if (event.el_type !== "note" || !event.pitches) return { ...event };
  return { ...event, pitches: event.pitches.map((pitch) => ({ ...pitch })) };
}
