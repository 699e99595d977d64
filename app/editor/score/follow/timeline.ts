/** The written notes and rests of each voice, and when they sound. */

import type { MusicModel, Slot, Track } from "../../model/model-types";
import { measureAtPosition } from "../../model/note-index";
import { swingTime } from "../../model/swing";
import { beatToTime } from "../../model/tempo-map";
import { type MusicSpan, musicSpans } from "../../notation/music-text";
import type { FollowEvent, FollowVoice, PlaybackMapEntry } from "../../state/follow";
import { followVoiceKey } from "./settings";

/** The characters without the blanks around them, which may reach into the next line. */
export function followRange(
  abc: string,
  start: number | undefined,
  end: number | undefined,
): { start: number; end: number } | undefined {
  if (!isOffset(start) || !isOffset(end) || start >= end || end > abc.length) return undefined;
  const text = abc.slice(start, end);
  const from = start + text.length - text.trimStart().length;
  const to = start + text.trimEnd().length;
  return from < to ? { start: from, end: to } : undefined;
}

const isOffset = (value: number | undefined): value is number =>
  value !== undefined && Number.isInteger(value) && value >= 0;

/** The note, chord or rest alone, without what a slot's text has around it. */
export function writtenNote(text: string): string {
  const isPart = (span: MusicSpan) =>
    "grace" in span ? !span.grace : span.kind === "chordStart" || span.kind === "chordEnd";
  const parts = musicSpans(text).filter(isPart);
  return parts.map(({ start, end }) => text.slice(start, end)).join("");
}

/** One for each track. Tied notes stay apart although they sound as one. */
export function followVoicesOf({ tracks, abc = "" }: MusicModel): FollowVoice[] {
  return tracks.map((track) => ({ key: followVoiceKey(track), track, events: eventsOf(track, abc) }));
}

function eventsOf({ slots = [], index }: Track, abc: string): FollowEvent[] {
  return slots
    .map((slot) => eventOf(slot, index, abc))
    .filter((event) => event !== undefined)
    .sort((one, other) => one.beat - other.beat || one.sourceStart - other.sourceStart);
}

function eventOf(
  { beat, endBeat, rest, start, end }: Slot,
  track: number,
  abc: string,
): FollowEvent | undefined {
  const range = followRange(abc, start, end);
  if (!range || start === undefined || end === undefined || endBeat <= beat) return undefined;
  return {
    beat,
    endBeat,
    track,
    rest,
    range,
    sourceStart: start,
    sourceEnd: end,
    rangeKey: `${start}:${end}`,
    text: abc.slice(range.start, range.end),
  };
}

export interface PlaybackAxis {
  /** The model that plays. Beats are the same in the ABC text and in the MIDI file it came from. */
  readonly model: MusicModel;
  /** Playback seconds for one source second. */
  readonly scale: number;
  /** Percent. */
  readonly swing: number;
}

/** Places the events where the synthesizer plays them, so that its clock can be compared with them. */
export function placeFollowEvents(
  events: readonly FollowEvent[],
  measures: MusicModel["measures"],
  { model, scale, swing }: PlaybackAxis,
): PlaybackMapEntry[] {
  const timeOf = (beat: number) => swingTime(beatToTime(beat, model.tempoMap), model, swing) * scale;
  return events.map((event) => {
    const timeSec = timeOf(event.beat);
    const endSec = timeOf(event.endBeat);
    return {
      ...event,
      timeSec,
      endSec,
      durSec: Math.max(0, endSec - timeSec),
      abcRanges: [event.range],
      texts: [event.text],
      measureNum: measureAtPosition(measures, event.beat, "beat")?.number ?? 1,
    };
  });
}
