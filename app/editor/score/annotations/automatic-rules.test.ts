import { expect, test } from "vitest";
import { type AutomaticOptions, type AutomaticScore, automaticAnnotations } from "./automatic-rules";

const none = {
  sections: false,
  phrases: false,
  dynamics: false,
  peak: false,
  breaths: false,
  fingering: false,
};
const lengths = { phraseLength: 4, sectionLength: 8 };

/** Two lines of eight measures with one note each, 10 percent apart. */
const shown = Array.from({ length: 16 }, (_, index) => ({
  x: 10 + (index % 8) * 10,
  y: index < 8 ? 30 : 70,
  top: index < 8 ? 25 : 65,
}));
const measures = shown.map((_, index) => ({ start: index, end: index }));
const score: AutomaticScore = { count: 16, first: 0, shown, staffHeight: 10, measures, melody: [] };

/** A rest before the first note, and another voice behind each. */
const melody = (...pitches: number[]) => pitches.map((pitch, index) => ({ pitch, element: 2 * index + 1 }));

const places = (options: Partial<AutomaticOptions>, changes: Partial<AutomaticScore> = {}) =>
  automaticAnnotations({ ...score, ...changes }, { ...none, ...lengths, ...options }).map(
    ({ text, x, y, width }) => [text, x, y, ...(width === undefined ? [] : [width])],
  );

test.each<[string, Partial<AutomaticOptions>, Partial<AutomaticScore>, unknown]>([
  [
    "a letter for each section, near its first measure",
    { sections: true },
    {},
    [
      ["A", 2.5, 21],
      ["B", 2.5, 61],
    ],
  ],
  [
    "every other phrase",
    { phrases: true },
    {},
    [
      ["", 8.5, 19, 33],
      ["", 8.5, 59, 33],
    ],
  ],
  ["of a phrase over two lines the first", { phrases: true, phraseLength: 12 }, {}, [["", 8.5, 19, 73]]],
  [
    "an outline from soft to loud",
    { dynamics: true },
    {},
    [
      ["p", 10, 43],
      ["mf", 10, 83],
      ["f", 80, 83],
    ],
  ],
  ["no outline for two notes", { dynamics: true }, { count: 2 }, []],
  [
    "the first of the highest notes",
    { peak: true },
    { melody: melody(60, 72, 72, 64) },
    [
      ["", 40, 30],
      ["↑ climax", 40, 13],
    ],
  ],
  ["no climax without a melody", { peak: true }, {}, []],
  ["a breath after two phrases, none at the end", { breaths: true }, {}, [["\u{1d122}", 81.5, 16]]],
  [
    "one finger for five falling notes",
    { fingering: true },
    { melody: melody(72, 71, 69, 67, 65) },
    [["5", 20, 14]],
  ],
  [
    "marks of the shown page alone, counted over the whole tune",
    { sections: true, dynamics: true },
    { first: 8, shown: shown.slice(8) },
    [
      ["B", 2.5, 61],
      ["mf", 10, 83],
      ["f", 80, 83],
    ],
  ],
])("%s", (_, options, changes, expected) => {
  expect(places(options, changes)).toEqual(expected);
});
