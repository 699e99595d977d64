/** Plays out the repeats of a voice that was read in written order. */
import { type PlayedSign, playedSpans } from "../played-order";
import type { NoteEvent, StreamEvent, VoiceStream } from "./stream";

/** Entries that hold until the next of their kind. */
export type StateEvent = Extract<StreamEvent, { el_type: "key" | "meter" | "transpose" | "instrument" }>;
export type State = Partial<Record<StateEvent["el_type"], StateEvent>>;

/** What holds where a voice has said nothing yet. */
const UNWRITTEN: State = {
  key: { el_type: "key", accidentals: [] },
  meter: { el_type: "meter", num: 4, den: 4 },
};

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

/** The track with its repeats. Where playing jumps, the state of the written place is given again. */
export function playedOut(track: WrittenTrack): VoiceStream {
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
  for (const [index, { start, end }] of playedSpans(track.signs, written.length).entries()) {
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
