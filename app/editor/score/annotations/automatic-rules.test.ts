/*
 * Checks the whole list of marks the rules return for a small made-up score, not single
 * properties. Each row of the table switches on the options it is about and may replace parts of
 * the score. `places` merges both over defaults that have every mark off, runs `automaticMarks`
 * and shortens each mark to a tuple. Order counts, because `toEqual` compares arrays place by
 * place.
 */
import { expect, test } from "vitest";
import { type AutomaticOptions, type AutomaticScore, automaticMarks } from "./automatic-rules";

const none = {
  sections: false,
  phrases: false,
  dynamics: false,
  peak: false,
  breaths: false,
  fingering: false,
};
const lengths = { phraseLength: 4, sectionLength: 8 };

/** Two lines of eight measures with one note each, 50 pixels apart. */
const lineAt = (top: number) => {
  // All eight notes share this staff. Their tops stand 5 above it, so a result shows which edge a
  // rule measured from: a section letter of size 22 sits at 100 - 11 = 89, a finger of size 13 at
  // 95 - 6.5 = 88.5.
  const staff = { left: 10, top, bottom: top + 20, hasWords: false };
  return Array.from({ length: 8 }, (_, index) => {
    return { x: 100 + 50 * index, y: top + 15, top: top - 5, bottom: top + 18, staff };
  });
};
const shown = [...lineAt(100), ...lineAt(200)];
/**
 * With one note per measure, measure and element numbers agree: a phrase of four measures covers
 * elements 0 to 3, x 100 to 250.
 */
const measures = shown.map((_, index) => ({ start: index, end: index }));
const score: AutomaticScore = { count: 16, first: 0, shown, measures, melody: [] };

/** A rest before the first note, and another voice behind each. */
const melody = (...pitches: number[]) => pitches.map((pitch, index) => ({ pitch, element: 2 * index + 1 }));

/**
 * The merge is shallow, so a row that replaces `shown` keeps the count of 16 unless it changes
 * that too.
 */
const places = (options: Partial<AutomaticOptions>, changes: Partial<AutomaticScore> = {}) =>
  automaticMarks({ ...score, ...changes }, { ...none, ...lengths, ...options }).map(
    ({ text, x, y, towards, width, height }) => [text, x, y, towards ?? (width ? [width, height] : "on")],
  );

test.each<[string, Partial<AutomaticOptions>, Partial<AutomaticScore>, unknown]>([
  [
    "a letter for each section, over its clef",
    { sections: true },
    {},
    [
      ["A", 20, 89, "up"],
      ["B", 20, 189, "up"],
    ],
  ],
  [
    "every other phrase",
    { phrases: true },
    {},
    [
      ["", 92, 91, [166, 33]],
      ["", 92, 191, [166, 33]],
    ],
  ],
  [
    "of a phrase over two lines the first",
    { phrases: true, phraseLength: 12 },
    {},
    [["", 92, 91, [366, 33]]],
  ],
  [
    "an outline from soft to loud",
    { dynamics: true },
    {},
    [
      ["p", 100, 130, "down"],
      ["mf", 100, 230, "down"],
      ["f", 450, 231, "down"],
    ],
  ],
  [
    "dynamics over notes with words",
    { dynamics: true },
    { shown: shown.slice(0, 1).map((note) => ({ ...note, staff: { ...note.staff, hasWords: true } })) },
    [["p", 100, 85, "up"]],
  ],
  ["no outline for two notes", { dynamics: true }, { count: 2 }, []],
  [
    "the first of the highest notes",
    { peak: true },
    { melody: melody(60, 72, 72, 64) },
    [
      ["", 250, 115, "on"],
      ["↑ climax", 250, 90, "up"],
    ],
  ],
  ["no climax without a melody", { peak: true }, {}, []],
  ["a breath after two phrases, none at the end", { breaths: true }, {}, [["\u{1d122}", 460, 92.5, "up"]]],
  [
    "one finger for five falling notes",
    { fingering: true },
    { melody: melody(72, 71, 69, 67, 65) },
    [["5", 150, 88.5, "up"]],
  ],
  [
    "marks of the shown page alone, counted over the whole tune",
    { sections: true, dynamics: true },
    { first: 8, shown: shown.slice(8) },
    [
      ["B", 20, 189, "up"],
      ["mf", 100, 230, "down"],
      ["f", 450, 231, "down"],
    ],
  ],
])("%s", (_, options, changes, expected) => {
  expect(places(options, changes)).toEqual(expected);
});
