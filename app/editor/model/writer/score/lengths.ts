/** Writes lengths as a copyist would: dotted notes, tuplets in one, and the unit that keeps numbers short. */
import { Fraction } from "../../fraction";
import type { NotatedModel, WrittenTuplet } from "../../model-types";
import { type Beats, SAME_BEAT } from "../../units";
import { MOMENT, meantBeat, SHORTEST_SEEN } from "../moments";
import { oddPart, TUPLET_TIMES } from "../values";

/** What a chord or rest of a bar is written as. */
export interface WrittenLength {
  /** Opens a tuplet in front of it, such as "(3". */
  tuplet: string;
  /** Lengths that notes have a shape for, tied to each other; in quarter notes. The last one lacks the breath. */
  parts: Fraction[];
  /** Silence behind them that nobody sees; 0 for none. */
  breath: Fraction;
}

/** A chord or rest. */
interface Timed {
  /** None for a rest. */
  members?: readonly unknown[];
  beat: Beats;
  begun?: Beats;
  endBeat: Beats;
  /** Silence at its end. */
  breath?: Beats;
  isUnseen?: boolean;
  isPart?: boolean;
  isCut?: true;
}

/** A chord, and how long it looks: until the next one that is seen was meant to begin. */
interface Look {
  chord: Timed;
  look: Fraction;
  /** It ends where notes without a tuplet may go on. */
  isOnBeat: boolean;
  /** There a quarter ends. */
  isOnQuarter: boolean;
}

/** The lengths of one bar. Who plays to a beat isn't always on it. `tuplets` are those that the music brings along. */
export function writtenLengths(
  chords: readonly Timed[],
  playing?: NotatedModel["playing"],
  tuplets: readonly WrittenTuplet[] = [],
): WrittenLength[] {
  const looks = looksOf(chords, (beat) => meantBeat(beat, playing));
  const written: WrittenLength[] = [];
  for (let next = looks[0]; next; next = looks[written.length]) {
    const division = divisionOf(next.look);
    const known = knownTuplet(looks, written.length, tuplets);
    if (known) written.push(...known);
    else if (division > 1) written.push(...tupletFrom(looks, written.length, division));
    else written.push(writtenLength(next));
  }
  return written;
}

/** None where another voice of the bracket has all the notes. */
function knownTuplet(
  looks: readonly Look[],
  start: number,
  tuplets: readonly WrittenTuplet[],
): WrittenLength[] | undefined {
  const isAt = (one: Beats, other: Beats | undefined) => Math.abs(one - (other ?? -1)) <= SAME_BEAT;
  const tuplet = tuplets.find(({ beat }) => isAt(beat, looks[start]?.chord.beat));
  if (!tuplet) return undefined;
  const end = looks.findIndex(({ chord }) => isAt(tuplet.endBeat, chord.endBeat)) + 1;
  const group = looks.slice(start, end);
  if (group.every(({ chord }) => chord.members?.length === 0)) return undefined;
  return writtenTuplet(group, tuplet.notes, tuplet.times);
}

function looksOf(chords: readonly Timed[], placeOf: (beat: Beats) => Beats): Look[] {
  let end = placeOf(chords.at(-1)?.endBeat ?? 0);
  const looks = chords.toReversed().map((chord): Look => {
    const { d } = Fraction.of(end);
    const places = { isOnBeat: oddPart(d) === 1, isOnQuarter: d === 1 };
    if (chord.isUnseen) return { chord, look: new Fraction(0), ...places };
    const beat = placeOf(chord.begun ?? chord.beat);
    const look = lengthOf({ beat, endBeat: end });
    end = beat;
    return { chord, look, ...places };
  });
  return looks.reverse();
}

function writtenLength({ chord, look }: Look, stretch = new Fraction(1)): WrittenLength {
  const breath = Fraction.of(chord.breath ?? 0).mul(stretch);
  const length = lengthOf(chord).mul(stretch);
  // In one piece it would be long enough to be seen.
  if (chord.isUnseen && chord.isPart && !chord.isCut && breath.n === 0 && Number(length) >= SHORTEST_SEEN) {
    return { tuplet: "", parts: [length.div(3), length.mul(new Fraction(2, 3))], breath };
  }
  const parts = cutLike(notatedParts(look.mul(stretch)), length);
  for (let silence = breath; silence.n > 0; ) {
    const last = parts.pop() ?? silence;
    if (Number(last) > Number(silence)) parts.push(last.sub(silence));
    silence = silence.sub(last);
  }
  return { tuplet: "", parts, breath };
}

/**
 * It ends with its beat or with the bar: a pickup may lack its first notes. What somebody has played without such an end is
 * none, and neither are notes that only tempo marks part.
 */
function tupletFrom(looks: readonly Look[], start: number, division: number): WrittenLength[] {
  const group: Look[] = [];
  for (let next = looks[start]; next; next = looks[start + group.length]) {
    const { look } = next;
    if (!isRhythm(look) || ![1, division].includes(oddPart(look.d))) break;
    group.push(next);
    if (next.isOnQuarter || (next.isOnBeat && !goesOn(group, looks[start + group.length], division))) break;
  }
  const isOpen = !group.at(-1)?.isOnBeat && group.some(({ chord }) => chord.breath);
  if (isOpen || group.slice(1).every(({ chord }) => chord.isCut))
    return group.map((next) => writtenLength(next));
  return writtenTuplet(group, division, stretchOf(division).d);
}

function writtenTuplet(group: readonly Look[], notes: number, times: number): WrittenLength[] {
  const written = group.map((next) => writtenLength(next, new Fraction(notes, times)));
  const count = written.reduce((all, { parts, breath }) => all + parts.length + Math.sign(breath.n), 0);
  const [first] = written;
  if (first) first.tuplet = notes === 3 && times === 2 && count === 3 ? "(3" : `(${notes}:${times}:${count}`;
  return written;
}

/** Uneven notes that meet a half of the quarter by chance share their tuplet with those behind. */
const goesOn = (group: readonly Look[], next: Look | undefined, division: number): boolean =>
  next !== undefined &&
  divisionOf(next.look) === division &&
  group.some(({ look }) => Number(look) !== Number(group[0]?.look));

/** Cuts a length in parts that look like `looks`. The last one takes what the player was early or late. */
function cutLike(looks: readonly Fraction[], length: Fraction): Fraction[] {
  const parts: Fraction[] = [];
  let rest = length;
  for (const look of looks.slice(0, -1)) {
    if (Number(rest) < Number(look) + MOMENT) break;
    parts.push(look);
    rest = rest.sub(look);
  }
  return [...parts, rest];
}

/** How much longer the notes of a tuplet look than they are. */
export const stretchOf = (division: number) => new Fraction(division, TUPLET_TIMES.get(division) ?? division);

/** Of the tuplet that a note of this length belongs to; 1 without one. */
const divisionOf = (length: Fraction) => (isRhythm(length) ? oddPart(length.d) : 1);

/** Quarter notes: from the breve down, each also with one and two dots. */
const SHAPES = [
  8,
  ...[4, 2, 1, 1 / 2, 1 / 4, 1 / 8, 1 / 16].flatMap((size) => [size * 1.75, size * 1.5, size]),
]
  .sort((one, other) => other - one)
  .map((size) => Fraction.fromNumber(size));

/** Parts of a quarter that are still read as rhythm. */
const MOST_PARTS = 64;

/** False for what keeps to no beat, as somebody has played it. */
export function isRhythm({ d }: Fraction): boolean {
  const division = oddPart(d);
  return d <= MOST_PARTS && (division === 1 || TUPLET_TIMES.has(division));
}

/** Does a tuplet go on at this place of a bar? */
export function isInTuplet(place: Beats): boolean {
  const beat = Fraction.of(place);
  return isRhythm(beat) && oddPart(beat.d) > 1;
}

/** Can a single note be so many quarters long? */
export const isNoteShape = (length: Fraction) => SHAPES.some(({ n, d }) => n === length.n && d === length.d);

/** With a dot at most. */
export const isPlainShape = (length: Fraction) => isNoteShape(length) && length.n % 7 !== 0;

/** Quarter notes. What is longer stays in one piece: nobody could read the hundreds of notes that would be tied. */
export const LONGEST_TIED: Beats = 4096;

/** As few notes as possible, the longest first. What no shape fits stays as it is. */
function notatedParts(length: Fraction): Fraction[] {
  const parts: Fraction[] = [];
  if (isNoteShape(length) || !isRhythm(length) || Number(length) > LONGEST_TIED) return [length];
  let rest = length;
  for (const shape of SHAPES) {
    if (oddPart(rest.d) > 1) break;
    while (rest.n > 0 && Number(shape) <= Number(rest)) {
      parts.push(shape);
      rest = rest.sub(shape);
    }
  }
  return rest.n > 0 ? [...parts, rest] : parts;
}

/** Unit note lengths in quarter notes; the first one is the usual one. */
const UNITS = [new Fraction(1, 2), new Fraction(1), new Fraction(1, 4)];

/** The unit under which the lengths, with their breaths, take the fewest characters. */
export function shortestUnit(spans: readonly { beat: Beats; endBeat: Beats }[]): Fraction {
  const counts = new Map<string, { length: Fraction; count: number }>();
  for (const span of spans) {
    const whole = lengthOf(span);
    const [length] = notatedParts(whole.mul(stretchOf(divisionOf(whole))));
    const known = counts.get(String(length));
    if (known) known.count++;
    else if (length) counts.set(String(length), { length, count: 1 });
  }
  const cost = (unit: Fraction) =>
    [...counts.values()].reduce(
      (sum, { length, count }) => sum + count * lengthText(length.div(unit)).length,
      0,
    );
  return UNITS.reduce((best, unit) => (cost(unit) < cost(best) ? unit : best));
}

/** In quarter notes. */
export function lengthOf({ beat, endBeat }: { beat: Beats; endBeat: Beats }): Fraction {
  return Fraction.of(endBeat).sub(Fraction.of(beat));
}

/** In unit note lengths: nothing for one, "/2" for a half. */
export function lengthText(length: Fraction): string {
  if (length.n === length.d) return "";
  return length.n === 1 ? `/${length.d}` : String(length);
}
