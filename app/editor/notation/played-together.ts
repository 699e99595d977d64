/** The playing order of voices that sound together. Repeats stand above the system: they hold for voices without any. */
import { SAME_POSITION } from "./element-times";
import { type PlayedSign, type PlayedSpan, playedSpans } from "./played-order";

export interface PlayedVoice {
  signs: readonly PlayedSign[];
  /** Whole notes as written in front of each place of the caller's list, and at its end. */
  times: readonly number[];
  isRest: (place: number) => boolean;
}

/** Where a voice follows another one, a stretch may begin or end inside a rest, or behind the last note. */
export interface TimedSpan extends PlayedSpan {
  /** Written whole notes. */
  from: number;
  to: number;
}

interface Order {
  voice: PlayedVoice;
  marks: readonly Mark[];
  spans: readonly TimedSpan[];
  /** Whole notes that it plays. */
  length: number;
}

interface Mark {
  type: "start" | "end" | "ending";
  time: number;
}

/** Whole notes. A bar that isn't filled rightly moves the bar lines behind it away from those of other voices. */
const NEAR = 1 / 4;

const isSame = (one: number, other: number) => Math.abs(one - other) <= SAME_POSITION;

export function playedTogether(voices: readonly PlayedVoice[]): (readonly TimedSpan[])[] {
  const orders = voices.map(ownOrder);
  const leader = orders.reduce<Order | undefined>(
    (most, order) => (order.marks.length > (most?.marks.length ?? 0) ? order : most),
    undefined,
  );
  return orders.map(
    (order) => (leader && lacksMarks(order, leader) && followed(order, leader)) || order.spans,
  );
}

function ownOrder(voice: PlayedVoice): Order {
  const { signs, times } = voice;
  const spans = playedSpans(signs, times.length - 1).map(({ start, end }) => ({
    ...{ start, end },
    from: times[start] ?? 0,
    to: times[end] ?? 0,
  }));
  return {
    voice,
    marks: marksOf(voice),
    spans,
    length: spans.reduce((sum, { from, to }) => sum + to - from, 0),
  };
}

function marksOf({ signs, times }: PlayedVoice): Mark[] {
  const marks: Mark[] = [];
  // At the start of the music and behind a repeat sign a section begins anyway.
  let begun = 0;
  for (const { type, startEnding, at } of signs) {
    const time = times[at] ?? 0;
    if (type === "bar_right_repeat" || type === "bar_dbl_repeat") {
      marks.push({ type: "end", time });
      begun = time;
    } else if (type === "bar_left_repeat" && !isSame(time, begun)) {
      marks.push({ type: "start", time });
    }
    if (startEnding !== undefined) marks.push({ type: "ending", time });
  }
  return marks;
}

/** A voice with marks at other places has an order of its own, and so has one that writes the repeats out. */
function lacksMarks({ marks, length }: Order, leader: Order): boolean {
  if (isSame(length, leader.length)) return false;
  // Written out, its last bars may not be there yet.
  const halfway = ((leader.voice.times.at(-1) ?? 0) + leader.length) / 2;
  if (marks.length === 0 && length >= halfway - SAME_POSITION && length < leader.length) return false;
  let next = 0;
  return marks.every(({ type, time }) => {
    while ((leader.marks[next]?.time ?? Number.POSITIVE_INFINITY) < time - SAME_POSITION) next++;
    const there = leader.marks.slice(next, next + 3).filter((mark) => isSame(mark.time, time));
    return there.some((mark) => mark.type === type || (type === "start" && mark.type === "end"));
  });
}

/** The leader's order in another voice; none when a note sounds over a jump. */
function followed({ voice }: Order, leader: Order): TimedSpan[] | undefined {
  const end = voice.times.at(-1) ?? 0;
  const stretches = leader.spans.map(({ from, to }) => ({ from, to }));
  const leaderEnd = leader.voice.times.at(-1) ?? 0;
  const last = stretches.at(-1);
  if (last && end > leaderEnd + SAME_POSITION) {
    if (isSame(last.to, leaderEnd)) last.to = end;
    else stretches.push({ from: leaderEnd, to: end });
  }
  while (stretches.length > 1 && (stretches.at(-1)?.from ?? 0) >= end - SAME_POSITION) stretches.pop();

  const bounds = boundsAt(new Set(stretches.flatMap(({ from, to }) => [from, to])), voice);
  const spans = stretches.flatMap(({ from, to }, index) => {
    const [first, next] = [bounds.get(from), bounds.get(to)];
    if (!first || !next) return [];
    // What stands in front of the first note belongs to it.
    const start = index === 0 && from === 0 ? 0 : first.start;
    return { start, end: next.end, from: first.time, to: next.time };
  });
  return spans.length === stretches.length ? spans : undefined;
}

interface Bound {
  time: number;
  /** Where a stretch begins that has it in front, and where one ends that has it behind. */
  start: number;
  end: number;
}

/** Where the voice can be left and entered, by the times at which it should be. */
function boundsAt(wanted: ReadonlySet<number>, { signs, times, isRest }: PlayedVoice): Map<number, Bound> {
  const bounds = new Map<number, Bound>();
  const timeOf = (place = times.length - 1) => times[place] ?? 0;
  let place = 0;
  let next = 0;
  for (const time of [...wanted].sort((one, other) => one - other)) {
    while (place < times.length - 1 && timeOf(place) < time - SAME_POSITION) place++;
    while (next < signs.length && timeOf(signs[next]?.at) < time - SAME_POSITION) next++;
    if (timeOf(place) <= time + SAME_POSITION) {
      const sign = signs[next]?.at;
      const at = sign !== undefined && isSame(timeOf(sign), time) ? sign : place;
      bounds.set(time, { time, start: at, end: at });
    } else if (isRest(place - 1)) {
      // Both sides play a part of it.
      bounds.set(time, { time, start: place - 1, end: place });
    } else {
      const distance = (at: number) => Math.abs(timeOf(at) - time);
      const near = signs.slice(Math.max(0, next - 1), next + 1).filter(({ at }) => distance(at) <= NEAR);
      const [bar] = near.sort((one, other) => distance(one.at) - distance(other.at));
      if (bar) bounds.set(time, { time: timeOf(bar.at), start: bar.at, end: bar.at });
    }
  }
  return bounds;
}
