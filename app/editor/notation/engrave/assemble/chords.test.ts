/*
 * Checks the spelling of chord symbols as plain strings, and the places of texts around a note by
 * engraving a one-note tune.
 */
import { expect, test } from "vitest";
import { germanChordLetters } from "./chords";
import { engrave, notesOf, piecesOf } from "./fixtures";

// A slash opens a bass only before a letter from A to G, so "/9" stays in the quality. What
// follows the first bass is dropped: "C/E/G" loses its "/G".
test.each([
  ["Bb7", "Bb7"],
  ["C6/9", "C6/9"],
  ["C6/9/E", "C6/9/E"],
  ["C/E/G", "C/E"],
  ["N.C.", "N.C."],
])("a chord symbol %s is shown as %s", (written, shown) => {
  expect(germanChordLetters(written, false, false)).toBe(shown);
});

test.each([
  ["B7", "H7"],
  ["B♭", "B"],
  ["F/B", "F/H"],
  ["F/Bb", "F/B"],
  ["B\nE/B", "H\nE/H"],
])("German readers see %s as %s", (written, shown) => {
  expect(germanChordLetters(written, false, true)).toBe(shown);
});

test("the jazz form parts root, quality and bass", () => {
  expect(germanChordLetters("Am7/G", true, false)).toBe("A\u0003m7\u0003/G");
  expect(germanChordLetters("C", true, false)).toBe("C\u0003\u0003");
});

test("texts around a note keep their sides", () => {
  const { voice } = engrave('"<ab""<cd"">ef"">gh""_below""Dm"c');
  const texts = piecesOf(notesOf(voice)[0]).filter(({ type }) => type === "text" || type === "chord");
  // Each text on the left adds its width and 7 to the room taken: 16 + 7 puts "ab" at -23, and
  // "cd" outside it at -46. Side texts stand at the note's average pitch, 7 for c.
  expect(texts.map(({ c, dx, pitch }) => [c, Math.round(dx), pitch])).toEqual([
    ["ab", -23, 7],
    ["cd", -46, 7],
    ["ef", 12, 7],
    ["gh", 16, 7],
    ["below", 0, undefined],
    ["Dm", 5, undefined],
  ]);
  expect(texts[4]?.chordHeightBelow).toBeGreaterThan(0);
  expect(texts[5]?.chordHeightAbove).toBeGreaterThan(0);
});

test("hidden chord symbols take no room", () => {
  const { voice } = engrave('%%gchord hidden\n"Dm""^slow"c');
  expect(piecesOf(notesOf(voice)[0]).filter(({ type }) => type === "chord")).toEqual([]);
});
