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

  const places = placesAt(
    voice,
    stretches.flatMap(({ from, to }) => [from, to]),
  );
  return (
    places &&
    stretches.map(({ from, to }, index) => ({
      ...{ from, to },
      start: index === 0 && from === 0 ? 0 : (places.get(from)?.start ?? 0),
      end: places.get(to)?.end ?? 0,
    }))
  );
}

/** Where stretches begin and end that are bounded by the times. A rest that is cut belongs to both sides. */
function placesAt(
  { signs, times, isRest }: PlayedVoice,
  bounds: readonly number[],
): Map<number, PlayedSpan> | undefined {
  const places = new Map<number, PlayedSpan>();
  let place = 0;
  let next = 0;
  for (const time of [...new Set(bounds)].sort((one, other) => one - other)) {
    const isBefore = (at = times.length - 1) =>
      at < times.length - 1 && (times[at] ?? 0) < time - SAME_POSITION;
    while (isBefore(place)) place++;
    while (isBefore(signs[next]?.at)) next++;
    const sign = signs[next]?.at;
    if ((times[place] ?? 0) > time + SAME_POSITION) {
      if (!isRest(place - 1)) return undefined;
      places.set(time, { start: place - 1, end: place });
    } else {
      const at = sign !== undefined && isSame(times[sign] ?? 0, time) ? sign : place;
      places.set(time, { start: at, end: at });
    }
  }
  return places;
}
