/** Where marks find their notes after a musical edit. */
import type { MusicModel } from "../../model/model-types";
import { firstIndex } from "../../model/planner/timeline";
import { SAME_BEAT } from "../../model/units";
import { changeOfText, shiftedOffset } from "../text-changes";

type Music = Pick<MusicModel, "abc" | "notes" | "tracks">;

/**
 * For the anchors of an edited tune: what stood at a voice's beat is looked for at the same beat again. `starts` are
 * all that will be asked for; one that the tune doesn't hold follows the text. `formerTracks` has the number that the
 * voice of each track had before.
 */
export function offsetsAfterEdit(
  starts: ReadonlySet<number>,
  before: Music,
  after: Music,
  formerTracks: readonly number[],
): (start: number) => number | undefined {
  if (starts.size === 0) return () => undefined;
  const change = changeOfText(before.abc, after.abc);
  const places = new Map<number, WrittenPlace>();
  for (const place of writtenPlaces(before)) {
    if (starts.has(place.start) && !places.has(place.start)) places.set(place.start, place);
  }
  const near = new Map<number, WrittenPlace[]>();
  for (const { beat } of places.values()) for (const cell of cellsAround(beat)) near.set(cell, []);
  for (const place of writtenPlaces(after)) {
    const track = formerTracks[place.track] ?? place.track;
    near.get(Math.floor(place.beat / CELL))?.push({ ...place, track });
  }
  return (start) => {
    const place = places.get(start);
    if (!place) return shiftedOffset(start, change);
    return cellsAround(place.beat)
      .flatMap((cell) => near.get(cell) ?? [])
      .find((other) => isSamePlace(other, place))?.start;
  };
}

/**
 * For anchors whose notes have gone: what stands there now or in front, in the same voice, or in any where that has gone,
 * too.
 */
export function neighboursAfterEdit(
  before: Music,
  after: Music,
  formerTracks: readonly number[],
): (start: number) => number | undefined {
  const lost = new Map<number, WrittenPlace>();
  for (const place of writtenPlaces(before)) if (!lost.has(place.start)) lost.set(place.start, place);
  const all = [...writtenPlaces(after)].sort((one, other) => one.beat - other.beat);
  const voices = new Map<number, WrittenPlace[]>();
  for (const place of all) {
    const track = formerTracks[place.track] ?? place.track;
    const voice = voices.get(track);
    if (voice) voice.push(place);
    else voices.set(track, [place]);
  }
  return (start) => {
    const place = lost.get(start);
    if (!place) return undefined;
    const voice = voices.get(place.track) ?? all;
    const next = firstIndex(voice.length, (index) => (voice[index]?.beat ?? 0) > place.beat + SAME_BEAT);
    return voice[Math.max(0, next - 1)]?.start;
  };
}

/** Time is cut into cells wider than that, so that what has the same beat lies in one of two. */
const CELL = 1e-6;

const cellsAround = (beat: number) => [
  ...new Set([Math.floor((beat - SAME_BEAT) / CELL), Math.floor((beat + SAME_BEAT) / CELL)]),
];

interface WrittenPlace {
  kind: "note" | "rest" | "tied";
  start: number;
  track: number;
  beat: number;
}

const isSamePlace = (one: WrittenPlace, other: WrittenPlace) =>
  one.kind === other.kind && one.track === other.track && Math.abs(one.beat - other.beat) < SAME_BEAT;

/** Notes first: only what begins no note is a rest or the continuation of a tie. */
function* writtenPlaces({ notes, tracks }: Music): Generator<WrittenPlace> {
  for (const { sourceStart: start, track, beat } of notes) {
    if (start !== undefined) yield { kind: "note", start, track, beat };
  }
  for (const { index: track, slots = [] } of tracks) {
    for (const { start, beat, rest } of slots) {
      if (start !== undefined) yield { kind: rest ? "rest" : "tied", start, track, beat };
    }
  }
}
