/** The fixed vocabulary of music lines: note letters, rests, accidentals, decorations, tuplets, lengths. */
import type { AccidentalName, RestType } from "./elements";

const baseLengths = [1 / 2, 1 / 4, 1 / 8, 1 / 16, 1 / 32, 1 / 64];
const dotCounts = [0, 1, 2, 3, 4, 5];

const pitches: Readonly<Record<string, number>> = {
  C: 0,
  D: 1,
  E: 2,
  F: 3,
  G: 4,
  A: 5,
  B: 6,
  c: 7,
  d: 8,
  e: 9,
  f: 10,
  g: 11,
  a: 12,
  b: 13,
};

const rests: Readonly<Record<string, RestType>> = {
  x: "invisible",
  X: "invisible-multimeasure",
  y: "spacer",
  z: "rest",
  Z: "multimeasure",
};

const accMap: Readonly<Record<AccidentalName, string>> = {
  dblflat: "__",
  flat: "_",
  natural: "=",
  sharp: "^",
  dblsharp: "^^",
  quarterflat: "_/",
  quartersharp: "^/",
};

export const parseConstants = {
  /** Diatonic step of each note letter; middle C is 0. */
  pitches,
  rests,
  /** How each accidental is written. */
  accMap,
  /** "(p" alone: p notes in the time of this many. */
  tripletQ: new Map([
    [2, 3],
    [3, 2],
    [4, 3],
    [5, 2],
    [6, 2],
    [7, 2],
    [8, 3],
    [9, 2],
  ]) as ReadonlyMap<number, number>,
  volumeDecorations: new Set([
    "p",
    "pp",
    "f",
    "ff",
    "mf",
    "mp",
    "ppp",
    "pppp",
    "fff",
    "ffff",
    "sfz",
  ]) as ReadonlySet<string>,
  dynamicDecorations: new Set([
    "crescendo(",
    "crescendo)",
    "diminuendo(",
    "diminuendo)",
    "glissando(",
    "glissando)",
    "~(",
    "~)",
  ]) as ReadonlySet<string>,
  /** Other spellings of a decoration's name. */
  accentPseudonyms: new Map([
    ["<", "accent"],
    [">", "accent"],
    ["tr", "trill"],
    ["plus", "+"],
    ["emphasis", "accent"],
    ["^", "umarcato"],
    ["marcato", "umarcato"],
  ]) as ReadonlyMap<string, string>,
  /** Characters that never stand for a decoration of one character. */
  nonDecorations: "ABCDEFGabcdefgxyzZ[]|^_{",
  /** The lengths, in whole notes, that one note head can show: each base length with up to five dots. */
  durations: baseLengths.flatMap((base) =>
    dotCounts.map((dots) => base * (2 - 2 ** -dots)),
  ) as readonly number[],
} as const;
