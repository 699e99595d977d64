/** Plays out the repeats of voices that were read in written order. */

import { SAME_POSITION } from "../element-times";
import type { NoteElement } from "../elements";
import type { PlayedSign } from "../played-order";
import { type PlayedVoice, playedTogether, type TimedSpan } from "../played-together";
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
  /** What the header says. */
  opening: State;
  /** Whole notes that are written. */
  position: number;
}

export const isSame = (one: StateEvent | undefined, other: StateEvent) =>
  JSON.stringify(one) === JSON.stringify(other);

/** The tracks with their repeats. A few characters can ask for millions of notes: such a tune is refused. */
export function playedOut(tracks: readonly WrittenTrack[]): VoiceStream[] {
  const spans = playedTogether(tracks.map(playedVoice));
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

function playedVoice({ signs, written, position }: WrittenTrack): PlayedVoice {
  const times = [position];
  for (const event of written.toReversed()) {
    times.push(event.el_type === "note" ? event.timing : (times.at(-1) ?? position));
  }
  return { signs, times: times.reverse(), isRest: (place) => isPlainRest(written[place]) };
}

/** A rest that can be cut: inside a tuplet it can't. */
const isPlainRest = (event: StreamEvent | undefined): event is NoteEvent =>
  event?.el_type === "note" && event.rest !== undefined && event.duration === event.elem.duration;

function notesIn(event: StreamEvent | undefined): number {
  return event?.el_type === "note" ? (event.pitches?.length ?? 0) + (event.gracenotes?.length ?? 0) : 0;
}

/** Where playing jumps, the state of the written place is given again. */
function playOut(track: WrittenTrack, spans: readonly TimedSpan[]): VoiceStream {
  const { header, written, opening, position } = track;
  const stream = [...header];
  const states = statesAt(track, new Set(spans.map(({ start }) => start)));
  const inForce: State = { ...opening };
  const give = (event: StateEvent) => {
    if (isSame(inForce[event.el_type], event)) return;
    inForce[event.el_type] = event;
    stream.push({ ...event });
  };
  let fresh = 0;
  let latest: NoteEvent | undefined;
  for (const [index, span] of spans.entries()) {
    const { start, end } = span;
    const jumpedTo = index > 0 ? stateFrom(written, span, states.get(start)) : {};
    for (const event of Object.values(jumpedTo)) {
      if (!isSame(inForce[event.el_type] ?? UNWRITTEN[event.el_type], event)) give(event);
    }
    let isFirst = index > 0;
    for (const [offset, event] of written.slice(start, end).entries()) {
      if (isState(event)) {
        give(event);
        continue;
      }
      const played = partOf(start + offset < fresh ? copyOf(event) : event, span);
      stream.push(played);
      if (played.el_type !== "note") continue;
      if (isFirst) dropEndsOfTies(played, latest);
      isFirst = false;
      latest = played;
    }
    fresh = Math.max(fresh, end);
    if (index < spans.length - 1) stream.push(...silenceUpTo(span, position));
  }
  return stream;
}

/** What is in force at some places of the written music. */
function statesAt({ written, opening }: WrittenTrack, places: ReadonlySet<number>): Map<number, State> {
  const states = new Map<number, State>();
  let state = opening;
  for (const [place, event] of written.entries()) {
    if (places.has(place)) states.set(place, state);
    if (isState(event)) state = { ...state, [event.el_type]: event };
  }
  return states;
}

/** Another voice may jump while this one rests. */
function partOf(event: StreamEvent, { from, to }: TimedSpan): StreamEvent {
  if (!isPlainRest(event)) return event;
  const { elem, timing, duration } = event;
  const isCut = timing < from - SAME_POSITION || timing + duration > to + SAME_POSITION;
  return isCut ? restBetween(Math.max(timing, from), Math.min(timing + duration, to), elem) : event;
}

/** Fills up a stretch that goes on behind the last note of the voice. */
function silenceUpTo({ from, to }: TimedSpan, position: number): StreamEvent[] {
  return to > position + SAME_POSITION ? [restBetween(Math.max(from, position), to), { el_type: "bar" }] : [];
}

function restBetween(from: number, to: number, element?: NoteElement): NoteEvent {
  const { rest = { type: "invisible" } } = element ?? {};
  const duration = to - from;
  return {
    el_type: "note",
    elem: { ...element, el_type: "note", duration, rest },
    timing: from,
    duration,
    rest,
  };
}

/** What holds for the first note at or behind a place. */
function stateFrom(written: readonly StreamEvent[], { start, end }: TimedSpan, opening?: State): State {
  const state: State = { ...UNWRITTEN, ...opening };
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
