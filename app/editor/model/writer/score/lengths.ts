/** Writes lengths as a copyist would: dotted notes, tuplets in one, and the unit that keeps numbers short. */
import { Fraction } from "../../fraction";
import type { Beats } from "../../units";
import { oddPart, TUPLET_TIMES } from "../values";

/** What a chord or rest of a bar is written as. */
export interface WrittenLength {
  /** Opens a tuplet in front of it, such as "(3". */
  tuplet: string;
  /** Lengths that notes have a shape for, tied to each other; in quarter notes. The last one lacks the breath. */
  parts: Fraction[];
  breath: Fraction;
}

/** A chord or rest. */
interface Timed {
  beat: Beats;
  endBeat: Beats;
  /** Silence at its end. */
  breath?: Beats;
  isCut?: true;
}

/** The lengths of one bar. */
export function writtenLengths(chords: readonly Timed[]): WrittenLength[] {
  const written: WrittenLength[] = [];
  for (let chord = chords[0]; chord; chord = chords[written.length]) {
    const division = divisionOf(lengthOf(chord));
    written.push(...(division > 1 ? tupletFrom(chords, written.length, division) : [writtenLength(chord)]));
  }
  return written;
}

function writtenLength(chord: Timed, stretch = new Fraction(1)): WrittenLength {
  const breath = Fraction.of(chord.breath ?? 0).mul(stretch);
  const parts = notatedParts(lengthOf(chord).mul(stretch));
  for (let silence = breath; silence.n > 0; ) {
    const last = parts.pop() ?? silence;
    if (Number(last) > Number(silence)) parts.push(last.sub(silence));
    silence = silence.sub(last);
  }
  return { tuplet: "", parts, breath };
}

/** It ends where its notes together have a plain length. Without that, or if only tempo marks part them, it is none. */
function tupletFrom(chords: readonly Timed[], start: number, division: number): WrittenLength[] {
  const group: Timed[] = [];
  let sum = new Fraction(0);
  for (let chord = chords[start]; chord; chord = chords[start + group.length]) {
    const length = lengthOf(chord);
    const isInside = isRhythm(length) && [1, division].includes(oddPart(length.d));
    if (!isInside || (group.length > 0 && oddPart(sum.d) === 1)) break;
    sum = sum.add(length);
    group.push(chord);
  }
  if (oddPart(sum.d) > 1 || group.slice(1).every(({ isCut }) => isCut)) {
    return group.map((chord) => writtenLength(chord));
  }
  const stretch = stretchOf(division);
  const written = group.map((chord) => writtenLength(chord, stretch));
  const count = written.reduce((notes, { parts, breath }) => notes + parts.length + Math.sign(breath.n), 0);
  const [first] = written;
  if (first) first.tuplet = division === 3 && count === 3 ? "(3" : `(${division}:${stretch.d}:${count}`;
  return written;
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
const MOST_PARTS = 16;

/** False for what keeps to no beat, as somebody has played it. */
export function isRhythm({ d }: Fraction): boolean {
  const division = oddPart(d);
  return d <= MOST_PARTS && (division === 1 || TUPLET_TIMES.has(division));
}

/** Can a single note be so many quarters long? */
export const isNoteShape = (length: Fraction) => SHAPES.some(({ n, d }) => n === length.n && d === length.d);

/** As few notes as possible, the longest first. What no shape fits stays as it is. */
function notatedParts(length: Fraction): Fraction[] {
  const parts: Fraction[] = [];
  if (isNoteShape(length) || !isRhythm(length)) return [length];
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
