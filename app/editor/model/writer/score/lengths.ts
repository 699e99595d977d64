/** Writes lengths as a copyist would: dotted notes, tuplets in one, and the unit that keeps numbers short. */
import { Fraction } from "../../fraction";
import type { Beats } from "../../units";
import { oddPart, TUPLET_TIMES } from "../values";

/** What a chord or rest of a bar is written as. */
export interface WrittenLength {
  /** Opens a tuplet in front of it, such as "(3". */
  tuplet: string;
  /** Lengths that notes have a shape for, tied to each other; in quarter notes. */
  parts: Fraction[];
}

/** The lengths of one bar. */
export function writtenLengths(lengths: readonly Fraction[]): WrittenLength[] {
  const written: WrittenLength[] = [];
  while (written.length < lengths.length) written.push(...nextGroup(lengths, written.length));
  return written;
}

/** A tuplet ends where its notes together have a plain length. */
function nextGroup(lengths: readonly Fraction[], start: number): WrittenLength[] {
  const division = oddPart(lengths[start]?.d ?? 1);
  const time = TUPLET_TIMES.get(division);
  const group: WrittenLength[] = [];
  let sum = new Fraction(0);
  for (const length of lengths.slice(start)) {
    if (group.length > 0 && (!time || oddPart(sum.d) === 1 || ![1, division].includes(oddPart(length.d))))
      break;
    sum = sum.add(length);
    group.push({ tuplet: "", parts: notatedParts(time ? length.mul(new Fraction(division, time)) : length) });
  }
  const [first] = group;
  const count = group.reduce((notes, { parts }) => notes + parts.length, 0);
  if (time && first) first.tuplet = division === 3 && count === 3 ? "(3" : `(${division}:${time}:${count}`;
  return group;
}

/** Quarter notes: from the breve down, each also with one and two dots. */
const SHAPES = [
  8,
  ...[4, 2, 1, 1 / 2, 1 / 4, 1 / 8, 1 / 16].flatMap((size) => [size * 1.75, size * 1.5, size]),
]
  .sort((one, other) => other - one)
  .map((size) => Fraction.fromNumber(size));

/** As few notes as possible, the longest first. What no shape fits stays as it is. */
function notatedParts(length: Fraction): Fraction[] {
  const parts: Fraction[] = [];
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

/** The unit under which the lengths take the fewest characters. */
export function shortestUnit(spans: readonly { beat: Beats; endBeat: Beats }[]): Fraction {
  const counts = new Map<string, { length: Fraction; count: number }>();
  for (const span of spans) {
    const [length] = writtenLengths([lengthOf(span)])[0]?.parts ?? [];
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
